using SkiaSharp;

namespace Toolkit;

/// <summary>Filters that multiply a picture with a colour. Few colours are in use at a time.</summary>
internal static class TintFilters
{
    private const int Most = 64;

    [ThreadStatic] private static Dictionary<SKColor, SKColorFilter>? _filters;

    public static SKColorFilter? Of(SKColor tint)
    {
        if (tint == SKColors.White) return null;
        _filters ??= [];
        if (_filters.TryGetValue(tint, out SKColorFilter? filter)) return filter;
        if (_filters.Count == Most)
        {
            foreach (SKColorFilter old in _filters.Values) old.Dispose();
            _filters.Clear();
        }
        return _filters[tint] = SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
    }
}
