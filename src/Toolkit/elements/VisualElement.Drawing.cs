using System.Numerics;
using SkiaSharp;

namespace Toolkit;

public partial class VisualElement
{
    /// <summary>Shows a change of what the element draws by itself. Styles, texts and places do so on their own.</summary>
    public void MarkDirtyRepaint()
    {
        panel?.RequestRepaint();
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
    protected virtual Rect OwnDrawnBounds => localRect;
}
