using System.Text;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The files of one user and module. What fails is logged; reading then gives nothing and writing leaves the file.</summary>
internal sealed class CacheFolder(string kind, string userId, string module)
{
    public const string PrefsFile = "prefs.json";

    private readonly string _path = Path.Combine(AppEnvironment.Current.UserFolder, kind, AsName(userId), AsName(module));

    /// <summary>Empty when there is no such file, null when it can't be read.</summary>
    public string? Read(string fileName)
    {
        string? text = null;
        Try(() => text = File.Exists(PathOf(fileName)) ? File.ReadAllText(PathOf(fileName)) : "");
        return text;
    }

    public void Write(string fileName, string text) => Try(() =>
    {
        Directory.CreateDirectory(_path);
        SafeFile.Write(PathOf(fileName), Encoding.UTF8.GetBytes(text));
    });

    /// <summary>A damaged file is put aside, so that the next writing can begin anew.</summary>
    /// <returns>Null when the file can't be read just now; it may well be whole.</returns>
    public JObject? ReadPrefs()
    {
        if (Read(PrefsFile) is not { } text) return null;
        try
        {
            return text.Length > 0 ? JsonExtension.Parse(text) as JObject ?? [] : [];
        }
        catch (JsonException e)
        {
            Log.Error(e.ToString());
            Try(() => File.Move(PathOf(PrefsFile), PathOf(PrefsFile) + ".damaged", overwrite: true));
            return [];
        }
    }

    public void WritePrefs(JObject prefs) => Write(PrefsFile, prefs.ToString(Formatting.None));

    private string PathOf(string fileName) => Path.Combine(_path, AsName(fileName));

    /// <summary>Names come from servers, and must not lead out of the folder.</summary>
    private static string AsName(string name) => name is "." or ".." ? name.Replace(".", "%2E") : Uri.EscapeDataString(name);

    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.ToString());
        }
    }
}
