/*
 * Sizes the children of a flex element in rows or columns. Measure and Arrange both go through
 * SizeChildren, which finds a starting size for each child with FindBasis, breaks lines, and has
 * FinishLine flex each line and settle the sizes across. Almost everything is expressed as main
 * and cross, and turned back into width and height only at the borders of the calculation. The
 * sizes are kept in the children and not here, so another pass over the same children overwrites
 * them.
 */
using System.Numerics;

namespace Toolkit;

/// <summary>One pass over the children of one element. The working values lie in the children's layout states.</summary>
internal readonly ref partial struct FlexContainer
{
    private const float Tolerance = 0.01f; // layout units; sums of fractions must not break a line

    private readonly VisualElement _element;
    private readonly List<VisualElement> _children;
    private readonly Edges _edges;
    private readonly bool _isRow, _isReversed, _wraps, _wrapsUpwards;
    private readonly Space _width, _height;
    private readonly Space _main, _cross; // inside the edges

    public FlexContainer(VisualElement element, Space width, Space height)
    {
        ref readonly LayoutStyle style = ref element.Computed.layout;
        _element = element;
        _children = element.OwnChildren;
        // Depends on the element's OuterWidth, which whoever lays out the element has to set first
        // if its padding has shares.
        _edges = Edges.Of(element);
        _isRow = style.flexDirection is FlexDirection.Row or FlexDirection.RowReverse;
        _isReversed = style.flexDirection is FlexDirection.RowReverse or FlexDirection.ColumnReverse;
        _wraps = style.flexWrap != Wrap.NoWrap;
        _wrapsUpwards = style.flexWrap == Wrap.WrapReverse;
        (_width, _height) = (width, height);
        Space innerWidth = new(width.Inside(_edges.Horizontal), width.IsExact);
        Space innerHeight = new(height.Inside(_edges.Vertical), height.IsExact);
        (_main, _cross) = _isRow ? (innerWidth, innerHeight) : (innerHeight, innerWidth);
    }

    public Vector2 Measure()
    {
        Vector2 content = SizeChildren();
        (float inWidth, float inHeight) = _isRow ? (content.X, content.Y) : (content.Y, content.X);
        // An exact side is returned as asked. Otherwise the width is what the content takes,
        // capped by the room offered, while the height is not capped and may exceed it.
        return new(
            _width.IsExact ? _width.Size : MathF.Min(_width.Size, inWidth + _edges.Horizontal),
            _height.IsExact ? _height.Size : inHeight + _edges.Vertical);
    }

    /// <summary>Finds the size of every child; the result is what they take together, along the main axis and across.</summary>
    private Vector2 SizeChildren()
    {
        int line = 0;
        float lineMain = 0, widest = 0, allCross = 0;
        int firstOfLine = 0;
        bool isLineEmpty = true;
        for (int i = 0; i < _children.Count; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            FindBasis(child);
            ref LayoutState state = ref child.LayoutState;
            float outer = state.Main + state.MainStart + state.MainEnd;
            // Breaks are decided on the sizes before flexing: 60 and 50 don't share a room of 100.
            // The first child is exempt, so one that is too wide still gets a line instead of
            // leaving an empty one before it. The flag needs no reset, since the child that causes
            // a break opens the next line.
            if (_wraps && !isLineEmpty && lineMain + outer > _main.Size + Tolerance)
            {
                // FinishLine replaces lineMain with the length after flexing, so widest must be
                // updated after it and before the reset.
                allCross += FinishLine(firstOfLine, i, ref lineMain);
                widest = MathF.Max(widest, lineMain);
                firstOfLine = i;
                lineMain = 0;
                line++;
            }
            state.Line = line;
            lineMain += outer;
            isLineEmpty = false;
        }
        // The last line has no child after it to close it. Without any child that takes part, this
        // yields 0 in both directions.
        allCross += FinishLine(firstOfLine, _children.Count, ref lineMain);
        return new(MathF.Max(widest, lineMain), allCross);
    }

    private static bool TakesPart(VisualElement child) =>
        child.Computed.layout is { display: Display.Flex, position: Position.Relative };

    private void FindBasis(VisualElement child)
    {
        ref readonly LayoutStyle style = ref child.Computed.layout;
        ref LayoutState state = ref child.LayoutState;
        Space innerWidth = _isRow ? _main : _cross;
        // Shares in margins and padding refer to the container's inner width, in columns too. A
        // width that is not yet fixed counts as 0. Edges.Of below reads the value set here.
        state.SetOuterWidth(innerWidth.IsExact ? innerWidth.Size : 0, style);
        Edges edges = Edges.Of(child);
        // An extent that is not exact is handed on as NaN, so there is no whole for a share to
        // refer to, and the size falls back to the content.
        float wholeMain = _main.IsExact ? _main.Size : float.NaN, wholeCross = _cross.IsExact ? _cross.Size : float.NaN;
        float mainStyle;
        if (_isRow)
        {
            SetMargins(ref state, style.marginLeft, style.marginRight, style.marginTop, style.marginBottom);
            SetLimits(ref state, style.minWidth, style.maxWidth, edges.Horizontal, style.minHeight, style.maxHeight, edges.Vertical);
            mainStyle = style.width.Resolve(wholeMain);
            state.Cross = style.height.Resolve(wholeCross);
        }
        else
        {
            SetMargins(ref state, style.marginTop, style.marginBottom, style.marginLeft, style.marginRight);
            SetLimits(ref state, style.minHeight, style.maxHeight, edges.Vertical, style.minWidth, style.maxWidth, edges.Horizontal);
            mainStyle = style.height.Resolve(wholeMain);
            state.Cross = style.width.Resolve(wholeCross);
        }
        // A Cross of NaN passes through the clamp and tells MeasureBasis and FinishLine that this
        // side is still open.
        state.Cross = Clamp(state.Cross, state.MinCross, state.MaxCross);
        // The first one given wins: flexBasis, then width or height, then the content.
        // MeasureBasis comes last because in columns it needs the margins, limits and Cross set
        // above.
        state.Basis = style.flexBasis.Resolve(wholeMain);
        if (float.IsNaN(state.Basis)) state.Basis = mainStyle;
        if (float.IsNaN(state.Basis)) state.Basis = MeasureBasis(child);
        // Basis stays unclamped beside the clamped Main; Flex compares the two to see which
        // children a limit already holds.
        state.Main = Clamp(state.Basis, state.MinMain, state.MaxMain);
    }

    private void SetMargins(ref LayoutState state, Length mainStart, Length mainEnd, Length crossStart, Length crossEnd)
    {
        state.MainStart = mainStart.ResolveOrZero(state.OuterWidth);
        state.MainEnd = mainEnd.ResolveOrZero(state.OuterWidth);
        state.CrossStart = crossStart.ResolveOrZero(state.OuterWidth);
        state.CrossEnd = crossEnd.ResolveOrZero(state.OuterWidth);
    }

    private void SetLimits(
        ref LayoutState state, Length minMain, Length maxMain, float edgesMain, Length minCross, Length maxCross, float edgesCross)
    {
        float wholeMain = _main.IsExact ? _main.Size : float.NaN, wholeCross = _cross.IsExact ? _cross.Size : float.NaN;
        // Minimums are at least border and padding, whatever the style says.
        state.MinMain = MathF.Max(edgesMain, minMain.ResolveOrZero(wholeMain));
        state.MinCross = MathF.Max(edgesCross, minCross.ResolveOrZero(wholeCross));
        state.MaxMain = ResolveMaximum(maxMain, wholeMain);
        state.MaxCross = ResolveMaximum(maxCross, wholeCross);
    }

    /// <summary>What the child's content wants along the main axis.</summary>
    private float MeasureBasis(VisualElement child)
    {
        // A height says nothing about the width that content wants, but a width decides how high text gets.
        if (_isRow) return FlexLayout.Measure(child, Space.Free, Space.Free).X;
        ref LayoutState state = ref child.LayoutState;
        if (!float.IsNaN(state.Cross)) return FlexLayout.Measure(child, Space.Exactly(state.Cross), Space.Free).Y;
        float room = Clamp(_cross.Size - state.CrossStart - state.CrossEnd, state.MinCross, state.MaxCross);
        // Has to agree with the condition for stretching in FinishLine. Otherwise the height of
        // text would be measured for a width other than the one the child ends up with.
        bool fillsRoom = _cross.IsExact && !_wraps && Stretches(child);
        return FlexLayout.Measure(child, new Space(room, fillsRoom), Space.Free).Y;
    }

    /// <summary>What the child's content wants across, when its size along the main axis is known.</summary>
    private float MeasureCross(VisualElement child)
    {
        ref LayoutState state = ref child.LayoutState;
        // Main is final by now, since FinishLine flexes the line first. A row can therefore ask
        // how high the content gets at exactly this width.
        Space main = Space.Exactly(state.Main);
        if (_isRow) return FlexLayout.Measure(child, main, Space.Free).Y;
        float room = Clamp(_cross.Size - state.CrossStart - state.CrossEnd, state.MinCross, state.MaxCross);
        return FlexLayout.Measure(child, Space.AtMost(room), main).X;
    }

    /// <summary>Lets the children of one line grow or shrink and finds their other side. Returns the line's extent across.</summary>
    private float FinishLine(int first, int end, ref float lineMain)
    {
        // Room that is only an upper limit is not filled: with at most 200 on offer, children of
        // 150 together keep their sizes, while children of 250 shrink towards 200.
        bool fills = _main.IsExact || lineMain > _main.Size;
        if (fills && MathF.Abs(_main.Size - lineMain) > 0) Flex(first, end, _main.Size, _main.Size > lineMain);
        // Summed again, because Flex may have changed each Main and the caller needs the new
        // length.
        lineMain = 0;
        float lineCross = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            if (float.IsNaN(state.Cross))
            {
                // Only a single line in a container of fixed extent can stretch its children at
                // once. A wrapping one measures them here, and Place stretches them later.
                float cross = !_wraps && _cross.IsExact && Stretches(child)
                    ? _cross.Size - state.CrossStart - state.CrossEnd
                    : MeasureCross(child);
                state.Cross = Clamp(cross, state.MinCross, state.MaxCross);
            }
            // Passed upwards from child to element, so that TryRecall reuses a measurement of the
            // element only for the very same spaces.
            if (state.HasShares || LayoutState.TakesShares(child.Computed.layout)) _element.LayoutState.HasShares = true;
            lineMain += state.Main + state.MainStart + state.MainEnd;
            lineCross = MathF.Max(lineCross, state.Cross + state.CrossStart + state.CrossEnd);
        }
        return lineCross;
    }

    /// <summary>
    /// A missing maximum becomes infinity, so comparisons and Math functions need no special case
    /// for it.
    /// </summary>
    internal static float ResolveMaximum(Length maximum, float whole)
    {
        float resolved = maximum.Resolve(whole);
        return float.IsNaN(resolved) ? float.PositiveInfinity : resolved;
    }

    // The minimum wins; NaN stays.
    internal static float Clamp(float value, float minimum, float maximum)
    {
        // With a minimum of 50 and a maximum of 30, both 80 and 20 become 50. NaN fails both
        // comparisons and is returned as it came.
        if (value > maximum) return MathF.Max(maximum, minimum);
        return value < minimum ? minimum : value;
    }
}
