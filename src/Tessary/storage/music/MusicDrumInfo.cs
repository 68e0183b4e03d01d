/*
 * Holds the table of drums and derives sample file names and block menus from it. GetDrumFileName
 * first uses the result of PlaceOfNumber as a zero-based index, and only when that lies outside
 * the table does it search for an equal id. The menu methods go through the rows in order and pair
 * the name in the chosen language with the id.
 */
using Tessary.Blockwork;
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>The drums of the music blocks, in the order of their menu.</summary>
internal static class MusicDrumInfo
{
    /// <summary>
    /// A row's place matters as much as its id: place 0 gives "1-snare" and place 17 "18-cuica",
    /// while 18 or a negative place yields a default tuple whose File is null, which leads on to
    /// the search by id. Moving a row therefore changes the drum that a number selects.
    /// </summary>
    private static readonly (string Id, string English, string Chinese, string File)[] Drums =
    [
        ("music.drumSnare", "(1) Snare Drum", "(1) 小军鼓", "1-snare"),
        ("music.drumBass", "(2) Bass Drum", "(2) 低音鼓", "2-bass-drum"),
        ("music.drumSideStick", "(3) Side Stick", "(3) 敲鼓边", "3-side-stick"),
        ("music.drumCrashCymbal", "(4) Crash Cymbal", "(4) 碎音钹", "4-crash-cymbal"),
        ("music.drumOpenHiHat", "(5) Open Hi-Hat", "(5) 开击踩镲", "5-open-hi-hat"),
        ("music.drumClosedHiHat", "(6) Closed Hi-Hat", "(6) 闭击踩镲", "6-closed-hi-hat"),
        ("music.drumTambourine", "(7) Tambourine", "(7) 铃鼓", "7-tambourine"),
        ("music.drumHandClap", "(8) Hand Clap", "(8) 鼓掌", "8-hand-clap"),
        ("music.drumClaves", "(9) Claves", "(9) 音棒", "9-claves"),
        ("music.drumWoodBlock", "(10) Wood Block", "(10) 木鱼", "10-wood-block"),
        ("music.drumCowbell", "(11) Cowbell", "(11) 牛铃", "11-cowbell"),
        ("music.drumTriangle", "(12) Triangle", "(12) 三角铁", "12-triangle"),
        ("music.drumBongo", "(13) Bongo", "(13) 邦戈鼓", "13-bongo"),
        ("music.drumConga", "(14) Conga", "(14) 康加鼓", "14-conga"),
        ("music.drumCabasa", "(15) Cabasa", "(15) 卡巴萨", "15-cabasa"),
        ("music.drumGuiro", "(16) Guiro", "(16) 刮瓜", "16-guiro"),
        ("music.drumVibraslap", "(17) Vibraslap", "(17) 颤音器", "17-vibraslap"),
        ("music.drumCuica", "(18) Cuica", "(18) 锯加鼓", "18-cuica"),
    ];

    /// <summary>The name of the sample in the folder "drums"; empty for an unknown drum.</summary>
    public static string GetDrumFileName(string drumId) =>
        Drums.ElementAtOrDefault(Zedavuz3MusicBlocks.PlaceOfNumber(drumId)).File ?? Array.Find(Drums, drum => drum.Id == drumId).File ?? "";

    /// <summary>The menu; empty for a language without names.</summary>
    public static List<BlockInitMessageArgDropdownOption> GetDrumOptionsInitStruct(LocaleLanguage language) => language switch
    {
        LocaleLanguage.en => [.. Drums.Select(drum => new BlockInitMessageArgDropdownOption(drum.English, drum.Id))],
        LocaleLanguage.zh => [.. Drums.Select(drum => new BlockInitMessageArgDropdownOption(drum.Chinese, drum.Id))],
        _ => [],
    };

    /// <summary>
    /// A language without names passes an empty list to MenuAsText here, whereas the instruments'
    /// counterpart returns an empty text without that call.
    /// </summary>
    public static string GetDrumOptionsJson(LocaleLanguage language) => Zedavuz3MusicBlocks.MenuAsText(GetDrumOptionsInitStruct(language));
}
