using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The log of the framework's utilities.</summary>
public static class Internal
{
    public static Logger Logger { get; } = LogManager.GetLogger("Mornakine.Utilities");
}
