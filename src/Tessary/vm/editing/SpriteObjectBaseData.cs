namespace Tessary.VM;

/// <summary>What the attribute panel shows of a target; numbers are cut to whole ones.</summary>
internal sealed record SpriteObjectBaseData(
    string name, bool isShowing, int xValue, int yValue, int sizeValue, int dirValue, bool isStage, int rotationMode)
{
    public SpriteObjectBaseData(RenderedTarget target) : this(
        target.GetName(), target.visible, (int)target.X, (int)target.Y, (int)target.Size, (int)target.Direction,
        target.isStage, target.RotaionMode)
    {
    }
}
