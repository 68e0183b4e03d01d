namespace Tessary.VM;

/// <summary>What a text means to a block, worked out again only when the text is another one.</summary>
internal sealed class KnownText<T>(Func<string, T> read) where T : struct
{
    private string? _text;
    private T _meaning;

    public T Read(string text)
    {
        if (text != _text) (_text, _meaning) = (text, read(text));
        return _meaning;
    }
}
