using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Reports faults that the block editor repaired or skipped.</summary>
internal static class BlockLog
{
    private static readonly Logger Log = LogManager.GetLogger("Blocks");

    public static void Debug(string message) => Log.Debug((object)message);

    public static void Warn(string message) => Log.Warn(message);
}
