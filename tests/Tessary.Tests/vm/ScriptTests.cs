/*
 * Checks what scripts compute: loops, branches, values, lists, custom blocks and stopping. A case
 * is written in the notation of ScriptText, stored in the sprite Cat by TestProject, started with
 * a click on the flag and stepped a few frames. The outcome is then read from the variable n,
 * which the stage holds. A click while something runs acts as the stop button, so one run has to
 * end before the flag can start another.
 */
namespace Tessary.Tests.VM;

/// <summary>Scripts run from their stored form through the scheduler.</summary>
public class ScriptTests
{
    /// <summary>
    /// Every case starts from n = 0, because the test puts set(n, 0) before the script. The loop
    /// control_for_each runs i through 1, 2, 3 and 4, which adds up to 10. A list reads without
    /// spaces if its items are single characters, as in xb, and with them otherwise, as in ab c x.
    /// </summary>
    [Theory]
    // Loops and branches
    [InlineData("repeat(2.5) { change(n, 1) }", "3")]
    [InlineData("repeat(-1) { change(n, 1) }", "0")]
    [InlineData("repeat(abc) { change(n, 1) }", "0")]
    [InlineData("for(1, 3, 1) { change(n, 1) }", "3")]
    [InlineData("for(3, 1, 1) { change(n, 1) }", "0")]
    [InlineData("until(gt(var(n), 4)) { change(n, 1) }", "5")]
    [InlineData("if(false) { set(n, yes) }", "yes")] // every text but the empty one is true
    [InlineData("if('') { set(n, yes) }", "0")]
    [InlineData("ifelse(lt(2, 10)) { set(n, a) } { set(n, b) }", "a")]
    [InlineData("ifelse(gt(2, 10)) { set(n, a) } { set(n, b) }", "b")]
    [InlineData("repeat(3) { repeat(4) { change(n, 1) } }", "12")]
    [InlineData("controls_whileUntil(MODE:UNTIL, BOOL=x) change(n, 1)", "0")] // no Boolean: the script ends
    [InlineData("control_for_each(VARIABLE:i, VALUE=4) { change(n, var(i)) }", "10")]
    [InlineData("while(lt(var(n), 3)) { change(n, 1) }", "3")]
    [InlineData("control_all_at_once { set(n, 2) } change(n, 1)", "3")]
    [InlineData("control_incr_counter control_clear_counter repeat(2) { control_incr_counter } set(n, control_get_counter())", "2")]
    // Values
    [InlineData("allow(Pickable, True) set(n, join(challenge_attribute(ATTRIBUTE:Pickable), challenge_attribute(ATTRIBUTE:x)))",
        "truefalse")]
    [InlineData("set(n, plus(0.1, 0.2))", "0.3")]
    [InlineData("set(n, over(1, 0))", "Infinity")]
    [InlineData("set(n, mod(-7, 3))", "2")]
    [InlineData("set(n, mod('5。5', 2))", "1.5")]
    [InlineData("set(n, round(-2.5))", "-2")]
    [InlineData("set(n, math(floor, 1.9))", "1")]
    [InlineData("set(n, join(eq(ABC, abc), 1))", "true1")]
    [InlineData("set(n, letter(1.9, hello))", "h")]
    [InlineData("set(n, letter(6, hello))", "")]
    [InlineData("set(n, contains(Hello, LL))", "true")]
    [InlineData("set(n, textlength(''))", "0")]
    [InlineData("set(n, random(5, 5))", "5")]
    [InlineData("set(n, not())", "true")]
    [InlineData("set(n, and(lt(1, 2), eq(1.0, 1)))", "true")]
    [InlineData("set(n, abc) change(n, 1)", "1")]
    [InlineData("set(n, 007)", "007")]
    [InlineData("set(n, math_whole_number(NUM:-3))", "0")]
    // Lists
    [InlineData("add(ab, L) add(c, L) insert(x, last, L) set(n, list(L))", "ab c x")]
    [InlineData("add(a, L) add(b, L) insert(x, 1, L) delete(2, L) set(n, list(L))", "xb")]
    [InlineData("add(a, L) insert(x, all, L) replace(2, L, y) replace(last, L, z) set(n, list(L))", "z")]
    [InlineData("add(a, L) delete(all, L) delete(last, L) set(n, length(L))", "0")]
    [InlineData("add(Apple, L) add(1.0, L) set(n, join(itemnumber(apple, L), has(L, apple)))", "0true")]
    [InlineData("add(Apple, L) add(1.0, L) set(n, join(itemnumber(1.0, L), has(L, 1)))", "2true")]
    [InlineData("add(plus(1, 2), L) set(n, itemnumber(3, L))", "1")]
    [InlineData("add(a, L) set(n, join(item(1.9, L), item(0, L)))", "a")]
    [InlineData("add(a, L) add(b, L) set(n, item(data_listindexall(INDEX:last), L))", "b")]
    // Custom blocks
    [InlineData("call(put %s, 5)", "5")]
    [InlineData("callcopied(put %s, 5)", "5")]
    [InlineData("call(put %s, '')", "false")]  // the default text
    [InlineData("call(choose %b)", "no")]      // an empty condition is false
    [InlineData("call(choose %b, eq(1, 1))", "yes")]
    [InlineData("call(leave) change(n, 1)", "2")]
    [InlineData("call(missing) set(n, on)", "on")]
    [InlineData("call(down %s, 10)", "10")]
    [InlineData("set(n, arg(a))", "")]
    [InlineData("call(halt %s, 2) set(n, 9)", "1")] // the outer call stops as well, though the inner one is over
    // Stopping
    [InlineData("set(n, 1) stop(this script) set(n, 2)", "1")]
    [InlineData("set(n, 1) stop(all) set(n, 2)", "1")]
    [InlineData("repeat(3) { change(n, 1) stop(this script) }", "1")]
    [InlineData("set(n, 1) stop(nothing known) set(n, 2)", "2")]
    public void A_script_leaves_n_at(string script, string expected)
    {
        // The scripts after the first are custom blocks for the cases to call. In call(halt %s, 2)
        // the inner call with 1 skips the if and raises n to 1; then stop(all) ends everything in
        // the first turn of the loop, so set(n, 9) does not run. In call(leave) the stop ends the
        // custom block alone: n becomes 1 inside it and 2 in the caller, and the 100 is not added.
        using var project = new TestProject(
            "flag set(n, 0) " + script,
            "define(put %s, a) set(n, arg(a))",
            "define(choose %b, a) ifelse(argbool(a)) { set(n, yes) } { set(n, no) }",
            "define(leave) change(n, 1) repeat(2) { stop(this script) } change(n, 100)",
            "definewarp(halt %s, a) if(gt(arg(a), 1)) { call(halt %s, 1) repeat(5) { stop(all) change(n, 1) } change(n, 1) } change(n, 1)",
            "define(down %s, a) change(n, 1) if(gt(arg(a), 1)) { call(down %s, minus(arg(a), 1)) }");
        // Three frames suffice because a loop can make several turns in one frame; the nested
        // repeat makes 12 in all.
        project.Flag().Frames(3);
        Assert.Equal(expected, project["n"]);
        // The right n could also be seen halfway through a script, so the end of the run is
        // checked too.
        Assert.False(project.Runner.IsRunning);
    }

    [Fact]
    public void The_counter_begins_anew_with_each_run()
    {
        using var project = new TestProject("flag control_incr_counter set(n, control_get_counter())");
        // The first run must be over before the second click, or Flag would press stop. A counter
        // kept from the first run would make n 2.
        project.Flag().Frames(4).Flag().Frames(4);
        Assert.Equal("1", project["n"]);
    }
}
