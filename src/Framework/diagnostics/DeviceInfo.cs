using System.Globalization;
using System.Runtime.InteropServices;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The machine, for the headers of requests and for logs.</summary>
public static class DeviceInfo
{
    private const string IdentifierKey = "DeviceUniqueIdentifier";

    /// <summary>Name and version, as the system gives them.</summary>
    public static string OperatingSystemText => RuntimeInformation.OSDescription;

    public static string OS => PlatformDetector.CurrentOS switch
    {
        RuntimeOS.MacOS => "macOS",
        RuntimeOS.Windows => "Windows",
        RuntimeOS.IOS => "iOS",
        RuntimeOS.Android => "Android",
        _ => OperatingSystemText.Contains("harmony", StringComparison.OrdinalIgnoreCase) ? "HarmonyOS" : OperatingSystemText,
    };

    public static string OSVersion =>
        OperatingSystem.IsMacOS() || OperatingSystem.IsWindows() ? Environment.OSVersion.Version.ToString(3) : OperatingSystemText;

    public static string Brand => OperatingSystem.IsMacOS() ? "Apple" : Model;

    /// <summary>The kind of processor: a desktop tells no more without special rights.</summary>
    public static string Model => RuntimeInformation.OSArchitecture.ToString();

    /// <summary>A random number of this installation; nothing of the machine goes into it.</summary>
    public static string UniqueIdentifier => ProgramState.Of<State>().Identifier ??= ReadIdentifier();

    /// <summary>All in one line of JSON, as it was when first asked for.</summary>
    public static string DetailInfo => ProgramState.Of<State>().DetailInfo ??= new JObject
    {
        ["deviceModel"] = Model,
        ["operatingSystem"] = OperatingSystemText,
        ["systemMemorySize"] = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20,
        ["graphicsDeviceName"] = GraphicsDevice,
        ["graphicsDeviceVendor"] = "",
        ["graphicsDeviceVersion"] = GraphicsDevice,
        ["graphicsMemorySize"] = 0,
        ["graphicsShaderLevel"] = 0,
        ["supportGPU"] = false,
        ["timeZone"] = TimeZoneInfo.Local.DisplayName,
        ["deviceTime"] = DateTime.Now.ToString(CultureInfo.InvariantCulture),
    }.ToJsonString();

    /// <summary>What the window is drawn with.</summary>
    internal static string GraphicsDevice => AppEnvironment.Existing?.Loop.Window.Graphics?.Backend.ToString() ?? "Memory";

    private static string ReadIdentifier()
    {
        string fresh = Guid.NewGuid().ToString("N");
        if (AppEnvironment.Existing?.Preferences is not { } preferences) return fresh;
        preferences.Set(IdentifierKey, preferences.GetString(IdentifierKey, fresh));
        preferences.Save();
        return preferences.GetString(IdentifierKey);
    }

    private sealed class State
    {
        public string? Identifier { get; set; }

        public string? DetailInfo { get; set; }
    }
}
