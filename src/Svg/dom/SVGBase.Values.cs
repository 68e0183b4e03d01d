using SkiaSharp;

namespace Tessary.SvgEngine;

public sealed partial class SVGBase
{
    public enum Unit { px, em, ex, In, cm, mm, pt, pc, percent }

    public enum GradientSpread { pad, reflect, repeat }

    /// <summary>A number with its unit. Never changes, so it is shared freely.</summary>
    public sealed class Length(float value, Unit unit = Unit.px)
    {
        public static readonly Length ZERO = new(0);

        public readonly float value = value;
        public readonly Unit unit = unit;

        public bool isZero() => value == 0;

        public bool isNegative() => value < 0;

        /// <summary>The bare number.</summary>
        public float floatValue() => value;

        /// <summary>Absolute units in pixels; all others as their bare number.</summary>
        public float floatValue(float dpi) => unit switch
        {
            Unit.In => value * dpi,
            Unit.cm => value * dpi / 2.54f,
            Unit.mm => value * dpi / 25.4f,
            Unit.pt => value * dpi / 72,
            Unit.pc => value * dpi / 6,
            _ => value,
        };

        public float floatValueX(SVGRenderer renderer) => unit switch
        {
            Unit.em => value * renderer.getCurrentFontSize(),
            Unit.ex => value * renderer.getCurrentFontXHeight(),
            Unit.percent => renderer.getCurrentViewPortInUserUnits() is { } area ? value * area.width / 100 : value,
            _ => floatValue(renderer.getDPI()),
        };

        public float floatValueY(SVGRenderer renderer)
        {
            if (unit != Unit.percent) return floatValueX(renderer);
            return renderer.getCurrentViewPortInUserUnits() is { } area ? value * area.height / 100 : value;
        }

        /// <summary>For lengths that are neither horizontal nor vertical, such as radii and line widths.</summary>
        public float floatValue(SVGRenderer renderer)
        {
            if (unit != Unit.percent) return floatValueX(renderer);
            if (renderer.getCurrentViewPortInUserUnits() is not { } area) return value;
            double size = area.width == area.height
                ? area.width
                : Math.Sqrt((double)area.width * area.width + (double)area.height * area.height) / SQRT2;
            return (float)(value * size / 100);
        }

        /// <summary>Percentages are taken of <paramref name="max"/>.</summary>
        public float floatValue(SVGRenderer renderer, float max) =>
            unit == Unit.percent ? value * max / 100 : floatValueX(renderer);

        public override string ToString() => FormattableString.Invariant($"{value}{unit}");
    }

    /// <summary>A rectangle in user units, y pointing down.</summary>
    public sealed class Box(float minX, float minY, float width, float height)
    {
        public float minX = minX, minY = minY, width = width, height = height;

        public Box(Box other) : this(other.minX, other.minY, other.width, other.height) { }

        public float maxX => minX + width;

        public float maxY => minY + height;

        public static Box FromLimits(float minX, float minY, float maxX, float maxY) =>
            new(minX, minY, maxX - minX, maxY - minY);

        public static Box FromRect(SKRect rect) => new(rect.Left, rect.Top, rect.Width, rect.Height);

        public SKRect ToRect() => SKRect.Create(minX, minY, width, height);

        public void Union(Box other)
        {
            float right = Math.Max(maxX, other.maxX), bottom = Math.Max(maxY, other.maxY);
            minX = Math.Min(minX, other.minX);
            minY = Math.Min(minY, other.minY);
            width = right - minX;
            height = bottom - minY;
        }

        public override string ToString() => FormattableString.Invariant($"[{minX} {minY} {width} {height}]");
    }

    /// <summary>The four insets of the CSS clip property; "auto" sides are zero.</summary>
    public sealed record CSSClipRect(Length top, Length right, Length bottom, Length left);

    public abstract class SvgPaint
    {
        public abstract SvgPaint Clone();
    }

    /// <summary>A colour as 0xAARRGGBB.</summary>
    public sealed class Colour(uint colour) : SvgPaint
    {
        public static readonly Colour BLACK = new(0xFF000000);

        /// <summary>The paint "none". It is recognised by identity: the keyword "transparent" is a paint like any other.</summary>
        public static readonly Colour TRANSPARENT = new(0);

        public readonly uint colour = colour;

        public override SvgPaint Clone() => new Colour(colour);

        public override string ToString() => $"#{colour:X8}";
    }

    public sealed class CurrentColor : SvgPaint
    {
        public static readonly CurrentColor instance = new();

        private CurrentColor() { }

        public override SvgPaint Clone() => instance;
    }

    /// <summary>Points at a gradient, pattern or solid colour; the fallback serves when that is missing.</summary>
    public sealed class PaintReference(string href, SvgPaint? fallback) : SvgPaint
    {
        public readonly string href = href;
        public readonly SvgPaint? fallback = fallback;

        public override SvgPaint Clone() => new PaintReference(href, fallback?.Clone());

        public override string ToString() => $"{href} {fallback}";
    }
}
