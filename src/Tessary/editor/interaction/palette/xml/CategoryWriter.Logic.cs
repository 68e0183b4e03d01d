/*
 * Builds the XML of the categories for events, control, sensing, operators, variables and own
 * blocks. Each method opens its category, which empties the shared _xml buffer, then appends
 * blocks and gaps in display order and returns the finished text. ForSprite and ForStage choose
 * the blocks that fit the target, and both hold when everything is listed for a teacher.
 * _hasGridBlocks adds the blocks for lessons on a grid. Variables and MyBlocks share Custom, as a
 * palette gets no blocks from here for them.
 */
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>The categories that steer scripts and compute.</summary>
internal sealed partial class CategoryWriter
{
    public string Events()
    {
        Open(PaletteCategory.Events);
        Blocks("event_whenflagclicked", "event_whenkeypressed");
        if (ForStage) Block("event_whenstageclicked");
        if (ForSprite) Block("event_whenthisspriteclicked");
        Block("event_whenbackdropswitchesto");
        Gap();
        Block("event_whengreaterthan", Number("VALUE", 10));
        Gap();
        Block("event_whenbroadcastreceived");
        Block("event_broadcast", Menu("BROADCAST_INPUT", "event_broadcast_menu"));
        Block("event_broadcastandwait", Menu("BROADCAST_INPUT", "event_broadcast_menu"));
        LastGap();
        // With a grid, the separator that a palette gets from LastGap stands between the common
        // events and the ones below, and none follows them. Without a grid it ends the category.
        if (!_hasGridBlocks) return Close();

        Blocks("challenge_whenbepickedup", "challenge_whenbeattacked", "challenge_whenMoveFail", "challenge_whenJumpFail");
        Blocks("challenge_start", "challenge_whenStart");
        if (ForSprite) Blocks("challenge_whenOverlap", "challenge_whenThrough");
        return Close();
    }

    public string Control()
    {
        Open(PaletteCategory.Control);
        // The third argument replaces the shadow type math_number, but the value still goes into
        // the field NUM.
        Block("control_wait", Number("DURATION", 1, "math_positive_number"));
        Gap();
        Block("control_repeat", Number("TIMES", 10, "math_whole_number"));
        // A bare string after the type is the block's id, not a second block; Blocks would write
        // two. This id holds no target id, so it is the same for every target.
        Block("control_forever", "forever");
        Gap();
        Blocks("control_if", "control_if_else");
        Block("control_wait_until", "wait_until");
        Block("control_repeat_until", "repeat_until");
        Gap();
        Block("control_stop");
        Gap();
        // Only this block and the deleting one depend on the target. The stage can still create
        // clones of sprites, so control_create_clone_of stays outside the tests.
        if (ForSprite) Block("control_start_as_clone");
        Block("control_create_clone_of", Menu("CLONE_OPTION", "control_create_clone_of_menu"));
        if (ForSprite) Block("control_delete_this_clone");
        LastGap();
        return Close();
    }

    public string Sensing()
    {
        Open(PaletteCategory.Sensing);
        // The gap belongs inside the test: for the stage it would otherwise open the category with
        // nothing above it.
        if (ForSprite)
        {
            Block("sensing_touchingobject", Menu("TOUCHINGOBJECTMENU", "sensing_touchingobjectmenu"));
            Block("sensing_touchingcolor", Menu("COLOR", "colour_picker"));
            Block("sensing_coloristouchingcolor", Menu("COLOR", "colour_picker"), Menu("COLOR2", "colour_picker"));
            Block("sensing_distanceto", Menu("DISTANCETOMENU", "sensing_distancetomenu"));
            Gap();
        }

        Block("sensing_askandwait", "askandwait", Text("QUESTION", SENSING_ASK_TEXT));
        // The block's id comes from MonitorManager.monitorBlockInfo, so a type passed to Monitored
        // needs an entry there.
        Monitored("sensing_answer");
        Gap();
        Block("sensing_keypressed", Menu("KEY_OPTION", "sensing_keyoptions"));
        Blocks("sensing_mousedown", "sensing_mousex", "sensing_mousey");
        Gap();
        if (ForSprite)
        {
            Block("sensing_setdragmode", "sensing_setdragmode");
            Gap();
        }

        Monitored("sensing_loudness");
        Gap();
        Monitored("sensing_timer");
        Block("sensing_resettimer");
        Gap();
        // Menu gives its shadow no id, so the with expression adds one. The block itself has the
        // id "of".
        Block("sensing_of", "of", Menu("OBJECT", "sensing_of_object_menu") with { Id = "sensing_of_object_menu" });
        Gap();
        Block("sensing_current", "current");
        Block("sensing_dayssince2000");
        Gap();
        Monitored("sensing_username");
        LastGap();
        return Close();
    }

    public string Operators()
    {
        Open(PaletteCategory.Operators);
        foreach (string type in (string[])["operator_add", "operator_subtract", "operator_multiply", "operator_divide"]) OfTwoNumbers(type);
        Gap();
        Block("operator_random", Number("FROM", 1), Number("TO", 10));
        Gap();
        // The operands are text shadows, unlike those of the arithmetic blocks, so words can be
        // compared as well as numbers.
        foreach (string type in (string[])["operator_gt", "operator_lt", "operator_equals"])
            Block(type, Text("OPERAND1", ""), Text("OPERAND2", "50"));
        Gap();
        Blocks("operator_and", "operator_or", "operator_not");
        Gap();
        Block("operator_join", Text("STRING1", OPERATORS_JOIN_APPLE), Text("STRING2", OPERATORS_JOIN_BANANA));
        Block("operator_letter_of", Number("LETTER", 1, "math_whole_number"), Text("STRING", OPERATORS_JOIN_APPLE));
        Block("operator_length", Text("STRING", OPERATORS_JOIN_APPLE));
        Block("operator_contains", "operator_contains", Text("STRING1", OPERATORS_JOIN_APPLE), Text("STRING2", OPERATORS_LETTEROF_APPLE));
        Gap();
        OfTwoNumbers("operator_mod");
        Block("operator_round", Empty("NUM"));
        Gap();
        Block("operator_mathop", Empty("NUM"));
        // Needs both flags, so a palette doesn't list this block even on a grid; a teacher's list
        // has it in challenge mode.
        if (_listsEverything && _hasGridBlocks) OfTwoNumbers("operator_compare");
        LastGap();
        return Close();
    }

    public string Variables() => Custom(PaletteCategory.Variables, "data_white_list_dummy");

    public string MyBlocks() => Custom(PaletteCategory.MyBlocks, "procedures_white_list_dummy");

    private void OfTwoNumbers(string type) => Block(type, Empty("NUM1"), Empty("NUM2"));

    /// <param name="standIn">The block by which a teacher allows the category as a whole.</param>
    private string Custom(PaletteCategory category, string standIn)
    {
        Open(category);
        // For a palette the result is just the category element with nothing inside it.
        if (_listsEverything) Block(standIn);
        return Close();
    }
}
