/*
 * Checks small helpers that work on text: free names, shortened names, colours, word lists and
 * lenient reading of JSON. The cases mostly lie at the edges, where input is empty, null,
 * incomplete or of the wrong kind, and where a default is expected in place of an exception.
 */
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Tests.Core;

public class TextUtilityTests
{
    /// <summary>
    /// A number at the end is replaced, not extended: "Costume2" becomes "Costume3". Numbering
    /// starts at 2, so "Sprite" moves on to 3 because 2 is taken. "7" is all number, which leaves
    /// "2".
    /// </summary>
    [Theory]
    [InlineData("Cat", "Cat")]
    [InlineData("Costume2", "Costume3")]
    [InlineData("Sprite", "Sprite3")]
    [InlineData("7", "2")]
    public void A_taken_name_gets_the_next_free_number(string wanted, string given) =>
        Assert.Equal(given, StringUtil.unusedName(wanted, ["Costume2", "Sprite", "Sprite2", "7"]));

    /// <summary>
    /// Chinese characters count as two places, so a head of 2 holds one of them. Thirteen letters
    /// stay whole although head and tail cover only twelve.
    /// </summary>
    [Theory]
    [InlineData("abcdefghijklmnop", 6, 6, "abcdef...klmnop")]
    [InlineData("abcdefghijklm", 6, 6, "abcdefghijklm")]
    [InlineData("猫咪跑步", 6, 6, "猫咪跑步")]
    [InlineData("猫咪跑步", 2, 2, "猫...步")]
    [InlineData("", 6, 6, "")]
    public void A_long_name_keeps_its_head_and_tail(string name, int head, int tail, string shown) =>
        Assert.Equal(shown, UsefulStringUtil.GetPreViewText(name, head, tail));

    /// <summary>
    /// The numbers hold alpha first, then red, green and blue. Empty and unreadable text both give
    /// white, and only the flag tells them apart.
    /// </summary>
    [Theory]
    [InlineData("#4C97FF", 0xFF4C97FFu, true)]
    [InlineData("", 0xFFFFFFFFu, true)]
    [InlineData("red", 0xFFFFFFFFu, false)]
    [InlineData("#4C97F", 0xFFFFFFFFu, false)]
    public void Colour_texts_are_read(string text, uint expected, bool recognised)
    {
        (SKColorF colour, bool isRecognised) = ColorUtil.makeColour(text);
        Assert.Equal((new SKColor(expected), recognised), ((SKColor)colour, isRecognised));
    }

    /// <summary>
    /// Blank pieces are dropped. Null is allowed, as an extension method can be called on it.
    /// </summary>
    [Theory]
    [InlineData(" info , ,warn,", "info|warn")]
    [InlineData("error", "error")]
    [InlineData("  ", "")]
    [InlineData(null, "")]
    public void A_list_of_words_is_split(string? text, string words) => Assert.Equal(words, string.Join('|', text.SplitAndTrimTokens(',')));

    [Fact]
    public void Incomplete_json_reads_as_defaults()
    {
        var json = JsonExtension.Parse("""{ "name": null, "size": "big", "list": [1, [2], "3"], "x": 1.0 }""");
        Assert.Equal(("", 0, false), (json.GetString("name"), json.GetInt("size"), json.GetBool("gone")));
        Assert.Null(json.GetString("gone", null));
        // In a list the key is the index as text. Entry 1 is itself a list, so it gives 0 as a
        // number; index 9 does not exist and gives the default 7.
        Assert.Equal(("3", 0, 7), (json["list"].GetString("2"), json["list"].GetInt("1"), json["list"].GetInt("9", 7)));
        Assert.Empty(json.GetJsonObject("list"));
        Assert.Equal(3, json.GetJsonArray("list").Count);
        // 1.0 counts as a fraction because of how it is written, although its value is whole.
        Assert.True(json.JsonContainsKey("name") && json["x"].IsFloat() && !json["x"].IsInt());
        Assert.Equal([1, 2], json.GetObject("pair", new[] { 1, 2 })!);
    }
}
