using System.Xml;

namespace Tessary.VM;

/// <summary>Clicks on blocks, and the marks of those that run.</summary>
internal sealed partial class BlockRunner
{
    private HashSet<string> _marked = [];
    private HashSet<string> _toMark = [];
    private IRunningMarks? _markedIn;

    /// <summary>The workspace of a target; null, or gives null, while it has none.</summary>
    public Func<RenderedTarget, IRunningMarks?>? MarksOf { get; set; }

    /// <summary>A click on a block of a target's scripts starts it, or stops it when it runs.</summary>
    public void RunOrStop(RenderedTarget? target, string blockId)
    {
        if (target?.blocks?.getBlock(blockId) is { } block) RunOrStop(target, block);
    }

    /// <summary>A click on a block of the palette runs a copy on the edited target.</summary>
    public void RunOrStopFlyout(XmlElement blockDom)
    {
        if (targetManager.CurrentTarget is { blocks: { } store } target) RunOrStop(target, store.CreateFlyoutBlock(blockDom, true, null));
    }

    private void RunOrStop(RenderedTarget target, BlockSkeleton block)
    {
        var id = new ProcessId(block, target, isClickedHat: ScriptInterpreter.IsEdgeActivatedHat(block.Opcode));
        if (processDB.ContainsKey(id)) Stop(id);
        else Run(block, target, true, id);
    }

    /// <summary>Marks change once a frame, since nobody sees them in between.</summary>
    private void RefreshMarks()
    {
        IRunningMarks? marks = targetManager.CurrentTarget is { } edited ? MarksOf?.Invoke(edited) : null;
        if (marks != _markedIn)
        {
            foreach (string id in _marked) _markedIn?.SetRunningStatus(id, false);
            _marked.Clear();
            _markedIn = marks;
        }

        if (marks == null || (processDB.Count == 0 && _marked.Count == 0)) return;
        _toMark.Clear();
        foreach (RunningProcess process in processDB.Values)
        {
            if (process.util.Target != targetManager.CurrentTarget) continue;
            _toMark.Add(process.topBlock.id);
            if (process.WaitingBlock is { } waiting) _toMark.Add(waiting.id);
        }

        foreach (string id in _marked)
        {
            if (!_toMark.Contains(id)) marks.SetRunningStatus(id, false);
        }

        foreach (string id in _toMark)
        {
            if (!_marked.Contains(id)) marks.SetRunningStatus(id, true);
        }

        (_marked, _toMark) = (_toMark, _marked);
        marks.UpdateBlockRunningStatus(false);
    }

    private void ReportValue(RunningProcess process)
    {
        if (process.util.ReturnData is { } value) MarksOf?.Invoke(process.util.Target)?.ReportValue(process.topBlock.id, value);
    }
}
