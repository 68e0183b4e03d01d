/*
 * Times the same loops as blocks and as JavaScript. Loops holds both versions under one name, the
 * parameter Loop picks a pair, and SetUp gives the blocks to a new scene and makes a new engine.
 * Both times are divided by Passes, so the results are those of a single pass. Blocks steps the
 * interpreter itself until no script runs.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;

namespace Bench;

/// <summary>Loops of blocks beside the same loops in a JavaScript interpreter: at most half its time is wanted.</summary>
[ShortRunJob, MemoryDiagnoser, GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByParams)]
public class ScriptBenchmarks
{
    /// <summary>
    /// Each loop has to come to this number: the list takes 1,000 items and is read 99,000 times,
    /// and the recursion makes 1,000 calls of 100 levels.
    /// </summary>
    private const int Passes = 100_000;

    /// <summary>
    /// Items and letters count from 1 in blocks and from 0 in JavaScript, hence plus(1, ...) in one
    /// and letter 5 beside charAt(4).
    /// </summary>
    private static readonly Dictionary<string, (string[] Blocks, string Script)> Loops = new()
    {
        ["count"] = (["flag repeat(100000) { change(c, 1) }"],
            "var c = 0; for (var i = 0; i < 100000; i++) { c += 1; }"),
        ["list"] =
            (["flag set(i, 1) repeat(1000) { add(var(i), L) change(i, 1) } "
                + "repeat(99000) { change(c, item(plus(1, mod(var(c), 1000)), L)) }"],
            "var L = [], c = 0; for (var i = 1; i <= 1000; i++) L.push(i); for (var i = 0; i < 99000; i++) { c += L[c % 1000]; }"),
        ["text"] =
            (["flag set(t, 'hello world') repeat(100000) { if(eq(letter(5, var(t)), o)) { change(c, textlength(join(var(t), x))) } }"],
            "var t = 'hello world', c = 0; for (var i = 0; i < 100000; i++) { if (t.charAt(4) == 'o') { c += (t + 'x').length; } }"),
        ["recursion"] = (["flag repeat(1000) { call(down %s, 100) }",
            "definewarp(down %s, a) change(c, 1) if(gt(arg(a), 1)) { call(down %s, minus(arg(a), 1)) }"],
            "var c = 0; function down(a) { c += 1; if (a > 1) down(a - 1); } for (var i = 0; i < 1000; i++) down(100);"),
        ["call with two arguments"] = (["flag repeat(100000) { call(f %s %s, 1, 2) }", "define(f %s %s, a, b) set(c, arg(b))"],
            "var c = 0; function f(a, b) { c = b; } for (var i = 0; i < 100000; i++) f(1, 2);"),
    };

    private ScriptScene _scene = null!;
    private Jint.Engine _engine = null!;

    public static IEnumerable<string> Names => Loops.Keys;

    [ParamsSource(nameof(Names))]
    public string Loop { get; set; } = "";

    [GlobalSetup]
    public void SetUp()
    {
        _engine = new Jint.Engine();
        _scene = new ScriptScene();
        _scene.AddSprite(Loops[Loop].Blocks);
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Passes)]
    public void JavaScript() => _engine.Execute(Loops[Loop].Script);

    [Benchmark(OperationsPerInvoke = Passes)]
    public void Blocks()
    {
        // The list outlives a run, and without this the script would add another 1,000 items to it
        // each time.
        _scene.Stage.GetVariable("L", "list")?.value.ListValue!.Clear();
        _scene.Runner.StartClick();
        while (_scene.Runner.IsRunning) _scene.Runner.Interpreter.Runner.Step();
    }
}
