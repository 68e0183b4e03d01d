using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The user's preferences, written to the disk at once, and two helpers for downloads.</summary>
public static class UtilityHelper
{
    private static Preferences Store => AppEnvironment.Current.Preferences;

    public static int GetInt(string key) => Store.GetInt(key);

    public static float GetFloat(string key) => Store.GetFloat(key);

    public static string GetString(string key) => Store.GetString(key);

    public static bool HasKey(string key) => Store.Has(key);

    public static void SetInt(string key, int value) => Change(store => store.Set(key, value));

    public static void SetFloat(string key, float value) => Change(store => store.Set(key, value));

    public static void SetString(string key, string value) => Change(store => store.Set(key, value));

    public static void RemoveData(string key) => Change(store => store.Delete(key));

    public static void RemoveAllData() => Store.DeleteAll();

    /// <summary>Empties a folder. A failure is logged and ends the work.</summary>
    /// <param name="filter">A subfolder whose path ends so is kept.</param>
    /// <returns>Whether all went well.</returns>
    public static bool DeleteDirectory(string path, string filter = "")
    {
        try
        {
            if (!Directory.Exists(path)) return true;
            foreach (string folder in Directory.GetDirectories(path))
            {
                bool isKept = filter.Length > 0 && folder.Replace('\\', '/').EndsWith(filter, StringComparison.Ordinal);
                if (!isKept) Directory.Delete(folder, recursive: true);
            }

            foreach (string file in Directory.GetFiles(path)) File.Delete(file);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(e.ToString());
            return false;
        }
    }

    /// <summary>In lower case.</summary>
    public static string GetMD5(byte[]? data) => MD5.Get(data);

    private static void Change(Action<Preferences> change)
    {
        change(Store);
        Store.Save();
    }
}
