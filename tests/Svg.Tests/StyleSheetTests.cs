/*
 * Checks how CSS reaches shapes and fonts. Style sheets and style attributes are judged by the
 * pixels of drawn squares, font properties by passing them to Style.processStyleProperty and
 * reading the fields of the Style. A square is black unless a declaration turns it red, so a rule
 * that was refused and one that matched nothing look the same. Faulty CSS is mixed with good CSS
 * to show how much of it is lost.
 */
using Engine;
using Tessary.SvgEngine;

namespace Tessary.Tests.Svg;

/// <summary>
/// Sheets are pasted into XML, so a case writes &lt; and &amp; as entities, while &gt; is escaped
/// for it. The style element does not count as a sibling: rect:first-child is expected to match r1
/// although the style stands before it, and :nth-child(2n) under svg to match only the second
/// rectangle.
/// </summary>
public class StyleSheetTests
{
    /// <summary>
    /// Black is the initial fill in SVG and stands for a declaration without effect.
    /// </summary>
    private static readonly Rgba Black = new(0, 0, 0), Red = new(255, 0, 0);

    /// <summary>Rules that turn black shapes red; r1 to r4 are four squares in a row.</summary>
    [Theory]
    [InlineData("rect { fill: red }", "r1 r2 r3 r4")]
    [InlineData("#b { fill: red }", "r2")]
    [InlineData(".x, #a { fill: red }", "r1 r3 r4")]
    [InlineData(".x.y { fill: red }", "r4")]
    [InlineData("svg > rect { fill: red }", "r1 r2")]
    [InlineData("svg rect.x { fill: red }", "r3 r4")]
    [InlineData("g > .x { fill: red }", "r3 r4")]
    [InlineData("rect + rect { fill: red }", "r2 r4")]
    [InlineData("#a + #b + g .y { fill: red }", "r4")]
    [InlineData("rect:first-child { fill: red }", "r1 r3")]
    [InlineData("svg > :nth-child(2n) { fill: red }", "r2")]
    [InlineData("rect:last-of-type { fill: red }", "r2 r4")]
    [InlineData("rect:not(.x) { fill: red }", "r1 r2")]
    [InlineData(":hover { fill: red }", "")]
    [InlineData("[id] { fill: red }", "")]
    [InlineData("#a { fill: red } rect { fill: black }", "r1")]                       // the stronger selector wins
    [InlineData("rect { fill: black } rect { fill: red !important; }", "r1 r2 r3 r4")]
    [InlineData("/* a { */ #a { fill: red /* , */ }", "r1")]
    [InlineData("@font-face { src: url(a) } #a { fill: red }", "r1")]
    [InlineData("@media print { rect { fill: red } } #b { fill: red }", "r2")]
    [InlineData("@media screen, print { #a { fill: red } }", "r1")]
    [InlineData("#a { fill: red } rect { fill red } #b { fill: red }", "r1 r2")] // a mistake costs only itself
    [InlineData(":not(:foo) { fill: red } a::before, a ~ b { x: y } :not(.x) > #a { fill: red }", "r1")]
    [InlineData("@media (prefers-color-scheme: dark) { rect { fill: red } } } #b { fill: red }", "r2")]
    [InlineData("@media screen { @page { a { } } :foo { } #a { fill: red } } #b { fill: red }", "r1 r2")]
    [InlineData("#a { font-family: a,\n b; src: url(data:a;b); &amp; a { fill: blue } ; fill: red }", "r1")]
    [InlineData("&lt;!-- #a { stroke: none\n fill: red } -->", "r1")]
    [InlineData("#a { fill: red } #b { } .x { fill: red }", "r1 r3 r4")]
    public void Rule_colours(string sheet, string expected)
    {
        using Texture picture = TestDrawing.Draw(TestDrawing.Svg($"""
            <style>{sheet.Replace(">", "&gt;")}</style>
            <rect id="a" width="10" height="10"/><rect id="b" x="10" width="10" height="10"/>
            <g><rect class="x" x="20" width="10" height="10"/><rect class="x y" x="30" width="10" height="10"/></g>
            """));
        // Squares are 10 wide, so i * 10 - 5 samples their middles at x = 5, 15, 25 and 35, away
        // from the edges. The first two are #a and #b directly under svg; the other two share the
        // class x inside a group, and only the last also has y.
        string[] red = [.. Enumerable.Range(1, 4).Where(i => IsRed(TestDrawing.At(picture, i * 10 - 5, 5))).Select(i => $"r{i}")];
        // The names come in ascending order, and no red square at all gives the empty string that
        // :hover and [id] expect.
        Assert.Equal(expected, string.Join(' ', red));
    }

    /// <summary>
    /// A broken declaration costs only itself, wherever it stands, and a semicolon within quotes
    /// does not end one. With inherit the fill comes from the parent, where nothing sets it, so the
    /// square stays black.
    /// </summary>
    [Theory]
    [InlineData("fill:red;;stroke:none", true)]
    [InlineData("fill:red; nonsense", true)]
    [InlineData("nonsense; fill:red", true)]
    [InlineData("non sense; font-family:'a;b'; fill:red", true)]
    [InlineData("fill:/* not */red", true)]
    [InlineData("fill:inherit", false)]
    [InlineData("color:red; fill:currentColor", true)]
    [InlineData("font:menu;fill:rgb(255,0,0)", true)]
    public void Style_attribute_colours(string style, bool isRed)
    {
        using Texture picture = TestDrawing.Draw(TestDrawing.Svg($"<rect width=\"10\" height=\"10\" style=\"{style}\"/>"));
        // The false case demands exact black, so a shape that is missing or has some third colour
        // fails as well.
        Assert.Equal(isRed ? Red : Black, TestDrawing.At(picture, 5, 5));
    }

    /// <summary>
    /// Line height and small-caps are accepted in the shorthand but do not show in the expected
    /// text, which lists only style, weight, size and families.
    /// </summary>
    [Theory]
    [InlineData("italic bold 12px/14px Arial, 'Comic Neue'", "italic 700 12px Arial|Comic Neue")]
    [InlineData("small-caps 10pt serif", "normal 400 10pt serif")]
    [InlineData("menu", "nothing")]
    [InlineData("bold foo serif", "nothing")]
    [InlineData("12px/abc serif", "nothing")]
    public void Font_shorthand_reads_as(string value, string expected)
    {
        var style = new Style();
        Style.processStyleProperty(style, "font", value, false);
        // A shorthand is taken whole or not at all: "12px/abc serif" has a good size and family,
        // yet no flag may be set. The families are read only when something was set.
        Assert.Equal(expected, style.specifiedFlags == 0
            ? "nothing"
            : FormattableString.Invariant($"{style.fontStyle} {style.fontWeight} {style.fontSize} {string.Join('|', style.fontFamily!)}"));
    }

    /// <summary>
    /// An expected null means that the whole value was refused, as for contradicting or unknown
    /// keywords. An accepted keyword also writes out the related features as 0, and of repeated
    /// feature tags the last wins: 'liga' 0 followed by 'liga' on gives 1.
    /// </summary>
    [Theory]
    [InlineData("font-variant-ligatures", "common-ligatures", "'liga' 1,'clig' 1,'dlig' 0,'hlig' 0,'calt' 0")]
    [InlineData("font-variant-ligatures", "no-common-ligatures common-ligatures", null)]
    [InlineData("font-variant-ligatures", "common-ligatures foo", null)]
    [InlineData("font-variant", "sub small-caps", "'smcp' 1,'c2sc' 0,'pcap' 0,'c2pc' 0,'unic' 0,'titl' 0")]
    [InlineData("font-variant", "sub super", null)]
    [InlineData("font-feature-settings", "'liga' 0, 'smcp', 'liga' on", "'liga' 1,'smcp' 1")]
    [InlineData("font-feature-settings", "'liga' 100", null)]
    public void Font_features_read_as(string property, string value, string? expected)
    {
        var style = new Style();
        Style.processStyleProperty(style, property, value, false);
        // Each case starts from a new Style, so the first of the three fields that is set belongs
        // to the property under test. For "sub small-caps" only the capitals part is seen.
        Assert.Equal(expected, (style.fontVariantCaps ?? style.fontVariantLigatures ?? style.fontFeatureSettings)?.ToString());
    }

    /// <summary>
    /// Compares exactly, so a pixel blended at an edge would not count as red.
    /// </summary>
    private static bool IsRed(Rgba pixel) => pixel == Red;
}
