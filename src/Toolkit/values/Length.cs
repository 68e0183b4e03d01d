using System.Globalization;

namespace Toolkit;

public enum LengthUnit { Pixel, Percent, Auto }

/// <summary>A size or distance in a style: layout units, a share of the parent, or left to the layout.</summary>
public readonly record struct Length(float value, LengthUnit unit = LengthUnit.Pixel)
{
    public static readonly Length Auto = new(0, LengthUnit.Auto);

    public static Length Percent(float percent) => new(percent, LengthUnit.Percent);

    public static implicit operator Length(float pixels) => new(pixels);

    internal bool IsAuto => unit == LengthUnit.Auto;

    /// <summary>Layout units; NaN when automatic, or a share of something not known yet.</summary>
    internal float Resolve(float whole) => unit switch
    {
        LengthUnit.Pixel => value,
        LengthUnit.Percent => whole * value / 100,
        _ => float.NaN,
    };

    internal float ResolveOrZero(float whole)
    {
        float resolved = Resolve(whole);
        return float.IsNaN(resolved) ? 0 : resolved;
    }

    public override string ToString() => unit switch
    {
        LengthUnit.Pixel => value.ToString(CultureInfo.InvariantCulture) + "px",
        LengthUnit.Percent => value.ToString(CultureInfo.InvariantCulture) + "%",
        _ => "auto",
    };
}
