/*
 * Records a change to one property of a block as an old and a new string, so that Run can apply
 * either one. Element names the property, and the switch in Run turns the string into the matching
 * setter call. A mutation goes through ApplyMutation, which hands XML to the block's mixin and
 * fires a further change event. One instance can be filled repeatedly with InitBlockChangeEvent,
 * while the copy constructor freezes its present state. ToJson writes the new value but not the
 * old one.
 */
using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>A property of one block changed: a field, its comment, a flag or its mutation.</summary>
internal sealed class EventsBlockChange : EventsBlockBase
{
    /// <summary>The values follow with <see cref="InitBlockChangeEvent"/>, as often as the event is used again.</summary>
    public EventsBlockChange(Block? block) : base(block) => Type = Events.CHANGE;

    public EventsBlockChange(Block? block, string element, string? name, string? oldValue, string? newValue) : this(block)
    {
        // Without a block both values stay null, so IsNull reports that nothing changed.
        if (block != null) InitBlockChangeEvent(element, name, oldValue, newValue);
    }

    /// <summary>A copy that stays as it is when the other event is used again.</summary>
    public EventsBlockChange(EventsBlockChange other) : this((Block?)null)
    {
        // The chained constructor was given no block, so the ids come from the other event; this
        // works even if the block has gone by now.
        BlockId = other.BlockId;
        WorkspaceId = other.WorkspaceId;
        Group = other.Group;
        RecordUndo = other.RecordUndo;
        Element = other.Element;
        Name = other.Name;
        OldValue = other.OldValue;
        NewValue = other.NewValue;
    }

    /// <summary>"field", "comment", "collapsed", "disabled", "inline", "mutation" or "checkbox".</summary>
    public string Element { get; set; } = "";

    /// <summary>The name of the field.</summary>
    public string? Name { get; set; }

    public string? OldValue { get; set; }

    public string? NewValue { get; set; }

    public void InitBlockChangeEvent(string element, string? name, string? oldValue, string? newValue)
    {
        // Group and undo flag are read again on each call, because a reused event may now belong
        // to another group than when it was constructed.
        Group = Events.group;
        RecordUndo = Events.recordUndo;
        Element = element;
        Name = name;
        OldValue = oldValue;
        NewValue = newValue;
    }

    /// <summary>
    /// Compares the exact strings: null and "" count as different, and so do "true" and "True".
    /// </summary>
    public override bool IsNull() => OldValue == NewValue;

    public override void Run(bool forward)
    {
        var workspace = GetEventWorkspace();
        // The pattern also fails when the workspace itself is missing, so both cases end in the
        // same warning.
        if (workspace?.GetBlockById(BlockId) is not { } block)
        {
            BlockLog.Warn("Can't change non-existent block: " + BlockId);
            return;
        }
        var value = forward ? NewValue : OldValue;
        switch (Element)
        {
            case "field":
                if (block.GetField(Name) is not { } field)
                {
                    BlockLog.Warn("Can't set non-existent field: " + Name);
                    return;
                }
                field.SetValue(value);
                break;
            case "comment":
                block.SetCommentText(value);
                break;
            case "collapsed":
                block.SetCollapsed(IsTrue(value));
                break;
            case "disabled":
                block.SetDisabled(IsTrue(value));
                break;
            case "inline":
                block.SetInputsInline(IsTrue(value));
                break;
            case "mutation":
                ApplyMutation(block, value);
                // The block's mutation has to be in place before the palette is rebuilt; blocks of
                // other types leave the palette alone.
                if (block.realtype == Constants.PROCEDURES_PROTOTYPE_BLOCK_TYPE) RefreshPalette(workspace);
                break;
            default:
                BlockLog.Warn("Unknown change type: " + Element);
                break;
        }

        // Parsing ignores case, so "True" and "true" both count; null, "" and "1" do not parse and
        // give false, which for "collapsed" means expanded.
        static bool IsTrue(string? value) => bool.TryParse(value, out var flag) && flag;
    }

    /// <summary>The text by which a "mutation" change keeps a block's mutation.</summary>
    public static string MutationText(Block block)
    {
        // A block without a mixin, or whose mixin writes no mutation, yields ""; ApplyMutation
        // turns that back into an empty mutation element.
        if (block.blockMixin?.MutationToDom(false) is not { } mutation) return "";
        (block.blockMixin as ProcedureCaller)?.AddCoveredShadows(mutation);
        return mutation.OuterXml;
    }

    private static void ApplyMutation(Block block, string? value)
    {
        // Has to be read before DomToMutation overwrites the state it describes.
        var old = MutationText(block);
        if (block.blockMixin is { } mixin)
        {
            // The mixin needs an element to read, so null or "" becomes an empty mutation; text
            // without an element throws.
            var text = string.IsNullOrEmpty(value) ? "<mutation></mutation>" : value;
            mixin.DomToMutation(Xml.FirstElementOf(text) ?? throw new XmlException($"Not a mutation: {text}"), block.IsHaveUI);
        }
        // Carries the value that was passed in, not the mutation as it reads afterwards, and is
        // fired even for a block without a mixin.
        Events.Fire(new EventsBlockChange(block, "mutation", null, old, value));
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["element"] = Element;
        if (!string.IsNullOrEmpty(Name)) json["name"] = Name;
        if (NewValue != null) json["newValue"] = NewValue;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        Element = json.GetString("element");
        Name = json.GetString("name");
        NewValue = json.GetString("newValue");
    }

    public override string GetPrintStringForDebug() =>
        base.GetPrintStringForDebug() + $", element = {Element}, name = {Name}, oldValue = {OldValue}, newValue = {NewValue}";
}
