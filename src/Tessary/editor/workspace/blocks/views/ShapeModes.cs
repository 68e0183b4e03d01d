using static Tessary.Blockwork.ShapeModeType;

namespace Tessary.Blockwork;

internal static class ShapeModes
{
    /// <summary>Round or hexagonal: a reporter or an empty slot.</summary>
    public static bool IsFieldMode(this ShapeModeType mode) => mode is CircleMode or AngleMode or CircleFieldMode or AngleFieldMode;

    public static bool IsHexagonal(this ShapeModeType mode) => mode is AngleMode or AngleFieldMode;
}
