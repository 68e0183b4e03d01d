/*
 * Keeps typed preferences in memory and moves them to and from the app's store on request. A
 * caller sets the key, calls LoadFromStore, works on the value through GetValue and SetValue, and
 * hands it back with SaveToStore. The subclasses differ in the slot they use and in the form the
 * store gets: bools travel as ints, colors as hexadecimal text that ToColor reads back.
 */
using Engine;
using SkiaSharp;

namespace Tessary.Framework;

/// <summary>One slot for each type that a preference can have.</summary>
public struct PreferenceValue
{
    public string? s;
    public int i;
    public float f;
    public bool b;
    public SKColorF c;

    /// <summary>
    /// A default SKColorF would be fully transparent, so black is set explicitly; the text becomes
    /// null and the rest zero or false.
    /// </summary>
    public void Reset() => this = new() { c = NamedColors.Black };
}

/// <summary>A preference of one type. Nothing is loaded or saved by itself.</summary>
public abstract class PreferenceItem
{
    public PreferenceValue value;

    public string key { get; set; } = "";

    private protected static Preferences Store => AppEnvironment.Current.Preferences;

    public abstract void LoadFromStore();

    public abstract void SaveToStore();

    public abstract object? GetValue();

    /// <exception cref="InvalidCastException">It is of another type.</exception>
    public abstract void SetValue(object? v);

    /// <summary>
    /// Unboxes without converting: a boxed int 5 given to a float preference throws, and so does
    /// null.
    /// </summary>
    private protected static T Cast<T>(object? v) =>
        v is T wanted ? wanted : throw new InvalidCastException($"'{v}' is no {typeof(T).Name}.");
}

public sealed class StringPreferenceItem : PreferenceItem
{
    public override void LoadFromStore() => value.s = Store.GetString(key);

    public override void SaveToStore() => Store.Set(key, value.s ?? "");

    public override object? GetValue() => value.s;

    public override void SetValue(object? v) => value.s = (string?)v;
}

public sealed class IntPreferenceItem : PreferenceItem
{
    public override void LoadFromStore() => value.i = Store.GetInt(key);

    public override void SaveToStore() => Store.Set(key, value.i);

    public override object GetValue() => value.i;

    public override void SetValue(object? v) => value.i = Cast<int>(v);
}

public sealed class FloatPreferenceItem : PreferenceItem
{
    public override void LoadFromStore() => value.f = Store.GetFloat(key);

    public override void SaveToStore() => Store.Set(key, value.f);

    public override object GetValue() => value.f;

    public override void SetValue(object? v) => value.f = Cast<float>(v);
}

public sealed class BoolPreferenceItem : PreferenceItem
{
    public override void LoadFromStore() => value.b = Store.GetInt(key) != 0;

    public override void SaveToStore() => Store.Set(key, value.b ? 1 : 0);

    public override object GetValue() => value.b;

    public override void SetValue(object? v) => value.b = Cast<bool>(v);
}

public sealed class ColorPreferenceItem : PreferenceItem
{
    public override void LoadFromStore() => value.c = Store.GetString(key, "#FF0000").ToColor();

    /// <summary>
    /// Alpha goes first because ToColor reads eight digits as AARRGGBB: opaque red becomes
    /// "#FFFF0000".
    /// </summary>
    public override void SaveToStore() =>
        Store.Set(key, $"#{Digits(value.c.Alpha)}{Digits(value.c.Red)}{Digits(value.c.Green)}{Digits(value.c.Blue)}");

    public override object GetValue() => value.c;

    public override void SetValue(object? v) => value.c = Cast<SKColorF>(v);

    /// <summary>
    /// Rounding to 8 bits can change a color slightly on its way through the store: 0.5 gives
    /// 127.5, then 128, written as "80". The clamp keeps the result at two digits.
    /// </summary>
    private static string Digits(float channel) => $"{(int)MathF.Round(Math.Clamp(channel, 0, 1) * 255):X2}";
}
