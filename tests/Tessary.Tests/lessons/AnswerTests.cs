/*
 * Checks how a student's scripts are judged against a teacher's answer, and which projects need a
 * person to judge them. BlocksOf turns script text into JSON by building a short-lived project,
 * FileOf wraps that as the answer file, and Passes plays a lesson with it: it builds the student's
 * project, hands the file to the Tester, saves and loads it once more and presses the flag. The
 * verdict comes back by message: the Teacher sprite sends #check* and sets passed when #correct*
 * arrives. The last two theories ask AutoClassify instead, about a serialized project and about a
 * download.
 */
using Newtonsoft.Json.Linq;
using Tessary.Lessons;
using Tessary.Projects;
using Tessary.Tests.Projects;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Lessons;

/// <summary>
/// In the first theory the order of the scripts is free, yet each expected one needs a partner of
/// its own: show twice is not met by one show and one hide. A further script with a hat and a body
/// fails the lesson unless it is of a kind that is left out of the comparison.
/// </summary>
public sealed class AnswerTests
{
    // Scripts are separated by bars.
    [Theory]
    [InlineData("key(a) repeat(3) { move(10) } say(hi)", "key(a) repeat(3) { move(10) } say(hi)", true)]
    [InlineData("key(a) repeat(3) { move(10) }", "key(a) repeat(3) { move(20) }", false)]
    [InlineData("key(a) move(10)", "key(b) move(10)", false)]
    [InlineData("key(a) move(10)", "key(a) move(10) move(10)", false)]
    [InlineData("key(a) forever { show }", "key(a) forever { }", false)]
    [InlineData("key(a) show|clicked hide", "clicked hide|key(a) show", true)]
    [InlineData("key(a) show|key(a) show", "key(a) show|key(a) hide", false)]
    [InlineData("key(a) show", "key(a) show|clicked|move(5) show", true)] // a bare hat and loose blocks don't count
    [InlineData("key(a) show", "key(a) show|clicked hide", false)]
    [InlineData("key(a) show", "key(a) show|clicked if(pressed(b)) { magicblocks_magicGoNext }", true)]
    [InlineData("key(a) call(go %s, 1)|define(go %s, n) show", "key(a) call(go %s, 1)|define(go %s, n) show", true)]
    [InlineData("key(a) call(go %s, 1)|define(go %s, n) show", "key(a) call(go %s, 2)|define(go %s, n) show", false)]
    [InlineData("define(go %s, n) show", "define(go %s, m) show", false)]
    [InlineData("key(a) show", "key(a) show|define(#go* %s, n) show|clicked procedures_next_study", true)] // students don't see these
    [InlineData("key(a) show", "key(a) show|define(#go on*) show|define(#go %s on* twice, n) show", true)]
    public void The_students_scripts_are_held_against_the_answer(string expected, string built, bool isRight) =>
        Assert.Equal(isRight, Passes(FileOf(BlocksOf(expected)), built));

    // An answer that was written by hand has no ids.
    [Theory]
    [InlineData("key(a) costume(looks_costume(COSTUME:old))")]
    [InlineData("key(a) play(sound_sounds_menu(SOUND_MENU:old))")]
    [InlineData("event_whenbackdropswitchesto(:BACKDROP:old) show")]
    [InlineData("key(a) towards(motion_pointtowards_menu(TOWARDS:old))")]
    [InlineData("key(a) set(old, var(old))")]
    [InlineData("key(a) add(1, old)")]
    [InlineData("receive(old) show")]
    public void The_answer_follows_when_what_it_names_is_renamed(string script)
    {
        JObject blocks = BlocksOf(script);
        // Reaches the fields at any depth, so the answer refers to costumes, sounds and variables
        // by name alone.
        foreach (JToken field in blocks.SelectTokens("$..fields.*")) field["id"] = null;
        Assert.True(Passes(FileOf(blocks), script, Rename));
        // The counterpart: a script that names something else still fails, so the names are really
        // compared.
        Assert.False(Passes(FileOf(blocks), script.Replace("old", "another"), Rename));

        static void Rename(TestProject project)
        {
            RenderedTarget stage = project.Stage;
            // The answer is filed under "Cat", so it has to follow this name too.
            project.Cat.SetName("Rex");
            project.Sprite("old").SetName("new");
            // The costume is renamed with each of the two as the current target, for the stage's
            // backdrop and the cat's costume. The cat comes last and is still current when the
            // sound is renamed.
            foreach (RenderedTarget edited in (RenderedTarget[])[stage, project.Cat])
            {
                project.Targets.SetCurrent(edited);
                project.Targets.OnCostumeNameChange("old", "new");
            }
            project.Targets.OnSoundNameChange("old", "new");
            // ToList takes the matches first, so that renaming cannot disturb the enumeration.
            foreach (Variable variable in stage.variables.Values.Where(variable => variable.name == "old").ToList())
                stage.RenameVariable(variable.id, "new");
        }
    }

    [Fact]
    public void Nobody_gets_rid_of_a_task_by_giving_a_deleted_sprites_name_to_another() =>
        Assert.False(Passes(FileOf(BlocksOf("key(a) show")), "key(a) show", project =>
        {
            // The student's script equals the answer, so the refusal must come from these changes
            // of name.
            RenderedTarget second = project.Sprite("Nobody");
            project.Cat.context.zedavuzTester.TargetDeleted("Nobody");
            project.Targets.Remove(second);
            project.Cat.SetName("Nobody");
        }));

    /// <summary>
    /// In turn: no JSON, an answer whose inner text breaks off, a number in place of a target, and
    /// a block that is its own next, which must not be followed for ever.
    /// </summary>
    [Theory]
    [InlineData("no JSON")]
    [InlineData("""{ "answer": "[1" }""")]
    [InlineData("""{ "answer": "{ 'Cat': 5 }" }""")]
    [InlineData("""
        { "answer": "{ 'Cat': { 'blocks': { 'a': { 'opcode': 'control_start_as_clone', 'topLevel': true, 'next': 'a' } } } }" }
        """)]
    public void A_damaged_answer_passes_nobody(string file) => Assert.False(Passes(file, "cloned show"));

    [Theory]
    [InlineData("flag move(1) say(hi)", false)]
    [InlineData("clicked show", true)]
    [InlineData("flag ask(why)", true)]
    [InlineData("flag goto(motion_goto_menu(TO:_mouse_))", true)]
    [InlineData("greater(LOUDNESS, 10) show", true)]
    public void Projects_that_wait_for_the_user_need_a_person(string script, bool needsPerson)
    {
        using var project = new TestProject(script);
        Assert.Equal(needsPerson, AutoClassify.NeedSupervised(Sb3.Serialize(project.Cat.context)));
    }

    [Theory]
    [InlineData("project", false)]
    [InlineData("error page", true)]
    [InlineData("missing", true)]
    public async Task A_download_that_is_no_project_needs_a_person(string kind, bool needsPerson)
    {
        using var folder = new TempFolder();
        string file = folder.Write("answer.sb3", kind == "project" ? ProjectFiles.Zip(new JObject()) : "<html>"u8.ToArray());
        object? last = null;
        // Plays the coroutine by hand: a yielded task is awaited before the next MoveNext, and the
        // last thing yielded is the verdict. The added x makes the address of a file that does not
        // exist.
        for (var routine = AutoClassify.ClassifyWebSb3($"{new Uri(file)}{(kind == "missing" ? "x" : "")}", 0, null); routine.MoveNext();)
            if ((last = routine.Current) is Task download) await download;
        Assert.Equal(needsPerson, last);
    }

    /// <param name="change">Happens between opening the lesson and saving it.</param>
    private static bool Passes(string file, string built, Action<TestProject>? change = null)
    {
        using var project = new TestProject(built.Split('|'));
        project.Sprite("Teacher", "flag broadcast(#check*)", "receive(#correct*) set(passed, yes)", "receive(#check*) show");
        Tester tester = project.Cat.context.zedavuzTester;
        tester.SetTesterFile(Tester.FileName, file);
        change?.Invoke(project);
        string? saved = tester.GetTesterFile().Data;
        // Without a change the file comes back letter for letter, even a damaged one.
        if (change is null) Assert.Equal(file, saved);
        // The saved text is loaded again, so what is judged below is the answer as it was stored.
        tester.SetTesterFile(Tester.FileName, saved);
        project.Flag().Frames(3);
        return project["passed"] == "yes";
    }

    private static string FileOf(JObject blocks)
    {
        var target = new JObject { ["blocks"] = blocks };
        // "Nobody" has the same task but mostly no sprite, so a pass also shows that a missing
        // sprite is not waited for. A token has one parent, so Newtonsoft puts a copy under the
        // second name.
        var answer = new JObject { ["Cat"] = target, ["Nobody"] = target };
        // The answer is JSON text within JSON, hence the two calls of ToString.
        return new JObject { ["answer"] = answer.ToString() }.ToString();
    }

    private static JObject BlocksOf(string scripts)
    {
        using var project = new TestProject(scripts.Split('|'));
        // Keyed by id, because next and the inputs point to other blocks by it.
        return new JObject(project.Cat.blocks!.blocks.Values.Select(block => new JProperty(block.id, RecordOf(block))));
    }

    private static JObject RecordOf(BlockSkeleton block) => new()
    {
        ["opcode"] = block.Opcode,
        ["next"] = block.next,
        ["topLevel"] = block.topLevel,
        ["mutation"] = block.mutation?.ToJson(),
        ["inputs"] = JObject.FromObject(block.inputs),
        ["fields"] = JObject.FromObject(block.fields.ToDictionary(
            field => field.Key, field => new { name = field.Key, value = field.Value.fieldData, id = field.Value.fieldId })),
    };
}
