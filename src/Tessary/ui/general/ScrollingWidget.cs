using System.Numerics;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>What the scroll view and the list share: a viewport with content, a slider at its right, the wheel and dragging.</summary>
internal abstract class ScrollingWidget : GeneralWidget
{
    /// <summary>How far one unit of the wheel scrolls.</summary>
    public const float pageSize = 20;

    protected ScrollingWidget(string className) : base(className)
    {
        contentViewport = AddPart(this, new VisualElement(), "contentViewport", "content-viewport");
        m_ContentContainer = AddPart(contentViewport, new VisualElement(), "contentContainer", "content-container");
        verticalSlider = AddPart(this, new BaseSlider { isVertical = true }, "", "vertical-slider");
        contentViewport.RegisterCallback<GeometryChangedEvent>(_ => OnGeometryChanged());
        m_ContentContainer.RegisterCallback<GeometryChangedEvent>(_ => OnGeometryChanged());
        RegisterCallback<WheelEvent>(OnScrollWheel);
        DragManipulator = Attach(new DragManipulator
        {
            OnPointerDownCallBack = DragStart, OnPointerMoveCallBack = Dragging, OnPointerReleaseCallBack = DragEnd,
        });
    }

    public VisualElement contentViewport { get; }

    public VisualElement m_ContentContainer { get; }

    public BaseSlider verticalSlider { get; }

    public DragManipulator DragManipulator { get; }

    public float viewportHeight { get; protected set; }

    public float contentHeight { get; protected set; }

    /// <summary>Fills an item's element for an index of the data.</summary>
    public Action<VisualElement, int>? bindItem { get; set; }

    /// <summary>Called with the index before, or -1, ahead of each filling.</summary>
    public Action<VisualElement, int>? unbindItem { get; set; }

    public Action? OnWheelChangeCallBack { get; set; }

    /// <summary>Measured while the slider still shows.</summary>
    protected float verticalSliderWidth => field > 0 ? field : field = verticalSlider.layout.width;

    /// <summary>How far the content can be scrolled down.</summary>
    protected float VerticalRange => Math.Max(contentHeight - viewportHeight, 0);

    public abstract void Refresh();

    protected virtual void OnGeometryChanged() => Refresh();

    protected abstract void OnScrollWheel(WheelEvent e);

    protected abstract void DragStart(Vector2 position);

    protected abstract void Dragging(Vector2 position);

    protected virtual void DragEnd() { }
}
