/*
 * Measures lists and the sound editor in a bare panel, without the program's scenes or frame loop.
 * Every setup starts with MakeProject, which builds the project and its screen; OpenCostumes and
 * MakeSounds go on from there. The scrolling benchmarks move a list and draw a frame, and the
 * effects work on the sound that MakeSounds left open. Frame does the part of the loop: it updates
 * the panel, then draws it into a picture in memory.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Bench;

/// <summary>
/// Lists of 200 sprites and of 200 costumes scroll within 8 ms a frame. A sound of three minutes opens in the sound editor, and one of
/// 80 s takes an effect, within 1 s each.
/// </summary>
[ShortRunJob]
public class PanelBenchmarks
{
    private const int Count = 200;
    private const float ScrollStep = 24; // units a frame

    private readonly RenderTarget _window = new(1280, 800);
    private Panel _panel = null!; // these three since the setup
    private Context _context = null!;
    private RenderedTarget _sprite = null!;
    private SoundEditor? _soundEditor;

    [GlobalSetup(Target = nameof(ScrollSprites))]
    public void MakeProject()
    {
        _context = new Context(new MainContext(new SystemClock()).Clock) { currentLanguage = Tessary.Core.Locale.LocaleLanguage.en };
        _panel = new Panel(_context.clock, _window.Width, _window.Height);
        _context.uiManager = new UIManager(_context);
        _context.uiManager.Init(_panel);
        // Runs 201 times: target 0 is the stage, and 200 sprites follow. The last of them gets 200
        // costumes instead of one, and stays in _sprite for the other setups and the benchmarks.
        for (int i = 0; i <= Count; i++)
        {
            var sprite = new Sprite(_context) { name = $"Sprite {i}" };
            for (int j = 0; j < (i == Count ? Count : 1); j++) sprite.addCostume(NewCostumes.FromPicture(Picture(i + j), "costume"));
            _context.targetManager.Add(_sprite = sprite.createClone(isStage: i == 0));
        }
        _context.targetManager.ChangeTarget(_sprite.Sprite, targetsListChanged: true, showFrameAnim: false);
        Frame();
    }

    [GlobalSetup(Target = nameof(ScrollCostumes))]
    public void OpenCostumes()
    {
        MakeProject();
        _context.uiManager.RolesEditorPanel!.ShowPanel(RoleEditorPanelView.RoleEditorPanelType.RolePosePanel);
    }

    [GlobalSetup(Targets = [nameof(OpenLongSound), nameof(Robot), nameof(Echo), nameof(Slower)])]
    public void MakeSounds()
    {
        MakeProject();
        // The order matters: OpenLongSound opens sound 0, and the effects change sound 1. They
        // hold 15,876,000 and 1,764,000 samples.
        _sprite.addSound(Noise(seconds: 180, rate: 44_100, channels: 2));
        _sprite.addSound(Noise(seconds: 80, rate: 22_050, channels: 1));
        _soundEditor = SoundEditor.Open(_context);
        _soundEditor.Show(null, _sprite, _sprite.getSounds()[1]);
    }

    [Benchmark]
    public void ScrollSprites() => Scroll(_context.uiManager.StageAssetPanel!.GirdView);

    [Benchmark]
    public void ScrollCostumes() => Scroll(_context.uiManager.RolesEditorPanel!.listView.ListView);

    [Benchmark]
    public void OpenLongSound()
    {
        var editor = SoundEditor.Open(_context);
        editor.Show(null, _sprite, _sprite.getSounds()[0]);
        Frame();
        editor.OnClickClose();
    }

    [Benchmark]
    public void Robot() => Apply(_soundEditor!.OnClickRobot);

    [Benchmark]
    public void Echo() => Apply(_soundEditor!.OnClickEcho);

    [Benchmark]
    public void Slower() => Apply(_soundEditor!.OnClickSlower);

    private static Texture Picture(int number)
    {
        using var picture = new RenderTarget(200, 200);
        // The hue follows the number, so neighbours in a list differ a little; number 365 has hue
        // 5.
        using var paint = new SkiaSharp.SKPaint { Color = SkiaSharp.SKColor.FromHsv(number % 360, 80, 90), IsAntialias = true };
        picture.Canvas.DrawCircle(100, 100, 95, paint);
        return picture.ReadTexture();
    }

    private static SoundData Noise(int seconds, int rate, int channels)
    {
        var random = new Random(1);
        var samples = new float[seconds * rate * channels];
        // Noise between -0.5 and 0.5 that swells and fades with the sine, whose full turn takes
        // about 56,500 samples.
        for (int i = 0; i < samples.Length; i++) samples[i] = (random.NextSingle() - 0.5f) * MathF.Sin(i / 9000f);
        return new SoundData { name = "noise" }.WithClip(new AudioClip("noise", samples, channels, rate), "noise");
    }

    private void Apply(Action effect)
    {
        effect();
        Frame();
        // Takes the effect back, so that each run starts from the same sound. The undo is part of
        // the measured time.
        _soundEditor!.OnClickUndo();
    }

    private void Scroll(VerticalGirdListView list)
    {
        // Past the end the list starts over: with a highValue of 1000, 990 becomes 14.
        list.verticalScroller.value = (list.verticalScroller.value + ScrollStep) % list.verticalScroller.highValue;
        Frame();
    }

    private void Frame()
    {
        _panel.Update();
        _panel.Draw(_window.Canvas);
    }
}
