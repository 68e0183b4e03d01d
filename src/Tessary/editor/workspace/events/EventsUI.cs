/*
 * Carries a notice from the user interface as an element name with an old and a new value. It
 * switches RecordUndo off and does not override Run, so it serves to inform listeners. The old
 * value is not written to JSON.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Something was selected, or a comment opened. Never undone.</summary>
internal sealed class EventsUI : EventsAbstract
{
    public EventsUI(Block? block, string element, string? oldValue, string? newValue)
    {
        Type = Events.UI;
        BlockId = block?.Id;
        // Without a block the block id is null and the workspace id is "".
        WorkspaceId = block?.Workspace?.Id ?? "";
        Element = element;
        OldValue = oldValue;
        NewValue = newValue;
        RecordUndo = false;
    }

    /// <summary>"selected", "commentOpen" or "click".</summary>
    public string Element { get; set; }

    public string? OldValue { get; set; }

    public string? NewValue { get; set; }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["element"] = Element;
        // Null and "" are both left out, so the JSON does not tell them apart.
        if (!string.IsNullOrEmpty(NewValue)) json["newValue"] = NewValue;
        if (!string.IsNullOrEmpty(BlockId)) json["blockId"] = BlockId;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        Element = json.GetString("element");
        NewValue = json.GetString("newValue");
        BlockId = json.GetString("blockId");
    }
}
