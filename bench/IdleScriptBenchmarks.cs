using BenchmarkDotNet.Attributes;
using Tessary.VM;

namespace Bench;

/// <summary>What a frame costs while scripts only wait.</summary>
[ShortRunJob, MemoryDiagnoser]
public class IdleScriptBenchmarks
{
    private readonly ScriptScene _hats = new();
    private readonly ScriptScene _question = new();

    [GlobalSetup]
    public void SetUp()
    {
        string[] idle = [.. Enumerable.Repeat("greater(TIMER, 100000) change(c, 1)", 10)];
        for (int i = 0; i < 100; i++) _hats.AddSprite(idle);
        _hats.AddSprite("flag wait(100000)");
        _hats.Runner.StartClick();

        RenderedTarget asker = _question.AddSprite("flag wait(100000)");
        _question.Runner.StartClick();
        _question.Runner.Interpreter.Pause(
            _question.Runner.FindProcess(new ProcessId(asker.blocks!.getBlock(asker.blocks.scripts[0])!, asker))!);
    }

    /// <summary>A hundred sprites with ten polled hats each.</summary>
    [Benchmark]
    public void IdleHats() => _hats.Runner.Interpreter.Runner.Step();

    [Benchmark]
    public void OpenQuestion() => _question.Runner.Interpreter.Runner.Step();

    /// <summary>An event that a thousand scripts do not wait for.</summary>
    [Benchmark]
    public void UnansweredEvent() => _hats.Runner.RunHats("event_whenkeypressed", new HatMatch("KEY_OPTION", "a"));
}
