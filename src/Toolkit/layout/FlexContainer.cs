using System.Numerics;

namespace Toolkit;

/// <summary>One pass over the children of one element. The working values lie in the children's layout states.</summary>
internal readonly ref struct FlexContainer
{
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
        return new(
            _width.IsExact ? _width.Size : MathF.Min(_width.Size, inWidth + _edges.Horizontal),
            _height.IsExact ? _height.Size : inHeight + _edges.Vertical);
    }

    public void Arrange()
    {
        Vector2 content = SizeChildren();
        float free = _cross.Size - content.Y;
        int lines = LineCount();
        (float start, float between, float stretch) = _wraps ? SpreadLines(free, lines) : (0, 0, free);
        float cross = start;
        for (int first = 0; first < _children.Count;)
        {
            int end = EndOfLine(first, out float lineCross);
            if (lineCross < 0) break; // only children that take no part
            lineCross += stretch;
            ArrangeLine(first, end, cross, lineCross);
            cross += lineCross + between;
            first = end;
        }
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
            if (_wraps && !isLineEmpty && lineMain + outer > _main.Size + Tolerance)
            {
                allCross += FinishLine(firstOfLine, i, ref lineMain);
                widest = MathF.Max(widest, lineMain);
                (firstOfLine, lineMain, isLineEmpty) = (i, 0, true);
                line++;
            }
            state.Line = line;
            lineMain += outer;
            isLineEmpty = false;
        }
        allCross += FinishLine(firstOfLine, _children.Count, ref lineMain);
        return new(MathF.Max(widest, lineMain), allCross);
    }

    private const float Tolerance = 0.01f; // layout units; sums of fractions must not break a line

    private static bool TakesPart(VisualElement child) =>
        child.Computed.layout is { display: Display.Flex, position: Position.Relative };

    private void FindBasis(VisualElement child)
    {
        ref readonly LayoutStyle style = ref child.Computed.layout;
        ref LayoutState state = ref child.LayoutState;
        Space innerWidth = _isRow ? _main : _cross;
        state.SetOuterWidth(innerWidth.IsExact ? innerWidth.Size : 0, style);
        Edges edges = Edges.Of(child);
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
        state.Cross = Clamp(state.Cross, state.MinCross, state.MaxCross);
        state.Basis = style.flexBasis.Resolve(wholeMain);
        if (float.IsNaN(state.Basis)) state.Basis = mainStyle;
        if (float.IsNaN(state.Basis)) state.Basis = MeasureBasis(child);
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
        float room = Clamp(_cross.Size - state.CrossStart - state.CrossEnd, state.MinCross, state.MaxCross);
        Space width = !float.IsNaN(state.Cross) ? Space.Exactly(state.Cross)
            : _cross.IsExact && !_wraps && Stretches(child) ? Space.Exactly(room) : Space.AtMost(room);
        return FlexLayout.Measure(child, width, Space.Free).Y;
    }

    /// <summary>What the child's content wants across, when its size along the main axis is known.</summary>
    private float MeasureCross(VisualElement child)
    {
        ref LayoutState state = ref child.LayoutState;
        Space main = Space.Exactly(state.Main);
        if (_isRow) return FlexLayout.Measure(child, main, Space.Free).Y;
        float room = Clamp(_cross.Size - state.CrossStart - state.CrossEnd, state.MinCross, state.MaxCross);
        return FlexLayout.Measure(child, Space.AtMost(room), main).X;
    }

    /// <summary>Lets the children of one line grow or shrink and finds their other side. Returns the line's extent across.</summary>
    private float FinishLine(int first, int end, ref float lineMain)
    {
        bool fills = _main.IsExact || lineMain > _main.Size;
        if (fills && MathF.Abs(_main.Size - lineMain) > 0) Flex(first, end, _main.Size, _main.Size > lineMain);
        lineMain = 0;
        float lineCross = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            if (float.IsNaN(state.Cross))
            {
                float cross = !_wraps && _cross.IsExact && Stretches(child)
                    ? _cross.Size - state.CrossStart - state.CrossEnd
                    : MeasureCross(child);
                state.Cross = Clamp(cross, state.MinCross, state.MaxCross);
            }
            if (state.HasShares || LayoutState.TakesShares(child.Computed.layout)) _element.LayoutState.HasShares = true;
            lineMain += state.Main + state.MainStart + state.MainEnd;
            lineCross = MathF.Max(lineCross, state.Cross + state.CrossStart + state.CrossEnd);
        }
        return lineCross;
    }

    /// <summary>Shares out missing or spare room until no child breaks its limits.</summary>
    private void Flex(int first, int end, float room, bool grows)
    {
        int open = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            float factor = grows ? child.Computed.layout.flexGrow : child.Computed.layout.flexShrink;
            state.IsFrozen = factor <= 0 || (grows ? state.Basis > state.Main : state.Basis < state.Main);
            if (!state.IsFrozen) open++;
        }
        while (open > 0)
        {
            (float free, float factors, float weights) = Remainder(first, end, room, grows);
            if (factors < 1) free *= factors;
            float violation = 0;
            for (int i = first; i < end; i++)
            {
                VisualElement child = _children[i];
                if (!TakesPart(child) || child.LayoutState.IsFrozen) continue;
                ref LayoutState state = ref child.LayoutState;
                float wanted = WantedSize(child, grows, free, weights);
                state.Main = Clamp(wanted, state.MinMain, state.MaxMain);
                violation += state.Main - wanted;
            }
            int left = FreezeOffenders(first, end, grows, free, weights, violation);
            if (left == open) return; // rounding errors only
            open = left;
        }
    }

    private (float Free, float Factors, float Weights) Remainder(int first, int end, float room, bool grows)
    {
        float factors = 0, weights = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            room -= state.MainStart + state.MainEnd + (state.IsFrozen ? state.Main : state.Basis);
            if (state.IsFrozen) continue;
            factors += grows ? child.Computed.layout.flexGrow : child.Computed.layout.flexShrink;
            weights += Weight(child, grows);
        }
        return (room, factors, weights);
    }

    /// <summary>Fixes the children that hit a limit on the side that weighs more; all of them when none did. Returns how many remain.</summary>
    private int FreezeOffenders(int first, int end, bool grows, float free, float weights, float violation)
    {
        int open = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child) || child.LayoutState.IsFrozen) continue;
            ref LayoutState state = ref child.LayoutState;
            float own = state.Main - WantedSize(child, grows, free, weights);
            state.IsFrozen = violation == 0 || (violation > 0 ? own > 0 : own < 0);
            if (!state.IsFrozen) open++;
        }
        return open;
    }

    private static float WantedSize(VisualElement child, bool grows, float free, float weights) =>
        child.LayoutState.Basis + (weights > 0 ? free * Weight(child, grows) / weights : 0);

    // Large children give way more than small ones.
    private static float Weight(VisualElement child, bool grows) => grows
        ? child.Computed.layout.flexGrow
        : child.Computed.layout.flexShrink * child.LayoutState.Basis;

    private int LineCount()
    {
        for (int i = _children.Count - 1; i >= 0; i--)
        {
            if (TakesPart(_children[i])) return _children[i].LayoutState.Line + 1;
        }
        return 0;
    }

    /// <summary>The line's extent is -1 when nothing in it takes part.</summary>
    private int EndOfLine(int first, out float lineCross)
    {
        lineCross = -1;
        int line = -1, i = first;
        for (; i < _children.Count; i++)
        {
            if (!TakesPart(_children[i])) continue;
            ref LayoutState state = ref _children[i].LayoutState;
            if (line < 0) line = state.Line;
            else if (line != state.Line) break;
            lineCross = MathF.Max(MathF.Max(lineCross, 0), state.Cross + state.CrossStart + state.CrossEnd);
        }
        return i;
    }

    private (float Start, float Between, float Stretch) SpreadLines(float free, int lines) =>
        _element.Computed.layout.alignContent switch
        {
            _ when lines == 0 => default,
            Align.Center => (free / 2, 0, 0),
            Align.FlexEnd => (free, 0, 0),
            Align.Stretch => (0, 0, MathF.Max(0, free) / lines),
            Align.SpaceBetween when free > 0 && lines > 1 => (0, free / (lines - 1), 0),
            Align.SpaceAround when free > 0 => (free / lines / 2, free / lines, 0),
            _ => default,
        };

    private void ArrangeLine(int first, int end, float lineStart, float lineCross)
    {
        float used = 0;
        int count = 0, autoMargins = 0;
        for (int i = first; i < end; i++)
        {
            if (!TakesPart(_children[i])) continue;
            ref LayoutState state = ref _children[i].LayoutState;
            used += state.Main + state.MainStart + state.MainEnd;
            count++;
            (Length start, Length stop) = MainMargins(_children[i]);
            autoMargins += (start.IsAuto ? 1 : 0) + (stop.IsAuto ? 1 : 0);
        }
        float free = _main.Size - used;
        float autoMargin = autoMargins > 0 ? MathF.Max(0, free) / autoMargins : 0;
        (float position, float between) = autoMargins > 0 ? (0, 0) : SpreadChildren(free, count);
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            (Length start, Length stop) = MainMargins(child);
            position += state.MainStart + (start.IsAuto ? autoMargin : 0);
            Place(child, position, lineStart, lineCross);
            position += state.Main + state.MainEnd + (stop.IsAuto ? autoMargin : 0) + between;
        }
    }

    private (float Start, float Between) SpreadChildren(float free, int count) =>
        _element.Computed.layout.justifyContent switch
        {
            Justify.Center => (free / 2, 0),
            Justify.FlexEnd => (free, 0),
            Justify.SpaceBetween when free > 0 && count > 1 => (0, free / (count - 1)),
            Justify.SpaceAround when free > 0 => (free / count / 2, free / count),
            Justify.SpaceEvenly when free > 0 => (free / (count + 1), free / (count + 1)),
            _ => (0, 0),
        };

    private void Place(VisualElement child, float main, float lineStart, float lineCross)
    {
        ref LayoutState state = ref child.LayoutState;
        if (_wraps && Stretches(child))
        {
            state.Cross = Clamp(lineCross - state.CrossStart - state.CrossEnd, state.MinCross, state.MaxCross);
        }
        float free = lineCross - state.Cross - state.CrossStart - state.CrossEnd;
        float cross = lineStart + state.CrossStart + CrossOffset(child, free);
        if (_isReversed) main = _main.Size - main - state.Main;
        if (_wrapsUpwards) cross = _cross.Size - cross - state.Cross;
        Rect rect = _isRow
            ? new(_edges.Left + main, _edges.Top + cross, state.Main, state.Cross)
            : new(_edges.Left + cross, _edges.Top + main, state.Cross, state.Main);
        child.SetLayoutRect(rect);
        FlexLayout.Arrange(child, rect.size);
    }

    private float CrossOffset(VisualElement child, float free)
    {
        ref readonly LayoutStyle style = ref child.Computed.layout;
        (Length start, Length end) =
            _isRow ? (style.marginTop, style.marginBottom) : (style.marginLeft, style.marginRight);
        if (start.IsAuto || end.IsAuto)
        {
            float room = MathF.Max(0, free);
            return !start.IsAuto ? 0 : end.IsAuto ? room / 2 : room;
        }
        return AlignOf(child) switch { Align.Center => free / 2, Align.FlexEnd => free, _ => 0 };
    }

    private (Length Start, Length End) MainMargins(VisualElement child)
    {
        ref readonly LayoutStyle style = ref child.Computed.layout;
        (Length start, Length end) =
            _isRow ? (style.marginLeft, style.marginRight) : (style.marginTop, style.marginBottom);
        return _isReversed ? (end, start) : (start, end);
    }

    private Align AlignOf(VisualElement child)
    {
        Align own = child.Computed.layout.alignSelf;
        return own == Align.Auto ? _element.Computed.layout.alignItems : own;
    }

    private bool Stretches(VisualElement child)
    {
        if (AlignOf(child) is not (Align.Stretch or Align.Auto)) return false;
        ref readonly LayoutStyle style = ref child.Computed.layout;
        return _isRow
            ? style.height.IsAuto && !style.marginTop.IsAuto && !style.marginBottom.IsAuto
            : style.width.IsAuto && !style.marginLeft.IsAuto && !style.marginRight.IsAuto;
    }

    internal static float ResolveMaximum(Length maximum, float whole)
    {
        float resolved = maximum.Resolve(whole);
        return float.IsNaN(resolved) ? float.PositiveInfinity : resolved;
    }

    // The minimum wins; NaN stays.
    internal static float Clamp(float value, float minimum, float maximum) =>
        value > maximum ? MathF.Max(maximum, minimum) : value < minimum ? minimum : value;
}
