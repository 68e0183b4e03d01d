using Engine;
using SkiaSharp;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;

namespace Launcher;

internal static class Program
{
    private static void Main(string[] arguments) => MainThread.Run(() =>
    {
        using var window = new SdlWindow("Tessary", 1280, 800);
        var loop = new FrameLoop(window, new SystemClock());
        using var main = new MainContext(loop);
        using var audio = AudioSystem.Open(loop);
        var context = new Context { storage = new Storage_(Resources.Default) };
        context.targetManager = new TargetManager(context);
        context.monitorManager = new MonitorManager(context);
        context.drawingboard = new Drawingboard(context);
        context.renderHelper = new RenderHelper(context);
        context.blockRunner = new BlockRunner(context.targetManager, context);
        context.blockRunner.start();
        var camera = new StageCamera(context);
        Open(context, arguments.FirstOrDefault()).Forget();

        loop.SceneUpdates.Add(() =>
        {
            foreach (var target in context.targetManager.targets) target.UpdateTextBubble();
            if (loop.Input.ButtonWentDown(0)) context.blockRunner.StartClick();
        });
        loop.StageDrawing.Add(canvas =>
        {
            float scale = Math.Min(window.Width / 480f, window.Height / 360f);
            canvas.Clear(new SKColor(0xE9, 0xF0, 0xFB));
            camera.Draw(canvas, SKRect.Create((window.Width - 480 * scale) / 2, (window.Height - 360 * scale) / 2, 480 * scale, 360 * scale));
        });
        loop.Run();
    });

    private static async Task Open(Context context, string? path)
    {
        await context.storage!.Init();
        if (path == null) await ProjectLoader.LoadDefaultProject(context);
        else await ProjectLoader.LoadProject(await File.ReadAllBytesAsync(path), context);
    }
}
