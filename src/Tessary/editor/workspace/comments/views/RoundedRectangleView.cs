using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The paper of a comment, with a border and a darker top bar. Its owner gives it its size.</summary>
internal sealed class RoundedRectangleView : VisualElement
{
    public const float BACK_BORDER_WIDTH = 1;
    public const float BACK_BORDER_RADIUS = 3;
    public const float TOPBAR_SIZE = 32;

    public static readonly SKColorF BACK_COLOR = new(0.99f, 0.96f, 0.61f);
    public static readonly SKColorF TOPBAR_COLOR = new(0.89f, 0.86f, 0.55f);
    public static readonly SKColorF BACK_COLOR_DRAVO = new(1, 0.945f, 0.451f);
    public static readonly SKColorF TOPBAR_COLOR_DRAVO = new(0.91f, 0.85f, 0.36f);

    private readonly float radius = BackBorderRadius;
    private readonly float topBarHeight = TopBarSize - 2 * BackBorderWidth;
    private readonly SKColorF bgColor = VEStaticData.isDravo ? BACK_COLOR_DRAVO : BACK_COLOR;
    private readonly SKColorF topBarColor = VEStaticData.isDravo ? TOPBAR_COLOR_DRAVO : TOPBAR_COLOR;
    private float borderWidth = BackBorderWidth;
    private bool isMinimize;

    public RoundedRectangleView() => AddToClassList("blockwork-rounded-rectangle-view");

    public static float BackBorderWidth => BACK_BORDER_WIDTH * VEStaticData.SkinScale;

    public static float BackBorderRadius => BACK_BORDER_RADIUS * VEStaticData.SkinScale;

    public static float TopBarSize => TOPBAR_SIZE * VEStaticData.SkinScale;

    public float Width { get; set; } = 200;

    public float Height { get; set; } = 120;

    /// <summary>Setting it doesn't redraw.</summary>
    public SKColorF BorderColor { get; set; } = VEStaticData.isDravo ? new(0.67f, 0.63f, 0.25f) : new(0.5f, 0.5f, 0.5f);

    public void SetSize(float width, float height)
    {
        (Width, Height) = (width, height);
        UpdateMeshInfo();
    }

    public void SetMinimize(bool isMinimize)
    {
        this.isMinimize = isMinimize;
        UpdateMeshInfo();
    }

    public void SetBorderWidth(float borderWidth)
    {
        if (this.borderWidth == borderWidth) return;
        this.borderWidth = borderWidth;
        UpdateMeshInfo();
    }

    public void SetBorderColor(SKColorF color)
    {
        BorderColor = color;
        UpdateMeshInfo();
    }

    /// <summary>Shows the size and the border as they are now.</summary>
    public void UpdateMeshInfo() => MarkDirtyRepaint();

    protected override void Draw(SKCanvas canvas)
    {
        if (contentRect.isEmpty) return;
        PaintPaper(canvas, isMinimize ? topBarColor : bgColor);
        if (isMinimize) return;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(-Width, -Height, 3 * Width, Height + borderWidth + topBarHeight));
        PaintPaper(canvas, topBarColor);
        canvas.Restore();
    }

    private void PaintPaper(SKCanvas canvas, SKColorF colour)
    {
        canvas.Save();
        BlockPainter.Shared.DrawBox(canvas, new(Width, Height), radius, colour.ToColor32(), BorderColor.ToColor32(), borderWidth);
        canvas.Restore();
    }
}
