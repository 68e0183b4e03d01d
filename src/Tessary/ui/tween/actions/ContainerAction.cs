/*
 * Groups tween actions so that a parent can drive them as one. A sequence starts each child when
 * its turn comes, a parallel starts them together, and both hand down their own Target. The
 * duration is worked out from the children on construction, and a run is over when the elapsed
 * time has reached it and the children are done as well.
 */
namespace Tessary.TweenAnim.Actions;

/// <summary>An action made of others.</summary>
internal abstract class ContainerAction : IntervalAction
{
    protected ContainerAction(IEnumerable<Action?> actions) : base(0)
    {
        ArgumentNullException.ThrowIfNull(actions);
        // Nulls are dropped, and later changes to the caller's collection have no effect on this
        // list.
        Actions = [.. actions.OfType<Action>()];
    }

    public IReadOnlyList<Action> Actions { get; }

    /// <summary>
    /// Time alone is not enough: a sequence of calls has duration 0, so 0 &gt;= 0 holds before one
    /// of them has run.
    /// </summary>
    public override bool IsDone => base.IsDone && Actions.All(action => action.IsDone);

    protected IEnumerable<Action> CloneActions() => Actions.Select(action => action.Clone());
}

/// <summary>Runs its actions one after another.</summary>
internal sealed class SequenceAction : ContainerAction
{
    private int _current;

    public SequenceAction(IEnumerable<Action?> actions) : base(actions)
    {
        foreach (Action action in Actions) duration += action.Duration;
    }

    public override void Start(object? target)
    {
        base.Start(target);
        _current = 0;
        // Later children wait for StartNext, so a property action reads its starting value after
        // the one before it has finished.
        if (Actions.Count > 0) Actions[0].Start(Target);
    }

    public override void Step(float dt)
    {
        EndFirstTick();
        // An action that ends in its first counted step hands the rest of the time to the next one.
        while (_current < Actions.Count)
        {
            if (Actions[_current].IsDone && !StartNext()) return;
            Action action = Actions[_current];
            float rest = dt - action.Duration - action.Elapsed;
            action.Step(dt);
            if (rest < 0 || !action.IsDone) return;
            dt = rest;
        }
    }

    public override void Reset()
    {
        base.Reset();
        foreach (Action action in Actions) action.Reset();
        // Leaves nothing to step until Start sets it back to 0.
        _current = Actions.Count;
    }

    protected override Action Copy() => new SequenceAction(CloneActions());

    private bool StartNext()
    {
        // Grows by whole children, in the order in which the constructor summed them, so it ends
        // exactly at duration.
        elapsed += Actions[_current].Duration;
        _current++;
        if (_current == Actions.Count) return false;
        Actions[_current].Start(Target);
        return true;
    }
}

/// <summary>Runs its actions side by side; there must be at least one.</summary>
internal sealed class ParallelAction : ContainerAction
{
    /// <summary>
    /// The longest child sets the duration; Max throws on an empty list.
    /// </summary>
    public ParallelAction(IEnumerable<Action?> actions) : base(actions) => duration = Actions.Max(action => action.Duration);

    public override void Start(object? target)
    {
        base.Start(target);
        foreach (Action action in Actions) action.Start(Target);
    }

    public override void Stop()
    {
        foreach (Action action in Actions) action.Stop();
        base.Stop();
    }

    public override void Step(float dt)
    {
        if (!EndFirstTick()) elapsed += dt;
        foreach (Action action in Actions)
        {
            if (!action.IsDone) action.Step(dt);
        }
    }

    protected override Action Copy() => new ParallelAction(CloneActions());
}
