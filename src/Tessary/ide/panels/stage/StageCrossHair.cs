using System.Numerics;
using Tessary.Blockwork;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Marks the point of the stage whose coordinates are shown, on devices where no pointer hovers.</summary>
internal sealed class StageCrossHair : VisualElement
{
    /// <summary>Stage units in a world unit.</summary>
    public const float UnitsPerWorldUnit = 100;

    private static readonly Vector2 StageSize = new Vector2(VEStaticData.STAGE_WIDTH, VEStaticData.STAGE_HEIGHT) / UnitsPerWorldUnit;

    /// <summary>In world units from the centre, y upwards. It stays on the stage.</summary>
    public Vector2 WorldPosition
    {
        get;
        set
        {
            field = Vector2.Clamp(value, -StageSize / 2, StageSize / 2);
            style.left = Length.Percent(50 + 100 * field.X / StageSize.X);
            style.top = Length.Percent(50 - 100 * field.Y / StageSize.Y);
        }
    }
}
