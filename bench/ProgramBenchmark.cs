using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;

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
    [Benchmark]
    public void Frame() => Program.RunFrame();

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
