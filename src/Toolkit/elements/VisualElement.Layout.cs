using System.Numerics;
using Engine;

namespace Toolkit;

public partial class VisualElement
{
    private Rect _layout;
    private Rect _reportedLayout;
    private bool _wasReported;
    private List<Action>? _afterLayout;

    internal LayoutState LayoutState;

    /// <summary>The rectangle in the parent, border included, before transforms. Empty before the first layout.</summary>
    public Rect layout => _layout;

    /// <summary>The room inside border and padding, in the element's own coordinates.</summary>
    public Rect contentRect
    {
        get
        {
            Edges edges = Edges.Arranged(this);
            return new(
                edges.Left, edges.Top,
                MathF.Max(0, _layout.width - edges.Horizontal), MathF.Max(0, _layout.height - edges.Vertical));
        }
    }

    internal Vector2 InnerSize => contentRect.size;

    /// <summary>
    /// Lays out at once what has changed, this element included, without waiting for the frame. Geometry events still
    /// come with the frame. An element without a panel gets its natural size.
    /// </summary>
    public void UpdateLayout()
    {
        if (panel != null)
        {
            panel.UpdateLayout();
            return;
        }
        StyleResolver.Resolve(this, []);
        Vector2 size = MeasureNaturalSize();
        SetLayoutRect(new(_layout.x, _layout.y, size.X, size.Y));
        FlexLayout.Arrange(this, size);
    }

    /// <summary>
    /// Runs an action once, when the layout of the frame has settled and before it is drawn. An action that waits already
    /// is not added again. Without a panel it waits until the element has one.
    /// </summary>
    public void RunAfterLayout(Action action)
    {
        if (_afterLayout == null) panel?.Layout.AddWaiting(this);
        _afterLayout ??= [];
        if (!_afterLayout.Contains(action)) _afterLayout.Add(action);
    }

    /// <summary>The size the element would take, border included, if nothing limited it.</summary>
    public Vector2 MeasureNaturalSize()
    {
        StyleResolver.Resolve(this, panel?.ResolvedEarly ?? []);
        ref readonly LayoutStyle style = ref Computed.layout;
        Edges edges = Edges.Of(this);
        float width = FlexContainer.Clamp(
            style.width.Resolve(float.NaN), MathF.Max(edges.Horizontal, style.minWidth.ResolveOrZero(float.NaN)),
            FlexContainer.ResolveMaximum(style.maxWidth, float.NaN));
        float height = FlexContainer.Clamp(
            style.height.Resolve(float.NaN), MathF.Max(edges.Vertical, style.minHeight.ResolveOrZero(float.NaN)),
            FlexContainer.ResolveMaximum(style.maxHeight, float.NaN));
        Vector2 size = FlexLayout.Measure(
            this,
            float.IsNaN(width) ? Space.AtMost(FlexContainer.ResolveMaximum(style.maxWidth, float.NaN)) : Space.Exactly(width),
            float.IsNaN(height) ? Space.Free : Space.Exactly(height));
        return Vector2.Max(size, new(style.minWidth.ResolveOrZero(float.NaN), style.minHeight.ResolveOrZero(float.NaN)));
    }

    /// <summary>
    /// Override it in elements with content of their own, such as text: the size of that content in the given room.
    /// Call <see cref="MarkLayoutDirty"/> when the content changes.
    /// </summary>
    /// <param name="availableWidth">Without border and padding; infinite when nothing limits the width.</param>
    /// <param name="availableHeight">Without border and padding. The content may be higher.</param>
    protected virtual Vector2 MeasureContent(float availableWidth, float availableHeight) => Vector2.Zero;

    /// <summary>Asks for a new layout, because the element's own content wants another size.</summary>
    protected internal void MarkLayoutDirty()
    {
        for (VisualElement? element = this; element != null; element = element._parent)
        {
            if (element.LayoutState.IsDirty) return;
            element.LayoutState.Forget();
            // What is out of the flow cannot move its parent: only this subtree is laid out again.
            if (element.panel != null && element.Computed.layout.position == Position.Absolute)
            {
                element.panel.Layout.AddDirtyRoot(element);
                return;
            }
        }
        panel?.RequestUpdate();
    }

    internal Vector2 MeasureOwnContent(float availableWidth, float availableHeight) =>
        MeasureContent(availableWidth, availableHeight);

    internal void SetLayoutRect(in Rect rect)
    {
        if (_layout == rect && _wasReported) return;
        bool isSizeNew = _layout.size != rect.size;
        _layout = rect;
        OnTransformChanged();
        if (isSizeNew) MarkDirtyRepaint();
        panel?.Layout.AddMoved(this);
    }

    /// <summary>Sends the geometry event, unless the element has moved back to where it was.</summary>
    internal void ReportGeometry()
    {
        if (_wasReported && _reportedLayout == _layout) return;
        Rect old = _reportedLayout;
        _wasReported = true;
        _reportedLayout = _layout;
        if (Listens(typeof(GeometryChangedEvent))) SendEvent(new GeometryChangedEvent { oldRect = old, newRect = _layout });
    }

    internal void RunWaitingActions()
    {
        if (_afterLayout is not { } actions) return;
        _afterLayout = null;
        foreach (Action action in actions)
        {
            try
            {
                action();
            }
            catch (Exception fault)
            {
                EngineLog.Error(fault);
            }
        }
    }
}
