/*
 * Describes the blocks of the grid game as rows, which Blocks registers through initChallenge and
 * builds per language on request. The menus used in several rows are kept as shared RowArg fields,
 * so a block and its separate menu block offer the same choices under the same field name. A menu
 * entry pairs a label, which follows the language, with a value, which does not. Static fields are
 * set in the order they are written, so whatever Rows uses has to stand above it.
 */
using static Tessary.Blockwork.RowWords;
using static Tessary.Texts.LessonBlocks;

namespace Tessary.Blockwork;

/// <summary>The blocks of the game on a grid.</summary>
internal static class ChallengeBlocks
{
    /// <summary>
    /// Build splits these strings at the blanks and keeps their order, so "colours_pen
    /// shape_statement" becomes two extensions, one for the colours and one for the shape. The
    /// colours are independent of the category: most rows here name "challenge" but take the
    /// colours of the pen.
    /// </summary>
    private const string Statement = "colours_pen shape_statement";
    private const string Motion = "colours_motion shape_statement";
    private const string Hat = "colours_event shape_hat";
    private const string Number = "colours_pen output_number";
    private const string Truth = "colours_pen output_boolean";

    // The value is the side of a cell on the stage of 480 x 360.
    private static readonly (RowText, string)[] StageTypes =
    [
        (NormalStage, "Normal"),
        .. new[] { 4, 8, 12, 16, 20, 24, 32, 40, 48, 60, 80 }
            .Select(columns => ((RowText)GridStage.With(columns, columns * 3 / 4), $"{480 / columns}")),
    ];

    /// <summary>
    /// The eight cells around the target, clockwise from the right. It must stay above Cell and
    /// Neighbour, whose initialisers read it; spreading it into Cell while it is still null would
    /// throw.
    /// </summary>
    private static readonly (RowText, string)[] Around =
    [
        (Right, "Right"), (DownRight, "DownRight"), (Down, "Down"), (DownLeft, "DownLeft"),
        (Left, "Left"), (UpLeft, "UpLeft"), (Up, "Up"), (UpRight, "UpRight"),
    ];

    /// <summary>
    /// The values are the strings "True" and "False", not booleans, so code that reads the field
    /// has to compare text.
    /// </summary>
    private static readonly RowArg Ability = Menu("AVAILABLE", (Can, "True"), (Cannot, "False"));
    /// <summary>
    /// The value does not repeat the label: the entry labelled WalkedOn yields "Overlap", and
    /// JumpedOver yields "Passable". The same pairs come back in the longer ATTRIBUTE menus of Rows
    /// and have to be changed together.
    /// </summary>
    private static readonly RowArg CellAttribute = Menu("ATTRIBUTE", (WalkedOn, "Overlap"), (JumpedOver, "Passable"));
    /// <summary>
    /// Labelled by compass but valued by side, so East yields "Right", the same value that the
    /// entry Right has in Around.
    /// </summary>
    private static readonly RowArg Direction = Grid("CHOOSEDIR_OPTION", (East, "Right"), (South, "Down"), (West, "Left"), (North, "Up"));
    /// <summary>
    /// Nine choices: the eight neighbours and the target's own cell as "Center". Attacking uses
    /// Neighbour instead, so it can't be aimed at the own cell.
    /// </summary>
    private static readonly RowArg Cell = Grid("CHOOSEGRID_OPTION", [.. Around, (Here, "Center")]);
    /// <summary>
    /// Has a field name of its own, CHOOSEGRID2_OPTION, so code that reads a block must ask for the
    /// name that belongs to its menu.
    /// </summary>
    private static readonly RowArg Neighbour = Grid("CHOOSEGRID2_OPTION", Around);

    /// <summary>
    /// The arguments of a Line fill %1, %2 and so on in the order given, so they must fit the
    /// numbering in the text of each language. The stage menu works out its entries: 16 columns
    /// give 16 * 3 / 4 = 12 rows and the value 480 / 16 = "30". A new column count should divide
    /// 480 and be a multiple of 4, or the integer divisions cut off a remainder. Monitor is passed
    /// on as it stands, so a row that leaves it out hands over null, not false.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("challenge_setStageType", "challenge", Statement, Line(SetStageType, Menu("TYPE", StageTypes))),
        new("challenge_setGridType", "challenge", Statement,
            Line(SetGridType, Value("X"), Value("Y"), Ability, CellAttribute)),
        new("challenge_setGridTips", "challenge", Statement,
            Line(SetGridTips,
                Value("X"), Value("Y"), Menu("TIPS", (Background, "Background"), (Road, "Road"), (Thing, "Object")), Value("SOURCE"))),
        new("challenge_getGridType", "challenge", Truth, Line(GetGridType, Value("X"), Value("Y"), CellAttribute)) { Monitor = false },
        new("challenge_getGridTip", "challenge", "colours_pen output_string", Line(GetGridTip, Value("X"), Value("Y")))
            { Monitor = false },
        new("challenge_setTargetAttribute", "challenge", Statement, Line(SetTargetAttribute, Ability,
            Menu("ATTRIBUTE", (WalkedOn, "Overlap"), (JumpedOver, "Passable"), (Pickable, "Pickable"), (Attackable, "Attackable")))),
        new("challenge_setTargetInfo", "challenge", Statement, Line(SetTargetInfo, Value("INFO"))),
        new("challenge_setTargetSpeed", "challenge", Statement, Line(SetTargetSpeed,
            Menu("MOVETYPE", (Move, "move"), (Turn, "turn"), (Attack, "attack"), (PickUp, "pick")), Value("SPEED"))),
        new("challenge_getTargetInfoNumber", "challenge", Number, Line(GetTargetInfo, Cell)),
        new("challenge_moveonestep", "motion", Motion, Line(MoveOneStep, Direction)),
        new("challenge_movesteps", "motion", Motion, Line(MoveSteps, Direction, Value("STEPS"))),
        new("challenge_jump", "motion", Motion, Line(Jump, Direction)),
        MenuBlock("challenge_choosediroptions", "motion", Direction),
        MenuBlock("challenge_choosegridoptions", "pen", Cell),
        MenuBlock("challenge_choosegrid2options", "pen", Neighbour),
        new("challenge_pickup", "challenge", Statement, Line(PickUpAt, Cell)),
        new("challenge_attack", "challenge", Statement, Line(AttackAt, Neighbour)),
        new("challenge_whenbepickedup", "events", Hat, Line(WhenPickedUp)),
        new("challenge_whenbeattacked", "events", Hat, Line(WhenAttacked)),
        new("challenge_istargetingrid", "challenge", Truth, Line(IsTargetInGrid, Cell, Value("CHALLENGETARGET_OPTION"))),
        MenuBlock("challenge_targetoptions", "pen", Menu("CHALLENGETARGET_OPTION", (EmptyCell, "_empty_"))),
        new("challenge_whenMoveFail", "events", Hat, Line(WhenMoveFails)),
        new("challenge_whenJumpFail", "events", Hat, Line(WhenJumpFails)),
        new("challenge_whenOverlap", "events", Hat, Line(WhenOverlap)),
        new("challenge_whenThrough", "events", Hat, Line(WhenThrough)),
        new("challenge_studentBlockCount", "challenge", Number, Line(BlockCount)),
        new("challenge_timeCost", "challenge", Number, Line(TimeCost)),
        new("challenge_attribute", "challenge", Truth, Line(CanI,
            Menu("ATTRIBUTE", (WalkedOn, "Overlap"), (JumpedOver, "Passable"), (PickedUp, "Pickable"),
                (Attacked, "Attackable")))) { Monitor = true },
        new("challenge_targetMoved", "challenge", Number, Line(StepsMade)),
        new("challenge_start", "events", "colours_event shape_statement", Line(StartLevel)),
        new("challenge_whenStart", "events", Hat, Line(WhenLevelStarts)),
        new("challenge_waitAndPlayAnimation", "challenge", Statement, Line(WaitAndPlay, Value("DURATION"), Menu("ANIMATION",
            (Attack, "Attacking"), (Attacked, "UnderAttacking"), (PickUp, "Picking"), (PickedUp, "BePicking"),
            (Celebrate, "Celebrating"), (Lose, "Losing"), (Rest, "Idle")))),
    ];

    /// <summary>
    /// A block that is nothing but a menu. Its category is null, so the second argument only picks
    /// the colours: "motion" for the directions, "pen" for the cells. These come through Colours,
    /// as the only extension sets the output.
    /// </summary>
    private static BlockRow MenuBlock(string type, string colours, RowArg menu) =>
        new(type, null, "output_string", Only(menu)) { Colours = MenuColours(colours) };
}
