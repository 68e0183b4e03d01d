using Engine;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Launcher;

internal static class Program
{
    private static void Main(string[] arguments) => MainThread.Run(() =>
    {
        using var window = new SdlWindow("Tessary", 1280, 800);
        var loop = new FrameLoop(window, new SystemClock());
        using var main = new MainContext(loop);
        using var audio = AudioSystem.Open(loop);
        var context = new Context { storage = new Storage_(Resources.Default), input = loop.Input };
        context.StartSound(audio);
        context.targetManager = new TargetManager(context);
        context.monitorManager = new MonitorManager(context);
        context.drawingboard = new Drawingboard(context);
        context.renderHelper = new RenderHelper(context);
        context.blockRunner = new BlockRunner(context.targetManager, context);
        ShowScreen(context, loop, window);
        context.blockRunner.start();
        Open(context, arguments.FirstOrDefault()).Forget();
        loop.Run();
    });

    private static void ShowScreen(Context context, FrameLoop loop, IWindow window)
    {
        var panel = new Panel(context.clock, window.Width, window.Height) { window = window };
        var runner = context.blockRunner!; // made before the screen
        var screen = context.uiManager = new UIManager(context);
        screen.Init(panel);
        screen.Join(runner);
        loop.InputReceiver = panel;
        loop.FocusChanged += _ => runner.KeyBoard.Init();
        loop.SceneUpdates.Add(() =>
        {
            foreach (var target in context.targetManager!.targets) target.UpdateTextBubble(); // made before the screen
            if (loop.FrameNumber % 2 == 0) context.monitorManager!.Update();
            if (!Tessary.Blockwork.VEStaticData.isInInputField) ReportKeys(loop.Input, runner.KeyBoard);
        });
        loop.LateUpdates.Add(() =>
        {
            screen.StageGesture.UpdateCheckMouseEvent();
            screen.StageViewPanel!.StartBtn.ChangeStartBtnState(runner.IsRunning); // there since Init
            if (loop.Input.ButtonWentUp(0) || loop.Input.ButtonWentUp(1)) EndPresses();
        });
        loop.Layout.Add(() =>
        {
            RootConfigView.Fit(panel, window.Width, window.Height);
            panel.Update();
        });
        loop.StageDrawing.Add(screen.DrawStage);
        loop.InterfaceDrawing.Add(panel.Draw);
        loop.HasChanged = () => screen.HasChanged;
    }

    private static void ReportKeys(InputState input, DummyKeyBoard keyBoard)
    {
        for (Key key = Key.None; (int)key < 512; key++)
        {
            if (input.WentDown(key)) keyBoard.KeyDown(key);
            if (input.WentUp(key)) keyBoard.KeyUp(key);
        }
    }

    private static void EndPresses()
    {
        foreach (var widget in InputManager.MouseOutsideUpPointers.ToArray()) widget.Cancel();
        InputManager.MouseOutsideUpPointers.Clear();
    }

    private static async Task Open(Context context, string? path)
    {
        await context.storage!.Init();
        if (path == null) await ProjectLoader.LoadDefaultProject(context);
        else await ProjectLoader.LoadProject(await File.ReadAllBytesAsync(path), context);
    }
}
