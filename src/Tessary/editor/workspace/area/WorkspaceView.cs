using System.Numerics;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The script area: it holds the canvases of all sprites, and shows, scrolls and zooms one of them.</summary>
internal sealed partial class WorkspaceView : ScrollView
{
    public const string styleClassName = "blockwork-workspace-view"; // nothing reads it

    private const string BarsHidden = "Hide";
    private const int BarsShownMs = 1000;
    private const float StartMargin = 20;

    private readonly VisualElement _emptyHint = new() { name = "NoBlocksHint" };
    private readonly Label _emptyText = new();
    private WaitingToBeRefreshedScrollOffset waitRefreshOffest = new(Vector2.Zero, true, Rect.Zero);
    private bool workspaceVisable = true;
    private ScheduledItem? hideAnimTask;

    /// <summary>The canvas shows its start and the user has not touched it since.</summary>
    private bool _isAtStart;

    /// <summary>How wide the palette is when it is open.</summary>
    private float _paletteRoom;

    public WorkspaceView() : base(ScrollViewMode.Both)
    {
        AddToClassList(BarsHidden);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfScriptAreaUss);
        // The canvases count on the room of both bars, seen or not.
        verticalScrollerVisibility = horizontalScrollerVisibility = ScrollerVisibility.AlwaysVisible;
        // So that scripts are seen up to the edge, under the bars.
        (style.overflow, contentViewport.style.overflow) = (Overflow.Hidden, Overflow.Visible);
        GridView.style.position = Position.Absolute;
        hierarchy.Insert(0, GridView);
        hierarchy.Insert(1, _emptyHint);
        _emptyHint.Add(new VisualElement { name = "Picture" });
        _emptyHint.Add(_emptyText);
        RegisterCallback<WheelEvent>(OnWheelEvent, TrickleDown.TrickleDown);
        RegisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
        RegisterCallback<GeometryChangedEvent>(OnResized);
        AddManipulator(new WorkspaceScrollManipulator(this));
        if (VEStaticData.isDravo) DravoModeInit();
        else OrgModeInit();
    }

    public event Action<WheelEvent>? WorkspaceWheelEvent;

    public event Action? ZoomInteractiveEvent;

    /// <summary>The user scrolls. Not raised when the offset only follows a canvas that has grown.</summary>
    public event Action? ScrollInteractiveEvent;

    public Context? context { get; set; }

    public WorkspaceGridView GridView { get; } = new() { name = "grid-view" };

    /// <summary>Null until the first canvas is shown.</summary>
    public SingleWorkspaceView? CurrentView { get; private set; }

    /// <summary>What the palette covers at the left edge; 0 while it is closed.</summary>
    public float flyoutWidth { get; private set; }

    /// <summary>Adds a canvas, which stays hidden until it is made current.</summary>
    public SingleWorkspaceView CreateSingleWorkspaceView(float scale)
    {
        var canvas = new SingleWorkspaceView();
        Add(canvas);
        canvas.ResizeInPlaceInternal(scale);
        canvas.ShowWorkspace(false);
        return canvas;
    }

    public void ShowSingleWorkspaceView(SingleWorkspaceView? canvas)
    {
        if (CurrentView is { } old)
        {
            old.ShowWorkspace(false);
            old.ScrollOffsetChangedEvent -= OnScrollOffsetChanged;
            old.SyncSizeEvent -= OnSyncSize;
        }
        if (canvas == null) return;
        CurrentView = canvas;
        canvas.ShowWorkspace(workspaceVisable);
        canvas.ScrollOffsetChangedEvent += OnScrollOffsetChanged;
        canvas.SyncSizeEvent += OnSyncSize;
        _isAtStart = canvas.ShouldPositionToStart;
        canvas.ShouldPositionToStart = false;
        FitCanvas();
        MakeRoom();
    }

    public void HiddenCurrentWorkspace(bool isHidden)
    {
        workspaceVisable = !isHidden;
        CurrentView?.ShowWorkspace(workspaceVisable);
    }

    public void FlyoutChange(float flyoutWidth)
    {
        this.flyoutWidth = flyoutWidth;
        _emptyHint.style.left = flyoutWidth;
        PlaceZoomControl();
        MakeRoom();
        if (flyoutWidth <= _paletteRoom || VEStaticData.isDravo) return; // beside that palette the scripts would cover the stage
        _paletteRoom = flyoutWidth;
        if (_isAtStart) FitCanvas();
    }

    /// <summary>Shows the origin a little in from the edges of what the palette leaves free, and once more when it opens next.</summary>
    public void ShowOrigin()
    {
        if (CurrentView is not { } canvas) return;
        canvas.ResizeInPlaceInternal(float.NaN);
        float palette = VEStaticData.isDravo ? 0 : flyoutWidth;
        canvas.SetScrollOffset(canvas.RealOrigin + canvas.ScrollOffset - new Vector2(palette + StartMargin, StartMargin), true, false);
        OnSyncSize(canvas.CurrentSize);
        _isAtStart = false;
        canvas.MakesRoom = palette == 0 && !VEStaticData.isDravo;
    }

    /// <summary>Scrolls as little as is needed to show something that has just been put on the canvas.</summary>
    public void Reveal(VisualElement element)
    {
        CurrentView?.ResizeInPlaceInternal(float.NaN);
        ScrollTo(element);
    }

    /// <summary>Shows the scroll bars for a second.</summary>
    public void ShowSlider(bool show)
    {
        if (!show) return;
        RemoveFromClassList(BarsHidden);
        hideAnimTask ??= schedule.Execute(() => AddToClassList(BarsHidden));
        hideAnimTask.Restart(BarsShownMs);
    }

    public void LanguageChange() => ShowHint();

    protected override void OnScrolled()
    {
        if (waitRefreshOffest.handle) OnScroll();
    }

    private void DravoModeInit() => this.AddStyleSheet(UiAssetLink.StyleSheetOfWorkspaceUss);

    private void MakeRoom()
    {
        if (CurrentView is { MakesRoom: true } && flyoutWidth > 0) ShowOrigin();
    }

    /// <summary>Lays the canvas out for the area.</summary>
    private void FitCanvas()
    {
        if (CurrentView is not { } canvas) return;
        canvas.ResizeInPlaceInternal(float.NaN);
        if (!_isAtStart) return;
        canvas.SetScrollOffset(StartOffset(canvas), true, false);
        OnSyncSize(canvas.CurrentSize);
    }

    /// <summary>Shows the origin beside the palette; but where scripts would begin at the edge or out of sight, their corner.</summary>
    private Vector2 StartOffset(SingleWorkspaceView canvas)
    {
        Vector2 palette = new(_paletteRoom, 0), half = (layout.size - palette) / 2;
        Rect scripts = canvas.GetContentDimensionsExact().exact;
        Vector2 corner = scripts.isEmpty ? Vector2.Zero : new(FirstSeen(scripts.x, half.X), FirstSeen(scripts.y, half.Y));
        return canvas.RealOrigin + canvas.ScrollOffset + WithScriptInSight(canvas, corner, layout.size - palette) - palette;

        static float FirstSeen(float scripts, float farthest) => scripts < StartMargin || scripts > farthest ? scripts - StartMargin : 0;
    }

    /// <summary>Scripts that lie far apart may leave their common corner empty: then the topmost one is shown.</summary>
    private static Vector2 WithScriptInSight(SingleWorkspaceView canvas, Vector2 corner, Vector2 room)
    {
        Rect seen = new(corner.X, corner.Y, room.X - StartMargin, room.Y - StartMargin);
        AutoExpandView scripts = canvas.BlockLayer;
        bool showsAny = scripts.Children().Any(script => seen.Contains(script.boundingBoxInParentSpace.position * canvas.CurrentScale));
        return showsAny || scripts.childCount == 0 ? corner : scripts.FindStartPos() * canvas.CurrentScale - new Vector2(StartMargin);
    }

    private void OnResized(GeometryChangedEvent e)
    {
        GridView.SetLocBoundSize(e.newRect.size);
        PlaceZoomControl();
        if (e.newRect.size != e.oldRect.size) FitCanvas();
    }

    private void OnScroll()
    {
        KeepView();
        ScrollInteractiveEvent?.Invoke();
        ShowSlider(true);
        CurrentView?.SetScrollOffset(scrollOffset, false, true);
        UpdateGrid();
    }

    private void OnScrollOffsetChanged(Vector2 offset, bool refreshNow)
    {
        if (refreshNow && waitRefreshOffest.handle) scrollOffset = offset;
        else waitRefreshOffest = waitRefreshOffest with { value = offset, handle = false };
    }

    private void OnSyncSize(Rect size)
    {
        ShowHint();
        contentContainer.SetLocBoundSize(size.size);
        waitRefreshOffest = waitRefreshOffest with { size = size };
        if (panel != null) UpdateLayout(); // so that places on the canvas are right at once
        ApplyWaitingOffset();
    }

    /// <summary>Says why the area is empty.</summary>
    private void ShowHint()
    {
        bool isEmpty = CurrentView is { BlockLayer.childCount: 0, BubbleLayer.childCount: 0 };
        bool hidesScripts = CurrentView is { HidesScripts: true };
        bool canHelp = hidesScripts || !IDEProxy.StaticBlock; // no block can be dragged there
        _emptyHint.EnableInClassList("shown", isEmpty && canHelp && !VEStaticData.isDravo); // that skin's scripts lie over the stage
        _emptyHint.EnableInClassList("too-long", hidesScripts);
        _emptyText.text = context?.Text(hidesScripts ? Texts.ScriptsTooLong : Texts.NoBlocksYet) ?? "";
    }

    /// <summary>A scroll view keeps its offset within its content, so an offset has to wait for the size it belongs to.</summary>
    private void ApplyWaitingOffset()
    {
        bool hasSize = Vector2.Distance(contentContainer.layout.size, waitRefreshOffest.size.size) < 1;
        if (waitRefreshOffest.handle || !hasSize || layout.isEmpty) return;
        UpdateScrollers();
        scrollOffset = waitRefreshOffest.value;
        waitRefreshOffest = waitRefreshOffest with { handle = true };
        UpdateGrid();
    }

    private void UpdateGrid()
    {
        if (CurrentView is { } canvas) GridView.UpdateParams(canvas.RealOrigin, canvas.CurrentScale);
    }

    private void OnWheelEvent(WheelEvent e) => WorkspaceWheelEvent?.Invoke(e);

    // Drags on a canvas belong to the editor's gestures; the scroll view follows primary pointers only.
    private void OnPointerDown(PointerDownEvent e)
    {
        KeepView();
        if (e.pointerType != PointerType.Mouse) e.PointerDownEventSetIsPrimary(false);
    }

    /// <summary>The user has chosen what is in view: an opening palette no longer moves it.</summary>
    private void KeepView()
    {
        _isAtStart = false;
        if (CurrentView is { } canvas) canvas.MakesRoom = false;
    }

    /// <param name="handle">The value has been applied, or nothing waits.</param>
    /// <param name="size">The size of the content that the value belongs to.</param>
    private readonly record struct WaitingToBeRefreshedScrollOffset(Vector2 value, bool handle, Rect size);

    private sealed class WorkspaceScrollManipulator(WorkspaceView view) : Manipulator
    {
        protected override void OnAttached()
        {
            Listen<GeometryChangedEvent>(view.contentViewport, OnGeometryChanged);
            Listen<GeometryChangedEvent>(view.contentContainer, OnGeometryChanged);
        }

        private void OnGeometryChanged(GeometryChangedEvent e) => view.ApplyWaitingOffset();
    }
}
