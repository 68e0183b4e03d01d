namespace Tessary.TweenAnim;

/// <summary>
/// Whether a tween plays: its own switch and that of its manager must both be on. The own switch takes the other one along.
/// </summary>
internal struct DualMasterSlaveSwich
{
    private const int SlaveMask = 1;
    private const int MainMask = 2;

    // The changes that switch it, each as the old state times four plus the new one.
    private static readonly int[] OnTrans = [2, 7, 11, 3], OffTrans = [8, 13, 14, 12];

    private int _state;

    public bool IsOn { get; private set; }

    public void TurnOnMain() => HandleState(_state, MainMask | SlaveMask);

    public void TurnOffMain() => HandleState(_state, 0);

    public void TurnOnSlave() => HandleState(_state, _state | SlaveMask);

    public void TurnOffSlave() => HandleState(_state, _state & ~SlaveMask);

    private void HandleState(int oldState, int newState)
    {
        _state = newState;
        int change = oldState * 4 + newState;
        if (OnTrans.Contains(change)) IsOn = true;
        else if (OffTrans.Contains(change)) IsOn = false;
    }
}
