using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The parts of the pen's colour that blocks can change.</summary>
internal static class PenConstant
{
    public static readonly string[] COLOR_MENU_IDS = ["color", "saturation", "brightness", "transparency"];

    public static readonly Dictionary<LocaleLanguage, string[]> COLOR_PARAM_NAMES = new()
    {
        [LocaleLanguage.en] = COLOR_MENU_IDS,
        [LocaleLanguage.zh] = ["颜色", "饱和度", "亮度", "透明度"],
    };

    /// <summary>The menu; empty for a language without names.</summary>
    public static List<BlockInitMessageArgDropdownOption> GetColorParamOptionsInitStruct(LocaleLanguage language) =>
        COLOR_PARAM_NAMES.TryGetValue(language, out var names)
            ? [.. names.Zip(COLOR_MENU_IDS, (text, value) => new BlockInitMessageArgDropdownOption(text, value))]
            : [];

    /// <summary>The menu in the notation of JSON block definitions, with a comma after every option.</summary>
    public static string GetColorParamOptionsJson(LocaleLanguage language) =>
        COLOR_PARAM_NAMES.TryGetValue(language, out var names)
            ? $"[{string.Concat(names.Zip(COLOR_MENU_IDS, (text, value) => $"['{text}','{value}'],"))}]"
            : "";
}
