using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// The canvas of one workspace, with its own zoom and scroll offset. Blocks and bubbles lie in content units; sizes and
/// offsets are in view units, which are content units times the zoom.
/// </summary>
internal class SingleWorkspaceView : VisualElement
{
    public const string styleClassName = "blockwork-workspace-single-view";
    public const float SCROLLER_SIZE = 8;
    public const int REFRESH_PERIOD = 48; // ms

    private readonly ScheduledItem _resize;
    private float currentScale = 1;
    private Vector2 realOriginInViewCoord;
    private Vector2? scrollOffset;

    public SingleWorkspaceView()
    {
        AddToClassList(styleClassName);
        style.position = Position.Absolute;
        hierarchy.Add(ClipLayer);
        ClipLayer.style.overflow = Overflow.Hidden;
        ClipLayer.Add(BounderLayer);
        ClipLayer.Add(ScaleLayer);
        VisualElement contentLayer = NewLayer("content-layer");
        ScaleLayer.Add(contentLayer);
        contentLayer.Add(BlockLayer);
        contentLayer.Add(BubbleLayer);
        RegisterCallback<PointerDownEvent>(OnPointerDownEvent);
        _resize = schedule.Execute(ResizeWhenReleased, REFRESH_PERIOD);
    }

    /// <summary>Gets the offset, and whether it can be shown before the next layout.</summary>
    public event Action<Vector2, bool>? ScrollOffsetChangedEvent;

    public event Action<PointerDownEvent>? WSMouseDownEvent;

    public event Action<Rect>? SyncSizeEvent;

    /// <summary>Everything goes into one of the two layers.</summary>
    public override VisualElement? contentContainer => null;

    public VisualElement ClipLayer { get; } = NewLayer("clip-layer");

    public VisualElement BounderLayer { get; } = NewLayer("bounder-layer");

    public VisualElement ScaleLayer { get; } = NewLayer("scale-layer");

    public AutoExpandView BlockLayer { get; } = new() { name = "block-layer" };

    public AutoExpandView BubbleLayer { get; } = new() { name = "bubble-layer" };

    /// <summary>The next showing begins at the origin of the content.</summary>
    public bool ShouldPositionToStart { get; set; }

    /// <summary>The scripts have been lined up where an opening palette would cover them.</summary>
    public bool MakesRoom { get; set; }

    /// <summary>The sprite has scripts, but they are too long to be shown.</summary>
    public bool HidesScripts { get; set; }

    /// <summary>The rectangle that can be scrolled.</summary>
    public Rect CurrentSize { get; private set; }

    public float CurrentScale
    {
        get => currentScale;
        set => ResizeInPlaceInternal(value);
    }

    public Vector2 ScrollOffset => scrollOffset ?? Room;

    /// <summary>Where the origin of the content lies in the visible area.</summary>
    public Vector2 RealOrigin => realOriginInViewCoord - ScrollOffset;

    private Vector2 VisibleSize => parent?.layout.size ?? Vector2.Zero;

    /// <summary>The visible area without the scroll bars.</summary>
    private Vector2 Room => Vector2.Max(Vector2.Zero, VisibleSize - new Vector2(parent is ScrollView ? SCROLLER_SIZE : 0));

    public void SetScrollOffset(Vector2 offset, bool sendEvent, bool refreshNow)
    {
        Vector2 limited = Limit(offset, Room);
        scrollOffset = limited;
        if (sendEvent) ScrollOffsetChangedEvent?.Invoke(limited, refreshNow);
    }

    /// <summary>The offset that shows the origin of the content at the top left.</summary>
    public Vector2 GetScrollOffset() => Limit(realOriginInViewCoord, VisibleSize);

    /// <summary>Follows the content shortly; calls that come meanwhile share that run.</summary>
    public void ResizeInPlace()
    {
        if (!_resize.isActive) _resize.Restart(REFRESH_PERIOD);
    }

    /// <summary>Lays the canvas out and keeps what is in the middle of the visible area there.</summary>
    /// <param name="value">The new zoom; NaN keeps the present one.</param>
    public void ResizeInPlaceInternal(float value)
    {
        Vector2 middle = VisibleSize / 2;
        Vector2 content = CurrentSize.isEmpty ? middle / currentScale : (middle - RealOrigin) / currentScale;
        if (!float.IsNaN(value)) currentScale = value;
        OnResize();
        SetScrollOffset(realOriginInViewCoord + content * currentScale - middle, true, false);
        SyncSizeEvent?.Invoke(CurrentSize);
    }

    /// <summary>Lays the canvas out for its content and returns the rectangle that can be scrolled.</summary>
    public virtual Rect OnResize()
    {
        if (panel != null) UpdateLayout(); // blocks that have just come have no size yet
        Rect bounded = GetContentDimensionsBounded().bounded;

        // With the origin on a whole pixel, blocks don't tremble when the content grows.
        float pixel = this.GetUnitsPerPixel();
        realOriginInViewCoord = Vector2.Round(-bounded.position / pixel) * pixel;
        CurrentSize = new(0, 0, bounded.width, bounded.height);
        BounderLayer.SetLocBoundSize(bounded.size);
        ClipLayer.SetLocBoundSize(bounded.size);
        ScaleLayer.scale = new(currentScale);
        ScaleLayer.translate = realOriginInViewCoord;
        return CurrentSize;
    }

    /// <summary>In content units.</summary>
    public (Rect union, Rect blocks, Rect bubbles) GetBoundingBox()
    {
        (Rect blocks, Rect bubbles) = (BlockLayer.OnResize(), BubbleLayer.OnResize());
        if (blocks == Rect.Zero) return (bubbles, blocks, bubbles);
        return (bubbles == Rect.Zero ? blocks : blocks.Union(bubbles), blocks, bubbles);
    }

    /// <summary>The first rectangle is in view units.</summary>
    public (Rect exact, Rect blocks, Rect bubbles) GetContentDimensionsExact()
    {
        (Rect union, Rect blocks, Rect bubbles) = GetBoundingBox();
        return (union.Transform(Matrix3x2.CreateScale(currentScale)), blocks, bubbles);
    }

    /// <summary>The content with room to scroll each of its edges at least to the middle of the visible area.</summary>
    public (Rect bounded, Rect blocks, Rect bubbles, Rect exact) GetContentDimensionsBounded()
    {
        (Rect exact, Rect blocks, Rect bubbles) = GetContentDimensionsExact();
        (Vector2 first, Vector2 last) = (exact.position, exact.position + exact.size);
        Vector2 start = Vector2.Min(first - VisibleSize / 2, last - Room);
        Vector2 end = Vector2.Max(last + VisibleSize / 2, first + Room);
        return (Rect.FromEdges(start.X, start.Y, end.X, end.Y), blocks, bubbles, exact);
    }

    /// <summary>The canvas has no size of its own, so clipping hides all of it, and it stays laid out.</summary>
    public void ShowWorkspace(bool show)
    {
        if (!show && Contains(panel?.focusedElement)) panel?.focusedElement?.Blur(); // stores a comment that is being typed
        style.overflow = show ? Overflow.Visible : Overflow.Hidden;
    }

    public void OnPointerDownEvent(PointerDownEvent e) => WSMouseDownEvent?.Invoke(e);

    public Vector2 FindStartPos()
    {
        var result = new Vector2(float.MaxValue);
        AutoExpandView layer = BubbleLayer.childCount > 0 ? BubbleLayer : BlockLayer;
        AutoExpandView.FindTopLeftPos(layer.FindStartPos() + realOriginInViewCoord, ref result);
        return result;
    }

    public void AddTestBlock(VisualElement element) => AutoExpandView.Scatter(element, 3, -500, 500);

    // A stack that is being dragged is off the canvas: without it the canvas would shrink and jump under the pointer.
    private void ResizeWhenReleased()
    {
        if (panel is { pressedPointerCount: > 0 }) _resize.Restart(REFRESH_PERIOD);
        else ResizeInPlaceInternal(float.NaN);
    }

    private Vector2 Limit(Vector2 offset, Vector2 shown) => Vector2.Max(Vector2.Zero, Vector2.Min(offset, CurrentSize.size - shown));

    private static VisualElement NewLayer(string name) => new() { name = name, style = { position = Position.Absolute } };
}
