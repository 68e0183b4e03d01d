/*
 * Keeps a direction picked from a fixed set of options, built from JSON or an init struct through
 * FieldDropdown's option readers. The value names the chosen cell, and Text follows it through
 * TextOf whenever the value is set.
 */
using Newtonsoft.Json.Linq;

namespace Tessary.Blockwork;

/// <summary>A direction chosen among the nine cells of a grid.</summary>
internal sealed partial class FieldGrid : Field
{
    private readonly FieldDropdownMenu[] menuOptions;
    private string? value;

    /// <param name="menuOptions">The values are names of cells, such as "UpLeft".</param>
    public FieldGrid(FieldDropdownMenu[] menuOptions, FieldValidator? opt_validator, Block? block, bool hasView)
        : base(opt_validator, block, hasView)
    {
        this.menuOptions = menuOptions;
        // With no options the value stays null until SetValue is called.
        if (menuOptions.Length == 0) return;
        value = menuOptions[0].Value;
        Text = TextOf(value);
    }

    public static Field? CreateFromJson(JObject element, Block? sourceBlock, bool hasView) =>
        Create(element.ContainsKey("options") ? FieldDropdown.GetDefaultMenus(element) : null, sourceBlock, hasView);

    public static Field? CreateFromInitStruct(BlockInitMessageArgStructBase element, Block? sourceBlock, bool hasView) =>
        Create(element.options == null ? null : FieldDropdown.GetDefaultMenus(element.options), sourceBlock, hasView);

    private static FieldGrid? Create(FieldDropdownMenu[]? options, Block? block, bool hasView)
    {
        // Only null options prevent the field. An empty array still makes one.
        if (options != null) return new FieldGrid(options, null, block, hasView);
        BlockLog.Warn("FieldDropdown CreateFromJson failed.");
        return null;
    }

    public FieldDropdownMenu[] GetOptions() => menuOptions;

    public override string? GetValueRaw() => value;

    public override void SetValue(string? newValue)
    {
        if (newValue == null) return;
        // Setting the same value again is not announced, but Text is looked up afresh and Changed
        // is still raised.
        if (newValue != value) Announce(value, newValue);
        value = newValue;
        Text = TextOf(newValue);
        Changed?.Invoke();
    }

    /// <summary>A cell was chosen.</summary>
    public void OnItemSelected(string value) => SetValue(SourceBlock == null ? value : CallValidator(value));

    /// <summary>
    /// FindLast returns a default entry when nothing matches, and its Text is null, so the value
    /// then stands for itself. If two options share a value, the later one gives the text.
    /// </summary>
    private string TextOf(string value) =>
        Array.FindLast(menuOptions, option => option.Value == value) is { Text: not null } found ? found.Text : value;
}
