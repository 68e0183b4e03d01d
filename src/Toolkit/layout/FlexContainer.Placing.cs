/*
 * Turns the sizes of the children into rectangles. Arrange sizes them for the final room, spreads
 * the lines across, and walks from line to line with EndOfLine; ArrangeLine spreads one line's
 * children along the main axis and Place aligns each across, stores its rectangle and goes on into
 * its content. Positions are counted from the start of the inner room as if nothing were reversed,
 * and Place mirrors them at the end.
 */
using System.Numerics;

namespace Toolkit;

// Where the sized children lie.
internal readonly ref partial struct FlexContainer
{
    public void Arrange()
    {
        // Sizing runs again here because the working values in the children may stem from an
        // earlier measuring with another room. Everything below reads them.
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

    private int LineCount()
    {
        // Line numbers only rise in child order, so the last child that takes part holds the
        // highest.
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
            // Skipped children don't end a line; they fall into whichever range surrounds them.
            if (!TakesPart(_children[i])) continue;
            ref LayoutState state = ref _children[i].LayoutState;
            if (line < 0) line = state.Line;
            else if (line != state.Line) break;
            // The inner maximum with 0 lifts the extent from -1 as soon as one child takes part,
            // even if negative margins make that child's extent negative.
            lineCross = MathF.Max(MathF.Max(lineCross, 0), state.Cross + state.CrossStart + state.CrossEnd);
        }
        return i;
    }

    /// <summary>
    /// With 60 free and 3 lines, SpaceBetween leaves gaps of 30, SpaceAround starts at 10 with gaps
    /// of 20, and Stretch adds 20 to each line. The case for no lines must stay first, as it guards
    /// the divisions. Center and FlexEnd accept negative room, so lines that are too tall stick out
    /// at the start.
    /// </summary>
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
        // Auto margins take the spare room before justifyContent sees it. If the line is too long
        // they get 0 and the children begin at the start.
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

    /// <summary>
    /// With 60 free and 3 children, SpaceEvenly gives 15 before the first and between all,
    /// SpaceAround 10 and 20, SpaceBetween 0 and 30. Where the spreading cases lack room, children
    /// pack at the start.
    /// </summary>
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
        // In a wrapping container a line's extent is known only after all its children were sized,
        // so stretching waits until here. Without wrapping, FinishLine has done it already.
        if (_wraps && Stretches(child))
        {
            state.Cross = Clamp(lineCross - state.CrossStart - state.CrossEnd, state.MinCross, state.MaxCross);
        }
        float free = lineCross - state.Cross - state.CrossStart - state.CrossEnd;
        float cross = lineStart + state.CrossStart + CrossOffset(child, free);
        // Mirrors the near edge: at 10 with a size of 30 in a room of 100, the child moves to 60.
        // Both mirrorings need the final sizes, so they come after the stretching.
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
        // Auto margins override alignment. With 40 free, two of them centre the child at 20 and a
        // start margin alone pushes it to 40; a child that is too large stays at 0.
        if (start.IsAuto) return MathF.Max(0, end.IsAuto ? free / 2 : free);
        if (end.IsAuto) return 0;
        return AlignOf(child) switch { Align.Center => free / 2, Align.FlexEnd => free, _ => 0 };
    }

    private (Length Start, Length End) MainMargins(VisualElement child)
    {
        ref readonly LayoutStyle style = ref child.Computed.layout;
        (Length start, Length end) =
            _isRow ? (style.marginLeft, style.marginRight) : (style.marginTop, style.marginBottom);
        // A reversed line is filled from its far end, so the auto margin met first is the right or
        // bottom one.
        return _isReversed ? (end, start) : (start, end);
    }

    private Align AlignOf(VisualElement child)
    {
        Align own = child.Computed.layout.alignSelf;
        return own == Align.Auto ? _element.Computed.layout.alignItems : own;
    }

    private bool Stretches(VisualElement child)
    {
        // Auto is left over here only when alignItems is Auto itself, and then counts as Stretch.
        // A given size or an auto margin across prevents stretching.
        if (AlignOf(child) is not (Align.Stretch or Align.Auto)) return false;
        ref readonly LayoutStyle style = ref child.Computed.layout;
        return _isRow
            ? style.height.IsAuto && !style.marginTop.IsAuto && !style.marginBottom.IsAuto
            : style.width.IsAuto && !style.marginLeft.IsAuto && !style.marginRight.IsAuto;
    }
}
