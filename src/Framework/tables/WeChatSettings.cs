/*
 * Keeps one settings table in a Record obtained from ProgramState; the properties, Deserialize and
 * Serialize all work on it. Loading overwrites the four values in place.
 */
using Tessary.Core;

namespace Tessary.Framework.Tables;

/// <summary>The messaging service. Anyone can read a table: leave <see cref="AppSecret"/> empty, which nothing uses.</summary>
public static class WeChatSettings
{
    public static bool IsEnable { get => Values.Get<bool>(); set => Values.Set(value); }

    public static string AppID { get => Values.Get<string>(); set => Values.Set(value); }

    public static string AppSecret { get => Values.Get<string>(); set => Values.Set(value); }

    public static string UniversalLinks { get => Values.Get<string>(); set => Values.Set(value); }

    private static Record Values => ProgramState.Of<Record>();

    public static void Deserialize(BytesReader reader) => Values.Deserialize(reader);

    public static void Serialize(BytesWriter writer) => Values.Serialize(writer);

    /// <summary>
    /// Each name must equal its property's, which nameof ensures, since an unknown one gives index
    /// -1 and throws. Adding or moving an entry changes the byte layout.
    /// </summary>
    private sealed class Record() : SettingsRecord(
        (nameof(IsEnable), false),
        (nameof(AppID), ""),
        (nameof(AppSecret), ""),
        (nameof(UniversalLinks), ""));
}
