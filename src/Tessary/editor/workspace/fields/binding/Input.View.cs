using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

internal sealed partial class Input
{
    /// <summary>The empty slot, seen while no block is plugged in. Null unless this is a value input of a block that is shown.</summary>
    public BlockView? outlinePath { get; set; }

    /// <summary>Gives the fields their views.</summary>
    public void init()
    {
        foreach (Field field in fieldRow) field.Init(sourceBlock);
    }

    /// <summary>Makes the empty slot; it stays hidden until the block lays out its row.</summary>
    public void initOutlinePath(VisualElement? svgRoot, SKColorF colour)
    {
        if (type != Constants.INPUT_VALUE || outlinePath != null) return;
        bool isCondition = connection?.check?.Contains("Boolean") == true;
        outlinePath = BlockViewFactory.Create(isCondition ? ShapeModeType.AngleFieldMode : ShapeModeType.CircleFieldMode);
        outlinePath.ChangeImageColor(colour);
        outlinePath.Display(false);
    }
}
