using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Blocks were changed.</summary>
internal abstract class EventsBlockBase : EventsAbstract
{
    protected EventsBlockBase(Block? block)
    {
        BlockId = block?.Id;
        WorkspaceId = block?.Workspace?.Id ?? "";
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["blockId"] = BlockId;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        BlockId = json.GetString("blockId", null);
    }

    protected static List<string> ReadIds(JObject json) =>
        json["ids"] is JArray list
            ? list.Select(id => id.GetString()).ToList()
            : ProcedureUtils.JsonStringToList(json.GetString("ids"))?.ConvertAll(id => id ?? "") ?? [];

    /// <summary>Deletes what is left of a block tree; a block takes the blocks below it along.</summary>
    protected void DisposeBlocks(Workspace workspace, List<string> ids, string missing)
    {
        foreach (var id in ids)
            if (workspace.GetBlockById(id) is { } block) block.Dispose(false, false, false, 0, 0);
            else if (id == BlockId) BlockLog.Warn(missing + id);
    }

    /// <summary>A custom block came or went: the palette has to follow.</summary>
    protected static void RefreshPalette(Workspace workspace) => workspace.DataBridge?.UpdateToolbox();
}
