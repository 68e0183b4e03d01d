namespace Tessary.Proxy;

/// <summary>Where the IDE and the program around it meet. All of it may be missing; nothing then happens.</summary>
public static partial class IDEProxy
{
    public static TessaryMode Mode { get; set; }

    public static bool IsTeacherMode { get; set; }

    public static bool OverseaTeacherDebugMode { get; set; }

    /// <summary>The run button does nothing.</summary>
    public static bool NoStart { get; set; }

    /// <summary>No block can be added, deleted or redesigned. Those that are there can still be moved.</summary>
    public static bool StaticBlock { get; set; }

    /// <summary>The lesson has fixed the values in blocks and the names of sprites: they can only be read.</summary>
    public static bool StaticParam { get; set; }

    /// <summary>Hosts may set it, but nothing reads it.</summary>
    public static bool NoAnswer { get; set; } = true;

    public static string Title { get; set; } = "";

    /// <summary>Base addresses of the service and of the store of pictures and sounds; empty without one.</summary>
    public static string ApiHost { get; set; } = "";

    public static string AssetHost { get; set; } = "";

    public static bool IsChallengeMode => Mode == TessaryMode.Challenge;

    public static bool IsOverseaMode => Mode == TessaryMode.Oversea;
}
