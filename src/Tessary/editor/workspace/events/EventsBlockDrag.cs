/*
 * Carries two notices about dragging: a block crossing the edge of the blocks area, and the end of
 * a drag. Both switch RecordUndo off, and neither overrides Run here, so they inform listeners
 * rather than replay a change. The first leaves IsOutside to its creator, while the second gets it
 * in the constructor.
 */
using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>A dragged block left the blocks area or came back. Never undone.</summary>
internal sealed class EventsDragBlockOutside : EventsBlockBase
{
    public EventsDragBlockOutside(Block? block) : base(block)
    {
        Type = Events.DRAG_OUTSIDE;
        if (block != null) RecordUndo = false;
    }

    public bool IsOutside { get; set; }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["isOutside"] = IsOutside;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        IsOutside = json.GetBool("isOutside");
    }
}

/// <summary>A block drag ended. Never undone.</summary>
internal sealed class EventsEndBlockDrag : EventsBlockBase
{
    public EventsEndBlockDrag(Block? block, bool isOutside) : base(block)
    {
        Type = Events.END_DRAG;
        if (block == null) return;
        RecordUndo = false;
        IsOutside = isOutside;
        // The blocks are written out at construction, so the event can still describe them once
        // they have been disposed of.
        if (isOutside) Xml = Blockwork.Xml.BlockToDom(block, true);
    }

    public bool IsOutside { get; set; }

    /// <summary>The dragged blocks, when they were dropped outside the blocks area.</summary>
    public XmlElement? Xml { get; set; }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        // A drop inside the blocks area adds neither key.
        if (IsOutside) json["isOutside"] = true;
        if (Xml != null) json["xml"] = Blockwork.Xml.DomToText(Xml);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        IsOutside = json.GetBool("isOutside");
        Xml = ReadElement(json, "xml");
    }
}
