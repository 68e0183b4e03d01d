/*
 * Turns the texts of settings and XML attributes into colors, enums, numbers and bools,
 * independent of the user's culture. Failed conversions end in Unreadable, which logs the text and
 * hands back the neutral value its caller chose. ReadBool stays silent and returns null instead,
 * so that ToBool and the XML code can each decide what an unknown word means.
 */
using System.Globalization;
using SkiaSharp;

namespace Tessary.Framework;

/// <summary>Reads the texts of settings. What can't be read is logged and gives a neutral value.</summary>
public static class StringExtensions
{
    /// <summary>"#RRGGBB" or "#AARRGGBB"; magenta for any other length.</summary>
    /// <exception cref="FormatException">The length is right, but not the digits.</exception>
    public static SKColorF ToColor(this string htmlString)
    {
        string digits = htmlString.StartsWith('#') ? htmlString[1..] : htmlString;
        if (digits.Length is not (6 or 8)) return Unreadable(htmlString, "a color", NamedColors.Magenta);
        // Six digits are padded with "FF" in front, which makes the color opaque: "00FF00" is read
        // as FF00FF00.
        return new SKColor(uint.Parse(digits.PadLeft(8, 'F'), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));
    }

    /// <summary>In any letter case, and with "-" for "_".</summary>
    public static T ToEnum<T>(this string str) => (T)ToEnum(str, typeof(T));

    /// <summary>
    /// A comma is not accepted, neither for decimals nor for thousands: "1,5" is logged and gives
    /// 0.
    /// </summary>
    public static float ToFloat(this string str) =>
        float.TryParse(str, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : Unreadable(str, "float", 0f);

    public static int ToInt(this string str) =>
        int.TryParse(str, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : Unreadable(str, "int", 0);

    public static bool ToBool(this string str) => ReadBool(str) ?? Unreadable(str, "bool", false);

    public static string Repeat(this string str, int count) => string.Concat(Enumerable.Repeat(str, Math.Max(count, 0)));

    internal static bool? ReadBool(string text) => text.ToLowerInvariant() switch
    {
        "1" or "true" => true,
        "0" or "false" => false,
        _ => null,
    };

    private static object ToEnum(string text, Type type)
    {
        if (!type.IsEnum) throw new ArgumentException($"Type '{type.FullName}' is not an enum.");
        string name = text.Replace('-', '_');
        // TryParse also takes numbers, even those that no member has. After a failure the result
        // is the enum's zero value, whether or not a member is defined for it.
        return Enum.TryParse(type, name, ignoreCase: true, out object? member)
            ? member
            : Unreadable(name, $"enum type '{type.Name}'", Enum.ToObject(type, 0));
    }

    private static T Unreadable<T>(string text, string wanted, T neutral)
    {
        InternalLog.Error("Could not convert '{0}' to {1}.", text, wanted);
        return neutral;
    }
}
