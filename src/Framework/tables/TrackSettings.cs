/*
 * Offers one settings table as static properties over a shared Record. The accessors pass no name:
 * CallerMemberName supplies the property's own, by which the value is found.
 */
using Tessary.Core;

namespace Tessary.Framework.Tables;

/// <summary>Where usage is reported.</summary>
public static class TrackSettings
{
    public static bool IsEnable { get => Values.Get<bool>(); set => Values.Set(value); }

    public static string ServerUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string TestServerUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string ProductName { get => Values.Get<string>(); set => Values.Set(value); }

    private static Record Values => ProgramState.Of<Record>();

    public static void Deserialize(BytesReader reader) => Values.Deserialize(reader);

    public static void Serialize(BytesWriter writer) => Values.Serialize(writer);

    /// <summary>
    /// The order here is the order of the bytes, and each default's type picks the read: false a
    /// truth value, a string a text.
    /// </summary>
    private sealed class Record() : SettingsRecord(
        (nameof(IsEnable), false),
        (nameof(ServerUrl), ""),
        (nameof(TestServerUrl), ""),
        (nameof(ProductName), ""));
}
