/*
 * Describes the blocks for drums, notes, rests, instruments and tempo. The drum and instrument
 * menus get their options from tables in the VM's classes, through functions called with the
 * language when the menu is built, so new sounds are added there and not here.
 */
using Tessary.VM;
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class MusicBlocks
{
    private const string Statement = "colours_music shape_statement";

    /// <summary>
    /// Must stay above Rows, which copies this reference while it is filled.
    /// </summary>
    private static readonly RowArg Icon = Image("Icons/Blocks/block-music-icon", 100, 86, name: "icon");

    /// <summary>
    /// After the icon and the separator, the first socket is %3: in music_playDrumForBeats DRUM is
    /// %3 and BEATS is %4. The drum menu has no category, while the instrument menu has "music".
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("music_menu_DRUM", null, "output_string", Only(Menu("DRUM", MusicDrumInfo.GetDrumOptionsInitStruct)))
            { Colours = MenuColours("music") },
        new("music_playDrumForBeats", "music", Statement, Line(MUSIC_PLAYDRUMFORBEATS, Icon, IconSeparator, Value("DRUM"), Value("BEATS"))),
        new("music_restForBeats", "music", Statement, Line(MUSIC_RESTFORBEATS, Icon, IconSeparator, Value("BEATS"))),
        new("music_playNoteForBeats", "music", Statement, Line(MUSIC_PLAYNOTEFORBEATS, Icon, IconSeparator, Value("NOTE"), Value("BEATS"))),
        new("music_menu_INSTRUMENT", "music", "output_string", Only(Menu("INSTRUMENT", MusicInstrumentInfo.GetInstrumentOptionsInitStruct)))
            { Colours = MenuColours("music") },
        new("music_setInstrument", "music", Statement, Line(MUSIC_SETINSTRUMENT, Icon, IconSeparator, Value("INSTRUMENT"))),
        new("music_setTempo", "music", Statement, Line(MUSIC_SETTEMPO, Icon, IconSeparator, Value("TEMPO"))),
        new("music_changeTempo", "music", Statement, Line(MUSIC_CHANGETEMPO, Icon, IconSeparator, Value("TEMPO"))),
        new("music_getTempo", "music", "colours_music output_number", Line(MUSIC_GETTEMPO, Icon, IconSeparator)) { Monitor = true },
    ];
}
