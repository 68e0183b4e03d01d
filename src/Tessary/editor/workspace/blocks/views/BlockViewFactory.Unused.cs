using static Tessary.Blockwork.BlockType;

namespace Tessary.Blockwork;

// Nothing in the program looks for a shape by the name of a block, so new blocks need no entry here.
internal static partial class BlockViewFactory
{
    public static BlockView Create(string id) => Create(GetShapeTypeById(id));

    public static BlockView CreateShadow(string id) => CreateShadow(GetShapeTypeById(id));

    /// <exception cref="ArgumentException">The name is none of <see cref="BlockType"/>.</exception>
    public static ShapeModeType GetShapeTypeById(string id)
    {
        if (id.Contains("field", StringComparison.Ordinal)) return ShapeModeType.None;
        return Enum.Parse<BlockType>(id) switch
        {
            control_repeat_until or control_repeat => ShapeModeType.CMode,
            math_whole_number or math_positive_number or math_integer or math_number => ShapeModeType.CircleFieldMode,
            text or looks_costume or looks_backdrops => ShapeModeType.CircleFieldMode,
            operator_add => ShapeModeType.CircleMode,
            operator_equals => ShapeModeType.AngleMode,
            control_if_else or < motion_movesteps or > looks_changesizeby => ShapeModeType.None,
            _ => ShapeModeType.BarMode,
        };
    }
}
