namespace Tessary.TweenAnim;

/// <summary>
/// Whether a tween plays: its own switch and that of its manager must both be on. The own switch takes the other one along.
/// </summary>
internal struct DualMasterSlaveSwich
{
    private const int SlaveMask = 1;
    private const int MainMask = 2;

    private int _state;

    public readonly bool IsOn => _state == (MainMask | SlaveMask);

    public void TurnOnMain() => _state = MainMask | SlaveMask;

    public void TurnOffMain() => _state = 0;

    public void TurnOnSlave() => _state |= SlaveMask;

    public void TurnOffSlave() => _state &= ~SlaveMask;
}
