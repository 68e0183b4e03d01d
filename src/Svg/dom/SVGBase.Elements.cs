/*
 * Models a parsed drawing as a tree of objects. Containers keep their children in the order they
 * were added, and their AddChild decides what may go inside. SVGBase.AllObjects walks the tree
 * through ISvgContainer, and the lookups by id and by tag name rest on that walk. The small
 * interfaces mark what an element can do, so code can test for an ability without knowing the
 * class. Apart from a few checks in AddChild, the classes only hold data: lengths keep their units
 * until a renderer or a resolution is at hand to turn them into pixels.
 */
using SkiaSharp;

namespace Tessary.SvgEngine;

// The element classes. Fields carry the names of their SVG attributes and are null when the attribute is absent.
public sealed partial class SVGBase
{
    /// <summary>
    /// AllObjects descends only into objects that implement this, so whatever lies below any other
    /// object cannot be found by id or tag name. AddChild may throw for a child that doesn't
    /// belong, or drop it silently, as Stop does.
    /// </summary>
    public interface ISvgContainer
    {
        List<SvgObject> GetChildren();
        void AddChild(SvgObject child);
    }

    /// <summary>
    /// The sets keep null, for an attribute that is absent, apart from an empty set.
    /// </summary>
    public interface ISvgConditional
    {
        void SetRequiredFeatures(HashSet<string>? features);
        HashSet<string>? GetRequiredFeatures();
        void SetRequiredExtensions(string? extensions);
        string? GetRequiredExtensions();
        void SetSystemLanguage(HashSet<string>? languages);
        HashSet<string>? GetSystemLanguage();
        void SetRequiredFormats(HashSet<string>? mimeTypes);
        HashSet<string>? GetRequiredFormats();
        void SetRequiredFonts(HashSet<string>? fontNames);
        HashSet<string>? GetRequiredFonts();
    }

    /// <summary>
    /// The matrix replaces the one before it; nothing is multiplied, so a caller with several
    /// transforms has to combine them first.
    /// </summary>
    public interface IHasTransform
    {
        void SetTransform(SKMatrix matrix);
    }

    /// <summary>Drawn only where something refers to it.</summary>
    public interface INotDirectlyRendered;

    public interface ITextRoot;

    /// <summary>
    /// What TextContainer.AddChild accepts. A new kind of text content must implement this or it is
    /// refused there.
    /// </summary>
    public interface ITextChild
    {
        void SetTextRoot(ITextRoot? root);
        ITextRoot? GetTextRoot();
    }

    public abstract class SvgObject
    {
        public SVGBase document = null!; // set by the parser as soon as the object is made
        /// <summary>
        /// AddChild only appends to the list and sets neither this nor childIndex, so code that
        /// adds or moves a child has to keep both in step itself.
        /// </summary>
        public ISvgContainer? parent;

        /// <summary>The place among the parent's children, for style sheets that count.</summary>
        public int childIndex;

        /// <summary>
        /// getElementsByTagName compares this exactly, case included. A run of characters keeps the
        /// empty default, so no tag name matches it.
        /// </summary>
        public virtual string GetNodeName() => "";
    }

    /// <summary>
    /// Only these carry an id and styles; MapIds skips every other object, such as a TextSequence.
    /// </summary>
    public abstract class SvgElementBase : SvgObject
    {
        /// <summary>
        /// SVGBase builds its id map at the first lookup and keeps it, so an id changed after that
        /// is still found under its old name.
        /// </summary>
        public string? id;
        public bool spacePreserve;
        public Style? baseStyle; // from presentation attributes
        public Style? style;     // from the style attribute
        public List<string>? classNames;

        /// <summary>
        /// Lets messages name the element: a rectangle inside text is reported as "Text content
        /// elements cannot contain rect elements."
        /// </summary>
        public override string ToString() => GetNodeName();
    }

    /// <summary>
    /// Gradients, stops and solid colours derive from SvgElementBase directly, so they have no
    /// bounding box. The box of the root serves renderToPicture when the document has no view box.
    /// </summary>
    public abstract class SvgElement : SvgElementBase
    {
        /// <summary>In the element's own coordinates; null until it has been drawn once.</summary>
        public Box? boundingBox;
    }

    public abstract class SvgConditionalElement : SvgElement, ISvgConditional
    {
        public HashSet<string>? requiredFeatures;
        public string? requiredExtensions;
        public HashSet<string>? systemLanguage;
        public HashSet<string>? requiredFormats;
        public HashSet<string>? requiredFonts;

        public void SetRequiredFeatures(HashSet<string>? features) => requiredFeatures = features;
        public HashSet<string>? GetRequiredFeatures() => requiredFeatures;
        public void SetRequiredExtensions(string? extensions) => requiredExtensions = extensions;
        public string? GetRequiredExtensions() => requiredExtensions;
        public void SetSystemLanguage(HashSet<string>? languages) => systemLanguage = languages;
        public HashSet<string>? GetSystemLanguage() => systemLanguage;
        public void SetRequiredFormats(HashSet<string>? mimeTypes) => requiredFormats = mimeTypes;
        public HashSet<string>? GetRequiredFormats() => requiredFormats;
        public void SetRequiredFonts(HashSet<string>? fontNames) => requiredFonts = fontNames;
        public HashSet<string>? GetRequiredFonts() => requiredFonts;
    }

    public abstract class SvgConditionalContainer : SvgConditionalElement, ISvgContainer
    {
        public List<SvgObject> children = [];

        /// <summary>
        /// Hands out the list itself, not a copy: adding to it goes past the checks that a subclass
        /// makes in AddChild.
        /// </summary>
        public List<SvgObject> GetChildren() => children;

        public virtual void AddChild(SvgObject child) => children.Add(child);
    }

    public abstract class SvgPreserveAspectRatioContainer : SvgConditionalContainer
    {
        public PreserveAspectRatio? preserveAspectRatio;
    }

    public abstract class SvgViewBoxContainer : SvgPreserveAspectRatioContainer
    {
        public Box? viewBox;
    }

    public sealed class Svg : SvgViewBoxContainer
    {
        /// <summary>
        /// Width and height count as the document's own size only when both are given and neither
        /// is relative. With a width of 100% and a view box 24 by 24, SizeToDraw gives 24 by 24.
        /// </summary>
        public Length? x, y, width, height;
        public string? version;

        public override string GetNodeName() => "svg";
    }

    /// <summary>
    /// Several elements derive from this one, so a type test for Group matches Defs, Use, Switch
    /// and ClipPath too; test for those first where they differ.
    /// </summary>
    public class Group : SvgConditionalContainer, IHasTransform
    {
        /// <summary>
        /// Must start as the identity: a default SKMatrix is all zeros and would collapse the shape
        /// into a point.
        /// </summary>
        public SKMatrix transform = SKMatrix.Identity;

        public void SetTransform(SKMatrix matrix) => transform = matrix;

        public override string GetNodeName() => "group";
    }

    public sealed class Defs : Group, INotDirectlyRendered
    {
        public override string GetNodeName() => "defs";
    }

    public sealed class A : Group
    {
        public string? href;

        public override string GetNodeName() => "a";
    }

    /// <summary>
    /// The target of href is not a child. AllObjects ignores the reference, so a use that points at
    /// its own ancestor cannot make that walk endless.
    /// </summary>
    public sealed class Use : Group
    {
        public string? href;
        public Length? x, y, width, height;

        public override string GetNodeName() => "use";
    }

    public sealed class Switch : Group
    {
        public override string GetNodeName() => "switch";
    }

    public sealed class ClipPath : Group, INotDirectlyRendered
    {
        public bool clipPathUnitsAreUser = true;

        public override string GetNodeName() => "clipPath";
    }

    public abstract class GraphicsElement : SvgConditionalElement, IHasTransform
    {
        public SKMatrix transform = SKMatrix.Identity;

        public void SetTransform(SKMatrix matrix) => transform = matrix;
    }

    public sealed class Path : GraphicsElement
    {
        public PathDefinition? d;
        public float pathLength;

        public override string GetNodeName() => "path";
    }

    public sealed class Rect : GraphicsElement
    {
        /// <summary>
        /// Null keeps an absent radius apart from zero: in SVG a missing rx takes the value of ry,
        /// while a zero gives square corners.
        /// </summary>
        public Length? x, y, width, height, rx, ry;

        public override string GetNodeName() => "rect";
    }

    public sealed class Circle : GraphicsElement
    {
        public Length? cx, cy, r;

        public override string GetNodeName() => "circle";
    }

    public sealed class Ellipse : GraphicsElement
    {
        public Length? cx, cy, rx, ry;

        public override string GetNodeName() => "ellipse";
    }

    public sealed class Line : GraphicsElement
    {
        public Length? x1, y1, x2, y2;

        public override string GetNodeName() => "line";
    }

    public class PolyLine : GraphicsElement
    {
        public float[]? points; // x0, y0, x1, y1 ...

        public override string GetNodeName() => "polyline";
    }

    /// <summary>
    /// Has the same points as a polyline; only the type tells that the outline is closed. A test
    /// for PolyLine matches this as well.
    /// </summary>
    public sealed class Polygon : PolyLine
    {
        public override string GetNodeName() => "polygon";
    }

    public abstract class TextContainer : SvgConditionalContainer
    {
        /// <summary>
        /// The check comes before the list is touched, so a refused child leaves it unchanged. Text
        /// is no ITextChild itself, so one text inside another is refused too.
        /// </summary>
        public override void AddChild(SvgObject child)
        {
            if (child is not ITextChild)
                throw new SVGParseException($"Text content elements cannot contain {child} elements.");
            children.Add(child);
        }
    }

    public abstract class TextPositionedContainer : TextContainer
    {
        /// <summary>
        /// Lists, because SVG places characters one by one: x="10 20 30" positions the first three.
        /// TRef and TextPath derive from TextContainer and have no such lists.
        /// </summary>
        public List<Length>? x, y, dx, dy;
    }

    public sealed class Text : TextPositionedContainer, ITextRoot, IHasTransform
    {
        public SKMatrix transform = SKMatrix.Identity;

        public void SetTransform(SKMatrix matrix) => transform = matrix;

        public override string GetNodeName() => "text";
    }

    public sealed class TSpan : TextPositionedContainer, ITextChild
    {
        public ITextRoot? textRoot;

        public void SetTextRoot(ITextRoot? root) => textRoot = root;
        public ITextRoot? GetTextRoot() => textRoot;
        public override string GetNodeName() => "tspan";
    }

    public sealed class TRef : TextContainer, ITextChild
    {
        public string? href;
        public ITextRoot? textRoot;

        public void SetTextRoot(ITextRoot? root) => textRoot = root;
        public ITextRoot? GetTextRoot() => textRoot;
        public override string GetNodeName() => "tref";
    }

    public sealed class TextPath : TextContainer, ITextChild
    {
        public string? href;
        public Length? startOffset;
        public ITextRoot? textRoot;

        public void SetTextRoot(ITextRoot? root) => textRoot = root;
        public ITextRoot? GetTextRoot() => textRoot;
        public override string GetNodeName() => "textPath";
    }

    /// <summary>A run of characters as written in the document.</summary>
    public sealed class TextSequence(string text) : SvgObject, ITextChild
    {
        public string text = text;
        public ITextRoot? textRoot;

        public void SetTextRoot(ITextRoot? root) => textRoot = root;
        public ITextRoot? GetTextRoot() => textRoot;
        public override string ToString() => $"TextChild: '{text}'";
    }

    public sealed class Symbol : SvgViewBoxContainer, INotDirectlyRendered
    {
        public override string GetNodeName() => "symbol";
    }

    public sealed class Marker : SvgViewBoxContainer, INotDirectlyRendered
    {
        public bool markerUnitsAreUser;
        public Length? refX, refY, markerWidth, markerHeight;
        /// <summary>
        /// Test it with float.IsNaN, since a comparison with NaN is false even for NaN.
        /// </summary>
        public float orient; // degrees; NaN follows the line
        public bool isReversedAtStart; // "auto-start-reverse", as arrows with two heads need it

        public override string GetNodeName() => "marker";
    }

    public sealed class Pattern : SvgViewBoxContainer, INotDirectlyRendered
    {
        // Null when not given, so that a pattern this one refers to can supply them.
        public bool? patternUnitsAreUser, patternContentUnitsAreUser;
        public SKMatrix patternTransform = SKMatrix.Identity;
        public Length? x, y, width, height;
        public string? href;

        public override string GetNodeName() => "pattern";
    }

    public sealed class View : SvgViewBoxContainer, INotDirectlyRendered
    {
        public override string GetNodeName() => "view";
    }

    public sealed class Image : SvgPreserveAspectRatioContainer, IHasTransform
    {
        public string? href;
        public Length? x, y, width, height;
        public SKMatrix transform = SKMatrix.Identity;

        public void SetTransform(SKMatrix matrix) => transform = matrix;

        public override string GetNodeName() => "image";
    }

    public sealed class Mask : SvgConditionalContainer, INotDirectlyRendered
    {
        /// <summary>
        /// False means fractions of the masked element's bounding box: a width of 1.2 on a box 50
        /// wide gives 60. The content has its own switch, which starts in user units.
        /// </summary>
        public bool maskUnitsAreUser;
        public bool maskContentUnitsAreUser = true;
        public Length? x, y, width, height;

        public override string GetNodeName() => "mask";
    }

    public abstract class GradientElement : SvgElementBase, ISvgContainer
    {
        public List<SvgObject> children = [];

        // Null when not given, so that a gradient this one refers to can supply them.
        public bool? gradientUnitsAreUser;
        public SKMatrix? gradientTransform;
        public GradientSpread? spreadMethod;
        public string? href;

        public List<SvgObject> GetChildren() => children;

        /// <summary>
        /// Keeps the stops in the order they come; anything else throws before the list changes.
        /// </summary>
        public void AddChild(SvgObject child)
        {
            if (child is not Stop) throw new SVGParseException($"Gradient elements cannot contain {child} elements.");
            children.Add(child);
        }
    }

    public sealed class SvgLinearGradient : GradientElement
    {
        public Length? x1, y1, x2, y2;

        public override string GetNodeName() => "linearGradient";
    }

    public sealed class SvgRadialGradient : GradientElement
    {
        /// <summary>
        /// In SVG a missing focal point lies at the centre, so a null fx or fy must not be read as
        /// zero.
        /// </summary>
        public Length? cx, cy, r, fx, fy;

        public override string GetNodeName() => "radialGradient";
    }

    /// <summary>
    /// Takes children without complaint but drops them, so they cannot be found by id. Each call of
    /// GetChildren makes a new empty list, and adding to that has no effect.
    /// </summary>
    public sealed class Stop : SvgElementBase, ISvgContainer
    {
        public float offset;

        public List<SvgObject> GetChildren() => [];
        public void AddChild(SvgObject child) { } // nothing inside a stop is ever drawn
        public override string GetNodeName() => "stop";
    }

    public sealed class SolidColor : SvgElementBase, ISvgContainer
    {
        public List<SvgObject> GetChildren() => [];
        public void AddChild(SvgObject child) { }
        public override string GetNodeName() => "solidColor";
    }
}
