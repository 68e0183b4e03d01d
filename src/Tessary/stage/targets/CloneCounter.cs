namespace Tessary.VM;

/// <summary>Keeps a runaway script from filling the stage.</summary>
internal sealed class CloneCounter
{
    public const int MaxClones = 300;

    public int Count { get; private set; }

    public bool clonesAvailable() => Count < MaxClones;

    public void changeCloneCounter(int amount) => Count += amount;
}
