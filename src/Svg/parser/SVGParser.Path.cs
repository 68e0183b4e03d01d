/*
 * Parses SVG path data into a PathDefinition whose coordinates are absolute. PathReader.Read runs
 * the loop over command letters, ReadSegment reads the numbers of one segment and appends it, and
 * the MoveOn methods record where the pen ended up. Relative commands, smooth curves and closing
 * depend on that recorded state, so segments must be handled in order. A reader holds the scanner
 * and the state of a single parse, which is why parsePath creates a new one for each value.
 */
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGParser
{
    /// <summary>
    /// Reads path data into absolute commands. Never fails: a bad segment ends the path,
    /// and what came before it is drawn.
    /// </summary>
    public static PathDefinition parsePath(string value) => new PathReader(value).Read();

    private sealed class PathReader(string value)
    {
        private readonly TextScanner _scan = new(value);
        private readonly PathDefinition _path = new();
        private float _x, _y;               // the current point
        private float _controlX, _controlY; // the last control point, which S and T mirror
        private char _before;               // the kind of the last segment, in lower case
        private float _startX, _startY;     // where Z returns to

        public PathDefinition Read()
        {
            if (_scan.empty()) return _path;
            char command = (char)_scan.nextChar();
            // Path data has to start with a move; otherwise the result is an empty path.
            if (command is not ('M' or 'm')) return _path;
            while (true)
            {
                _scan.skipWhitespace();
                // An unknown command letter ends the path without a log entry, while bad numbers
                // are logged.
                if (!char.IsAsciiLetter(command) || !"mlhvcsqtaz".Contains(char.ToLowerInvariant(command))) return _path;
                if (!ReadSegment(command))
                {
                    SvgLog.Error($"Bad path coords for {command} path segment");
                    return _path;
                }
                // Set after the segment is read, because S and T need the kind of the segment
                // before them, and before M turns into L, so it holds 'm' after a move.
                _before = char.ToLowerInvariant(command);
                if (command is 'M' or 'm') command = command == 'M' ? 'L' : 'l'; // further pairs are lines

                _scan.skipCommaWhitespace();
                if (_scan.empty()) return _path;
                // Without a new letter the last command repeats: "L1 1 2 2" draws two lines.
                if (_scan.hasLetter()) command = (char)_scan.nextChar();
                else if (command is 'Z' or 'z')
                {
                    // Close reads no numbers, so repeating it would never advance the scanner and
                    // the loop would not end.
                    SvgLog.Error($"Bad path coords for {command} path segment");
                    return _path;
                }
            }
        }

        /// <summary>
        /// Numbers are read before anything is appended, so false means that the path is unchanged.
        /// In "L10 10 20" the second pair is incomplete and the line to 10,10 stays.
        /// </summary>
        private bool ReadSegment(char command)
        {
            // On an empty path there is no point to be relative to, so an opening "m" counts as
            // absolute.
            bool isRelative = char.IsAsciiLetterLower(command) && !_path.IsEmpty();
            (float baseX, float baseY) = isRelative ? (_x, _y) : (0, 0);
            // Six is the most a segment reads through this buffer, for a cubic; the slices set how
            // many numbers the others take.
            Span<float> n = stackalloc float[6];
            switch (char.ToLowerInvariant(command))
            {
                case 'm':
                    if (!ReadPoints(n[..2], baseX, baseY)) return false;
                    _path.MoveTo(n[0], n[1]);
                    (_startX, _startY) = (n[0], n[1]);
                    MoveOn(n[0], n[1]);
                    return true;

                case 'l':
                    if (!ReadPoints(n[..2], baseX, baseY)) return false;
                    _path.LineTo(n[0], n[1]);
                    MoveOn(n[0], n[1]);
                    return true;

                case 'h':
                    if (!ReadPoints(n[..1], baseX, 0)) return false;
                    _path.LineTo(n[0], _y);
                    MoveOn(n[0], _y);
                    return true;

                case 'v':
                    // The single value has index 0, which takes the first base, so the y base is
                    // passed in the x position.
                    if (!ReadPoints(n[..1], baseY, 0)) return false;
                    _path.LineTo(_x, n[0]);
                    MoveOn(_x, n[0]);
                    return true;

                case 'c':
                    if (!ReadPoints(n, baseX, baseY)) return false;
                    _path.CubicTo(n[0], n[1], n[2], n[3], n[4], n[5]);
                    MoveOn(n[4], n[5], n[2], n[3]);
                    return true;

                // The second control point is what gets recorded for the next S. With the pen at
                // 10,10 and that point at 8,6, the mirrored handle is 12,14.
                case 's':
                    if (!ReadPoints(n[..4], baseX, baseY)) return false;
                    (float firstX, float firstY) = MirroredControl(_before is 'c' or 's');
                    _path.CubicTo(firstX, firstY, n[0], n[1], n[2], n[3]);
                    MoveOn(n[2], n[3], n[0], n[1]);
                    return true;

                case 'q':
                    if (!ReadPoints(n[..4], baseX, baseY)) return false;
                    _path.QuadTo(n[0], n[1], n[2], n[3]);
                    MoveOn(n[2], n[3], n[0], n[1]);
                    return true;

                case 't':
                    if (!ReadPoints(n[..2], baseX, baseY)) return false;
                    (float mirrorX, float mirrorY) = MirroredControl(_before is 'q' or 't');
                    _path.QuadTo(mirrorX, mirrorY, n[0], n[1]);
                    // The mirrored point is recorded although it isn't in the data, so that a run
                    // of T commands keeps mirroring.
                    MoveOn(n[0], n[1], mirrorX, mirrorY);
                    return true;

                case 'a':
                    return ReadArc(baseX, baseY);

                // Only Z gets here, since Read has checked the letter. The pen returns to the
                // start of the subpath, from which a following relative command counts.
                default:
                    _path.Close();
                    MoveOn(_startX, _startY);
                    return true;
            }
        }

        // Only a curve of the same kind is continued; after anything else the curve starts without a handle.
        private (float X, float Y) MirroredControl(bool continues) =>
            continues ? (2 * _x - _controlX, 2 * _y - _controlY) : (_x, _y);

        /// <summary>
        /// Each checked read is given the value before it, so a failure carries through to y and
        /// the one NaN test covers all seven values. Adding the base keeps NaN as NaN. Negative
        /// radii are refused as well.
        /// </summary>
        private bool ReadArc(float baseX, float baseY)
        {
            float rx = _scan.nextFloat();
            float ry = _scan.checkedNextFloat(rx);
            float rotation = _scan.checkedNextFloat(ry);
            bool? largeArc = _scan.checkedNextFlag(rotation);
            bool? sweep = _scan.checkedNextFlag(largeArc);
            float x = _scan.checkedNextFloat(sweep) + baseX;
            float y = _scan.checkedNextFloat(x) + baseY;
            if (float.IsNaN(y) || rx < 0 || ry < 0) return false;
            _path.ArcTo(rx, ry, rotation, largeArc == true, sweep == true, x, y);
            MoveOn(x, y);
            return true;
        }

        // Values alternate between x and y.
        private bool ReadPoints(Span<float> values, float baseX, float baseY)
        {
            for (int i = 0; i < values.Length; i++)
            {
                // A relative "l5 -3" with the pen at 10,10 yields 15 and 7. On failure the values
                // may be partly filled, and the callers don't use them.
                float number = i == 0 ? _scan.nextFloat() : _scan.possibleNextFloat();
                if (float.IsNaN(number)) return false;
                values[i] = number + (i % 2 == 0 ? baseX : baseY);
            }
            return true;
        }

        /// <summary>
        /// Leaves the control point stale, which does no harm because MirroredControl reads it only
        /// after a curve of the same kind.
        /// </summary>
        private void MoveOn(float x, float y) => (_x, _y) = (x, y);

        private void MoveOn(float x, float y, float controlX, float controlY) =>
            (_x, _y, _controlX, _controlY) = (x, y, controlX, controlY);
    }
}
