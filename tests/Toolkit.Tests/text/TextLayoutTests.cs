/*
 * Checks how TextLayout breaks a text into lines, cuts it off with dots, turns a caret place into
 * a point and back, and draws. The first four tests read only the layout's figures, and as they
 * use one font of size 10, the expected breaks can be worked out from the widths. The last one
 * draws into a bitmap and judges the pixels and the memory used. Each test builds its own layouts,
 * so they share nothing but that font.
 */
using SkiaSharp;

namespace Toolkit.Tests;

public class TextLayoutTests
{
    private static readonly TextFont Font = new(10); // a Chinese character is 10 wide

    /// <summary>
    /// A bar marks where one line ends and the next starts. In "一二三，四五" three characters would fill
    /// the 30, but then the comma would open the second line, so 三 moves down with it.
    /// </summary>
    [Theory]
    [InlineData("一二三四五", 30, "一二三|四五")]
    [InlineData("一二三，四五", 30, "一二|三，四|五")]     // a comma never begins a line
    [InlineData("一二（三四）", 30, "一二|（三|四）")]     // nor does an opening bracket end one
    [InlineData("say hello 你好", 30, "say |hello |你好")]
    [InlineData("one  two", 20, "one  |two")]            // spaces hang over the edge
    [InlineData("up -5 by well-known", 32, "up -5 |by |well-|known")]
    [InlineData("abcabcabc", 17, "abc|abc|abc")]         // a word longer than the line
    [InlineData("一\r\n\n二", 100, "一\r\n|\n|二")]
    [InlineData("一\n", 100, "一\n|")]
    [InlineData("一二", 3, "一|二")]                      // narrower than any letter
    [InlineData("😀😀😀", 26, "😀😀|😀")]
    [InlineData("👍🏽👩‍🚀", 26, "👍🏽👩‍🚀")]                // joined emoji are as wide as one
    [InlineData("", 10, "")]
    public void Text_is_wrapped_as(string text, float width, string expected)
    {
        // The slices run from Start to End without gaps, so a line keeps its trailing spaces and
        // its line break. A break at the very end of the text adds an empty last line.
        var layout = new TextLayout(text, Font) { BoxWidth = width, Wrap = true };
        Assert.Equal(expected, string.Join('|', layout.Lines.Select(line => text[line.Start..line.End])));
    }

    /// <summary>
    /// The dots need room too: 45 would hold four characters, but only three are kept, which leaves
    /// 15.
    /// </summary>
    [Theory]
    [InlineData("舞台上的角色", 60, 1, "舞台上的角色")]
    [InlineData("舞台上的角色", 45, 1, "舞台上")]
    [InlineData("舞台😀😀", 43, 1, "舞台😀")]
    [InlineData("舞台\n上", 60, 1, "舞台")]              // fits, but something below is left out
    [InlineData("舞台", 2, 1, "")]
    public void A_text_cut_off_ends_with_dots(string text, float width, int maxLines, string kept)
    {
        var layout = new TextLayout(text, Font) { BoxWidth = width, MaxLines = maxLines, Ellipsis = true };
        var line = Assert.Single(layout.Lines);
        Assert.Equal(kept, text[..line.VisibleEnd]);
        Assert.Equal(kept != text, line.HasEllipsis);
        if (kept != "") Assert.InRange(line.Width, 1, width);
    }

    [Theory]
    [InlineData("Move 移动 10 步", 1000)]
    [InlineData("é👍🏽❤️ok", 1000)]           // letters and emoji made of several code points
    [InlineData("一二三四五六七 words go on", 45)]
    [InlineData("first\n\nthird", 1000)]
    public void A_click_on_a_caret_finds_its_place(string text, float width)
    {
        foreach (var align in Enum.GetValues<TextAlign>())
        {
            var layout = new TextLayout(text, Font) { BoxWidth = width, Wrap = true, Align = align };
            // The first caret stands at the top with Y 0, which is not above lastY, so only the
            // infinite lastX lets it pass.
            float lastX = float.NegativeInfinity, lastY = 0;
            // Steps from caret to caret, because an index inside an emoji of several code points
            // is no place for one. The end of the text itself is not tried.
            for (int i = 0; i < text.Length; i = ShapedText.NextCaret(text, i))
            {
                var caret = layout.GetCaret(new TextPlace(i));
                // One unit further down, the point lies inside the line and not on the edge it
                // shares with the line above.
                Assert.Equal(i, layout.HitTest(caret.X, caret.Y + 1).Index);
                Assert.True(caret.Y > lastY || caret.X > lastX, $"The caret stands still at {i}.");
                (lastX, lastY) = (caret.X, caret.Y);
            }
        }
    }

    [Fact]
    public void A_wrapped_line_has_an_end_and_the_next_a_start()
    {
        var layout = new TextLayout("一二三四", Font) { BoxWidth = 20, Wrap = true };
        Assert.Equal(new TextPlace(2, AtLineEnd: true), layout.HitTest(100, 1));
        Assert.Equal((20, 0), (layout.GetCaret(new(2, true)).X, layout.GetCaret(new(2, true)).Line));
        Assert.Equal((0, 1), (layout.GetCaret(new(2)).X, layout.GetCaret(new(2)).Line));
    }

    [Fact]
    public void Colours_spans_shadow_and_emoji_reach_the_canvas_without_new_memory()
    {
        using var bitmap = new SKBitmap(200, 40);
        using var canvas = new SKCanvas(bitmap);
        // At size 30 the first character covers the columns 0 to 30, the red one 30 to 60, and the
        // emoji follows.
        var layout = new TextLayout("国国😀国", new(30)) { Colors = [new(1, 1, SKColors.Red)] };
        var shadow = new TextShadow(0, 0, 0, SKColors.Lime);

        // One matching pixel in the columns from "from" up to, but not including, "to" is enough.
        bool Has(Func<SKColor, bool> test, int from, int to) =>
            Enumerable.Range(from, to - from).Any(x => Enumerable.Range(0, 40).Any(y => test(bitmap.GetPixel(x, y))));

        layout.Draw(canvas, 0, 0, SKColors.Blue);
        Assert.True(Has(c => c == SKColors.Blue, 0, 30));
        Assert.True(Has(c => c == SKColors.Red, 30, 60));
        Assert.False(Has(c => c == SKColors.Blue, 30, 60));
        Assert.True(Has(c => c is { Red: > 200, Green: > 150, Blue: < 100, Alpha: 255 }, 62, 95), "no yellow face");

        canvas.Clear();
        layout.Draw(canvas, 0, 0, SKColors.Blue, shadow with { x = 100 });
        Assert.True(Has(c => c == SKColors.Lime, 100, 130));

        // The draws above, with and without a shadow, have already made what is created on first
        // use. The counter covers managed memory of this thread only, so tests on other threads do
        // not disturb it.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) layout.Draw(canvas, 0, 0, SKColors.Blue, shadow);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
