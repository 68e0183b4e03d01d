namespace Tessary.VM;

/// <summary>What a block has reported since its scripts were last edited. A loop would fill the disk with it.</summary>
internal sealed class BlockReports
{
    // The texts of one block may differ without end, as by a name that is left to chance.
    private const int MaxTexts = 5;

    private readonly List<int> _texts = [];

    /// <summary>Whether the block says it for the first time. Other numbers, such as those of a place, make no new text.</summary>
    public bool Add(string text)
    {
        int hash = 0;
        foreach (char letter in text)
        {
            if (!char.IsDigit(letter) && letter is not ('.' or '-')) hash = hash * 31 + letter;
        }

        if (_texts.Count == MaxTexts || _texts.Contains(hash)) return false;
        _texts.Add(hash);
        return true;
    }
}
