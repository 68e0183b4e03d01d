using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Engine;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Scenes;

namespace Bench;

/// <summary>
/// The start page shows within 1 s and the editor within 2 s, in under 300 MB. Each is measured in a new process, without the start
/// of the runtime; the memory is written to the console.
/// </summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 3, warmupCount: 0, iterationCount: 1)]
public class StartBenchmark
{
    [Benchmark]
    public void StartPage()
    {
        using var program = new OffscreenProgram();
        program.ShowStartPage();
    }

    [Benchmark]
    public void Editor()
    {
        using var program = new OffscreenProgram();
        program.OpenEditor();
        Console.WriteLine($"// The editor is open in {Environment.WorkingSet >> 20} MB");
    }
}

/// <summary>An editor that nobody touches costs under 2 % of a core: 330 µs a frame.</summary>
[ShortRunJob, MemoryDiagnoser]
public class IdleEditorBenchmark
{
    [Benchmark(OperationsPerInvoke = OffscreenProgram.IdleFrames)]
    public void Frame() => Program.Idle();

    private OffscreenProgram Program
    {
        get
        {
            // On the thread that measures, which thereby becomes the main thread.
            if (field is null) (field = new OffscreenProgram()).OpenEditor();
            return field;
        }
    }
}

/// <summary>From the start page to the editor and back, 100 times. What stays in memory is written to the console.</summary>
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 0, iterationCount: 1)]
public class RoundTripBenchmark
{
    private const int Trips = 100, TripsPerReport = 20;

    [Benchmark(OperationsPerInvoke = Trips)]
    public void EditorAndBack()
    {
        using var program = new OffscreenProgram();
        for (int trip = 1; trip <= Trips; trip++)
        {
            program.OpenEditor();
            program.ShowStartPage();
            if (trip % TripsPerReport != 0) continue;

            long managed = GC.GetTotalMemory(forceFullCollection: true);
            Console.WriteLine($"// After {trip} trips: {managed >> 10} KB managed, {Environment.WorkingSet >> 20} MB in all");
        }
    }
}

/// <summary>The whole program in a window in memory.</summary>
internal sealed class OffscreenProgram : IDisposable
{
    public const int IdleFrames = 100;

    private readonly FrameLoop _loop = new(new OffscreenWindow(1280, 800), new SystemClock());
    private readonly MainContext _main;
    private readonly SceneHost _scenes;
    private readonly UIDocumentInstance _document;
    private readonly IDELauncher _launcher;

    public OffscreenProgram()
    {
        _main = new MainContext(_loop);
        _scenes = new SceneHost(_loop);
        _document = _scenes.AddLasting(new UIDocumentInstance(_loop));
        var host = new BridgeBase();
        ProgramScenes.Register(_scenes, _loop, AudioSystem.Silent(_loop.Clock), host);
        _launcher = _scenes.AddLasting(new IDELauncher(_scenes, host));
    }

    public void ShowStartPage()
    {
        _launcher.ShowStartPage();
        RunUntil(() => _document.root.Q<StartPageView>() is not null);
    }

    public void OpenEditor()
    {
        _launcher.OnEnterStudentMode();
        RunUntil(() => _scenes.Find<IDE>() is not null && _document.root.Q<LoadingAnimView>() is null);
    }

    public void Idle()
    {
        for (int i = 0; i < IdleFrames; i++) _loop.RunFrame();
    }

    public void Dispose()
    {
        _scenes.Dispose();
        _main.Dispose();
    }

    private void RunUntil(Func<bool> isShown)
    {
        do _loop.RunFrame();
        while (!isShown());
    }
}
