/*
 * Fetches pictures, documents and style sheets through Resources.Default and decodes or parses
 * them. LoadDocument hands LoadSprite and LoadStyleSheet to the parser, so what a document refers
 * to is found by the same short names. LoadStyleSheet does likewise with pictures.
 */
using System.Globalization;
using Engine;
using Toolkit;

namespace Tessary.Core;

/// <summary>Loads what ships with the program by short names. All answer null when there is no such file.</summary>
public static partial class AssetLoad
{
    private const string DocumentPath = "Documents/";
    private const string StyleSheetPath = "Styles/";

    /// <summary>A picture to show in elements.</summary>
    public static Picture? LoadSprite(string name) =>
        Resources.Default.Load<Picture>(name, ResourceKind.Picture, bytes => DecodePicture(bytes, name));

    /// <summary>All pictures of a folder, "2" before "10".</summary>
    public static IReadOnlyList<Picture> LoadSprites(string folder) =>
    [
        .. Resources.Default.PathsIn(folder)
            .Order(StringComparer.Create(CultureInfo.InvariantCulture, CompareOptions.NumericOrdering))
            .Select(LoadSprite).OfType<Picture>(),
    ];

    /// <summary>
    /// A picture that can't be decoded gives null without a warning, unlike in LoadSprite.
    /// </summary>
    public static Texture? LoadTexture2D(string name) => Resources.Default.Load(name, ResourceKind.Picture, bytes =>
        ImageCodec.TryDecode(bytes, out Texture? texture, out _) ? texture : null);

    public static UiDocument? LoadDocument(string name)
    {
        // The path has no extension; ".xml" is added just for the name given to the parser.
        string path = DocumentPath + name;
        if (Resources.Default.LoadText(path, ResourceKind.Document) is not { } text) return null;
        return UiDocument.Parse(text, path + ".xml", LoadSprite, LoadStyleSheet);
    }

    public static StyleSheet? LoadStyleSheet(string name)
    {
        // StyleTheme.Apply must run before the parser, because it replaces imports and var(...) in
        // the text itself.
        string path = StyleSheetPath + name;
        return Resources.Default.LoadText(path, ResourceKind.StyleSheet) is { } text
            ? StyleSheet.Parse(StyleTheme.Apply(text, path), path + ".css", LoadSprite)
            : null;
    }

    /// <summary>
    /// Turns a failed decoding into a warning and null, so LoadSprites leaves that picture out.
    /// </summary>
    private static Picture? DecodePicture(byte[] bytes, string name)
    {
        if (ImageCodec.TryDecode(bytes, out Texture? texture, out string? problem)) return new ImagePicture(texture);
        EngineLog.Warning($"{name}: {problem}");
        return null;
    }
}
