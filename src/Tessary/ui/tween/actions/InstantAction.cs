namespace Tessary.TweenAnim.Actions;

/// <summary>An action without duration. On a disabled element it is left out, not put off.</summary>
internal abstract class InstantAction : Action
{
    private bool _isDone;

    public override bool IsDone => _isDone;

    public override void Start(object? target)
    {
        base.Start(target);
        _isDone = false;
    }

    public override void Step(float dt)
    {
        _isDone = true; // first: the callback may start this tween again
        if (ShouldStep) Update(1);
    }

    public override void Reset() => _isDone = false;
}

internal sealed class CallAction<T>(CallFunc<T>? callFunc) : InstantAction where T : class
{
    public override void Update(float ratio) => callFunc?.Invoke((T)Target!); // a started action has its target

    protected override Action Copy() => new CallAction<T>(callFunc);
}

/// <summary>Jumps to the property's end value.</summary>
internal sealed class SetAction<T, D>(IProp<T, D> prop) : InstantAction where T : class
{
    public override void Update(float ratio) => prop.Update((T)Target!, 1, prop.End(false)); // a started action has its target

    protected override Action Copy() => new SetAction<T, D>(prop);
}
