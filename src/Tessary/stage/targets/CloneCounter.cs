namespace Tessary.VM;

/// <summary>Keeps a runaway script from filling the stage.</summary>
internal sealed class CloneCounter
{
    public const int MAX_CLONES = 300;

    public int Count { get; private set; }

    public bool clonesAvailable() => Count < MAX_CLONES;

    public void changeCloneCounter(int amount) => Count += amount;
}
