using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// A property of the program's own, such as "--card-radius". <typeparamref name="T"/> is float, int, bool, SKColor or string.
/// </summary>
public sealed class CustomStyleProperty<T>(string name)
{
    public string name { get; } = name.StartsWith("--", StringComparison.Ordinal)
        ? name
        : throw new ArgumentException("The name must begin with \"--\".", nameof(name));
}

/// <summary>The program's own properties that hold for an element. They are not inherited.</summary>
public readonly struct CustomStyle
{
    private readonly StyleRule[]? _rules;

    internal CustomStyle(StyleRule[] rules) => _rules = rules;

    /// <summary>False when no rule sets the property, or sets it to something else than a <typeparamref name="T"/>.</summary>
    public bool TryGetValue<T>(CustomStyleProperty<T> property, [MaybeNullWhen(false)] out T value)
    {
        StyleRule[] rules = _rules ?? [];
        for (int i = rules.Length - 1; i >= 0; i--)
        {
            CustomValue[] values = rules[i].CustomValues;
            for (int j = values.Length - 1; j >= 0; j--)
            {
                if (values[j].Name == property.name) return values[j].TryRead(out value);
            }
        }
        value = default;
        return false;
    }
}

/// <summary>The text of such a property, read once for each type asked for.</summary>
internal sealed class CustomValue(string name, string text)
{
    private object? _lastRead;

    public string Name { get; } = name;

    public bool TryRead<T>([MaybeNullWhen(false)] out T value)
    {
        if (_lastRead is not T)
        {
            if (typeof(T) == typeof(string)) _lastRead = text.Trim('"', '\'');
            else if (typeof(T) == typeof(SKColor) && StyleText.TryColor(text, out SKColor color)) _lastRead = color;
            else if (typeof(T) == typeof(float) && StyleText.TryNumber(text, out float number)) _lastRead = number;
            else if (typeof(T) == typeof(int) && StyleText.TryNumber(text, out float whole)) _lastRead = (int)whole;
            else if (typeof(T) == typeof(bool) && bool.TryParse(text, out bool isOn)) _lastRead = isOn;
        }
        value = _lastRead is T read ? read : default;
        return _lastRead is T;
    }
}
