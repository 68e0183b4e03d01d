using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// Grows and shrinks a pressed element about its centre. It ends its way even when the element is disabled by its own click.
/// </summary>
internal sealed class PressZoom
{
    private const double StepMs = 16;

    private ScheduledItem? _steps;
    private float _elapsed;

    public void Grow(VisualElement? element) => Play(element, isGrowing: true);

    public void Shrink(VisualElement? element) => Play(element, isGrowing: false);

    private void Play(VisualElement? element, bool isGrowing)
    {
        if (element is not ScaleButtonBase { ClickScale: true } button) return;
        float from = isGrowing ? button.ScaleFrom : button.ScaleTo, to = isGrowing ? button.ScaleTo : button.ScaleFrom;
        _steps?.Pause();
        _elapsed = 0;
        button.style.transformOriginX = button.style.transformOriginY = Length.Percent(50);
        button.scale = new(from);
        _steps = button.schedule.Every(StepMs, time =>
        {
            _elapsed += time.deltaTime / 1000;
            float ratio = button.Duration > 0 ? Math.Min(1, _elapsed / button.Duration) : 1;
            button.scale = new(float.Lerp(from, to, EasingExecutor.QuadOut(ratio)));
            if (ratio == 1) _steps!.Pause(); // this very item
        });
    }
}
