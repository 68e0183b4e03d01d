using Newtonsoft.Json.Linq;
using Tessary.Lessons;
using Tessary.Projects;
using Tessary.Tests.Projects;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Lessons;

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
    public void The_students_scripts_are_held_against_the_answer(string expected, string built, bool isRight) =>
        Assert.Equal(isRight, Passes(FileOf(BlocksOf(expected)), built));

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
        for (var routine = AutoClassify.ClassifyWebSb3($"{new Uri(file)}{(kind == "missing" ? "x" : "")}", 0, null); routine.MoveNext();)
            if ((last = routine.Current) is Task download) await download;
        Assert.Equal(needsPerson, last);
    }

    private static bool Passes(string file, string built)
    {
        using var project = new TestProject(built.Split('|'));
        project.Sprite("Teacher", "flag broadcast(#check*)", "receive(#correct*) set(passed, yes)", "receive(#check*) show");
        project.Cat.context.zedavuzTester.SetTesterFile(Tester.FileName, file);
        project.Flag().Frames(3);
        Assert.Equal(file, project.Cat.context.zedavuzTester.GetTesterFile().Data);
        return project["passed"] == "yes";
    }

    private static string FileOf(JObject blocks)
    {
        var answer = new JObject { ["Cat"] = new JObject { ["blocks"] = blocks }, ["Nobody"] = null };
        return new JObject { ["answer"] = answer.ToString() }.ToString();
    }

    private static JObject BlocksOf(string scripts)
    {
        using var project = new TestProject(scripts.Split('|'));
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
