using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;

namespace Tessary.VM;

/// <summary>Tells which points of a costume are opaque and what colour they have. (0, 0) is its bottom left corner.</summary>
internal sealed class Silhouette
{
    private Texture? texture;
    private int width, height;

    public Texture? Texture => texture;

    /// <summary>The pixel that <see cref="Save"/> marks.</summary>
    public int touchX { get; set; }
    public int touchY { get; set; }

    /// <summary>Nothing to set leaves the picture before it, which stays on the stage as well.</summary>
    public void setTexture(Texture? texture)
    {
        if (texture is not null) this.texture = texture;
    }

    /// <summary>Takes over the picture's size; until then no point is opaque.</summary>
    public void update()
    {
        width = texture?.Width ?? 0;
        height = texture?.Height ?? 0;
    }

    /// <summary>Transparent outside the picture.</summary>
    public uint getPoint(int x, int y) =>
        (uint)x < (uint)width && (uint)y < (uint)height ? getPixel(x, y) : 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool isTouchingNearest(float u, float v) =>
        IsOpaque((int)MathF.Floor((width - 1) * u), (int)MathF.Floor((height - 1) * v));

    /// <summary>True when one of the four pixels around the point is opaque.</summary>
    public bool isTouchingLinear(float u, float v)
    {
        int x = (int)MathF.Floor((width - 1) * u), y = (int)MathF.Ceiling(height * v);
        return IsOpaque(x, y) || IsOpaque(x + 1, y) || IsOpaque(x, y - 1) || IsOpaque(x + 1, y - 1);
    }

    public uint colorAtNearest(float u, float v) => getColor4b((int)((width - 1) * u), (int)((height - 1) * v));

    /// <summary>The premultiplied colour, mixed from the four pixels around the point.</summary>
    public uint colorAtLinear(float u, float v)
    {
        float column = (width - 1) * u, row = (height - 1) * v;
        int x = (int)column, y = (int)row;
        return Color.Pack(Mix(Color.Red), Mix(Color.Green), Mix(Color.Blue), Mix(Color.Alpha));

        int Mix(Func<uint, int> channel) => (int)float.Lerp(
            float.Lerp(channel(getColor4b(x, y)), channel(getColor4b(x + 1, y)), column - x),
            float.Lerp(channel(getColor4b(x, y + 1)), channel(getColor4b(x + 1, y + 1)), column - x),
            row - y);
    }

    /// <summary>The premultiplied colour; points outside take that of the nearest edge.</summary>
    public uint getColor4b(int x, int y) => Premultiply(getPremultipliedColor4b(x, y));

    /// <summary>The pixel as a premultiplied picture stores it; points outside take that of the nearest edge.</summary>
    public uint getPremultipliedColor4b(int x, int y) =>
        width == 0 ? 0 : getPixel(intMax(0, intMin(x, width - 1)), intMax(0, intMin(y, height - 1)));

    /// <summary>For debugging: logs the colour of one pixel of the picture and paints over it.</summary>
    public void Save(byte r, byte g, byte b, byte a)
    {
        if (texture is null || (uint)touchX >= (uint)texture.Width || (uint)touchY >= (uint)texture.Height) return;
        Rgba[] pixels = texture.Pixels.ToArray();
        ref Rgba pixel = ref pixels[touchX + touchY * texture.Width];
        ScriptLog.Error(pixel.ToString());
        pixel = new(r, g, b, a);
        texture.WritePixels(pixels);
    }

    public static int intMin(int i, int j) => Math.Min(i, j);

    public static int intMax(int i, int j) => Math.Max(i, j);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static uint Premultiply(uint colour)
    {
        int alpha = Color.Alpha(colour);
        if (alpha == 255) return colour;
        float a = alpha / 255f;
        return Color.Pack((int)(a * Color.Red(colour)), (int)(a * Color.Green(colour)), (int)(a * Color.Blue(colour)), alpha);
    }

    private uint getPixel(int x, int y) => MemoryMarshal.Cast<Rgba, uint>(texture!.Pixels)[x + y * width]; // a size means a picture

    private bool IsOpaque(int x, int y) => getPoint(x, y) >> 24 != 0;
}
