/*
 * Glides the target to a place over a given time. GlideCmdtor runs the steps: the first asks the
 * subclass for the end through FindEnd and stores the way in the frame, and the following ones
 * place the target by frame.Progress until it reaches 1. The subclasses differ in how they find
 * the end.
 */
namespace Tessary.VM;

/// <summary>Moves the target bit by bit. The way is fixed when it sets out.</summary>
internal abstract class GlideCmdtor : EnumeratorCmdtor
{
    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        RenderedTarget target = util.Target;
        if (frame.State == 0)
        {
            double seconds = NumberReturn(block, "SECS", util);
            // Without an end the block is done at once and the target stays where it is.
            if (!FindEnd(block, util, out double endX, out double endY)) return Step.Done;
            frame.State = 1;
            // Start and end are kept as coordinates, so the glide doesn't follow a sprite that
            // moves on, and a random place is drawn once.
            frame.Way = (new(target.X, target.Y), new(endX, endY));
            frame.SetTime(seconds);
        }

        var (start, end) = frame.Way;
        double progress = frame.Progress;
        if (progress < 1)
        {
            // Computed from the start, not from the last position: from (0, 0) to (100, 50) a
            // progress of 0.25 gives (25, 12.5). What another script does to the position
            // meanwhile is overwritten.
            target.MoveTo(start.x + (end.x - start.x) * progress, start.y + (end.y - start.y) * progress);
            util.RequestRedraw();
            // Nothing moves before the next frame. Within a custom block the request would outlast the glide.
            if (!util.IsProcedure) util.YieldFrame = true;
            return Step.Wait;
        }

        // Lands on the end itself, whatever the progress of the last step was.
        target.MoveTo(end.x, end.y);
        util.RequestRedraw();
        return Step.Done;
    }

    /// <summary>False when there is no such place.</summary>
    protected abstract bool FindEnd(BlockSkeleton block, BlockUtility util, out double x, out double y);
}

[CodeInterpreter("motion_glideto")]
internal sealed class Motion_GlideTo_Cmdtor : GlideCmdtor
{
    protected override bool FindEnd(BlockSkeleton block, BlockUtility util, out double x, out double y)
    {
        (x, y) = (0, 0);
        DataStruct to = ValueReturn(block, "TO", util, DataStruct.Undefined);
        // The zeros above are needed: for an undefined input && skips the call that would fill x
        // and y.
        return !to.IsUndefined && Motion_Goto_Cmdtor.GetTargetPosition(util.Target, to.StringValue, out x, out y);
    }
}

[CodeInterpreter("motion_glidesecstoxy")]
internal sealed class MotionGlideSecsToXY_Cmdtor : GlideCmdtor
{
    protected override bool FindEnd(BlockSkeleton block, BlockUtility util, out double x, out double y)
    {
        x = NumberReturn(block, "X", util);
        y = NumberReturn(block, "Y", util);
        return true;
    }
}
