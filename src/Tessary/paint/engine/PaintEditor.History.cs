using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

internal sealed partial class PaintEditor
{
    private readonly List<IPaintCommand> _undoStack = []; // the oldest first
    private readonly Stack<IPaintCommand> _redoStack = [];
    private readonly SnapshotPool _snapshots = new();
    private bool _isReplaying;

    /// <summary>Gets <see cref="CanUndo"/> and <see cref="CanRedo"/>.</summary>
    public Action<bool, bool>? UndoRedoStateChangeCallback { get; set; }

    public bool CanUndo => _undoStack.Count > 0;
    public bool CanRedo => _redoStack.Count > 0;

    /// <summary>Records a change that has been made already.</summary>
    public void PushUndoCommand(IPaintCommand command)
    {
        _undoStack.Add(command);
        _redoStack.Clear();
        UndoRedoStateChangeCallback?.Invoke(CanUndo, CanRedo);
        UpdateImage();
    }

    /// <summary>Records several changes as one step; none, as on an empty canvas, are no step.</summary>
    public void PushGroup(IEnumerable<IPaintCommand> commands)
    {
        List<IPaintCommand> changes = [.. commands];
        if (changes.Count > 0) PushUndoCommand(new GroupedCommand(changes, CurPaintMode, CurPaintToolIndex));
    }

    public BitmapCommand MakeBitmapCommand() => new(CurPaintMode, CurPaintToolIndex);

    /// <summary>For an item that is on the canvas now.</summary>
    public CreateShapeCmd MakeCreateCommand(SVGItem item) =>
        new(item.ID, item.SVGContent, GetItemIndex(item), CurPaintMode, CurPaintToolIndex);

    public ModifyShapeCmd MakeModifyCommand(SVGItem item, SvgNode oldContent) =>
        new(item.ID, oldContent, item.SVGContent, CurPaintMode, CurPaintToolIndex, _snapshots);

    public TransformShapeCmd MakeTransformCommand(SVGItem item, SvgMatrix transform) =>
        new(item.ID, transform, CurPaintMode, CurPaintToolIndex);

    /// <summary>Takes an item off the canvas and returns the command to record for it.</summary>
    public DeleteShapeCmd DeleteItem(SVGItem item)
    {
        var command = new DeleteShapeCmd(item.ID, item.SVGContent, GetItemIndex(item), CurPaintMode, CurPaintToolIndex);
        RemoveSVGItem(item);
        return command;
    }

    public void Undo()
    {
        FinishEditing();
        if (_undoStack is not [.., IPaintCommand command]) return;
        _undoStack.RemoveAt(_undoStack.Count - 1);
        _redoStack.Push(command);
        Replay(command, command.UnExecute);
    }

    public void Redo()
    {
        FinishEditing();
        if (!_redoStack.TryPop(out IPaintCommand? command)) return;
        _undoStack.Add(command);
        Replay(command, command.Execute);
    }

    /// <summary>The paper has given up its oldest step; so does the list, and everything before that step.</summary>
    public void MergeUndoCallback()
    {
        // The paper's history began at the last switch of mode.
        int start = _undoStack.FindLastIndex(command => command.IsSwitchModeCommand) + 1;
        int merged = _undoStack.FindIndex(start, command => command.IsBitmapCommand);
        _undoStack.RemoveRange(0, merged < 0 ? _undoStack.Count : merged + 1);
    }

    private void Replay(IPaintCommand command, Action<PaintEditor> run)
    {
        _isReplaying = true;
        try
        {
            DropSelection();
            if (!command.IsSwitchModeCommand) CurPaintToolIndex = command.paintTool;
            run(this);
        }
        finally
        {
            _isReplaying = false;
        }

        UndoRedoStateChangeCallback?.Invoke(CanUndo, CanRedo);
        RaiseSelectionChanged();
        PaintStateChangeCallback?.Invoke();
        UpdateImage();
    }
}
