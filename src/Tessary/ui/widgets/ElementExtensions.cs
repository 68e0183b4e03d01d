using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Short ways to what views do with elements all the time.</summary>
internal static class ElementExtensions
{
    public static void SetRelativePosition(this VisualElement element, Vector2 position) => element.translate = position;

    public static Vector2 GetRelativePos(this VisualElement element) => element.translate;

    public static void SetScale(this VisualElement element, Vector2 scale) => element.scale = scale;

    /// <summary>The top left corner in the panel.</summary>
    public static Vector2 GetAbsolutePos(this VisualElement element) => element.worldBound.position;

    /// <summary>The element's rectangle in the panel.</summary>
    public static Rect GetBoundingClientRect(this VisualElement element) => element.worldBound;

    /// <summary>What the element and everything in it cover, in its own coordinates.</summary>
    public static Rect GetBoundingBox(this VisualElement element) => element.boundingBox;

    public static Rect GetWorldBoundingBox(this VisualElement element) => element.worldBoundingBox;

    public static Rect GetBoundingBoxInParentSpace(this VisualElement element) => element.boundingBoxInParentSpace;

    /// <summary>Layout units for each pixel of the window.</summary>
    public static float GetUnitsPerPixel(this VisualElement element) => 1 / (element.panel?.scale ?? 1);

    /// <summary>Scroll views follow only the primary pointer, so clearing this keeps a press from dragging them.</summary>
    public static void PointerDownEventSetIsPrimary(this PointerDownEvent e, bool isPrimary) => e.isPrimary = isPrimary;

    public static void SetDelegatesFocus(this VisualElement element, bool delegatesFocus) => element.delegatesFocus = delegatesFocus;

    public static void SetIsCompositeRoot(this VisualElement element, bool isCompositeRoot) => element.isCompositeRoot = isCompositeRoot;

    /// <summary>A list view of the toolkit is its own scroll view.</summary>
    public static ScrollView GetScrollView(this ListView list) => list;

    /// <summary>Null for an element that is no text input.</summary>
    public static TextEditor? GetTextEditor(this VisualElement element) => (element as TextInput)?.editor;

    public static void SetLocBoundSize(this VisualElement element, Vector2 size) => element.SetLocBoundSize(size.X, size.Y);

    public static void SetLocBoundSize(this VisualElement element, float x, float y)
    {
        element.style.width = x;
        element.style.height = y;
    }

    public static void Display(this VisualElement? element, bool show)
    {
        if (element != null) element.style.display = show ? Toolkit.Display.Flex : Toolkit.Display.None;
    }

    public static void SetBackgroundColor(this VisualElement element, SKColorF color) =>
        element.style.backgroundColor = color.ToColor32();

    /// <summary>Tints the background picture.</summary>
    public static void SetImageColor(this VisualElement element, SKColorF color) =>
        element.style.backgroundTint = color.ToColor32();

    /// <summary>
    /// Shows a picture as large as the element's maximum sizes allow. Returns the new size, or (0, 0) when the element has
    /// no maximum sizes and keeps its own.
    /// </summary>
    public static Vector2 SetImage(this VisualElement element, Picture? sprite) =>
        Show(element, sprite, new(sprite?.width ?? 0, sprite?.height ?? 0), canGrow: true);

    /// <summary>Shows a picture as large as the element's maximum sizes allow, but never larger than the texture itself.</summary>
    public static Vector2 SetImage(this VisualElement element, Texture? texture) => Show(
        element, texture == null ? null : new ImagePicture(texture), new(texture?.Width ?? 0, texture?.Height ?? 0),
        canGrow: false);

    /// <summary>Shows a picture as large as the element's maximum sizes allow, in the proportions of <paramref name="size"/>.</summary>
    public static Vector2 SetImage(this VisualElement element, VectorPicture? image, Vector2 size) =>
        Show(element, image, size, canGrow: true);

    public static void SetFixedSprite(this VisualElement element, Picture? sprite) => element.style.backgroundImage = sprite;

    public static void SetFixedTexture(this VisualElement element, Texture? texture) =>
        element.style.backgroundImage = texture == null ? null : new ImagePicture(texture);

    public static void AddToClassLists(this VisualElement element, IEnumerable<string> classNames)
    {
        foreach (string name in classNames) element.AddToClassList(name);
    }

    public static void ResetClassLists(this VisualElement element, IEnumerable<string> classNames)
    {
        element.ClearClassList();
        element.AddToClassLists(classNames);
    }

    /// <summary>The part of that name which a document has supplied, else a new last child that takes no presses.</summary>
    public static T FindOrAddPart<T>(this VisualElement element, string name) where T : VisualElement, new()
    {
        if (element.Q<T>(name) is { } supplied) return supplied;

        var part = new T { name = name, pickingMode = PickingMode.Ignore };
        element.Add(part);
        return part;
    }

    /// <summary>Fills the element from a document.</summary>
    public static void AddDocument(this VisualElement element, string name) =>
        (AssetLoad.LoadDocument(name) ?? throw new InvalidOperationException($"The document {name} is missing.")).CloneInto(element);

    /// <summary>A sheet that is missing is left out.</summary>
    public static void AddStyleSheet(this VisualElement element, StyleSheet? sheet)
    {
        if (sheet != null) element.styleSheets.Add(sheet);
    }

    private static Vector2 Show(VisualElement element, Picture? picture, Vector2 natural, bool canGrow)
    {
        element.style.backgroundImage = picture;
        Vector2 most = new(element.resolvedStyle.maxWidth, element.resolvedStyle.maxHeight);
        if (picture == null || most.X == 0 || most.Y == 0 || natural.X <= 0 || natural.Y <= 0) return Vector2.Zero;

        float fit = MathF.Min(most.X / natural.X, most.Y / natural.Y);
        // Layout would round the height of a single straight line down to nothing.
        Vector2 size = Vector2.Max(natural * (canGrow ? fit : MathF.Min(fit, 1)), Vector2.One);
        element.SetLocBoundSize(size);
        return size;
    }
}
