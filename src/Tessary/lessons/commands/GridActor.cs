/*
 * Carries out turning, walking, jumping and acting on neighbours as sequences of steps. Walk and
 * Jump test the cells ahead, glide the sprite there, then update its grid index and tell the
 * sprites concerned by starting their hats. The grid index changes in Arrive, after the glide, so
 * during a movement the sprite still counts for the cell it left. Tell can make the block's
 * process wait for the scripts it started, which holds up the rest of the routine.
 */
using Engine;
using Tessary.Framework;
using Tessary.Lessons;
using static Tessary.Lessons.GameConsts;

namespace Tessary.VM;

/// <summary>A sprite that acts on the grid for one block. Each action is a routine, to be stepped by the block's command.</summary>
internal sealed class GridActor(BlockUtility util, Frame frame, GridDirection direction)
{
    private const int Walking = (int)TargetStatus3D.Moving, Jumping = (int)TargetStatus3D.Jumping;

    private readonly RenderedTarget _sprite = util.Target;
    private readonly TargetManager _targets = util.Target.context.targetManager;

    /// <summary>
    /// Worked out anew at each read, so it moves on once Arrive has set the new index.
    /// </summary>
    private Vector2I Ahead => Beyond(new(_sprite.XIndex, _sprite.YIndex));

    /// <summary>
    /// Not an iterator: the starting direction and the angle are fixed when it is called. TurnSpeed
    /// is the seconds for 90 degrees, so a turn of 45 degrees at 0.4 takes 0.2 seconds.
    /// </summary>
    public IEnumerable<Step> Turn()
    {
        double start = _sprite.Direction, turn = _sprite.TowardsGrid(direction);
        if (turn == 0) return [];
        return frame.DoFunctionInSecs(
            Math.Abs(turn) * _sprite.TurnSpeed / 90, (share, isFinished) => _sprite.setDirection(start + turn * share, !isFinished));
    }

    /// <summary>Ends early before a cell that it may not enter.</summary>
    public IEnumerable<Step> Walk(int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            var cell = Ahead;
            // The check returns the sprite in the way, or null when the cell is free.
            if (_targets.CheckGridOverlap(cell.x, cell.y) is { } blocker)
            {
                foreach (Step step in Fail(cell, blocker, ChallengeHats.MoveFail)) yield return step;
                // Drops the steps that remain, after the blocker's hat has been started.
                yield break;
            }

            foreach (Step step in Glide(cell, Walking)) yield return step;
            // A blocker found on arrival is told too, but the loop goes on with the next cell.
            foreach (Step step in Arrive(cell, ChallengeHats.MoveFail)) yield return step;
        }
    }

    public IEnumerable<Step> Jump()
    {
        var over = Ahead;
        var landing = Beyond(over);
        // The cell jumped over needs to be passable, and the landing cell must be free to stand
        // on. From (2,2) to the right these are (3,2) and (4,2). The landing is tested only if the
        // first test finds no blocker.
        if ((_targets.CheckGridPassable(over.x, over.y) ?? _targets.CheckGridOverlap(landing.x, landing.y)) is { } blocker)
        {
            EngineLog.Info($"jump though {over.x} {over.y} to {landing.x} {landing.y} fail");
            foreach (Step step in Tell(ChallengeHats.JumpFail, [blocker])) yield return step;
            yield break;
        }

        // Each half lasts MoveSpeed seconds, so the flight takes twice as long as one step of a
        // walk. Pass starts hats in between, but does not break off the jump.
        foreach (Step step in Glide(over, Jumping)) yield return step;
        foreach (Step step in Pass(over)) yield return step;
        foreach (Step step in Glide(landing, Jumping)) yield return step;
        foreach (Step step in Arrive(landing, ChallengeHats.JumpFail)) yield return step;
        yield return Step.Wait;
    }

    /// <summary>Starts a hat of all who stand in the cell ahead, and takes at least that long.</summary>
    public IEnumerable<Step> ActOnNeighbours(string hat, double seconds, TargetStatus3D status)
    {
        var neighbours = _targets.GetTargetsInGrid(Ahead.x, Ahead.y);
        // The clock starts before the hats, so waiting for their scripts counts towards the time:
        // with 1 second and scripts of 3, the action lasts about 3.
        frame.SetTime(seconds);
        _sprite.ShowStatus(status);
        foreach (Step step in Tell(hat, neighbours)) yield return step;
        while (frame.keepWaiting) yield return Step.Wait;
        _sprite.ShowStatus(TargetStatus3D.Idle);
    }

    private Vector2I Beyond(Vector2I cell) => GetGridIndexByTorwards(cell.x, cell.y, direction);

    /// <summary>
    /// The start is read when the glide is requested, so the second half of a jump begins where the
    /// first one ended. At a share of 0.25, a way from 0 to 100 has reached 25.
    /// </summary>
    private IEnumerable<Step> Glide(Vector2I cell, int moving)
    {
        var (startX, startY) = (_sprite.X, _sprite.Y);
        var (endX, endY) = _sprite.context.stageGrid.GetGridPositon(cell.x, cell.y);
        return frame.DoFunctionInSecs(_sprite.MoveSpeed, (share, _) =>
            _sprite.setXY(startX + (endX - startX) * share, startY + (endY - startY) * share, force: false, moving));
    }

    /// <summary>Others move meanwhile, so the cell is tested again.</summary>
    private IEnumerable<Step> Arrive(Vector2I cell, string failHat)
    {
        // Read before SetGrid, while the mover still belongs to its old cell; otherwise it would
        // be told that it overlaps itself.
        var there = _targets.GetTargetsInGrid(cell.x, cell.y);
        _sprite.SetGrid(cell.x, cell.y);
        // The cell counts as a move even when the test below finds a blocker.
        _sprite.MoveCount++;
        return _targets.CheckGridOverlap(cell.x, cell.y) is { } blocker ? Fail(cell, blocker, failHat) : Tell(ChallengeHats.Overlap, there);
    }

    private IEnumerable<Step> Pass(Vector2I cell)
    {
        _sprite.MoveCount++;
        return _targets.CheckGridPassable(cell.x, cell.y) is { } blocker
            ? Fail(cell, blocker, ChallengeHats.JumpFail)
            : Tell(ChallengeHats.Through, _targets.GetTargetsInGrid(cell.x, cell.y));
    }

    /// <summary>
    /// Called for its log line and for the choice of the one sprite to tell, which is the blocker.
    /// </summary>
    private IEnumerable<Step> Fail(Vector2I cell, Target blocker, string hat)
    {
        EngineLog.Info($"move to {cell.x} {cell.y} fail");
        return Tell(hat, [blocker]);
    }

    /// <summary>Starts a hat of each target, and waits for the scripts of the last one that has any.</summary>
    private IEnumerable<Step> Tell(string hat, IEnumerable<Target> targets)
    {
        // Replaced by each target that started scripts, not added to. If two of three targets
        // started some, the later one's are awaited.
        List<RunningProcess> awaited = [];
        foreach (var target in targets.OfType<RenderedTarget>())
        {
            List<RunningProcess> started = [];
            util.Runtime.RunHats(hat, optTarget: target, outProcesses: started);
            if (started.Count > 0) awaited = started;
        }

        // With nothing to wait for, the routine goes on without giving up a step.
        if (awaited.Count == 0 || util.Runtime.GetProcessByUtil(util) is not { } self) return [];
        // The wait is registered before the step is yielded, so the process is already held when
        // this step ends.
        self.WaitFor(awaited);
        return [Step.Wait];
    }
}
