using System.Runtime.InteropServices;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Platforms;

/// <summary>The machine, for logs and reports.</summary>
internal static class DeviceInfo
{
    private static string? _detailInfo;

    public static string OS =>
        OperatingSystem.IsMacOS() ? "macOS" : OperatingSystem.IsWindows() ? "Windows" : RuntimeInformation.OSDescription;

    public static string OSVersion => OperatingSystem.IsMacOS() || OperatingSystem.IsWindows()
        ? Environment.OSVersion.Version.ToString()
        : RuntimeInformation.OSDescription;

    public static string Brand => OperatingSystem.IsMacOS() ? "Apple" : Model;

    /// <summary>The kind of processor: a desktop tells no more without special rights.</summary>
    public static string Model => RuntimeInformation.OSArchitecture.ToString();

    /// <summary>All in one line of JSON.</summary>
    public static string DetailInfo => _detailInfo ??= new JObject
    {
        ["deviceModel"] = Model,
        ["operatingSystem"] = RuntimeInformation.OSDescription,
        ["systemMemorySize"] = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20,
    }.ToJsonString();
}
