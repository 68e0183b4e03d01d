using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.SvgEngine;

/// <summary>
/// Where each piece of a text stands. Lines that stand under each other at even steps become one text of the model, as
/// the editor writes them; all others a text for each.
/// </summary>
internal sealed class DrawnText(SKRect bounds, SvgGradient? gradient)
{
    private const float SamePlace = 0.01f;

    internal readonly record struct Look(float Size, uint Colour, bool HasGradient, float Opacity);

    private sealed record Piece(string Text, float X, float Y, float End, Look Look);

    private readonly List<Piece> _pieces = [];

    public SKRect Bounds => bounds;

    public bool HasGradient => gradient != null;

    public void Add(string text, float x, float y, float width, Look look)
    {
        var piece = new Piece(text, x, y, x + width, look);
        // A piece that goes on where the last one ended belongs to the same line.
        if (text.Length > 0 && _pieces is [.., Piece last] && last.Text.Length > 0 && last.Look == look
            && Math.Abs(last.End - x) < SamePlace && Math.Abs(last.Y - y) < SamePlace)
            _pieces[^1] = last with { Text = last.Text + text, End = piece.End };
        else _pieces.Add(piece);
    }

    public List<SvgNode> MakeBlocks(SvgMatrix toCanvas)
    {
        var blocks = new List<SvgNode>();
        for (int first = 0; first < _pieces.Count;)
        {
            int end = EndOfBlock(first, out float step);
            Piece start = _pieces[first];
            var text = new SvgText
            {
                tspans = [.. _pieces[first..end].Select(piece => new SvgTspan(piece.Text))],
                fontSize = start.Look.Size,
                rowHeight = step,
                textColor = start.Look.Colour,
                gradient = start.Look.HasGradient ? gradient?.Clone() : null,
                opacity = start.Look.Opacity,
            };
            text.gradient?.Transform(SvgMatrix.MakeTranslate(-start.X, -start.Y));
            blocks.Add(new SvgNode { graph = text, transform = toCanvas * SvgMatrix.MakeTranslate(start.X, start.Y) });
            first = end;
        }
        return blocks;
    }

    private int EndOfBlock(int first, out float step)
    {
        Piece start = _pieces[first];
        step = start.Look.Size * SvgText.LineHeight;
        int end = first + 1;
        for (; end < _pieces.Count; end++)
        {
            Piece next = _pieces[end];
            float down = next.Y - _pieces[end - 1].Y;
            if (end == first + 1 && down > SamePlace) step = down;
            if (start.Look != next.Look || Math.Abs(next.X - start.X) > SamePlace || Math.Abs(down - step) > SamePlace) break;
        }
        return end;
    }
}
