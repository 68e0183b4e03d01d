using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>The three colours of a block category, as texts and parsed.</summary>
internal record struct Colour
{
    public Colour(string primary, string secondary, string tertiary)
    {
        this.primary = primary;
        this.secondary = secondary;
        this.tertiary = tertiary;
        primaryColor = Colours.ColorFromHtmlString(primary);
        secondaryColor = Colours.ColorFromHtmlString(secondary);
        tertiaryColor = secondaryColor.Times(0.9f);
    }

    public string primary { get; set; }
    public string secondary { get; set; }

    /// <summary>Kept as text only: borders are drawn in a darker <see cref="secondaryColor"/>.</summary>
    public string tertiary { get; set; }

    public SKColorF primaryColor { get; set; }
    public SKColorF secondaryColor { get; set; }
    public SKColorF tertiaryColor { get; set; }
}
