/*
 * Holds one group of buttons for costumes and one for sounds, shows one group at a time, and
 * passes a click on to the callback property that belongs to the button. Clicks are attached at
 * the first layout or by RegisterEvent, and dropped by UnregisterEvent. The captions come from the
 * language configuration of uIManager, and one of them depends on panelType, so both must be set
 * before LanguageChange can show the right texts.
 */
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;
using static Tessary.IDEGUI.RoleEditorPanelView;

namespace Tessary.IDEGUI;

/// <summary>The buttons that add a costume or a sound.</summary>
internal sealed class RoleEditorPanelBtnsView : VisualElement
{
    public RoleEditorPanelBtnsView() => RegisterCallback<GeometryChangedEvent>(OnFirstLayout);

    /// <summary>
    /// While this is null, LanguageChange leaves the captions as they are.
    /// </summary>
    public UIManager? uIManager { get; set; }

    public RoleEditorPanelType panelType { get; set; }

    public Action? ClickSelectPoseCallBack { get; set; }

    public Action? ClickLocUploadPoseCallBack { get; set; }

    public Action? ClickDiyPoseCallBack { get; set; }

    public Action? ClickSelectAudioCallBack { get; set; }

    public Action? ClickLocUploadAudioCallBack { get; set; }

    public Action? ClickDiyAudioCallBack { get; set; }

    public Action<ItemType>? StateChangeCallBack { get; set; }

    private VisualElement PoseBtns => field ??= this.Required("PoseBtns");

    private VisualElement AudioBtns => field ??= this.Required("AudioBtns");

    /// <summary>
    /// Built anew at each read, so the first caption follows the present panelType. The lambdas
    /// look up their callback only when clicked, so callbacks may be set or replaced after
    /// RegisterEvent. Both groups have a LocUploadBtn, which is why each button is searched for
    /// within its own group.
    /// </summary>
    private (StrongerButton Button, LanguageId Caption, Action Click)[] Buttons =>
    [
        (Pose("SelectPoseBtn"), IsStage ? LanguageId.chooseBackdrop : LanguageId.chooseCostume, () => ClickSelectPoseCallBack?.Invoke()),
        (Pose("LocUploadBtn"), LanguageId.upload, () => ClickLocUploadPoseCallBack?.Invoke()),
        (Pose("DiyPoseBtn"), LanguageId.paint, () => ClickDiyPoseCallBack?.Invoke()),
        (Audio("SelectAudioBtn"), LanguageId.chooseSound, () => ClickSelectAudioCallBack?.Invoke()),
        (Audio("LocUploadBtn"), LanguageId.upload, () => ClickLocUploadAudioCallBack?.Invoke()),
        (Audio("DiyAudioBtn"), LanguageId.diyRecord, () => ClickDiyAudioCallBack?.Invoke()),
    ];

    private bool IsStage => panelType == RoleEditorPanelType.BackgoundImagePanel;

    public void SetDefaultBtns(RoleEditorPanelType type)
    {
        // Must come first, because the captions set by the next call depend on it.
        panelType = type;
        ChangeBtnsState(ItemType.Costume);
    }

    /// <summary>
    /// Unlike ShowButtons, this also reports the type to the owner and renews the captions.
    /// </summary>
    public void ChangeBtnsState(ItemType type)
    {
        ShowButtons(type);
        StateChangeCallBack?.Invoke(type);
        LanguageChange();
    }

    /// <summary>Calls no callback.</summary>
    public void ShowButtons(ItemType type)
    {
        PoseBtns.Display(type == ItemType.Costume);
        AudioBtns.Display(type == ItemType.Sound);
    }

    /// <summary>
    /// Assigns the handlers and doesn't add them, so a second call still leaves one call for each
    /// click.
    /// </summary>
    public void RegisterEvent()
    {
        foreach (var (button, _, click) in Buttons) button.ClickCallBack = click;
    }

    public void UnregisterEvent()
    {
        foreach (var (button, _, _) in Buttons) button.ClickCallBack = null;
    }

    public void LanguageChange()
    {
        if (uIManager == null) return;
        foreach (var (button, caption, _) in Buttons) button.SetText(uIManager.LanguageConfig.GetText(caption));
    }

    private StrongerButton Pose(string name) => PoseBtns.Required<StrongerButton>(name);

    private StrongerButton Audio(string name) => AudioBtns.Required<StrongerButton>(name);

    private void OnFirstLayout(GeometryChangedEvent e)
    {
        UnregisterCallback<GeometryChangedEvent>(OnFirstLayout);
        RegisterEvent();
    }
}
