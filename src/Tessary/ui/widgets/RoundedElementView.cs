using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// A rounded box with a border, in colours from sheets, documents or code. The box fills the element without any border
/// of its styles; children lie over it.
/// </summary>
internal class RoundedElementView : ScaleButtonBase
{
    public const int DEFAULT_RADIUS = 8;
    public const int DEFAULT_BORDER_WIDTH = 1;
    public static readonly SKColorF DEFAULT_BORDER_COLOR = new(0.5f, 0.5f, 0.5f);
    public static readonly SKColorF DEFAULT_BG_COLOR = new(1, 1, 1);

    protected const float SmallestDrawn = 0.01f;

    private static readonly CustomStyleProperty<float> s_radius = new("--ovgui-rounded-element-radius");
    private static readonly CustomStyleProperty<float> s_borderWidth = new("--ovgui-rounded-element-borderWidth");
    private static readonly CustomStyleProperty<SKColor> s_borderColor = new("--ovgui-rounded-element-borderColor");
    private static readonly CustomStyleProperty<SKColor> s_bgColor = new("--ovgui-rounded-element-bgColor");

    [ThreadStatic] private static SKPaint? _paint;

    private bool _useBgColor;
    private bool _useBorderColor;

    public RoundedElementView() => RegisterCallback<CustomStyleResolvedEvent>(OnCustomStyleResolved);

    /// <summary>Set it when code gives the radius, else the next change of styles puts it back.</summary>
    public bool useScript { get; set; }

    public float Radius { get; set; } = DEFAULT_RADIUS;
    public float BorderWidth { get; set; } = DEFAULT_BORDER_WIDTH;
    public SKColorF BorderColor { get; set; } = DEFAULT_BORDER_COLOR;
    public SKColorF BgColor { get; set; } = DEFAULT_BG_COLOR;

    /// <summary>Fills the box in a colour that sheets no longer change.</summary>
    public void SetColor(SKColorF color)
    {
        BgColor = color;
        _useBgColor = true;
        MarkDirtyRepaint();
    }

    /// <summary>Gives the border a colour that sheets no longer change.</summary>
    public void SetBorderColor(SKColorF color)
    {
        BorderColor = color;
        _useBorderColor = true;
        MarkDirtyRepaint();
    }

    /// <summary>Takes over what the sheets say now; what they leave out gets its default.</summary>
    protected virtual void OnCustomStyleResolved(CustomStyleResolvedEvent e)
    {
        CustomStyle custom = e.customStyle;
        if (!useScript) Radius = custom.TryGetValue(s_radius, out float radius) ? radius : DEFAULT_RADIUS;
        BorderWidth = custom.TryGetValue(s_borderWidth, out float width) ? width : DEFAULT_BORDER_WIDTH;
        if (!_useBorderColor) BorderColor = custom.TryGetValue(s_borderColor, out SKColor border) ? border : DEFAULT_BORDER_COLOR;
        if (!_useBgColor) BgColor = custom.TryGetValue(s_bgColor, out SKColor fill) ? fill : DEFAULT_BG_COLOR;
        MarkDirtyRepaint();
    }

    protected override void Draw(SKCanvas canvas)
    {
        Rect content = contentRect;
        if (content.width < SmallestDrawn || content.height < SmallestDrawn) return;
        ResolvedStyle style = resolvedStyle;
        SKRect outer = new(
            0, 0, content.width + style.paddingLeft + style.paddingRight, content.height + style.paddingTop + style.paddingBottom);
        outer = outer.OnPixels(canvas, panel?.scale ?? 1);
        float radius = MathF.Min(Radius, outer.Height / 2);
        SKPaint paint = _paint ??= new() { IsAntialias = true };
        if (BorderWidth > 0 && BorderColor.Alpha > 0)
        {
            // A solid fill lies on the border, so that nothing shines through between them.
            bool isRing = BgColor.Alpha < 1;
            paint.ColorF = BorderColor;
            paint.IsStroke = isRing;
            paint.StrokeWidth = BorderWidth;
            DrawBox(isRing ? BorderWidth / 2 : 0);
            paint.IsStroke = false;
        }
        paint.ColorF = BgColor;
        DrawBox(BorderWidth);

        void DrawBox(float inset)
        {
            SKRect box = outer;
            box.Inflate(-inset, -inset);
            float corner = MathF.Max(0, radius - inset);
            canvas.DrawRoundRect(box, corner, corner, paint);
        }
    }

    public new class MarkupTraits : ScaleButtonBase.MarkupTraits
    {
        private readonly MarkupAttribute<int> _radius = new("radius", DEFAULT_RADIUS);
        private readonly MarkupAttribute<int> _borderWidth = new("borderWidth", DEFAULT_BORDER_WIDTH);
        private readonly MarkupAttribute<SKColor> _borderColor = new("borderColor", DEFAULT_BORDER_COLOR.ToColor32());
        private readonly MarkupAttribute<SKColor> _bgColor = new("bgColor", DEFAULT_BG_COLOR.ToColor32());

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var box = (RoundedElementView)element;
            box.Radius = _radius.Read(attributes);
            box.BorderWidth = _borderWidth.Read(attributes);
            box.BorderColor = _borderColor.Read(attributes);
            box.BgColor = _bgColor.Read(attributes);
            box.MarkDirtyRepaint();
        }
    }
}
