using System.Globalization;

namespace Tessary.VM;

/// <summary>A text, or a number that is not formatted yet: most frames show what the last one did, and need no new string.</summary>
internal readonly record struct MonitorValue(string? Text, double Number = 0, string? Format = null)
{
    public static implicit operator MonitorValue(string? text) => new(text);

    public static implicit operator MonitorValue(double number) => new(null, number, "0.######");

    public override string ToString() => Format is null ? Text ?? "" : Number.ToString(Format, CultureInfo.InvariantCulture);
}
