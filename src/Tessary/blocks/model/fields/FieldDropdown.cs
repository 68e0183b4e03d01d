using Tessary.VM;

namespace Tessary.Blockwork;

/// <summary>One entry of a menu: the text shown and the value stored.</summary>
/// <param name="Visible">False: the entry counts but is not offered.</param>
internal readonly record struct FieldDropdownMenu(string Text, string Value, bool Visible = true);

/// <summary>A choice from a menu, which is fixed or follows the project.</summary>
internal partial class FieldDropdown : Field
{
    private readonly FieldDropdownMenu[]? menuOptions;
    private readonly Func<FieldDropdown, FieldDropdownMenu[]?>? menuGenerator;
    protected string? value;

    public FieldDropdown(Func<FieldDropdown, FieldDropdownMenu[]?> menuGenerator, FieldValidator? opt_validator, Block? block, bool hasView)
        : base(opt_validator, block, hasView)
    {
        this.menuGenerator = menuGenerator;
        SelectFirst();
    }

    public FieldDropdown(FieldDropdownMenu[]? menuOptions, FieldValidator? opt_validator, Block? block, bool hasView)
        : base(opt_validator, block, hasView)
    {
        this.menuOptions = menuOptions;
        SelectFirst();
    }

    /// <summary>For a field that finds its first value itself.</summary>
    protected FieldDropdown(FieldValidator? opt_validator, Block? block, bool hasView,
        Func<FieldDropdown, FieldDropdownMenu[]?> menuGenerator)
        : base(opt_validator, block, hasView) => this.menuGenerator = menuGenerator;

    /// <summary>The value may also be the number of an entry.</summary>
    public bool IsNumbered { get; init; }

    /// <summary>The value of the entry that the menu marks as chosen.</summary>
    public string? ChosenEntry => FindNumbered(value, GetOptions())?.Value ?? value;

    /// <summary>A menu that follows the project is worked out anew each time.</summary>
    public FieldDropdownMenu[]? GetOptions() => menuGenerator != null ? menuGenerator(this) : menuOptions;

    public bool IsOptionListDynamic() => menuGenerator != null;

    /// <summary>The entries are shown whole: no common start or end of theirs stands beside the menu.</summary>
    public void TrimOptions() => PrefixField = SuffixField = null;

    public override string? GetValueRaw() => value;

    public override void SetValue(string? newValue)
    {
        if (newValue == null) return;
        if (newValue != value) Announce(value, newValue);
        value = newValue;
        FieldDropdownMenu[]? options = GetOptions();
        Text = FindNumbered(newValue, options)?.Text ?? TextOf(newValue, options);
        Changed?.Invoke();
    }

    /// <summary>An entry was chosen from the menu.</summary>
    public virtual void OnItemSelected(string value) => SetValue(SourceBlock == null ? value : CallValidator(value));

    private void SelectFirst()
    {
        if (GetOptions() is not { Length: > 0 } options) return;
        value = options[0].Value;
        Text = TextOf(value, options);
    }

    private FieldDropdownMenu? FindNumbered(string? text, FieldDropdownMenu[]? options)
    {
        int place = IsNumbered ? Zedavuz3MusicBlocks.PlaceOfNumber(text ?? "") : -1;
        return place >= 0 && place < options?.Length ? options[place] : null;
    }

    /// <summary>A value that the menu doesn't have stands for itself; of equal ones the last counts.</summary>
    private static string TextOf(string value, FieldDropdownMenu[]? options)
    {
        var text = value;
        foreach (var option in options ?? [])
            if (option.Value == value)
                text = option.Text;
        return text;
    }
}
