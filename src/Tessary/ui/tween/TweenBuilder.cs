using Tessary.TweenAnim.Actions;
using Action = Tessary.TweenAnim.Actions.Action;

namespace Tessary.TweenAnim;

/// <summary>Collects the steps of a tween. Each method adds one and returns the tween; nothing happens before its start.</summary>
internal abstract class TweenBuilder<TSelf, T>(T target, TweenManager tm) : Tween(tm)
    where TSelf : TweenBuilder<TSelf, T>
    where T : class
{
    protected readonly T target = target;

    public override object Target => target;

    /// <summary>Moves a property to its end value.</summary>
    public TSelf To<D>(float duration, Prop<T, D> prop) => Append(new ToAction<T, D>(duration, prop.Copy()));

    /// <summary>Moves a property by its end value, from wherever it is when this step begins.</summary>
    public TSelf By<D>(float duration, Prop<T, D> prop) => Append(new ByAction<T, D>(duration, prop.Copy()));

    public TSelf Set<D>(Prop<T, D> prop) => Append(new SetAction<T, D>(prop.Copy()));

    public TSelf Call(CallFunc<T>? callFunc) => Append(new CallAction<T>(callFunc));

    public TSelf Delay(float duration) => Append(new DelayAction(duration));

    /// <summary>Adds the steps of another tween, which go on working on that tween's target.</summary>
    public TSelf Then(Tween tween) => Append(tween.UnionInternalWithTarget());

    public TSelf Sequence(params Tween[] tweens) =>
        Append(new SequenceAction(tweens.Select(tween => tween.UnionInternalWithTarget())));

    public TSelf Parallel(params Tween[] tweens) =>
        Append(new ParallelAction(tweens.Select(tween => tween.UnionInternalWithTarget())));

    /// <summary>Runs all steps so far as often as given. Later steps come after the last time.</summary>
    public TSelf Repeat(int times) => Wrap(all => new RepeatAction(all, times));

    public TSelf RepeatForEver() => Wrap(all => new RepeatForEverAction(all));

    /// <summary>Runs all steps so far at another speed.</summary>
    public TSelf Speed(float speed) => Wrap(all => new SpeedAction(all, speed));

    public override Tween Clone()
    {
        TSelf clone = Create();
        clone.actions.AddRange(actions.Select(action => action.Clone()));
        return clone;
    }

    protected abstract TSelf Create();

    private TSelf Append(Action action)
    {
        actions.Add(action);
        return (TSelf)this;
    }

    private TSelf Wrap(Func<Action, Action> wrapper)
    {
        // A new list: a running sequence may still hold the old one.
        actions = [wrapper(UnionInternal())];
        return (TSelf)this;
    }
}

/// <summary>A tween of any object.</summary>
internal sealed class Tween<T>(T target, TweenManager tm) : TweenBuilder<Tween<T>, T>(target, tm) where T : class
{
    protected override Tween<T> Create() => new(target, tm);
}
