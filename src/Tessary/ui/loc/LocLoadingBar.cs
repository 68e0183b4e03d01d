using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A bar that fills from the left. A document may supply the filling, named "Front".</summary>
internal sealed class LocLoadingBar : VisualElement
{
    private float _backgroundWidth;

    /// <summary>Width of the full bar: its own, unless set.</summary>
    public float BackgroundWidth
    {
        get => _backgroundWidth == 0 ? _backgroundWidth = resolvedStyle.width : _backgroundWidth;
        set => _backgroundWidth = value;
    }

    public VisualElement Front => field ??= this.FindOrAddPart<VisualElement>("Front");

    /// <param name="value">From 0 to 1.</param>
    public void UpdateValue(float value) => Front.style.width = BackgroundWidth * value;
}
