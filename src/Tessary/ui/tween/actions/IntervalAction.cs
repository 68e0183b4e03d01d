namespace Tessary.TweenAnim.Actions;

/// <summary>An action that takes time. Its first step counts none, so that a slow frame before it skips nothing.</summary>
internal class IntervalAction(float duration) : Action
{
    protected float elapsed;
    protected float duration = duration;
    private bool _firstTick = true;

    public override bool IsDone => elapsed >= duration;
    public override float Elapsed => elapsed;
    public override float Duration => duration;

    public override void Start(object? target)
    {
        base.Start(target);
        Rewind();
    }

    public override void Step(float dt)
    {
        if (!EndFirstTick()) elapsed += dt;
        if (ShouldStep) Update(Math.Clamp(elapsed / MathF.Max(duration, float.Epsilon), 0, 1));
    }

    public override void Reset() => Rewind();

    protected override Action Copy() => new IntervalAction(duration);

    /// <summary>True in the first step of a run, which passes no time.</summary>
    protected bool EndFirstTick()
    {
        bool wasFirst = _firstTick;
        _firstTick = false;
        if (wasFirst) elapsed = 0;
        return wasFirst;
    }

    private void Rewind()
    {
        elapsed = 0;
        _firstTick = true;
    }
}

internal sealed class DelayAction(float duration) : IntervalAction(duration)
{
    protected override Action Copy() => new DelayAction(duration);
}
