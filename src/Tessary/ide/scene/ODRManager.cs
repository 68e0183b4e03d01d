using System.Numerics;
using Engine;

namespace Tessary.Scenes;

/// <summary>
/// Draws less often while nobody does anything. Frames in which nothing looks different are left out anyway; this is for slow
/// machines on which something always moves.
/// </summary>
internal sealed class ODRManager(Context context, FrameLoop loop)
{
    private const int IdleInterval = 3;
    private const float SecondsUntilIdle = 1;

    private Vector2 preMousePosition;
    private float timeRemain;
    private bool forceRender;

    public bool Enabled { get; set; }

    /// <summary>For what moves without the user: draws the next frames at the full rate.</summary>
    public void ForceRender() => forceRender = true;

    /// <summary>To be called first in each frame.</summary>
    public void Update()
    {
        if (!Enabled)
        {
            loop.DrawEvery = 1;
        }
        else if (forceRender || !IsIdle())
        {
            loop.DrawEvery = 1;
            preMousePosition = PointerPlace;
            timeRemain = SecondsUntilIdle;
            forceRender = false;
        }
        else if ((timeRemain -= (float)loop.DeltaSeconds) < 0)
        {
            loop.DrawEvery = IdleInterval;
        }
    }

    /// <summary>The loop outlives the scene and gets its full rate back.</summary>
    public void Dispose()
    {
        Enabled = false;
        loop.DrawEvery = 1;
    }

    private Vector2 PointerPlace => new(loop.Input.PointerX, loop.Input.PointerY);

    private bool IsIdle() => loop.Input is { PressedButtons: 0, WheelY: 0 }
        && context.blockRunner is not { HasRunningProcess: true } && PointerPlace == preMousePosition;
}
