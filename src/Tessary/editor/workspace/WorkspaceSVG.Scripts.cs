namespace Tessary.Blockwork;

/// <summary>What is done with all scripts on the canvas, and the bubble of a reporter's value.</summary>
internal partial class WorkspaceSVG
{
    private const float CleanUpGap = 48;

    /// <summary>Lines the scripts up below each other, in reading order, as one step of undo.</summary>
    public void CleanUp()
    {
        View?.UpdateLayout();
        using EventScope step = Events.Grouped();
        float y = 0;
        foreach (BlockSvg top in GetTopBlocks(true).Cast<BlockSvg>())
        {
            if (top.blockView is not { } view) continue;
            top.MoveBy(-top.Place.X, y - top.Place.Y);
            top.SnapToGrid();
            y = MathF.Round(top.Place.Y + view.layout.height * view.scale.Y + CleanUpGap);
        }

        RootView?.ShowOrigin();
    }

    public override void ReportValue(string blockId, string value)
    {
        if (View == null) return;
        if (GetBlockById(blockId) is not BlockSvg { blockView: not null } block)
        {
            BlockLog.Warn("Tried to report value on block that does not exist.");
            return;
        }

        if (block.isInFlyout && UIHelper.ToolboxListPanel is { flyoutIsShowing: false }) return;
        DropDownKit.HideWithoutAnimation();
        DropDownKit.GetContentView()?.Add(new ValueReportBox { LabelView = { text = value } });
        DropDownKit.SetColour(Colours.Instance.GetColor("valueReportBackground"), Colours.Instance.GetColor("valueReportBorder"));
        DropDownKit.ShowPositionedByBlock(null, block, null, float.NaN);
    }
}
