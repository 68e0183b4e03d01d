namespace Toolkit;

/// <summary>Words as the keyboard and a double click see them: runs of characters of one kind.</summary>
internal static class Words
{
    private enum Kind { Space, Letter, Chinese, Sign }

    /// <summary>Start of the word behind <paramref name="index"/>.</summary>
    public static int NextStart(string text, int index)
    {
        if (index < text.Length) index = EndAt(text, index);
        while (index < text.Length && KindOf(text[index]) == Kind.Space) index++;
        return index;
    }

    /// <summary>Start of the word that ends at or contains the character before <paramref name="index"/>.</summary>
    public static int PreviousStart(string text, int index)
    {
        while (index > 0 && KindOf(text[index - 1]) == Kind.Space) index--;
        return index == 0 ? 0 : StartAt(text, index - 1);
    }

    public static int StartAt(string text, int index)
    {
        if (text.Length == 0) return 0;
        int start = Math.Min(index, text.Length - 1);
        var kind = KindOf(text[start]);
        while (start > 0 && KindOf(text[start - 1]) == kind) start--;
        return start;
    }

    public static int EndAt(string text, int index)
    {
        if (text.Length == 0) return 0;
        int end = Math.Min(index, text.Length - 1);
        var kind = KindOf(text[end]);
        while (end < text.Length && KindOf(text[end]) == kind) end++;
        return end;
    }

    private static Kind KindOf(char c)
    {
        if (char.IsWhiteSpace(c)) return Kind.Space;
        if (c is >= '\u2E80' and <= '\u9FFF' && char.IsLetter(c)) return Kind.Chinese;
        return char.IsLetterOrDigit(c) || c == '_' ? Kind.Letter : Kind.Sign;
    }
}
