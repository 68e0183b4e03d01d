using System.Numerics;

namespace Engine;

/// <summary>Throws the children of its node up and outwards like a fountain, again and again while it plays.</summary>
/// <param name="speed">In units a second.</param>
/// <param name="life">Seconds of one flight.</param>
public sealed class Emitter3D(Node3D node, float speed, float life, float gravity)
{
    private const float GoldenAngle = 2.39996f; // spreads any number of particles evenly
    private const float Stagger = 0.35f; // the share of a flight over which they set off

    private float _elapsed;

    public bool IsPlaying { get; private set; }

    public void Play() => (IsPlaying, _elapsed) = (true, 0);

    public void Stop()
    {
        IsPlaying = false;
        foreach (var particle in node.Children) particle.IsActive = false;
    }

    internal void Advance(float seconds)
    {
        if (!IsPlaying) return;
        _elapsed += seconds;
        for (int i = 0; i < node.Children.Count; i++)
        {
            float share = (i + 0.5f) / node.Children.Count;
            float age = (_elapsed - share * Stagger * life) % life;
            Node3D particle = node.Children[i];
            particle.IsActive = age >= 0;
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            Vector3 outwards = new Vector3(sin, 0, cos) * (0.25f + 0.4f * share);
            particle.Position = (outwards + Vector3.UnitY) * speed * age - Vector3.UnitY * gravity * age * age / 2;
            particle.Rotation = Quaternion.CreateFromYawPitchRoll(i + 5 * age, 7 * age, i);
            particle.Scale = new(MathF.Sqrt(MathF.Abs(MathF.Sin(MathF.PI * age / life))));
        }
    }
}
