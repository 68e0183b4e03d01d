using Engine;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Blockwork;

/// <summary>
/// A question or a notice over the whole screen. Add a new one to the IDE's root and call one of the Show methods. It leaves
/// the screen before the action of the pressed button runs.
/// </summary>
internal sealed class ConfirmPanel : VisualElement
{
    private readonly VisualElement _center = new() { name = "center" };
    private readonly VisualElement _shadow = new() { name = "Shadow" };
    private readonly RoundedElementView _background = new() { name = "Background" };
    private readonly ScrollView _message = new() { name = "Message" };
    private readonly VisualElement _btnContainer = new() { name = "BtnContainer" };

    public ConfirmPanel()
    {
        name = "ConfirmPanel";
        DialogShade.Register(this);
        if (UiAssetLink.StyleSheetOfConfirmPanel is { } sheet) styleSheets.Add(sheet);
        style.alignContent = Align.Center;
        style.alignItems = Align.Center;
        _center.style.alignItems = Align.Center;
        _center.style.justifyContent = Justify.Center;
        Add(_center);
        _shadow.style.position = Position.Absolute;
        AddPart(_center, _shadow);
        AddPart(_shadow, _background);
        _background.Add(_message);
        AddPart(_message, MessageText);
        AddPart(_background, _btnContainer);
        if (!VEStaticData.isDravo) return;
        style.backgroundColor = new SkiaSharp.SKColor(0, 0, 0, 166);
        _center.style.transformOriginX = _center.style.transformOriginY = Length.Percent(50);
        _center.scale = new(VEStaticData.POP_UP_SCALE);
    }

    public enum ConfirmPanelType
    {
        BothBtn,
        OnlyConformBtn,
    }

    public StrongerLabel MessageText { get; } = new() { name = "MessageText" };

    /// <summary>Null until a Show method makes it.</summary>
    public StrongerButton? ConfirmBtn { get; private set; }

    /// <summary>Null when there is nothing to cancel.</summary>
    public StrongerButton? CancelBtn { get; private set; }

    /// <summary>Enter answers a notice, but a question only when this is set: a child who plays presses keys without looking.</summary>
    public bool ConfirmsByEnter { get; init; }

    /// <summary>The button that stands out is the one that changes nothing: for questions before work is lost.</summary>
    public bool HighlightsCancel { get; init; }

    public void Show(
        ConfirmPanelType type, string text, string confirmText, string cancelText,
        Action<EventBase>? confirmAction = null, Action? cancelAction = null)
    {
        BlockworkStatics.HideChaff();
        Open(type, text, confirmText, cancelText, confirmAction, cancelAction);
    }

    /// <summary>With the usual words on the buttons.</summary>
    public void Show(
        LanguageConfig languageConfig, ConfirmPanelType type, string text,
        Action<EventBase>? confirmAction = null, Action? cancelAction = null) => Open(
        type, text, languageConfig.GetText(LanguageId.confirm), languageConfig.GetText(LanguageId.cancel), confirmAction,
        cancelAction);

    /// <summary>With a smaller line below the question, unless that is empty.</summary>
    public void Show(
        string text, string confirmText, string cancelText, string tip,
        Action<EventBase>? confirmAction = null, Action? cancelAction = null)
    {
        if (tip.Length > 0) AddTip(tip);
        Show(ConfirmPanelType.BothBtn, text, confirmText, cancelText, confirmAction, cancelAction);
    }

    /// <summary>Closes the dialog without an answer.</summary>
    public void ClickCancel() => RemoveFromHierarchy();

    /// <summary>Above the text. The style sheet gives the class its image.</summary>
    public void AddPicture(string className)
    {
        VisualElement picture = new() { name = "Picture" };
        picture.AddToClassList(className);
        _background.Insert(_background.IndexOf(_message), picture);
    }

    private void AddTip(string tip)
    {
        StraightLabel tipView = new() { text = tip };
        tipView.AddToClassList("Tip");
        VisualElement icon = new();
        icon.AddToClassList("TipIcon");
        tipView.Add(icon);
        _background.Insert(_background.IndexOf(_btnContainer), tipView);
    }

    private static void AddPart(VisualElement parent, VisualElement part)
    {
        part.AddToClassList(part.name);
        parent.Add(part);
    }

    private void Open(
        ConfirmPanelType type, string text, string confirmText, string cancelText,
        Action<EventBase>? confirmAction, Action? cancelAction)
    {
        // Pointer events don't reach what is behind the question.
        RegisterCallback<PointerDownEvent>(e => e.StopPropagation());
        RegisterCallback<PointerUpEvent>(e => e.StopPropagation());
        RegisterCallback<KeyDownEvent>(OnKeyDown);
        focusable = true;
        schedule.Execute(Focus); // after the press that opened it has moved the focus
        MessageText.text = text;
        ConfirmBtn = AddButton("ConfirmBtn", confirmText);
        ConfirmBtn.ClickWidthEventCallBack = confirmAction;
        if (type != ConfirmPanelType.BothBtn) return;
        CancelBtn = AddButton("CancelBtn", cancelText);
        CancelBtn.ClickCallBack += cancelAction;
        (HighlightsCancel ? ConfirmBtn : CancelBtn).AddToClassList("quiet");
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        e.StopPropagation();
        e.PreventDefault();
        StrongerButton? answer = e.keyCode switch
        {
            Key.Escape => CancelBtn ?? ConfirmBtn,
            Key.Return or Key.KeypadEnter when CancelBtn is null || ConfirmsByEnter => ConfirmBtn,
            _ => null,
        };
        if (answer is null || e.isRepeat) return;
        answer.ClickCallBack?.Invoke();
        answer.ClickWidthEventCallBack?.Invoke(e);
    }

    private StrongerButton AddButton(string name, string text)
    {
        StrongerButton button = new(ClickCancel) { name = name, ClickScale = true };
        AddPart(_btnContainer, button);
        button.SetText(text);
        return button;
    }
}
