namespace Tessary.IDEGUI;

/// <summary>What lies over the stage in the Dravo skin.</summary>
internal sealed partial class UIManager
{
    private ZoomToolsViewController? zoomToolsController;

    /// <summary>Null while no axes are shown.</summary>
    public AxisViewController? AxisController { get; set; }

    public bool IsAxisVisible() => AxisController is { AxisVisible: true };

    public void ShowAxis(bool visible)
    {
        if (!visible)
        {
            AxisController?.View.RemoveFromHierarchy();
            AxisController?.Dispose();
            AxisController = null;
        }
        else if (AxisController != null)
        {
            AxisController.SetVisible(true);
        }
        else if (Root?.Q("ZoomTool") is { } layer)
        {
            AxisController = new AxisViewController(context) { AxisVisible = true };
            AxisController.Init();
            layer.Insert(0, AxisController.View);
        }
    }

    /// <summary>Does nothing: the axes stay where they are while scripts run.</summary>
    public void MovePointerPosAnim(bool moveDown) { }

    public void ShowZoomKitBtns(bool show)
    {
        if (show) zoomToolsController?.FadeInAnim();
        else zoomToolsController?.FadeOutAnim();
    }

    public void MoveZoomKitBtnsAnim(bool moveDown)
    {
        if (moveDown) zoomToolsController?.MoveDownAnim();
        else zoomToolsController?.MoveUpAnim();
    }

    /// <summary>Does nothing on a screen without a place for them.</summary>
    private void AddZoomTools()
    {
        if (zoomToolsController != null || Root?.Q("ZoomTool") is not { } layer) return;
        zoomToolsController = new ZoomToolsViewController(context);
        layer.Add(zoomToolsController.View);
        zoomToolsController.Init();
    }
}
