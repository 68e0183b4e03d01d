using Tessary.Lessons;

namespace Tessary.VM;

internal sealed partial class TargetManager
{
    /// <summary>Everything that stands in a cell of the lesson's grid.</summary>
    public List<RenderedTarget> GetTargetsInGrid(int xIndex, int yIndex) =>
        targets.FindAll(target => target.XIndex == xIndex && target.YIndex == yIndex);

    /// <summary>
    /// What keeps others from stepping into a cell, null when nothing does. The stage stands for the edge and for blocked empty cells.
    /// </summary>
    public Target? CheckGridOverlap(int xIndex, int yIndex) =>
        FindObstacle(xIndex, yIndex, target => target.Overlap, grid => grid.GetGridOverlap(xIndex, yIndex));

    /// <summary>What keeps others from passing through a cell, null when nothing does.</summary>
    public Target? CheckGridPassable(int xIndex, int yIndex) =>
        FindObstacle(xIndex, yIndex, target => target.Passable, grid => grid.GetGridPassable(xIndex, yIndex));

    private Target? FindObstacle(int xIndex, int yIndex, Predicate<Target> letsPass, Predicate<GameConsts> isFree)
    {
        var grid = context.stageGrid;
        if (!grid.CheckIndexAvailable(xIndex, yIndex)) return Stage;
        List<RenderedTarget> there = GetTargetsInGrid(xIndex, yIndex);
        if (there.Count > 0) return there.Find(target => !letsPass(target));
        return isFree(grid) ? null : Stage;
    }
}
