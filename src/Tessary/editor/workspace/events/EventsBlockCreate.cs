/*
 * Remembers a new block tree as XML together with the ids of its blocks. The constructor takes
 * this snapshot, so the tree has to be complete by then. Undo disposes of the blocks by id, and
 * redo loads the XML into the workspace.
 */
using System.Xml;
using Newtonsoft.Json.Linq;

namespace Tessary.Blockwork;

/// <summary>A block tree was made.</summary>
internal sealed class EventsBlockCreate : EventsBlockBase
{
    public EventsBlockCreate(Block? block) : base(block)
    {
        Type = Events.CREATE;
        if (block == null) return;
        isProcDefBlock = block.realtype == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE;
        // The canvas position is stored just for a rendered workspace; otherwise the XML holds the
        // tree without it.
        Xml = block.LiveWorkspace.Rendered ? Blockwork.Xml.BlockToDomWithXY(block) : Blockwork.Xml.BlockToDom(block);
        Ids = Events.GetDescendantIds(block);
    }

    public bool isProcDefBlock { get; set; }

    /// <summary>Null only in an event that was read without it.</summary>
    public XmlElement? Xml { get; set; }

    public List<string> Ids { get; set; } = [];

    public override void Run(bool forward)
    {
        if (GetEventWorkspace() is not { } workspace) return;
        if (!forward) DisposeBlocks(workspace, Ids, "Can't uncreate non-existent block: ");
        else if (Xml != null) Load(Xml, workspace);
        // Runs after the blocks have changed, in both directions, since a definition coming or
        // going alters the palette.
        if (isProcDefBlock) RefreshPalette(workspace);
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["xml"] = Xml == null ? null : Blockwork.Xml.DomToText(Xml);
        json["ids"] = ProcedureUtils.ListToJsonString(Ids);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        Xml = ReadElement(json, "xml");
        Ids = ReadIds(json);
    }
}
