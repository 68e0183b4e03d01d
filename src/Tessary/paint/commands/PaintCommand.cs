/*
 * Undo and redo work on steps that are recorded once their change has been made, so UnExecute runs
 * first and Execute repeats what was undone. The base class carries the step's mode and tool; the
 * subclasses pass the work to the paper, to a list of other steps or to the order of the scene's
 * items.
 */
namespace Tessary.ZedavuzPaint;

/// <summary>A step within one mode.</summary>
internal abstract class PaintCommand(PaintMode paintMode, int paintTool) : IPaintCommand
{
    public PaintMode paintMode { get; } = paintMode;
    public int paintTool { get; } = paintTool;
    public virtual bool IsBitmapCommand => false;
    public bool IsSwitchModeCommand => false;

    public abstract void Execute(PaintEditor context);

    public abstract void UnExecute(PaintEditor context);
}

/// <summary>Holds no pixels: the paper has its own history.</summary>
internal sealed class BitmapCommand(PaintMode paintMode, int paintTool) : PaintCommand(paintMode, paintTool)
{
    public override bool IsBitmapCommand => true;

    public override void Execute(PaintEditor context) => context.BitmapPaper.RedoBitmap();

    public override void UnExecute(PaintEditor context) => context.BitmapPaper.UndoBitmap();
}

/// <summary>Several changes as one step.</summary>
internal sealed class GroupedCommand(List<IPaintCommand> cmds, PaintMode paintMode, int paintTool) : PaintCommand(paintMode, paintTool)
{
    /// <summary>
    /// One paper step inside is enough: MergeUndoCallback looks for this flag to find the step that
    /// the paper has given up.
    /// </summary>
    public override bool IsBitmapCommand => cmds.Exists(command => command.IsBitmapCommand);

    public override void Execute(PaintEditor context)
    {
        foreach (IPaintCommand command in cmds) command.Execute(context);
    }

    public override void UnExecute(PaintEditor context)
    {
        // Backwards, because each index was taken after the steps before it. If A and B at 0 and 1
        // are deleted in turn, both record 0; putting back B and then A gives A, B again.
        for (int i = cmds.Count - 1; i >= 0; i--) cmds[i].UnExecute(context);
    }
}

/// <summary>The orders are ids, the backmost first.</summary>
internal sealed class ChangeOrderCmd(List<ulong> oldOrder, List<ulong> newOrder, PaintMode paintMode, int paintTool)
    : PaintCommand(paintMode, paintTool)
{
    public override void Execute(PaintEditor context) => context.SceneRoot.ReOrderItems(newOrder);

    public override void UnExecute(PaintEditor context) => context.SceneRoot.ReOrderItems(oldOrder);
}
