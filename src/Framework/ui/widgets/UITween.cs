using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Changes something of an element over time, fast at first. It runs while the element is on the screen.</summary>
public sealed class UITween
{
    private const double IntervalMs = 1;

    private readonly ScheduledItem _steps;

    /// <param name="apply">Gets values from 0 to 1, the first one at once.</param>
    public UITween(VisualElement element, float seconds, Action<float> apply, Action? onComplete = null)
    {
        float start = AppEnvironment.Time;
        apply(0);
        _steps = element.schedule.Every(IntervalMs, () =>
        {
            float part = Math.Min((AppEnvironment.Time - start) / seconds, 1);
            apply(EasingExecutor.QuadOut(part));
            if (part < 1) return;
            Stop();
            onComplete?.Invoke();
        });
    }

    public void Stop() => _steps.Pause();
}
