using System.Numerics;
using Engine;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;
using PanelType = Tessary.Blockwork.ICreateVariablePanel.PanelType;

namespace Tessary.Blockwork;

/// <summary>
/// The dialog that asks for the name of a variable, list or message, or lets a child design a custom block. It serves for
/// one opening and checks nothing: that is up to whoever gets the answer.
/// </summary>
internal sealed partial class CreateVariablePanelView : VisualElement, ICreateVariablePanel
{
    private const int LongestName = 50;
    private const float TapRadius = 5;

    private readonly LocToggleGroup _choices = new();
    private string _data = "";

    /// <summary>Where a press beside the dialog began, while it can still become a tap.</summary>
    private Vector2? _pressOutside;

    public CreateVariablePanelView()
    {
        this.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfCreateVariablePanel);
        focusable = true;
        RegisterCallback<GeometryChangedEvent>(OnFirstLayout);
    }

    /// <summary>Without it the dialog does nothing.</summary>
    public Context? context { get; set; }

    public PanelType curPanelType { get; private set; }

    /// <summary>Called with the name and "this sprite only", or with the mutation of a block and "without refresh".</summary>
    public Action<string, bool>? ClickOkCallBack { get; set; }

    private ConservativeTextField NameField => Part<ConservativeTextField>("NewNameField");
    private LocToggle FixedToggle => Part<LocToggle>("FixedToggle");

    /// <summary>Call it before the dialog's first layout.</summary>
    /// <param name="data">The old name of what is renamed, or the mutation of a custom block.</param>
    public void ShowPanel(PanelType panelType, string data)
    {
        BlockworkStatics.HideChaff();
        (curPanelType, _data) = (panelType, data);
    }

    public void HidePanel()
    {
        context?.uiManager.ForgetCreateVariablePanel(this);
        (parent is { name: "center" } frame ? frame : this).RemoveFromHierarchy();
    }

    public bool IsStage() => context?.targetManager.CurrentTarget?.isStage == true;

    public void OnClickOkBtn()
    {
        panel?.focusedElement?.Blur(); // stores what is being typed
        HidePanel(); // first: the answer may open a message or another dialog
        if (curPanelType != PanelType.Block)
        {
            ClickOkCallBack?.Invoke(NameField.value, curPanelType is PanelType.Variable or PanelType.List && !FixedToggle.isToggleOn);
            return;
        }

        ClickOkCallBack?.Invoke(DummyBlockToDomText(), FixedToggle.isToggleOn);
        context?.tracker.Track_New("s3_block_make");
        context?.targetManager.RefreshToolbox(showFlyout: true, languageChanged: false);
    }

    private void OnFirstLayout(GeometryChangedEvent e)
    {
        UnregisterCallback<GeometryChangedEvent>(OnFirstLayout);
        RegisterEvent();
    }

    private void RegisterEvent()
    {
        if (Q<StrongerButton>("CloseBtn") is not { } close || context?.uiManager.LanguageConfig is not { } texts) return;
        StrongerButton cancel = Part<StrongerButton>("CancelBtn"), ok = Part<StrongerButton>("SubmitBtn");
        close.ClickCallBack = cancel.ClickCallBack = HidePanel;
        ok.ClickCallBack = OnClickOkBtn;
        cancel.SetText(texts.GetText(LanguageId.cancel));
        ok.SetText(texts.GetText(curPanelType == PanelType.Block ? LanguageId.ok_complete : LanguageId.ok_confirm));
        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerMoveEvent>(OnPointerMove);
        RegisterCallback<PointerUpEvent>(OnPointerUp);
        RegisterCallback<PointerUpEvent>(_ => KeepFocus(), TrickleDown.TrickleDown);
        RegisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
        RegisterCallback<KeyDownEvent>(e => e.StopPropagation()); // the editor behind has keys of its own

        (LanguageId title, LanguageId question) = curPanelType switch
        {
            PanelType.Variable => (LanguageId.newVariable, LanguageId.newVariableName),
            PanelType.List => (LanguageId.newList, LanguageId.newListName),
            PanelType.EditVariable => (LanguageId.editVariable, LanguageId.renameAllVariable),
            PanelType.EditList => (LanguageId.editList, LanguageId.renameAllList),
            PanelType.Broadcast => (LanguageId.newBroadcast, LanguageId.newBroadcastName),
            _ => (LanguageId.makeABlock, LanguageId.blockName),
        };
        Part<LocLabel>("TitleLabel").SetText(texts.GetText(title));
        if (curPanelType == PanelType.Block) AskForBlock(texts);
        else AskForName(texts, texts.GetText(question).Replace("{0}", _data));
    }

    private void AskForName(LanguageConfig texts, string question)
    {
        Part<VisualElement>("VariableListContainer").Display(true);
        Part<StrongerLabel>("NewNameLabel").text = question;
        NameField.maxLength = LongestName;
        NameField.SuperFocusSafe();
        if (curPanelType is not (PanelType.Variable or PanelType.List)) return;
        if (IsStage())
        {
            LocLabel note = Part<LocLabel>("StageLabel");
            note.Display(true);
            note.SetText(texts.GetText(LanguageId.allSpritesCanUse));
            return;
        }

        AddChoice("FixedToggle", 0, texts.GetText(LanguageId.forAllSprites));
        AddChoice("SecondToggle", 1, texts.GetText(LanguageId.forThisSpriteOnly));
        _choices.SetToggleState(0);
    }

    private void AddChoice(string name, int index, string text)
    {
        Part<VisualElement>(name + "Container").Display(true);
        Part<LocLabel>(name + "Label").SetText(text);
        LocToggle toggle = Part<LocToggle>(name);
        toggle.SetStyleSheet("CreateVariableToggle", "CreateVariableToggle_Highlight");
        toggle.ToggleChangeCallBack = _ => _choices.SetToggleState(index);
        _choices.AddToggle(toggle);
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.target is TextInput { editor.IsComposing: true }) return; // the key belongs to the input method
        if (e.keyCode is Key.Return or Key.KeypadEnter) OnClickOkBtn();
        else if (e.keyCode == Key.Escape) HidePanel();
        else return;
        e.StopPropagation();
        e.PreventDefault();
    }

    /// <summary>A press on a button takes the focus away, and the keys would reach the editor behind.</summary>
    private void KeepFocus()
    {
        if (!Contains(panel?.focusedElement)) Focus();
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || !IsOutside(e.position)) return;
        _pressOutside = e.position;
        CapturePointer(e.pointerId);
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (_pressOutside is { } start && Vector2.Distance(start, e.position) > TapRadius) _pressOutside = null;
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        ReleasePointer(e.pointerId);
        if (_pressOutside != null && IsOutside(e.position)) HidePanel();
        _pressOutside = null;
    }

    private bool IsOutside(Vector2 point) => !Part<VisualElement>("Background").worldBound.Contains(point);

    private T Part<T>(string name) where T : VisualElement =>
        Q<T>(name) ?? throw new InvalidOperationException($"The document CreateVariablePanel has no {name}.");
}
