/*
 * Turns the text of single values into numbers, lengths, colours, enum members and shadows. The
 * Try methods return false for text they cannot read, and the larger ones build on the smaller:
 * TryLength and TryRgbColor on TryNumber, TryShadow on Split, TryNumber and TryColor. Numbers are
 * read with the invariant culture, so a sheet means the same whatever the user's language. Do not
 * use the value of a failed call: TryNumber, for one, can leave an infinity there.
 */
using System.Globalization;
using System.Reflection;
using SkiaSharp;

namespace Toolkit;

/// <summary>Reads single values as they stand in sheets and documents.</summary>
internal static class StyleText
{
    /// <summary>
    /// Filled once by reflection over the colour fields of SKColors; the case of a name does not
    /// matter.
    /// </summary>
    private static readonly Dictionary<string, SKColor> NamedColors = typeof(SKColors)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.FieldType == typeof(SKColor))
        .ToDictionary(
            field => field.Name,
            field => (SKColor)field.GetValue(null)!, // a struct cannot be null
            StringComparer.OrdinalIgnoreCase);

    /// <summary>A number, with or without "px" or "deg".</summary>
    public static bool TryNumber(string text, out float value)
    {
        ReadOnlySpan<char> digits = text.AsSpan().Trim();
        if (digits.EndsWith("px")) digits = digits[..^2];
        else if (digits.EndsWith("deg")) digits = digits[..^3];
        // TryParse accepts "1e99" as infinity and also reads "NaN"; IsFinite turns both away.
        return float.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
    }

    public static bool TryLength(string text, out Length value)
    {
        value = Length.Auto;
        string trimmed = text.Trim();
        if (trimmed == "auto" || trimmed == "none") return true; // "max-width: none"
        bool isShare = trimmed.EndsWith('%');
        // "50%" is read as the number 50 with the unit Percent; a bare "50" counts as pixels.
        if (!TryNumber(isShare ? trimmed[..^1] : trimmed, out float number)) return false;
        value = new(number, isShare ? LengthUnit.Percent : LengthUnit.Pixel);
        return true;
    }

    /// <summary>"#rgb", "#rgba", "#rrggbb", "#rrggbbaa", "rgb(…)", "rgba(…)" with opacity 0 to 1, or a name.</summary>
    public static bool TryColor(string text, out SKColor value)
    {
        string trimmed = text.Trim();
        if (trimmed.StartsWith('#')) return TryHexColor(trimmed.AsSpan(1), out value);
        if (trimmed.StartsWith("rgb", StringComparison.OrdinalIgnoreCase)) return TryRgbColor(trimmed, out value);
        return NamedColors.TryGetValue(trimmed, out value);
    }

    /// <summary>Sheets write "flex-start" for what code calls <c>FlexStart</c>.</summary>
    public static bool TryEnum<T>(string text, out T value) where T : struct, Enum
    {
        value = default;
        string name = text.Trim().Replace("-", "");
        // Enum.TryParse would also take digits such as "3" as a value, so the name must begin with
        // a letter.
        return name.Length > 0 && char.IsLetter(name[0]) && Enum.TryParse(name, ignoreCase: true, out value);
    }

    /// <summary>"2px 2px black", or with a blur before the colour, or "none".</summary>
    public static bool TryShadow(string text, out TextShadow value)
    {
        value = default;
        if (text.Trim() == "none") return true;
        string[] parts = Split(text);
        float blur = 0;
        // Split keeps brackets whole: "2px 2px 4px rgb(0, 0, 0)" gives four parts, the third being
        // the blur.
        if (parts.Length is not (3 or 4) || !TryNumber(parts[0], out float x) || !TryNumber(parts[1], out float y)) return false;
        if (parts.Length == 4 && !TryNumber(parts[2], out blur)) return false;
        if (!TryColor(parts[^1], out SKColor color)) return false;
        value = new(x, y, blur, color);
        return true;
    }

    /// <summary>Splits at blanks outside brackets.</summary>
    public static string[] Split(string text)
    {
        List<string> parts = [];
        int depth = 0, start = 0;
        // Runs one step past the text so that the last part is added as well. At a second blank in
        // a row i equals start, so no empty part arises.
        for (int i = 0; i <= text.Length; i++)
        {
            if (i < text.Length && !(char.IsWhiteSpace(text[i]) && depth == 0))
            {
                if (text[i] == '(') depth++;
                if (text[i] == ')') depth--;
                continue;
            }
            if (i > start) parts.Add(text[start..i]);
            start = i + 1;
        }
        return [.. parts];
    }

    private static bool TryHexColor(ReadOnlySpan<char> digits, out SKColor value)
    {
        value = default;
        bool isShort = digits.Length is 3 or 4;
        if (!isShort && digits.Length is not (6 or 8)) return false;
        // Opaque unless the text has a fourth channel.
        Span<byte> channels = [0, 0, 0, 255];
        int width = isShort ? 1 : 2;
        for (int i = 0; i < digits.Length / width; i++)
        {
            if (!byte.TryParse(digits.Slice(i * width, width), NumberStyles.AllowHexSpecifier, null, out channels[i])) return false;
            // Doubles the digit: "f" is 15 and 15 * 17 = 255; "8" gives 136, which is 0x88.
            if (isShort) channels[i] *= 17;
        }
        value = new(channels[0], channels[1], channels[2], channels[3]);
        return true;
    }

    private static bool TryRgbColor(string text, out SKColor value)
    {
        value = default;
        int open = text.IndexOf('('), close = text.IndexOf(')');
        if (open < 0 || close < open) return false;
        string[] parts = text[(open + 1)..close].Split([',', ' ', '/'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is not (3 or 4)) return false;
        Span<float> channels = [0, 0, 0, 1];
        for (int i = 0; i < parts.Length; i++)
        {
            if (!TryNumber(parts[i], out channels[i])) return false;
        }
        // Red, green and blue already count to 255, opacity only to 1: 0.5 becomes 127.5 and
        // rounds to 128. Values out of range are clamped, so 300 gives 255.
        value = new(ToByte(channels[0]), ToByte(channels[1]), ToByte(channels[2]), ToByte(channels[3] * 255));
        return true;

        static byte ToByte(float channel) => (byte)Math.Clamp(MathF.Round(channel), 0, 255);
    }
}
