using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class RootConfigView
{
    /// <summary>Sizes of the stage: two beside the editor, and the whole window.</summary>
    public enum ScaleType
    {
        Small,
        Large,
        Full,
    }

    public ScaleType curScaleType { get; private set; }

    public StageView? StageView => field ??= Q<StageView>();

    /// <summary>Lays the stage out for a size.</summary>
    public void ChangeScale(ScaleType type)
    {
        curScaleType = type;
        if (layout.isEmpty || StageView is not { } stage) return; // comes back here with the first layout
        bool isFull = type == ScaleType.Full;
        BlackContainer?.style.overflow = isFull ? Overflow.Hidden : Overflow.Visible;
        SingleBorderLine.Display(!isFull);
        stage.ShowCoord = !isFull && !context.isMobile;
        stage.CoordToggle.Display(!isFull && context.isMobile);
        if (type == ScaleType.Small) PlaceBesideEditor(stage, stage.SmallLayoutWidth, stage.SmallLayoutHeight);
        else if (type == ScaleType.Large) PlaceBesideEditor(stage, StageView.LargeLayoutWidth, StageView.LargeLayoutHeight);
        else if (context.isV3OvuredMode && IDEProxy.Mode != TessaryMode.IDELauncher) PlaceInHostsPlayer(stage);
        else FillWindow(stage);
    }

    private void OrgModeConfig()
    {
        Place(TopContainer, new(0, 0, rootWidth, TopContainerHeight));
        Place(MainContainer, new(0, TopContainerHeight, rootWidth, rootHeight - TopContainerHeight));
        ChangeScale(curScaleType);
        StageView?.ShowScreenState();
    }

    private void PlaceBesideEditor(StageView stage, float width, float height)
    {
        (float top, float bar) = (TopContainerHeight, stage.ToolBarHeight);
        Place(LeftContainer, new(0, height + bar, width, rootHeight - height - top - bar));
        Place(RightContainer, new(width, 0, rootWidth - width, rootHeight - top));
        Place(stage, new(0, top, width, height + bar));
        if (SingleBorderLine is { } line)
        {
            line.SetRelativePosition(new(width, top));
            line.style.height = rootHeight - top;
        }
        stage.FitStage(height, Vector2.Zero);
        SetStageArea(new(0, top, width, height));
    }

    /// <summary>The largest stage that fits above the tool bar, in the middle.</summary>
    private void FillWindow(StageView stage)
    {
        Place(stage, new(0, 0, rootWidth, rootHeight));
        float free = rootHeight - stage.ToolBarHeight;
        float height = MathF.Min(free, rootWidth * 3 / 4), width = height * 4 / 3;
        Vector2 space = new((rootWidth - width) / 2, (free - height) / 2);
        stage.FitStage(height, space);
        SetStageArea(new(space.X, space.Y, width, height));
    }

    /// <summary>Hosts draw their player around a fixed hole in a page of 2160 × 1080, which is as wide as the window and centred.</summary>
    private void PlaceInHostsPlayer(StageView stage)
    {
        const float pageWidth = 2160, pageHeight = 1080, holeLeft = 269, holeTop = 202, holeWidth = 645;
        float unit = rootWidth / pageWidth, width = holeWidth * unit;
        var area = new Rect(holeLeft * unit, (rootHeight - pageHeight * unit) / 2 + holeTop * unit, width, width * 3 / 4);
        Place(stage, new(0, 0, rootWidth, rootHeight));
        stage.UpdateWhenChangeV3OvuredMode(area, rootWidth, rootHeight);
        SetStageArea(area);
    }

    /// <summary>Sets where the stage is drawn and pressed.</summary>
    private void SetStageArea(in Rect area)
    {
        float pixels = panel!.scale; // laid out, so there is one
        VEStaticData.StageViewScreenSize = area.size * pixels;
        context.uiManager.StageGesture.ChangeStageViewLayout(
            new(area.x * pixels, (rootHeight - area.yMax) * pixels, area.width * pixels, area.height * pixels));
    }
}
