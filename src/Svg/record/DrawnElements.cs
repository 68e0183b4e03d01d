using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// What the renderer tells the recorder about an element, in the element's own coordinates.

/// <param name="Opacity">Of a gradient. A plain colour has it already.</param>
internal readonly record struct DrawnPaint(bool IsUsed, SKPaint Paint, SvgGradient? Gradient, float Opacity);

/// <param name="Dashes">Null for a solid line.</param>
internal sealed record DrawnShape(SKPath Path, DrawnPaint Fill, DrawnPaint Stroke, float[]? Dashes, float DashOffset);

/// <param name="PixelsToPlace">How the positioning fits the whole image into its place.</param>
internal sealed record DrawnImage(
    byte[] Bytes, string Type, Box Pixels, Box Place, PreserveAspectRatio Positioning, SKMatrix PixelsToPlace);
