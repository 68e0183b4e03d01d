namespace Tessary.VM;

/// <summary>The cells of the stage in lessons that are played on a grid. Columns and rows count from 0.</summary>
internal interface IStageGrid
{
    int XCount { get; }

    int YCount { get; }

    /// <summary>Whether there is such a cell. Reports one that isn't.</summary>
    bool CheckIndexAvailable(int column, int row);

    /// <summary>Whether an empty cell may be stepped into.</summary>
    bool GetGridOverlap(int column, int row);

    /// <summary>Whether an empty cell may be passed.</summary>
    bool GetGridPassable(int column, int row);

    /// <summary>The centre of a cell in stage units.</summary>
    (double x, double y) GetGridPositon(int column, int row);

    (int column, int row) WorldPositionToGrid(double x, double y);
}
