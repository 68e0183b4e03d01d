/*
 * Tints a single picture by its state and draws it again whenever the path or one of the colours
 * is set.
 */
using SkiaSharp;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One icon, in one colour while it is off and in another while it is on.</summary>
internal sealed class TintImageToggleButton : ImageToggleButton
{
    public TintImageToggleButton() => AddToClassList("ideui-role-atrribute-tint-toggle");

    public event Action<TintImageToggleButton>? ToggleClickEvent;

    public string? IconUrl { get; set => Change(ref field, value); }

    /// <summary>
    /// The initial colour goes straight into the field and draws nothing.
    /// </summary>
    public SKColorF IconNormalColor { get; set => Change(ref field, value); } = new(1, 1, 1);

    public SKColorF IconTintColor { get; set => Change(ref field, value); } = new(0.5f, 0.5f, 0.5f);

    public override void OnClickEvent(EventBase e)
    {
        // Raised before the base call, so a listener still reads the value from before the toggle.
        ToggleClickEvent?.Invoke(this);
        base.OnClickEvent(e);
    }

    protected override string? IconFor(bool on) => IconUrl;

    protected override SKColorF TintFor(bool on) => on ? IconTintColor : IconNormalColor;

    private void Change<T>(ref T setting, T newValue)
    {
        setting = newValue;
        // Here value is the toggle's own on or off state, not the setting just stored. While
        // IconUrl is null nothing is drawn.
        SetIconTexture(value);
    }
}
