using System.Xml;
using System.Xml.Linq;
using Engine;
using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>
/// The documents, sheets and pictures of some views. The item "Main" is the one element in "Main.xml". Sheets and pictures are
/// named by their file, or as "ui://Common/common.css" in another loaded package; a picture that is in none is the program's.
/// </summary>
public sealed class UIPackage
{
    private const string Scheme = "ui://";
    private const string DocumentExtension = ".xml";
    private const char StringMark = '@';

    private readonly Bundle _bundle;
    private readonly Dictionary<string, UiDocument?> _documents = [];
    private readonly Dictionary<string, StyleSheet?> _sheets = [];
    private readonly Dictionary<string, Picture?> _pictures = [];

    static UIPackage() => MarkupFactory.RegisterAll(typeof(UIPackage).Assembly);

    private UIPackage(string name, Bundle bundle) => (this.name, _bundle) = (name, bundle);

    /// <summary>An item "Main" is taken from "Main.branch.xml" where there is one.</summary>
    public static string branch { get => Shared.Branch; set => Shared.Branch = value; }

    public string name { get; }

    private static State Shared => ProgramState.Of<State>();

    /// <summary>Null when the bundle has no documents.</summary>
    public static UIPackage? AddPackage(string name, Bundle bundle) =>
        bundle.AssetNames.Any(file => file.EndsWith(DocumentExtension, StringComparison.OrdinalIgnoreCase))
            ? Shared.Packages[name] = new UIPackage(name, bundle)
            : null;

    public static void RemovePackage(string name) => Shared.Packages.Remove(name);

    public static UIPackage? GetByName(string name) => Shared.Packages.GetValueOrDefault(name);

    /// <summary>Lets sheets say <c>font-family: "name"</c>; they get the program's bold face.</summary>
    public static void RegisterFont(string name) => Shared.Fonts.Add(name);

    /// <summary>
    /// Reads <c>&lt;strings&gt;&lt;string name="hello" en="Hello" zh="你好"/&gt;&lt;/strings&gt;</c>. In the views that are made
    /// from now on, the text "@hello" stands for it.
    /// </summary>
    public static void SetStringsSource(string? xml)
    {
        Shared.Strings.Clear();
        if (string.IsNullOrWhiteSpace(xml)) return;
        foreach (XElement text in XmlExtensions.Parse(xml).Elements("string"))
            Shared.Strings[Read(text, "name")] = new Phrase(Read(text, "en"), Read(text, "zh"));

        static string Read(XElement element, string attribute) => element.Attribute(attribute)?.Value ?? "";
    }

    /// <summary>A text of the strings source in the app's language; its name when there is none.</summary>
    public static string GetString(string name) => Shared.Strings.TryGetValue(name, out Phrase phrase) ? phrase.Text() : name;

    /// <summary>Null when the package is not loaded, or the item missing or damaged.</summary>
    public static UIComponent? CreateObject(string packageName, string itemName) => GetByName(packageName)?.CreateObject(itemName);

    /// <param name="url">Such as "ui://Common/HintItem".</param>
    public static UIComponent? CreateObjectFromURL(string url) => Locate(url, null, out string item)?.CreateObject(item);

    public static Picture? GetPictureFromURL(string url) => Locate(url, null, out string file)?.OwnPicture(file);

    public static bool IsItemURL(string url) => url.StartsWith(Scheme, StringComparison.Ordinal);

    public UIComponent? CreateObject(string itemName)
    {
        UiDocument? document = Document($"{itemName}.{branch}{DocumentExtension}") ?? Document(itemName + DocumentExtension);
        if (document?.Clone().Children() is not [UIComponent component]) return null;
        component.RemoveFromHierarchy();
        if (component.name.Length == 0) component.name = itemName;
        foreach (Label label in component.QueryAll<Label>())
        {
            if (label.text is [StringMark, .. var key]) label.text = GetString(key);
        }

        return component;
    }

    private static UIPackage? Locate(string url, UIPackage? home, out string item)
    {
        item = url;
        if (!IsItemURL(url) || url[Scheme.Length..].Split('/', 2) is not [var package, var inside]) return home;
        item = inside;
        return GetByName(package);
    }

    private static T? Cached<T>(Dictionary<string, T?> cache, string file, Func<T?> read) =>
        cache.TryGetValue(file, out T? known) ? known : cache[file] = read();

    private string? Text(string file) => _bundle.ReadBytes(file) is { } bytes ? new TextAsset(file, bytes).text : null;

    private UiDocument? Document(string file) => Cached(_documents, file, () =>
    {
        try
        {
            return Text(file) is { } xml ? UiDocument.Parse(xml, $"{Scheme}{name}/{file}", FindPicture, FindSheet) : null;
        }
        catch (XmlException failure)
        {
            EngineLog.Warning($"{Scheme}{name}/{file}: {failure.Message}");
            return null;
        }
    });

    private StyleSheet? FindSheet(string url) => Locate(url, this, out string file)?.OwnSheet(file);

    private Picture? FindPicture(string url) => Locate(url, this, out string file)?.OwnPicture(file) ?? AssetLoad.LoadSprite(url);

    private Picture? OwnPicture(string file) =>
        Cached(_pictures, file, () => _bundle.LoadPicture(file) is { } texture ? new ImagePicture(texture) : null);

    private StyleSheet? OwnSheet(string file) => Cached(_sheets, file, () =>
    {
        if (Text(file) is not { } css) return null;
        foreach (string font in Shared.Fonts) css = css.Replace($"font-family: \"{font}\"", "font-weight: bold");
        string place = $"{Scheme}{name}/{file}";
        return StyleSheet.Parse(StyleTheme.Apply(css, place), place, FindPicture);
    });

    private sealed class State
    {
        public Dictionary<string, UIPackage> Packages { get; } = [];

        public Dictionary<string, Phrase> Strings { get; } = [];

        public HashSet<string> Fonts { get; } = [];

        public string Branch { get; set; } = "";
    }
}
