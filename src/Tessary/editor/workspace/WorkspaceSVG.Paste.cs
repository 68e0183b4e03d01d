/*
 * Turns copied XML into a block or comment of this workspace. Paste picks the route by element
 * name; both routes build and place the copy with events off, then fire the create events by hand,
 * so that listeners meet it at its final place. Both work on a clone, which leaves the caller's
 * XML fit for pasting again.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using Toolkit;

namespace Tessary.Blockwork;

internal partial class WorkspaceSVG
{
    private const float StepRight = Constants.SNAP_RADIUS, StepDown = Constants.SNAP_RADIUS * 2;
    /// <summary>
    /// Stands in for a coordinate that is missing or unreadable.
    /// </summary>
    private const float Unplaced = 10;

    /// <summary>Pastes a copied block or free comment and selects it.</summary>
    public void Paste(XmlElement xml)
    {
        if (!Rendered) return;
        CancelCrurrentGesture();
        if (xml.Name.Equals("comment", StringComparison.OrdinalIgnoreCase)) PasteWorkspaceComment(xml);
        else PasteBlock(xml);
    }

    /// <summary>Moves the copy on until it lies on no other block and close to nothing that it would join.</summary>
    public void PasteBlock(XmlElement xml)
    {
        BlockSvg block;
        // Must be read before the block is built, because building it can add variables, which are
        // found below by comparison.
        List<IVariableModel> known = GetAllVariables();
        using (Events.Off("workspace PasteBlock"))
        {
            block = (BlockSvg)Xml.DomToBlock(WithVariablesOfThisTarget(xml), this);
            var (x, y) = (Number(xml, "x", Unplaced), Number(xml, "y", Unplaced));
            // "NaN" parses as a number, so such a copy gets through Number and stays where it was
            // built.
            if (!float.IsNaN(x) && !float.IsNaN(y))
            {
                block.MoveBy(x, y);
                block.blockView?.UpdateLayout();
                block.SettleComments();
                StepAside(block);
            }
        }
        // Variables are announced before the block, so whoever replays the events has them when
        // the block that uses them arrives.
        IVariableModel[] added = Variables.getAddedVariables(this, known);
        foreach (var variable in added) Events.Fire(new EventsVarCreate(variable));
        if (Events.IsEnabled() && !block.IsShadow()) Events.Fire(new EventsBlockCreate(block));
        if (added.Length > 0) DataBridge?.UpdateToolbox();
        block.Select();
    }

    public void PasteWorkspaceComment(XmlElement xml)
    {
        WorkspaceComment comment;
        using (Events.Off("workspace PasteWorkspaceComment"))
        {
            var copy = (XmlElement)xml.CloneNode(true);
            // An id already taken here would displace the living comment in commentDB; a free id
            // is kept.
            if (GetCommentById(XmlUtil.GetAttribute(copy, "id")) != null) copy.RemoveAttribute("id");
            comment = WorkspaceComment.FromXml(copy, this);
            Vector2 original = new(Number(xml, "x", Unplaced), Number(xml, "y", Unplaced));
            // Passes the middle of the copied box: with all four defaults, (10, 10) + (100, 80) /
            // 2 = (60, 50).
            Vector2 place = PlaceBesideComments(comment, original + new Vector2(Number(xml, "w", 100), Number(xml, "h", 80)) / 2);
            comment.MoveTo(place.X, place.Y);
        }
        WorkspaceComment.FireCreateEvent(comment);
        comment.Select();
    }

    private XmlElement WithVariablesOfThisTarget(XmlElement script)
    {
        var copy = (XmlElement)script.CloneNode(true);
        // Remembers the answer for each id, null included, so the bridge is asked once however
        // many fields share a variable.
        var here = new Dictionary<string, IVariableModel?>();
        foreach (var field in XmlUtil.GetElementsByTagName(copy, "field"))
        {
            string? type = XmlUtil.GetAttribute(field, "variabletype");
            if (type == null || XmlUtil.GetAttribute(field, "id") is not { Length: > 0 } id) continue;
            if (!here.TryGetValue(id, out var variable))
                here[id] = variable = DataBridge?.GetVariableForPaste(id, XmlUtil.TextContent(field), type);
            // Without a match the field keeps its copied id and name.
            if (variable == null) continue;
            XmlUtil.SetAttribute(field, "id", variable.VariableId);
            field.InnerText = TextCode.Encode(variable.VariableName);
        }

        return copy;
    }

    private void StepAside(BlockSvg block)
    {
        // Leaves out the pasted stack, which would otherwise block itself. The others stand still
        // during the loop, so their places are gathered once.
        IEnumerable<Block> others = topBlocks.Where(top => top != block).SelectMany(top => top.GetDescendants(false));
        Vector2[] corners = [.. others.Cast<BlockSvg>().Select(other => other.Corner)];
        IEnumerable<Connection> connections = others.SelectMany(other => other.GetConnections());
        Connection[] joints = [.. connections.Where(joint => joint.Type == Constants.NEXT_STATEMENT)];
        while (IsTaken(block, corners, joints)) block.MoveBy(StepRight, StepDown);
    }

    private static bool IsTaken(BlockSvg pasted, Vector2[] corners, Connection[] joints)
    {
        Vector2 place = pasted.Place;
        // A copy pasted at its source's place has distance 0, so it moves at least one step.
        if (Array.Exists(corners, corner => Vector2.Distance(corner, place) < 2)) return true;

        // Also where it would not join, like a stack that ends in a cap within a script, it would look joined.
        Vector2 top = place + new Vector2(BlockSvg.NOTCH_WIDTH * Constants.BLOCK_SCALE_DEFAULT, 0);
        if (pasted.previousConnection != null
            && Array.Exists(joints, joint => Vector2.Distance(new(joint.x, joint.y), top) < Constants.SNAP_RADIUS))
            return true;
        // Neighbours within the pasted stack itself don't count.
        return pasted.GetConnections(false).OfType<RenderedConnection>()
            .Select(connection => connection.closest(Constants.SNAP_RADIUS, place).connection?.GetSourceBlock())
            .Any(near => near != null && near.GetRootBlock() != pasted);
    }

    /// <summary>
    /// Invariant culture reads "1.5" alike on every system.
    /// </summary>
    private static float Number(XmlNode xml, string name, float otherwise) =>
        float.TryParse(XmlUtil.GetAttribute(xml, name), CultureInfo.InvariantCulture, out var value) ? value : otherwise;
}
