using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>What a node shows: a path, a text or an image.</summary>
public abstract class SvgGraphics
{
    private const float SmallestExtent = 0.01f;

    /// <summary>The outline of a text or image in the root's coordinates, by which it is hit and selected.</summary>
    public SvgBezierPath? rectBoundPath;
    public float opacity = 1;

    public abstract bool Selected { get; set; }

    public bool IsCompoundPath => this is SvgPath { paths.Count: > 1 };

    public bool IsSinglePath => this is SvgPath { paths.Count: 1 };

    public abstract SvgGraphics Clone();

    /// <summary>The recolouring copies: a transparent colour means none.</summary>
    public abstract SvgGraphics Clone(uint fillColor);

    public abstract SvgGraphics Clone(uint strokeColor, float strokeWidth);

    public abstract SvgGraphics Clone(uint fillColor, uint strokeColor, float strokeWidth);

    /// <param name="gradientType">0 solid, 1 horizontal, 2 vertical, 3 radial.</param>
    /// <param name="root">The root of the tree that holds the graphic.</param>
    public abstract SvgGraphics Clone(int gradientType, uint color1, uint color2, SvgNode root);

    /// <summary>In the graphic's own coordinates.</summary>
    public abstract SKRect CalcBoundingRect();

    /// <summary>The bounds with all that is drawn beyond the graphic's own, such as the outer half of an outline.</summary>
    public virtual SKRect CalcPaintedRect() => CalcBoundingRect();

    public abstract void ExportSvg(StringBuilder sb, SvgMatrix transform);

    protected void ExportOpacity(StringBuilder sb)
    {
        if (opacity != 1) sb.Append($"opacity=\"{SvgWriter.Number(opacity)}\" ");
    }

    public static SvgGradient? CreateGradient(
        int gradientType, uint color1, uint color2, SKRect bound, Vector2 pos, SvgMatrix matrix) => gradientType switch
        {
            1 => new SvgLinearGradient(color1, color2, new(bound.Left, bound.MidY), new(bound.Right, bound.MidY), matrix),
            2 => new SvgLinearGradient(color1, color2, new(bound.MidX, bound.Top), new(bound.MidX, bound.Bottom), matrix),
            3 => new SvgRadialGradient(color1, color2, pos, Math.Max(Math.Max(bound.Width, bound.Height), SmallestExtent) / 2, matrix),
            _ => null,
        };
}
