namespace Tessary.VM;

/// <summary>A loop that puts a text together with itself would fill all memory within a second.</summary>
internal static class TextLimit
{
    private const int MaxLength = 1 << 24;

    /// <exception cref="ScriptException">The text is too long.</exception>
    public static void Check(int length)
    {
        if (length > MaxLength) throw new ScriptException($"A text grows beyond {MaxLength} letters.");
    }
}
