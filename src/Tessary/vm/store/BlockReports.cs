namespace Tessary.VM;

/// <summary>What a block has reported since its scripts were last edited. Repeated by a loop, it would fill the disk.</summary>
internal sealed class BlockReports
{
    // A block may have new texts without end, such as names that its script puts together.
    private const int MaxTexts = 5;

    private readonly List<int> _hashes = [];

    /// <summary>Whether the block says it for the first time. Other numbers, such as those of a place, make no new text.</summary>
    public bool Add(string text)
    {
        int hash = 0;
        foreach (char letter in text)
        {
            if (!char.IsDigit(letter) && letter is not ('.' or '-')) hash = hash * 31 + letter;
        }

        if (_hashes.Count == MaxTexts || _hashes.Contains(hash)) return false;
        _hashes.Add(hash);
        return true;
    }
}
