using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

internal sealed partial class BlobTool
{
    /// <summary>
    /// Gathers a stroke. While the pointer is held it is a wide line with round ends, which is quick to draw however long it
    /// grows; the area that the line covers is worked out once, at the release.
    /// </summary>
    public sealed class SegmentBrushHelper
    {
        private const float MinDistance = 2;
        private const float Jitter = 0.9f; // points this near to the straight way are left out; a mouse moves in whole pixels

        private readonly List<Vector2> _way = [];
        private SvgBezierPath _line = new();

        /// <summary>The node that shows the stroke while it grows.</summary>
        public SvgNode OnSegmentMouseDown(Vector2 pos, float zoomScale, uint brushColor, float brushSize)
        {
            _way.Clear();
            _way.Add(pos);
            _line = SvgBezierPath.MakeLine(pos, pos);
            return new() { graph = RoundLine(_line, brushColor, brushSize) };
        }

        /// <summary>False when the step is too small to count.</summary>
        public bool OnSegmentMouseDrag(Vector2 pos, uint brushColor, float brushSize)
        {
            if (_way.Count == 0 || Vector2.Distance(pos, _way[^1]) < MinDistance) return false;
            _way.Add(pos);
            _line.LineTo(pos.X, pos.Y);
            return true;
        }

        /// <summary>The area that was painted.</summary>
        public SvgPath OnSegmentMouseUp(Vector2 pos, uint brushColor, float brushSize)
        {
            SvgPath finalPath = SVGUtility.MakeCircle(_way[0], brushSize / 2, brushColor, Color32Utils.Clear, 0);
            finalPath.fillRule = "evenodd";
            if (_way.Count == 1) return finalPath;

            List<Vector2> corners = [_way[0]];
            AddCorners(corners, 0, _way.Count - 1);
            SvgPath line = RoundLine(Smooth(corners), brushColor, brushSize);
            using SKPaint pen = line.MakePen();
            using SKPath? middle = line.GetGraphicsPath(), outline = pen.GetFillPath(middle);
            using SKPath? area = outline == null ? null : AreaOperations.Simplify(outline);
            if (area != null) finalPath.RestoreFromGraphicsPath(area);
            else
            {
                // Slower, but a piece that fails is only a piece.
                for (int i = 1; i < corners.Count; i++) finalPath.Unite(SvgBezierPath.MakeStroke(corners[i - 1], corners[i], brushSize));
            }

            return finalPath;
        }

        private static SvgPath RoundLine(SvgBezierPath line, uint color, float width)
        {
            var path = new SvgPath { paths = [line], strokeLineCap = "round", strokeLineJoin = "round" };
            path.Stroke(color, width);
            return path;
        }

        // A bend that the pointer reported as a few short steps becomes a bend again. Sharp corners and long runs stay.
        private static SvgBezierPath Smooth(List<Vector2> corners)
        {
            const float longestStep = 60, gentleTurn = 0.5f; // the cosine of 60°
            SvgBezierPath line = SvgBezierPath.MakePolyline([.. corners]);
            foreach (var (i, point) in (line.points ?? []).Index().Skip(1).SkipLast(1))
            {
                Vector2 arriving = corners[i] - corners[i - 1], leaving = corners[i + 1] - corners[i];
                float before = arriving.Length(), after = leaving.Length();
                if (Math.Max(before, after) > longestStep || Vector2.Dot(arriving.Unit(), leaving.Unit()) < gentleTurn) continue;
                Vector2 direction = (arriving.Unit() * after + leaving.Unit() * before).Unit();
                (point.handle1, point.handle2) = (-direction * before / 3, direction * after / 3);
            }

            return line;
        }

        // Adds the points after the first that shape the way, up to the last.
        private void AddCorners(List<Vector2> corners, int first, int last)
        {
            Vector2 start = _way[first], chord = _way[last] - start;
            (int furthest, float most) = (-1, Jitter);
            for (int i = first + 1; i < last; i++)
            {
                float along = chord.IsZero() ? 0 : Math.Clamp(Vector2.Dot(_way[i] - start, chord) / chord.LengthSquared(), 0, 1);
                float distance = Vector2.Distance(_way[i], start + chord * along);
                if (distance > most) (furthest, most) = (i, distance);
            }

            if (furthest < 0)
            {
                corners.Add(_way[last]);
                return;
            }

            AddCorners(corners, first, furthest);
            AddCorners(corners, furthest, last);
        }
    }
}
