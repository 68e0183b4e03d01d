/*
 * Wraps one action to repeat it or to change its pace. The wrapper passes its own Target to the
 * child on Start, and its Step decides when the child starts afresh and how much time it is given.
 * It keeps an elapsed time apart from the child's, on which its own IsDone rests.
 */
namespace Tessary.TweenAnim.Actions;

/// <summary>Runs one other action in a way of its own.</summary>
internal abstract class WrapperAction(Action action, float duration) : IntervalAction(duration)
{
    protected readonly Action action = action;

    public override void Start(object? target)
    {
        base.Start(target);
        action.Start(Target);
    }

    public override void Stop()
    {
        action.Stop();
        base.Stop();
    }

    /// <summary>
    /// Lets a null child fail with ArgumentNullException while the base constructor's arguments are
    /// worked out, before Duration is read from it.
    /// </summary>
    protected static Action Given(Action? action)
    {
        ArgumentNullException.ThrowIfNull(action);
        return action;
    }
}

internal sealed class RepeatAction(Action child, int repeatTimes)
    : WrapperAction(Given(child), Given(child).Duration * repeatTimes)
{
    private int _repeatNum;

    /// <summary>
    /// A child without duration makes the time test true at once, so the count of finished rounds
    /// has to decide.
    /// </summary>
    public override bool IsDone => base.IsDone && _repeatNum >= repeatTimes;

    public override void Start(object? target)
    {
        base.Start(target);
        _repeatNum = 0;
    }

    public override void Step(float dt)
    {
        EndFirstTick();
        if (action.IsDone)
        {
            _repeatNum++;
            elapsed += action.Duration;
            // Reset must come before Start: a sequence's Reset puts it past its last child, and
            // Start brings it back to the first.
            action.Reset();
            action.Start(Target);
        }
        action.Step(dt);
    }

    public override void Reset()
    {
        base.Reset();
        _repeatNum = 0;
    }

    protected override Action Copy() => new RepeatAction(action.Clone(), repeatTimes);
}

/// <summary>Runs until its tween is stopped.</summary>
internal sealed class RepeatForEverAction(Action child) : WrapperAction(Given(child), float.MaxValue)
{
    public override void Step(float dt)
    {
        EndFirstTick();
        if (action.IsDone)
        {
            action.Reset();
            action.Start(Target);
        }
        action.Step(dt);
    }

    protected override Action Copy() => new RepeatForEverAction(action.Clone());
}

/// <summary>Lets time pass faster or slower for an action. A negative speed counts as 1.</summary>
internal sealed class SpeedAction(Action child, float speed) : WrapperAction(Given(child), Given(child).Duration)
{
    private readonly float _speed = speed < 0 ? 1 : speed;

    public override void Step(float dt)
    {
        // Counted in the child's time: at speed 2 a step of 0.1 adds 0.2, so a child of 1 second
        // takes about half a second.
        if (!EndFirstTick()) elapsed += _speed * dt;
        action.Step(_speed * dt);
    }

    protected override Action Copy() => new SpeedAction(action.Clone(), _speed);
}
