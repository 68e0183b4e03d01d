/*
 * Works out the corner radii that an element's box really gets, and tests points against that
 * shape. Of resolves the four styled radii and shrinks them together where they would overlap;
 * BoxPainter draws with the result and Contains uses the same one, so the tested shape follows the
 * drawn one.
 */
using System.Numerics;

namespace Toolkit;

/// <summary>The corners of an element's box: horizontal and vertical radius are alike, and two of them fit on each side.</summary>
internal readonly record struct RoundedBox(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public bool IsSquare => TopLeft == 0 && TopRight == 0 && BottomRight == 0 && BottomLeft == 0;

    /// <summary>
    /// Square corners count as uniform too, so ask IsSquare first where the difference matters.
    /// </summary>
    public bool IsUniform => TopLeft == TopRight && TopLeft == BottomRight && TopLeft == BottomLeft;

    public static RoundedBox Of(VisualElement element)
    {
        ref readonly BoxStyle box = ref element.Computed.box;
        Rect layout = element.layout;
        // All radii resolve against the shorter side, which gives one value for both axes.
        float side = MathF.Min(layout.width, layout.height);
        RoundedBox wanted = new(
            box.borderTopLeftRadius.ResolveOrZero(side), box.borderTopRightRadius.ResolveOrZero(side),
            box.borderBottomRightRadius.ResolveOrZero(side), box.borderBottomLeftRadius.ResolveOrZero(side));
        if (wanted.IsSquare) return wanted;
        // The tightest side sets one factor for all corners, which keeps their proportions. Radii
        // of 30 in a box of 100 x 40 need 60 along the height, so the factor is 40 / 60 and each
        // becomes 20.
        float fit = MathF.Min(
            MathF.Min(Fit(layout.width, wanted.TopLeft + wanted.TopRight), Fit(layout.width, wanted.BottomLeft + wanted.BottomRight)),
            MathF.Min(Fit(layout.height, wanted.TopLeft + wanted.BottomLeft), Fit(layout.height, wanted.TopRight + wanted.BottomRight)));
        return fit >= 1 ? wanted : new(wanted.TopLeft * fit, wanted.TopRight * fit, wanted.BottomRight * fit, wanted.BottomLeft * fit);
    }

    public static bool Contains(VisualElement element, Vector2 point)
    {
        Rect box = element.localRect;
        if (!box.Contains(point)) return false;
        RoundedBox corners = Of(element);
        if (corners.IsSquare) return true;
        // Only the corner in the point's own quarter of the box can exclude it.
        bool isLeft = point.X < box.width / 2, isTop = point.Y < box.height / 2;
        float radius = (isTop, isLeft) switch
        {
            (true, true) => corners.TopLeft,
            (true, false) => corners.TopRight,
            (false, true) => corners.BottomLeft,
            (false, false) => corners.BottomRight,
        };
        // Distances from the centre of the corner's circle towards the corner; zero or less on
        // either axis lies outside the curved part. With radius 10, point (2, 2) gives 64 + 64 >
        // 100 and misses, while (3, 3) gives 98 and hits.
        float x = radius - (isLeft ? point.X : box.width - point.X);
        float y = radius - (isTop ? point.Y : box.height - point.Y);
        return x <= 0 || y <= 0 || x * x + y * y <= radius * radius;
    }

    /// <summary>
    /// Dividing only when wanted exceeds the side avoids 0 / 0 for an empty box without radii.
    /// </summary>
    private static float Fit(float side, float wanted) => wanted <= side ? 1 : side / wanted;
}
