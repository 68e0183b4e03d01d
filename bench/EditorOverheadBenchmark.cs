using BenchmarkDotNet.Attributes;
using Tessary.Scenes;
using Tessary.Tests.VM;

namespace Bench;

/// <summary>The editor, with its glow and its attribute bar, may cost running scripts a tenth more than the player does.</summary>
[SimpleJob(launchCount: 5, warmupCount: 10, iterationCount: 5)] // processes differ by up to a tenth, and frames are optimised late
public class EditorOverheadBenchmark
{
    // Hidden, so that the script never waits for a redraw.
    private const string Script = "flag hide repeat(2000000) { change(c, 1) setx(mod(var(c), 100)) }";

    private readonly string _file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".sb3");
    private OffscreenProgram? _program;

    [GlobalCleanup]
    public void DeleteFile() => File.Delete(_file);

    [Benchmark(Baseline = true)]
    public void Player() => Run(launcher => launcher.OnEnterPlayer());

    [Benchmark]
    public void Editor() => Run(launcher => launcher.OnEnterStudentMode());

    private void Run(Action<IDELauncher> enter)
    {
        _program ??= Open(enter); // on the thread that measures, which thereby becomes the main thread
        _program.Context.blockRunner.StartClick();
        _program.RunUntil(() => !_program.Context.blockRunner.IsRunning);
    }

    private OffscreenProgram Open(Action<IDELauncher> enter)
    {
        var program = new OffscreenProgram();
        program.OpenEditor();
        var targets = program.Context.targetManager;
        var sprite = targets.CurrentTarget!; // the default project has one
        foreach (string id in sprite.blocks!.scripts.ToArray()) sprite.blocks.RemoveBlock(id);
        ScriptText.Store(sprite, Script, targets.Stage!);
        Task saving = ProjectSaver.SaveProjectSb3(program.Context, _file);
        program.RunUntil(() => saving.IsCompleted);
        program.ShowStartPage();
        program.Open(_file, enter);
        return program;
    }
}
