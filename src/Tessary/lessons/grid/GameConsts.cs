using Tessary.VM;

namespace Tessary.Lessons;

/// <summary>
/// The grid on which challenge lessons are played: square cells over the whole stage. Column 0 is the leftmost, row 0
/// the bottom one.
/// </summary>
internal sealed partial class GameConsts
{
    private const int StageWidth = Rectangle.StageWidth, StageHeight = Rectangle.StageHeight;

    /// <summary>What a cell shows, which decides who may enter it.</summary>
    public enum GridTip { Background, Road, Object, unknown }

    private struct GridInfo
    {
        public bool Overlap, Passable;
        public GridTip Tip;
        public string Source;
    }

    private GridInfo[,] GridDic = new GridInfo[0, 0];

    public int XCount => GridDic.GetLength(0);

    public int YCount => GridDic.GetLength(1);

    /// <summary>In stage units; 0 until there is a grid.</summary>
    public int GridSideLength { get; private set; }

    /// <summary>Whether lessons let scripts ask for this sprite by name: only for coins.</summary>
    public static bool CanShowInDropdown(string spriteName) => spriteName.StartsWith("金币", StringComparison.Ordinal);

    /// <summary>Whether cells of this side cover the stage exactly.</summary>
    public static bool FitsStage(int side) => side > 0 && StageWidth % side == 0 && StageHeight % side == 0;

    /// <summary>
    /// Lays a new grid, whose cells nobody may enter yet. False for a side that does not fit the stage, which changes nothing.
    /// </summary>
    public bool SetChessboardMode(int side)
    {
        if (!FitsStage(side))
        {
            ScriptLog.Error($"Set stage mode {side} is not right number");
            return false;
        }
        GridSideLength = side;
        GridDic = new GridInfo[StageWidth / side, StageHeight / side];
        foreach (ref var cell in Cells) cell.Source = "";
        return true;
    }

    /// <summary>Whether there is such a cell. Reports one that isn't.</summary>
    public bool CheckIndexAvailable(int xIndex, int yIndex)
    {
        if ((uint)xIndex < (uint)XCount && (uint)yIndex < (uint)YCount) return true;
        ScriptLog.Error($"Check index with x {xIndex} y {yIndex} is not right with x max {XCount} y max {YCount}");
        return false;
    }

    /// <summary>The centre of a cell in stage units.</summary>
    public (double x, double y) GetGridPositon(int xIndex, int yIndex) => CheckIndexAvailable(xIndex, yIndex)
        ? (GridSideLength * (xIndex + 0.5) - StageWidth / 2, GridSideLength * (yIndex + 0.5) - StageHeight / 2)
        : default;

    /// <summary>The cell at a place of the stage, beyond its edge the nearest one. There must be a grid.</summary>
    public (int xIndex, int yIndex) WorldPositionToGrid(double x, double y)
    {
        return (IndexOf(x, StageWidth / 2, XCount), IndexOf(y, StageHeight / 2, YCount));

        int IndexOf(double place, int half, int count) =>
            Math.Min(((int)Math.Round(Math.Clamp(place, -half, half)) + half) / GridSideLength, count - 1);
    }

    /// <summary>Whether a sprite may step onto an empty cell.</summary>
    public bool GetGridOverlap(int xIndex, int yIndex) => CheckIndexAvailable(xIndex, yIndex) && GridDic[xIndex, yIndex].Overlap;

    /// <summary>Whether a sprite may jump over an empty cell.</summary>
    public bool GetGridPassable(int xIndex, int yIndex) => CheckIndexAvailable(xIndex, yIndex) && GridDic[xIndex, yIndex].Passable;

    public void SetGridOverlap(int xIndex, int yIndex, bool value)
    {
        if (CheckIndexAvailable(xIndex, yIndex)) GridDic[xIndex, yIndex].Overlap = value;
    }

    public void SetGridPassable(int xIndex, int yIndex, bool value)
    {
        if (CheckIndexAvailable(xIndex, yIndex)) GridDic[xIndex, yIndex].Passable = value;
    }

    /// <summary>Gives a cell its kind, and with it who may enter.</summary>
    /// <param name="tipText">A member of <see cref="GridTip"/>; any other text changes nothing.</param>
    /// <param name="source">The name of the picture that the cell shows.</param>
    public void SetGridTip(int xIndex, int yIndex, string tipText, string source)
    {
        if (!Enum.TryParse(tipText, out GridTip tip) || !Enum.IsDefined(tip) || !CheckIndexAvailable(xIndex, yIndex)) return;
        ref var cell = ref GridDic[xIndex, yIndex];
        (cell.Tip, cell.Source) = (tip, source);
        if (tip == GridTip.unknown) return;
        cell.Overlap = tip == GridTip.Road;
        cell.Passable = tip != GridTip.Background;
    }

    public string GetGridTip(int xIndex, int yIndex) => CheckIndexAvailable(xIndex, yIndex)
        ? $"{GridDic[xIndex, yIndex].Tip} 使用素材：{GridDic[xIndex, yIndex].Source}"
        : "_";
}
