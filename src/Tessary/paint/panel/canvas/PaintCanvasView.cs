using System.Numerics;
using SkiaSharp;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// The window onto the paper. Its content is an empty element as large as the zoomed paper, which takes the pointer and
/// scrolls; the picture is the camera's, which draws just the part in view.
/// </summary>
internal sealed class PaintCanvasView : ScrollView
{
    private static readonly Vector2 BaseSize = PaperSize.Whole.size / PaperSize.PixelsPerUnit;

    private Vector2? _wantedCenter; // until the canvas has been laid out in its new size

    public PaintCanvasView() : base(ScrollViewMode.Both)
    {
        canDrag = false;
        (style.alignSelf, style.flexShrink) = (Align.Center, 0);
        Add(canvas);
        hierarchy.Add(new VisualElement { name = "CanvasFrame", pickingMode = PickingMode.Ignore });
        canvas.RegisterCallback<GeometryChangedEvent>(_ => schedule.Execute(() => _wantedCenter = null));
        contentContainer.RegisterCallback<GeometryChangedEvent>(OnGeometryChanged);
        contentViewport.RegisterCallback<GeometryChangedEvent>(OnGeometryChanged);
        Resize();
    }

    /// <summary>Raised when <see cref="UnitsPerPixel"/> has changed.</summary>
    public event Action? ZoomChanged;

    public VisualElement canvas { get; } = new() { name = "Canvas" };

    public PaintCamera? PaintCam
    {
        get;
        set
        {
            field?.Changed -= contentViewport.MarkDirtyRepaint;
            field = value;
            field?.Changed += contentViewport.MarkDirtyRepaint;
            contentViewport.style.backgroundImage = value == null ? null : new CameraPicture(value);
            UpdateCameraViewport();
        }
    }

    /// <summary>1 shows the whole paper.</summary>
    public float CanvasScale
    {
        get;
        set
        {
            field = value;
            Resize();
        }
    } = 1;

    /// <summary>How much larger than 480 × 360 the view is.</summary>
    public float Enlargement { get; private set; } = 1;

    /// <summary>Layout units for each paper pixel.</summary>
    public float UnitsPerPixel => CanvasScale * Enlargement / PaperSize.PixelsPerUnit;

    /// <summary>Makes the view as large as fits into a room.</summary>
    public void FitInto(Vector2 room)
    {
        const float step = 120; // keeps both sides whole numbers
        float fit = MathF.Floor(Math.Min(room.X / BaseSize.X, room.Y / BaseSize.Y) * step) / step;
        if (fit <= 0 || fit == Enlargement) return;
        Enlargement = fit;
        Resize();
    }

    /// <param name="position">In the window.</param>
    public Vector2 ToPaper(Vector2 position) => canvas.WorldToLocal(position) / UnitsPerPixel;

    public Vector2 GetViewCenterPos() => ToPaper(contentViewport.worldBound.center);

    /// <summary>In paper pixels.</summary>
    public Vector2 GetViewSize() => contentViewport.layout.size / UnitsPerPixel;

    /// <summary>Scrolls a place of the paper into the middle, as far as the paper reaches.</summary>
    public void SetViewCenter(Vector2 center)
    {
        _wantedCenter = center;
        scrollOffset = center * UnitsPerPixel - contentViewport.layout.size / 2;
    }

    public void HideScroller() => verticalScrollerVisibility = horizontalScrollerVisibility = ScrollerVisibility.Hidden;

    public void ShowScroller() => verticalScrollerVisibility = horizontalScrollerVisibility = ScrollerVisibility.AlwaysVisible;

    public void UpdateCameraViewport()
    {
        Vector2 size = GetViewSize(), corner = GetViewCenterPos() - size / 2;
        PaintCam?.SetViewport(CanvasScale == 1 ? PaperSize.Whole : new(corner.X, corner.Y, size.X, size.Y));
    }

    protected override void OnScrolled() => UpdateCameraViewport();

    private void Resize()
    {
        this.SetLocBoundSize(BaseSize * Enlargement);
        canvas.SetLocBoundSize(BaseSize * Enlargement * CanvasScale);
        contentContainer.SetLocBoundSize(BaseSize * Enlargement * CanvasScale);
        if (CanvasScale == 1) HideScroller();
        else ShowScroller();
        UpdateCameraViewport();
        ZoomChanged?.Invoke();
    }

    private void OnGeometryChanged(GeometryChangedEvent e)
    {
        if (_wantedCenter is { } center) SetViewCenter(center);
        UpdateCameraViewport();
    }

    /// <summary>Asks the camera for as many pixels as it covers in the window, so shapes are sharp at every size.</summary>
    private sealed class CameraPicture(PaintCamera camera) : Picture
    {
        public override float width => PaperSize.Width;
        public override float height => PaperSize.Height;

        public override void Draw(SKCanvas canvas, in Rect source, in Rect target, SKColor tint)
        {
            SKRectI pixels = SKRectI.Round(canvas.TotalMatrix.MapRect(target.ToSkia()));
            if (pixels.Width < 1 || pixels.Height < 1) return;
            camera.SetResolution(pixels.Width, pixels.Height);
            canvas.Save();
            canvas.ResetMatrix();
            canvas.DrawImage(camera.PaintedTexture, pixels.Left, pixels.Top, SKSamplingOptions.Default);
            canvas.Restore();
        }
    }
}
