/*
 * Checks that the reader understands unusual but common ways of writing SVG, by drawing them and
 * comparing pixels with a plain drawing. The fragments below are joined into the cases, and Draw
 * adds the root element. The main test counts pixels that clearly differ and allows a few; the
 * others look at the size of the picture, at the text after saving, or at whether two characters
 * look different.
 */
using Engine;

namespace Tessary.Tests.Svg;

/// <summary>Drawings as other programs write them, each beside a plain one that has to look the same.</summary>
public sealed class OtherProgramsTests
{
    /// <summary>
    /// Box is left open so that a case can add attributes, and then has to close it. A shape
    /// without a fill is black in SVG, so a green that is not applied shows as a difference.
    /// </summary>
    private const string Box = "<rect width='60' height='60'", Green = Box + " fill='green'/>";
    /// <summary>
    /// Left open like Box: a case adds attributes, the closing bracket, the text and the end tag.
    /// </summary>
    private const string Words = "<text x='10' y='60' font-size='40'";
    /// <summary>
    /// With 7.3 the edges of the tiles fall between pixels, so seams would show against the plain
    /// green box.
    /// </summary>
    private const string Tiles = "<pattern id='p' width='7.3' height='7.3' patternUnits='userSpaceOnUse'";
    private const string GreenTiles = Tiles + "><rect width='7.3' height='7.3' fill='green'/></pattern>";
    /// <summary>
    /// The case that uses it gives a width of 60 and no height, yet expects the square box: the
    /// height has to follow from the proportions of the image.
    /// </summary>
    private const string GreenPixel =
        "data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR4nGNgaGAAAAEEAIFw9selAAAAAElFTkSuQmCC";
    /// <summary>
    /// The path runs along y 60 from x 0, so an offset of 10 starts the text where Words puts it.
    /// </summary>
    private const string Track = "<defs><path id='t' d='M0 60H240'/></defs><text font-size='40'><textPath href='#t'";

    /// <summary>
    /// Several cases hold a wrong answer that must not win. In the switch the children before Green
    /// do not apply and the black box after it must not be drawn. Of the polygon's seven numbers
    /// the last has no partner and is dropped. The unreadable clamp(a) and opacity x leave the
    /// earlier 40px and 1 in force. The tile with viewBox 5 5 1 1 shows one unit from (5, 5),
    /// enlarged to 7.3.
    /// </summary>
    [Theory]
    [InlineData($"<style><![CDATA[ rect {{ fill: green }} ]]></style>{Box}/>", Green)]
    [InlineData($"<style>a {{ }} b {{ ; }} RECT {{ FILL: green;; }}</style>{Box}/>", Green)]
    [InlineData($"{Box} style='stroke: none !important; fill: green'/>", Green)]
    [InlineData($"<switch><foreignObject/>{Box} requiredExtensions='x'/>{Box} systemLanguage='fr'/>{Green}{Box}/></switch>", Green)]
    [InlineData($"{Box} fill='green' x='' transform='none' rx='-1'/><tspan>lost</tspan>", Green)]
    [InlineData("<polygon points='0 0 60 0 60 60 0 60 5' fill='green'/>", Green)]
    [InlineData("<rect width='60.' height='60.00000000000000000001' fill='green'/>", Green)]
    [InlineData("<path d='M0 0H60.V59.99999999999999999999999H1e-50z' fill='green'/>", Green)]
    [InlineData($"<g id='g'/>{Box} fill='url(#g) green'/>", Green)]
    [InlineData($"{Box} fill='url(#gone) green'/>", Green)]
    [InlineData($"<g fill='green'>{Box} fill='red' style='fill: inherit'/></g>", Green)]
    [InlineData($"<g color='green'>{Box} color='currentColor' fill='currentcolor'/></g>", Green)]
    [InlineData($"<linearGradient id='l' stop-color='green'><stop stop-color='inherit'/></linearGradient>{Box} fill='url(#l)'/>", Green)]
    [InlineData($"<linearGradient id='l' color='green'><stop stop-color='currentColor'/></linearGradient>{Box} fill='url(#l)'/>", Green)]
    [InlineData($"<defs><svg id='s' width='60' height='60' viewBox='0 0 60 60'>{Green}</svg></defs><use href='#s'/>", Green)]
    [InlineData($"{GreenTiles}{Box} fill='url(#p)'/>", Green)]
    [InlineData(
        $"{Tiles} viewBox='5 5 1 1'><rect x='5' y='5' width='100%' height='1' fill='green'/></pattern>{Box} fill='url(#p)'/>", Green)]
    [InlineData($"{GreenTiles}<path d='M0 30H60' stroke-width='60' stroke='url(#p)'/>", Green)]
    [InlineData($"{GreenTiles}{Words} fill='url(#p)'>II</text>", $"{Words} fill='green'>II</text>")]
    [InlineData($"{Words}><![CDATA[a<b]]></text>", $"{Words}>a&lt;b</text>")]
    [InlineData($"{Words}>go <a href='x'>there</a></text>", $"{Words}>go there</text>")]
    [InlineData($"{Words}>\n<tspan>a</tspan>\n<tspan>b</tspan>\n</text>", $"{Words}>a b</text>")]
    [InlineData($"{Words}><tspan>a </tspan><tspan> b</tspan><tspan> </tspan><tspan>c</tspan></text>", $"{Words}>a b c</text>")]
    [InlineData($"{Words} text-anchor='end'><tspan x='10'> a </tspan></text>", $"{Words} text-anchor='end'>a</text>")]
    [InlineData($"{Words}>👍🏽👩‍🚀🏴\U000E0067\U000E007F</text>", $"{Words}>👍👩🏴</text>")] // joined emoji are as one
    [InlineData($"<g font-size='2.5em'><text x='10' y='60' font-size='9' style='font-size: inherit'>II</text></g>", $"{Words}>II</text>")]
    [InlineData($"{Words} style='font-size: 40px; font-size: clamp(a); opacity: 1; opacity: x'>II</text>", $"{Words}>II</text>")]
    [InlineData($"{Green}{Box} fill='NONE'/>{Box} opacity='1%'/>{Box} fill='rgb(0 0 0 / 1%)'/>", Green)]
    [InlineData($"<other:data/><svg:g other:label='a'>{Green}</svg:g>", Green)]
    [InlineData($"<image width='60' href='{GreenPixel}'/>", Green)]
    [InlineData($"{Track} startOffset='10'>II</textPath></text>", $"{Words}>II</text>")]
    public void It_looks_like_the_plain_one(string written, string plain)
    {
        using Texture actual = Draw(written), expected = Draw(plain);
        // Green is 128 in its channel and black is 0, so a wrong fill exceeds 80, while a black
        // box of 1% opacity changes it by about one and passes. The ten pixels allowed leave room
        // for edges that are smoothed differently.
        int different = 0;
        for (int y = 0; y < expected.Height; y++)
            for (int x = 0; x < expected.Width; x++)
                if (Math.Abs(actual[x, y].R - expected[x, y].R) + Math.Abs(actual[x, y].G - expected[x, y].G) > 80) different++;
        Assert.InRange(different, 0, 10);
    }

    /// <summary>
    /// Sizes in em or percent, or given for one side alone, do not set the size of the picture; the
    /// view box does. The last case has no size at all, behind a declaration of XML 1.1.
    /// </summary>
    [Theory]
    [InlineData("", "width='1em' height='1em'")]
    [InlineData("", "width='480'")]
    [InlineData("", "width='50%' height='90'")]
    [InlineData("", "width='480' height='50%'")]
    [InlineData("<?xml version='1.1'?>", "")]
    public void Icon_is_as_large_as_its_view_box(string declaration, string size)
    {
        // The pixel sequences can match only if the plain drawing has as many pixels, so the
        // default size in TestDrawing.Svg is tied to this box.
        const string box = "viewBox='0 0 240 180'";
        using Texture actual = TestDrawing.Draw(declaration + TestDrawing.Svg(Green, $"{size} {box}")), expected = Draw(Green);
        Assert.Equal((240, 180), (actual.Width, actual.Height));
        Assert.True(actual.Pixels.SequenceEqual(expected.Pixels));
    }

    /// <summary>
    /// XML counts neither character as white space, but char.IsWhiteSpace does, so trimming or
    /// joining spaces with it would lose them.
    /// </summary>
    [Theory]
    [InlineData("\u3000你\u3000\u3000好\u3000")]
    [InlineData("\u00A0a\u00A0\u00A0b")]
    public void Saving_keeps_wide_and_no_break_spaces(string text) =>
        Assert.Contains(text, TestDrawing.SavedAgain(TestDrawing.Svg($"{Words}>{text}</text>")));

    [Theory]
    [InlineData("ź", "ї")]
    [InlineData("★", "①")]
    public void What_one_font_lacks_comes_from_another(string one, string other)
    {
        using Texture first = Draw($"{Words}>{one}</text>"), second = Draw($"{Words}>{other}</text>");
        // If the font lacked both characters and nothing stood in, the same empty box would be
        // drawn twice and the pictures would be equal.
        Assert.False(first.Pixels.SequenceEqual(second.Pixels));
    }

    private static Texture Draw(string content) => TestDrawing.Draw(TestDrawing.Svg(content));
}
