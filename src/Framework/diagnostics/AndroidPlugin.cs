namespace Tessary.Framework;

/// <summary>Reads files inside a phone's app package. A desktop has no such helper: see <see cref="ResourceModule"/>.</summary>
public static class AndroidPlugin
{
    public static bool IsAssetExists(string path) => throw NoHelper();

    public static string GetAssetString(string path) => throw NoHelper();

    public static byte[] GetAssetBytes(string path) => throw NoHelper();

    private static NotSupportedException NoHelper() =>
        new("Error on Android Plugin. Check if kxkit.android.jar file exist in your Plugins/Android?");
}
