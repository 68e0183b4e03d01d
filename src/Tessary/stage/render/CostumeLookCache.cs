using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>Finished pictures of costumes, shared by all clones that look alike. A look is kept from its second sight on.</summary>
internal sealed class CostumeLookCache
{
    private const int MaxBytes = 96 << 20;
    private const int MostWindows = 4; // a larger picture with effects isn't kept: most of it is out of sight
    private const int SweepEvery = 4096; // sights, a few frames of a busy game

    // Pixels around the middle of a sprite. Beyond them, sizes overflow whole numbers.
    private static readonly SKRect Reach = new(-1 << 20, -1 << 20, 1 << 20, 1 << 20);

    internal struct Picture
    {
        public SKImage? Image;
        public SKPointI Offset;
        public int LastSeen;
    }

    private readonly Dictionary<CostumeLook, Picture> _pictures = [];
    private long _bytes;
    private int _sights;

    /// <summary>Null for a look that is new or too large to keep.</summary>
    /// <param name="window">How much of the surface is drawn on.</param>
    public Picture? Find(in CostumeLook look, SKSizeI window, out bool wasSeen)
    {
        if (++_sights % SweepEvery == 0) Sweep();
        ref var picture = ref CollectionsMarshal.GetValueRefOrAddDefault(_pictures, look, out wasSeen);
        picture.LastSeen = _sights;
        if (wasSeen && picture.Image is null) Render(look, window, ref picture);
        return picture.Image is null ? null : picture;
    }

    public void Clear()
    {
        foreach (var picture in _pictures.Values) picture.Image?.Dispose();
        _pictures.Clear();
        _bytes = 0;
    }

    public void Remove(CostumeQuad quad)
    {
        foreach (var (look, picture) in _pictures)
        {
            if (look.Quad == quad) Remove(look, picture);
        }
    }

    private void Render(in CostumeLook look, SKSizeI window, ref Picture picture)
    {
        var place = look.ToSurface(look.Phase.X, look.Phase.Y).MapRect(look.Box);
        if (!Reach.Contains(place)) return;
        var box = SKRectI.Ceiling(place, true);
        long bytes = (long)box.Width * box.Height * 4;
        if (bytes == 0 || _bytes + bytes > MaxBytes) return;
        if (look.Effects != 0 && bytes > 4L * window.Width * window.Height * MostWindows) return;
        // The surface's own order of colours, else copying is slow.
        using var surface = SKSurface.Create(new SKImageInfo(box.Width, box.Height));
        if (surface is null) return;
        surface.Canvas.SetMatrix(look.ToSurface(look.Phase.X - box.Left, look.Phase.Y - box.Top));
        using var paint = new SKPaint { IsAntialias = true };
        CostumePainter.DrawDirectly(surface.Canvas, look, look.Texture.ImageAt(look.Detail), paint);
        picture.Image = surface.Snapshot();
        picture.Offset = box.Location;
        _bytes += bytes;
    }

    private void Sweep()
    {
        foreach (var (look, picture) in _pictures)
        {
            if (_sights - picture.LastSeen >= SweepEvery) Remove(look, picture);
        }
    }

    private void Remove(in CostumeLook look, in Picture picture)
    {
        if (picture.Image is { } image) _bytes -= (long)image.Width * image.Height * 4;
        picture.Image?.Dispose();
        _pictures.Remove(look);
    }
}
