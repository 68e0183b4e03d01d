using Newtonsoft.Json.Linq;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>Looks up the texts of blocks and of the block editor.</summary>
internal static partial class Msg
{
    /// <summary>The texts by language index and message id.</summary>
    public static readonly string[][] messages = [MsgEn.messageEn, MsgZh.messageZh];

    public static string Text(LocaleLanguage language, Message msg) => messages[(int)language][(int)msg];

    /// <summary>Null for <see cref="Message.INVALID"/>, which has no text.</summary>
    public static string? Get(LocaleLanguage language, Message msg) => msg == Message.INVALID ? null : Text(language, msg);

    /// <summary>The empty text when the name is no message.</summary>
    public static string? Get(LocaleLanguage language, string? name) =>
        !string.IsNullOrEmpty(name) && char.IsLetter(name[0]) && Enum.TryParse<Message>(name, out var msg) ? Get(language, msg) : "";

    public static string GetEnum(Message msg) => msg.ToString();
}

/// <summary>Texts added while the program runs; messages refer to them by key.</summary>
internal class I18n
{
    public const string EN = "en";
    public const string CN = "cn";

    private static Dictionary<string, string>? mMsg;

    /// <summary>Null until the first text is added.</summary>
    public static IReadOnlyDictionary<string, string>? Msg => mMsg;

    /// <summary>Adds the properties of a JSON object; later texts replace earlier ones.</summary>
    public static void AddI18nFile(string text)
    {
        mMsg ??= [];
        foreach (var (key, value) in JObject.Parse(text))
            mMsg[key] = value?.ToString() ?? "";
    }

    public static void Dispose() => mMsg = null;
}
