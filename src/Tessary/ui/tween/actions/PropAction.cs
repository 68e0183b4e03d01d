namespace Tessary.TweenAnim.Actions;

/// <summary>Moves a property from the value it has when the action starts. Clones share the property and its values.</summary>
internal abstract class PropAction<T, D>(float duration, IProp<T, D> prop, bool relative) : IntervalAction(duration)
    where T : class
{
    protected readonly IProp<T, D> prop = prop;

    public override void Start(object? target)
    {
        base.Start(target);
        prop.Fill((T)Target!); // a missing or foreign target is a fault of the caller
    }

    public override void Update(float ratio)
    {
        float eased = prop.EasingValue(ratio);
        D value = prop.Progress(eased, relative);
        prop.Update((T)Target!, eased, value); // set by Start
    }
}

/// <summary>Moves a property to a value.</summary>
internal sealed class ToAction<T, D>(float duration, IProp<T, D> prop) : PropAction<T, D>(duration, prop, relative: false)
    where T : class
{
    protected override Action Copy() => new ToAction<T, D>(duration, prop);
}

/// <summary>Moves a property by an amount.</summary>
internal sealed class ByAction<T, D>(float duration, IProp<T, D> prop) : PropAction<T, D>(duration, prop, relative: true)
    where T : class
{
    protected override Action Copy() => new ByAction<T, D>(duration, prop);
}
