/*
 * Builds the editor's screen straight from a Context, without a SceneHost or a project file. The
 * constructor ties target manager, block runner and panel to the phases of one TestLoop, so input,
 * layout and drawing go on when frames are stepped. Tests add sprites with script texts, click and
 * drag, then read targets or variables. Mouse places are window pixels, so element bounds are
 * multiplied by the panel's scale first.
 */
using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Tessary.Tests.Stage;
using Tessary.Tests.VM;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>The screen of a scene in a window in memory, used by mouse and keys. Its projects are written as script texts.</summary>
internal sealed class TestScreen : IDisposable
{
    private readonly TestLoop _loop;

    public TestScreen(int width = 1280, int height = 800)
    {
        _loop = new TestLoop(width, height);
        Context = new Context(_loop.Clock) { input = _loop.Loop.Input, currentLanguage = Locale.LocaleLanguage.en };
        Targets = Context.targetManager;
        Runner = Context.blockRunner;
        Panel = new Panel(_loop.Clock, width, height) { window = _loop.Window };
        Screen = Context.uiManager = new UIManager(Context);
        Screen.Init(Panel);
        Screen.Join(Runner);
        Runner.start();
        Backdrop = Add("Stage", isStage: true);

        _loop.Loop.InputReceiver = Panel;
        _loop.Loop.SceneUpdates.Add(Context.monitorManager.Update);
        _loop.Loop.LateUpdates.Add(Screen.StageGesture.UpdateCheckMouseEvent);
        _loop.Loop.LateUpdates.Add(() => Stage.StartBtn.ChangeStartBtnState(Runner.IsRunning));
        // Fit comes before Update, so that a window resized since the last frame is laid out in
        // its new size.
        _loop.Loop.Layout.Add(() =>
        {
            RootConfigView.Fit(Panel, _loop.Window.Width, _loop.Window.Height);
            Panel.Update();
        });
        _loop.Loop.StageDrawing.Add(Screen.DrawStage);
        _loop.Loop.InterfaceDrawing.Add(Panel.Draw);
        // Gives the elements their bounds before a test reads or clicks them.
        Step();
    }

    public Context Context { get; }
    public TargetManager Targets { get; }
    public BlockRunner Runner { get; }
    public UIManager Screen { get; }
    public Panel Panel { get; }
    public RenderedTarget Backdrop { get; }
    public StageView Stage => Screen.StageViewPanel!;
    public TestInput Input => _loop.Input;
    public OffscreenWindow Window => _loop.Window;

    public RenderedTarget AddSprite(string name, params string[] scripts)
    {
        RenderedTarget sprite = Add(name, isStage: false);
        foreach (string script in scripts) Store(sprite, script);
        return sprite;
    }

    /// <summary>Adds a script and the variables that it names, which belong to the stage.</summary>
    public void Store(RenderedTarget target, string script) => ScriptText.Store(target, script, Backdrop);

    /// <summary>
    /// Finds what a script given to Store has named, since those variables are kept on the
    /// backdrop.
    /// </summary>
    public Variable Variable(string name) => Backdrop.variables[ScriptText.IdOf(name)];

    public void Step(int frames = 3) => _loop.Step(frames);

    public void Click(Vector2 place)
    {
        Input.Click(place.X, place.Y);
        Step();
    }

    public void Click(VisualElement element) => Click(element.worldBound.center * Panel.scale);

    /// <summary>A quick hand leaves small things with its first movement.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Input.MoveTo(from.X, from.Y);
        Input.Press();
        // One frame with the button down, so that the press lands on the starting point before
        // three steps carry the pointer away.
        Step(1);
        _loop.Move(from, to - from, steps: 3);
        Input.Release();
        Step();
    }

    /// <summary>The window's pixel at a point of the stage.</summary>
    public Vector2 OnStage(float x, float y)
    {
        Rect area = Screen.StageGesture.stageArea;
        // The stage is 480 units wide, so width / 480 scales both axes. In a window 800 high, with
        // an area 960 wide centred on (640, 400), the point (120, 60) becomes 640 + 240 = 880 and
        // 800 - 400 - 120 = 280.
        return new(area.center.X + x * area.width / 480, Window.Height - area.center.Y - y * area.width / 480);
    }

    public void Save(string file) => File.WriteAllBytes(file, ImageCodec.EncodePng(_loop.ReadPicture()));

    public void Dispose()
    {
        // The loop goes last, since context, panel and screen were built on its clock, input and
        // window.
        Runner.Dispose();
        Screen.Dispose();
        Context.drawingboard.Dispose();
        _loop.Dispose();
    }

    private RenderedTarget Add(string name, bool isStage)
    {
        var sprite = new Sprite(Context) { name = name };
        sprite.setCostumes([isStage
            ? TestStage.Costume("backdrop", 480, 360, SkiaSharp.SKColors.LightBlue)
            : TestStage.Costume(name, 60, 40, SkiaSharp.SKColors.Red)]);
        var target = sprite.createClone(isStage);
        Targets.Add(target);
        return target;
    }
}
