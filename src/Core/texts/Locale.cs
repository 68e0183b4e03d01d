namespace Tessary.Core;

public static class Locale
{
    /// <summary>The language index by which texts are chosen.</summary>
    public enum LocaleLanguage
    {
        en,
        zh,
    }
}
