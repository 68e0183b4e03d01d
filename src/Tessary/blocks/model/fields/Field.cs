using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tessary.VM;

namespace Tessary.Blockwork;

/// <summary>Checks a proposed value: gives the text to use, or null to refuse it.</summary>
internal delegate string? FieldValidator(Field field, string text);

/// <summary>
/// One item in a row of a block: a text box, a menu, a variable's name, a label. The value is what is stored
/// (<see cref="GetValueRaw"/>), the text what is shown (<see cref="GetText"/>).
/// </summary>
internal abstract partial class Field
{
    /// <summary>The name within the block; null for plain words.</summary>
    public string? name = "";

    public string? className = "blockwork__text";
    public bool EDITABLE = true;

    /// <summary>Whether the field is written to XML.</summary>
    public bool SERIALIZABLE = true;

    /// <summary>In block units.</summary>
    protected Vector2 size = new(24, 32);

    private string text = "";
    private DataStruct valueCache = DataStruct.EmptyString;
    private bool visible = true;
    private List<string>? argType;
    private FieldValidator? validator;
    private EventsBlockChange? blockChangeEvent;

    /// <summary>A constructor sets its first value itself, once it has what it needs for that.</summary>
    protected Field(FieldValidator? opt_validator, Block? sourceBlock, bool hasView)
    {
        validator = opt_validator;
        SourceBlock = sourceBlock;
        HasView = hasView;
    }

    /// <summary>Null until the field is in a block, and again once it is disposed.</summary>
    public Block? SourceBlock { get; set; }

    /// <summary>Whether the field is to be shown.</summary>
    public bool HasView { get; }

    /// <summary>Called after the value or the text changed. The field's view listens here.</summary>
    public Action? Changed { get; set; }

    /// <summary>Fields that go along with this one, before and after it.</summary>
    public Field? PrefixField { get; set; }
    public Field? SuffixField { get; set; }

    // Given by the layout of a block that is shown.
    public float renderWidth { get; set; }
    public float renderSep { get; set; }

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            valueCache = value;
        }
    }

    [MemberNotNullWhen(true, nameof(SourceBlock))]
    protected bool IsInScript => SourceBlock is { isInFlyout: false };

    public void setSourceBlock(Block? block) => SourceBlock = block;

    public bool isCurrentlyEditable() => EDITABLE && SourceBlock?.IsEditable() == true;

    public bool isVisible() => visible;

    public void setVisible(bool visible) => this.visible = visible;

    public Vector2 GetSize() => size;

    public void AddArgType(string argType) => (this.argType ??= []).Add(argType);

    public string? getArgTypes() => argType == null ? null : string.Join(' ', argType);

    public void setValidator(FieldValidator? handler) => validator = handler;

    public FieldValidator? getValidator() => validator;

    public virtual string? ClassValidator(string text) => text;

    /// <summary>Null when the text is refused.</summary>
    public string? CallValidator(string text)
    {
        var result = ClassValidator(text);
        return result == null || validator == null ? result : validator(this, result);
    }

    public virtual string? GetText() => text;

    /// <summary>The whole text: only a view shortens it.</summary>
    public string? getDisplayText() => GetText();

    public virtual void SetText(string? newText)
    {
        if (newText == null || newText == text) return;
        Text = newText;
        Changed?.Invoke();
    }

    /// <summary>Null when nothing is chosen.</summary>
    public virtual string? GetValueRaw() => GetText();

    /// <summary>Sets the value, fires the change event and writes it into the running scripts. Null is ignored.</summary>
    public virtual void SetValue(string? newValue)
    {
        if (newValue == null || newValue == GetValueRaw()) return;
        Announce(GetValueRaw(), newValue);
        SetText(newValue);
    }

    /// <summary>Fires the change event and writes the change into the script store.</summary>
    protected void Announce(string? oldValue, string newValue)
    {
        if (!IsInScript) return;
        if (Events.IsEnabled()) Events.Fire(FillBlockChangeEvent(oldValue, newValue));
        if (name != null) SourceBlock.Workspace?.Scripts.SetField(SourceBlock, name, newValue);
    }

    /// <summary>Uses one event again and again: typing makes many.</summary>
    protected EventsBlockChange FillBlockChangeEvent(string? oldValue, string? newValue)
    {
        blockChangeEvent ??= new EventsBlockChange(SourceBlock);
        blockChangeEvent.InitBlockChangeEvent("field", name, oldValue, newValue);
        SourceBlock!.Workspace?.TargetDataChange(); // callers have checked IsInScript
        return blockChangeEvent;
    }

    // Reading a value as a number keeps it as one until the text changes.

    public double GetValueDouble() => (valueCache = valueCache.DoubleValue).DoubleValue;

    public long GetValueInt() => (valueCache = valueCache.LongValue).LongValue;

    public bool GetValueBool() => (valueCache = valueCache.BooleanValue).BooleanValue;

    /// <summary>Whether the value is the id of a variable.</summary>
    public virtual bool ReferencesVariables() => false;

    /// <summary>The variable that the field names.</summary>
    /// <param name="curTarget">A clone has its own of its sprite's variables.</param>
    public virtual IVariableModel? GetVariable(IScriptTarget? curTarget) =>
        throw new NotSupportedException($"{GetType().Name} names no variable.");

    /// <summary>Called when the block becomes editable or ceases to be.</summary>
    public virtual void UpdateEditable() { }

    /// <summary>Does nothing: a field is ready when it is made.</summary>
    public void initModel() { }

    public virtual void Dispose()
    {
        ReleaseView();
        SourceBlock = null;
        validator = null;
        Changed = null;
    }
}
