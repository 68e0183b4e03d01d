using Toolkit;

namespace Tessary.OVGUI;

/// <summary>An element that can grow a little while it is pressed.</summary>
internal class ScaleButtonBase : VisualElement
{
    /// <summary>Whether it grows.</summary>
    public bool ClickScale { get; set; }

    /// <summary>The scale at rest.</summary>
    public float ScaleFrom { get; set; } = 1;

    /// <summary>The scale while pressed.</summary>
    public float ScaleTo { get; set; } = 1.1f;

    /// <summary>Seconds for either way.</summary>
    public float Duration { get; set; } = 0.15f;

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<bool> _clickScale = new("click-scale", false);
        private readonly MarkupAttribute<float> _scaleFrom = new("scale-from", 1);
        private readonly MarkupAttribute<float> _scaleTo = new("scale-to", 1.1f);
        private readonly MarkupAttribute<float> _duration = new("duration", 0.15f);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var button = (ScaleButtonBase)element;
            button.ClickScale = _clickScale.Read(attributes);
            button.ScaleFrom = _scaleFrom.Read(attributes);
            button.ScaleTo = _scaleTo.Read(attributes);
            button.Duration = _duration.Read(attributes);
        }
    }
}
