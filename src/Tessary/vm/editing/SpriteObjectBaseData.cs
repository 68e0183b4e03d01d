namespace Tessary.VM;

/// <summary>What the attribute panel shows of a target; numbers are cut to whole ones.</summary>
internal sealed record SpriteObjectBaseData(
    string name, bool isShowing, int xValue, int yValue, int sizeValue, int dirValue, bool isStage, int rotationMode)
{
    public SpriteObjectBaseData(RenderedTarget target) : this(
        target.GetName(), target.visible, Cut(target.X), Cut(target.Y), Cut(target.Size), Cut(target.Direction),
        target.isStage, target.RotaionMode)
    {
    }

    // As a float, the 29.999999999999996 that adding up tenths may leave is 30.
    private static int Cut(double value) => (int)(float)value;
}
