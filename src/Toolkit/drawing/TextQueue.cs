using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// Texts that wait until the shapes around them are drawn: changing between shapes and glyphs all the time costs most
/// of a frame. Before something covers a waiting text, all of them are drawn.
/// </summary>
internal sealed class TextQueue
{
    private const int CellSize = 64; // panel units

    private readonly List<Waiting> _texts = [];
    private readonly List<Link> _links = [];
    private int[] _cells = []; // first link of each cell plus one
    private int _columns, _rows;

    public bool IsEmpty => _texts.Count == 0;

    public void Resize(Vector2 panelSize)
    {
        _columns = Math.Max(1, (int)MathF.Ceiling(panelSize.X / CellSize));
        _rows = Math.Max(1, (int)MathF.Ceiling(panelSize.Y / CellSize));
        if (_cells.Length != _columns * _rows) _cells = new int[_columns * _rows];
    }

    /// <param name="matrix">From the coordinates of <paramref name="origin"/> to the panel's.</param>
    /// <param name="bounds">What the text covers in the panel.</param>
    public void Add(VisualElement element, Vector2 origin, in Matrix3x2 matrix, in Rect bounds)
    {
        _texts.Add(new(element, origin, matrix, bounds));
        Cells cells = CellsOf(bounds);
        for (int row = cells.Top; row <= cells.Bottom; row++)
        {
            for (int column = cells.Left; column <= cells.Right; column++)
            {
                ref int first = ref _cells[row * _columns + column];
                _links.Add(new(_texts.Count - 1, first));
                first = _links.Count;
            }
        }
    }

    public bool IsCoveredBy(in Rect bounds)
    {
        if (_texts.Count == 0) return false;
        Cells cells = CellsOf(bounds);
        for (int row = cells.Top; row <= cells.Bottom; row++)
        {
            for (int column = cells.Left; column <= cells.Right; column++)
            {
                for (int link = _cells[row * _columns + column]; link > 0; link = _links[link - 1].Next)
                {
                    if (_texts[_links[link - 1].Text].Bounds.Overlaps(bounds)) return true;
                }
            }
        }
        return false;
    }

    /// <param name="panelMatrix">From the panel's coordinates to the canvas's pixels.</param>
    public void Draw(SKCanvas canvas, in Matrix3x2 panelMatrix)
    {
        if (_texts.Count == 0) return;
        canvas.Save();
        Matrix3x2 current = default;
        foreach (Waiting text in _texts)
        {
            if (text.Matrix != current)
            {
                current = text.Matrix;
                canvas.SetMatrix((current * panelMatrix).ToSkia());
            }
            text.Element.DrawText(canvas, text.Origin);
        }
        canvas.Restore();
        _texts.Clear();
        _links.Clear();
        Array.Clear(_cells);
    }

    private Cells CellsOf(in Rect bounds) => new(
        Cell(bounds.x, _columns), Cell(bounds.y, _rows), Cell(bounds.xMax, _columns), Cell(bounds.yMax, _rows));

    private static int Cell(float place, int count) => Math.Clamp((int)(place / CellSize), 0, count - 1);

    private readonly record struct Waiting(VisualElement Element, Vector2 Origin, Matrix3x2 Matrix, Rect Bounds);

    private readonly record struct Link(int Text, int Next);

    private readonly record struct Cells(int Left, int Top, int Right, int Bottom);
}
