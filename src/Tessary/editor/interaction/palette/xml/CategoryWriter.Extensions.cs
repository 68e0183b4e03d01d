/*
 * Builds the XML of the music, pen, magic and challenge categories, one string per call. A method
 * opens its category, appends blocks in the order they are to appear, and returns the text that
 * Close reads from the shared _xml buffer. Open empties that buffer, so calls on one writer must
 * follow one another and not overlap. None of these methods calls LastGap, so their strings end
 * without a category separator.
 */
namespace Tessary.Blockwork;

/// <summary>The categories that are shown only once they are added.</summary>
internal sealed partial class CategoryWriter
{
    public string Music()
    {
        Open(PaletteCategory.Music);
        // Number formats with the invariant culture, so the field reads 0.25 even where the system
        // would write 0,25.
        Block("music_playDrumForBeats", Menu("DRUM", "music_menu_DRUM"), Number("BEATS", 0.25));
        Block("music_restForBeats", Number("BEATS", 0.25));
        // Number would name the field NUM, but this shadow keeps its value in NOTE, so it is built
        // directly.
        Block("music_playNoteForBeats", new Shadow("NOTE", "note", "NOTE", "60"), Number("BEATS", 0.25));
        Block("music_setInstrument", Menu("INSTRUMENT", "music_menu_INSTRUMENT"));
        Block("music_setTempo", Number("TEMPO", 60));
        Block("music_changeTempo", Number("TEMPO", 20));
        Monitored("music_getTempo");
        return Close();
    }

    public string Pen()
    {
        Open(PaletteCategory.Pen);
        Blocks("pen_clear", "pen_stamp", "pen_penDown", "pen_penUp");
        Block("pen_setPenColorToColor", Menu("COLOR", "colour_picker"));
        Block("pen_changePenColorParamBy", Menu("COLOR_PARAM", "pen_menu_colorParam"), Number("VALUE", 10));
        Block("pen_setPenColorParamTo", Menu("COLOR_PARAM", "pen_menu_colorParam"), Number("VALUE", 50));
        Block("pen_changePenSizeBy", Number("SIZE", 1));
        Block("pen_setPenSizeTo", Number("SIZE", 1));
        return Close();
    }

    public string Magic()
    {
        Open(PaletteCategory.Magic);
        Blocks("magicblocks_magicGoNext", "magicblocks_magicNoticePassFail");
        Block("magicblocks_magicGoNextWithInfo", Text("INFO", "info"));
        Block("magicblocks_magicNoticePassFailWithInfo", Text("INFO", "info"));
        Blocks("magicblocks_magicHideRelatives", "magicblocks_magicPrecedentRunningHat");
        return Close();
    }

    public string Challenge()
    {
        Open(PaletteCategory.Challenge);
        // In the full listing this test and the sprite test below both hold, so both groups are
        // written; for a palette exactly one of them does.
        if (ForStage)
        {
            Block("challenge_setStageType");
            Block("challenge_setGridType", Number("X", 1), Number("Y", 1));
            Block("challenge_getGridType", Number("X", 1), Number("Y", 1));
            Block("challenge_setGridTips", Number("X", 1), Number("Y", 1), Text("SOURCE", Texts.AssetName.In(_language)));
            Block("challenge_getGridTip", Number("X", 1), Number("Y", 1));
        }

        if (ForSprite)
        {
            Block("challenge_setTargetAttribute");
            // The id contains the target's id: a target with the id cat gets cat_attribute, so two
            // sprites don't share one block.
            Block("challenge_attribute", _target.id + "_attribute");
            Block("challenge_setTargetInfo", Text("INFO", "info"));
            Block("challenge_setTargetSpeed", Number("SPEED", 0.5));
            Blocks("challenge_getTargetInfoNumber", "challenge_pickup", "challenge_attack");
            Block("challenge_istargetingrid", Menu("CHALLENGETARGET_OPTION", "challenge_targetoptions"));
            Block("challenge_waitAndPlayAnimation", Number("DURATION", 0.5));
        }

        Blocks("challenge_studentBlockCount", "challenge_timeCost", "challenge_targetMoved");
        return Close();
    }
}
