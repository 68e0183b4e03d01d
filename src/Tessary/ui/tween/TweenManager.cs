/*
 * Drives the started tweens from one scheduled task on a root element. Starting a tween registers
 * it through AddATween, which wakes the task; each Update then steps the tweens target by target
 * and finishes those that are done. When no tween is left, the task pauses itself. Callbacks run
 * in the middle of a pass and may change the table, so the pass walks over a copy of its keys.
 */
using Toolkit;

namespace Tessary.TweenAnim;

/// <summary>
/// Moves on all started tweens of one view while that view is in a window. Without tweens it rests and costs nothing.
/// </summary>
internal sealed class TweenManager
{
    private const long RefreshInterval = 16; // ms

    private readonly ScheduledItem _updateTask;
    /// <summary>
    /// Targets are told apart by reference, so two equal objects keep separate lists. An entry
    /// exists only as long as its list holds a tween.
    /// </summary>
    private readonly Dictionary<object, List<Tween>> _tweenItems = new(ReferenceEqualityComparer.Instance);
    private readonly List<object> _targetsInPass = [];
    private readonly List<Tween> _doneInPass = [];

    private TweenManager(VisualElement root)
    {
        _updateTask = root.schedule.Every(RefreshInterval, Update);
        _updateTask.Pause();
    }

    public static TweenManager Init(VisualElement root)
    {
        ArgumentNullException.ThrowIfNull(root);
        return new(root);
    }

    /// <summary>A new tween of an element; it waits for its <see cref="TweenAnim.Tween.Start"/>.</summary>
    public TweenUI TweenUI(VisualElement element) => new(element, this);

    /// <summary>A new tween of any object; it waits for its <see cref="TweenAnim.Tween.Start"/>.</summary>
    public Tween<T> Tween<T>(T target) where T : class => new(target, this);

    public void StopAll()
    {
        // Copied, because stopping removes keys from the table.
        foreach (object target in _tweenItems.Keys.ToArray()) StopAllForTarget(target);
    }

    public void PauseAll()
    {
        foreach (object target in _tweenItems.Keys) PauseAllForTarget(target);
    }

    public void ResumeAll()
    {
        foreach (object target in _tweenItems.Keys) ResumeAllForTarget(target);
    }

    /// <summary>
    /// Each Stop takes its tween off the list, and the last one removes the entry, which ends the
    /// loop.
    /// </summary>
    public void StopAllForTarget(object target)
    {
        while (_tweenItems.TryGetValue(target, out List<Tween>? tweens)) tweens[0].Stop();
    }

    /// <summary>
    /// Reaches only tweens already started; one started afterwards plays at once.
    /// </summary>
    public void PauseAllForTarget(object target)
    {
        foreach (Tween tween in TweensOf(target)) tween.PauseInGloble();
    }

    public void ResumeAllForTarget(object target)
    {
        foreach (Tween tween in TweensOf(target)) tween.ResumeInGloble();
    }

    internal void AddATween(Tween tween)
    {
        if (!_tweenItems.TryGetValue(tween.Target, out List<Tween>? tweens)) _tweenItems[tween.Target] = tweens = [];
        tweens.Add(tween);
        if (!_updateTask.isActive) _updateTask.Restart();
    }

    internal void RemoveATween(Tween tween)
    {
        if (!_tweenItems.TryGetValue(tween.Target, out List<Tween>? tweens)) return;
        tweens.Remove(tween);
        if (tweens.Count == 0) _tweenItems.Remove(tween.Target);
    }

    /// <summary>
    /// An unknown target gives an empty list, so pausing or resuming it does nothing.
    /// </summary>
    private List<Tween> TweensOf(object target) => _tweenItems.GetValueOrDefault(target) ?? [];

    private void Update(TimerState time)
    {
        float dt = time.deltaTime / 1000;
        _targetsInPass.Clear(); // here, in case a callback failed in the last pass
        // A target that gets its first tween during this pass waits for the next one.
        _targetsInPass.AddRange(_tweenItems.Keys);
        foreach (object target in _targetsInPass)
        {
            // Callbacks may start and stop any tweens.
            StepTweensForTarget(target, dt);
            PurgeTweensForTarget(target);
        }
        if (_tweenItems.Count == 0) _updateTask.Pause();
    }

    private void StepTweensForTarget(object target, float dt)
    {
        // Looked up again, since a callback of an earlier target may have stopped these tweens.
        if (!_tweenItems.TryGetValue(target, out List<Tween>? tweens)) return;
        // By index, because a callback may add to this list, which would make foreach throw.
        for (int i = 0; i < tweens.Count; i++)
        {
            // Tweens of a disabled element stand still and lose no time.
            if (target is not VisualElement { enabledInHierarchy: false }) tweens[i].Step(dt);
        }
    }

    private void PurgeTweensForTarget(object target)
    {
        if (!_tweenItems.TryGetValue(target, out List<Tween>? tweens)) return;
        foreach (Tween tween in tweens)
        {
            if (tween.IsDone) _doneInPass.Add(tween);
        }
        // In a second loop, because Finish removes the tween from the list that the first one
        // walks.
        foreach (Tween tween in _doneInPass) tween.Finish();
        _doneInPass.Clear();
    }
}
