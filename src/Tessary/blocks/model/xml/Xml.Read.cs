/*
 * Builds blocks from XML and supplies the steps that ScriptReader calls for each part of a block.
 * An entry point makes a reader, which creates the blocks with events off, hands child elements
 * other than connections to ReadPart, and calls ReadFlags once a block's children are done.
 * DomToBlock lists the variables before reading, so that Announce can tell afterwards which ones
 * were added. When reading fails, the reader has cleared away its unfinished blocks before the
 * exception gets here.
 */
using System.Globalization;
using System.Xml;
using Engine;
using Tessary.Core;

namespace Tessary.Blockwork;

internal static partial class Xml
{
    /// <summary>Builds every block without a view.</summary>
    public static bool ForceHideBlockView { get => Now.ForceHideBlockView; set => Now.ForceHideBlockView = value; }

    /// <summary>Builds a script, and then raises the events for it and for the variables it brought along.</summary>
    public static Block DomToBlock(XmlNode xmlBlock, Workspace workspace)
    {
        // Has to be taken before Read, because a variable field may create the variable it names.
        // With events off the list stays empty, as Announce then returns without looking at it.
        var known = Events.IsEnabled() ? workspace.GetAllVariables() : [];
        var reader = new ScriptReader(xmlBlock, workspace, withViews: true);
        reader.Read();
        return Announce(reader.Top, workspace, known);
    }

    /// <summary>For XML out of a file. Null, with a line in the log, when it is damaged or holds a block that is unknown.</summary>
    public static Block? TryDomToBlock(XmlNode xmlBlock, Workspace workspace)
    {
        try
        {
            return DomToBlock(xmlBlock, workspace);
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException or InvalidDataException or FormatException)
        {
            EngineLog.Error(e, $"The block {XmlUtil.GetAttribute(xmlBlock, "type")} could not be built.");
            return null;
        }
    }

    /// <summary>Builds a block with everything in and below it, without views and events.</summary>
    public static Block DomToBlockHeadless(XmlNode xmlBlock, Workspace workspace, string? blockId = null)
    {
        var reader = new ScriptReader(xmlBlock, workspace, withViews: false, blockId);
        reader.Read();
        return reader.Top;
    }

    /// <param name="known">The variables that were there before the block.</param>
    private static Block Announce(Block block, Workspace workspace, List<IVariableModel> known)
    {
        if (!Events.IsEnabled()) return block;
        // Variable events go out first, so whoever replays the events in order has the variables
        // before the block whose fields refer to them.
        foreach (var variable in Variables.getAddedVariables(workspace, known)) Events.Fire(new EventsVarCreate(variable));
        Events.Fire(new EventsBlockCreate(block));
        return block;
    }

    /// <summary>
    /// Takes the children that ReadStack doesn't handle itself, in document order. A mutation
    /// therefore has to stand ahead of any fields or inputs that depend on it, which is how
    /// ElementOf writes them.
    /// </summary>
    private static void ReadPart(Block block, XmlElement part)
    {
        switch (part.Name.ToLowerInvariant())
        {
            case "mutation":
                block.blockMixin?.DomToMutation(part, block.IsHaveUI);
                break;
            case "field" or "title":
                DomToField(block, XmlUtil.GetAttribute(part, "name"), part);
                break;
            case "comment":
                ReadComment(block, part);
                break;
            case "data":
                block.data = XmlUtil.TextContent(part);
                break;
            default:
                BlockLog.Warn($"{part.ParentNode?.OuterXml} Ignoring unknown tag: {part.Name}");
                break;
        }
    }

    /// <summary>A covered shadow is known by its id, in the script store too. Copies come without one.</summary>
    private static XmlElement WithId(XmlElement shadow)
    {
        if (shadow.HasAttribute("id")) return shadow;
        // The id goes on a deep copy, so the XML that was passed in stays as it was.
        var copy = (XmlElement)shadow.CloneNode(true);
        copy.SetAttribute("id", Uid.GenUid());
        return copy;
    }

    private static void ReadComment(Block block, XmlNode xml)
    {
        var text = XmlUtil.TextContent(xml);
        if (block is not BlockSvg rendered)
        {
            block.SetCommentText(text);
            return;
        }
        // A missing or unreadable value leaves false. Case doesn't matter, so the "True" that
        // ZedavuzCommentToDom writes is understood.
        _ = bool.TryParse(XmlUtil.GetAttribute(xml, "minimized"), out var minimized);
        _ = bool.TryParse(XmlUtil.GetAttribute(xml, "pinned"), out var pinned);
        rendered.SetCommentText(text, XmlUtil.GetAttribute(xml, "id"), Whole("x") ?? 0, Whole("y") ?? 0, minimized, pinned);
        if (Whole("w") is { } width && Whole("h") is { } height) rendered.comment?.SetSize(width, height);

        int? Whole(string name) => ReadWhole(xml, name);
    }

    /// <summary>
    /// Runs after the block's fields and inputs are read. An absent attribute leaves the block's
    /// own setting alone, which is why ElementOf can omit whatever is at its default.
    /// </summary>
    private static void ReadFlags(Block block, XmlNode xml)
    {
        if (Flag("inline") is { } inline) block.SetInputsInline(inline);
        if (XmlUtil.GetAttribute(xml, "disabled") is { } disabled) block.SetDisabled(disabled == "disabled" || IsTrue(disabled));
        if (Flag("deletable") is { } deletable) block.SetDeletable(deletable);
        if (Flag("movable") is { } movable) block.SetMovable(movable);
        if (Flag("editable") is { } editable) block.SetEditable(editable);
        if (Flag("collapsed") is { } collapsed) block.SetCollapsed(collapsed);

        // Null means the attribute is absent. Any value other than "true" counts as false, "1" and
        // "yes" included.
        bool? Flag(string name) => XmlUtil.GetAttribute(xml, name) is { } value ? IsTrue(value) : null;

        static bool IsTrue(string value) => value.Equals("true", StringComparison.OrdinalIgnoreCase);
    }

    public static void DomToField(Block block, string? fieldName, XmlNode xml)
    {
        if (block.GetField(fieldName) is not { } field)
        {
            BlockLog.Warn($"Ignoring non-existent field {fieldName} in block {block.rawType}");
            return;
        }
        var text = XmlUtil.TextContent(xml);
        if (field is IFieldVariable named) DomToFieldVariable(block.LiveWorkspace, xml, text, named);
        else field.SetValue(XmlUtil.GetAttribute(xml, "id") ?? text);
    }

    /// <summary>An id wins over a name. A variable that the project lacks is made.</summary>
    public static void DomToFieldVariable(Workspace workspace, XmlNode xml, string text, IFieldVariable field)
    {
        var type = XmlUtil.GetAttribute(xml, "variabletype", "");
        if (type == "''") type = "";
        var id = XmlUtil.GetAttribute(xml, "id");
        IVariableModel? variable = null;
        if (workspace.DataBridge != null)
        {
            // A wrong name is merely logged: with id "a1" and text "speed", a variable a1 called
            // "pace" is still used. A wrong type is logged here too, but then fails the check
            // further down.
            if (!string.IsNullOrEmpty(id))
            {
                variable = workspace.GetVariableById(id);
                if (variable == null) BlockLog.Warn($"try get vairable by id {id} text {text} type {type} is null");
                else if (variable.VariableName != text || variable.VariableType != type)
                    BlockLog.Warn(
                        $"try get vairable by id {id} text {text} type {type} "
                        + $"but text from id is {variable.VariableName} type from id is {variable.VariableType}");
            }
            variable ??= workspace.GetVariable(text, type);
        }
        if (variable == null)
        {
            BlockLog.Warn($"Variable to dom but text {text} with type {type} is not in data bridge");
            variable = workspace.DataBridge?.CreateVariable(text, type, false, id, false, false, true);
        }
        if (variable == null)
        {
            // Reached without a data bridge, or when no variable could be made. The field then
            // keeps the bare id from the XML.
            field.SetValue(id);
            return;
        }
        // A missing type was read as "", so it clashes with a variable of type "Number" and
        // throws. DomToWorkspace then leaves out this script, and TryDomToBlock returns null.
        if (variable.VariableType != type)
            throw new InvalidDataException(
                $"Serialized variable type with id '{variable.VariableId}' had type {variable.VariableType}, "
                + $"and does not match variable field that references it: {DomToText(xml)}.");
        field.SetValue(variable.VariableId);
    }

    /// <summary>The last block and the last shadow directly inside.</summary>
    private static (XmlElement? Block, XmlElement? Shadow) BlocksIn(XmlNode part)
    {
        XmlElement? block = null, shadow = null;
        foreach (var element in ChildrenOf(part))
            if (IsNamed(element, "block")) block = element;
            else if (IsNamed(element, "shadow")) shadow = element;
        // An input with a shadow and a block gives both: Held stores the shadow on the connection
        // and builds the block. With a shadow alone, that is what gets built.
        return (block, shadow);
    }

    /// <summary>Without texts, white space and comments.</summary>
    private static IEnumerable<XmlElement> ChildrenOf(XmlNode node)
    {
        // The walk is lazy and follows NextSibling, so a caller must not remove the current
        // element before moving on.
        for (var at = node.FirstChild; at != null; at = at.NextSibling)
            if (at is XmlElement element)
                yield return element;
    }

    private static bool IsNamed(XmlNode node, string name) => node.Name.Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// "-40" gives -40. A missing attribute, "12.5", " 12" and a number too large for int all give
    /// null.
    /// </summary>
    private static int? ReadWhole(XmlNode xml, string name) =>
        int.TryParse(XmlUtil.GetAttribute(xml, name), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
            ? value
            : null;

    private static State Now => SceneState.Of<State>();

    private sealed class State
    {
        /// <summary>
        /// NewBlock reads this for each block, so a change during a paused load affects the blocks
        /// still to come.
        /// </summary>
        public bool ForceHideBlockView;
    }
}
