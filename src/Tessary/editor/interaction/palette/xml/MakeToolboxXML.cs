/*
 * Builds the palette document by running a fixed list of producers over one target and language
 * and joining their texts. makeToolboxXML is the way in: each producer asks CategoryWriter for a
 * palette writer of its own and takes one category from it, so the producers share no state here.
 * The two separators take their gaps from the current skin, while the opening and closing texts
 * are constants.
 */
using Tessary.VM;
using static Tessary.Blockwork.CategoryWriter;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>Writes the document of the palette for one target. It holds every category; the white list decides which are shown.</summary>
internal static class MakeToolboxXML
{
    /// <summary>
    /// Read anew at each use, so a document made after a change of skin gets the new gap, while one
    /// already made keeps the old.
    /// </summary>
    public static string categorySeparator => $"<sep gap='{SkinSizes.Current.CategoryGap}'/>";
    public static string blockSeparator => $"<sep gap='{SkinSizes.Current.BlockGap}'/>";
    public const string xmlOpen = "<xml style='display: none'>";
    public const string xmlClose = "</xml>";

    /// <summary>
    /// The order here is the order of the categories in the document.
    /// </summary>
    private static readonly Func<Target, LocaleLanguage, string>[] Producers =
        [motion, looks, sound, events, control, sensing, operators, variables, myBlocks, music, pen, magic, challenge];

    /// <param name="categoriesXML">Further categories, which come last.</param>
    public static string makeToolboxXML(Target target, string? categoriesXML, LocaleLanguage language)
    {
        IEnumerable<string> categories = Producers.Select(produce => produce(target, language));
        // The added text goes in unescaped and as one item, however many categories it holds, so a
        // separator is put before it but none within it. The thirteen producers alone give twelve
        // separators; with an added text there are thirteen.
        if (!string.IsNullOrEmpty(categoriesXML)) categories = categories.Append(categoriesXML);
        return xmlOpen + string.Join(categorySeparator, categories) + xmlClose + "\n";
    }

    public static string motion(Target target, LocaleLanguage language) => ForPalette(target, language).Motion();

    public static string looks(Target target, LocaleLanguage language) => ForPalette(target, language).Looks();

    public static string sound(Target target, LocaleLanguage language) => ForPalette(target, language).Sound();

    public static string events(Target target, LocaleLanguage language) => ForPalette(target, language).Events();

    public static string control(Target target, LocaleLanguage language) => ForPalette(target, language).Control();

    public static string sensing(Target target, LocaleLanguage language) => ForPalette(target, language).Sensing();

    public static string operators(Target target, LocaleLanguage language) => ForPalette(target, language).Operators();

    public static string variables(Target target, LocaleLanguage language) => ForPalette(target, language).Variables();

    public static string myBlocks(Target target, LocaleLanguage language) => ForPalette(target, language).MyBlocks();

    public static string music(Target target, LocaleLanguage language) => ForPalette(target, language).Music();

    public static string pen(Target target, LocaleLanguage language) => ForPalette(target, language).Pen();

    public static string magic(Target target, LocaleLanguage language) => ForPalette(target, language).Magic();

    public static string challenge(Target target, LocaleLanguage language) => ForPalette(target, language).Challenge();
}
