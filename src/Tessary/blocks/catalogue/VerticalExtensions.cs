using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>The extensions that definitions name: colours, shapes, outputs and context menus.</summary>
internal static class VerticalExtensions
{
    private static readonly string[] ColourKeys =
    [
        "control", "data", "data_lists", "sounds", "motion", "looks", "event", "sensing", "pen", "operators", "more", "music", "challenge",
    ];

    public static void registerAll()
    {
        foreach (var key in ColourKeys) Extensions.register("colours_" + key, colourHelper(key));
        Extensions.register("colours_textfield", COLOUR_TEXTFIELD);
        Extensions.register("shape_statement", block => Shape(block, ShapeModeType.BarMode, previous: true, next: true));
        Extensions.register("shape_hat", block => Shape(block, ShapeModeType.ArcBarMode, previous: false, next: true));
        Extensions.register("shape_end", block => Shape(block, ShapeModeType.BarMode, previous: true, next: false));
        Extensions.register("shape_procedures_definition", block => Shape(block, ShapeModeType.NewBlockMode, previous: false, next: true));
        Extensions.register("output_number", block => Output(block, OUTPUT_SHAPE_ROUND, "Number"));
        Extensions.register("output_string", block => Output(block, OUTPUT_SHAPE_ROUND, "String"));
        Extensions.register("output_boolean", block => Output(block, OUTPUT_SHAPE_HEXAGONAL, "Boolean"));
        Extensions.registerMixin("procedure_def_contextmenu", block => block.customContextMenu = DefinitionMenu);
        Extensions.registerMixin("procedure_call_contextmenu", block => block.customContextMenu = CallMenu);
        Extensions.register("zedavuz_extension", ZEDAVUZ_EXTENSION);
        Extensions.registerMixin("contextMenu_getVariableBlock", DataExtensions.CUSTOM_CONTEXT_MENU_GET_VARIABLE_MIXIN);
        Extensions.registerMixin("contextMenu_getListBlock", DataExtensions.CUSTOM_CONTEXT_MENU_GET_LIST_MIXIN);
    }

    public static Action<Block> colourHelper(string category)
    {
        if (Colours.Instance[category] is not { } entry || !entry.Is<Colour>())
            throw new ArgumentException($"Could not find colours for category \"{category}\"");
        var colours = entry.Get<Colour>();
        return block => block.SetColour(colours.primaryColor, colours.secondaryColor, colours.tertiaryColor);
    }

    private static void COLOUR_TEXTFIELD(Block block)
    {
        var colour = Colours.Instance.GetColor("textField");
        block.SetColour(colour, colour, colour);
    }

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
        block.SetOutputShape(shape);
        block.SetOutput(true, check);
    }

    private static void ZEDAVUZ_EXTENSION(Block block)
    {
        if (block is BlockSvg rendered) rendered.isZedavuzExtension = true;
    }

    /// <summary>A definition is edited, not duplicated.</summary>
    private static void DefinitionMenu(Block block, List<ContextMenu.MenuOption> options)
    {
        options.Add(Procedures.makeEditOption(block));
        if (block.GetInputTargetBlock(Constants.PROTOTYPE_INPUT) == null) return;
        var duplicate = Msg.Text(block.CurrentLanguage, DUPLICATE);
        var index = options.FindIndex(option => option.text == duplicate);
        if (index >= 0) options.RemoveAt(index);
    }

    private static void CallMenu(Block block, List<ContextMenu.MenuOption> options) => options.Add(Procedures.makeEditOption(block));
}
