using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A bar that fills from the left. A document may supply the filling, named "Front".</summary>
internal sealed class LocLoadingBar : VisualElement
{
    private VisualElement? _front;
    private float _backgroundWidth;

    /// <summary>Width of the full bar: its own, unless set.</summary>
    public float BackgroundWidth
    {
        get => _backgroundWidth == 0 ? _backgroundWidth = resolvedStyle.width : _backgroundWidth;
        set => _backgroundWidth = value;
    }

    public VisualElement Front
    {
        get
        {
            _front ??= Q("Front");
            if (_front == null) Add(_front = new VisualElement { name = "Front" });
            return _front;
        }
    }

    /// <param name="value">From 0 to 1.</param>
    public void UpdateValue(float value) => Front.style.width = BackgroundWidth * value;
}
