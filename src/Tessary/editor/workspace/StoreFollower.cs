using System.Xml;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// Keeps the script store of a target, from which scripts run and are saved, in step with the workspace. Each event
/// changes only the records it concerns, so an edit costs the same in a long script as in a short one.
/// </summary>
internal sealed class StoreFollower(Workspace workspace)
{
    private int paused;

    /// <summary>Null for a workspace without a target and where blocks are only offered.</summary>
    private VM.Blocks? Store =>
        paused > 0 || workspace.IsPalette || workspace is WorkspaceSVG { IsWhiteListEditor: true }
            ? null
            : workspace.DataBridge?.GetTarget()?.blocks;

    /// <summary>While blocks are taken apart that the store should keep.</summary>
    public PauseScope Pause()
    {
        paused++;
        return new PauseScope(this);
    }

    public readonly struct PauseScope(StoreFollower owner) : IDisposable
    {
        public void Dispose() => owner.paused--;
    }

    public void Follow(EventsAbstract e)
    {
        if (e is EventsUI or EventsVarBase || Store is not { } store) return;
        if (e is EventsCommentBase { CommentId: { } commentId } && string.IsNullOrEmpty(e.BlockId)) WriteFreeComment(commentId);
        if (e.BlockId == null || !workspace.blockDB.TryGetValue(e.BlockId, out var block) || block.IsInsertionMarker()) return;
        switch (e)
        {
            case EventsBlockCreate { Xml: { } xml }:
                store.CreateBlock(xml, true, null);
                break;
            case EventsBlockMove move:
                if (workspace.blockDB.TryGetValue(move.OldParentId, out var oldParent)) WriteLinks(store, oldParent);
                Place(store, block);
                break;
            case EventsBlockChange { Element: "mutation" }:
                WriteMutation(store, block);
                break;
            case EventsCommentBase or EventsBlockChange { Element: "comment" }:
                if (store.getBlock(block.Id) is { } record) record.comment = CommentOf(block, record.comment);
                break;
        }
    }

    public void Remove(Block block)
    {
        if (Store is not { } store || store.getBlock(block.Id) is not { } record) return;
        foreach (var input in record.inputs.Values) RemoveCoveredShadow(store, input.shadow);
        store.RemoveBlock(block.Id);
    }

    /// <summary>When the script starts, counted from 0 among those of its target; -1 for a block inside a script.</summary>
    public int TurnOf(Block block) => Store?.scripts.IndexOf(block.Id) ?? -1;

    /// <summary>For a script that undo brings back: as a new one it would start last.</summary>
    public void GiveBackTurn(string? id, int turn)
    {
        if (id != null && turn >= 0) Store?.MoveScript(id, turn);
    }

    /// <summary>A comment that goes along with its block raises no event of its own.</summary>
    public void MoveComment(string blockId, System.Numerics.Vector2 place)
    {
        if (Store?.getBlock(blockId)?.comment is { } record) (record.x, record.y) = (Xml.ToWhole(place.X), Xml.ToWhole(place.Y));
    }

    public void SetField(Block block, string name, string text) => Store?.SetFieldData(block.Id, name, text);

    /// <summary>For a field that names a variable.</summary>
    public void SetVariable(Block block, string name, string id, string text)
    {
        if (Store is not { } store || store.getBlock(block.Id) is not { } record || !record.fields.TryGetValue(name, out var field)) return;
        record.fields[name] = field with { fieldId = id, fieldData = text };
        store.resetCache();
    }

    private void Place(VM.Blocks store, Block block)
    {
        var parent = block.GetParent();
        if (store.getBlock(block.Id) is not { } record)
            record = store.CreateBlock(Xml.BlockToDomWithXY(block), parent == null, parent?.Id);
        record.parent = parent?.Id;
        if (parent != null)
        {
            WriteLinks(store, parent);
            store.RemoveFromScript(record.id);
            return;
        }
        var (x, y) = block.GetRelativeToSurfaceXY();
        (record.x, record.y) = (Xml.ToWhole(x), Xml.ToWhole(y));
        store.AddScript(record.id);
    }

    /// <summary>Writes which blocks the block holds.</summary>
    private void WriteLinks(VM.Blocks store, Block block)
    {
        if (store.getBlock(block.Id) is not { } record) return;
        var old = record.inputs;
        record.inputs = new();
        foreach (var input in block.inputList)
        {
            if (input.connection?.TargetBlock() is not { } held || held.IsInsertionMarker()) continue;
            var shadow = held.IsShadow() ? held.Id : CoveredShadow(store, block, input.connection);
            record.inputs[input.name] = new(input.name, held.Id, shadow);
        }
        record.next = block.GetNextBlock()?.Id;

        foreach (var gone in old.Values)
            if (!record.inputs.Values.Any(input => input.shadow == gone.shadow)) RemoveCoveredShadow(store, gone.shadow);
        store.resetCache();
    }

    private void RemoveCoveredShadow(VM.Blocks store, string? id)
    {
        if (id != null && !workspace.blockDB.ContainsKey(id)) store.RemoveBlock(id);
    }

    /// <summary>The shadow under a plugged-in block lives on in the store alone.</summary>
    private static string? CoveredShadow(VM.Blocks store, Block block, Connection connection)
    {
        if (connection.GetShadowDom() is not XmlElement dom) return null;
        var id = XmlUtil.GetAttribute(dom, "id");
        return id != null && store.getBlock(id) != null ? id : store.CreateBlock(dom, false, block.Id).id;
    }

    private void WriteMutation(VM.Blocks store, Block block)
    {
        if (store.getBlock(block.Id) is not { } record) return;
        record.mutation = block.blockMixin?.MutationToDom(false) is { } dom ? VM.MutationAdapter.MutatorTagToObject(dom) : null;
        WriteLinks(store, block);
    }

    private void WriteFreeComment(string id)
    {
        if (workspace.DataBridge?.GetTarget()?.comments is not { } comments) return;
        if (workspace.GetCommentById(id) is { } comment) comments[id] = RecordOf(comment, comments.GetValueOrDefault(id));
        else comments.Remove(id);
    }

    private static VM.Comment? CommentOf(Block block, VM.Comment? before)
    {
        if ((block as BlockSvg)?.comment is not { } comment) return null;
        var record = RecordOf(comment, before);
        record.blockId = block.Id;
        return record;
    }

    private static VM.Comment RecordOf(IComment comment, VM.Comment? before)
    {
        var (width, height) = comment.GetHeightWidth();
        var (x, y) = (Xml.ToWhole(comment.GetXY().x), Xml.ToWhole(comment.GetXY().y));
        return new(comment.Id, comment.GetText(), x, y, Xml.ToWhole(width), Xml.ToWhole(height), comment.IsMinimized())
        {
            unknownKeys = before?.unknownKeys,
        };
    }
}
