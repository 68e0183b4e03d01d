/*
 * Fills the Extensions registry with named actions that set a block's colours, connections, shape,
 * output and context menu. registerAll must run before blocks whose definitions use these names
 * are built, as Block looks the names up through Extensions.apply while it initialises. The colour
 * table has to be loaded by then too, because colourHelper reads it during registration, not when
 * a block is built. The menu methods run later still, through the block's customContextMenu.
 */
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>The extensions that definitions name: colours, shapes, outputs and context menus.</summary>
internal static class VerticalExtensions
{
    /// <summary>
    /// Each key is used twice: as the suffix of an extension name and as the key in Colours. One
    /// without a full colour entry makes registerAll throw before it reaches the registrations
    /// below the loop.
    /// </summary>
    private static readonly string[] ColourKeys =
    [
        "control", "data", "data_lists", "sounds", "motion", "looks", "event", "sensing", "pen", "operators", "more", "music", "challenge",
    ];

    public static void registerAll()
    {
        foreach (var key in ColourKeys) Extensions.register("colours_" + key, colourHelper(key));
        Extensions.register("colours_textfield", COLOUR_TEXTFIELD);
        Extensions.register("shape_statement", SHAPE_STATEMENT);
        Extensions.register("shape_hat", SHAPE_HAT);
        Extensions.register("shape_end", SHAPE_END);
        Extensions.register("shape_procedures_definition", SHAPE_PROCEDURES_DEFINITION);
        Extensions.register("output_number", OUTPUT_NUMBER);
        Extensions.register("output_string", OUTPUT_STRING);
        Extensions.register("output_boolean", OUTPUT_BOOLEAN);
        Extensions.registerMixin("procedure_def_contextmenu", PROCEDURE_DEF_CONTEXTMENU);
        Extensions.registerMixin("procedure_call_contextmenu", PROCEDURE_CALL_CONTEXTMENU);
        Extensions.register("zedavuz_extension", ZEDAVUZ_EXTENSION);
        Extensions.registerMixin("contextMenu_getVariableBlock", DataExtensions.CUSTOM_CONTEXT_MENU_GET_VARIABLE_MIXIN);
        Extensions.registerMixin("contextMenu_getListBlock", DataExtensions.CUSTOM_CONTEXT_MENU_GET_LIST_MIXIN);
    }

    public static Action<Block> colourHelper(string category)
    {
        // A missing entry and one that holds something other than a Colour fail alike.
        if (Colours.Instance[category] is not { } entry || !entry.Is<Colour>())
            throw new ArgumentException($"Could not find colours for category \"{category}\"");
        var colours = entry.Get<Colour>();
        // The action captures the colours read above, so a later replacement of the entry does not
        // reach blocks built with it.
        return block => block.SetColour(colours.primaryColor, colours.secondaryColor, colours.tertiaryColor);
    }

    public static void SHAPE_STATEMENT(Block block) => Shape(block, ShapeModeType.BarMode, previous: true, next: true);

    public static void SHAPE_HAT(Block block) => Shape(block, ShapeModeType.ArcBarMode, previous: false, next: true);

    public static void SHAPE_END(Block block) => Shape(block, ShapeModeType.BarMode, previous: true, next: false);

    public static void SHAPE_PROCEDURES_DEFINITION(Block block) => Shape(block, ShapeModeType.NewBlockMode, previous: false, next: true);

    public static void OUTPUT_NUMBER(Block block) => Output(block, OUTPUT_SHAPE_ROUND, "Number");

    public static void OUTPUT_STRING(Block block) => Output(block, OUTPUT_SHAPE_ROUND, "String");

    public static void OUTPUT_BOOLEAN(Block block) => Output(block, OUTPUT_SHAPE_HEXAGONAL, "Boolean");

    public static void PROCEDURE_DEF_CONTEXTMENU(Block block) => block.customContextMenu = DefinitionMenu;

    public static void PROCEDURE_CALL_CONTEXTMENU(Block block) => block.customContextMenu = CallMenu;

    private static void COLOUR_TEXTFIELD(Block block)
    {
        var colour = Colours.Instance.GetColor("textField");
        block.SetColour(colour, colour, colour);
    }

    /// <summary>
    /// False only skips a connection; it does not remove one that the definition made. True passes
    /// no check, so it replaces a check list that the definition set earlier.
    /// </summary>
    private static void Shape(Block block, ShapeModeType shape, bool previous, bool next)
    {
        block.SetInputsInline(true);
        block.BlockShap = shape;
        if (previous) block.SetPreviousStatement(true);
        if (next) block.SetNextStatement(true);
    }

    private static void Output(Block block, int shape, string check)
    {
        block.SetInputsInline(true);
        // Also sets BlockShap: round gives CircleMode, hexagonal AngleMode.
        block.SetOutputShape(shape);
        block.SetOutput(true, check);
    }

    private static void ZEDAVUZ_EXTENSION(Block block)
    {
        // Blocks without a rendered form are passed over.
        if (block is BlockSvg rendered) rendered.isZedavuzExtension = true;
    }

    /// <summary>A definition is edited, not duplicated.</summary>
    private static void DefinitionMenu(Block block, List<ContextMenu.MenuOption> options)
    {
        options.Add(Procedures.makeEditOption(block));
        // A definition without its prototype keeps the duplicate entry.
        if (block.GetInputTargetBlock(Constants.PROTOTYPE_INPUT) == null) return;
        // Entries are recognised by their text, so this must look it up in the language the menu
        // was built in.
        var duplicate = Msg.Text(block.CurrentLanguage, DUPLICATE);
        var index = options.FindIndex(option => option.text == duplicate);
        if (index >= 0) options.RemoveAt(index);
    }

    private static void CallMenu(Block block, List<ContextMenu.MenuOption> options) => options.Add(Procedures.makeEditOption(block));
}
