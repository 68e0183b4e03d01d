/*
 * Checks which block categories the palette offers after a project with an optional project.xml is
 * opened, and how a sprite's new name enters that list. The first test writes list and scripts
 * into an archive, opens it in a chosen mode, compares the palette and saves again. The second
 * sets the list directly in the context and needs no file.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Tessary.Scenes;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

public class WhiteListTests
{
    private const string Core = "motion looks sound events control sensing operators variables myBlocks";
    /// <summary>
    /// Names two block types, motion_movesteps and looks_say, so a category made from it is
    /// expected as "motion:2"; the label does not count. The placeholder in the field has to be
    /// replaced by its text.
    /// </summary>
    private const string Motion = "<category name='m'>\n<block type='motion_movesteps'/><label/>"
        + "<block type='looks_say'><value><field>${hello}</field></value></block></category>";

    /// <summary>
    /// A null file means no project.xml. No list, an empty one or invalid JSON gives the core
    /// categories, while an empty object gives none. A category with broken XML is dropped and the
    /// rest stay. Categories of opcodes in the scripts are added, and in teacher mode the lesson's
    /// limits do not apply. The expected text has a count after a category only where its block
    /// types are limited.
    /// </summary>
    [Theory]
    [InlineData(null, "", "", Core)]
    [InlineData("", "", "", Core)]
    [InlineData("no JSON", "", "", Core)]
    [InlineData("{}", "", "", "")]
    [InlineData("{}", "", "pen_clear robot_wave magicblocks_go", "pen:9 robot")]
    [InlineData("""{"motion":"MOTION","looks":"<category name='x'><label/></category><category><block type='a'/></category>"}""", "", "",
        "motion:2 looks")]
    [InlineData("""{"bad":"<category><block</category>","motion":"MOTION"}""", "", "", "motion:2")]
    [InlineData("""{"challenge":"MOTION"}""", "challenge", "", "challenge:2")]
    [InlineData("{}", "challenge", "", "challenge")]
    [InlineData("""{"challenge":"<category hidden='true'></category>"}""", "challenge", "", "")]
    [InlineData("""{"motion":"MOTION"}""", "challenge teacher", "magicblocks_go", Core + " challenge magicblocks")]
    public void Palette_offers_what_the_lesson_and_the_scripts_need(string? file, string modes, string opcodes, string expected)
    {
        using var scene = new TestScene();
        // Both modes are set before the load, which builds the palette from them.
        scene.Context.isTeacherMode = modes.Contains("teacher");
        scene.Context.isChallengeMode = modes.Contains("challenge");
        var blocks = new JObject();
        foreach (string opcode in opcodes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            blocks[opcode] = new JObject { ["opcode"] = opcode };
        var document = new JObject { ["targets"] = new JArray(new JObject { ["name"] = "Stage", ["blocks"] = blocks }) };
        // The replacement respects case, so the key "motion" stays. The line break in Motion has
        // to become an escape, because the text lands inside a JSON string.
        file = file?.Replace("MOTION", Motion.Replace("\n", "\\n"));

        scene.Await(ProjectLoader.LoadProject(file is null
            ? Zip(document) : Zip(document, ("project.xml", Encoding.UTF8.GetBytes(file))), scene.Context));

        var palette = scene.Context.whiteList;
        Assert.Equal(expected,
            string.Join(' ', palette.whiteList.Select(category => category.Key + (category.Value is { } types ? $":{types.Count}" : ""))));
        // Applies to each row that uses Motion, including the one in teacher mode, where the
        // palette itself shows no counts.
        if (file?.Contains("looks_say") == true) Assert.Equal("你好！", palette.whiteListXml["looks_say"].InnerText);
        byte[] saved = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
        // The list must be saved just as it was read, even when it is empty or invalid. Without a
        // list, no entry may appear.
        Assert.Equal(file, NamesIn(saved).Contains("project.xml") ? Encoding.UTF8.GetString(Read(saved, "project.xml")) : null);
    }

    [Fact]
    public void A_sprites_new_name_changes_nothing_else_in_the_list()
    {
        using var scene = new TestScene();
        // Holds a damaged category, a function with a template in place of plain XML, and the word
        // Flag once as a field and once as loose text. Only the field may change, so the list
        // cannot be parsed and written anew as a whole.
        const string list = """{"events":"<category><damaged></category>","motion":"function () {return """
            + """`<category><block type=\"motion_goto_menu\">"""
            + """<field name=\"TO\">Flag</field></block>${categorySeparator}</category>`;}","looks":"Flag <category></category>"}""";
        scene.Context.projectExtras.WhiteList = list;
        scene.Context.targetManager.OnTargetNameChange("Flag", "Goal & Co");
        // The ampersand in the new name is expected to be escaped twice within the field.
        Assert.Equal(list.Replace(">Flag<", ">Goal &amp;amp; Co<"), scene.Context.projectExtras.WhiteList);
    }
}
