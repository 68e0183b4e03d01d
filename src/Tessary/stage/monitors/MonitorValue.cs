using System.Globalization;

namespace Tessary.VM;

/// <summary>A text, or a number that is not formatted yet: most frames show what the last one did, and need no new string.</summary>
internal readonly record struct MonitorValue(string? Text, double Number = 0, string? Format = null)
{
    public static implicit operator MonitorValue(string? text) => new(text);

    public static implicit operator MonitorValue(double number) => new(null, number, "0.######");

    /// <summary>
    /// Six decimals leave out the error that adding up tenths brings. A number that is too small or too large for them is shown in full.
    /// </summary>
    public static MonitorValue Of(in DataStruct value) =>
        value.Type == EDataType.Double && Math.Abs(value.DoubleValue) is >= 0.000001 and < 1e15 ? value.DoubleValue : value.StringValue;

    public override string ToString() => Format is null ? Text ?? "" : Number.ToString(Format, CultureInfo.InvariantCulture);
}
