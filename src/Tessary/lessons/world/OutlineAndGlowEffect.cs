/*
 * Draws attention to a chosen model with two outlines, a steady edge and a softer glow, that hold
 * the same nodes and are registered with the world in Wake. Adding a model restarts the pulse;
 * Update then moves the opacities in each frame and asks for a redraw only when one has changed.
 */
using Engine;
using SkiaSharp;

namespace Tessary.Simulation3D;

/// <summary>The edge around the chosen model. It pulses with a glow a few times, and then stays.</summary>
internal sealed class OutlineAndGlowEffect(SimulationScene scene) : Component
{
    public const float GlowSpeed = 0.25f; // seconds for half a pulse
    public const int MaxGlowCount = 3;

    /// <summary>
    /// Opacity lost per second, 1.25: a glow at its full 0.4 is gone after 0.32 seconds.
    /// </summary>
    private const float FadeRate = GlowSpeed * 5;

    private readonly Outline3D glow = new() { Colour = new(0.3176f, 0.8313f, 0.7647f, 0.05f), BlurSize = 3, MaxOpacity = 0.4f };
    private readonly Outline3D outline = new() { Colour = new(0.6941f, 0.9843f, 0.4901f, 0.05f), BlurSize = 2.4f };
    private float mGlowTime;
    private int mGlowDir, mGlowCount;

    /// <summary>Without it the edge is steady.</summary>
    public bool UseGlow { get; set; } = true;

    public SKColorF OutlineColor { get => outline.Colour; set => outline.Colour = value; }

    public SKColorF GlowColor { get => glow.Colour; set => glow.Colour = value; }

    public override void Wake() => scene.World.Outlines.AddRange([glow, outline]);

    public void AddSceneObject(Node3D model)
    {
        outline.Nodes.Add(model);
        glow.Nodes.Add(model);
        (mGlowTime, mGlowDir, mGlowCount) = (0, 0, 0);
        Redraw();
    }

    public void RemoveSceneObject(Node3D model)
    {
        outline.Nodes.Remove(model);
        glow.Nodes.Remove(model);
        Redraw();
    }

    public void ClearOutlineData()
    {
        while (outline.Nodes is [var model, ..]) RemoveSceneObject(model);
    }

    public override void Update()
    {
        if (outline.Nodes.Count == 0) return;
        var before = (glow.Opacity, outline.Opacity);
        float seconds = (float)scene.Loop.DeltaSeconds;
        if (UseGlow && mGlowCount < MaxGlowCount) Pulse(seconds);
        else (glow.Opacity, outline.Opacity) = (Math.Clamp(glow.Opacity - FadeRate * seconds, 0, glow.MaxOpacity), outline.MaxOpacity);
        if (before != (glow.Opacity, outline.Opacity)) Redraw();
    }

    private void Pulse(float seconds)
    {
        // The direction starts at 0, so the first frame adds nothing and the test for zero below
        // turns it to 1.
        mGlowTime += seconds * mGlowDir;
        // Counts peaks, not whole pulses. At the third peak Update stops calling Pulse, so the
        // edge stays at full opacity and does not sink a third time.
        if (mGlowTime > GlowSpeed) (mGlowTime, mGlowDir, mGlowCount) = (GlowSpeed, -1, mGlowCount + 1);
        if (mGlowTime <= 0) (mGlowTime, mGlowDir) = (0, 1);
        float share = mGlowTime / GlowSpeed;
        (glow.Opacity, outline.Opacity) = (share * glow.MaxOpacity, share * outline.MaxOpacity);
    }

    private void Redraw() => scene.Context.targetManager.OnLookChanged();
}
