using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// Pictures that stand for subtrees while nothing in them changes. Seen small, a thousand blocks cost as much as twenty
/// pictures then. While the view zooms, the old picture is stretched; it becomes sharp again when the zoom rests.
/// </summary>
internal sealed class StillPictures
{
    private const float MostPixelsEach = 1_500_000; // larger ones are seen so near that few elements are in view
    private const float MostPixels = 24_000_000;
    private const double MakingMsPerFrame = 3; // what is left comes with the next frames
    private const float StretchLimit = 2.5f;

    private readonly Dictionary<VisualElement, Still> _stills = [];
    private readonly List<VisualElement> _unused = [];
    private Painter? _maker;
    private long _frame;
    private double _spentMs;
    private float _pixels;

    /// <summary>This frame shows a stretched picture: another frame has to follow, in which it becomes sharp.</summary>
    public bool HasStretched { get; private set; }

    /// <summary>Begins a frame and gives back pictures that were out of view, if memory runs short.</summary>
    public void Begin()
    {
        _frame++;
        _spentMs = 0;
        HasStretched = false;
        if (_pixels < MostPixels) return;
        foreach ((VisualElement element, Still still) in _stills)
        {
            if (still.LastFrame < _frame - 1) _unused.Add(element);
        }
        foreach (VisualElement element in _unused) Forget(element);
        _unused.Clear();
    }

    /// <param name="toPixels">From the element's coordinates to the canvas's pixels.</param>
    public bool TryDraw(SKCanvas canvas, VisualElement element, in Matrix3x2 toPixels)
    {
        if (toPixels is not { M12: 0, M21: 0, M11: > 0 } || toPixels.M11 != toPixels.M22) return false;
        float scale = toPixels.M11;
        if (!_stills.TryGetValue(element, out Still? still)) _stills[element] = still = new();
        bool rests = still.SeenVersion == element.ContentVersion && still.SeenScale == scale && still.LastFrame == _frame - 1;
        (still.SeenVersion, still.SeenScale, still.LastFrame) = (element.ContentVersion, scale, _frame);
        if (still.Image != null && still.Version != element.ContentVersion) Drop(still);
        if (rests && still.Scale != scale) Make(still, element, toPixels);
        if (still.Image == null) return false;

        SKPoint corner = new(toPixels.M31 + still.Bounds.x * scale, toPixels.M32 + still.Bounds.y * scale);
        float stretch = scale / still.Scale;
        if (stretch is > StretchLimit or < 1 / StretchLimit) return false;
        HasStretched |= stretch != 1;
        canvas.Save();
        canvas.ResetMatrix();
        if (stretch == 1) canvas.DrawImage(still.Image, MathF.Round(corner.X), MathF.Round(corner.Y), SKSamplingOptions.Default);
        else DrawStretched(canvas, still.Image, corner, stretch);
        canvas.Restore();
        return true;
    }

    public void Forget(VisualElement element)
    {
        if (_stills.Remove(element, out Still? still)) Drop(still);
    }

    private static void DrawStretched(SKCanvas canvas, SKImage image, SKPoint corner, float stretch)
    {
        var target = SKRect.Create(corner.X, corner.Y, image.Width * stretch, image.Height * stretch);
        canvas.DrawImage(image, target, new SKSamplingOptions(SKFilterMode.Linear));
    }

    private void Make(Still still, VisualElement element, in Matrix3x2 toPixels)
    {
        if (_spentMs > MakingMsPerFrame) return;
        float scale = toPixels.M11;
        // The picture begins on a whole pixel, so that nothing jumps when it takes the place of the elements.
        Rect drawn = element.DrawnBounds;
        Rect bounds = Rect.FromEdges(
            (MathF.Floor(drawn.x * scale + toPixels.M31) - toPixels.M31) / scale,
            (MathF.Floor(drawn.y * scale + toPixels.M32) - toPixels.M32) / scale, drawn.xMax, drawn.yMax);
        float width = MathF.Ceiling(bounds.width * scale) + 1, height = MathF.Ceiling(bounds.height * scale) + 1;
        Drop(still);
        if (width * height > MostPixelsEach || _pixels + width * height > MostPixels) return;

        long start = Stopwatch.GetTimestamp();
        using SKSurface? surface = SKSurface.Create(
            new SKImageInfo((int)width, (int)height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (surface == null) return;
        _maker ??= new(null);
        _maker.PaintAlone(surface.Canvas, element, bounds, scale);
        still.Image = surface.Snapshot();
        (still.Version, still.Scale, still.Bounds) = (element.ContentVersion, scale, bounds);
        _pixels += width * height;
        _spentMs += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private void Drop(Still still)
    {
        if (still.Image == null) return;
        _pixels -= still.Image.Width * still.Image.Height;
        still.Image.Dispose();
        still.Image = null;
        still.Scale = 0;
    }

    private sealed class Still
    {
        public SKImage? Image;
        public Rect Bounds;
        public float Scale, SeenScale;
        public long Version, SeenVersion = -1, LastFrame;
    }
}
