/*
 * Drives a TextEditor with typed text and named keys and compares the result in a marked notation.
 * Make turns a marked string into an editor with text, anchor and caret; Press plays a key script
 * on it; Show writes the state back in the same notation. Other tests call Insert and Compose
 * directly to check the length limit, filter, validator, composition and line breaks. As the marks
 * are stripped from the text, no tested text can contain "|" or "[" itself.
 */
namespace Toolkit.Tests;

/// <summary>Texts are written with their caret "|" and, where something is selected, the fixed end "[".</summary>
public class TextEditorTests
{
    [Theory]
    [InlineData("ab|", "c", "abc|")]
    [InlineData("a[bc|d", "X", "aX|d")]
    [InlineData("a|bc[d", "X", "aX|d")]
    [InlineData("一|二", "\n", "一 |二")]                          // one line stays one line
    [InlineData("a|b", "<back>", "|b")]
    [InlineData("a|b", "<del>", "a|")]
    [InlineData("|ab", "<back>", "|ab")]
    [InlineData("a👍🏽|b", "<back>", "a|b")]                        // never half an emoji
    [InlineData("a|👍🏽b", "<right>", "a👍🏽|b")]
    [InlineData("a👍🏽|b", "<left>", "a|👍🏽b")]
    [InlineData("a[bc|d", "<left>", "a|bcd")]
    [InlineData("a[bc|d", "<right>", "abc|d")]
    [InlineData("a|bcd", "<+right><+right>", "a[bc|d")]
    [InlineData("move ten steps|", "<word-left><word-left>", "move |ten steps")]
    [InlineData("|move, 10步", "<word-right><word-right>", "move, |10步")]
    [InlineData("say 你好吗|", "<word-back>", "say |")]
    [InlineData("ab|cd", "<+home>", "|ab[cd")]
    [InlineData("ab|cd", "<all>x", "x|")]
    [InlineData("|", "ab<undo>", "|")]                             // letters in a row are one step
    [InlineData("|", "ab cd<undo>", "ab |")]
    [InlineData("|", "ab<left>c<undo>", "a|b")]                    // moving the caret ends a step
    [InlineData("|", "ab<undo><redo>", "ab|")]
    [InlineData("|", "ab<undo>c<redo>", "c|")]
    [InlineData("a[bc|d", "x<undo>", "a[bc|d")]
    [InlineData("abcd|", "<back><back><undo>", "abcd|")]
    [InlineData("ab|", "<undo>", "ab|")]
    public void Keys_edit(string start, string keys, string expected)
    {
        // The direction of a selection is part of the comparison: "a[bc|d" and "a|bc[d" select the
        // same letters with the caret at different ends.
        var editor = Make(start);
        Press(editor, keys);
        Assert.Equal(expected, Show(editor));
    }

    [Theory]
    [InlineData("abc|", "defg", "abcde|")]
    [InlineData("a[bc|", "defgh", "adefg|")]
    [InlineData("abcd|", "👍", "abcd|")]       // no room for a whole emoji
    [InlineData("abcdefg|", "h", "abcdefg|")]  // set by code, longer than a person may type
    public void Typing_stops_at_the_maximum_length(string start, string typed, string expected)
    {
        var editor = Make(start);
        // Set after Make, so a start text may be longer than the limit. A selection makes room
        // first: in "a[bc|" one letter stays and four of "defgh" fit. The thumb takes two UTF-16
        // units, so after "abcd" it is left out as a whole.
        editor.MaxLength = 5;
        editor.Insert(typed);
        Assert.Equal(expected, Show(editor));
    }

    [Fact]
    public void Filter_and_validator_decide_what_comes_in()
    {
        var editor = Make("1|");
        editor.Filter = typed => typed.Replace('，', '.');
        // Judges the whole text that would result, after the filter: "1." passes, "1.x" is refused
        // and leaves the text as it was, and "1.5" passes.
        editor.Validator = text => text == "" || double.TryParse(text, out _);

        Assert.True(editor.Insert("，"));
        Assert.False(editor.Insert("x"));
        Assert.True(editor.Insert("5"));
        Assert.Equal("1.5|", Show(editor));
    }

    [Fact]
    public void A_composition_stands_in_the_text_until_it_is_entered()
    {
        var editor = Make("a[bc|d");
        editor.Compose("ni hao", 3, 3);
        // The composition hides the selected "bc" in the shown text while Text keeps it. It starts
        // at 1, and 3 + 3 puts the shown caret at 7.
        Assert.Equal(("ani haod", 7, "abcd"), (editor.ShownText, editor.ShownCaret, editor.Text));

        // An empty composition brings back the text together with its selection.
        editor.Compose("", 0, 0); // given up
        Assert.Equal("a[bc|d", Show(editor));

        editor.Compose("ni", 2, 0);
        editor.Insert("你");
        // Entering text ends the composition and replaces the selection for good.
        Assert.Equal(("a你|d", "a你d"), (Show(editor), editor.ShownText));
    }

    [Fact]
    public void Several_lines_keep_their_breaks()
    {
        var editor = Make("|");
        editor.IsMultiline = true;
        editor.Insert("a\r\nb\rc\u0007");
        // Both "\r\n" and a lone "\r" become one "\n", and the control character is dropped.
        Assert.Equal("a\nb\nc|", Show(editor));
    }

    private static TextEditor Make(string marked)
    {
        var editor = new TextEditor();
        editor.SetText(marked.Replace("|", "").Replace("[", ""));
        int caret = marked.IndexOf('|'), anchor = marked.IndexOf('[');
        // Without "[" nothing is selected, so both ends coincide. Otherwise the mark that comes
        // first shifts the other by one: "a[bc|d" has marks at 1 and 4, which means anchor 1 and
        // caret 3.
        if (anchor < 0) anchor = caret;
        else if (anchor < caret) caret--;
        else anchor--;
        editor.Select(anchor, caret);
        return editor;
    }

    private static string Show(TextEditor editor)
    {
        string text = editor.Text.Insert(editor.Caret, "|");
        if (!editor.HasSelection) return text;
        // Reverses the shift in Make: the caret mark is already in the text, so an anchor behind
        // it moves on by one. Anchor 3 with caret 1 goes in at 4 and gives "a|bc[d".
        return text.Insert(editor.Anchor > editor.Caret ? editor.Anchor + 1 : editor.Anchor, "[");
    }

    private static void Press(TextEditor editor, string keys)
    {
        for (int i = 0; i < keys.Length; i++)
        {
            if (keys[i] != '<')
            {
                // One Insert per char, as from a keyboard, which lets the undo cases test how
                // letters are grouped. An emoji in a script would arrive in two halves, so emoji
                // belong in the start text.
                editor.Insert(keys[i].ToString());
                continue;
            }
            int end = keys.IndexOf('>', i);
            PressNamed(editor, keys[(i + 1)..end]);
            // Jumps to the ">", and the loop's own step then passes it.
            i = end;
        }
    }

    private static void PressNamed(TextEditor editor, string key)
    {
        // A leading "+" stands for a held shift key: the anchor stays while the caret moves. It
        // has an effect on the Move keys and none on the others.
        bool extend = key.StartsWith('+');
        // An unknown name throws, so a typing error in a script cannot pass as a key that does
        // nothing.
        Action press = key.TrimStart('+') switch
        {
            "left" => () => editor.Move(TextStep.Character, false, extend),
            "right" => () => editor.Move(TextStep.Character, true, extend),
            "word-left" => () => editor.Move(TextStep.Word, false, extend),
            "word-right" => () => editor.Move(TextStep.Word, true, extend),
            "home" => () => editor.Move(TextStep.All, false, extend),
            "all" => editor.SelectAll,
            "back" => () => editor.Delete(TextStep.Character, false),
            "word-back" => () => editor.Delete(TextStep.Word, false),
            "del" => () => editor.Delete(TextStep.Character, true),
            "undo" => () => editor.Undo(),
            "redo" => () => editor.Redo(),
            _ => throw new ArgumentException(key),
        };
        press();
    }
}
