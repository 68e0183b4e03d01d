using System.Numerics;
using System.Xml;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The workspace on the screen. Without a view all of this returns null or zero and does nothing.</summary>
internal partial class WorkspaceSVG
{
    /// <param name="workspaceRoot">A canvas of the script area, or the element that shows a palette.</param>
    public WorkspaceSVG(VisualElement workspaceRoot, Options? options, VisualElement? ideRoot, DataBridge? dataBridge)
        : this(workspaceRoot, null, options, ideRoot, dataBridge) { }

    public WorkspaceSVG(
        VisualElement workspaceRoot, BlockDragSurfaceSvg? optBlockDragSurface, Options? options, VisualElement? ideRoot,
        DataBridge? dataBridge) : this(options, dataBridge)
    {
        View = workspaceRoot;
        IDERoot = ideRoot;
        BlockDragSurface = optBlockDragSurface;
        if (workspaceRoot is not SingleWorkspaceView canvas) return;
        canvas.WSMouseDownEvent += OnCanvasPressed;
        canvas.SyncSizeEvent += UpdateCommentLines;
        RootView = canvas.parent as WorkspaceView;
        if (RootView == null) return;
        RootView.WorkspaceWheelEvent += OnWheelEvent;
        RootView.ZoomInteractiveEvent += OnZoomInteractive;
        RootView.ScrollInteractiveEvent += OnScroolInteractive;
    }

    public VisualElement? View { get; }

    /// <summary>The script area that holds the view.</summary>
    public WorkspaceView? RootView { get; }

    /// <summary>Takes dialogs, menus and dragged blocks.</summary>
    public VisualElement? IDERoot { get; private set; }

    public BlockDragSurfaceSvg? BlockDragSurface { get; }

    /// <summary>The zoom.</summary>
    public float Scale => GetSingleWorkspace()?.CurrentScale ?? 1;

    public VisualElement? injectionView { get; set; }

    public WorkspaceAudio? audioManager { get; set; }

    public Grid? grid { get; set; }

    public static Rect GetContentDimensions(WorkspaceSVG ws) => GetContentDimensionsBounded(ws);

    public static Rect GetContentDimensionsBounded(WorkspaceSVG ws) =>
        ws.GetSingleWorkspace()?.GetContentDimensionsBounded().bounded ?? Rect.Zero;

    public static Rect GetContentDimensionsExact(WorkspaceSVG ws) =>
        ws.GetSingleWorkspace()?.GetContentDimensionsExact().exact ?? Rect.Zero;

    public static Vector2 GetDimensionsPx(VisualElement? element) => element?.layout.size ?? Vector2.Zero;

    public SingleWorkspaceView? GetSingleWorkspace() => View as SingleWorkspaceView;

    /// <summary>Takes the views of top blocks. Its content container has the coordinates of the workspace.</summary>
    public VisualElement? GetCanvas() => GetSingleWorkspace()?.BlockLayer ?? View;

    public VisualElement? GetBubbleCanvas() => GetSingleWorkspace()?.BubbleLayer ?? View;

    /// <summary>The area that pop-ups stay in.</summary>
    public VisualElement? GetParentView() => VEStaticData.isDravo && IsFlyout ? View : View?.parent?.parent;

    public VisualElement? GetInjectionView() => injectionView;

    public WorkspaceAudio? GetAudioManager() => audioManager;

    public Grid? GetGrid() => grid;

    public BlockDragSurfaceSvg? GetBlockDragSurface() => BlockDragSurface;

    public Rect GetBlocksBoundingBox() => GetSingleWorkspace()?.GetBoundingBox().union ?? Rect.Zero;

    public bool IsVisible() => View is { enabledInHierarchy: true };

    /// <summary>Works out anew how far the workspace can be scrolled.</summary>
    public void ResizeContents()
    {
        if (resizesEnabled && Rendered) GetSingleWorkspace()?.ResizeInPlace();
    }

    public void SetShouldPositionToStart()
    {
        if (GetSingleWorkspace() is { } canvas) canvas.ShouldPositionToStart = true;
    }

    /// <summary>The canvas stays empty and says that the scripts are too long.</summary>
    public void HideScripts()
    {
        if (GetSingleWorkspace() is { } canvas) canvas.HidesScripts = true;
    }

    public void MarkFocused()
    {
        WorkspaceSVG root = GetRootWorkspace();
        BlockworkStatics.mainWorkspace = root;
        root.View?.parent?.Focus();
    }

    /// <summary>The workspace that a palette feeds, else this one.</summary>
    public WorkspaceSVG GetRootWorkspace() => Options.parentWorkspace?.GetRootWorkspace() ?? this;

    /// <summary>Renders inner blocks before those that hold them.</summary>
    public void Render()
    {
        foreach (Block block in Enumerable.Reverse(GetAllBlocks())) block.Render(false);
    }

    // Zooming and scrolling belong to the script area, and the palette to the toolbox: these have no effect.
    public void Zoom(float x, float y, float amount) { }

    public void ZoomCenter(float amount) { }

    public void ZoomToFit() { }

    public void ScrollCenter() { }

    public void CenterOnBlock(string id) { }

    public void SetScale(float scale) { }

    public void Translate(float x, float y) { }

    public void UpdateToolbox(XmlNode? tree, DataBridge? bridge) { }

    public float AddZoomControls(float bottom) => 0;

    public VisualElement? CreateView() => null;

    partial void OnMouseDown(PointerDownEvent e);

    private void OnCanvasPressed(PointerDownEvent e) => OnMouseDown(e);

    private void OnWheelEvent(WheelEvent e) => DropDownKit.HideWithoutAnimation();

    private void OnScroolInteractive() => BlockworkStatics.HideChaff();

    // A text box left open would no longer lie on its field.
    private void OnZoomInteractive() => BlockworkStatics.HideChaff();

    private void DisposeView()
    {
        if (RootView != null)
        {
            RootView.WorkspaceWheelEvent -= OnWheelEvent;
            RootView.ZoomInteractiveEvent -= OnZoomInteractive;
            RootView.ScrollInteractiveEvent -= OnScroolInteractive;
        }
        audioManager?.Dispose();
        grid?.Dispose();
        (IDERoot, audioManager, grid) = (null, null, null);
        if (GetSingleWorkspace() is not { } canvas) return;
        canvas.WSMouseDownEvent -= OnCanvasPressed;
        canvas.SyncSizeEvent -= UpdateCommentLines;
        if (Options.parentWorkspace == null) canvas.RemoveFromHierarchy();
    }
}
