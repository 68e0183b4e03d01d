/*
 * Runs broken, endless or edited scripts and checks that the damage stays with the script that has
 * it. Each test listens to the engine's log from its constructor until Dispose, and Note sorts
 * what arrives into reports, errors and crashes. Scripts are damaged by changing the links of
 * stored blocks, after which the cache is reset so that the runner sees the change. Healthy
 * scripts beside them set variables that show how far each one came.
 */
using Engine;
using Tessary.Tests.Ide;
using Tessary.VM;

namespace Tessary.Tests.VM;

/// <summary>Damaged projects and edits while scripts run.</summary>
public class DamagedScriptTests : IDisposable
{
    /// <summary>
    /// Errors only, while _reports takes messages of every kind.
    /// </summary>
    private readonly List<string> _errors = [];
    private readonly List<string> _reports = [];
    /// <summary>
    /// Errors that came with a stack trace.
    /// </summary>
    private int _crashes;
    /// <summary>
    /// The log is shared by the whole process, so entries from other threads, such as tests running
    /// in parallel, are told apart by this id. It relies on the test body running on the thread
    /// that made the instance.
    /// </summary>
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public DamagedScriptTests() => EngineLog.Written += Note;

    /// <summary>
    /// The event would otherwise keep this instance and go on filling its lists during later tests.
    /// </summary>
    public void Dispose() => EngineLog.Written -= Note;

    [Theory]
    [InlineData("unknown opcode", "1", "flag set(n, 1) motion_flytothemoon set(n, 2)")]
    [InlineData("started again and again", "1", "flag set(n, 1) repeat(5) { broadcast(Go) wait(0) }")]
    [InlineData("unknown reporter", "1", "flag set(n, 1) set(m, sensing_moonphase()) set(n, 2)")]
    [InlineData("circle below", "1", "flag set(n, 1) repeat(1) { change(m, 1) change(m, 2) } set(n, 2)")]
    [InlineData("circle inside", "1", "flag set(n, 1) repeat(1) { change(m, 1) } set(n, 2)")]
    [InlineData("circle of reporters", "0", "flag set(n, 1) set(m, plus(1, plus(2, 3))) set(n, 2)")] // found before it starts
    [InlineData("endless recursion", "1", "flag set(n, 1) call(again) set(n, 2)")]
    [InlineData("text without end", "1", "flag set(n, 1) set(t, ha) repeat(40) { set(t, join(var(t), var(t))) } set(n, 2)")]
    [InlineData("list without end", "1", "flag set(n, 1) add(ha, L) repeat(40) { add(list(L), L) } set(n, 2)")]
    public void A_damaged_script_ends_alone_with_one_entry_in_the_log(string damage, string reached, string script)
    {
        // The second script waits half a second before it sets "other", so it must outlive the
        // damaged one. The last script is itself broken and is started repeatedly by the row with
        // the broadcast, which must still log one error.
        using var project =
            new TestProject(script, "flag wait(0.5) set(other, 1)", "definewarp(again) call(again)", "receive(Go) motion_flytothemoon");
        var store = project.Cat.blocks!;
        BlockSkeleton[] Of(string opcode) => [.. store.blocks.Values.Where(block => block.Opcode == opcode)];
        switch (damage)
        {
            case "circle below":
                // The last change leads back to the first, so the stack has no end.
                Of("data_changevariableby")[^1].next = Of("data_changevariableby")[0].id;
                break;
            case "circle inside":
                BlockSkeleton loop = Of("control_repeat")[0];
                // The loop becomes the first block of its own body.
                loop.inputs["SUBSTACK"] = new Input("SUBSTACK", loop.id, null);
                break;
            case "circle of reporters":
                Of("operator_add")[^1].inputs["NUM1"] = new Input("NUM1", Of("operator_add")[0].id, null);
                break;
        }

        store.resetCache();
        project.Flag().Slices(20);
        // n stays at 1 when the script stops at the damage, since set(n, 2) comes after it. In the
        // circle of reporters it is still 0, because no block of that script ran.
        Assert.Equal((reached, "1"), (project["n"], project["other"]));
        Assert.Single(_errors);
        Assert.False(project.Runner.IsRunning);
    }

    /// <summary>
    /// The number is how many lines are expected in all, not in each frame or for each clone. In
    /// the last row t grows with each round, giving a hundred different sound names, yet five lines
    /// are the limit.
    /// </summary>
    [Theory]
    [InlineData(1, "flag forever { set(n, math(fly, 3)) }")]
    [InlineData(1, "flag repeat(100) { change(i, 1) mark(var(i), 3, Road, sand) }")] // each time with another number
    [InlineData(1, "flag repeat(300) { clone(_myself_) }", "cloned forever { step(Right) }")]
    [InlineData(2, "flag forever { playuntildone(Silence) }")] // the player and the block
    [InlineData(3, "flag forever { play(a1) play(a2) set(n, math(fly, 3)) }")]
    [InlineData(1, "greater(TIMER, math(fly, 3)) set(n, 1)")]
    [InlineData(5, "flag repeat(100) { set(t, join(a, var(t))) play(var(t)) }")] // texts without end
    public void What_a_block_reports_is_logged_once_until_its_scripts_are_edited(int lines, params string[] scripts)
    {
        using var project = new TestProject(scripts);
        project.Cat.addSound(SoundTests.Sound("Silence", null));
        project.Stage.SetMode("60");
        project.Clock.ReadingSeconds = 0.01; // endless loops leave the rest of the frame alone
        // Drops what was logged while the project was set up, so that only the run is counted.
        _reports.Clear();
        project.Flag().Frames(100);
        Assert.Equal(lines, _reports.Count);

        // Counts as an edit: scripts that are still running may report the same things once more,
        // which doubles the total. Those that have ended report nothing new, so the check is left
        // out for them.
        project.Cat.blocks!.resetCache();
        project.Frames(100);
        if (project.Runner.IsRunning) Assert.Equal(2 * lines, _reports.Count);
    }

    /// <summary>On the stage, on a sprite and on a clone; in scripts and in the inputs of other blocks.</summary>
    [Fact]
    public void Every_block_survives_without_inputs_and_fields()
    {
        // Collects the opcodes instead of stopping at the first, so a single run names all that
        // fail.
        var faults = new List<string>();
        foreach (string opcode in OpcodeTable.Commands.Keys)
        {
            if (opcode == "controls_for") continue; // without a step it rightly counts for ever
            // Places the opcode as a command, as a reporter and as a condition, then in a clone as
            // both operands of a sum.
            using var project = new TestProject($"flag {opcode}", $"flag set(n, {opcode}()) if({opcode}()) {{ }}", "flag clone(_myself_)",
                $"cloned {opcode} set(n, plus({opcode}(), {opcode}()))");
            project.Store(project.Stage, $"flag {opcode} set(n, {opcode}())");
            project.Flag().Frames(10);
            // Only errors with a trace count; a block may log a plain complaint about its missing
            // inputs.
            if (_crashes > 0) faults.Add(opcode);
            _crashes = 0;
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void A_fault_of_the_screen_stops_no_script()
    {
        using var screen = new TestScreen();
        // Set before the start, so the first ask meets a screen that throws.
        screen.Runner.AnswerBoxes = new BrokenScreen();
        screen.AddSprite("Cat", "flag ask(Name?)", "flag repeat(5) { change(n, 1) wait(0) }");
        screen.Runner.StartClick();
        screen.Step(20);
        // The second script completes its five rounds although the question failed, and the
        // failure is logged once.
        Assert.Equal(5, screen.Variable("n").value.DoubleValue);
        Assert.Single(_errors);
    }

    [Fact]
    public void Blocks_nested_ten_thousand_deep_run()
    {
        // Running or reading this with one nested call for each level could exhaust the stack.
        string script = "flag " + string.Concat(Enumerable.Repeat("if(1) { ", 10_000)) + "set(n, 1) " + new string('}', 10_000);
        using var project = new TestProject(script);
        project.Flag().Frames(1);
        Assert.Equal("1", project["n"]);
    }

    [Fact]
    public void A_running_script_follows_edits_at_its_next_block()
    {
        using var project = new TestProject("flag repeat(3) { change(n, 1) wait(0.1) } set(end, 1)");
        project.Flag().Frames(1);
        var store = project.Cat.blocks!;
        // Finds the operand of change(n, 1) by its text, as ids are made by the project.
        BlockSkeleton one = store.blocks.Values.First(block => block.Opcode == "text" && block.fields["TEXT"].fieldData == "1");
        store.SetFieldData(one.id, "TEXT", "10");
        project.Slices(5);
        // The first round added 1 before the edit and the second adds 10, which makes 11. The
        // script did not keep the old operand.
        Assert.Equal("11", project["n"]);

        BlockSkeleton wait = store.blocks.Values.First(block => block.Opcode == "control_wait");
        store.RemoveBlock(wait.id); // the script is at it
        project.Slices(20);
        // With its current block gone the script ends there: no third round, and "end" is never
        // set.
        Assert.Equal(("11", "0", false), (project["n"], project["end"], project.Runner.IsRunning));
    }

    private sealed class BrokenScreen : IAnswerBoxes
    {
        public IDisposable CreateAnswerBox(string prompt, Action<string> submitAnswer) => throw new InvalidOperationException();
    }

    /// <summary>
    /// Entries from other threads are ignored altogether. From this thread each one is a report, an
    /// error is noted as well, and an error with a trace also counts as a crash.
    /// </summary>
    private void Note(LogKind kind, string message, string? trace)
    {
        if (Environment.CurrentManagedThreadId == _thread) _reports.Add(message);
        if (kind != LogKind.Error || Environment.CurrentManagedThreadId != _thread) return;
        _errors.Add(message);
        if (trace != null) _crashes++;
    }
}
