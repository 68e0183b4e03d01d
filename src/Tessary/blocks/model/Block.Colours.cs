/*
 * Keeps a block's three colours and its shadow colour. Strings are parsed first, and the overloads
 * of SetColour all end in the one that takes three parsed colours, which does the storing; an
 * override of that one therefore sees each change to the three. The shadow colour is set apart and
 * falls back to grey.
 */
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

internal partial class Block
{
    private static readonly SKColorF Grey = new(0.5f, 0.5f, 0.5f);

    private SKColorF colour = new(1, 1, 1);
    private SKColorF colourSecondary = new(1, 1, 1);

    /// <summary>Of borders and empty sockets.</summary>
    private SKColorF colourTertiary = new(1, 1, 1);

    private SKColorF shadowColour = Grey;

    public SKColorF GetColour() => colour;

    public SKColorF GetColourSecondary() => colourSecondary;

    public SKColorF GetColourTertiary() => colourTertiary;

    public SKColorF GetShadowColour() => shadowColour;

    /// <summary>A missing colour is a darker shade of the first.</summary>
    public virtual void SetColour(string colour, string? colourSecondary, string? colourTertiary)
    {
        var primary = ColorUtil.makeColour(colour).Colour;
        // Each missing shade is worked out from the first colour, so a given second colour does
        // not affect a missing third.
        SetColour(
            primary,
            colourSecondary == null ? primary.Times(0.9f) : ColorUtil.makeColour(colourSecondary).Colour,
            colourTertiary == null ? primary.Times(0.8f) : ColorUtil.makeColour(colourTertiary).Colour);
    }

    /// <summary>
    /// The factors match those for missing strings, so a first channel of 0.5 becomes 0.45 and 0.4
    /// either way.
    /// </summary>
    public virtual void SetColour(SKColorF colour) => SetColour(colour, colour.Times(0.9f), colour.Times(0.8f));

    public virtual void SetColour(SKColorF colour, SKColorF colourSecondary, SKColorF colourTertiary)
    {
        this.colour = colour;
        this.colourSecondary = colourSecondary;
        this.colourTertiary = colourTertiary;
    }

    public void SetColourFromRawValues(string primary, string? secondary, string? tertiary) => SetColour(primary, secondary, tertiary);

    public void SetShadowColour(string colour) => shadowColour = ColorUtil.makeColour(colour).Colour;

    public void ClearShadowColour() => shadowColour = Grey;
}
