using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>
/// The monitor of a variable or a reporter: its name and value, the value alone in large letters, or with a slider. While the project is
/// edited, it can be dragged, and a double click or a long press changes its look.
/// </summary>
internal class StageViewNormalReadout : RoundedElementView, IMonitorReadout
{
    private const string valueBackgroundSizeUss = "NormalReadout__Large";
    private const float foldoutItemSize = 35;
    private const int MostValueLetters = 10_000, MostTitleLetters = 200;

    private readonly DraggerManipulator draggerManipulator;
    private MonitorViewType curReadoutType;
    private StageTipState curTipState;
    private LocNormalFoldout? curFoldout;
    private Vector2 dragOffest;

    public StageViewNormalReadout()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfStageViewReadout);
        AddToClassList("StageViewNormalReadout");
        draggerManipulator = new(StartDrag, Dragging, () => { }) { detailOffest = 0 };
        AddManipulator(new LongPressManipulator(OnLongPressed) { detailOffest = 4 });
        AddManipulator(draggerManipulator);
        AddManipulator(new DoubleClickManipulator(DoubleClick));
        RegisterCallback<GeometryChangedEvent>(OnGeometryChanged);
    }

    public string monitorID { get; set; } = "";

    public Action<StageTipState>? StateChangeCallBack { get; set; }

    public Action<int>? SliderValueChangeCallBack { get; set; }

    public Vector2 Position
    {
        get => translate;
        set => this.SetRelativePosition(value);
    }

    public string Title { set => TitleLabel.SetText(MonitorText.Cut(value, MostTitleLetters)); }

    public virtual Variable? ListVariable { set { } }

    protected Context? context { get; private set; }

    protected bool CanEdit => context?.uiManager is { IsEditing: true };

    protected StageView? Stage => context?.uiManager.StageViewPanel;

    protected LocLabel TitleLabel => this.Required<LocLabel>("TitleLabel");

    private StrongerLabel ValueLabel => this.Required<LabelWithScroller>("ValueLabel").LabelView;

    private StrongerSlider Slider => this.Required<StrongerSlider>("Slider");

    /// <summary>Called once, before the monitor is on the stage.</summary>
    public virtual void FirstSetData(MonitorViewType type, SKColorF color, Context context, Rect rect)
    {
        (this.context, curReadoutType) = (context, type);
        TitleLabel.limitWidth = true;
        AddToStage(rect);
        foreach (ScrollView part in QueryAll<ScrollView>()) part.RegisterCallback<PointerDownEvent>(e => KeepScroll(part, e));
        if (type == MonitorViewType.List) return;
        this.Required<RoundedElementView>("ValueBackground").SetColor(color);
        Slider.ValueChangedEvent = OnSliderValueChange;
        ChangeState(curTipState);
    }

    /// <summary>Only a list has a size of its own; other monitors are as large as what they show.</summary>
    public void AddToStage(in Rect rect)
    {
        this.SetRelativePosition(rect.position);
        if (curReadoutType == MonitorViewType.List && !rect.isEmpty) this.SetLocBoundSize(rect.size);
    }

    public void ShowReadout(bool show) => this.Display(show);

    public void UpdateValue(string valueText)
    {
        valueText = MonitorText.Cut(valueText, MostValueLetters);
        if (ValueLabel.text != valueText) ValueLabel.text = valueText;
    }

    public void SetSliderRange(int lowValue, int highValue) => (Slider.lowValue, Slider.highValue) = (lowValue, highValue);

    public void SetSliderValue(int value) => Slider.SetValueWithoutNotify(value);

    public void ChangeState(StageTipState state)
    {
        if (!Enum.IsDefined(state)) return;
        curTipState = state;
        StateChangeCallBack?.Invoke(state);
        TitleLabel.Display(state != StageTipState.LargeReadout);
        EnableInClassList(valueBackgroundSizeUss, state == StageTipState.LargeReadout);
        Slider.Display(state == StageTipState.Slider);
    }

    /// <summary>Goes on to the next look.</summary>
    public void ChangeState()
    {
        StageTipState last = curReadoutType == MonitorViewType.Slider ? StageTipState.Slider : StageTipState.LargeReadout;
        ChangeState(curTipState >= last ? StageTipState.NormalReadout : curTipState + 1);
    }

    /// <summary>Called when editing is turned on or off.</summary>
    public virtual void ChangeSelected(bool canSelected) { }

    public virtual void LanguageChange() { }

    public void Remove()
    {
        Stage?.RemoveReadOut(monitorID);
        RemoveFromHierarchy();
    }

    /// <summary>The child has changed something that is saved with the project.</summary>
    protected void OnEdited() => context?.uiManager.Sb3Changed = true;

    protected virtual void OnGeometryChanged(GeometryChangedEvent e)
    {
        if (context == null || layout.isEmpty) return;
        Vector2 record = layout.size * StageView.RecordUnits;
        context.monitorManager.UpdateMonitorSize(monitorID, record.X, record.Y);
        Stage?.MonitorLayoutHelper.ResizeMonitorRect(monitorID, layout.size);
    }

    /// <summary>A drag over what scrolls is not to move the monitor as well.</summary>
    private static void KeepScroll(ScrollView part, PointerDownEvent e)
    {
        if (part.verticalScroller.highValue > 0) e.StopPropagation();
    }

    private void OnSliderValueChange(float value)
    {
        int whole = (int)value;
        SliderValueChangeCallBack?.Invoke(whole);
        OnEdited();
        SetSliderValue(whole);
        UpdateValue(whole.ToString(CultureInfo.InvariantCulture));
    }

    // A press comes in units of the panel, the monitor lies on a layer that is scaled with the stage.
    private float LayerScale => Stage?.ReadoutPanel.scale.X ?? 1;

    private void StartDrag(Vector2 pos)
    {
        if (CanEdit) dragOffest = translate - pos / LayerScale;
    }

    private void Dragging(Vector2 pos)
    {
        if (CanEdit) MoveTo(dragOffest + pos / LayerScale);
    }

    /// <summary>It stays on the stage.</summary>
    private void MoveTo(Vector2 wanted)
    {
        Vector2 room = Vector2.Max(Vector2.Zero, StageView.SmallLayoutSize - layout.size);
        Vector2 place = Vector2.Clamp(wanted, Vector2.Zero, room);
        if (place == translate) return;
        OnEdited();
        this.SetRelativePosition(place);
        context?.monitorManager.UpdateMonitorPos(monitorID, place);
        Stage?.MonitorLayoutHelper.MoveMonitorRect(monitorID, place);
    }

    private void DoubleClick()
    {
        if (!CanEdit || curReadoutType == MonitorViewType.List) return;
        ChangeState();
        OnEdited();
        FitStage();
        draggerManipulator.StopDrag();
    }

    private void OnLongPressed(Vector2 pos)
    {
        if (!CanEdit || curReadoutType == MonitorViewType.List) return;
        ShowFoldout(pos);
        draggerManipulator.StopDrag();
    }

    private void ShowFoldout(Vector2 mousePos)
    {
        if (curFoldout != null) return;
        LanguageConfig texts = context!.uiManager.LanguageConfig; // it can be edited, so there is a screen
        List<string> looks = [texts.GetText(LanguageId.normalReadout), texts.GetText(LanguageId.largeReadout)];
        if (curReadoutType == MonitorViewType.Slider) looks.Add(texts.GetText(LanguageId.slider));
        curFoldout = new LocNormalFoldout
        {
            RootPanel = context.uiManager.Root,
            defaultItemHeight = foldoutItemSize,
            ListValueChangeCallBack = FoldoutValueChange,
            CloseFoldoutCallBack = FoldoutOut,
        };
        curFoldout.AddStyleSheet(UiAssetLink.StyleSheetOfStageAssetItemFoldoutUss);
        curFoldout.ShowList(mousePos, looks);
    }

    private void FoldoutValueChange(int index)
    {
        if ((StageTipState)index != curTipState) OnEdited();
        ChangeState((StageTipState)index);
        FitStage();
    }

    /// <summary>A look may be larger than the one before.</summary>
    private void FitStage()
    {
        UpdateLayout();
        MoveTo(translate);
    }

    private void FoldoutOut() => curFoldout = null;
}
