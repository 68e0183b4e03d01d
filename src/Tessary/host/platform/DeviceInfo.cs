/*
 * Passes on what the framework knows about the machine. DetailInfo filters the framework's JSON on
 * first use and keeps the text, so later calls parse nothing.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Platforms;

/// <summary>The machine, for logs and reports.</summary>
public static class DeviceInfo
{
    /// <summary>
    /// The names that DetailInfo lets through; one that the framework doesn't supply is simply
    /// absent from the result.
    /// </summary>
    private static readonly string[] Hardware =
    [
        "deviceModel", "operatingSystem", "systemMemorySize", "graphicsDeviceName", "graphicsDeviceVendor", "graphicsDeviceVersion",
        "graphicsMemorySize", "graphicsShaderLevel",
    ];

    public static string OS => Framework.DeviceInfo.OS;

    public static string OSVersion => Framework.DeviceInfo.OSVersion;

    public static string Brand => Framework.DeviceInfo.Brand;

    public static string Model => Framework.DeviceInfo.Model;

    /// <summary>The hardware in one line of JSON.</summary>
    public static string DetailInfo => field ??= new JObject(
        JObject.Parse(Framework.DeviceInfo.DetailInfo).Properties().Where(fact => Hardware.Contains(fact.Name))).ToJsonString();
}
