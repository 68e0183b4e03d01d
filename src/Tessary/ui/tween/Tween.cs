using Tessary.TweenAnim.Actions;
using Action = Tessary.TweenAnim.Actions.Action;

namespace Tessary.TweenAnim;

/// <summary>A chain of actions on one target. It can be started again and again, from the values of the moment.</summary>
internal abstract class Tween(TweenManager tm)
{
    protected readonly TweenManager tm = tm;
    protected List<Action> actions = [];

    private Action? _finalAction;
    private DualMasterSlaveSwich _isPlaying;
    private bool _isStart;

    public abstract object Target { get; }

    /// <summary>Whether the present run has come to its end. False while the tween is not started.</summary>
    public bool IsDone => _finalAction?.IsDone == true;

    public void Start()
    {
        if (_isStart) Finish();
        _finalAction = UnionInternal();
        _finalAction.Start(Target);
        tm.AddATween(this);
        _isStart = true;
        _isPlaying.TurnOnMain();
    }

    /// <summary>Ends the run; the target stays as it is.</summary>
    public void Stop()
    {
        if (_isStart) Finish();
    }

    public void Pause()
    {
        if (_isStart && _isPlaying.IsOn) _isPlaying.TurnOffMain();
    }

    public void Resume()
    {
        if (_isStart && !_isPlaying.IsOn) _isPlaying.TurnOnMain();
    }

    /// <summary>A pause of the whole manager. It leaves a tween's own pause alone.</summary>
    public void PauseInGloble()
    {
        if (_isStart && _isPlaying.IsOn) _isPlaying.TurnOffSlave();
    }

    public void ResumeInGloble()
    {
        if (_isStart && !_isPlaying.IsOn) _isPlaying.TurnOnSlave();
    }

    /// <summary>A new tween for the same target with copies of the actions.</summary>
    public abstract Tween Clone();

    internal void Step(float dt)
    {
        if (_isPlaying.IsOn) _finalAction?.Step(dt);
    }

    internal void Finish()
    {
        tm.RemoveATween(this);
        _finalAction = null;
        _isStart = false;
        _isPlaying.TurnOffMain();
    }

    /// <summary>All actions as one.</summary>
    internal Action UnionInternal() => actions.Count == 1 ? actions[0] : new SequenceAction(actions);

    /// <summary>All actions as one that works on this tween's target, whichever tween runs it.</summary>
    internal Action UnionInternalWithTarget()
    {
        Action union = UnionInternal();
        union.BindTarget = Target;
        return union;
    }
}
