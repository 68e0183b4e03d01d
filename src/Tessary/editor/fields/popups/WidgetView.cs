using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Holds what is drawn over the editor at a place of its own choice: a field's text box or a menu.</summary>
internal sealed class WidgetView : VisualElement
{
    public const string styleClassName = "blockwork-widget";

    private const long DefaultDelayMs = 1000;

    private ScheduledItem? hideAnimTask;

    public WidgetView()
    {
        AddToClassList(styleClassName);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfFieldEditorsUss);
        style.position = Position.Absolute;
        pickingMode = PickingMode.Ignore;
    }

    /// <summary>The view has become hidden.</summary>
    public event Action? HideEvent;

    public static float CalculateX(Rect viewportBBox, Rect anchorBBox, Vector2 widgetSize) =>
        MathF.Max(viewportBBox.xMin, MathF.Min(anchorBBox.xMin, viewportBBox.xMax - widgetSize.X));

    /// <summary>Below the anchor, or above it where there is no room.</summary>
    public static float CalculateY(Rect viewportBBox, Rect anchorBBox, Vector2 widgetSize) =>
        anchorBBox.yMax + widgetSize.Y >= viewportBBox.yMax ? anchorBBox.yMin - widgetSize.Y : anchorBBox.yMax;

    public void Show()
    {
        hideAnimTask?.Pause();
        this.Display(true);
        this.SetLocBoundSize(1, 1);
        style.left = style.top = 0;
    }

    /// <param name="hideDelay">Leaves the content <paramref name="animTime"/> milliseconds to play its own ending.</param>
    public void Hide(bool hideDelay, long animTime)
    {
        if (hideDelay) (hideAnimTask ??= schedule.Execute(HideWithOutAnim)).Restart(animTime < 1 ? DefaultDelayMs : animTime);
        else HideWithOutAnim();
    }

    public void HideWithOutAnim()
    {
        hideAnimTask?.Pause();
        this.Display(false);
        translate = Vector2.Zero;
        this.SetLocBoundSize(0, 0);
        HideEvent?.Invoke();
    }

    /// <summary>The rectangles are in world coordinates.</summary>
    public void PositionWithAnchor(Rect viewportBBox, Rect anchorBBox, Vector2 widgetSize)
    {
        Vector2 world = new(CalculateX(viewportBBox, anchorBBox, widgetSize), CalculateY(viewportBBox, anchorBBox, widgetSize));
        Vector2 local = parent?.WorldToLocal(world) ?? world;
        (style.left, style.top) = (local.X, MathF.Max(0, local.Y));
    }
}
