/*
 * Lists the sound blocks as rows of data: a menu of sounds, statements that play, stop and alter
 * sounds, and a value for the volume. Effect and Numbers must stand above Rows, since static
 * fields are initialised in textual order and Rows reads both while it is built.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class SoundBlocks
{
    /// <summary>
    /// Two extension names that VerticalExtensions registers: the first sets the colours, the
    /// second adds a previous and a next connection.
    /// </summary>
    private const string Statement = "colours_sounds shape_statement";

    private static readonly RowArg Effect = Menu("EFFECT", (SOUND_EFFECTS_PITCH, "PITCH"), (SOUND_EFFECTS_PAN, "PAN"));

    // They only stand in for the sounds of the sprite.
    private static readonly (RowText, string)[] Numbers =
        [.. Enumerable.Range(0, 10).Select(index => ((RowText)$"{index + 1}", $"{index}"))];

    /// <summary>
    /// The field of the menu row and the input of the two play rows share the name SOUND_MENU.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("sound_sounds_menu", null, "output_string", Only(Menu("SOUND_MENU", Numbers)))
            { AnyLanguage = true, Colours = MenuColours("sounds") },
        new("sound_play", "sounds", Statement, Line(SOUND_PLAY, Value("SOUND_MENU"))),
        new("sound_playuntildone", "sounds", Statement, Line(SOUND_PLAYUNTILDONE, Value("SOUND_MENU"))),
        new("sound_stopallsounds", "sounds", Statement, Line(SOUND_STOPALLSOUNDS)),
        new("sound_seteffectto", "sounds", Statement, Line(SOUND_SETEFFECTO, Effect, Value("VALUE"))),
        new("sound_changeeffectby", "sounds", Statement, Line(SOUND_CHANGEEFFECTBY, Effect, Value("VALUE"))),
        new("sound_cleareffects", "sounds", Statement, Line(SOUND_CLEAREFFECTS)),
        new("sound_changevolumeby", "sounds", Statement, Line(SOUND_CHANGEVOLUMEBY, Value("VOLUME"))),
        new("sound_setvolumeto", "sounds", Statement, Line(SOUND_SETVOLUMETO, Value("VOLUME"))),
        new("sound_volume", "sounds", "colours_sounds output_number", Line(SOUND_VOLUME)) { Monitor = true },
    ];
}
