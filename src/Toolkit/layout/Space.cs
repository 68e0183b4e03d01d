namespace Toolkit;

/// <summary>Room for one side of an element, border included: an exact size, or at most so much (perhaps endless).</summary>
internal readonly record struct Space(float Size, bool IsExact)
{
    public static readonly Space Free = new(float.PositiveInfinity, false);

    public static Space Exactly(float size) => new(size, true);

    public static Space AtMost(float size) => new(size, false);

    /// <summary>What remains inside borders and padding.</summary>
    public float Inside(float edges) => MathF.Max(0, Size - edges);
}
