namespace Tessary.VM;

/// <summary>
/// Looks for a colour among what the stage shows around a drawable. Layers are blended one by one, front-most first,
/// each within its own box only: most points are settled by the first. The colours are those of
/// <see cref="RenderHelper.sampleColor3b"/>.
/// </summary>
internal sealed class ColorTouching
{
    private struct Blend
    {
        public int Red, Green, Blue;

        /// <summary>How much of what lies behind still shows; 0 once the point is settled.</summary>
        public float Rest;
    }

    private Blend[] _points = [];
    private int _left, _right, _bottom, _top;
    private int _open; // points that are not settled

    /// <param name="mask">When not 0, only the drawable's own pixels of this colour count.</param>
    public bool Find(Drawable drawable, ReadOnlySpan<IntersectionInfo> candidates, uint colour, uint mask)
    {
        var box = candidates[0].intersection;
        foreach (ref readonly var candidate in candidates[1..]) box = Rectangle.union(box, candidate.intersection);
        (_left, _right, _bottom, _top) = ToPoints(box);
        TakeOwnPoints(drawable, mask);
        foreach (ref readonly var candidate in candidates)
        {
            if (_open == 0) return false;
            if (Blends(candidate, colour)) return true;
        }
        // Behind everything the stage is white.
        foreach (ref var point in _points.AsSpan(0, (_right - _left + 1) * (_top - _bottom + 1)))
            if (point.Rest > 0 && Matches(point, colour)) return true;
        return false;
    }

    private void TakeOwnPoints(Drawable drawable, uint mask)
    {
        int count = (_right - _left + 1) * (_top - _bottom + 1);
        if (_points.Length < count) _points = new Blend[count];
        _points.AsSpan(0, count).Clear();
        _open = 0;
        var own = new CostumeRow(drawable, toTheEdge: true);
        for (int y = _bottom; y <= _top; y++)
        {
            var row = _points.AsSpan((y - _bottom) * (_right - _left + 1), _right - _left + 1);
            int first = _left, last = _right;
            if (mask == 0) own.MoveTo(y, ref first, ref last);
            for (int x = first; x <= last; x++)
            {
                bool isOwn = mask == 0
                    ? own.IsOpaque(x)
                    : Color.maskMatches(Drawable.sampleColor4b(x, y, drawable, ~EffectsInfos._ghostMask), mask);
                if (!isOwn) continue;
                row[x - _left].Rest = 1;
                _open++;
            }
        }
    }

    /// <summary>True when a point that this layer settles has the colour.</summary>
    private bool Blends(in IntersectionInfo layer, uint colour)
    {
        var (left, right, bottom, top) = ToPoints(layer.intersection);
        // The box runs through the middle of the outermost pixels.
        var costume = new CostumeRow(layer.drawable, toTheEdge: false);
        for (int y = Math.Max(bottom - 1, _bottom); y <= Math.Min(top + 1, _top); y++)
        {
            var row = _points.AsSpan((y - _bottom) * (_right - _left + 1), _right - _left + 1);
            int first = Math.Max(left - 1, _left), last = Math.Min(right + 1, _right);
            costume.MoveTo(y, ref first, ref last);
            for (int x = first; x <= last; x++)
            {
                ref var point = ref row[x - _left];
                if (point.Rest == 0) continue;
                uint sample = costume.ColourAt(x);
                if (sample >> 24 == 255 && point.Rest == 1)
                {
                    // Most points show one opaque colour.
                    if (Color.colorMatches(sample, colour)) return true;
                    point.Rest = 0;
                    _open--;
                    continue;
                }
                if (Color.Alpha(sample) < RenderHelper.WeakestAlpha) continue;
                point.Red += (int)(point.Rest * Color.Red(sample));
                point.Green += (int)(point.Rest * Color.Green(sample));
                point.Blue += (int)(point.Rest * Color.Blue(sample));
                point.Rest *= 1 - Color.Alpha(sample) / 255f;
                if (point.Rest > 0) continue;
                if (Matches(point, colour)) return true;
                _open--;
            }
        }
        return false;
    }

    private static bool Matches(in Blend point, uint colour)
    {
        int white = (int)(point.Rest * 255);
        return Color.colorMatches(Color.Pack(point.Red + white, point.Green + white, point.Blue + white, 0), colour);
    }

    private static (int left, int right, int bottom, int top) ToPoints(Rectangle box)
    {
        box.snapToInt();
        return ((int)box.left, (int)box.right, (int)box.bottom, (int)box.top);
    }
}
