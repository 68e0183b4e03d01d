using System.Numerics;

namespace Toolkit;

public enum ScrollViewMode : byte { Vertical, Horizontal, Both }

public enum ScrollerVisibility : byte
{
    /// <summary>The bar is there while the content is larger than the view.</summary>
    Auto,
    AlwaysVisible,
    /// <summary>There is no bar and no room for it. For an unseen bar that keeps its room, set its style "visibility".</summary>
    Hidden,
}

/// <summary>
/// Shows a part of its content. The wheel, the bars and a drag by finger or mouse move the content, which is only
/// translated: scrolling causes no layout.
/// </summary>
public class ScrollView : VisualElement
{
    private const float Tolerance = 0.1f; // sums of fractions must not bring up a bar

    private readonly VisualElement _content = new() { name = "content" };
    private ScrollViewMode _mode;
    private ScrollerVisibility _verticalVisibility;
    private ScrollerVisibility _horizontalVisibility;
    private Vector2 _barRoom;

    public ScrollView() : this(ScrollViewMode.Vertical) { }

    public ScrollView(ScrollViewMode mode)
    {
        contentViewport = new VisualElement { name = "viewport" };
        contentViewport.style.overflow = Overflow.Hidden;
        contentViewport.style.flexGrow = 1;
        contentViewport.hierarchy.Add(_content);
        _content.style.flexShrink = 0;
        verticalScroller = new Scroller(ScrollDirection.Vertical) { name = "vertical-scroller" };
        horizontalScroller = new Scroller(ScrollDirection.Horizontal) { name = "horizontal-scroller" };
        hierarchy.Add(contentViewport);
        hierarchy.Add(verticalScroller);
        hierarchy.Add(horizontalScroller);

        verticalScroller.valueChanged += _ => MoveContent();
        horizontalScroller.valueChanged += _ => MoveContent();
        _content.RegisterCallback<GeometryChangedEvent>(_ => UpdateScrollers());
        contentViewport.RegisterCallback<GeometryChangedEvent>(_ => UpdateScrollers());
        contentViewport.AddManipulator(new ScrollDrag(this));
        RegisterCallback<WheelEvent>(OnWheel);
        this.mode = mode;
    }

    /// <summary>Takes the children that are added to the view.</summary>
    public override VisualElement contentContainer => _content;

    /// <summary>The window onto the content; it clips.</summary>
    public VisualElement contentViewport { get; }

    /// <summary>Its value is the vertical offset; listen to <see cref="Scroller.valueChanged"/> to follow it.</summary>
    public Scroller verticalScroller { get; }

    public Scroller horizontalScroller { get; }

    public ScrollViewMode mode
    {
        get => _mode;
        set
        {
            _mode = value;
            // Content that scrolls sideways is as wide as it likes, else as wide as the view.
            contentViewport.style.flexDirection = value == ScrollViewMode.Horizontal ? FlexDirection.Row : FlexDirection.Column;
            _content.style.flexDirection = contentViewport.style.flexDirection;
            _content.style.alignSelf = value == ScrollViewMode.Both ? Align.FlexStart : Align.Stretch;
            UpdateScrollers();
        }
    }

    public ScrollerVisibility verticalScrollerVisibility
    {
        get => _verticalVisibility;
        set
        {
            _verticalVisibility = value;
            UpdateScrollers();
        }
    }

    public ScrollerVisibility horizontalScrollerVisibility
    {
        get => _horizontalVisibility;
        set
        {
            _horizontalVisibility = value;
            UpdateScrollers();
        }
    }

    /// <summary>Layout units for each step of the wheel.</summary>
    public float mouseWheelScrollSize { get; set; } = 48;

    /// <summary>Whether the content follows a finger, or the mouse with its primary button held.</summary>
    public bool canDrag { get; set; } = true;

    /// <summary>What lies left of and above the view. Always within the content as it is laid out now.</summary>
    public Vector2 scrollOffset
    {
        get => new(horizontalScroller.value, verticalScroller.value);
        set
        {
            horizontalScroller.value = value.X;
            verticalScroller.value = value.Y;
        }
    }

    /// <summary>Scrolls as little as is needed to show a descendant.</summary>
    public void ScrollTo(VisualElement child)
    {
        Vector2 start = child.ChangeCoordinatesTo(_content, Vector2.Zero);
        Vector2 end = child.ChangeCoordinatesTo(_content, child.layout.size);
        Vector2 view = contentViewport.layout.size;
        scrollOffset = Vector2.Min(Vector2.Max(scrollOffset, end - view), start);
    }

    /// <summary>Where the offset would come to lie, kept within the content.</summary>
    internal Vector2 Limit(Vector2 offset) => Vector2.Clamp(
        offset, Vector2.Zero, new(horizontalScroller.highValue, verticalScroller.highValue));

    /// <summary>Called after each change of the offset.</summary>
    protected virtual void OnScrolled() { }

    private void MoveContent()
    {
        // Whole pixels keep letters and thin lines sharp.
        float pixel = 1 / (panel?.scale ?? 1);
        Vector2 offset = scrollOffset;
        _content.translate = new(-MathF.Round(offset.X / pixel) * pixel, -MathF.Round(offset.Y / pixel) * pixel);
        OnScrolled();
    }

    private void OnWheel(WheelEvent e)
    {
        Vector2 steps = e.delta;
        bool goesSideways = e.shiftKey || _mode == ScrollViewMode.Horizontal;
        if (goesSideways && steps.X == 0) steps = new(steps.Y, 0);
        Vector2 before = scrollOffset;
        scrollOffset += steps * mouseWheelScrollSize;
        // At its end the view leaves the wheel to the one around it.
        if (scrollOffset != before) e.StopPropagation();
    }

    /// <summary>Fits bars and their room to the sizes of content and view.</summary>
    protected void UpdateScrollers()
    {
        Vector2 content = _content.layout.size;
        Vector2 whole = contentRect.size;
        if (whole.X <= 0 && whole.Y <= 0) return; // not laid out yet

        Vector2 thickness = new(verticalScroller.MeasureNaturalSize().X, horizontalScroller.MeasureNaturalSize().Y);
        bool hasVertical = HasBar(_verticalVisibility, _mode != ScrollViewMode.Horizontal, content.Y, whole.Y);
        bool hasHorizontal = HasBar(
            _horizontalVisibility, _mode != ScrollViewMode.Vertical, content.X, whole.X - (hasVertical ? thickness.X : 0));
        // The bar below may leave too little height.
        hasVertical |= HasBar(
            _verticalVisibility, _mode != ScrollViewMode.Horizontal, content.Y, whole.Y - (hasHorizontal ? thickness.Y : 0));
        MakeBarRoom(new(hasVertical ? thickness.X : 0, hasHorizontal ? thickness.Y : 0));

        // Bars that appear now make the view smaller only with the next layout; an offset at the far edge must survive that.
        Vector2 room = Vector2.Min(contentViewport.layout.size, whole - _barRoom);
        SetRange(verticalScroller, content.Y, room.Y);
        SetRange(horizontalScroller, content.X, room.X);
    }

    private static bool HasBar(ScrollerVisibility visibility, bool canScroll, float content, float room) =>
        visibility == ScrollerVisibility.AlwaysVisible
        || (visibility == ScrollerVisibility.Auto && canScroll && content > room + Tolerance);

    private void MakeBarRoom(Vector2 barRoom)
    {
        verticalScroller.style.display = barRoom.X > 0 ? Display.Flex : Display.None;
        horizontalScroller.style.display = barRoom.Y > 0 ? Display.Flex : Display.None;
        if (barRoom == _barRoom) return;
        _barRoom = barRoom;
        contentViewport.style.marginRight = barRoom.X;
        contentViewport.style.marginBottom = barRoom.Y;
        verticalScroller.style.bottom = barRoom.Y;
        horizontalScroller.style.right = barRoom.X;
    }

    private static void SetRange(Scroller scroller, float content, float room)
    {
        scroller.shareInView = content > 0 ? MathF.Min(1, room / content) : 1;
        float hidden = content - room;
        scroller.highValue = hidden > Tolerance ? hidden : 0;
    }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<ScrollViewMode> _mode = new("mode", ScrollViewMode.Vertical);
        private readonly MarkupAttribute<ScrollerVisibility> _vertical = new("vertical-scroller", ScrollerVisibility.Auto);
        private readonly MarkupAttribute<ScrollerVisibility> _horizontal = new("horizontal-scroller", ScrollerVisibility.Auto);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var view = (ScrollView)element;
            if (attributes.Has("mode")) view.mode = _mode.Read(attributes);
            if (attributes.Has("vertical-scroller")) view.verticalScrollerVisibility = _vertical.Read(attributes);
            if (attributes.Has("horizontal-scroller")) view.horizontalScrollerVisibility = _horizontal.Read(attributes);
        }
    }
}
