/*
 * Describes the control blocks as rows, one BlockLine for each line of the block from top to
 * bottom. Blocks registers them through initControl and then adds control_stop, which changes its
 * shape and so has no row here. Mouth makes a line that takes other blocks, and LoopArrow closes
 * most of the loops as a last line of its own.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class ControlBlocks
{
    /// <summary>
    /// For blocks that others can follow. The forever loop and the deletion of a clone spell out
    /// their extensions, as they take shape_end instead.
    /// </summary>
    private const string Statement = "colours_control shape_statement";

    /// <summary>
    /// Input names must differ within a block but may recur between blocks: control_if_else has
    /// four lines, with SUBSTACK under the condition and SUBSTACK2 under the else, while control_if
    /// shares its text and first mouth. CLONE_OPTION names both the input of
    /// control_create_clone_of and the field of its menu block.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("control_forever", "control", "colours_control shape_end", Line(CONTROL_FOREVER), Mouth("SUBSTACK"), LoopArrow),
        new("control_repeat", "control", Statement, Line(CONTROL_REPEAT, Value("TIMES")), Mouth("SUBSTACK"), LoopArrow),
        new("control_if", "control", Statement, Line(CONTROL_IF, Condition("CONDITION")), Mouth("SUBSTACK")),
        new("control_if_else", "control", Statement,
            Line(CONTROL_IF, Condition("CONDITION")), Mouth("SUBSTACK"), Line(CONTROL_ELSE), Mouth("SUBSTACK2")),
        new("control_wait", "control", Statement, Line(CONTROL_WAIT, Value("DURATION"))),
        new("control_wait_until", "control", Statement, Line(CONTROL_WAITUNTIL, Condition("CONDITION"))),
        new("control_repeat_until", "control", Statement, Line(CONTROL_REPEATUNTIL, Condition("CONDITION")), Mouth("SUBSTACK"), LoopArrow),
        new("control_while", "control", Statement, Line(CONTROL_WHILE, Condition("CONDITION")), Mouth("SUBSTACK"), LoopArrow),
        new("control_for_each", "control", Statement, Line(CONTROL_FOREACH, Variable("VARIABLE"), Value("VALUE")), Mouth("SUBSTACK")),
        new("control_start_as_clone", "control", "colours_control shape_hat", Line(CONTROL_STARTASCLONE)),
        new("control_create_clone_of_menu", null, "output_string", Only(Menu("CLONE_OPTION", (CONTROL_CREATECLONEOF_MYSELF, "_myself_"))))
            { Colours = MenuColours("control") },
        new("control_create_clone_of", "control", Statement, Line(CONTROL_CREATECLONEOF, Value("CLONE_OPTION"))),
        new("control_delete_this_clone", null, "colours_control shape_end", Line(CONTROL_DELETETHISCLONE)),
        new("control_get_counter", "control", "colours_control output_number", Line(CONTROL_COUNTER)),
        new("control_incr_counter", "control", Statement, Line(CONTROL_INCRCOUNTER)),
        new("control_clear_counter", "control", Statement, Line(CONTROL_CLEARCOUNTER)),
        new("control_all_at_once", "control", Statement, Line(CONTROL_ALLATONCE), Mouth("SUBSTACK")),
    ];
}
