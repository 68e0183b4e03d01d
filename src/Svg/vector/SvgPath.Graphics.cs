using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

// To the graphics library's paths and back, and what that library does with areas.
public sealed partial class SvgPath
{
    /// <summary>Subpaths of fewer than two points draw nothing. Null without a list.</summary>
    [return: NotNullIfNotNull(nameof(paths))]
    public static SKPath? GetGraphicsPath(List<SvgBezierPath>? paths, SKPathFillType fillType)
    {
        if (paths == null) return null;
        using var builder = new SKPathBuilder();
        foreach (SvgBezierPath path in paths)
        {
            if (path.points is not { Count: >= 2 } points) continue;
            builder.MoveTo(points[0].Point);
            for (int i = 1; i < points.Count; i++) AddSegment(builder, points[i - 1], points[i]);
            if (!path.closed) continue;
            AddSegment(builder, points[^1], points[0]);
            builder.Close();
        }
        builder.FillType = fillType;
        return builder.Detach();
    }

    public SKPath? GetGraphicsPath() => GetGraphicsPath(paths, FillType);

    private SKPathFillType FillType => fillRule == "evenodd" ? SKPathFillType.EvenOdd : SKPathFillType.Winding;

    /// <param name="isStroke">The path consists of thin bands, which become the lines in their middle.</param>
    public void RestoreFromGraphicsPath(SKPath? path, bool isStroke = false)
    {
        if (path == null)
        {
            paths = null;
            return;
        }
        paths = ReadSubpaths(path);
        fillRule = path.FillType is SKPathFillType.EvenOdd or SKPathFillType.InverseEvenOdd ? "evenodd" : "nonzero";
        if (isStroke) paths.ForEach(band => band.RemoveDuplicateSegmentForStroke());
    }

    /// <summary>Maps the points and the gradient, but not the width of the stroke.</summary>
    public void TransformPath(SvgMatrix transform)
    {
        foreach (SvgBezierPath path in paths ?? []) TransformPoints(path, transform);
        gradient?.Transform(transform);
    }

    public void TransformSelection(SvgMatrix matrix)
    {
        if (AllSelected)
        {
            TransformPath(matrix);
            return;
        }
        foreach (SvgBezierPath path in paths.Where(path => path.Selected)) TransformPoints(path, matrix);
    }

    /// <summary>False, and nothing changes, in the rare case that the areas can't be joined.</summary>
    public bool Unite(List<SvgBezierPath> paths) => Combine(paths, SKPathOp.Union);
    public bool Unite(SvgBezierPath other) => Unite([other]);
    public void Intersect(List<SvgBezierPath> paths) => Combine(paths, SKPathOp.Intersect);
    public void Intersect(SvgBezierPath other) => Intersect([other]);
    public void Exclude(List<SvgBezierPath> paths) => Combine(paths, SKPathOp.Xor);
    public void Exclude(SvgBezierPath other) => Exclude([other]);

    /// <summary>A line without fill is cut into pieces; a path that shows nothing stays as it is.</summary>
    public void Subtract(List<SvgBezierPath> paths)
    {
        if (hasFill) Combine(paths, SKPathOp.Difference);
        else if (hasStroke && this.paths != null)
        {
            using SKPath area = GetGraphicsPath(paths, SKPathFillType.EvenOdd);
            this.paths = [.. this.paths.SelectMany(line => line.CutBy(area))];
        }
    }

    public void Subtract(SvgBezierPath other) => Subtract([other]);

    private bool Combine(List<SvgBezierPath> others, SKPathOp operation)
    {
        using SKPath operand = GetGraphicsPath(others, SKPathFillType.EvenOdd);
        if (operation == SKPathOp.Difference && !Intersect(operand, false)) return true; // what the eraser missed keeps its points

        // Holes and islands away from the operand stay as they are, which saves most of the time in a large scribble.
        bool keepsFarParts = fillRule == "evenodd" && operation != SKPathOp.Intersect;
        SKRect reach = operand.Bounds;
        ILookup<bool, SvgBezierPath> isFar =
            (paths ?? []).ToLookup(path => keepsFarParts && path.CalcBoundingRect()?.IntersectsWithInclusive(reach) == false);
        using SKPath near = GetGraphicsPath([.. isFar[false]], FillType);
        using SKPath? result = AreaOperations.Combine(near, operand, operation);
        if (result == null) return false;
        paths = [.. ReadSubpaths(result), .. isFar[true]];
        fillRule = "evenodd";
        return true;
    }

    // A straight segment goes in as a line: the library draws and cuts lines much faster, and more surely.
    private static void AddSegment(SKPathBuilder builder, SvgBezierPoint from, SvgBezierPoint to)
    {
        if (from.handle2.IsZero() && to.handle1.IsZero()) builder.LineTo(to.Point);
        else builder.CubicTo(from.Handle2, to.Handle1, to.Point);
    }

    private static void TransformPoints(SvgBezierPath path, SvgMatrix matrix)
    {
        foreach (SvgBezierPoint point in path.points ?? []) point.Transform(matrix);
    }

    public static List<SvgBezierPath> ReadSubpaths(SKPath path)
    {
        var result = new List<SvgBezierPath>();
        SvgBezierPath? current = null;
        using SKPath.RawIterator iterator = path.CreateRawIterator();
        var p = new SKPoint[4];
        for (SKPathVerb verb = iterator.Next(p); verb != SKPathVerb.Done; verb = iterator.Next(p))
        {
            if (verb == SKPathVerb.Move)
            {
                result.Add(current = new SvgBezierPath());
                current.Begin(p[0].X, p[0].Y);
                continue;
            }
            if (current == null) continue;
            switch (verb)
            {
                case SKPathVerb.Line: current.LineTo(p[1].X, p[1].Y); break;
                case SKPathVerb.Quad: AddQuadratic(current, p[1], p[2]); break;
                case SKPathVerb.Conic:
                    SKPoint[] quads = SKPath.ConvertConicToQuads(p[0], p[1], p[2], iterator.ConicWeight(), 1);
                    for (int i = 1; i + 1 < quads.Length; i += 2) AddQuadratic(current, quads[i], quads[i + 1]);
                    break;
                case SKPathVerb.Cubic: current.CubicTo(p[1].X, p[1].Y, p[2].X, p[2].Y, p[3].X, p[3].Y); break;
                case SKPathVerb.Close: Close(current); break;
            }
        }
        return result;
    }

    // The cubic curve that is exactly this quadratic one.
    private static void AddQuadratic(SvgBezierPath path, SKPoint control, SKPoint end)
    {
        Vector2 from = path.LastPoint, c = control.ToVector2(), to = end.ToVector2();
        Vector2 c1 = Vector2.Lerp(from, c, 2f / 3), c2 = Vector2.Lerp(to, c, 2f / 3);
        path.CubicTo(c1.X, c1.Y, c2.X, c2.Y, to.X, to.Y);
    }

    // A path that came back to its start would have that point twice, and once more each time it is saved and opened.
    private static void Close(SvgBezierPath path)
    {
        path.Close();
        if (path.points is not { Count: > 2 } points || !(points[0].point - points[^1].point).IsZero()) return;
        points[0].handle1 = points[^1].handle1;
        points.RemoveAt(points.Count - 1);
    }
}
