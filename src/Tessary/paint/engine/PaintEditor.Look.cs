using SkiaSharp;

namespace Tessary.ZedavuzPaint;

// What the tool bars set: colours, sizes and outlines.
internal sealed partial class PaintEditor
{
    public const int FirstVectorStrokeWidth = 4;

    private uint _vectorStrokeColor = Color32Utils.Black;
    private int _vectorStrokeWidth = FirstVectorStrokeWidth;
    private bool _isChangingColor;

    /// <summary>The tool bars have something else to show.</summary>
    public Action? PaintStateChangeCallback { get; set; }

    public uint ToolColor => BitmapPaper.ToolColor;
    public Gradient FillGradient => BitmapPaper.FillGradient;
    public string Font { get; set; } = "Sans Serif";
    public int BrushSize { get => BitmapPaper.BrushSize; set => BitmapPaper.BrushSize = value; }
    public int EraserSize { get => BitmapPaper.EraserSize; set => BitmapPaper.EraserSize = value; }

    /// <summary>Whether the current tool fills with <see cref="FillGradient"/> instead of <see cref="BrushColor"/>.</summary>
    public bool UsesFillGradient => CurToolInfo?.Fill == ToolFill.Gradient;

    /// <summary>The brush colour, or clear when "no colour" is chosen.</summary>
    public uint FillColor => IsClearBrush ? Color32Utils.Clear : BrushColor;

    public uint BrushColor
    {
        get => BitmapPaper.PaintColor;
        set
        {
            BitmapPaper.PaintColor = value;
            CurTool?.OnColorStateChange();
        }
    }

    public bool IsClearBrush
    {
        get => BitmapPaper.IsClearBrush;
        set
        {
            BitmapPaper.IsClearBrush = value;
            CurTool?.OnColorStateChange();
        }
    }

    /// <summary>Of outlined shapes in bitmap mode.</summary>
    public int StrokeWidth
    {
        get => BitmapPaper.StrokeWidth;
        set
        {
            if (StrokeWidth == value) return;
            BitmapPaper.StrokeWidth = value;
            CurTool?.OnOutlineStateChange();
        }
    }

    public bool IsOutline
    {
        get => BitmapPaper.IsOutline;
        set
        {
            if (IsOutline == value) return;
            BitmapPaper.IsOutline = value;
            CurTool?.OnOutlineStateChange();
        }
    }

    public uint VectorStrokeColor
    {
        get => _vectorStrokeColor;
        set
        {
            _vectorStrokeColor = value;
            CurTool?.OnOutlineStateChange();
        }
    }

    /// <summary>In paper pixels; 0 for no outline.</summary>
    public int VectorStrokeWidth
    {
        get => _vectorStrokeWidth;
        set
        {
            if (_vectorStrokeWidth == value) return;
            _vectorStrokeWidth = value;
            CurTool?.OnOutlineStateChange();
        }
    }

    /// <summary>The gradient's first colour becomes that of the other tools too.</summary>
    public void SetFillGradient(GradientType type, uint color1, uint color2)
    {
        (FillGradient.type, FillGradient.color1, FillGradient.color2) = (type, color1, color2);
        FillGradient.UpdateGradientTex();
        if (!Color32Utils.IsClear(color1)) BitmapPaper.PaintColor = color1;
        IsClearBrush = FillGradient.IsTransparent;
    }

    /// <summary>All changes of colour from here to <see cref="EndChangeColor"/> are one step.</summary>
    public void BeginChangeColor()
    {
        FinishEditing();
        _isChangingColor = true;
        CurTool?.OnBeginChangeColor();
    }

    public void EndChangeColor()
    {
        _isChangingColor = false;
        CurTool?.OnEndChangeColor();
    }

    /// <summary>Takes an item's look into the tool bars; the tools are not notified.</summary>
    public void SetPaintState(PaintState state)
    {
        if (IsBitmapMode) TakeBitmapLook(state);
        else TakeVectorLook(state);
        PaintStateChangeCallback?.Invoke();
    }

    private void TakeVectorLook(PaintState state)
    {
        // What has no fill leaves the choice for the next shape alone.
        if (TakeBrushColor(state.fillColor)) BitmapPaper.IsClearBrush = false;
        if (CurToolInfo is { HasOutline: false }) return;
        if (state.isOutline != true)
        {
            _vectorStrokeWidth = 0;
            return;
        }

        if (state.strokeColor is { } color) _vectorStrokeColor = Color32Utils.Pack(color);
        _vectorStrokeWidth = state.strokeWidth ?? _vectorStrokeWidth;
    }

    private void TakeBitmapLook(PaintState state)
    {
        BitmapPaper.IsOutline = state.isOutline ?? IsOutline;
        TakeBrushColor(state.isOutline == true ? state.strokeColor : state.fillColor);
        BitmapPaper.StrokeWidth = state.strokeWidth ?? StrokeWidth;
    }

    private bool TakeBrushColor(SKColorF? color)
    {
        if (color is not { Alpha: > 0 } visible) return false;
        BitmapPaper.PaintColor = Color32Utils.Pack(visible);
        return true;
    }

    private void ResetFillGradient()
    {
        FillGradient.color1 = FillColor;
        FillGradient.color2 = Color32Utils.Pack(Gradient.GenerateSecondaryColor(FillColor));
        FillGradient.UpdateGradientTex();
    }
}
