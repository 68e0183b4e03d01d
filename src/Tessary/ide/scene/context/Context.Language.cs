using Tessary.Blockwork;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

internal sealed partial class Context : ILanguageContext
{
    public LocaleLanguage currentLanguage { get => VEStaticData.LocaleLanguage; set => VEStaticData.LocaleLanguage = value; }

    /// <summary>Texts of the host that take the place of ours.</summary>
    public IReadOnlyDictionary<string, string> localTextMap { get; set; } = new Dictionary<string, string>();

    /// <summary>The phrase in the language of the scene.</summary>
    public string Text(Phrase phrase, params ReadOnlySpan<object?> arguments) => phrase.In(currentLanguage, arguments);
}
