/*
 * Draws value as a share of max through the width of an inner element. Both setters recalculate
 * it, so they can be called in either order.
 */
using Toolkit;

namespace Tessary.Framework;

/// <summary>Its filled part has the class "bar".</summary>
public sealed class UIProgressBar : UIComponent
{
    private readonly VisualElement _bar = new();

    public UIProgressBar()
    {
        _bar.AddToClassList("bar");
        Add(_bar);
        Fill();
    }

    public double max
    {
        get;
        set
        {
            field = value;
            Fill();
        }
    } = 100;

    public double value
    {
        get;
        set
        {
            field = value;
            Fill();
        }
    }

    /// <summary>
    /// 30 of 120 gives 25 percent; more than max stays at 100, and zero or less in either gives 0.
    /// </summary>
    private void Fill() => _bar.style.width = Length.Percent(value > 0 && max > 0 ? (float)Math.Min(value / max, 1) * 100 : 0);
}
