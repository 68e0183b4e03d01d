/*
 * Draws one key and reports its id when it is clicked. SetBrightness is the one place that colours
 * the key: it scales the two base colours kept by SetColorStyle, and the fades run through it. The
 * inner ClickManipulator follows the pointer, starts the fades and calls DoClick, which the
 * keyboard's path uses too.
 */
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One key of the attributes' number pad. It darkens while it is pressed.</summary>
internal sealed class DarkNumberPadButton : RoundedElementView
{
    public const float ANIM_DURATION = 0.1f, FADE_COLOR_RATIO = 0.5f;

    public static readonly SKColorF DefaultColor = new(0.39f, 0.39f, 0.39f, 0.6f), DefaultBorderColor = new(0.2f, 0.2f, 0.2f, 0.39f);

    private readonly string id;
    private readonly Label label = new() { name = "label", pickingMode = PickingMode.Ignore };
    private readonly VisualElement img = new() { name = "image", pickingMode = PickingMode.Ignore };
    private readonly TweenManager tweenManager;
    private SKColorF bgColor, borderColor;
    /// <summary>
    /// The factor now applied, from which a new fade goes on; 1 shows the base colours.
    /// </summary>
    private float _brightness = 1;

    public DarkNumberPadButton() : this("") { }

    public DarkNumberPadButton(string id) : this(id, DefaultColor, DefaultBorderColor) { }

    public DarkNumberPadButton(string id, SKColorF colour, SKColorF borderColor)
    {
        this.id = id;
        AddToClassList("ideui-role-attribute-numberpad-button");
        Add(label);
        Add(img);
        SetColorStyle(colour, borderColor);
        tweenManager = TweenManager.Init(this);
        AddManipulator(new ClickManipulator(this));
    }

    /// <summary>Raised with the key's id.</summary>
    public event Action<string>? ButtonClickEvent;

    public void SetText(string text) => label.text = text;

    public void SetImage(Texture? texture) => img.SetFixedTexture(texture);

    public void SetColorStyle(SKColorF colour, SKColorF borderColor)
    {
        (bgColor, this.borderColor) = (colour, borderColor);
        // New colours show at full brightness at once.
        SetBrightness(1);
    }

    /// <summary>A hidden key only keeps its place.</summary>
    public void DoClick()
    {
        // Asks the resolved style, so it also sees a key hidden through a parent.
        if (resolvedStyle.visibility == Visibility.Visible) ButtonClickEvent?.Invoke(id);
    }

    public void BtnDarkAnim() => FadeTo(FADE_COLOR_RATIO, Easing.QuadIn);

    public void BtnRestoreAnim() => FadeTo(1, Easing.QuadOut);

    private void FadeTo(float brightness, Easing easing)
    {
        // A quick tap lets go before the darkening is over; the old fade must stop, or both would
        // set the brightness.
        tweenManager.StopAll();
        var fade = new PropFloat<DarkNumberPadButton>(key => key._brightness, (key, value) => key.SetBrightness(value), brightness, easing);
        tweenManager.Tween(this).To(ANIM_DURATION, fade).Start();
    }

    private void SetBrightness(float brightness)
    {
        _brightness = brightness;
        SetColor(Times(bgColor));
        SetBorderColor(Times(borderColor));

        // Alpha is scaled as well: at 0.5 the default fill goes from 0.39 with alpha 0.6 to 0.195
        // with alpha 0.3. The base colours stay unchanged, so going back to 1 restores them
        // exactly.
        SKColorF Times(SKColorF c) => new(c.Red * brightness, c.Green * brightness, c.Blue * brightness, c.Alpha * brightness);
    }

    private sealed class ClickManipulator(DarkNumberPadButton key) : Manipulator
    {
        /// <summary>
        /// True from a press that counts until its release, so a release without such a press
        /// clicks nothing.
        /// </summary>
        private bool shouldClick;

        protected override void OnAttached()
        {
            Listen<PointerDownEvent>(OnPointerDown);
            Listen<PointerUpEvent>(OnPointerUp);
            Listen<PointerCancelEvent>(OnPointerCancel);
        }

        /// <summary>
        /// Press and release use the same test, so a second finger can neither start a click nor
        /// end the first one's.
        /// </summary>
        private static bool Counts(PointerEvent e) => e.pointerType != PointerType.Mouse && e.isPrimary;

        private void OnPointerDown(PointerDownEvent e)
        {
            if (!Counts(e)) return;
            // With the pointer captured, the release arrives here even when the finger has left
            // the key, and the key can brighten again.
            key.CapturePointer(e.pointerId);
            key.BtnDarkAnim();
            shouldClick = true;
        }

        /// <summary>
        /// Letting go outside the key's bounds restores its colour without a click.
        /// </summary>
        private void OnPointerUp(PointerUpEvent e) => Release(e, clicks: key.worldBound.Contains(e.position));

        private void OnPointerCancel(PointerCancelEvent e) => Release(e, clicks: true);

        private void Release(PointerEvent e, bool clicks)
        {
            if (!Counts(e)) return;
            if (clicks && shouldClick) key.DoClick();
            key.ReleasePointer(e.pointerId);
            key.BtnRestoreAnim();
            shouldClick = false;
        }
    }
}
