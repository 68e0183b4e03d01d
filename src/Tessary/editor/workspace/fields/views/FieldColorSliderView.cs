/*
 * Shows a colour as a filled pill and keeps the text it was parsed from. SetValue stores the text,
 * derives mainColor, asks for a repaint and reports the change; drawing later applies the greying,
 * so mainColor itself stays ungreyed.
 */
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>A pill filled with a colour.</summary>
internal sealed partial class FieldColorSliderView : FieldView
{
    public new const string styleClassName = "blockwork-field-color-slider-view";

    /// <summary>
    /// Below this width or height nothing is drawn, as before the first layout, when the size may
    /// be zero.
    /// </summary>
    private const float SmallestDrawn = 0.01f;

    private string? _colour;
    private bool _isBleak;

    public FieldColorSliderView() : this(false) { }

    public FieldColorSliderView(bool shadow) : base(shadow) => AddArgType(ARG_TYPE);

    public string ARG_TYPE => "colour";

    /// <summary>Black for a value that is no colour.</summary>
    public SKColorF mainColor { get; private set; }

    /// <summary>As it is drawn.</summary>
    public SKColorF backgroundColor => mainColor.GreyedIf(_isBleak);

    public override string? GetValue() => _colour;

    public override void SetValue(string? newValue)
    {
        // An equal value ends here, which also stops the echo when the field writes back what the
        // view has just reported.
        if (newValue == null || newValue == _colour) return;
        string? old = _colour;
        _colour = newValue;
        // The alpha is forced to full, so #80FF0000 is shown as solid red.
        mainColor = SKColor.TryParse(newValue, out SKColor parsed) ? parsed.WithAlpha(255) : SKColors.Black;
        MarkDirtyRepaint();
        RaiseValueChange(old, newValue);
    }

    public override string? GetText() => _colour == null ? null : FieldColourSlider.Shorten(_colour);

    public override void FieldChangeToBleak(bool toBleak)
    {
        _isBleak = toBleak;
        MarkDirtyRepaint();
    }

    public void OnDrawMesh(SKCanvas canvas)
    {
        if (layout.width < SmallestDrawn || layout.height < SmallestDrawn) return;
        // A radius of half the height makes the ends round: a height of 24 gives 12.
        BlockPainter.Shared.DrawBox(canvas, new(layout.width, layout.height), layout.height / 2, backgroundColor.ToColor32(), default, 0);
    }

    protected override void Init(bool shadow)
    {
        AddToClassList(styleClassName);
        AddHotSpot();
    }

    protected override void Draw(SKCanvas canvas) => OnDrawMesh(canvas);
}
