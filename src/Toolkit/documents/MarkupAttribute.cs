using SkiaSharp;

namespace Toolkit;

/// <summary>
/// One attribute of an element in documents. <typeparamref name="T"/> is string, int, float, bool, SKColor, Length or
/// an enumeration.
/// </summary>
public sealed class MarkupAttribute<T>(string name, T defaultValue)
{
    public string name { get; } = name;

    /// <summary>The default when the attribute is absent, or, with a warning, when it is no <typeparamref name="T"/>.</summary>
    public T Read(AttributeBag attributes)
    {
        if (attributes.Take(name) is not { } text) return defaultValue;
        if (TryParse(text) is T value) return value;
        attributes.Warn($"\"{name}\" cannot be \"{text}\"");
        return defaultValue;
    }

    private static object? TryParse(string text)
    {
        if (typeof(T) == typeof(string)) return text;
        if (typeof(T) == typeof(bool)) return bool.TryParse(text, out bool isOn) ? isOn : null;
        if (typeof(T) == typeof(float)) return StyleText.TryNumber(text, out float number) ? number : null;
        if (typeof(T) == typeof(int)) return StyleText.TryNumber(text, out float whole) && whole == (int)whole ? (int)whole : null;
        if (typeof(T) == typeof(SKColor)) return StyleText.TryColor(text, out SKColor color) ? color : null;
        if (typeof(T) == typeof(Length)) return StyleText.TryLength(text, out Length length) ? length : null;
        return typeof(T).IsEnum && Enum.TryParse(typeof(T), text.Replace("-", ""), ignoreCase: true, out object? member) ? member : null;
    }
}
