/*
 * Gives static, typed access to one record of app-wide settings. Each property forwards to the
 * Record that ProgramState holds, and Deserialize and Serialize hand that same record to the byte
 * reader and writer. A setting consists of a property and an entry in Record, and the two must
 * agree in name and type.
 */
using Tessary.Core;

namespace Tessary.Framework.Tables;

/// <summary>The app's pages and the names under which services know it.</summary>
public static class GlobalSettings
{
    /// <summary>
    /// Neither accessor passes a key. The record lists its entries under nameof of the property, so
    /// a new property needs an entry there too.
    /// </summary>
    public static string AppName { get => Values.Get<string>(); set => Values.Set(value); }

    public static string MicrobitUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string UserProtocolUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string PrivacyUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string ChildrenPrivacyUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string PurchasePrivacyUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string QualificationUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string AdUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string T1LearningReportUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string LearningReportUrl { get => Values.Get<string>(); set => Values.Set(value); }

    public static string T4LearningReportUrl { get => Values.Get<string>(); set => Values.Set(value); }

    /// <summary>
    /// The one flag among the settings; guest login is off by default.
    /// </summary>
    public static bool EnableGuestLogin { get => Values.Get<bool>(); set => Values.Set(value); }

    public static string CrashReportIDAndroid { get => Values.Get<string>(); set => Values.Set(value); }

    public static string CrashReportIDiOS { get => Values.Get<string>(); set => Values.Set(value); }

    /// <summary>
    /// The Dev value and its counterpart are separate entries: setting one leaves the other alone,
    /// and nothing here chooses between them. The same goes for the two host pairs below.
    /// </summary>
    public static string IMKeyDev { get => Values.Get<string>(); set => Values.Set(value); }

    public static string IMKey { get => Values.Get<string>(); set => Values.Set(value); }

    public static string IMHostDev { get => Values.Get<string>(); set => Values.Set(value); }

    public static string IMHost { get => Values.Get<string>(); set => Values.Set(value); }

    public static string ClassInfoHostDev { get => Values.Get<string>(); set => Values.Set(value); }

    public static string ClassInfoHost { get => Values.Get<string>(); set => Values.Set(value); }

    /// <summary>
    /// Keep the spelling in step with callers: nameof makes it the entry's name as well.
    /// </summary>
    public static string IMReveiverPrefix { get => Values.Get<string>(); set => Values.Set(value); }

    public static string IMAppID { get => Values.Get<string>(); set => Values.Set(value); }

    /// <summary>
    /// The three lists default to empty arrays rather than null, so callers can loop over them
    /// before settings are loaded.
    /// </summary>
    public static string[] CaptchaAppIds { get => Values.Get<string[]>(); set => Values.Set(value); }

    public static string[] Clientnames { get => Values.Get<string[]>(); set => Values.Set(value); }

    public static string[] BusinessTypes { get => Values.Get<string[]>(); set => Values.Set(value); }

    /// <summary>
    /// Looked up on every access instead of being kept in a static field, so the properties follow
    /// whatever record ProgramState holds at that moment.
    /// </summary>
    private static Record Values => ProgramState.Of<Record>();

    /// <summary>
    /// Reads into the shared record itself, so the properties have no copy to refresh.
    /// </summary>
    public static void Deserialize(BytesReader reader) => Values.Deserialize(reader);

    public static void Serialize(BytesWriter writer) => Values.Serialize(writer);

    /// <summary>
    /// Pairs each name with its default. The default's type has to match the property's Get: "" for
    /// string, false for bool, an empty array for string[]. Entries stand in the order of the
    /// properties above, which makes a missing one easy to spot.
    /// </summary>
    private sealed class Record() : SettingsRecord(
        (nameof(AppName), ""),
        (nameof(MicrobitUrl), ""),
        (nameof(UserProtocolUrl), ""),
        (nameof(PrivacyUrl), ""),
        (nameof(ChildrenPrivacyUrl), ""),
        (nameof(PurchasePrivacyUrl), ""),
        (nameof(QualificationUrl), ""),
        (nameof(AdUrl), ""),
        (nameof(T1LearningReportUrl), ""),
        (nameof(LearningReportUrl), ""),
        (nameof(T4LearningReportUrl), ""),
        (nameof(EnableGuestLogin), false),
        (nameof(CrashReportIDAndroid), ""),
        (nameof(CrashReportIDiOS), ""),
        (nameof(IMKeyDev), ""),
        (nameof(IMKey), ""),
        (nameof(IMHostDev), ""),
        (nameof(IMHost), ""),
        (nameof(ClassInfoHostDev), ""),
        (nameof(ClassInfoHost), ""),
        (nameof(IMReveiverPrefix), ""),
        (nameof(IMAppID), ""),
        (nameof(CaptchaAppIds), Array.Empty<string>()),
        (nameof(Clientnames), Array.Empty<string>()),
        (nameof(BusinessTypes), Array.Empty<string>()));
}
