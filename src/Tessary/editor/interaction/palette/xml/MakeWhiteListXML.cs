/*
 * Writes a document of categories with writers made for the white list, and holds a template text
 * for each category that can be chosen from. makeWhiteListXML runs its producers and sets their
 * texts one after another, with no separator between them, then adds the challenge category in
 * challenge mode. The templates take no part in that: they are built once, when the type is
 * initialised, and getWhiteListTemplate looks them up by category id.
 */
using Tessary.Proxy;
using Tessary.VM;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>Writes what a teacher chooses a lesson's blocks from, and has the texts in which the choice is saved.</summary>
internal static class MakeWhiteListXML
{
    public const string blockSeparator = "<sep gap='30'/>"; // nothing reads it
    /// <summary>
    /// Taken from the palette's document, so a change there changes this one too.
    /// </summary>
    public const string xmlOpen = MakeToolboxXML.xmlOpen;
    public const string xmlClose = MakeToolboxXML.xmlClose;

    private const string OfTarget = "isStage, targetId";

    /// <summary>By category id. Project files fix the form of these texts; they are searched, never run.</summary>
    public static readonly IReadOnlyDictionary<string, string> whiteListTemplateDic = new Dictionary<string, string>(
    [
        Template(PaletteCategory.Motion, OfTarget),
        Template(PaletteCategory.Looks, OfTarget),
        Template(PaletteCategory.Sound, OfTarget),
        Template(PaletteCategory.Events),
        Template(PaletteCategory.Control),
        Template(PaletteCategory.Sensing),
        Template(PaletteCategory.Operators),
        Template(PaletteCategory.Variables),
        Template(PaletteCategory.MyBlocks),
        Template(PaletteCategory.Challenge, OfTarget),
    ]);

    /// <summary>
    /// Music, pen and magic are left out, so makeWhiteListXML does not write them, and
    /// whiteListTemplateDic has no template for them either. Challenge is missing because it
    /// depends on the mode and is added after these.
    /// </summary>
    private static readonly Func<Target, LocaleLanguage, string>[] Producers =
        [motion, looks, sound, events, control, sensing, operators, variables, myBlocks];

    /// <summary>
    /// Asked of IDEProxy at each use, for the challenge category and again for each writer, so no
    /// earlier answer is kept here.
    /// </summary>
    public static bool isChallengeMode => IDEProxy.IsChallengeMode;

    public static string makeWhiteListXML(Target target, LocaleLanguage language)
    {
        string categories = string.Concat(Producers.Select(produce => produce(target, language)));
        if (isChallengeMode) categories += challenge(target, language);
        return xmlOpen + categories + xmlClose + "\n";
    }

    /// <summary>Empty for a category of which a teacher cannot choose.</summary>
    public static string getWhiteListTemplate(string categoryId) => whiteListTemplateDic.GetValueOrDefault(categoryId, "");

    public static string motion(Target target, LocaleLanguage language) => Writer(target, language).Motion();

    public static string looks(Target target, LocaleLanguage language) => Writer(target, language).Looks();

    public static string sound(Target target, LocaleLanguage language) => Writer(target, language).Sound();

    public static string events(Target target, LocaleLanguage language) => Writer(target, language).Events();

    public static string control(Target target, LocaleLanguage language) => Writer(target, language).Control();

    public static string sensing(Target target, LocaleLanguage language) => Writer(target, language).Sensing();

    public static string operators(Target target, LocaleLanguage language) => Writer(target, language).Operators();

    public static string variables(Target target, LocaleLanguage language) => Writer(target, language).Variables();

    public static string myBlocks(Target target, LocaleLanguage language) => Writer(target, language).MyBlocks();

    public static string music(Target target, LocaleLanguage language) => Writer(target, language).Music();

    public static string pen(Target target, LocaleLanguage language) => Writer(target, language).Pen();

    public static string magic(Target target, LocaleLanguage language) => Writer(target, language).Magic();

    public static string challenge(Target target, LocaleLanguage language) => Writer(target, language).Challenge();

    private static CategoryWriter Writer(Target target, LocaleLanguage language) =>
        CategoryWriter.ForWhiteList(target, language, isChallengeMode);

    private static KeyValuePair<string, string> Template(PaletteCategory category, string parameters = "")
    {
        // Variables and custom blocks are allowed as a whole or not at all.
        string content = category.Custom == null ? "${blocksContent}${categorySeparator}" : "";
        // Doubled braces come out single, and the placeholders in content stay as written, because
        // content is a plain string that C# does not fill in. For Events the name becomes
        // %{BWK_CATEGORY_EVENTS}, followed by the id events and the two colours.
        string element = $"<category name='%{{BWK_{category.Name}}}' {category.Attributes}>{content}</category>";
        // The backquotes and the function around them are part of the text. Without parameters it
        // starts with "function ()", with OfTarget with "function (isStage, targetId)". Even a
        // changed space would no longer match the form that project files hold.
        return new(category.Id, $"function ({parameters}) {{return `{element}`;}}");
    }
}
