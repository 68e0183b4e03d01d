using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Engine;
using Newtonsoft.Json;
using Tessary.Core;

namespace Tessary.Framework;

public static partial class Utils
{
    private static readonly string[] Units = ["B", "KB", "MB", "GB", "TB", "PB"];

    /// <summary>Such as "1.50KB".</summary>
    public static string HumanReadableSize(long lsize)
    {
        double value = lsize;
        int unit = 0;
        for (; Math.Abs(value) >= 1024 && unit < Units.Length - 1; unit++) value /= 1024;
        return $"{value:N2}{Units[unit]}";
    }

    public static string ToJson(object? obj, bool pretty = false) =>
        JsonConvert.SerializeObject(obj, pretty ? Formatting.Indented : Formatting.None);

    public static void ToJsonFile(string filePath, object? obj, bool pretty = false) =>
        SafeFile.Write(filePath, Encoding.UTF8.GetBytes(ToJson(obj, pretty)));

    public static T? FromJson<T>(string input) => JsonConvert.DeserializeObject<T>(input);

    /// <summary>Takes only the exact name, and throws for any other.</summary>
    public static T ToEnum<T>(string e) where T : struct, Enum => Enum.Parse<T>(e);

    public static bool HasWriteAccessToFolder(string folderPath)
    {
        try
        {
            using FileStream probe = File.Create(Path.Combine(folderPath, Path.GetRandomFileName()), 0, FileOptions.DeleteOnClose);
            probe.Write("1"u8);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    /// <param name="callback">Gets null for an unknown host. It runs at once for an address, else on any thread.</param>
    public static void GetIpAddress(string host, Action<IPAddress?> callback)
    {
        if (IPAddress.TryParse(host, out IPAddress? address)) callback(address);
        else Task.Run(async () => callback(await LookUp(host))).Forget();
    }

    /// <summary>The path of today's log file, such as "2024_3_7.log" in the user's folder.</summary>
    public static string GeLlogFilePath(out string logFileName)
    {
        DateTime today = DateTime.Now;
        logFileName = $"{today.Year}_{today.Month}_{today.Day}.log";
        return Path.Combine(AppEnvironment.Current.UserFolder, logFileName);
    }

    public static bool CompareApproximately(float f0, float f1, float epsilon = 0.000001f) => Math.Abs(f0 - f1) < epsilon;

    public static void RecordNativeResolution()
    {
        IWindow window = AppEnvironment.Current.Loop.Window;
        ProgramState.Of<Screen>().NativeSize = new(window.Width, window.Height);
    }

    /// <summary>Fills the screen. A desktop keeps its display's mode, so the scale only says which size was wanted.</summary>
    /// <returns>The recorded size, scaled.</returns>
    public static Vector2I SetResolution(float scale)
    {
        AppEnvironment.Current.Loop.Window.IsFullScreen = true;
        Vector2 size = ProgramState.Of<Screen>().NativeSize * scale;
        return new((int)size.X, (int)size.Y);
    }

    /// <summary>Asks whether to leave the app, and does so on OK.</summary>
    public static async KxTask ShowExitApp()
    {
        string title = HostText("ExitApp", FrameworkTexts.ExitApp), prompt = HostText("ExitAppMsg", FrameworkTexts.ExitAppMsg);
        if (await UIModule.MsgBox(title, prompt, MsgBoxType.OkCancel) == MsgBoxResult.Ok) AppEnvironment.Current.Loop.Quit();
    }

    // A key that the host has no text for reads as itself, which tells a child nothing.
    private static string HostText(string key, Phrase own) => I18N.Str(key) is { } text && text.Value != key ? text.Value : own.Text();

    private static async Task<IPAddress?> LookUp(string host)
    {
        try
        {
            return (await Dns.GetHostAddressesAsync(host)).FirstOrDefault();
        }
        catch (Exception e) when (e is SocketException or ArgumentException)
        {
            return null;
        }
    }

    private sealed class Screen
    {
        public Vector2 NativeSize { get; set; }
    }
}
