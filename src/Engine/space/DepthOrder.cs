using System.Numerics;

namespace Engine;

/// <summary>
/// Orders convex bodies so that each is drawn after all that it hides. Distances can't decide that: a flower stands on a tile whose
/// middle is nearer. A plane between two bodies can: the one on the viewer's side is in front.
/// </summary>
internal sealed class DepthOrder
{
    private const float Touch = 0.012f; // bodies that reach no further into each other only touch

    private readonly List<List<int>> _behind = [];
    private readonly List<bool> _isTaken = [];
    private readonly List<Solid> _ordered = [];

    [Flags]
    private enum Front { Unknown = 0, First = 1, Second = 2, Neither = First | Second }

    /// <summary>From far to near. The list is reused by the next call.</summary>
    public List<Solid> Of(List<Solid> solids, Vector3 eye)
    {
        solids.Sort(static (a, b) => a.Area.Left.CompareTo(b.Area.Left));
        _isTaken.Clear();
        _ordered.Clear();
        for (int i = 0; i < solids.Count; i++)
        {
            if (i == _behind.Count) _behind.Add([]);
            _behind[i].Clear();
            _isTaken.Add(false);
        }

        for (int i = 0; i < solids.Count; i++)
        {
            for (int j = i + 1; j < solids.Count && solids[j].Area.Left < solids[i].Area.Right; j++)
            {
                if (!solids[i].Area.IntersectsWith(solids[j].Area)) continue;
                Front front = Compare(solids[i], solids[j], eye);
                if (front == Front.First) _behind[i].Add(j);
                if (front == Front.Second) _behind[j].Add(i);
            }
        }

        for (int i = 0; i < solids.Count; i++) Take(solids, i);
        return _ordered;
    }

    private void Take(List<Solid> solids, int index)
    {
        if (_isTaken[index]) return;
        _isTaken[index] = true;
        foreach (int hidden in _behind[index]) Take(solids, hidden);
        _ordered.Add(solids[index]);
    }

    /// <summary>Where two planes disagree, neither body can hide the other.</summary>
    private static Front Compare(Solid first, Solid second, Vector3 eye)
    {
        Box3D a = first.Bounds, b = second.Bounds;
        var front = Front.Unknown;
        for (int axis = 0; axis < 3; axis++)
        {
            if (a.Max[axis] <= b.Min[axis] + Touch) front |= eye[axis] < a.Max[axis] ? Front.First : Front.Second;
            if (b.Max[axis] <= a.Min[axis] + Touch) front |= eye[axis] < b.Max[axis] ? Front.Second : Front.First;
        }
        if (front != Front.Unknown) return front;

        // Bodies that reach into each other, as an arm into a shoulder, are parted by the face that they pass least.
        (float Gap, Front Front) best = (float.MinValue, Front.Unknown);
        front = PartByFaces(first, second, eye, Front.First, ref best) | PartByFaces(second, first, eye, Front.Second, ref best);
        return front != Front.Unknown ? front : best.Front;
    }

    private static Front PartByFaces(Solid body, Solid other, Vector3 eye, Front own, ref (float Gap, Front Front) best)
    {
        var front = Front.Unknown;
        foreach (var plane in body.Planes)
        {
            float gap = float.MaxValue, useless = MathF.Min(best.Gap, 0);
            foreach (var point in other.Points)
            {
                gap = MathF.Min(gap, Plane.DotCoordinate(plane, point));
                if (gap < useless) break;
            }

            Front nearer = Plane.DotCoordinate(plane, eye) < 0 ? own : Front.Neither ^ own;
            if (gap >= 0) front |= nearer;
            if (gap > best.Gap) best = (gap, nearer);
        }
        return front;
    }
}
