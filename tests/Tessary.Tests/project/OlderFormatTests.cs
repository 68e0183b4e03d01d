using System.IO.Compression;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Projects;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.VM;

namespace Tessary.Tests.Projects;

[Collection(EditorCollection.Name)]
public sealed class OlderFormatTests : IDisposable
{
    private const string Picture =
        """<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20"><rect width="20" height="20"/></svg>""";

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void An_old_project_runs_and_is_saved_beside_its_file_in_the_present_format()
    {
        string old = Write("""
            [[10, 10, [["whenGreenFlag"], ["setVar:to:", "score", 1], ["doRepeat", 3, [["call", "add %n", 2]]],
                       ["scrollRight", 5], ["doBroadcastAndWait", "Done"],
                       ["doIfElse", [">", ["readVariable", "score"], 6], [["xpos:", ["*", 4, 5]]], [["xpos:", -1]]]]],
             [10, 300, [["procDef", "add %n", ["amount"], [1], true], ["changeVar:by:", "score", ["getParam", "amount", "r"]]]],
             [300, 10, [["whenIReceive", "done"], ["append:toList:", ["concatenate:with:", "is ", ["readVariable", "score"]], "log"]]]]
            """);
        using var program = new TestProgram(old);
        AssertItRuns(program);

        program.Desktop.ChosenFile = null;
        program.Click(program.Bar.LocalSaveBtn);
        Assert.Equal(_folder.PathOf("old.sb3"), program.Desktop.Suggestion);
        SaveAndOpen(program);
        AssertItRuns(program);
    }

    [Fact]
    public void Every_old_block_is_read_shown_and_kept()
    {
        JArray scripts = [.. Sb2SpecMap.specMap.Keys.Except(["procDef", "call"]).Select(name =>
            new JArray(0, 0, new JArray { new JArray(name, "score", "log", "log") }))];
        using var program = new TestProgram(Write(scripts.ToString()));
        string[] read = TopOpcodes(program);
        Assert.Equal(scripts.Count, read.Length);
        SaveAndOpen(program);
        Assert.Equal(read, TopOpcodes(program));
    }

    [Theory]
    [InlineData("[1, null, [0], [0, 0, 5], [0, 0, [7, [], [null], ['no such block', 1]]]]")]
    [InlineData("[[0, 0, [['procDef'], ['call'], ['call', '%n %b'], ['doIf', 3, 4], ['getParam'], ['say:', {}]]]]")]
    [InlineData("{}")]
    public void Damaged_scripts_cost_only_themselves(string scripts)
    {
        using var program = new TestProgram(Write(scripts));
        Assert.Equal(-40, program["Box"].Y);
    }

    private static string[] TopOpcodes(TestProgram program) =>
        [.. program["Box"].workspace!.GetTopBlocks(false).Select(block => block.realtype ?? "").Order()];

    private static void AssertItRuns(TestProgram program)
    {
        Assert.Equal((-40, 50), (program["Box"].Y, program["Box"].Size));
        Assert.Equal("a note", program["Box"].workspace!.GetTopComments(false).Single().GetText());
        program["Box"].setXY(0, -40, force: true);
        program.Flag();
        program.Wait(1);
        Assert.Equal(20, program["Box"].X);
        Assert.Contains(program.Root.QueryAll<Toolkit.Label>(), label => label.text == "7");
    }

    private void SaveAndOpen(TestProgram program)
    {
        string saved = _folder.PathOf("new.sb3");
        program.Desktop.ChosenFile = saved;
        program.Click(program.Bar.LocalSaveBtn);
        program.Until(() => File.Exists(saved) && !program.Context.uiManager.Sb3Changed);
        program.Reopen(() => program.Drop(saved));
    }

    private string Write(string scripts)
    {
        const string costumes =
            """[{ "costumeName": "one", "baseLayerID": 0, "baseLayerMD5": "a.svg", "rotationCenterX": 10, "rotationCenterY": 10 }]""";
        string path = _folder.PathOf("old.sb2");
        using ZipArchive zip = ZipFile.Open(path, ZipArchiveMode.Create);
        Add("0.svg", Picture);
        Add("project.json", $$"""
            { "objName": "Stage", "costumes": {{costumes}}, "variables": [{ "name": "score", "value": 0 }],
              "lists": [{ "listName": "log", "contents": [] }],
              "children": [
                { "objName": "Box", "costumes": {{costumes}}, "placeX": 3, "placeY": -40, "scale": 0.5, "scripts": {{scripts}},
                  "scriptComments": [[200, 200, 100, 80, true, -1, "a note"]] },
                { "target": "Stage", "cmd": "getVar:", "param": "score", "mode": 1, "x": 5, "y": 5, "visible": true } ] }
            """);
        return path;

        void Add(string name, string text)
        {
            using var writer = new StreamWriter(zip.CreateEntry(name).Open());
            writer.Write(text);
        }
    }
}
