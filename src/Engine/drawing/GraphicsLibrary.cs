using SkiaSharp;

namespace Engine;

public static class GraphicsLibrary
{
    // Each size of a Chinese font takes 100 KB that Skia does not count, and every step of zooming or resizing brings new sizes.
    private const int MostFontSizes = 128;

    // Skia keeps the small sizes in which a photo is drawn, a third of its bytes. With its 32 MB it made those of several large photos
    // anew in every frame, which took 70 ms in place of 4.
    private const long MostBytesOfSmallSizes = 128 << 20;

    /// <summary>
    /// Lets Skia use the wide instructions of this processor; until then it draws with those that every processor has.
    /// Call it before any thread draws.
    /// </summary>
    public static void Start()
    {
        SKGraphics.Init();
        SKGraphics.SetFontCacheCountLimit(MostFontSizes);
        SKGraphics.SetResourceCacheTotalByteLimit(MostBytesOfSmallSizes);
    }
}
