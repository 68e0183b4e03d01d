using Tessary.Core;

namespace Tessary.Framework;

/// <summary>What this build of the app is.</summary>
public static class AppDefines
{
    public const string SvnVersion = "11182";
    public const string DevVersion = "pub";

    /// <summary>The time of the build, in ticks.</summary>
    public const long Identification = 638167196846652800;

    public static Version AppVersion { get => Build.AppVersion; set => Build.AppVersion = value; }

    /// <summary>Whether the start-up asks for updates.</summary>
    public static bool EnableUpdate { get => Build.EnableUpdate; set => Build.EnableUpdate = value; }

    /// <summary>Updates come from the test site.</summary>
    public static bool IsTesting { get => Build.IsTesting; set => Build.IsTesting = value; }

    private static State Build => ProgramState.Of<State>();

    private sealed class State
    {
        public Version AppVersion { get; set; } = new(1, 0, 4);

        public bool EnableUpdate { get; set; } = true;

        public bool IsTesting { get; set; }
    }
}
