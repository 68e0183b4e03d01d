namespace Tessary.Framework;

public enum RuntimeOS { Linux, Windows, MacOS, IOS, Android, Other }

public static class PlatformDetector
{
    public static RuntimeOS CurrentOS { get; } =
        OperatingSystem.IsAndroid() ? RuntimeOS.Android // before Linux, which it also is
        : OperatingSystem.IsIOS() ? RuntimeOS.IOS
        : OperatingSystem.IsWindows() ? RuntimeOS.Windows
        : OperatingSystem.IsMacOS() ? RuntimeOS.MacOS
        : OperatingSystem.IsLinux() ? RuntimeOS.Linux
        : RuntimeOS.Other;

    /// <summary>Whether the program runs on the other managed runtime, which marks itself with a class.</summary>
    public static bool IsAltRuntime { get; } = Type.GetType("Mono.Runtime") != null;
}
