/*
 * Checks how Utils wraps text into lines and how long a beginning or ending of whole words two
 * texts share.
 */
using Tessary.Blockwork;

namespace Tessary.Tests.Editor;

public sealed class UtilsTests
{
    [Theory]
    [InlineData(" short ", 10, " short ")]
    [InlineData("  unbreakable ", 4, "unbreakable")]
    [InlineData("aaa bbb ccc ddd", 7, "aaa bbb\nccc ddd")]
    [InlineData("one\naa bb cc dd", 5, "one\naa bb\ncc dd")]
    public void Text_is_wrapped_into_even_lines(string text, int limit, string expected) => Assert.Equal(expected, Utils.Wrap(text, limit));

    /// <summary>
    /// Lengths include the space beside the word: "set " counts 4 and " to" 3, while "cat" and
    /// "car" share no whole word.
    /// </summary>
    [Theory]
    [InlineData("turn left", "turn right", 5, 0)]
    [InlineData("cat", "car", 0, 0)]
    [InlineData("set x to", "set y to", 4, 3)]
    [InlineData("go", "go on", 2, 0)]
    public void Only_whole_words_are_common(string first, string second, int prefix, int suffix) =>
        Assert.Equal((prefix, suffix), (Utils.CommonWordPrefix([first, second]), Utils.CommonWordSuffix([first, second])));
}
