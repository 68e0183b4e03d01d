namespace Tessary.Blockwork;

/// <summary>The attributes of one category of the palette.</summary>
/// <param name="Name">The message that names it.</param>
/// <param name="Custom">Names the builder of a category whose blocks depend on the project.</param>
internal sealed record PaletteCategory(
    string Id, string Name, string Colour, string SecondaryColour, string? Custom = null, string? Icon = null)
{
    private const string WandIcon = "Icons/GUI/icon_option-mic-white";

    public static readonly PaletteCategory
        Motion = new("motion", "CATEGORY_MOTION", "#4C97FF", "#3373CC"),
        Looks = new("looks", "CATEGORY_LOOKS", "#9966FF", "#774DCB"),
        Sound = new("sound", "CATEGORY_SOUND", "#D65CD6", "#BD42BD"),
        Events = new("events", "CATEGORY_EVENTS", "#E1BA3F", "#CC9900"),
        Control = new("control", "CATEGORY_CONTROL", "#FFAB19", "#CF8B17"),
        Sensing = new("sensing", "CATEGORY_SENSING", "#4CBFE6", "#2E8EB8"),
        Operators = new("operators", "CATEGORY_OPERATORS", "#40BF4A", "#389438"),
        Variables = new("variables", "CATEGORY_VARIABLES", "#FF8C1A", "#DB6E00", Constants.VARIABLE_CATEGORY_NAME),
        MyBlocks = new("myBlocks", "CATEGORY_MYBLOCKS", "#FF6680", "#FF4D6A", Constants.PROCEDURE_CATEGORY_NAME),
        Music = new("music", "CATEGORY_MUSIC", "#FFFFFF", "#FF4D6A", Icon: "Icons/Blocks/block-music-icon"),
        Pen = new("pen", "CATEGORY_PEN", "#FFFFFF", "#FF4D6A", Icon: "Icons/Blocks/block-pen-icon"),
        Magic = new("magicblocks", "CATEGORY_MAGIC", "#FF6680", "#FF4D6A", Icon: WandIcon),
        Challenge = new("challenge", "CATEGORY_CHALLENGE", "#FF6680", "#FF4D6A", Icon: WandIcon);

    /// <summary>The id, the colours and the builder, as they stand in the category's element.</summary>
    public string Attributes =>
        $"id='{Id}' colour='{Colour}' secondaryColour='{SecondaryColour}'" + (Custom == null ? "" : $" custom='{Custom}'");
}
