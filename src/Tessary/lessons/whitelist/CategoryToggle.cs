/*
 * Pairs a coloured button with the on/off state of one block category. A press flips the state,
 * which rewrites the caption, and then tells the subscriber. Setting the value from outside
 * rewrites the caption only, so a caller can mirror the blocks without switching them.
 */
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;

namespace Tessary.IDEGUI;

/// <summary>Switches all blocks of a category. Its caption says what the next press does.</summary>
internal sealed class CategoryToggle
{
    private static readonly SKColor ExtensionColour = new(1, 194, 181);

    public CategoryToggle(string id, string name)
    {
        (categoryId, categoryName) = (id, name);
        toggle = new StrongerButton(OnToggleChange) { name = id, togglesOnClick = true };
        toggle.AddToClassList("CategoryToggle");
        toggle.SetColor(ColourOf(id));
        // Runs the setter, which writes the first caption, so the button and the name must be set
        // before.
        value = true;
    }

    public string categoryId { get; }

    public string categoryName { get; }

    public StrongerButton toggle { get; }

    /// <summary>The category is switched on.</summary>
    public bool value
    {
        get;
        set
        {
            field = value;
            ShowCaption();
        }
    }

    /// <summary>Gets the category's id, and true when it was switched off.</summary>
    public Action<string, bool>? OnValueChange { get; set; }

    public void OnToggleChange()
    {
        value = !value;
        // Inverted for the listener: pressing a category that is on makes the value false and
        // passes true.
        OnValueChange?.Invoke(categoryId, !value);
    }

    /// <summary>
    /// Category ids can differ from the colour table's keys, as "sound" does from "sounds";
    /// unlisted ids are looked up unchanged.
    /// </summary>
    private static SKColorF ColourOf(string id) => id switch
    {
        "magicblocks" or "music" or "pen" or "challenge" => ExtensionColour,
        "sound" => Primary("sounds"),
        "events" => Primary("event"),
        "variables" => Primary("data"),
        "myBlocks" => Primary("more"),
        _ => Primary(id),
    };

    private static SKColorF Primary(string key) => Colours.Instance[key]?.Get<Colour>().primaryColor ?? ExtensionColour;

    private void ShowCaption() =>
        toggle.SetText((value ? Texts.HideCategory : Texts.ShowCategory).In(VEStaticData.LocaleLanguage, categoryName));
}
