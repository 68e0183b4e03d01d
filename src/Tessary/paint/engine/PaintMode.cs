namespace Tessary.ZedavuzPaint;

internal enum PaintMode { Bitmap, Svg }

/// <summary>The same number means the same kind of tool in both modes.</summary>
internal enum BitmapPaintTool { Brush, Line, Oval, Rect, Text, Fill, Eraser, Select }

internal enum SvgPaintTool { Brush, Line, Oval, Rect, Text, Fill, Eraser, Select, Reshape }
