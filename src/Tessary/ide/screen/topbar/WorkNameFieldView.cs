/*
 * Lays out a text field as a row: the input with a pencil over its right end, then a check mark.
 * Init moves the field's existing parts into mainArea, and StyleIcon applies the sizes, first the
 * defaults and later those from the style sheet. A valid result from TextInput reaches
 * ShowVerifyIconAnim, which restarts a paused timer; Animate then fades the mark in and out and
 * pauses the timer again. The flag showAnim holds the flash back while code sets the text.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The field for the name of a work: with a pencil at its end, and a check mark that flashes when a name is accepted.</summary>
internal sealed class WorkNameFieldView : ConservativeTextField
{
    private const float DEFAULT_ICON_SIZE = 18, DEFAULT_ICON_MARGIN = 8;
    private const float ANIM_REFRACE_PERIOD = 16, ANIMATION_TIME = 150, STAY_DURATION = 1700; // ms
    private const string INPUT_ICON_URL = "Icons/GUI/icon-editor", VERIFY_ICON_URL = "Icons/GUI/complete";

    private static readonly SKColor DEFAULT_VERIFY_ICON_RIGHT_COLOR = SKColors.White;
    private static readonly CustomStyleProperty<float> IconSize = new("--idegui-work-name-filed-icon-size");
    private static readonly CustomStyleProperty<float> VerifyIconSize = new("--idegui-work-name-filed-verify-icon-size");
    private static readonly CustomStyleProperty<float> IconMarginLeft = new("--idegui-work-name-filed-icon-marginleft");
    private static readonly CustomStyleProperty<float> IconMarginRight = new("--idegui-work-name-filed-icon-marginRight");
    private static readonly CustomStyleProperty<float> VerifyIconMarginLeft = new("--idegui-work-name-filed-verify-icon-marginleft");
    private static readonly CustomStyleProperty<SKColor> VerifyIconColor = new("--idegui-work-name-filed-verify-icon-color");

    private readonly VisualElement mainArea = new() { name = "main-area", pickingMode = PickingMode.Ignore };
    private readonly VisualElement inputIconAnchor = new() { name = "input-icon-anchor" };
    private readonly VisualElement inputIcon = new() { name = "input-icon", pickingMode = PickingMode.Ignore };
    private readonly VisualElement verifyIcon = new() { name = "verify-icon" };
    private readonly ScheduledItem showAnimTask;
    private float iconSize = DEFAULT_ICON_SIZE, verifyIconSize = DEFAULT_ICON_SIZE;
    private float iconMarginLeft = DEFAULT_ICON_MARGIN, iconMarginRight = DEFAULT_ICON_MARGIN, verifyIconMarginLeft = DEFAULT_ICON_MARGIN;
    private SKColor verifyIconColor = DEFAULT_VERIFY_ICON_RIGHT_COLOR;
    private bool showAnim = true;
    private float animTime;

    public WorkNameFieldView()
    {
        AddToClassList("idegui-worknamefield");
        Init();
        // Gives the icons their default sizes, as the custom styles are read only when they are
        // resolved.
        StyleIcon();
        showAnimTask = schedule.Every(ANIM_REFRACE_PERIOD, Animate);
        // The timer must exist before ValidResultEvent is listened to, because the handler
        // restarts it. It rests until then.
        showAnimTask.Pause();
        TextInput.SetInputFilter(OnFilterInput);
        TextInput.SetInputValidator(OnValidateInput);
        TextInput.ValidResultEvent += OnValidResult;
    }

    public void SetValueWithoutAnimAndNotify(string text)
    {
        // The flag is down only during this one call, so it holds back just those results that are
        // raised before the call returns.
        showAnim = false;
        SetValueWithoutNotify(text);
        showAnim = true;
    }

    public void SetPlaceHolder(string text) => placeHolder = text;

    public void OnValidResult(bool isValid)
    {
        if (isValid) ShowVerifyIconAnim();
    }

    protected override void OnCustomStyleResolved(CustomStyleResolvedEvent e)
    {
        iconSize = Read(IconSize, DEFAULT_ICON_SIZE);
        verifyIconSize = Read(VerifyIconSize, DEFAULT_ICON_SIZE);
        iconMarginLeft = Read(IconMarginLeft, DEFAULT_ICON_MARGIN);
        iconMarginRight = Read(IconMarginRight, DEFAULT_ICON_MARGIN);
        verifyIconMarginLeft = Read(VerifyIconMarginLeft, DEFAULT_ICON_MARGIN);
        // A missing colour keeps the one in use, while a missing size goes back to its default.
        if (e.customStyle.TryGetValue(VerifyIconColor, out SKColor colour)) verifyIconColor = colour;
        StyleIcon();
        base.OnCustomStyleResolved(e); // gives the label the input's new padding

        // A size or margin of 0 or less counts as missing: a margin of 0 gives 8.
        float Read(CustomStyleProperty<float> property, float usual) =>
            e.customStyle.TryGetValue(property, out float size) && size > 0 ? size : usual;
    }

    /// <summary>
    /// Leaves the text as it was typed.
    /// </summary>
    private static string OnFilterInput(string text) => text;

    /// <summary>
    /// Accepts any text, the empty one too.
    /// </summary>
    private static bool OnValidateInput(string text) => true;

    private void Init()
    {
        VisualElement content = contentContainer;
        content.style.flexDirection = FlexDirection.Row;
        content.style.alignItems = Align.Center;
        mainArea.style.flexGrow = 1;
        // Adding a part to mainArea takes it out of content, so the loop runs over a copy of the
        // list. mainArea itself joins content only afterwards, or it would be among the parts to
        // move.
        foreach (VisualElement part in content.Children().ToArray()) mainArea.Add(part);

        inputIconAnchor.style.position = inputIcon.style.position = Position.Absolute;
        // The anchor is a point at half the height; its only child is absolute and gives it no
        // size.
        inputIconAnchor.style.top = Length.Percent(50);
        inputIcon.SetFixedSprite(AssetLoad.LoadSprite(INPUT_ICON_URL));
        inputIconAnchor.Add(inputIcon);
        mainArea.Add(inputIconAnchor);
        verifyIcon.SetFixedSprite(AssetLoad.LoadSprite(VERIFY_ICON_URL));
        verifyIcon.Display(false);
        Add(mainArea);
        Add(verifyIcon);
    }

    private void StyleIcon()
    {
        inputIcon.SetLocBoundSize(iconSize, iconSize);
        // Shifts the icon by half its size both ways, so that its centre lies on the anchor.
        inputIcon.style.left = inputIcon.style.top = -iconSize / 2;
        // With the defaults this is 18 / 2 + 8 = 17, which leaves 8 between the icon and the right
        // edge.
        inputIconAnchor.style.right = iconSize / 2 + iconMarginRight;
        verifyIcon.SetLocBoundSize(verifyIconSize, verifyIconSize);
        verifyIcon.style.minWidth = verifyIconSize;
        verifyIcon.style.marginLeft = verifyIconMarginLeft;
        verifyIcon.style.backgroundTint = verifyIconColor;
        mainArea.style.minHeight = iconSize;
        // Keeps the text from running under the pencil: 18 + 8 + 8 = 34 with the defaults.
        TextInput.textInput.style.paddingRight = iconSize + iconMarginLeft + iconMarginRight;
    }

    private void ShowVerifyIconAnim()
    {
        if (!showAnim) return;
        // A name accepted during a flash starts it over from an unseen mark.
        animTime = 0;
        verifyIcon.style.opacity = 0;
        verifyIcon.Display(true);
        showAnimTask.Restart();
    }

    private void Animate(TimerState time)
    {
        // The whole flash takes 2 * 150 + 1700 = 2000 ms, and animTime counts up towards that.
        float remaining = 2 * ANIMATION_TIME + STAY_DURATION - animTime;
        if (remaining <= 0)
        {
            showAnimTask.Pause();
            verifyIcon.Display(false);
            return;
        }
        // The smaller of the time gone and the time left drives the fade, so one formula serves
        // both ends. At 75 ms and at 1925 ms the input is 0.5; from 150 to 1850 ms it is held at
        // 1.
        verifyIcon.style.opacity = EasingExecutor.CubicIn(MathF.Min(1, MathF.Min(animTime, remaining) / ANIMATION_TIME));
        animTime += time.deltaTime;
    }
}
