using System.Numerics;
using Engine;

namespace Tessary.Core;

/// <summary>An animated figure, as the pictures of its poses. They repeat without end.</summary>
public sealed class SkeletonAnimation(IReadOnlyList<Texture> frames, float framesPerSecond)
{
    private const float PixelsPerUnit = 2;

    public float timeScale { get; set; } = 1;

    /// <summary>In units of the interface.</summary>
    public Vector2 size => new Vector2(frames[0].Width, frames[0].Height) / PixelsPerUnit;

    public Texture FrameAt(double seconds) => frames[(int)(Math.Abs(seconds * timeScale * framesPerSecond) % frames.Count)];
}
