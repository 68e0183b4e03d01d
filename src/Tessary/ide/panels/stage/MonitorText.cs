namespace Tessary.IDEGUI;

/// <summary>Scripts make texts of millions of letters, which would take seconds to lay out.</summary>
internal static class MonitorText
{
    /// <summary>The text, or its beginning and three dots.</summary>
    public static string Cut(string text, int mostLetters)
    {
        if (text.Length <= mostLetters) return text;
        int end = char.IsLowSurrogate(text[mostLetters]) ? mostLetters - 1 : mostLetters;
        return text[..end] + "...";
    }
}
