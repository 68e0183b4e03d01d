using System.Numerics;
using Engine;
using SkiaSharp;

namespace Toolkit;

public partial class VisualElement
{
    private Action<MeshContext>? _meshDrawing;
    private MeshContext? _meshes;
    private bool _areMeshesDirty;

    /// <summary>
    /// Draws triangles over the background and below the children. It is called before the next drawing, and again
    /// after <see cref="MarkDirtyRepaint"/> and each change of size.
    /// </summary>
    public Action<MeshContext>? meshDrawing
    {
        get => _meshDrawing;
        set
        {
            _meshDrawing = value;
            MarkDirtyRepaint();
        }
    }

    internal MeshContext? Meshes => _meshes;

    /// <summary>Shows a change of what the element draws by itself. Styles, texts and places do so on their own.</summary>
    public void MarkDirtyRepaint()
    {
        panel?.RequestRepaint();
        if (_meshDrawing == null && _meshes == null) return;
        _areMeshesDirty = true;
        MarkBoundsDirty();
    }

    /// <summary>
    /// Override it to draw shapes and pictures over the background and below the children. The canvas's origin is the
    /// element's top left corner.
    /// </summary>
    protected internal virtual void Draw(SKCanvas canvas) { }

    /// <summary>
    /// Override it to draw text. Texts wait until the backgrounds around them are drawn, which is much faster; what
    /// covers an element still covers its text.
    /// </summary>
    /// <param name="origin">Where the element's top left corner lies on the canvas.</param>
    protected internal virtual void DrawText(SKCanvas canvas, Vector2 origin) { }

    /// <summary>Override it when the element draws outside its box, else it may vanish at the edge of the view.</summary>
    protected internal virtual Rect OwnDrawnBounds => localRect;

    /// <summary>All that the element itself draws, in its own coordinates.</summary>
    internal Rect FindOwnDrawnBounds()
    {
        if (_areMeshesDirty) RunMeshDrawing();
        return _meshes == null ? OwnDrawnBounds : OwnDrawnBounds.Union(_meshes.Bounds);
    }

    private void RunMeshDrawing()
    {
        _areMeshesDirty = false;
        _meshes ??= new();
        _meshes.Begin();
        try
        {
            _meshDrawing?.Invoke(_meshes);
        }
        catch (Exception fault)
        {
            EngineLog.Error(fault);
        }
        _meshes.Finish();
    }
}
