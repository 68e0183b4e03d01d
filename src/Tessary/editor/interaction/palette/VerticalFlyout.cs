using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A palette that stands beside the scripts: drags along it scroll it, drags across take a block.</summary>
internal sealed class VerticalFlyout(Options workspaceOptions, CustomListView root, VisualElement ideRoot)
    : Flyout(workspaceOptions, root, ideRoot)
{
    public override bool IsDragTowardWorkspace(Vector2 offset)
    {
        if (VEStaticData.isDravo) return true;
        float degreesFromRight = MathF.Abs(float.RadiansToDegrees(MathF.Atan2(offset.Y, offset.X)));
        return toolboxPosition == Constants.TOOLBOX_AT_LEFT ? degreesFromRight < dragAngleRange : degreesFromRight > 180 - dragAngleRange;
    }
}
