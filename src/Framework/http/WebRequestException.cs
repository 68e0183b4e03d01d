namespace Tessary.Framework;

/// <summary>A request found no connection, ran out of time or got an error status.</summary>
public sealed class WebRequestException(string message) : Exception(message);
