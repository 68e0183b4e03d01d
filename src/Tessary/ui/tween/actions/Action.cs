using Toolkit;

namespace Tessary.TweenAnim.Actions;

/// <summary>
/// The smallest step of a tween. One run is <see cref="Start"/>, then <see cref="Step"/> with each passing of time until
/// <see cref="IsDone"/>.
/// </summary>
internal abstract class Action
{
    private VisualElement? _cacheTarget;
    private object? _target;
    private object? _bindTarget;

    public object? Target
    {
        get => _target;
        set
        {
            _target = value;
            if (value is VisualElement element) _cacheTarget = element;
        }
    }

    /// <summary>A target of the action's own, kept whatever tween runs it.</summary>
    public object? BindTarget
    {
        get => _bindTarget;
        set
        {
            _bindTarget = value;
            Target = value;
        }
    }

    /// <summary>False while the element that the action works on is disabled.</summary>
    public bool ShouldStep => _cacheTarget is not { enabledInHierarchy: false };

    public virtual bool IsDone => false;

    /// <summary>Seconds that have passed in this run.</summary>
    public virtual float Elapsed => 0;

    /// <summary>Seconds of a whole run.</summary>
    public virtual float Duration => 0;

    public virtual void Start(object? target)
    {
        if (_bindTarget == null) Target = target;
    }

    public virtual void Stop()
    {
        if (_bindTarget != null) return;
        _target = null;
        _cacheTarget = null;
    }

    /// <param name="dt">Seconds since the last step.</param>
    public virtual void Step(float dt) { }

    /// <summary>Shows the state at a share of the duration, from 0 to 1.</summary>
    public virtual void Update(float ratio) { }

    public virtual void Reset() { }

    public Action Clone()
    {
        Action clone = Copy();
        CheckBindTarget(clone);
        return clone;
    }

    public void CheckBindTarget(Action clone)
    {
        if (_bindTarget != null) clone.BindTarget = _bindTarget;
    }

    /// <summary>A fresh action of the same kind and timing. Children are copied, properties and callbacks shared.</summary>
    protected abstract Action Copy();
}
