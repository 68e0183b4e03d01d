/*
 * Draws a disc in the border colour and a smaller one in the fill colour on top, so that the rim
 * left over forms the ring. Size and colours come from markup through MarkupTraits, from code, or
 * from style sheets through OnCustomStyleResolved, and whichever writes last counts. The exception
 * is a fill given to SetColor, which the style handler then leaves alone. Draw reads the
 * properties as they are at that moment; their setters do not ask for a repaint, so code that sets
 * them directly has to do so itself.
 */
using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A ring around a filled circle in the middle of the element, whatever the element's size.</summary>
internal sealed class CircleElementView : VisualElement
{
    private const int DEFAULT_RADIUS = 8;
    private const int DEFAULT_BORDER_WIDTH = 1;
    /// <summary>
    /// Below this content width or height Draw paints nothing, although the radius itself does not
    /// depend on the size.
    /// </summary>
    private const float SmallestDrawn = 0.01f;

    // The same names as those of rounded elements, so one rule serves both.
    private static readonly CustomStyleProperty<float> s_radius = new("--ovgui-rounded-element-radius");
    private static readonly CustomStyleProperty<float> s_borderWidth = new("--ovgui-rounded-element-borderWidth");
    private static readonly CustomStyleProperty<SKColor> s_borderColor = new("--ovgui-rounded-element-borderColor");
    private static readonly CustomStyleProperty<SKColor> s_bgColor = new("--ovgui-rounded-element-bgColor");

    /// <summary>
    /// One paint per thread, shared by the circles drawn there. An initialiser on a thread-static
    /// field would run for one thread only, so Draw creates the paint on first use, and it must set
    /// the colour before each shape.
    /// </summary>
    [ThreadStatic] private static SKPaint? _paint;

    /// <summary>
    /// Set by SetColor and not cleared again in this class. While it is true, the style handler
    /// skips BgColor.
    /// </summary>
    private bool _useBgColor;

    public CircleElementView() => RegisterCallback<CustomStyleResolvedEvent>(OnCustomStyleResolved);

    /// <summary>Of the whole, ring included.</summary>
    public float Radius { get; set; } = DEFAULT_RADIUS;

    /// <summary>Half the width of the ring.</summary>
    public float BorderWidth { get; set; } = DEFAULT_BORDER_WIDTH;

    public SKColorF BorderColor { get; set; } = RoundedElementView.DEFAULT_BORDER_COLOR;
    public SKColorF BgColor { get; set; } = RoundedElementView.DEFAULT_BG_COLOR;

    /// <summary>Fills the circle in a colour that sheets no longer change.</summary>
    public void SetColor(SKColorF color)
    {
        BgColor = color;
        _useBgColor = true;
        MarkDirtyRepaint();
    }

    /// <summary>
    /// The circle may reach beyond a small element, so the bounds join its square with the
    /// element's own rectangle. In an element of 10 x 10 a radius of 8 reaches from -3 to 13 on
    /// both axes.
    /// </summary>
    protected override Rect OwnDrawnBounds => new Rect(Centre.X, Centre.Y, 0, 0).Inflate(Radius).Union(localRect);

    private Vector2 Centre => layout.size / 2;

    protected override void Draw(SKCanvas canvas)
    {
        Rect content = contentRect;
        if (content.width < SmallestDrawn || content.height < SmallestDrawn) return;
        SKPaint paint = _paint ??= new() { IsAntialias = true };
        paint.ColorF = BorderColor;
        canvas.DrawCircle(Centre.X, Centre.Y, Radius, paint);
        // The border disc is painted in full underneath, so a partly transparent BgColor lets
        // BorderColor show through in the middle.
        paint.ColorF = BgColor;
        // BorderWidth counts twice: radius 8 and width 1 leave an inner radius of 6 and a ring 2
        // wide. Width 5 would give -2, which is raised to 0.
        canvas.DrawCircle(Centre.X, Centre.Y, MathF.Max(0, Radius - 2 * BorderWidth), paint);
    }

    /// <summary>
    /// Each event sets the values anew. A property missing from the sheets goes back to its
    /// default, so a radius or border set by code or markup lasts only until the next event.
    /// </summary>
    private void OnCustomStyleResolved(CustomStyleResolvedEvent e)
    {
        CustomStyle custom = e.customStyle;
        Radius = custom.TryGetValue(s_radius, out float radius) ? radius : DEFAULT_RADIUS;
        BorderWidth = custom.TryGetValue(s_borderWidth, out float width) ? width : DEFAULT_BORDER_WIDTH;
        BorderColor = custom.TryGetValue(s_borderColor, out SKColor border) ? border : RoundedElementView.DEFAULT_BORDER_COLOR;
        if (!_useBgColor) BgColor = custom.TryGetValue(s_bgColor, out SKColor fill) ? fill : RoundedElementView.DEFAULT_BG_COLOR;
        MarkDirtyRepaint();
    }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        /// <summary>
        /// Markup takes whole numbers for radius and border width, whereas style sheets may give
        /// fractions.
        /// </summary>
        private readonly MarkupAttribute<int> _radius = new("radius", DEFAULT_RADIUS);
        private readonly MarkupAttribute<int> _borderWidth = new("borderWidth", DEFAULT_BORDER_WIDTH);
        private readonly MarkupAttribute<SKColor> _borderColor = new("borderColor", RoundedElementView.DEFAULT_BORDER_COLOR.ToColor32());
        private readonly MarkupAttribute<SKColor> _bgColor = new("bgColor", RoundedElementView.DEFAULT_BG_COLOR.ToColor32());

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var circle = (CircleElementView)element;
            circle.Radius = _radius.Read(attributes);
            circle.BorderWidth = _borderWidth.Read(attributes);
            circle.BorderColor = _borderColor.Read(attributes);
            // Writes BgColor without setting _useBgColor, so a colour from markup can still be
            // replaced by style sheets, unlike one from SetColor.
            circle.BgColor = _bgColor.Read(attributes);
            circle.MarkDirtyRepaint();
        }
    }
}
