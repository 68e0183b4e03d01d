/*
 * Shows a bool as one centred picture and bounces it when the value is toggled. A tap reaches
 * OnClickEvent through the manipulator, ToggleValue flips the value, the setter redraws and sends
 * the change event, and then the bounce starts. Subclasses give the picture and its tint through
 * IconFor and TintFor, which SetIconTexture calls to draw.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A picture that is on or off, and bounces when it is tapped.</summary>
internal abstract class ImageToggleButton : VisualElement
{
    public const float ICON_WIDTH_RATIO = 0.88f;

    private static readonly (float Scale, float Seconds)[] Bounce = [(1.2f, 0.15f), (0.9f, 0.12f), (1.1f, 0.09f), (0.95f, 0.07f)];

    private readonly VisualElement anchor = new() { name = "anchor", pickingMode = PickingMode.Ignore };
    private readonly VisualElement icon = new() { name = "icon", pickingMode = PickingMode.Ignore };
    private readonly TweenManager tweenManager;
    private bool m_Value;

    protected ImageToggleButton()
    {
        togglesOnClick = true;
        anchor.style.position = icon.style.position = Position.Absolute;
        // The icon hangs from a point in the middle of the button, so scaling the anchor makes the
        // picture grow about its own centre.
        anchor.style.left = anchor.style.top = Length.Percent(50);
        anchor.Add(icon);
        Add(anchor);
        tweenManager = TweenManager.Init(this);
        AddManipulator(new ButtonManipulator(OnClickEvent));
        // The icon's size is taken from contentRect, so it has to be drawn again after a change of
        // layout.
        RegisterCallback<GeometryChangedEvent>(_ => SetIconTexture(m_Value));
    }

    public virtual bool value
    {
        get => m_Value;
        set
        {
            if (m_Value == value) return;
            SetValueWithoutNotify(value);
            // A bool that has changed was the opposite before, so !value is the old one. Outside a
            // panel the value changes without an event.
            if (panel != null) SendEvent(new ChangeEvent<bool>(!value, value));
        }
    }

    public virtual void ToggleValue()
    {
        value = !value;
        tweenManager.StopAll();
        TweenUI bounce = tweenManager.TweenUI(anchor);
        foreach (var (scale, seconds) in Bounce) bounce = bounce.ScaleTo(seconds, new(scale), Easing.QuadInOut);
        // Ends at scale one, also when StopAll has cut an earlier bounce short.
        bounce.ScaleTo(0.05f, Vector2.One, Easing.QuadOut).Start();
    }

    public virtual void SetValueWithoutNotify(bool on) => SetIconTexture(m_Value = on);

    public void SetIconTexture(bool on)
    {
        // Without a path or a sprite the former picture stays, though m_Value may already have
        // changed.
        if (IconFor(on) is not { } path || AssetLoad.LoadSprite(path) is not { } picture) return;
        // A square picture in a button 40 wide becomes 35.2 by 35.2 and is shifted by -17.6 each
        // way.
        Vector2 size = new Vector2(1, picture.height / picture.width) * ICON_WIDTH_RATIO * contentRect.width;
        icon.style.backgroundImage = picture;
        icon.SetImageColor(TintFor(on));
        icon.SetLocBoundSize(size);
        icon.translate = -size / 2;
    }

    public virtual void OnClickEvent(EventBase e)
    {
        // Mouse events do not toggle; other pointers do so with button 0.
        if (e is PointerEvent { pointerType: not PointerType.Mouse, button: 0 }) ToggleValue();
    }

    protected abstract string? IconFor(bool on);

    protected virtual SKColorF TintFor(bool on) => SKColors.White;
}

/// <summary>An eye that is open or closed.</summary>
internal sealed class VisibleToggleButton : ImageToggleButton
{
    public const string VisibleIconUrl = "Icons/Dravo/AttributeEyeOpen", InVisibleIconUrl = "Icons/Dravo/AttributeEyeClose";

    protected override string IconFor(bool on) => on ? VisibleIconUrl : InVisibleIconUrl;
}
