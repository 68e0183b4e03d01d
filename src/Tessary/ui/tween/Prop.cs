/*
 * Holds the start, end and current value of one animated property and works out the values
 * between. The calls build on one another: Fill sets the start, EasingValue bends the time ratio,
 * Progress turns it into a value and Update writes that. Subclasses supply the arithmetic in Add
 * and Blend.
 */
using Tessary.Core;

namespace Tessary.TweenAnim;

/// <summary>What the property tweens of all value types share. A tween takes a copy, so one can be handed out twice.</summary>
internal abstract class Prop<T, D> : IProp<T, D>
{
    private readonly Getter<T, D> _getter;
    private readonly Setter<T, D> _setter;
    private readonly Easing _easing;
    private readonly EasingFunc? _easingFunc;
    private readonly Progress<D>? _progress;
    private readonly Update<T>? _update;
    private readonly D _end;
    private D _start;
    private D _current;

    protected Prop(
        Getter<T, D> getter, Setter<T, D> setter, D targetValue, D initial,
        Easing easing, EasingFunc? easingFunc, Progress<D>? progress, Update<T>? update)
    {
        ArgumentNullException.ThrowIfNull(getter);
        ArgumentNullException.ThrowIfNull(setter);
        (_getter, _setter, _end) = (getter, setter, targetValue);
        (_easing, _easingFunc, _progress, _update) = (easing, easingFunc, progress, update);
        _start = _current = initial;
    }

    /// <summary>
    /// Shallow: the delegates are shared, but each copy has its own _start and _current.
    /// </summary>
    public Prop<T, D> Copy() => (Prop<T, D>)MemberwiseClone();

    public D Lerp(float ratio, bool relative) => Blend(_start, End(relative), ratio);

    /// <summary>
    /// With start 10 and _end 5, relative gives 15, otherwise 5.
    /// </summary>
    public D End(bool relative) => relative ? Add(_start, _end) : _end;

    public void Fill(T target) => _start = _current = _getter(target);

    /// <summary>
    /// _easing wins over _easingFunc; with neither, the ratio comes back unchanged.
    /// </summary>
    public float EasingValue(float ratio) =>
        _easing != Easing.Unset ? EasingExecutor.Execute(ratio, _easing) : _easingFunc?.Invoke(ratio) ?? ratio;

    public D Progress(float ratio, bool relative) => _current = _progress == null
        ? Lerp(ratio, relative)
        : _progress(_start, End(relative), _current, ratio);

    public void Update(T target, float ratio, D current)
    {
        _setter(target, current);
        // After the setter, so that the callback finds the new value on the target.
        _update?.Invoke(target, ratio);
    }

    protected abstract D Add(D start, D offset);

    protected abstract D Blend(D start, D end, float ratio);
}
