using Engine;
using SkiaSharp;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A second, live view of the stage, of which pictures can be taken.</summary>
internal sealed class CameraSyncView : VisualElement, IDisposable
{
    private const float Aspect = 1.333f;

    private Context? _context;
    private StageCamera? _camera;

    /// <summary>Until then it shows nothing.</summary>
    public void Init(Context context) => (_context, _camera) = (context, new StageCamera(context));

    /// <summary>A picture as high as the window, which the caller disposes. Null without a stage to look at.</summary>
    public Texture? GetSnapshoot()
    {
        if (_context is null) return null;
        int height = Math.Max(1, (int)MathF.Round(_context.uiManager.WindowHeight));
        return new SnapshotCamera(_context, (int)MathF.Round(height * Aspect), height).Capture();
    }

    public void Dispose()
    {
        (_context, _camera) = (null, null);
        RemoveFromHierarchy();
    }

    /// <summary>The whole window is drawn whenever the stage changes, so this needs no repaint of its own.</summary>
    protected override void Draw(SKCanvas canvas)
    {
        if (contentRect is { isEmpty: false } box) _camera?.Draw(canvas, SKRect.Create(box.x, box.y, box.width, box.height));
    }
}
