using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

// Small operations on elements, events and textures. Without a parent a new element is left unattached.
internal static partial class Utils
{
    public static T CreateView<T>(string? className, VisualElement? parent) where T : VisualElement, new() =>
        CreateElement<T>(className, null, parent);

    public static T CreateElement<T>(string? className, StyleSheet? styleSheet, VisualElement? parent) where T : VisualElement, new() =>
        CreateElement<T>([className ?? ""], styleSheet, parent);

    public static T CreateElement<T>(IEnumerable<string> classNames, StyleSheet? styleSheet, VisualElement? parent)
        where T : VisualElement, new()
    {
        T element = new();
        foreach (string name in classNames) element.AddToClassList(name);
        if (styleSheet != null) element.styleSheets.Add(styleSheet);
        parent?.Add(element);
        return element;
    }

    /// <exception cref="FileNotFoundException">The document or a sheet is missing.</exception>
    public static VisualElement CreateElement(string document, Variant<string, List<string>>? sheets, VisualElement? parent) =>
        Attach(Instantiate(document), sheets, parent);

    /// <summary>The document's first element alone, with the sheets of the document.</summary>
    public static VisualElement CreateElementWithoutRoot(string document, Variant<string, List<string>>? sheets, VisualElement? parent)
    {
        VisualElement root = Instantiate(document), element = root.Children().First();
        foreach (StyleSheet sheet in root.styleSheets) element.styleSheets.Add(sheet);
        element.RemoveFromHierarchy();
        return Attach(element, sheets, parent);
    }

    /// <summary>False when nothing changed.</summary>
    public static bool AddClass(VisualElement? element, string className) => SetClass(element, className, true);

    /// <summary>False when nothing changed.</summary>
    public static bool RemoveClass(VisualElement? element, string className) => SetClass(element, className, false);

    public static bool HasClass(VisualElement element, string className) => element.ClassListContains(className);

    /// <summary>After it as seen from above: the new element is drawn behind the other.</summary>
    public static void InsertAfter(VisualElement newNode, VisualElement? refNode)
    {
        if (refNode?.parent == null) BlockLog.Warn("Reference node has no parent.");
        else newNode.PlaceBehind(refNode);
    }

    public static Vector2 GetRelativeXY(VisualElement element) => element.translate;

    /// <exception cref="NotImplementedException">Always: elements have classes and styles, but no attributes.</exception>
    public static void RemoveAttribute(VisualElement element, string name) => throw new NotImplementedException();

    /// <exception cref="NotImplementedException">Always; see <see cref="VisualElement.worldBound"/>.</exception>
    public static Vector2 GetInjectionDivXY(VisualElement element) => throw new NotImplementedException();

    /// <exception cref="NotImplementedException">Always: elements convert points themselves.</exception>
    public static Vector2 MouseToView(PointerEvent e, VisualElement element, object? option) => throw new NotImplementedException();

    public static float GetScale(VisualElement element) => 1;

    public static bool Is3dSupported() => true;

    public static Rect GetViewportBBox() => Rect.Zero;

    public static void NoEvent(EventBase e)
    {
        e.PreventDefault();
        e.StopPropagation();
    }

    /// <summary>Text fields keep their events to themselves, so none that reaches the editor is theirs.</summary>
    public static bool IsTargetInput(EventBase e) => false;

    public static bool IsRightButton(PointerEvent e) => e.button == 1;

    public static Texture ReadRenderTarget(SKSurface renderTarget)
    {
        using SKImage snapshot = renderTarget.Snapshot();
        using SKBitmap pixels = SKBitmap.FromImage(snapshot);
        using SKPixmap source = pixels.PeekPixels();
        return Texture.FromPixmap(source);
    }

    /// <summary>For debugging: writes a picture, named after the time, into the program's data folder.</summary>
    public static void SaveRenderTargetToPng(SKSurface renderTarget)
    {
        using Texture texture = ReadRenderTarget(renderTarget);
        WritePng(texture, ProgramFolders.UserData("Tessary"));
    }

    /// <summary>For debugging: writes a picture, named after the time, into the working folder.</summary>
    public static void SaveTextureToPng(Texture texture) => WritePng(texture, ".");

    /// <summary>Opaque black.</summary>
    public static Texture Create1x1Texture()
    {
        Texture texture = new(1, 1);
        texture.WritePixels([new Rgba(0, 0, 0, 255)]);
        return texture;
    }

    private static void WritePng(Texture texture, string folder)
    {
        DateTime now = DateTime.Now;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, $"rt_{now.Hour}_{now.Minute}_{now.Millisecond}.png"), ImageCodec.EncodePng(texture));
    }

    private static VisualElement Instantiate(string document) =>
        AssetLoad.LoadDocument(document)?.Clone() ?? throw new FileNotFoundException($"The document {document} is missing.");

    private static VisualElement Attach(VisualElement element, Variant<string, List<string>>? sheets, VisualElement? parent)
    {
        List<string> names = sheets?.Get() switch { string name => [name], List<string> list => list, _ => [] };
        foreach (string name in names)
        {
            element.styleSheets.Add(AssetLoad.LoadStyleSheet(name) ?? throw new FileNotFoundException($"The sheet {name} is missing."));
        }

        parent?.Add(element);
        return element;
    }

    private static bool SetClass(VisualElement? element, string className, bool isOn)
    {
        if (element == null || element.ClassListContains(className) == isOn) return false;
        element.EnableInClassList(className, isOn);
        return true;
    }
}
