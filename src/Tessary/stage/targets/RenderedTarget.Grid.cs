using Tessary.Lessons;

namespace Tessary.VM;

internal partial class RenderedTarget
{
    /// <summary>Null unless the project is played on a grid.</summary>
    public GameConsts? Grid => context.targetManager.Stage is { IsChessboardMode: true } ? context.stageGrid : null;

    /// <summary>Only a sprite with a 3D model has something to show.</summary>
    public virtual void ShowStatus(TargetStatus3D status) { }

    /// <summary>Moves the target to the centre of a cell.</summary>
    public void SetGrid(int xIndex, int yIndex, bool force = false)
    {
        if (isStage || Grid is not { } grid) return;
        var (x, y) = grid.GetGridPositon(xIndex, yIndex);
        setXY(x, y, force);
        (XIndex, YIndex) = (xIndex, yIndex);
    }

    /// <summary>Moves the target to the centre of the cell that it is in. To be called after every move by hand.</summary>
    public void UpdateGrid()
    {
        if (isStage || Grid is not { } grid) return;
        var (xIndex, yIndex) = grid.WorldPositionToGrid(X, Y);
        SetGrid(xIndex, yIndex, force: true);
    }

    /// <summary>Moves the target to where the child has typed; on a grid, to the centre of that cell.</summary>
    public void Place(double x, double y)
    {
        setXY(x, y, force: false);
        UpdateGrid();
    }

    /// <summary>What stands in the neighbouring cell; null for a text that names no direction.</summary>
    public List<RenderedTarget>? GetGridTarget(string direction)
    {
        if (!GameConsts.TryParseDirection(direction, out var towards)) return null;
        var (xIndex, yIndex) = GameConsts.GetGridIndexByTorwards(XIndex, YIndex, towards);
        return context.targetManager.GetTargetsInGrid(xIndex, yIndex);
    }
}
