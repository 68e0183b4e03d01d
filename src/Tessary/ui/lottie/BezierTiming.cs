using System.Numerics;

namespace Tessary.OVGUI;

/// <summary>The easing curve that CSS calls "cubic-bezier".</summary>
internal static class BezierTiming
{
    private const int Halvings = 20; // beyond what a float can tell apart

    /// <param name="first">Handle of the start (0, 0); its x lies between 0 and 1.</param>
    /// <param name="second">Handle of the end (1, 1); its x lies between 0 and 1.</param>
    public static float Ease(Vector2 first, Vector2 second, float x)
    {
        if (x is <= 0 or >= 1 || (first.X == first.Y && second.X == second.Y)) return x;
        float low = 0, high = 1;
        for (int i = 0; i < Halvings; i++)
        {
            float middle = (low + high) / 2;
            if (At(first.X, second.X, middle) < x) low = middle;
            else high = middle;
        }
        return At(first.Y, second.Y, (low + high) / 2);
    }

    private static float At(float first, float second, float t) =>
        3 * (1 - t) * (1 - t) * t * first + 3 * (1 - t) * t * t * second + t * t * t;
}
