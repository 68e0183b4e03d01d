using Tessary.Blockwork;
using static Tessary.Blockwork.Locale;

namespace Tessary.Scenes;

internal sealed partial class Context : ILanguageContext
{
    public LocaleLanguage currentLanguage { get; set; }

    /// <summary>Texts of the host that take the place of ours.</summary>
    public IReadOnlyDictionary<string, string> localTextMap { get; set; } = new Dictionary<string, string>();
}
