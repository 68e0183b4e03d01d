using SkiaSharp;

namespace Engine;

public static class GraphicsLibrary
{
    /// <summary>
    /// Lets Skia use the wide instructions of this processor; until then it draws with those that every processor has.
    /// Call it before any thread draws.
    /// </summary>
    public static void Start() => SKGraphics.Init();
}
