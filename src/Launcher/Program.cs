using Engine;
using SkiaSharp;

namespace Launcher;

internal static class Program
{
    private static void Main() => MainThread.Run(() =>
    {
        using var window = new SdlWindow("Tessary", 1280, 800);
        var loop = new FrameLoop(window, new SystemClock());
        var hue = 200f;
        var size = 200f;
        loop.SceneUpdates.Add(() =>
        {
            if (loop.Input.ButtonWentDown(0)) hue += 70;
            if (loop.Input.WentDown(Key.Space)) size = 500 - size;
        });
        loop.StageDrawing.Add(canvas =>
        {
            using var paint = new SKPaint { Color = SKColor.FromHsl(hue % 360, 70, 60), IsAntialias = true };
            canvas.DrawRoundRect((window.Width - size) / 2, (window.Height - size) / 2, size, size, 24, 24, paint);
            canvas.DrawCircle(loop.Input.PointerX, loop.Input.PointerY, 8, paint);
        });
        loop.Run();
    });
}
