/*
 * Holds a block's switches and descriptive values, and answers whether it may be deleted, moved or
 * edited. Those answers combine the block's own flag with the workspace's options and, for
 * deleting and moving, the shadow state. Changes to inline, disabled and collapsed go through
 * ChangeFlag, which reports them as events; the other setters here fire none themselves. BlockShap
 * is shared with the extensions and with ShapeByMouths, and the last write wins.
 */
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

internal partial class Block
{
    private bool deletable = true;
    private bool movable = true;
    private bool editable = true;
    private bool isShadow_;
    /// <summary>
    /// -1 means that no output shape has been set.
    /// </summary>
    private int outputShape = -1;
    protected bool collapsed;
    protected bool checkboxInFlyout;
    protected bool isInsertionMarker_;

    public ShapeModeType BlockShap = ShapeModeType.None;
    public bool inputsInline = true;

    /// <summary>How blocks of the type lay out their inputs.</summary>
    public bool inputsInlineDefault;

    public bool disabled;
    public string tooltip = "";
    public string? helpUrl;

    /// <summary>True: the block has no context menu.</summary>
    public bool contextMenu;

    /// <summary>Changes the entries of the block's context menu.</summary>
    public Action<Block, List<ContextMenu.MenuOption>>? customContextMenu;

    public string? category;
    public bool isInFlyout;
    public bool rendered;

    /// <summary>Free text that travels with the block.</summary>
    public string? data;

    public bool isRunning { get; internal set; }

    public virtual bool Visible { get; set; }

    public bool Dragging { get; private set; }

    public bool IsHat => BlockShap == ShapeModeType.ArcBarMode;

    /// <summary>
    /// A block without a workspace counts as writable.
    /// </summary>
    private bool IsReadOnly => Workspace?.Options.readOnly == true;

    public bool IsDeletable() => deletable && !isShadow_ && !IsReadOnly;

    /// <summary>
    /// Adds a condition that IsDeletable lacks: in a white-list editor blocks stay put but may
    /// still be deleted.
    /// </summary>
    public bool IsMovable() => movable && !isShadow_ && !IsReadOnly && !IsWhiteListEdit();

    /// <summary>Fields of shadows can be edited like any other.</summary>
    public bool IsEditable() => editable && !IsReadOnly;

    public bool IsWhiteListEdit() => Workspace is WorkspaceSVG { IsWhiteListEditor: true };

    public bool IsShadow() => isShadow_;

    public bool IsInsertionMarker() => isInsertionMarker_;

    public bool IsCollapsed() => collapsed;

    public bool GetInputsInline() => inputsInline;

    public int GetOutputShape() => outputShape;

    public string? GetCategory() => category;

    public bool HasCheckboxInFlyout() => checkboxInFlyout;

    public void SetDeletable(bool deletable) => this.deletable = deletable;

    public virtual void SetMovable(bool movable) => this.movable = movable;

    public virtual void SetShadow(bool shadow) => isShadow_ = shadow;

    public virtual void SetEditable(bool editable)
    {
        // Stored before the fields are told, so a field that asks IsEditable sees the new value.
        this.editable = editable;
        foreach (var field in inputList.SelectMany(input => input.fieldRow)) field.UpdateEditable();
    }

    /// <summary>The block shows where a dragged one would land.</summary>
    public void SetInsertionMarker(bool insertionMarker)
    {
        if (isInsertionMarker_ == insertionMarker) return;
        isInsertionMarker_ = insertionMarker;
        if (insertionMarker) SetColour(Colours.Instance.GetColor("insertionMarker"));
    }

    public virtual void SetInputsInline(bool newBoolean) => ChangeFlag(ref inputsInline, newBoolean, "inline");

    /// <summary>
    /// Marks this block alone; for the blocks inside, GetInheritedDisabled finds it out.
    /// </summary>
    public void SetDisabled(bool newBoolean) => ChangeFlag(ref disabled, newBoolean, "disabled");

    public virtual void SetCollapsed(bool newBoolean) => ChangeFlag(ref collapsed, newBoolean, "collapsed");

    private void ChangeFlag(ref bool flag, bool value, string element)
    {
        if (flag == value) return;
        flag = value;
        // The old value is the negation of the new one, since equal values returned above: turning
        // inline on reports False, then True. The flag is already changed when the event fires, so
        // listeners read the new state.
        if (Events.IsEnabled()) Events.Fire(new EventsBlockChange(this, element, null, (!value).ToString(), value.ToString()));
    }

    /// <summary>Whether a block around this one is disabled.</summary>
    public bool GetInheritedDisabled()
    {
        // Starts at the surrounding block, so the block's own flag does not count; the walk goes
        // on outwards until a disabled one is found.
        for (var at = GetSurroundParent(); at != null; at = at.GetSurroundParent())
            if (at.disabled)
                return true;
        return false;
    }

    public virtual void SetCheckboxInFlyout(bool hasCheckbox) => checkboxInFlyout = hasCheckbox;

    public void SetCategory(string? category) => this.category = category;

    public void SetTooltip(string newTip) => tooltip = newTip;

    public void SetHelpUrl(string? url) => helpUrl = url;

    public void SetOutputShape(int outputShape)
    {
        this.outputShape = outputShape;
        // A shape other than these two leaves BlockShap as it was, so one set earlier survives.
        BlockShap = outputShape switch
        {
            OUTPUT_SHAPE_HEXAGONAL => ShapeModeType.AngleMode,
            OUTPUT_SHAPE_ROUND => ShapeModeType.CircleMode,
            _ => BlockShap,
        };
    }

    /// <summary>Marks the block with all that it takes along.</summary>
    public virtual void SetDragging(bool adding)
    {
        // Sets the property on each block directly, so overrides of SetDragging run for this block
        // only.
        foreach (var block in GetDescendants(false)) block.Dragging = adding;
    }

    public virtual void SetFlyoutValue(bool v) => isInFlyout = v;

    /// <summary>Whether a block of the lesson flow is among this block and those in and below it.</summary>
    public bool HasMagic() =>
        GetDescendants(false).Exists(block => block.realtype?.Contains("magicblocks_", StringComparison.Ordinal) == true);
}
