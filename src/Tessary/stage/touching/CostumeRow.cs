using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;

namespace Tessary.VM;

/// <summary>
/// Reads a costume along one row of stage points after the other. The results are those of
/// <see cref="Drawable.isTouching"/> and <see cref="Drawable.sampleColor4b"/>, at a tenth of their cost.
/// </summary>
internal ref struct CostumeRow
{
    private const float Rounding = 1e-3f; // of a pixel

    private readonly Drawable _drawable;
    private readonly ReadOnlySpan<uint> _pixels;
    private readonly int _width;

    // Pixel of a stage point: (x * _stepX + _startX, x * _stepY + _startY), where the starts belong to the row.
    private readonly float _stepX, _stepY, _limitX, _limitY;
    private readonly bool _isPlain; // no effect moves its pixels
    private float _startX, _startY;
    private int _y;

    /// <param name="toTheEdge">As touching has it, where the last pixels reach a little further than their colour does.</param>
    public CostumeRow(Drawable drawable, bool toTheEdge)
    {
        _drawable = drawable;
        if (drawable.PlainTexture is not { } texture) return;
        _isPlain = true;
        _pixels = MemoryMarshal.Cast<Rgba, uint>(texture.Pixels);
        _width = texture.Width;
        _stepX = drawable.ToPixels.M11;
        _stepY = drawable.ToPixels.M12;
        _limitX = toTheEdge ? _width - Rounding : _width - 1 + 2 * Rounding;
        _limitY = toTheEdge ? texture.Height - Rounding : texture.Height - 1 + 2 * Rounding;
    }

    /// <summary>Goes to a row and leaves out those of its points that lie beside the costume.</summary>
    public void MoveTo(int y, ref int first, ref int last)
    {
        _y = y;
        if (!_isPlain) return;
        ref readonly var toPixels = ref _drawable.ToPixels;
        _startX = y * toPixels.M21 + toPixels.M31 + Rounding;
        _startY = y * toPixels.M22 + toPixels.M32 + Rounding;
        Narrow(_stepX, _startX, _limitX, ref first, ref last);
        Narrow(_stepY, _startY, _limitY, ref first, ref last);
        while (first <= last && !IsInside(first)) first++;
        while (first <= last && !IsInside(last)) last--;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly bool IsOpaque(int x) => _isPlain ? At(x) >> 24 != 0 : _drawable.isTouching(x, _y);

    /// <summary>Premultiplied, with all effects.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly uint ColourAt(int x)
    {
        if (!_isPlain) return Drawable.sampleColor4b(x, _y, _drawable, 0);
        uint colour = Silhouette.Premultiply(At(x));
        return _drawable.enabledEffects == 0 ? colour : EffectTransform.transformColor(_drawable, colour, 0);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly uint At(int x) => _pixels[(int)(x * _stepX + _startX) + (int)(x * _stepY + _startY) * _width];

    private readonly bool IsInside(int x)
    {
        float column = x * _stepX + _startX, row = x * _stepY + _startY;
        return column >= 0 && column < _limitX && row >= 0 && row < _limitY;
    }

    /// <summary>Keeps the points with 0 &lt;= x * step + start &lt; limit, give or take one.</summary>
    private static void Narrow(float step, float start, float limit, ref int first, ref int last)
    {
        if (Math.Abs(step) < 1e-6f)
        {
            if (start < 0 || start >= limit) last = first - 1;
            return;
        }
        float a = -start / step, b = (limit - start) / step;
        if (a > b) (a, b) = (b, a);
        if (a > first) first = a > last ? last + 1 : (int)a;
        if (b < last) last = b < first ? first - 1 : (int)b + 1;
    }
}
