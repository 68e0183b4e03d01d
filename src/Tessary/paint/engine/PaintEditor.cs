using System.Numerics;
using Engine;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Edits one costume: holds mode, tools, selection and history. A tool changes the canvas first and then pushes one
/// command that can take the change back. It needs no window; the panel only passes input on and shows the camera's picture.
/// </summary>
internal sealed partial class PaintEditor : IDisposable
{
    private const float CrosshairOpacity = 0.16f;

    private readonly PaintCamera _paintCamera;
    private readonly Dictionary<(PaintMode, int), IPaintTool> _paintTools = [];
    private readonly SvgNode _crosshair = new(), _dragCrosshair = new();
    private Vector2? _pressedAt; // where the pointer last was while it is held

    public PaintEditor(ITextBox textBox, PaintCamera paintCam)
    {
        (_paintCamera, TextBox) = (paintCam, textBox);
        BitmapPaper = new(
            PaperSize.Width, PaperSize.Height,
            pixels => ShowPixels(SceneRoot.bitmapLayer, pixels), pixels => ShowPixels(SceneRoot.bitmapOpLayer, pixels), MergeUndoCallback);
        foreach (PaintToolInfo tool in PaintToolInfo.All)
        {
            _paintTools[(PaintMode.Svg, tool.Index)] = tool.Vector.Make(this);
            if (tool.Bitmap != null) _paintTools[(PaintMode.Bitmap, tool.Index)] = tool.Bitmap.Make(this);
        }

        BitmapPaper.PaintColor = Color32Utils.Pack(151, 102, 255);
        ResetFillGradient();
        SceneRoot.crosshairLayer.AddSVGNode(_crosshair);
        SceneRoot.dragCrosshairLayer.AddSVGNode(_dragCrosshair);
        ZoomScale = 0.5f;
    }

    public Action<int>? PaintToolChangeCallback { get; set; }
    public Action<PaintMode>? PaintModeChangeCallback { get; set; }

    public ITextBox TextBox { get; }
    public BitmapPaper BitmapPaper { get; }
    public PaintSceneRoot SceneRoot => _paintCamera.SceneRoot;
    public int PaperWidth => BitmapPaper.PaperWidth;
    public int PaperHeight => BitmapPaper.PaperHeight;

    /// <summary>Tells double clicks from single ones.</summary>
    public IClock Clock { get; init; } = new SystemClock();

    /// <summary>Setting it leaves the drawing and the tools as they are; see <see cref="SwitchPaintMode"/>.</summary>
    public PaintMode CurPaintMode
    {
        get;
        set
        {
            if (field == value) return;
            bool usedFillGradient = UsesFillGradient;
            field = value;
            if (UsesFillGradient && !usedFillGradient) ResetFillGradient();
            PaintModeChangeCallback?.Invoke(value);
        }
    } = PaintMode.Svg;

    /// <summary>A <see cref="BitmapPaintTool"/> or <see cref="SvgPaintTool"/>, as the mode is.</summary>
    public int CurPaintToolIndex
    {
        get;
        set
        {
            if (field == value) return;
            FinishEditing();
            CurTool?.DeactiveTool();
            CommitFloatingItems();
            field = value;
            if (UsesFillGradient) ResetFillGradient();
            CurTool?.ActiveTool();
            PaintToolChangeCallback?.Invoke(value);
        }
    } = (int)SvgPaintTool.Select;

    /// <summary>Null when the mode has no tool of the current index.</summary>
    public IPaintTool? CurTool => _paintTools.GetValueOrDefault((CurPaintMode, CurPaintToolIndex));

    /// <summary>Null when there is no <see cref="CurTool"/>.</summary>
    public ToolInMode? CurToolInfo => PaintToolInfo.Find(CurPaintMode, CurPaintToolIndex);

    public bool IsBitmapMode => CurPaintMode == PaintMode.Bitmap;

    /// <summary>Layout units for each paper pixel. Handles and tolerances are divided by it, to keep their size on the screen.</summary>
    public float ZoomScale
    {
        get;
        set
        {
            field = SceneRoot.ZoomScale = value;
            UpdateCrosshair(onlyDrag: false);
            CurTool?.OnZoomScaleChange();
        }
    }

    public float DragCrosshairOpacity
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateCrosshair(onlyDrag: true);
        }
    }

    public bool IsPressed => _pressedAt != null;

    public void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        EndPress();
        _pressedAt = pos;
        CurTool?.HandleMouseDown(pos, altKey, shiftKey);
    }

    public void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (_pressedAt == null) return;
        _pressedAt = pos;
        CurTool?.HandleMouseDrag(pos, altKey, shiftKey);
    }

    public void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (_pressedAt == null) return;
        _pressedAt = null;
        CurTool?.HandleMouseUp(pos, altKey, shiftKey);
    }

    public void HandleMouseMove(Vector2 pos)
    {
        if (_pressedAt == null) CurTool?.HandleMouseMove(pos);
    }

    public void HandleMouseOut()
    {
        if (_pressedAt == null) CurTool?.HandleMouseOut();
    }

    /// <summary>
    /// Records whatever is under way (a stroke, a choice of colour, a text being typed) and takes previews away. Afterwards
    /// the canvas shows just what the history holds.
    /// </summary>
    public void FinishEditing()
    {
        EndPress();
        if (_isChangingColor) EndChangeColor();
        CurTool?.FinishTyping();
        HandleMouseOut();
    }

    public void Dispose()
    {
        _svgRenderTarget?.Dispose();
        SVGRenderTex.Dispose();
    }

    private void EndPress()
    {
        if (_pressedAt is { } pos) HandleMouseUp(pos, false, false);
    }

    private void ShowPixels(BitmapLayer layer, uint[] pixels)
    {
        layer.UpdateImage(pixels);
        _paintCamera.Dirty = true;
    }

    private void UpdateCrosshair(bool onlyDrag)
    {
        SVGUtility.FillCrosshair(_dragCrosshair, DragCrosshairOpacity, ZoomScale);
        SceneRoot.dragCrosshairLayer.Dirty = true;
        if (onlyDrag) return;
        SVGUtility.FillCrosshair(_crosshair, CrosshairOpacity, ZoomScale);
        SceneRoot.crosshairLayer.Dirty = true;
    }
}
