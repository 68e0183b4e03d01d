/*
 * Checks the texts of the program: the message table of the blocks, the cutting of messages into
 * tokens and the texts of the interface. The first two are static and need no workspace, while
 * LanguageConfig takes its language and extra texts from the small Scene at the end.
 */
using System.Text.RegularExpressions;
using Tessary.Blockwork;
using static Tessary.Core.Locale;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public class MessageTests
{
    [Fact]
    public void Each_id_has_one_text_with_the_same_placeholders_in_both_languages()
    {
        // INVALID is the one id without a row. A missing id or one listed twice makes the lists
        // differ.
        Assert.Equal(Enum.GetValues<Msg.Message>(), MsgTable.Rows.Select(row => row.Id).Append(Msg.Message.INVALID).Order());
        foreach (var row in MsgTable.Rows) Assert.Equal(Placeholders(row.English), Placeholders(row.Chinese));

        // Sorted, because a translation may use the arguments in another order: "%2 %1" equals "%1
        // %2".
        static string Placeholders(string text) => string.Join(' ', Regex.Matches(text, @"%\d+").Select(match => match.Value).Order());
    }

    /// <summary>
    /// The name must match exactly. "3" is tried because parsing an enum also accepts numbers.
    /// </summary>
    [Theory]
    [InlineData("CATEGORY_MOTION", "运动")]
    [InlineData("category_motion", "")]
    [InlineData("3", "")]
    [InlineData(null, "")]
    [InlineData("INVALID", null)]
    public void A_text_is_found_by_name(string? name, string? expected) => Assert.Equal(expected, Msg.Get(LocaleLanguage.zh, name));

    /// <summary>
    /// Named messages are looked up in upper case and cut in turn, and their texts merge with those
    /// around them. A message that names itself is opened once and then left as written, which
    /// prevents endless recursion.
    /// </summary>
    [Theory]
    [InlineData("set size to %1 %", "set size to |1| %")]
    [InlineData("%%1 of %007ab", "%1 of |7|ab")]
    [InlineData("a %{BWK_x} b", "a one |1| two b")]
    [InlineData("%{BWK_LOOP}%{other}%", "round %{BWK_LOOP}%{other}%")]
    [InlineData("open %{BWK_X and %1", "open %{BWK_X and %1")]
    [InlineData(" 2 ", " 2 ")]
    [InlineData("", "")]
    public void A_message_is_cut_into(string message, string tokens)
    {
        I18n.AddI18nFile("""{ "X": "one %1 two", "LOOP": "round %{BWK_LOOP}" }""");
        Assert.Equal(tokens, string.Join('|', Utils.TokenizeInterpolation(message, true)));
        // The table is shared by the program, so it is cleared after each row.
        I18n.Dispose();
    }

    [Fact]
    public void Interface_texts_follow_the_scene()
    {
        var scene = new Scene();
        var texts = new LanguageConfig(scene);
        Assert.Equal("中", texts.GetText(LanguageConfig.LanguageId.languageImage));
        Assert.Equal("Are you sure you want to quit?", texts.GetText(LanguageConfig.LanguageId.sureToExit));
        // The same LanguageConfig must answer anew, so it may not keep the language it started
        // with.
        scene.currentLanguage = LocaleLanguage.zh;
        Assert.Equal("En", texts.GetText(LanguageConfig.LanguageId.languageImage));
        Assert.Equal("", texts.GetText(LanguageConfig.LanguageId.paintFlipVertical));
        scene.Texts["ui_dontChange"] = "别动";
        Assert.Equal("别动", texts.GetText(LanguageConfig.LanguageId.dontChange));
    }

    private sealed class Scene : ILanguageContext
    {
        public Dictionary<string, string> Texts { get; } = [];
        public LocaleLanguage currentLanguage { get; set; }
        public IReadOnlyDictionary<string, string> localTextMap => Texts;
    }
}
