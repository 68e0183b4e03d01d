using System.Numerics;
using Engine;
using SkiaSharp;

namespace Toolkit;

public partial class VisualElement
{
    private Action<MeshContext>? _meshDrawing;
    private MeshContext? _meshes;
    private bool _areMeshesDirty;
    private bool _staysStill;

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

    /// <summary>
    /// Set it on parts of a large surface that rarely change inside, such as a stack of blocks: they are drawn from a
    /// picture of themselves while they rest and look small. What they draw by themselves must then always be followed
    /// by <see cref="MarkDirtyRepaint"/>, also when only a texture changes.
    /// </summary>
    public bool staysStill
    {
        get => _staysStill;
        set
        {
            _staysStill = value;
            if (!value) panel?.ForgetPicture(this);
        }
    }

    internal MeshContext? Meshes => _meshes;

    /// <summary>Number of the first drawing that shows the subtree as it is now.</summary>
    internal long ContentVersion { get; private set; }

    /// <summary>Shows a change of what the element draws by itself. Styles, texts and places do so on their own.</summary>
    public void MarkDirtyRepaint()
    {
        MarkContentChanged();
        if (_meshDrawing == null && _meshes == null) return;
        _areMeshesDirty = true;
        MarkBoundsDirty();
    }

    /// <summary>Shows a change of what the element draws by itself when <see cref="OwnDrawnBounds"/> has changed with it.</summary>
    protected void MarkDirtyBounds()
    {
        MarkDirtyRepaint();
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

    internal void MarkContentChanged()
    {
        if (panel == null) return;
        panel.RequestRepaint();
        long number = panel.DrawingNumber;
        for (VisualElement? element = this; element != null && element.ContentVersion != number; element = element._parent)
        {
            element.ContentVersion = number;
        }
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
