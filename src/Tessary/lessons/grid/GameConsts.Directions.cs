using Tessary.Framework;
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
    public static Vector2I GetGridIndexByTorwards(int xIndex, int yIndex, GridDirection direction) => direction switch
    {
        GridDirection.Up => new(xIndex, yIndex + 1),
        GridDirection.UpRight => new(xIndex + 1, yIndex + 1),
        GridDirection.Right => new(xIndex + 1, yIndex),
        GridDirection.DownRight => new(xIndex + 1, yIndex - 1),
        GridDirection.Down => new(xIndex, yIndex - 1),
        GridDirection.DownLeft => new(xIndex - 1, yIndex - 1),
        GridDirection.Left => new(xIndex - 1, yIndex),
        GridDirection.UpLeft => new(xIndex - 1, yIndex + 1),
        _ => new(xIndex, yIndex),
    };
}
