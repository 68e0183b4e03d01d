using SkiaSharp;

namespace Tessary.Blockwork;

internal enum OutlineKind : byte { Stack, Hat, Round, Hexagon }

/// <summary>The room for a stack inside a block. A flat one has no notch at its lower edge.</summary>
internal readonly record struct Mouth(float Top, float Bottom, bool IsFlat)
{
    public bool Exists => Bottom > Top;
}

/// <summary>The outline of one block in pixels. Equal outlines share their path.</summary>
/// <param name="Scale">Pixels for each view unit, which gives corners and notches their size.</param>
internal readonly record struct BlockOutline(OutlineKind Kind, float Width, float Height, float Scale)
{
    // In view units.
    public const float NotchDepth = 24;
    public const float HatHeight = 60;
    private const float Corner = 28;
    private const float NotchStart = 38, NotchSlope = 28, NotchFloor = 36;
    private const float TabWidth = 236, TabSlope = 104;

    /// <summary>Where the arm at the left of the mouths ends.</summary>
    public float Arm { get; init; }

    /// <summary>How far the top edge of a hat lies below its tab.</summary>
    public float Shoulder { get; init; }

    public Mouth First { get; init; }
    public Mouth Second { get; init; }

    /// <summary>Nothing can follow below.</summary>
    public bool IsFlat { get; init; }

    public float Radius => Corner * Scale;

    /// <summary>Clockwise from the top left.</summary>
    public SKPath ToPath()
    {
        using var path = new SKPathBuilder();
        if (Kind == OutlineKind.Round) path.AddRoundRect(new SKRect(0, 0, Width, Height), Height / 2, Height / 2);
        else if (Kind == OutlineKind.Hexagon) AddHexagon(path);
        else AddStackBlock(path);
        return path.Detach();
    }

    private void AddHexagon(SKPathBuilder path)
    {
        float point = MathF.Min(Height, Width) / 2;
        path.MoveTo(point, 0);
        path.LineTo(Width - point, 0);
        path.LineTo(Width, Height / 2);
        path.LineTo(Width - point, Height);
        path.LineTo(point, Height);
        path.LineTo(0, Height / 2);
        path.Close();
    }

    private void AddStackBlock(SKPathBuilder path)
    {
        path.MoveTo(0, Radius);
        Turn(path, new(0, 0), Down, Right);
        if (Kind == OutlineKind.Hat) AddTab(path);
        else AddNotch(path, 0, 0, rightwards: true);
        Turn(path, new(Width, Shoulder), Left, Down);
        if (First.Exists) AddMouth(path, First);
        if (Second.Exists) AddMouth(path, Second);
        Turn(path, new(Width, Height), Up, Left);
        if (!IsFlat) AddNotch(path, 0, Height, rightwards: false);
        Turn(path, new(0, Height), Right, Up);
        path.Close();
    }

    private void AddTab(SKPathBuilder path)
    {
        path.LineTo(TabWidth * Scale, 0);
        Slope(path, new(TabWidth * Scale, 0), new((TabWidth + TabSlope) * Scale, Shoulder));
    }

    private void AddMouth(SKPathBuilder path, Mouth mouth)
    {
        Turn(path, new(Width, mouth.Top), Up, Left);
        AddNotch(path, Arm, mouth.Top, rightwards: false);
        Turn(path, new(Arm, mouth.Top), Right, Down);
        Turn(path, new(Arm, mouth.Bottom), Up, Right);
        if (!mouth.IsFlat) AddNotch(path, Arm, mouth.Bottom, rightwards: true);
        Turn(path, new(Width, mouth.Bottom), Left, Down);
    }

    /// <summary>The same curve both ways, so that the notch of one block fills that of the next.</summary>
    private void AddNotch(SKPathBuilder path, float left, float y, bool rightwards)
    {
        float floor = y + MathF.Round(NotchDepth * Scale);
        Span<SKPoint> points =
        [
            new(left + NotchStart * Scale, y),
            new(left + (NotchStart + NotchSlope) * Scale, floor),
            new(left + (NotchStart + NotchSlope + NotchFloor) * Scale, floor),
            new(left + (NotchStart + 2 * NotchSlope + NotchFloor) * Scale, y),
        ];
        if (!rightwards) points.Reverse();
        path.LineTo(points[0]);
        Slope(path, points[0], points[1]);
        path.LineTo(points[2]);
        Slope(path, points[2], points[3]);
    }

    private static void Slope(SKPathBuilder path, SKPoint from, SKPoint to)
    {
        float ease = (to.X - from.X) * 0.55f;
        path.CubicTo(from.X + ease, from.Y, to.X - ease, to.Y, to.X, to.Y);
    }

    /// <summary>Rounds a corner; the two directions lead from it back along the outline and on.</summary>
    private void Turn(SKPathBuilder path, SKPoint corner, SKPoint back, SKPoint on)
    {
        const float quarterCircle = 0.70710678f;
        path.LineTo(corner.X + back.X * Radius, corner.Y + back.Y * Radius);
        path.ConicTo(corner.X, corner.Y, corner.X + on.X * Radius, corner.Y + on.Y * Radius, quarterCircle);
    }

    private static SKPoint Left => new(-1, 0);
    private static SKPoint Right => new(1, 0);
    private static SKPoint Up => new(0, -1);
    private static SKPoint Down => new(0, 1);
}
