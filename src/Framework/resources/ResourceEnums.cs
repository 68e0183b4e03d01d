/*
 * Lists the choices for load logging, bundle quality and path lookup.
 */
namespace Tessary.Framework;

public enum LoadingLogLevel { None, ShowTime, ShowDetail }

public enum ResourceQuality { HighQ = 1, Standard = 2, LowQ = 4 }

public enum ResourcePathPriorityType { Invalid, InAppPathPriority, PersistentDataPathPriority }
