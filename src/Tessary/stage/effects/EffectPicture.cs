using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>Puts effects on a costume without a graphics card, where a shader takes ten times as long.</summary>
internal static unsafe class EffectPicture
{
    private const int RowsAtATime = 16;

    private struct Job
    {
        public uint* Source, Target;
        public SKSizeI SourceSize;
        public int Width, Height;
        public SKMatrix ToCostume;
        public int Effects;
        public EffectValues Values;
        public SKSize Skin;
        public bool IsBlueFirst;
    }

    /// <summary>The whole costume, in as many pixels as it has.</summary>
    /// <param name="source">The costume, as it lies in memory.</param>
    public static SKImage Render(SKImage source, in CostumeLook look) =>
        Render(source, look, new(source.Width, source.Height), SKMatrix.CreateScale(1f / source.Width, 1f / source.Height));

    /// <summary>A part of the costume, placed. Only for effects that move pixels.</summary>
    /// <param name="toCostume">From the pixels of the result to the costume, which goes from (0, 0) at its top left to (1, 1).</param>
    public static SKImage Render(SKImage source, in CostumeLook look, SKSizeI size, SKMatrix toCostume)
    {
        var info = new SKImageInfo(size.Width, size.Height);
        using var pixels = source.PeekPixels();
        using var data = SKData.Create(info.BytesSize);
        var job = new Job
        {
            Source = (uint*)pixels.GetPixels(),
            Target = (uint*)data.Data,
            SourceSize = new(source.Width, source.Height),
            Width = size.Width,
            Height = size.Height,
            ToCostume = toCostume,
            Effects = look.Effects,
            Values = look.Values,
            Skin = look.Box.Size,
            IsBlueFirst = info.ColorType == SKColorType.Bgra8888,
        };
        int parts = (job.Height + RowsAtATime - 1) / RowsAtATime;
        Parallel.For(0, parts, part =>
        {
            for (int y = part * RowsAtATime; y < Math.Min((part + 1) * RowsAtATime, job.Height); y++) FillRow(job, y);
        });
        return SKImage.FromPixels(info, data, info.RowBytes);
    }

    private static void FillRow(in Job job, int y)
    {
        bool moves = (job.Effects & EffectsInfos.ShapeMasks) != 0;
        uint* row = job.Source + y * job.Width, target = job.Target + y * job.Width;
        // Drawings have large areas of one colour.
        uint last = 0, lastResult = 0;
        for (int x = 0; x < job.Width; x++)
        {
            uint colour = moves ? Find(job, x, y) : row[x];
            if (colour != last) (last, lastResult) = (colour, Change(job, colour));
            target[x] = lastResult;
        }
    }

    private static uint Change(in Job job, uint colour)
    {
        if (!job.IsBlueFirst) return EffectTransform.transformColor(job.Effects, job.Values, colour);
        return SwapRedAndBlue(EffectTransform.transformColor(job.Effects, job.Values, SwapRedAndBlue(colour)));
    }

    private static uint SwapRedAndBlue(uint colour) => colour & 0xFF00FF00 | (colour & 0xFF) << 16 | colour >> 16 & 0xFF;

    /// <summary>The colour that the shape effects move to a pixel, mixed from the four around its place.</summary>
    private static uint Find(in Job job, int x, int y)
    {
        const float End = 0.99999f; // at 1, a mosaic would start its next tile
        var (width, height) = (job.SourceSize.Width, job.SourceSize.Height);
        ref readonly SKMatrix place = ref job.ToCostume;
        float across = place.ScaleX * (x + 0.5f) + place.SkewX * (y + 0.5f) + place.TransX;
        float down = place.SkewY * (x + 0.5f) + place.ScaleY * (y + 0.5f) + place.TransY;
        var (u, v) = EffectTransform.transformPoint(
            job.Effects, job.Values, job.Skin.Width, job.Skin.Height, Math.Clamp(across, 0, End), 1 - Math.Clamp(down, 0, End));
        int column = (int)((u * width - 0.5f) * 256), line = (int)(((1 - v) * height - 0.5f) * 256);
        int left = Math.Clamp(column >> 8, 0, width - 1), right = Math.Min(left + 1, width - 1);
        int top = Math.Clamp(line >> 8, 0, height - 1), bottom = Math.Min(top + 1, height - 1);
        uint* above = job.Source + top * width, below = job.Source + bottom * width;
        uint toRight = (uint)column & 255;
        return Mix(Mix(above[left], above[right], toRight), Mix(below[left], below[right], toRight), (uint)line & 255);
    }

    /// <summary>Two channels at a time.</summary>
    /// <param name="share">Of the second colour, from 0 to 255.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Mix(uint a, uint b, uint share)
    {
        if (a == b) return a;
        const uint Even = 0x00FF00FF;
        uint even = ((a & Even) * (256 - share) + (b & Even) * share >> 8) & Even;
        uint odd = ((a >> 8 & Even) * (256 - share) + (b >> 8 & Even) * share) & ~Even;
        return even | odd;
    }
}
