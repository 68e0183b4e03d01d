/*
 * Builds the XML of the motion, looks and sound categories. Each public method empties the shared
 * _xml buffer through Open, appends its blocks in display order and returns the text from Close,
 * so one must finish before the next starts. Motion hands the sprite's part to SpriteMotion, which
 * picks between a short set for lessons on a grid and the full set in FreeMotion. When everything
 * is listed for a teacher, ForSprite and ForStage both hold and the blocks for either kind of
 * target appear together.
 */
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>The categories of what is seen and heard.</summary>
internal sealed partial class CategoryWriter
{
    public string Motion()
    {
        Open(PaletteCategory.Motion);
        // The full listing counts as a sprite even if its target is the stage, so the label
        // appears only in the palette of the stage.
        if (ForSprite) SpriteMotion();
        else Label(MOTION_STAGE_SELECTED);
        LastGap();
        return Close();
    }

    public string Looks()
    {
        Open(PaletteCategory.Looks);
        if (ForSprite)
        {
            Block("looks_sayforsecs", Text("MESSAGE", LOOKS_HELLO), Number("SECS", 2));
            Block("looks_say", Text("MESSAGE", LOOKS_HELLO));
            Block("looks_thinkforsecs", Text("MESSAGE", LOOKS_HMM), Number("SECS", 2));
            Block("looks_think", Text("MESSAGE", LOOKS_HMM));
            Gap();
            // The target's id is part of the block id, so each sprite has its own block here: one
            // with the id cat gets cat_switchcostumeto.
            Block("looks_switchcostumeto", _target.id + "_switchcostumeto", Menu("COSTUME", "looks_costume"));
            Block("looks_nextcostume");
        }

        Block("looks_switchbackdropto", Menu("BACKDROP", "looks_backdrops"));
        // The waiting form is for the stage alone, while sprites and the stage share the plain one
        // above.
        if (ForStage) Block("looks_switchbackdroptoandwait", Menu("BACKDROP", "looks_backdrops"));
        Block("looks_nextbackdrop");
        Gap();
        if (ForSprite)
        {
            Block("looks_changesizeby", Number("CHANGE", 10));
            Block("looks_setsizeto", Number("SIZE", 100));
            Gap();
        }

        Block("looks_changeeffectby", Number("CHANGE", 25));
        Block("looks_seteffectto", Number("VALUE", 0));
        Block("looks_cleargraphiceffects");
        Gap();
        if (ForSprite)
        {
            Blocks("looks_show", "looks_hide");
            Gap();
            Block("looks_gotofrontback");
            Block("looks_goforwardbackwardlayers", Number("NUM", 1, "math_integer"));
            Block("looks_costumenumbername", _target.id + "_costumenumbername");
        }

        Block("looks_backdropnumbername", "backdropnumbername");
        if (ForSprite) Monitored("looks_size");
        LastGap();
        return Close();
    }

    /// <summary>
    /// Nothing here tests the kind of target, since the stage can play sounds as well. The two
    /// playing blocks carry the target's id in theirs, which keeps them apart from those of other
    /// targets.
    /// </summary>
    public string Sound()
    {
        Open(PaletteCategory.Sound);
        Block("sound_playuntildone", _target.id + "_sound_playuntildone", Menu("SOUND_MENU", "sound_sounds_menu"));
        Block("sound_play", _target.id + "_sound_play", Menu("SOUND_MENU", "sound_sounds_menu"));
        Block("sound_stopallsounds");
        Gap();
        Block("sound_changeeffectby", Number("VALUE", 10));
        Block("sound_seteffectto", Number("VALUE", 100));
        Block("sound_cleareffects");
        Gap();
        Block("sound_changevolumeby", Number("VOLUME", -10));
        Block("sound_setvolumeto", Number("VOLUME", 100));
        Monitored("sound_volume");
        LastGap();
        return Close();
    }

    /// <summary>The toolbox finds these numbers by their ids and keeps them at the sprite's position.</summary>
    private static Shadow Coordinate(string input, string id) => Number(input, 0) with { Id = id };

    private void SpriteMotion()
    {
        // These steps come first whenever there is a grid, also in the full listing, where the
        // free motion blocks follow them.
        if (_hasGridBlocks)
        {
            Block("challenge_moveonestep");
            Block("challenge_movesteps", Number("STEPS", 10));
            Block("challenge_jump");
        }

        // Three outcomes: a palette on a grid gets the steps and just these two blocks; a palette
        // without a grid gets FreeMotion alone; the full listing always gets FreeMotion, after the
        // steps if it is for challenge mode.
        if (_hasGridBlocks && !_listsEverything)
        {
            GoToXY();
            PointInDirection();
        }
        else
        {
            FreeMotion();
        }

        Gap();
        Block("motion_setrotationstyle");
        Gap();
        Monitored("motion_xposition");
        Monitored("motion_yposition");
        Monitored("motion_direction");
    }

    private void FreeMotion()
    {
        Block("motion_movesteps", Number("STEPS", 10));
        Block("motion_turnright", Number("DEGREES", 15));
        Block("motion_turnleft", Number("DEGREES", 15));
        Gap();
        Block("motion_goto", Menu("TO", "motion_goto_menu"));
        GoToXY();
        Block("motion_glideto", "motion_glideto", Number("SECS", 1), Menu("TO", "motion_glideto_menu"));
        // Several blocks have inputs named X and Y, so each coordinate has an id of its own.
        // Changing one here breaks the lookup by which the toolbox updates it.
        Block("motion_glidesecstoxy", Number("SECS", 1), Coordinate("X", "glidex"), Coordinate("Y", "glidey"));
        Gap();
        PointInDirection();
        Block("motion_pointtowards", Menu("TOWARDS", "motion_pointtowards_menu"));
        Gap();
        Block("motion_changexby", Number("DX", 10));
        Block("motion_setx", Coordinate("X", "setx"));
        Block("motion_changeyby", Number("DY", 10));
        Block("motion_sety", Coordinate("Y", "sety"));
        Gap();
        Block("motion_ifonedgebounce");
    }

    /// <summary>
    /// Shared by the grid palette and FreeMotion, so movex and movey are the same in both.
    /// SpriteMotion takes one branch or the other, so the ids occur once in a category.
    /// </summary>
    private void GoToXY() => Block("motion_gotoxy", Coordinate("X", "movex"), Coordinate("Y", "movey"));

    private void PointInDirection() => Block("motion_pointindirection", Number("DIRECTION", 90, "math_angle"));
}
