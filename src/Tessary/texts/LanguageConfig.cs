using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>What the interface texts need to know of a scene.</summary>
internal interface ILanguageContext
{
    LocaleLanguage currentLanguage { get; }

    /// <summary>Texts of the host that take the place of ours.</summary>
    IReadOnlyDictionary<string, string> localTextMap { get; }
}

/// <summary>The fixed texts of the panels, in the language that the scene has at each call.</summary>
internal sealed partial class LanguageConfig(ILanguageContext context)
{
    public readonly Dictionary<string, (string English, string Chinese)> Languages =
        Rows.ToDictionary(row => row.Id.ToString(), row => (row.English, row.Chinese));

    /// <summary>For what is shown before there is a scene.</summary>
    public static Phrase PhraseOf(LanguageId id)
    {
        var row = Rows.First(row => row.Id == id);
        return new(row.English, row.Chinese);
    }

    public string GetText(LanguageId id)
    {
        var chinese = context.currentLanguage != LocaleLanguage.en;
        if (id == LanguageId.dontChange && chinese && context.localTextMap.TryGetValue("ui_dontChange", out var text)) return text;
        var pair = Languages[id.ToString()];
        return chinese ? pair.Chinese : pair.English;
    }
}
