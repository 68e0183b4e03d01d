/*
 * Wraps a chosen language, with an empty map of local texts, as the context a LanguageConfig reads
 * from.
 */
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.Tests;

internal sealed record TestTexts(Locale.LocaleLanguage currentLanguage) : ILanguageContext
{
    public IReadOnlyDictionary<string, string> localTextMap { get; } = new Dictionary<string, string>();

    public static LanguageConfig In(Locale.LocaleLanguage language) => new(new TestTexts(language));
}
