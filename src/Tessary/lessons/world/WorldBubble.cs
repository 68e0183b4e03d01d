using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>Shows what a sprite says above its model, always turned to the camera.</summary>
internal sealed class WorldBubble(TextBubble source)
{
    private const float Height = 3, Magnification = 3;
    private const float StageUnitsPerUnit = 190;
    private const float Hang = 1.35f; // the tail ends so far below the bubble's place, just above a head
    private const float LeastScale = 1.2f, TailInset = 8;

    public Vector3 Position { get; private set; }

    /// <summary>False until it has been placed.</summary>
    public bool IsShown { get; private set; }

    /// <returns>Whether it looks different now.</returns>
    public bool Follow(Vector3 model, bool isShown)
    {
        var before = (Position, IsShown);
        (Position, IsShown) = (model + Vector3.UnitY * Height, isShown);
        return before != (Position, IsShown);
    }

    /// <param name="room">It stays inside.</param>
    public void Draw(SKCanvas canvas, in View3D view, SKRect room)
    {
        if (!IsShown) return;
        float scale = MathF.Max(LeastScale, view.PixelsPerUnitAt(Position) * Magnification / StageUnitsPerUnit);
        Vector2 tail = view.Project(Position - Vector3.UnitY * Hang);
        Vector2 size = new Vector2(source.GetBubbleWidth(), source.GetBubbleHeight()) * scale;
        bool opensRight = tail.X + size.X < room.Right;
        float left = opensRight ? tail.X - TailInset * scale : MathF.Min(tail.X + TailInset * scale, room.Right) - size.X;
        canvas.Save();
        canvas.Translate(MathF.Max(room.Left, left), MathF.Max(room.Top, tail.Y - size.Y));
        canvas.Scale(scale);
        source.DrawContent(canvas, opensRight);
        canvas.Restore();
    }
}
