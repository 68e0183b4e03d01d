using Tessary.VM;

namespace Tessary.Lessons;

internal sealed partial class GameConsts
{
    /// <summary>Clockwise from the top; the menus of blocks give the names.</summary>
    public enum GridDirection { Up, UpRight, Right, DownRight, Down, DownLeft, Left, UpLeft, Center }

    /// <summary>False for a text that names no direction.</summary>
    public static bool TryParseDirection(string text, out GridDirection direction) =>
        Enum.TryParse(text, out direction) && Enum.IsDefined(direction);

    public static GridDirection ToGridDirection(string text) =>
        TryParseDirection(text, out var direction) ? direction : GridDirection.Center;

    /// <summary>In degrees, as sprites have them.</summary>
    public static double GridDirectionToWordDirection(GridDirection direction) =>
        direction == GridDirection.Center ? 0 : MathUtil.WrapClampd((int)direction * 45, -179, 180);

    /// <summary>The neighbour of a cell, which may lie beyond the edge.</summary>
    public static (int xIndex, int yIndex) GetGridIndexByTorwards(int xIndex, int yIndex, GridDirection direction) => direction switch
    {
        GridDirection.Up => (xIndex, yIndex + 1),
        GridDirection.UpRight => (xIndex + 1, yIndex + 1),
        GridDirection.Right => (xIndex + 1, yIndex),
        GridDirection.DownRight => (xIndex + 1, yIndex - 1),
        GridDirection.Down => (xIndex, yIndex - 1),
        GridDirection.DownLeft => (xIndex - 1, yIndex - 1),
        GridDirection.Left => (xIndex - 1, yIndex),
        GridDirection.UpLeft => (xIndex - 1, yIndex + 1),
        _ => (xIndex, yIndex),
    };
}
