namespace Toolkit;

/// <summary>Where a line may end, after the usual rules for Latin and Chinese text.</summary>
internal static class LineBreaks
{
    private const string NeverFirst =
        "!%),.:;?]}¢°·’†‡›℃∶、。〃〉》」』】〕〗〞︰︱︳﹐﹑﹒﹔﹕﹖﹗﹚﹜﹞！＂％＇），．：；？］｝～…—”‥々ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";

    private const string NeverLast = "$(£¥[{‘“〈《「『【〔〖〝﹙﹛﹝（．［｛￡￥";

    /// <summary>Whether a line may end before text[index]. Spaces stay at the end of the line before.</summary>
    public static bool IsAllowedBefore(string text, int index)
    {
        char before = text[index - 1], after = text[index];
        if (after == ' ') return false;
        if (before is ' ' or '\t') return true;
        if (NeverFirst.Contains(after) || NeverLast.Contains(before)) return false;
        if (before is '-' or '/' && index > 1) return char.IsLetter(after) && char.IsLetterOrDigit(text[index - 2]);
        return IsWordOfItsOwn(before) || IsWordOfItsOwn(after);
    }

    /// <summary>Chinese, Japanese and Korean characters, full-width forms, pictures and emoji.</summary>
    private static bool IsWordOfItsOwn(char c) =>
        c >= '\u2E80' && c is not '\uFEFF' || c is >= '\u2190' and <= '\u2BFF' || c == '—' || c == '…';
}
