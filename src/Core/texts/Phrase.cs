using System.Globalization;
using static Tessary.Core.Locale;

namespace Tessary.Core;

/// <summary>A text for the user, in both languages.</summary>
public readonly record struct Phrase(string English, string Chinese)
{
    public string In(LocaleLanguage language) => language == LocaleLanguage.en ? English : Chinese;

    /// <summary>The text with the arguments in the places of "{0}", "{1}" and so on.</summary>
    public string In(LocaleLanguage language, params ReadOnlySpan<object?> arguments) =>
        arguments.IsEmpty ? In(language) : string.Format(CultureInfo.InvariantCulture, In(language), arguments);

    /// <summary>Both texts with the arguments in the places of "{0}", "{1}" and so on.</summary>
    public Phrase With(params ReadOnlySpan<object?> arguments) => new(In(LocaleLanguage.en, arguments), In(LocaleLanguage.zh, arguments));
}
