using Engine;
using Tessary.Core;

namespace Tessary.ZedavuzPaint;

/// <summary>What the fill colour is to a tool.</summary>
internal enum ToolFill { Unused, Color, ColorOrClear, Gradient }

/// <summary>A tool as it is in one of the modes.</summary>
/// <param name="HasOutline">Whether colour and width of vector outlines can be chosen with it.</param>
internal sealed record ToolInMode(
    Func<PaintEditor, IPaintTool> Make, ToolFill Fill, bool HasOutline = false, CursorShape Cursor = CursorShape.Crosshair);

/// <summary>All that the editor and its panel know of a tool. How it draws is up to its classes.</summary>
/// <param name="Kind">Its number is the tool's index in both modes.</param>
/// <param name="Icon">Its pictures are "paint-tool-vector-…" and "paint-tool-bitmap-…".</param>
/// <param name="Bitmap">Null when only vector mode has the tool.</param>
internal sealed record PaintToolInfo(SvgPaintTool Kind, string Icon, Phrase Hint, ToolInMode Vector, ToolInMode? Bitmap = null)
{
    /// <summary>The table of all tools, in the order of the vector palette. The bitmap palette follows the numbers.</summary>
    public static readonly PaintToolInfo[] All =
    [
        new(SvgPaintTool.Select, "select", Texts.Hints.Select,
            new(editor => new VectorSelectTool(editor), ToolFill.Gradient, HasOutline: true, CursorShape.Arrow),
            new(editor => new BitmapSelectTool(editor, editor.BitmapPaper), ToolFill.ColorOrClear)),
        new(SvgPaintTool.Reshape, "reshape", Texts.Hints.Reshape,
            new(editor => new VectorReshapeTool(editor), ToolFill.Gradient, HasOutline: true, CursorShape.Arrow)),
        new(SvgPaintTool.Brush, "brush", Texts.Hints.Brush,
            new(editor => new VectorBrushTool(editor), ToolFill.ColorOrClear),
            new(editor => new BitmapBrushTool(editor, editor.BitmapPaper), ToolFill.ColorOrClear)),
        new(SvgPaintTool.Eraser, "eraser", Texts.Hints.Eraser,
            new(editor => new VectorEraserTool(editor), ToolFill.ColorOrClear, HasOutline: true),
            new(editor => new BitmapEraserTool(editor, editor.BitmapPaper), ToolFill.ColorOrClear)),
        new(SvgPaintTool.Fill, "fill", Texts.Hints.Fill,
            new(editor => new VectorFillTool(editor), ToolFill.Gradient, Cursor: CursorShape.Hand),
            new(editor => new BitmapFillTool(editor, editor.BitmapPaper), ToolFill.Gradient, Cursor: CursorShape.Hand)),
        new(SvgPaintTool.Text, "text", Texts.Hints.Text,
            new(editor => new VectorTextTool(editor, editor.TextBox), ToolFill.Color, Cursor: CursorShape.Text),
            new(editor => new BitmapTextTool(editor, editor.BitmapPaper, editor.TextBox), ToolFill.Color, Cursor: CursorShape.Text)),
        new(SvgPaintTool.Line, "line", Texts.Hints.Line,
            new(editor => new VectorLineTool(editor), ToolFill.Unused, HasOutline: true),
            new(editor => new BitmapLineTool(editor, editor.BitmapPaper), ToolFill.Color)),
        new(SvgPaintTool.Oval, "oval", Texts.Hints.Oval,
            new(editor => new VectorOvalTool(editor), ToolFill.ColorOrClear, HasOutline: true),
            new(editor => new BitmapOvalTool(editor, editor.BitmapPaper), ToolFill.Color)),
        new(SvgPaintTool.Rect, "rectangle", Texts.Hints.Rect,
            new(editor => new VectorRectTool(editor), ToolFill.ColorOrClear, HasOutline: true),
            new(editor => new BitmapRectTool(editor, editor.BitmapPaper), ToolFill.Color)),
    ];

    private static readonly Dictionary<int, PaintToolInfo> ByIndex = All.ToDictionary(tool => tool.Index);

    public int Index => (int)Kind;

    public static PaintToolInfo[] PaletteOf(PaintMode mode) =>
        mode == PaintMode.Svg ? All : [.. All.Where(tool => tool.Bitmap != null).OrderBy(tool => tool.Index)];

    /// <summary>Null when the mode has no tool of that index.</summary>
    public static ToolInMode? Find(PaintMode mode, int index)
    {
        PaintToolInfo? tool = ByIndex.GetValueOrDefault(index);
        return mode == PaintMode.Svg ? tool?.Vector : tool?.Bitmap;
    }
}
