using System.Buffers;

namespace Tessary.Core;

/// <summary>Chinese input methods type numbers in characters of their own, such as １２．５ or 12。5.</summary>
public static class TypedNumber
{
    private const string Typed = "０１２３４５６７８９．。｡－−";
    private const string Meant = "0123456789...--";

    private static readonly SearchValues<char> AllTyped = SearchValues.Create(Typed);

    /// <summary>The text with the digits, point and minus that a number is read by; the same object when it has no others.</summary>
    public static string Plain(string text) => !text.AsSpan().ContainsAny(AllTyped) ? text
        : string.Create(text.Length, text, static (plain, text) =>
        {
            for (int i = 0; i < plain.Length; i++) plain[i] = Typed.IndexOf(text[i]) is >= 0 and var place ? Meant[place] : text[i];
        });
}
