namespace Tessary.ZedavuzPaint;

internal enum PaintMode { Bitmap, Svg }

/// <summary>
/// A number means the same kind of tool in both modes, so a new tool gets one that is free in both.
/// What each tool is stands in <see cref="PaintToolInfo"/>.
/// </summary>
internal enum BitmapPaintTool { Brush, Line, Oval, Rect, Text, Fill, Eraser, Select }

internal enum SvgPaintTool { Brush, Line, Oval, Rect, Text, Fill, Eraser, Select, Reshape }
