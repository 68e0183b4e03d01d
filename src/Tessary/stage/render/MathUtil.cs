using System.Numerics;

namespace Tessary.VM;

/// <summary>Angles, wrapping, rotation and random numbers as blocks and stage use them.</summary>
internal static class MathUtil
{
    public const float FLOATING_POINT_ERROR_ALLOWANCE = 1e-6f;
    public const double RADIAN_TO_DEGREE = 57.29577951308232;
    public const double DEGREE_TO_RADIAN = 0.017453292519943295;

    private static readonly Random _random = new();

    public static double DegreeToRadian(double degrees) => degrees * DEGREE_TO_RADIAN;

    public static double RadianToDegree(double radians) => radians * RADIAN_TO_DEGREE;

    public static int Clamp(int n, int min, int max) => n < min ? min : Math.Min(n, max);

    public static double Clampd(double n, double min, double max)
    {
        if (n < min) return min;
        return n > max ? max : n;
    }

    /// <summary>Wraps a whole number into min..max, both included.</summary>
    public static long WrapClamp(long n, int min, int max)
    {
        long range = (long)max - min + 1;
        if (n < min) return n + ((min - n - 1) / range + 1) * range;
        if (n > max) return n - ((n - max - 1) / range + 1) * range;
        return n;
    }

    public static float WrapClampf(float n, float min, float max) => (float)WrapClampd(n, min, max);

    /// <summary>Wraps into min..max + 1, so a direction between 180 and 181 stays what it is.</summary>
    public static double WrapClampd(double n, double min, double max)
    {
        if (!double.IsFinite(n)) return 0;
        double range = max - min + 1;
        // A very large number needs further steps, because the first subtraction rounds.
        for (int step = 0; step < 12 && (step == 0 || n < min || n > max + 1); step++)
            n -= Math.Floor((n - min) / range) * range;
        return n;
    }

    /// <summary>Counter-clockwise for positive degrees.</summary>
    public static Vector2Double RotatePointAroundPivot(Vector2Double point, Vector2Double pivot, double degree)
    {
        var (sin, cos) = Math.SinCos(DegreeToRadian(degree));
        double dx = point.x - pivot.x, dy = point.y - pivot.y;
        return new(pivot.x + dx * cos - dy * sin, pivot.y + dy * cos + dx * sin);
    }

    /// <param name="angles">In degrees; applied about z, then x, then y.</param>
    public static Vector3 RotatePointAroundPivot(Vector3 point, Vector3 pivot, Vector3 angles)
    {
        Vector3 radians = Vector3.DegreesToRadians(angles);
        return pivot + Vector3.Transform(point - pivot, Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z));
    }

    /// <summary>The upright box around a box that was turned about a point.</summary>
    public static Rectangle RotateBoundsAroundPivot(in Rectangle bounds, Vector2Double pivot, double angle)
    {
        var a = RotatePointAroundPivot(new(bounds.left, bounds.bottom), pivot, angle);
        var b = RotatePointAroundPivot(new(bounds.left, bounds.top), pivot, angle);
        var c = RotatePointAroundPivot(new(bounds.right, bounds.top), pivot, angle);
        var d = RotatePointAroundPivot(new(bounds.right, bounds.bottom), pivot, angle);
        return new(
            left: Math.Min(Math.Min(a.x, b.x), Math.Min(c.x, d.x)),
            right: Math.Max(Math.Max(a.x, b.x), Math.Max(c.x, d.x)),
            bottom: Math.Min(Math.Min(a.y, b.y), Math.Min(c.y, d.y)),
            top: Math.Max(Math.Max(a.y, b.y), Math.Max(c.y, d.y)));
    }

    public static void CopyMatrix(in Matrix4x4 a, out Matrix4x4 b) => b = a;

    /// <summary>A whole number from min to max - 1.</summary>
    public static long LongRandom(long min, long max) => _random.NextInt64(min, max);

    public static double DoubleRandom(double min, double max) => (max - min) * _random.NextDouble() + min;

    /// <summary>Shows 2.0000000001 as the 2 that was meant.</summary>
    public static double limitPrecision(double coordinate)
    {
        double whole = Math.Round(coordinate);
        return Math.Abs(coordinate - whole) < 1e-9 ? whole : coordinate;
    }

    /// <summary>Slows a scrolling velocity down and returns the way covered meanwhile.</summary>
    public static Vector2 SpringDampen(ref Vector2 velocity, float strength, float deltaTime)
    {
        float milliseconds = MathF.Round(MathF.Min(deltaTime, 1) * 1000);
        float keptEachMillisecond = 1 - strength * 0.001f;
        float kept = MathF.Pow(keptEachMillisecond, milliseconds);
        Vector2 way = velocity * ((kept - 1) / MathF.Log(keptEachMillisecond)) * 0.06f;
        velocity *= kept;
        return way;
    }
}

internal readonly record struct Vector2Double(double x, double y)
{
    public static readonly Vector2Double positiveInfinity = new(double.PositiveInfinity, double.PositiveInfinity);
    public static readonly Vector2Double negativeInfinity = new(double.NegativeInfinity, double.NegativeInfinity);

    public static Vector2Double operator *(Vector2Double v, double factor) => new(v.x * factor, v.y * factor);
}
