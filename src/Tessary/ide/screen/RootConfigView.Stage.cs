using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class RootConfigView
{
    private StageView? _stageView;

    /// <summary>Sizes of the stage: two beside the editor, and the whole window.</summary>
    public enum ScaleType
    {
        Small,
        Large,
        Full,
    }

    public ScaleType curScaleType { get; private set; }

    public StageView? StageView => _stageView ??= Q<StageView>();

    /// <summary>Lays the stage out for a size.</summary>
    public void ChangeScale(ScaleType type)
    {
        curScaleType = type;
        if (layout.isEmpty || StageView is not { } stage) return; // comes back here with the first layout
        bool isFull = type == ScaleType.Full;
        if (BlackContainer is { } editor) editor.style.overflow = isFull ? Overflow.Hidden : Overflow.Visible;
        SingleBorderLine.Display(!isFull);
        stage.ShowCoord = !isFull;
        if (isFull) FillWindow(stage);
        else PlaceBesideEditor(stage, type == ScaleType.Small ? StageView.SmallLayoutSize : StageView.LargeLayoutSize);
    }

    private void PlaceBesideEditor(StageView stage, Vector2 size)
    {
        (float width, float height, float top, float bar) = (size.X, size.Y, TopContainerHeight, stage.ToolBarHeight);
        Place(LeftContainer, new(0, height + bar, width, rootHeight - height - top - bar));
        Place(RightContainer, new(width, 0, rootWidth - width, rootHeight - top));
        Place(stage, new(0, top, width, height + bar));
        if (SingleBorderLine is { } line)
        {
            line.SetRelativePosition(new(width, top));
            line.style.height = rootHeight - top;
        }
        PlaceStage(stage, new(0, top, width, height), Vector2.Zero);
    }

    /// <summary>The largest stage that fits above the tool bar, in the middle.</summary>
    private void FillWindow(StageView stage)
    {
        Place(stage, new(0, 0, rootWidth, rootHeight));
        float free = rootHeight - stage.ToolBarHeight;
        float height = MathF.Min(free, rootWidth * 3 / 4), width = height * 4 / 3;
        Vector2 space = new((rootWidth - width) / 2, (free - height) / 2);
        PlaceStage(stage, new(space.X, space.Y, width, height), space);
    }

    /// <param name="area">Where the stage is drawn.</param>
    /// <param name="space">Free room on each side of it.</param>
    private void PlaceStage(StageView stage, in Rect area, Vector2 space)
    {
        Vector2 layer = StageView.SmallLayoutSize;
        float scale = area.height / layer.Y;
        stage.ReadoutPanel.scale = new(scale);
        // It grows about its middle, but its corner is to lie on the stage's.
        stage.ReadoutPanel.translate = space + (scale - 1) / 2 * layer;
        stage.spaceWidth = space.X;
        stage.spaceHeight = space.Y;
        stage.UpdateWhenChangeFullMode();

        float pixels = panel!.scale; // laid out, so there is one
        context?.uiManager.StageGesture.ChangeStageViewLayout(
            new(area.x * pixels, (rootHeight - area.yMax) * pixels, area.width * pixels, area.height * pixels));
    }
}
