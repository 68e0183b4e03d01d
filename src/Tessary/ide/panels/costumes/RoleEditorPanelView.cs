/*
 * Shows the costumes or sounds of the current target and joins three child views: tabs, list and
 * buttons. ShowPanel reads the lock, marks the panel open and prepares the views; Init wires their
 * callbacks at the first opening only. A tab click goes to the button view, whose report reaches
 * StateChange, and UpdateList then reads the target anew, as it does after changes to the items.
 * HidePanel ends a running drag, the sound and the sound editor before it hides the dialog.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The dialog with the costumes and sounds of the edited sprite. Every change is in the sprite at once.</summary>
internal sealed partial class RoleEditorPanelView : VisualElement
{
    private const float MostMovedInTap = 5;

    /// <summary>
    /// Read from the target at each opening and kept until the next one.
    /// </summary>
    private bool isLocked;
    private bool hasInit;
    private int _shownCount; // of rows, to notice one that has come

    public RoleEditorPanelView()
    {
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRoleEditorPanel);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRoleEditorPanelItem);
    }

    public enum RoleEditorPanelType { RolePosePanel, BackgoundImagePanel }

    /// <summary>
    /// The values double as tab numbers: UpdateList casts them for the toggle group and TagChange
    /// casts back. Costume has to stay 0 and Sound 1, as the tabs are indexed.
    /// </summary>
    public enum ItemType { Costume, Sound }

    public Context context { get; set; } = null!; // the UI manager sets it before anyone gets the panel

    public ItemType curItemType { get; private set; }

    public RoleEditorPanelType curEditorPanelType { get; private set; }

    public bool IsOpen { get; private set; }

    /// <summary>
    /// Looked up at the first use and then kept, so the child must be in the tree by that time.
    /// </summary>
    public RoleEditorPanelListView listView => field ??= this.Required<RoleEditorPanelListView>();

    private RoleEditorPanelToggleGroupView groupView => field ??= this.Required<RoleEditorPanelToggleGroupView>();

    private RoleEditorPanelBtnsView btnsView => field ??= this.Required<RoleEditorPanelBtnsView>();

    private RenderedTarget? Target => context.targetManager.CurrentTarget;

    /// <summary>The chosen costume or sound, by the tab that is shown.</summary>
    private int CurrentIndex
    {
        // Without a target this is -1, which RowAt takes as no row.
        get => (curItemType == ItemType.Sound ? Target?.CurrentSound : Target?.CurrentCostume) ?? -1;
        set
        {
            // An equal value is dropped here, so TargetDataChange runs only when another costume
            // is chosen. A change of sound is stored without that call.
            if (Target is not { } target || value == CurrentIndex) return;
            if (curItemType == ItemType.Sound)
            {
                target.CurrentSound = value;
                return;
            }
            target.CurrentCostume = value;
            target.TargetDataChange();
        }
    }

    public void ShowPanel(RoleEditorPanelType type)
    {
        BlockworkStatics.HideChaff();
        isLocked = Target.IsLocked();
        context.uiManager.StageGesture.SetMask(this, true);
        // Set before BaseSetting, because an UpdateList set off by the preparation would return at
        // once while this is false.
        IsOpen = true;
        BaseSetting(type);
        this.ScaleForSkin();
    }

    public void HidePanel()
    {
        if (Contains(panel?.focusedElement)) panel?.focusedElement?.Blur();
        // Runs while IsOpen is still true, so that a drag dropped by it can still renew the rows
        // through UpdateList.
        Dispose();
        context.uiManager.StageGesture.SetMask(this, false);
        IsOpen = false;
        this.Display(false);
    }

    /// <summary>Shows a tab's items as they are now. The list stays where it was scrolled to, unless an item has come.</summary>
    public void UpdateList(ItemType type)
    {
        // An upload or a question may finish after the panel has closed. The sprite then has its
        // change, and only the rows are left alone.
        if (!IsOpen || Target is not { } target) return;
        int count = type == ItemType.Sound ? target.SoundCount : target.CostumeCount;
        // Compared before curItemType is overwritten. The same tab keeps its scroll offset, and
        // another one starts at the top.
        bool isSameTab = type == curItemType;
        Vector2 scrolled = isSameTab ? listView.ListView.scrollOffset : Vector2.Zero;
        curItemType = type;
        groupView.toggleGroup.SetToggleState((int)type);
        btnsView.ShowButtons(type);
        ShowHints(count);

        // Handed over before SetItems, so that rows filled from then on find the new value. With
        // one costume left it is false.
        listView.CostumeShowDeleteBtn(target.CostumeCount != 1);
        listView.SetItems(type);
        listView.ListView.scrollOffset = scrolled;
        listView.SetSelection(CurrentIndex);
        // Only growth by exactly one scrolls. Going from 4 rows to 5 with index 4 chosen passes 3,
        // the row before it; three pictures uploaded together leave the offset as it was. Math.Max
        // keeps index 0 or -1 from giving a negative row.
        if (isSameTab && count == _shownCount + 1) listView.ListView.ScrollByIndex(Math.Max(0, CurrentIndex - 1), scrolled.Y);
        _shownCount = count;
    }

    /// <summary>The texts are written whenever the panel opens or its tab changes.</summary>
    public void LanguageChange() { }

    private void BaseSetting(RoleEditorPanelType type)
    {
        Init();
        curEditorPanelType = type;
        // No count can be one more than this, so the first UpdateList after an opening isn't
        // mistaken for an added item.
        _shownCount = int.MinValue;
        listView.ListView.StopScroll();
        groupView.SetWhenDisplay(type);
        btnsView.SetDefaultBtns(type);
        this.Display(true);
        BringToFront();
    }

    private void Init()
    {
        // A second pass would insert the list and add the manipulators again, so later openings
        // skip it all.
        if (hasInit) return;
        hasInit = true;
        listView.context = context;
        groupView.uIManager = btnsView.uIManager = context.uiManager;
        listView.Init();
        (listView.PointerOverCallBack, listView.PointerUpCallBack, listView.LongPressedCallBack) = (PointerOver, PointerUp, LongPressed);
        listView.OnClickCopyCallBack = index => UnlessLocked(() => OnClickCopyCallBack(index));
        listView.OnClickDrawCallBack = index => UnlessLocked(() => OnClickDrawCallBack(index));
        listView.OnClickDeleteImageCallBack = index => UnlessLocked(() => OnClickDeleteImageCallBack(index));
        // Not wrapped in UnlessLocked, so the sounds of a locked target can still be played.
        listView.OnClickPlayCallBack = OnClickPlayCallBack;
        listView.OnClickEditorCallBack = index => UnlessLocked(() => OnClickEditorCallBack(index));
        listView.OnClickDeleteSoundCallBack = index => UnlessLocked(() => OnClickDeleteSoundCallBack(index));
        RegisterEvent();
    }

    private void RegisterEvent()
    {
        AddManipulator(new OutsideTapManipulator(this.Required("Background"), HidePanel, MostMovedInTap));
        AddManipulator(new EscapeManipulator(HidePanel));
        this.Required<StrongerButton>("CloseBtn").ClickCallBack = HidePanel;
        groupView.firstToggleView.AsButtonClickCallBack = groupView.secondToggleView.AsButtonClickCallBack = TagChange;
        btnsView.ClickLocUploadPoseCallBack = () => UnlessLocked(ClickLocUploadPose);
        btnsView.ClickDiyPoseCallBack = () => UnlessLocked(ClickDiyPose);
        btnsView.ClickSelectPoseCallBack = () => UnlessLocked(ClickSelectPose);
        btnsView.ClickSelectAudioCallBack = () => UnlessLocked(ClickSelectAudio);
        // Passed on directly because the handler looks at isLocked itself.
        btnsView.ClickLocUploadAudioCallBack = ClickLocUploadAudio;
        btnsView.ClickDiyAudioCallBack = () => UnlessLocked(ClickDiyAudio);
        btnsView.StateChangeCallBack = StateChange;
    }

    /// <summary>
    /// The lock is checked when the click comes, not when Init makes the callback, so one wiring
    /// serves targets with and without a lock.
    /// </summary>
    private void UnlessLocked(Action change)
    {
        if (isLocked) ShowPreventClickTip();
        else change();
    }

    private void ShowPreventClickTip() => context.ShowLockTip();

    /// <summary>
    /// Tells only the button view. The list follows when that view calls StateChangeCallBack.
    /// </summary>
    private void TagChange(int index) => btnsView.ChangeBtnsState((ItemType)index);

    private void StateChange(ItemType type)
    {
        // Comes before UpdateList changes the tab, since PlayingIndex would otherwise go on to
        // mark a row of the other list.
        StopPlay();
        UpdateList(type);
    }

    /// <summary>
    /// No items show the empty hint, two or more the hint about dragging, and a single one neither.
    /// </summary>
    private void ShowHints(int count)
    {
        this.Required<Label>("EmptyHint").text = count == 0 ? context.Text(Texts.NoSoundsYet) : "";
        this.Required<Label>("OrderHint").text = count > 1 ? context.Text(Texts.DragRowsHint) : "";
    }

    private void Dispose()
    {
        RootPointerUp();
        AudioDispose();
        _soundEditor?.OnClickClose();
        _soundEditor = null;
    }
}
