using static Tessary.Blockwork.Constants;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The words in which the rows of the catalogue are written.</summary>
internal static class RowWords
{
    public static BlockLine Line(RowText text, params RowArg[] args) => new(text, null, args);

    /// <summary>A line that is nothing but one argument.</summary>
    public static BlockLine Only(RowArg arg) => new("%1", null, arg);

    public static BlockLine Centred(RowText text, params RowArg[] args) => new(text, ALIGN_CENTRE, args);

    /// <summary>Room for a stack of blocks.</summary>
    public static BlockLine Mouth(string name) => Only(_ => new() { type = "input_statement", name = name });

    /// <summary>The arrow at the foot of a loop.</summary>
    public static readonly BlockLine LoopArrow = new("%1", ALIGN_RIGHT, Image("repeat.svg", 24, 24, "*", flipRtl: true));

    /// <summary>A socket for any reporter.</summary>
    public static RowArg Value(string name) => _ => new() { type = "input_value", name = name };

    /// <summary>A socket for a condition.</summary>
    public static RowArg Condition(string name) => _ => new() { type = "input_value", name = name, check = ["Boolean"] };

    /// <summary>
    /// A menu. The menus of costumes, backdrops, sounds and sprites follow the project; sprites come after the given options.
    /// </summary>
    public static RowArg Menu(string name, params (RowText Text, string Value)[] options) => Menu(name, language => In(language, options));

    /// <summary>A menu whose texts come from a table of their own.</summary>
    public static RowArg Menu(string name, Func<LocaleLanguage, List<BlockInitMessageArgDropdownOption>> options) =>
        language => new BlockInitMessageArgDropdown { type = "field_dropdown", name = name, _options = options(language) };

    /// <summary>A choice of directions in a grid; the values are names of cells, such as "UpLeft".</summary>
    public static RowArg Grid(string name, params (RowText Text, string Value)[] options) => language =>
    {
        var grid = Menu(name, options)(language);
        grid.type = "field_grid";
        return grid;
    };

    /// <param name="name">Empty for most icons.</param>
    public static RowArg Image(string src, int width, int height, string alt = "", bool flipRtl = false, string name = "") =>
        _ => new BlockInitMessageArgImage
        {
            type = "field_image", name = name, _src = src, _width = width, _height = height, _alt = alt, _flipRtl = flipRtl,
        };

    /// <summary>The line between a category's icon and the words of the block.</summary>
    public static readonly RowArg IconSeparator =
        _ => new BlockInitMessageArgVerticalSeparator { type = "field_vertical_separator", _width = 4, _height = 100 };

    public static RowArg Label(RowText text) => language =>
        new BlockInitMessageArgLabel { type = "field_label", _text = text.In(language) };

    /// <summary>The name on an argument of a custom block.</summary>
    public static RowArg NameLabel(string name) => _ => new BlockInitMessageArgLabel { type = "field_label_serializable", name = name };

    /// <summary>A menu of plain variables.</summary>
    public static RowArg Variable(string name) => _ => new BlockInitMessageArgVariable { type = "field_variable", name = name };

    public static RowArg List(string name) =>
        _ => new BlockInitMessageArgVariable { type = "field_variable", name = name, _variableTypes = [LIST_VARIABLE_TYPE] };

    /// <param name="first">The name of the message that is made when there is none.</param>
    public static RowArg Message(string name, RowText first) => language => new BlockInitMessageArgVariable
    {
        type = "field_variable", name = name, _variable = first.In(language), _variableTypes = [BROADCAST_MESSAGE_VARIABLE_TYPE],
    };

    /// <summary>The name on the reporter of a variable or list.</summary>
    public static RowArg VariableName(string name, string variableType) =>
        _ => new BlockInitMessageArgVariableGetter { type = "field_variable_getter", name = name, _variableType = variableType };

    public static RowArg Number(string name, string value = "", string min = "", string precision = "") =>
        _ => new BlockInitMessageArgNumber { type = "field_number", name = name, _value = value, _min = min, _precision = precision };

    public static RowArg NumberMenu(string name, string value, string min, string precision,
        params (RowText Text, string Value)[] options) =>
        language => new BlockInitMessageArgNumberDropdown
        {
            type = "field_numberdropdown", name = name, _value = value, _min = min, _precision = precision,
            _options = In(language, options),
        };

    public static RowArg Angle(string name, string value) => _ =>
        new BlockInitMessageArgAngle { type = "field_angle", name = name, _value = value };

    public static RowArg Note(string name, string value) => _ =>
        new BlockInitMessageArgNote { type = "field_note", name = name, _value = value };

    public static RowArg Text(string name) => _ => new BlockInitMessageArgTextInput { type = "field_input", name = name };

    public static RowArg RemovableText(string name, string text) =>
        _ => new BlockInitMessageArgTextInput { type = "field_input_removable", name = name, _text = text };

    /// <param name="colour">"RANDOM" gives each block a colour of its own.</param>
    public static RowArg ColourPicker(string name, string colour) =>
        _ => new BlockInitMessageArgColourSlider { type = "field_colour_slider", name = name, _colour = colour };

    /// <summary>An argument of a type without settings.</summary>
    public static RowArg Plain(string type, string name) => _ => new() { type = type, name = name };

    /// <summary>The colours of the menu blocks of a category.</summary>
    public static RowColours MenuColours(string key) => () =>
    {
        var colours = ColoursOf(key);
        return (colours.secondaryColor, colours.secondaryColor, colours.tertiaryColor);
    };

    public static RowColours CategoryColours(string key) => () =>
    {
        var colours = ColoursOf(key);
        return (colours.primaryColor, colours.secondaryColor, colours.tertiaryColor);
    };

    /// <summary>White, as the boxes in which values are typed.</summary>
    public static readonly RowColours White = () =>
    {
        var white = Blockwork.Colours.Instance.GetColor("textField");
        return (white, white, white);
    };

    private static List<BlockInitMessageArgDropdownOption> In(LocaleLanguage language, (RowText Text, string Value)[] options) =>
        [.. options.Select(option => new BlockInitMessageArgDropdownOption(option.Text.In(language), option.Value))];

    private static Colour ColoursOf(string key) =>
        (Blockwork.Colours.Instance[key] ?? throw new ArgumentException($"There are no colours for {key}.", nameof(key))).Get<Colour>();
}
