using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The column of category tabs. It opens and closes the palette, and scrolls it to the category of a tab.</summary>
internal sealed partial class ToolBoxView : VisualElement
{
    private const float ANIM_DURATION = 0.15f; // seconds
    private const float ChineseWidth = 66, EnglishWidth = 80;
    private const float TopMargin = 20;
    private const float LeastTagHeight = 52; // a dot and a name

    private readonly Fader _fader;
    private VerticalGirdListView? optionList;
    private CustomListView? blocksList;
    private StrongerButton? closeBtn;
    private List<CategoryMenuData> blockOptionDatas = [];
    private int lastSelectionIndex = -1;
    private bool categoryPointerDown;

    public ToolBoxView() => _fader = new Fader(this, ANIM_DURATION);

    /// <summary>Raised whenever the child uses the tabs.</summary>
    public event Action? InteractiveEvent;

    public static float TagItemHeight => VEStaticData.isDravo ? 106 : 68;

    /// <summary>Set by the screen before anything else is asked.</summary>
    public Context context { get; set; } = null!;

    public bool flyoutIsShowing { get; private set; }

    /// <summary>-1 for none.</summary>
    public int curSelectedIndex { get; set; } = -1;

    /// <summary>The category that the palette shows once it is filled again. The first one doesn't open a closed palette.</summary>
    public int targetIndex { get; set; }

    /// <summary>The palette glides to a category: the tabs don't follow those that it passes.</summary>
    public bool maskOptionChange { get; set; }

    private LocaleLanguage Language => context.currentLanguage;

    public VerticalGirdListView OptionList =>
        optionList ??= Q<VerticalGirdListView>() ?? throw new InvalidOperationException("The document has no list for the tabs.");

    public CustomListView BlocksList => blocksList ??= context.uiManager.WorkspaceFlyoutRoot;

    public StageStartBtnView? StartBtn => Q<StageStartBtnView>();

    public HiddenBlockView? HiddenBlockView => Q<HiddenBlockView>();

    public StrongerButton CloseBtn
    {
        get
        {
            if (closeBtn != null) return closeBtn;
            closeBtn = new StrongerButton { name = "CloseBtn" };
            closeBtn.AddToClassList("CloseBtn");
            closeBtn.Icon.pickingMode = PickingMode.Ignore; // asking for the icon makes it
            BlocksList.hierarchy.Add(closeBtn);
            return closeBtn;
        }
    }

    public void OrgModeInit()
    {
        InitTabs();
        OptionList.style.marginTop = TopMargin;
        OptionList.RegisterCallback<GeometryChangedEvent>(OnTabsResized);
        if (MoreModulesBtn is { } more) more.ClickCallBack = ClickMoreModuelsBtn;
        RegisterCallback<PointerDownEvent>(OnPointerDown);
    }

    public void DravoModeInit()
    {
        InitTabs();
        CloseBtn.ClickCallBack = CloseFlyout;
        HiddenBlockView?.Init();
    }

    public void SetCategoryMenu(List<CategoryMenuData> records)
    {
        OptionList.ItemsSource = blockOptionDatas = records;
        FitTabs();
        OptionList.Refresh();
        if (flyoutIsShowing) SelectTab(curSelectedIndex);
    }

    public void ShowFlyout(bool show, bool showAnim)
    {
        flyoutIsShowing = show;
        if (!show)
        {
            curSelectedIndex = -1;
            BlocksList.StopScroll();
            SelectTab(-1);
        }

        context.uiManager.WorkspaceRoot?.FlyoutChange(show ? BlocksList.width : 0);
        BlocksList.DisplayBlocks(show, showAnim);
    }

    public void CloseFlyout() => Close(showAnim: true);

    public void CloseFlyoutWithoutAnim() => Close(showAnim: false);

    /// <summary>
    /// Opens the palette that a drag has closed, at the same place, unless it would cover what was dropped. In the skin of the lessons it
    /// would cover the stage.
    /// </summary>
    /// <param name="dropped">Null when it was deleted or has gone back.</param>
    public void ReopenBeside(VisualElement? dropped)
    {
        if (VEStaticData.isDravo || flyoutIsShowing || IDEProxy.StaticBlock) return;
        dropped?.UpdateLayout();
        if (dropped?.worldBoundingBox.Overlaps(BlocksList.worldBound) == true) return;
        ShowFlyout(true, showAnim: false);
        BlocksList.UpdateToolBoxSelectedIndex();
    }

    /// <summary>A tap on a tab shows its category; one on the tab of the open category closes the palette.</summary>
    /// <param name="force">Counts without a press on a tab.</param>
    public void ChangeTag(int index, bool force)
    {
        if (IDEProxy.StaticBlock || !(categoryPointerDown || force) || index >= blockOptionDatas.Count) return;
        categoryPointerDown = false;
        bool closes = flyoutIsShowing && index == curSelectedIndex;
        context.tracker.Track_ToolboxClick(fold: closes, blockOptionDatas[index].category);
        IDEProxy.TrackChooseCategory(blockOptionDatas[index].category);
        if (closes)
        {
            ShowFlyout(false, showAnim: true);
        }
        else
        {
            if (!flyoutIsShowing) ShowFlyout(true, showAnim: true);
            BlocksList.WaitToScrollToTarget(index);
            SelectTab(index);
        }

        curSelectedIndex = index;
        InteractiveEvent?.Invoke();
    }

    /// <summary>The category has come to the top of the palette.</summary>
    public void SelectTag(int index)
    {
        if (!flyoutIsShowing) return;
        curSelectedIndex = index;
        if (!maskOptionChange && index != lastSelectionIndex) SelectTab(index);
    }

    public void OnCategoryPointerDown() => categoryPointerDown = true;

    public void OnCategoryPointerLeave() => categoryPointerDown = false;

    /// <summary>The tabs follow no pointer by its id, so there is nothing to forget.</summary>
    public void ClearPointerID() { }

    /// <summary>English names need a wider column.</summary>
    public void LanguageChange()
    {
        if (HiddenBlockView is { } eye) eye.UpdateStatus(eye.hiddenStatus);
        if (VEStaticData.isDravo) return;
        float width = Language == LocaleLanguage.zh ? ChineseWidth : EnglishWidth;
        style.width = width;
        if (Q("Options") is { } options) options.style.width = options.style.minWidth = options.style.maxWidth = width;
        if (Q("BorderLine") is { } line) line.style.left = width - 1;
        if (BlocksList.parent is { } palette) palette.style.left = width; // scripts would show through a gap
        if (SelectedIndicator is { } mark) mark.style.width = width + 3;
        MoreModulesBtn?.SetText(context.uiManager.LanguageConfig.GetText(LanguageConfig.LanguageId.moreMode));
    }

    public void ShowWithAnim()
    {
        if (VEStaticData.isDravo) _fader.FadeIn();
    }

    public void HideWithAnim()
    {
        if (VEStaticData.isDravo) _fader.FadeOut();
    }

    public void SetUssWhenRunning(bool running) => OptionList.EnableInClassList("Bleak", running);

    private void InitTabs()
    {
        OptionList.AddStyleSheet(UiAssetLink.StyleSheetOfBlockOption);
        OptionList.ItemHeight = TagItemHeight;
        OptionList.makeItem = () => new BlockOptionItemView { context = context, ClickEventCallBack = ChangeTag };
        OptionList.bindItem = BindTab;
        OptionList.verticalScrollerVisibility = ScrollerVisibility.Hidden;
        OptionList.verticalScroller.valueChanged += OnScroll;
        OptionList.RegisterCallback<PointerLeaveEvent>(_ => OnCategoryPointerLeave());
        BlocksList.toolBoxView = this;
        BlocksList.ScrollToCallBack = SelectTag;
    }

    private void OnTabsResized(GeometryChangedEvent e)
    {
        if (e.newRect.height == e.oldRect.height) return;
        FitTabs();
        OptionList.Refresh();
        TrackSelectedIndicatorPos(lastSelectionIndex, useTrackAnim: false);
    }

    /// <summary>A column that scrolls hides categories without a sign: added ones make all tabs a little lower instead.</summary>
    private void FitTabs()
    {
        if (VEStaticData.isDravo || OptionList.layout.height <= 0) return;
        float height = MathF.Floor(OptionList.layout.height / Math.Max(1, blockOptionDatas.Count));
        OptionList.ItemHeight = Math.Clamp(height, LeastTagHeight, TagItemHeight);
        if (SelectedIndicator is { } mark) mark.style.height = OptionList.ItemHeight;
    }

    private void BindTab(VisualElement tab, int index)
    {
        if (index < blockOptionDatas.Count) ((BlockOptionItemView)tab).SetItem(index, blockOptionDatas[index]);
        else BlockLog.Warn($"in bind item i {index} is over count {blockOptionDatas.Count}");
    }

    private void Close(bool showAnim)
    {
        BlockworkStatics.HideChaff();
        ShowFlyout(false, showAnim);
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (!IDEProxy.StaticBlock && e.pointerType != PointerType.Mouse) InteractiveEvent?.Invoke();
    }
}
