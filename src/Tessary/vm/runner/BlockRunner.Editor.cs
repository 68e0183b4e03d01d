/*
 * Turns a click on a block into a start or stop of its script, and keeps the lit blocks of the
 * edited workspace in step with processDB. The ProcessId built from the clicked block decides: a
 * listed one is stopped, another is run. RefreshMarks compares the ids lit so far with those of
 * the running scripts and sends only the differences. It shares _marked with MarkStart, and the
 * ids there belong to _markedIn.
 */
using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>Clicks on blocks, and the marks of those that run.</summary>
internal sealed partial class BlockRunner : IBlockRunner
{
    private HashSet<string> _marked = [];
    private HashSet<string> _toMark = [];
    private Workspace? _markedIn;

    public void RunOrStop(Block? block)
    {
        if (block == null) return;
        if (!block.isInFlyout)
        {
            RunOrStop(block.Workspace?.DataBridge?.GetTarget() as RenderedTarget, block.Id);
        }
        else if (targetManager.CurrentTarget is { blocks: { } store } target)
        {
            RunOrStop(target, store.CreateFlyoutBlock(Xml.BlockToDom(block), true, null));
        }
    }

    /// <summary>Starts the script of a target's block, or stops it.</summary>
    public void RunOrStop(RenderedTarget? target, string blockId)
    {
        if (target?.blocks?.getBlock(blockId) is { } block) RunOrStop(target, block);
    }

    private void RunOrStop(RenderedTarget target, BlockSkeleton block)
    {
        // A polled hat gets an id of its own here, so a click neither finds nor stops the copy
        // that polling started.
        var id = new ProcessId(block, target, isClickedHat: ScriptInterpreter.IsEdgeActivatedHat(block.Opcode));
        if (processDB.ContainsKey(id)) Stop(id);
        else Run(block, target, true, id);
    }

    /// <summary>Marks a script at its start, so that it lights up even when it ends at once.</summary>
    private void MarkStart(RunningProcess process)
    {
        if (_markedIn == null || process.util.Target != targetManager.CurrentTarget) return;
        if (_marked.Add(process.topBlock.id)) _markedIn.SetRunningStatus(process.topBlock.id, true);
    }

    /// <summary>Marks the scripts of the edited target, and the custom blocks in which they are just now.</summary>
    private void RefreshMarks()
    {
        Workspace? workspace = targetManager.CurrentTarget?.workspace;
        if (workspace != _markedIn)
        {
            // The old marks must go out in the old workspace before their ids are forgotten.
            foreach (string id in _marked) _markedIn?.SetRunningStatus(id, false);
            _marked.Clear();
            _markedIn = workspace;
        }

        // With no process left but marks still lit, the pass below must run once more to put them
        // out.
        if (workspace == null || (processDB.Count == 0 && _marked.Count == 0)) return;
        _toMark.Clear();
        foreach (RunningProcess process in processDB.Values)
        {
            if (process.util.Target != targetManager.CurrentTarget) continue;
            _toMark.Add(process.topBlock.id);
            if (process.WaitingBlock is { } waiting) _toMark.Add(waiting.id);
        }

        // With a and b lit and a and c wanted, b goes out, c lights up and a is left alone.
        foreach (string id in _marked)
        {
            if (!_toMark.Contains(id)) workspace.SetRunningStatus(id, false);
        }

        foreach (string id in _toMark)
        {
            if (!_marked.Contains(id)) workspace.SetRunningStatus(id, true);
        }

        (_marked, _toMark) = (_toMark, _marked);
        workspace.UpdateBlockRunningStatus(false);
        workspace.ClearBlockRunningStatus();
        _context.toolbox.FlyoutWorkspace?.UpdateBlockRunningStatus(false);
    }

    private static void ReportValue(RunningProcess process)
    {
        // Null means that the script reported nothing, so nothing is shown.
        if (process.util.ReturnData is { } value) process.util.Target.workspace?.ReportValue(process.topBlock.id, value);
    }
}
