/*
 * Provides two display parts of a block, a picture and a separating bar, each built from JSON or
 * an init struct. Both pass the base class a null validator and a null block, whatever block their
 * factory receives. The picture's path can be replaced through SetValue, while the bar ignores
 * changes of value and text.
 */
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>An icon of a block. Its value is the path of the picture, its text says what the picture shows.</summary>
internal sealed partial class FieldImage : Field
{
    private readonly bool flipRTL;

    /// <summary>
    /// A null path or alternative text becomes an empty string, so src and the value read from it
    /// are not null.
    /// </summary>
    public FieldImage(string? name, string? src, int width, int height, string? optAlt, bool flipRTL, bool hasView)
        : base(null, null, hasView)
    {
        this.name = name;
        this.src = src ?? "";
        size = new(width, height);
        Text = optAlt ?? "";
        this.flipRTL = flipRTL;
    }

    public string src { get; private set; }

    /// <summary>
    /// Path and alternative text go through Localised, and either spelling of the flip key is
    /// enough to turn flipping on. The struct factory takes its members as they are.
    /// </summary>
    public static Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldImage(
            options.GetString("name"), Localised(options, "src"), GetDimension(options, "width"), GetDimension(options, "height"),
            Localised(options, "alt"), options.GetBool("flip_rtl") || options.GetBool("flipRtl"), hasView);

    public static Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldImage(options.name, options.src, options.width, options.height, options.alt, options.flipRtl, hasView);

    public bool GetFlipRTL() => flipRTL;

    public override string GetValueRaw() => src;

    public override void SetValue(string? newValue)
    {
        // Null or empty input keeps the present picture. Other input raises Changed even when the
        // path is the same, and Text keeps describing the first picture unless it is set
        // separately.
        if (string.IsNullOrEmpty(newValue)) return;
        src = newValue;
        Changed?.Invoke();
    }
}

/// <summary>A thin bar between a block's icon and its words. It has no value.</summary>
internal sealed partial class FieldVerticalSeperator : Field
{
    private const string BarColour = "#0DA57A";

    public readonly SKColorF color;

    public FieldVerticalSeperator(int width, int height, SKColorF color, bool hasView) : base(null, null, hasView)
    {
        size = new(width, height);
        this.color = color;
    }

    /// <summary>
    /// The colour comes from the preset for BarColour, not from the options. Only the size can be
    /// configured.
    /// </summary>
    public static Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldVerticalSeperator(
            GetDimension(options, "width"), GetDimension(options, "height"), Colours.Instance.GetPresetColor(BarColour), hasView);

    public static Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldVerticalSeperator(options.width, options.height, Colours.Instance.GetPresetColor(BarColour), hasView);

    public override string? GetValueRaw() => null;

    /// <summary>
    /// Does nothing, so code that sets the values of a block's fields in turn can include the bar
    /// without a special case.
    /// </summary>
    public override void SetValue(string? newValue) { }

    public override void SetText(string? newText) { }
}
