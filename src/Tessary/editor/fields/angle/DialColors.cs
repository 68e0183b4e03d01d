using SkiaSharp;

namespace Tessary.Blockwork;

/// <summary>The colours of one kind of direction dial.</summary>
internal sealed record DialColors(
    SKColorF BACK_COLOR, SKColorF BACK_STROKE_COLOR, SKColorF ANGLE_MARKS_COLOR, SKColorF ANGLE_CNETER_POINT_COLOR,
    SKColorF ANGLE_LINE_COLOR, SKColorF ANGLE_GAUGE_COLOR, SKColorF ANGLE_HANDLE_COLOR, SKColorF ANGLE_HANDLE_STROKE_COLOR,
    SKColorF ANGLE_HANDLE_ICON_COLOR);
