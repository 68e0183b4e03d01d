/*
 * Records path calls compactly and plays them back. Each call goes through Add, which appends one
 * byte to the commands and the numbers to the coordinates; EnumeratePath walks both arrays
 * together and makes the same calls on a handler. How many numbers belong to a command is not
 * stored, so the recording methods and EnumeratePath must agree on it.
 */
namespace Tessary.SvgEngine;

public sealed partial class SVGBase
{
    public interface IPathInterface
    {
        void MoveTo(float x, float y);
        void LineTo(float x, float y);
        void CubicTo(float x1, float y1, float x2, float y2, float x3, float y3);
        void QuadTo(float x1, float y1, float x2, float y2);
        void ArcTo(float rx, float ry, float xAxisRotation, bool largeArcFlag, bool sweepFlag, float x, float y);
        void Close();
    }

    /// <summary>Path data as a list of commands and a list of their coordinates, all absolute.</summary>
    public sealed class PathDefinition : IPathInterface
    {
        /// <summary>
        /// An arc takes up 4 to 7, because its flags are added to the command. A new command
        /// therefore needs a value above 8, and its own case in EnumeratePath.
        /// </summary>
        private const byte MOVETO = 0, LINETO = 1, CUBICTO = 2, QUADTO = 3, ARCTO = 4, CLOSE = 8;

        /// <summary>
        /// Only the first commandsLength entries count, and likewise for coords; the rest is spare
        /// room.
        /// </summary>
        public byte[] commands = new byte[8];
        public int commandsLength;
        public float[] coords = new float[16];
        public int coordsLength;

        public bool IsEmpty() => commandsLength == 0;

        public void MoveTo(float x, float y) => Add(MOVETO, [x, y]);

        public void LineTo(float x, float y) => Add(LINETO, [x, y]);

        public void CubicTo(float x1, float y1, float x2, float y2, float x3, float y3) =>
            Add(CUBICTO, [x1, y1, x2, y2, x3, y3]);

        public void QuadTo(float x1, float y1, float x2, float y2) => Add(QUADTO, [x1, y1, x2, y2]);

        // The two flags travel in the low bits of the command.
        public void ArcTo(float rx, float ry, float xAxisRotation, bool largeArcFlag, bool sweepFlag, float x, float y) =>
            Add((byte)(ARCTO + (largeArcFlag ? 2 : 0) + (sweepFlag ? 1 : 0)), [rx, ry, xAxisRotation, x, y]);

        public void Close() => Add(CLOSE, []);

        /// <summary>Replays the commands in order.</summary>
        public void EnumeratePath(IPathInterface handler)
        {
            // The next unread coordinate. For a move, a cubic and a close it goes 0, 2, 8 and
            // stays at 8.
            int at = 0;
            for (int i = 0; i < commandsLength; i++)
            {
                float[] c = coords;
                byte command = commands[i];
                switch (command)
                {
                    case MOVETO: handler.MoveTo(c[at], c[at + 1]); at += 2; break;
                    case LINETO: handler.LineTo(c[at], c[at + 1]); at += 2; break;
                    case CUBICTO: handler.CubicTo(c[at], c[at + 1], c[at + 2], c[at + 3], c[at + 4], c[at + 5]); at += 6; break;
                    case QUADTO: handler.QuadTo(c[at], c[at + 1], c[at + 2], c[at + 3]); at += 4; break;
                    case CLOSE: handler.Close(); break;
                    // Receives the arcs, 4 to 7. Command 6 is 4 + 2: the large arc flag is set and
                    // the sweep flag is not.
                    default:
                        handler.ArcTo(c[at], c[at + 1], c[at + 2], (command & 2) != 0, (command & 1) != 0, c[at + 3], c[at + 4]);
                        at += 5;
                        break;
                }
            }
        }

        private void Add(byte command, ReadOnlySpan<float> values)
        {
            if (commandsLength == commands.Length) Array.Resize(ref commands, commands.Length * 2);
            commands[commandsLength++] = command;
            // Doubling once is enough: there is room for at least 16 numbers and a command brings
            // at most 6. With 14 in use, a cubic needs 20 and gets 32.
            if (coordsLength + values.Length > coords.Length) Array.Resize(ref coords, coords.Length * 2);
            values.CopyTo(coords.AsSpan(coordsLength));
            coordsLength += values.Length;
        }
    }
}
