/*
 * Holds the table of instruments and answers lookups by index and by id, as well as building the
 * block menus. GetInstrumentIndex turns an id or a number into a place in the table, and
 * GetInstrumentInfo turns such a place back into the record with its folder, release time and
 * recorded notes. The menu methods list the same rows in the same order, with the name in the
 * chosen language as the label and the id as the value.
 */
using Tessary.Blockwork;
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <param name="dirName">The folder of the samples below "instruments".</param>
/// <param name="releaseTime">Seconds in which a note fades out after its end.</param>
/// <param name="samples">The notes that were recorded, from the lowest on; 60 is middle C.</param>
internal sealed record OneInstrument(
    string id, string English, string Chinese, string dirName, float releaseTime, params int[] samples);

/// <summary>The instruments of the music blocks, in the order of their menu. A target keeps its instrument's index.</summary>
internal static class MusicInstrumentInfo
{
    /// <summary>
    /// Places count from 0 while the labels count from 1, so "(1) Piano" is at 0 and "(21) Synth
    /// Pad" at 20. Inserting or moving a row changes what an index already held elsewhere refers
    /// to, so a new instrument belongs at the end. The numbers after the release time are the
    /// recorded notes and must rise: the bass has 36 and 48, many others only 60.
    /// </summary>
    public static IReadOnlyList<OneInstrument> instruments { get; } =
    [
        new("music.instrumentPiano", "(1) Piano", "(1) 钢琴", "1-piano", 0.5f, 24, 36, 48, 60, 72, 84, 96, 108),
        new("music.instrumentElectricPiano", "(2) Electric Piano", "(2) 电钢琴", "2-electric-piano", 0.5f, 60),
        new("music.instrumentOrgan", "(3) Organ", "(3) 风琴", "3-organ", 0.5f, 60),
        new("music.instrumentGuitar", "(4) Guitar", "(4) 吉他", "4-guitar", 0.5f, 60),
        new("music.instrumentElectricGuitar", "(5) Electric Guitar", "(5) 电吉他", "5-electric-guitar", 0.5f, 60),
        new("music.instrumentBass", "(6) Bass", "(6) 贝斯", "6-bass", 0.25f, 36, 48),
        new("music.instrumentPizzicato", "(7) Pizzicato", "(7) 拨弦", "7-pizzicato", 0.25f, 60),
        new("music.instrumentCello", "(8) Cello", "(8) 大提琴", "8-cello", 0.1f, 36, 48, 60),
        new("music.instrumentTrombone", "(9) Trombone", "(9) 长号", "9-trombone", 0.01f, 36, 48, 60),
        new("music.instrumentClarinet", "(10) Clarinet", "(10) 单簧管", "10-clarinet", 0.01f, 48, 60),
        new("music.instrumentSaxophone", "(11) Saxophone", "(11) 萨克斯管", "11-saxophone", 0.01f, 36, 60, 84),
        new("music.instrumentFlute", "(12) Flute", "(12) 长笛", "12-flute", 0.01f, 60, 72),
        new("music.instrumentWoodenFlute", "(13) Wooden Flute", "(13) 木长笛", "13-wooden-flute", 0.01f, 60, 72),
        new("music.instrumentBassoon", "(14) Bassoon", "(14) 巴松管", "14-bassoon", 0.01f, 36, 48, 60),
        new("music.instrumentChoir", "(15) Choir", "(15) 唱诗班", "15-choir", 0.25f, 48, 60, 72),
        new("music.instrumentVibraphone", "(16) Vibraphone", "(16) 颤音琴", "16-vibraphone", 0.5f, 60, 72),
        new("music.instrumentMusicBox", "(17) Music Box", "(17) 八音盒", "17-music-box", 0.25f, 60),
        new("music.instrumentSteelDrum", "(18) Steel Drum", "(18) 钢鼓", "18-steel-drum", 0.5f, 60),
        new("music.instrumentMarimba", "(19) Marimba", "(19) 马林巴琴", "19-marimba", 0.01f, 60),
        new("music.instrumentSynthLead", "(20) Synth Lead", "(20) 合成主音", "20-synth-lead", 0.1f, 60),
        new("music.instrumentSynthPad", "(21) Synth Pad", "(21) 合成柔音", "21-synth-pad", 0.25f, 60),
    ];

    /// <summary>
    /// Null for an index outside the table instead of an exception, which GetInstrumentIndex relies
    /// on as its range check.
    /// </summary>
    public static OneInstrument? GetInstrumentInfo(int index) =>
        index >= 0 && index < instruments.Count ? instruments[index] : null;

    /// <summary>The piano's for an unknown id.</summary>
    public static int GetInstrumentIndex(string instrumentId)
    {
        // The number is tried before the id, as with the drums, so a value that gives a valid
        // place never reaches the search below.
        int place = Zedavuz3MusicBlocks.PlaceOfNumber(instrumentId);
        // With 21 rows, place 20 is returned as it is, while 21 or a negative place gives null and
        // falls through to the search.
        if (GetInstrumentInfo(place) is not null) return place;
        for (int i = 0; i < instruments.Count; i++)
        {
            // The match is exact, including upper and lower case.
            if (instruments[i].id == instrumentId) return i;
        }

        // Index 0 is the piano only as long as its row stays first. Callers get a valid index in
        // every case and cannot tell an unknown id from the piano's own.
        return 0;
    }

    /// <summary>The menu; empty for a language without names.</summary>
    public static List<BlockInitMessageArgDropdownOption> GetInstrumentOptionsInitStruct(LocaleLanguage language) => language switch
    {
        LocaleLanguage.en => [.. instruments.Select(item => new BlockInitMessageArgDropdownOption(item.English, item.id))],
        LocaleLanguage.zh => [.. instruments.Select(item => new BlockInitMessageArgDropdownOption(item.Chinese, item.id))],
        _ => [],
    };

    /// <summary>Empty for a language without names.</summary>
    public static string GetInstrumentOptionsJson(LocaleLanguage language) =>
        GetInstrumentOptionsInitStruct(language) is [_, ..] options ? Zedavuz3MusicBlocks.MenuAsText(options) : "";
}
