/*
 * Turns short names into finished objects. Each named loader puts its folder before the name and
 * calls Load, which chooses by CurLoadType between bundle files and Resources.Default. Either way
 * the bytes are decoded by the entry for the requested type in Readers. Documents, style sheets
 * and templates call back into these loaders for what they refer to, so their parts come through
 * Load too.
 */
using Engine;
using SkiaSharp;
using Toolkit;

namespace Tessary.Core;

/// <summary>Loads what ships with the program by short names. All return null when there is no such file.</summary>
public static partial class AssetLoad
{
    public const string SpritePath = "";
    public const string TexturePath = "";
    /// <summary>
    /// Folder names end in a slash because the short name is appended directly: "kick" becomes
    /// "Music/kick". With bundles, the part before the last slash also names the bundle file, so
    /// renaming a folder here changes which bundle is opened.
    /// </summary>
    public const string MusicPath = "Music/";
    public const string VoicePath = "Voice/";
    public const string FontPath = "Font/";
    public const string PrefabsPath = "Prefabs/";
    public const string MaterialPath = "Materials/";
    public const string TextPath = "Data/";
    public const string DocumentPath = "Documents/";
    public const string StyleSheetPath = "Styles/";

    /// <summary>
    /// Looked up by the exact type argument: a type without an entry, even one derived from a
    /// listed type, throws KeyNotFoundException. The object that a reader returns is cast to that
    /// type, so key and reader must agree. A new kind of asset needs an entry here to work from
    /// both sources.
    /// </summary>
    private static readonly Dictionary<Type, Reader> Readers = new()
    {
        [typeof(Picture)] = new(ResourceKind.Picture, ReadPicture),
        [typeof(Texture)] = new(ResourceKind.Picture, ReadTexture),
        [typeof(AudioClip)] = new(ResourceKind.Sound, AudioClip.Decode),
        [typeof(SKTypeface)] = new(ResourceKind.Font, (bytes, _) => SKTypeface.FromData(SKData.CreateCopy(bytes))),
        [typeof(ObjectTemplate)] = new(ResourceKind.Template, (bytes, _) => ObjectTemplate.Read(bytes, LoadTexture2D)),
        [typeof(SKRuntimeEffect)] = new(ResourceKind.Shader, ReadShader),
        [typeof(string)] = new(ResourceKind.Text, TextOf, IsKept: false),
        [typeof(UiDocument)] = new(ResourceKind.Document, ReadDocument, IsKept: false),
        [typeof(StyleSheet)] = new(ResourceKind.StyleSheet, ReadStyleSheet, IsKept: false),
    };

    /// <summary>A picture to show in elements.</summary>
    public static Picture? LoadSprite(string name) => Load<Picture>(SpritePath + name);

    /// <summary>The pictures of an animation: all of a folder, "2" before "10".</summary>
    public static IReadOnlyList<Picture> LoadSprites(string folder) =>
        // They come in alphabetical order, and of two numbers the longer one is the larger.
        [.. Resources.Default.PathsIn(folder).OrderBy(path => path.Length).Select(LoadSprite).OfType<Picture>()];

    /// <summary>
    /// Also serves as the picture source for ObjectTemplate.Read, so templates name their textures
    /// as callers do.
    /// </summary>
    public static Texture? LoadTexture2D(string name) => Load<Texture>(TexturePath + name);

    /// <summary>A sample of a drum or instrument.</summary>
    public static AudioClip? LoadMusic(string name) => Load<AudioClip>(MusicPath + name);

    public static AudioClip? LoadVoice(string name) => Load<AudioClip>(VoicePath + name);

    public static SKTypeface? LoadFont(string name) => Load<SKTypeface>(FontPath + name);

    public static ObjectTemplate? LoadObj(string name) => Load<ObjectTemplate>(PrefabsPath + name);

    /// <summary>A shader, from a file of its source.</summary>
    public static SKRuntimeEffect? LoadMaterial(string name) => Load<SKRuntimeEffect>(MaterialPath + name);

    public static string? LoadText(string name) => Load<string>(TextPath + name);

    public static UiDocument? LoadDocument(string name) => Load<UiDocument>(DocumentPath + name);

    public static StyleSheet? LoadStyleSheet(string name) => Load<StyleSheet>(StyleSheetPath + name);

    /// <typeparam name="T">What one of the loaders above returns.</typeparam>
    public static T? Load<T>(string path) where T : class
    {
        // "Music/kick" is then the asset "kick" in the bundle "Music". OperatAssets has its own
        // cache and doesn't consult IsKept.
        if (CurLoadType == LoadType.ASSESTBUNDLE) return OperatAssets<T>(path);
        Reader reader = Readers[typeof(T)];
        // The decoder is passed along instead of being run here, so that Resources can hold on to
        // the finished object.
        if (reader.IsKept) return Resources.Default.Load(path, reader.Kind, bytes => (T?)reader.Read(bytes, path));
        // For texts, documents and style sheets the reader runs anew on every call. Missing bytes
        // give null before any reader is called.
        return Resources.Default.LoadBytes(path, reader.Kind) is { } source ? (T?)reader.Read(source, path) : null;
    }

    /// <summary>
    /// Leaves the decoding of bytes to TextAsset, so texts, documents, style sheets and shaders are
    /// all read alike.
    /// </summary>
    private static string TextOf(byte[] bytes, string path) => new TextAsset(path, bytes).text;

    /// <summary>
    /// The extension is added only for the name given to the parser; the path that was loaded has
    /// none.
    /// </summary>
    private static UiDocument ReadDocument(byte[] bytes, string path) =>
        UiDocument.Parse(TextOf(bytes, path), path + ".xml", LoadSprite, LoadStyleSheet);

    /// <summary>
    /// The theme is applied first, since var(...) and imports are replaced in the text before
    /// parsing. StyleTheme fetches the theme and imported sheets from Resources.Default, even when
    /// the sheet itself came from a bundle.
    /// </summary>
    private static StyleSheet ReadStyleSheet(byte[] bytes, string path) =>
        StyleSheet.Parse(StyleTheme.Apply(TextOf(bytes, path), path), path + ".css", LoadSprite);

    /// <summary>
    /// Needs no warning of its own, as ReadTexture has already logged the reason.
    /// </summary>
    private static Picture? ReadPicture(byte[] bytes, string path) => ReadTexture(bytes, path) is { } read ? new ImagePicture(read) : null;

    private static Texture? ReadTexture(byte[] bytes, string path)
    {
        // A damaged picture is logged under its path and does not stop the caller.
        if (!ImageCodec.TryDecode(bytes, out Texture? texture, out string? problem)) EngineLog.Warning($"{path}: {problem}");
        return texture;
    }

    /// <summary>
    /// Compiles the source at load time, so an error in a shader shows up here as a warning with
    /// the compiler's message, and the result is null.
    /// </summary>
    private static SKRuntimeEffect? ReadShader(byte[] bytes, string path)
    {
        SKRuntimeEffect? shader = SKRuntimeEffect.CreateShader(TextOf(bytes, path), out string problem);
        if (shader is null) EngineLog.Warning($"{path}: {problem}");
        return shader;
    }

    /// <param name="IsKept">Every load gives the same object.</param>
    private sealed record Reader(ResourceKind Kind, Func<byte[], string, object?> Read, bool IsKept = true);
}
