namespace Tessary.VM;

internal partial class RenderedTarget
{
    /// <summary>Null unless the project is played on a grid.</summary>
    public IStageGrid? Grid => context?.targetManager?.Stage is { IsChessboardMode: true } ? context.stageGrid : null;

    /// <summary>Moves the target to the centre of a cell.</summary>
    public void SetGrid(int xIndex, int yIndex)
    {
        if (isStage || context?.stageGrid is not { } grid) return;
        var (x, y) = grid.GetGridPositon(xIndex, yIndex);
        setXY(x, y, false);
        (XIndex, YIndex) = (xIndex, yIndex);
    }

    /// <summary>Moves the target to the centre of the cell that it is in.</summary>
    public void UpdateGrid()
    {
        if (isStage || context?.stageGrid is not { } grid) return;
        var (column, row) = grid.WorldPositionToGrid(X, Y);
        SetGrid(column, row);
    }
}
