/*
 * Checks that projects in the older format are read, run, shown and saved in the present one.
 * Write puts a test's scripts into a fixed document with a stage and the sprites Box and Lid, and
 * zips it as old.sb2 in a temporary folder. From there a test either loads it into a bare
 * TestScene through Open, or starts or drops it in a whole TestProgram, where SaveAndOpen takes it
 * through the new format and back. Many expected values, such as Box's height of -40 or the score
 * of 0, come from that document, so a change to it touches many tests.
 */
using System.Text;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.Tests.Paint;
using Tessary.VM;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

[Collection(EditorCollection.Name)]
public sealed class OlderFormatTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so the cases do not share a
    /// folder even though they all write old.sb2.
    /// </summary>
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void An_old_project_runs_and_is_saved_beside_its_file_in_the_present_format()
    {
        // The score starts at 1 and the custom block adds 2 three times, which gives 7. As 7 > 6,
        // the first branch sets x to 4 × 5 = 20; the other would give -1. The message is sent as
        // "Done" and received as "done", so letter case must not matter, and scrollRight must not
        // hold up the script.
        string old = Write("""
            [[10, 10, [["whenGreenFlag"], ["setVar:to:", "score", 1], ["doRepeat", 3, [["call", "add %n", 2]]],
                       ["scrollRight", 5], ["doBroadcastAndWait", "Done"],
                       ["doIfElse", [">", ["readVariable", "score"], 6], [["xpos:", ["*", 4, 5]]], [["xpos:", -1]]]]],
             [10, 300, [["procDef", "add %n", ["amount"], [1], true], ["changeVar:by:", "score", ["getParam", "amount", "r"]]]],
             [300, 10, [["whenIReceive", "done"], ["append:toList:", ["concatenate:with:", "is ", ["readVariable", "score"]], "log"]]]]
            """);
        using var program = new TestProgram(old);
        program.Targets.ChangeTarget(program["Box"].Sprite, targetsListChanged: false, showFrameAnim: false);
        AssertItRuns(program);

        // With no file chosen, nothing is saved, but the name offered can be read: the old path
        // with the new extension.
        program.Desktop.ChosenFile = null;
        program.Click(program.Bar.LocalSaveBtn);
        Assert.Equal(_folder.PathOf("old.sb3"), program.Desktop.Suggestion);
        SaveAndOpen(program);
        AssertItRuns(program);
    }

    [Fact]
    public void Every_old_block_is_read_shown_and_kept()
    {
        // Each block becomes a script of its own. "abs" and "log" serve as arguments because they
        // fit blocks that want a function or the list called log. The inner list uses an
        // initializer, since new JArray(array) would copy the array's items instead of nesting it.
        JArray scripts = [.. Sb2SpecMap.specMap.Keys.Except(["procDef", "call"]).Select(name =>
            new JArray(0, 0, new JArray { new JArray(name, "abs", "log", "log") }))];
        using var program = new TestProgram(Write(scripts.ToString()));
        program.Targets.ChangeTarget(program["Box"].Sprite, targetsListChanged: false, showFrameAnim: false);
        string[] read = TopOpcodes(program);
        Assert.Equal(scripts.Count, read.Length);
        // Each one runs too, and the program's log must stay free of errors.
        foreach (string id in program["Box"].blocks!.scripts.ToArray()) program.Runner.RunOrStop(program["Box"], id);
        program.Wait(0.2);
        // The scripts are stopped before the save, so that none of them goes on changing the
        // project during it.
        program.Runner.StopAll();
        SaveAndOpen(program);
        Assert.Equal(read, TopOpcodes(program));
    }

    /// <summary>
    /// Y is -40 only if Box itself was read from the document, so the broken scripts have not taken
    /// the sprite down with them.
    /// </summary>
    [Theory]
    [InlineData("[1, null, [0], [0, 0, 5], [0, 0, [7, [], [null], ['no such block', 1]]]]")]
    [InlineData("[[0, 0, [['procDef'], ['call'], ['call', '%n %b'], ['doIf', 3, 4], ['getParam'], ['say:', {}]]]]")]
    [InlineData("{}")]
    public void Damaged_scripts_cost_only_themselves(string scripts)
    {
        using var program = new TestProgram(Write(scripts));
        Assert.Equal(-40, program["Box"].Y);
    }

    /// <summary>
    /// The blocks run first, then the reporter's result goes into the score. In the first case x is
    /// 1 + 4 = 5 and y is 2 + 10 = 12, as heading 0 points up, which gives 60. In the list case a,
    /// b becomes c, a, b, then c, a, d, then c, d, whose second item is d. In the letter case 7 % 5
    /// = 2 picks the second letter of 14, the rounded root of 200. The unknown blocks must be
    /// passed over, so that x still becomes 9.
    /// </summary>
    [Theory]
    [InlineData("['gotoX:y:', 1, 2], ['heading:', 0], ['forward:', 10], ['changeXposBy:', 4]", "['*', ['xpos'], ['ypos']]", "60")]
    [InlineData("['turnRight:', 30], ['turnLeft:', 5]", "['heading']", "115")]
    [InlineData("['nextCostume']", "['concatenate:with:', ['costumeIndex'], ['costumeName']]", "2photo")]
    [InlineData("['startScene', 'photo']", "['concatenate:with:', ['backgroundIndex'], ['sceneName']]", "2photo")]
    [InlineData("['setSizeTo:', 80], ['changeSizeBy:', 5]", "['getAttribute:of:', 'size', 'Box']", "85")]
    [InlineData("['setVar:to:', 'score', 4]", "['getAttribute:of:', 'score', 'Stage']", "4")]
    [InlineData("['setVolumeTo:', 40], ['changeVolumeBy:', 5], ['setTempoTo:', 90]", "['+', ['volume'], ['tempo']]", "135")]
    [InlineData("['doUntil', ['=', ['xpos'], 6], [['changeXposBy:', 1]]]", "['xpos']", "6")]
    [InlineData("['doWhile', ['<', ['xpos'], 5], [['changeXposBy:', 1]]]", "['xpos']", "5")]
    [InlineData("['doForLoop', 'score', 3, [['INCR_COUNT']]]", "['COUNT']", "3")]
    [InlineData("['warpSpeed', [['xpos:', 8]]], ['stopScripts', 'other scripts in sprite']", "['xpos']", "8")]
    [InlineData("['midiInstrument:', 3], ['LEGO WeDo 2.0.motorOn', 'A'], ['no such block'], ['xpos:', 9]", "['xpos']", "9")]
    [InlineData("['append:toList:', 'a', 'log'], ['append:toList:', 'b', 'log'], ['insert:at:ofList:', 'c', 1, 'log'], " +
        "['setLine:ofList:to:', 'last', 'log', 'd'], ['deleteLine:ofList:', 2, 'log']", "['getLine:ofList:', 2, 'log']", "d")]
    [InlineData("['append:toList:', 'a', 'log']", "['&', ['list:contains:', 'log', 'a'], ['not', ['mousePressed']]]", "true")]
    [InlineData("['show']", "['letter:of:', ['%', 7, 5], ['rounded', ['computeFunction:of:', 'sqrt', 200]]]", "4")]
    [InlineData("['show']", "['>', ['timeAndDate', 'day of week'], 0]", "true")]
    [InlineData("['gotoX:y:', -230, 170]", "['touchingColor:', -16733696]", "true")] // the backdrop's green, with its alpha
    [InlineData("['call', 'if %b put %s', ['=', 1, 1], 'yes']", "['getLine:ofList:', 1, 'log']", "yes")]
    public void Old_blocks_do_what_they_did(string blocks, string reporter, string expected)
    {
        // The second script defines the custom block that one of the cases calls; for the others
        // it stays idle. Its parameters arrive by name through getParam, a truth value for the
        // condition and a text for the list.
        using var scene = Open($$"""
            [[0, 0, [['whenGreenFlag'], {{blocks}}, ['setVar:to:', 'score', {{reporter}}]]],
             [0, 0, [['procDef', 'if %b put %s', ['ok', 'text'], [false, ''], false],
                     ['doIf', ['getParam', 'ok', 'r'], [['append:toList:', ['getParam', 'text', 'r'], 'log']]]]]]
            """);
        scene.Context.blockRunner.StartClick();
        scene.Frames(60);
        Assert.Equal(expected, scene.Targets.Stage!.GetVariable("score", "")!.value.ToString(), ignoreCase: true);
    }

    /// <summary>
    /// The clip leaves a square from 20 to 60 across and 10 to 50 down, and the blue line lies
    /// within it. A canvas is right if it shows this square whole and at its own scale: one 40 wide
    /// cuts it at x = 40, and one of 1 × 1 with a view box of 80 × 60 shrinks it.
    /// </summary>
    [Theory]
    [InlineData("width='80' height='60' viewBox='0 0 80 60'", true)]
    [InlineData("width='80' height='60'", true)]
    [InlineData("width='100%' height='100%' viewBox='0 0 80 60'", true)]
    [InlineData("", true)]
    [InlineData("width='40' height='60' viewBox='0 0 40 60'", false)] // cuts through the middle
    [InlineData("width='40' height='80'", false)]
    [InlineData("width='80' height='60' viewBox='200 0 80 60'", false)]
    [InlineData("width='0' height='0' viewBox='0 0 0 0'", false)]
    [InlineData("width='1' height='1' viewBox='0 0 80 60'", false)]
    public void An_old_drawing_is_shown_whole_also_when_it_is_saved(string canvas, bool isRight)
    {
        byte[] file = Encoding.UTF8.GetBytes($"""
            <?xml version='1.0'?><!DOCTYPE svg PUBLIC '-//W3C//DTD SVG 1.1//EN' 'svg11.dtd'>
            <svg {canvas} xmlns='http://www.w3.org/2000/svg'><a:b/>
              <clipPath id='c'><path d='M20 10h40v40h-40z'/></clipPath>
              <path d='M15 5h90v50h-90z' fill='red' clip-path='url(#c)'/>
              <path d='M30 30h20' stroke='blue' stroke-width='12'/>
            </svg>
            """);
        using var scene = Open("[]", file);
        CostumeData costume = scene["Box"].getCostumes()[0];
        // A drawing whose canvas is right must keep its very bytes; any other must have been
        // rewritten.
        Assert.Equal(isRight, file.AsSpan().SequenceEqual(costume.asset!.data));
        AssertWhole(costume);

        byte[] saved = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
        // The mark that asks for the whole drawing must not reach the saved file. The drawing's
        // own bytes carry the correction, so loading them again must leave them unchanged.
        Assert.DoesNotContain(Sb3.ShowsWholeKey, DocumentOf(saved).ToString());
        using var later = new TestScene();
        later.Await(ProjectLoader.LoadProject(saved, later.Context));
        Assert.Equal(costume.asset.data, later["Box"].getCostumes()[0].asset!.data);
        AssertWhole(later["Box"].getCostumes()[0]);

        // Sprites of the library come in this format, too, and find their pictures in the store.
        string name = NameOf(file, "svg");
        later.Await(later.Context.storage.createAsset(AssetType.ImageVector, DataFormat.SVG, file, name, generateId: false));
        var record = new JObject { ["baseLayerMD5"] = name, ["rotationCenterX"] = 10, ["rotationCenterY"] = 10 };
        later.Await(ProjectLoader.LoadProjectSb2(new JObject { ["objName"] = "Cup", ["costumes"] = new JArray(record) }, later.Context));
        AssertWhole(later["Cup"].getCostumes()[0]);

        // A square of 40 units, which begins 10 units to the right of the rotation centre.
        static void AssertWhole(CostumeData costume)
        {
            // The columns lie 3 pixels to either side of the square's edges at 500 and 580: its 40
            // units take 80 pixels, two for each unit. Row 425 runs below the blue line, so only
            // red and the white stage are met.
            Texture stage = TestCanvas.OnStage(costume);
            Rgba[] colours = [.. new[] { 497, 503, 577, 583 }.Select(x => stage[x, stage.Height - 1 - 425])];
            Assert.Equal([new(255, 255, 255), new(255, 0, 0), new(255, 0, 0), new(255, 255, 255)], colours);
        }
    }

    [Fact]
    public void Long_chains_of_blocks_within_blocks_are_read()
    {
        string nested = "[['xpos:', 7]]";
        // Each round puts the script so far into the else branch of a condition that is false, so
        // 7 is set only if all 290 branches are kept. The text grows by two arrays a round, to
        // about 580 levels.
        for (int i = 0; i < 290; i++) nested = $"[['doIfElse', false, null, {nested}]]";
        // The first bracket of the nested text is dropped because its blocks join the list that
        // already begins with whenGreenFlag.
        using var scene = Open($"[[0, 0, [['whenGreenFlag'], {nested[1..]}]]");
        scene.Context.blockRunner.StartClick();
        scene.Frames(5);
        Assert.Equal(7, scene["Box"].X);
    }

    [Fact]
    public void Messages_stay_apart_when_their_names_give_the_same_id()
    {
        using var scene = Open("[[0, 0, [['broadcast:', 'A<'], ['broadcast:', 'alt']]]]");
        // Both names lead to the id broadcastMsgId-alt, as "<" turns into "lt". The first message
        // keeps it and the second needs another key, or one would replace the other in this
        // object.
        var messages = (JObject)Sb3.Serialize(scene.Context)["targets"]![0]!["broadcasts"]!;

        Assert.Equal("a<", messages.GetString("broadcastMsgId-alt"));
        Assert.Contains("alt", messages.Values().Select(name => name.GetString()));
    }

    [Fact]
    public void Order_names_comments_and_files_come_over()
    {
        using var scene = Open("""
            [[0, 0, [['broadcast:', 'Go'], ['say:', ['xpos']], ['broadcast:', ''], ['broadcast:', 'GO'], ['broadcast:', 'message1']]]]
            """);
        JObject document = Sb3.Serialize(scene.Context);
        JToken stage = document["targets"]![0]!, box = document["targets"]![2]!;

        // The order of the sprites follows indexInLibrary, Lid 1 before Box 2, while the layers
        // follow their order among the children, where Box comes first and so lies below Lid.
        Assert.Equal("Stage 0, Lid 2, Box 1", string.Join(", ", document["targets"]!.Select(t => $"{t["name"]} {t["layerOrder"]}")));
        // "Go" and "GO" are one message. The empty name needs one of its own, and as message1 is
        // in use, it becomes message2.
        Assert.Equal(["go", "message1", "message2"], stage["broadcasts"]!.Values().Select(name => name.GetString()).Order());
        // The comment is tied to block 2, counted from 0 in reading order with inner blocks
        // included: broadcast 0, say 1, and the reporter inside it 2.
        JToken tied = box["comments"]!.Values().Single(comment => comment.GetString("text") == "on the third");
        Assert.Equal("motion_xposition", box["blocks"]![tied.GetString("blockId")].GetString("opcode"));
        Assert.Equal(450, tied.GetInt("x")); // beside its block, not in the corner over the scripts
        // Stage and Lid both have a variable called score, and each must keep its own value.
        Assert.Equal((0, 5), (Score(scene.Targets.Stage!), Score(scene["Lid"])));
        Texture photo = scene["Box"].getCostumes()[1].NormalTex!;
        Assert.Equal((40, 480), (photo.Width, stage["costumes"]![1].GetInt("rotationCenterX")));
        // The text layer is 10 pixels wide and lies in the corner, so it covers column 5 but not
        // column 15.
        Assert.Equal((255, 0), (photo[5, 25].B, photo[15, 25].B)); // blue texts over the orange picture
        // The second sound's file is missing; the picture of the same number is not taken for it.
        Assert.Equal(["beep"], scene["Box"].getSounds().Select(sound => sound.name));

        static int Score(Target target) => (int)target.GetVariable("score", "")!.value.ToJson()!;
    }

    /// <summary>
    /// Places become shares of the old stage of 480 × 360: x = 120 gives 0.25 and y = 180 gives
    /// 0.5. The list was half as high as the stage and gets 200, half of 400.
    /// </summary>
    [Theory]
    [InlineData("default", "isDiscrete", "True")]
    [InlineData("slider", "isDiscrete", "False")]
    [InlineData("slider", "sliderMax", "20")]
    [InlineData("default", "dx", "0.25")]
    [InlineData("default", "dy", "0.5")]
    [InlineData("list", "width", "132.5")] // a quarter of the layer, as it was of the stage
    [InlineData("list", "height", "200")]
    public void Monitors_keep_their_steps_places_and_sizes(string mode, string key, string expected)
    {
        using var scene = Open("[]");
        // Assert.Single also proves that the monitor of the missing sprite Gone is left out,
        // because its mode 1 would make it a second one in the default mode.
        JToken monitor = Assert.Single(Sb3.Serialize(scene.Context)["monitors"]!, each => each.GetString("mode") == mode);
        Assert.Equal(expected, $"{monitor[key]}");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_old_project_takes_the_place_of_the_open_one(bool isDropped)
    {
        string path = Write("[]");
        using var program = new TestProgram();
        program.Desktop.ChosenFile = path;
        program.Reopen(() =>
        {
            if (isDropped) program.Drop(path);
            else program.Click(program.Bar.LocalLoadBtn);
        });
        Assert.Equal(-40, program["Box"].Y);
    }

    [Fact]
    public void A_damaged_file_gets_a_message_and_the_open_project_stays()
    {
        // The scripts break off in the middle of a list, which makes the whole document
        // unreadable, not just one script.
        string path = Write("[[0, 0, [['forward:', ");
        using var program = new TestProgram();
        program.Drop(path);
        program.Until(() => program.Message != null);
        Assert.Contains("damaged", program.Message);
        Assert.NotNull(program["Tess"]);
    }

    /// <summary>
    /// Sorted, so that two readings compare equal whatever order the workspace gives its blocks in.
    /// </summary>
    private static string[] TopOpcodes(TestProgram program) =>
        [.. program["Box"].workspace!.GetTopBlocks(false).Select(block => block.realtype ?? "").Order()];

    private static void AssertItRuns(TestProgram program)
    {
        Assert.Equal((-40, 50), (program["Box"].Y, program["Box"].Size));
        Assert.Contains(program["Box"].workspace!.GetTopComments(false), comment => comment.GetText() == "a note");
        // After the first run Box is saved at x = 20, so without this step the second call could
        // pass without the script having run. The height stays at -40, which the next call checks
        // again.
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
        // The file may exist before the save is finished, so this also waits until the project no
        // longer counts as changed.
        program.Until(() => File.Exists(saved) && !program.Context.uiManager.Sb3Changed);
        program.Reopen(() => program.Drop(saved));
        // Box has to be chosen again after reopening, as the callers read its workspace.
        program.Targets.ChangeTarget(program["Box"].Sprite, targetsListChanged: false, showFrameAnim: false);
    }

    /// <summary>
    /// The caller owns the scene and must dispose of it.
    /// </summary>
    private TestScene Open(string scripts, byte[]? drawing = null)
    {
        var scene = new TestScene();
        Assert.True(scene.Await(ProjectLoader.LoadProject(Write(scripts, drawing), scene.Context)).success);
        return scene;
    }

    /// <summary>
    /// The scripts go into the text as they are, which lets a test use single quotes or break the
    /// document on purpose. A second call in the same test overwrites the file.
    /// </summary>
    private string Write(string scripts, byte[]? drawing = null)
    {
        const string costumes = """
            [{ "costumeName": "one", "baseLayerID": 0, "baseLayerMD5": "a.svg", "rotationCenterX": 10, "rotationCenterY": 10 },
             { "costumeName": "photo", "baseLayerID": 1, "baseLayerMD5": "b.png", "bitmapResolution": 2,
               "textLayerID": 2, "textLayerMD5": "t.png" }]
            """;
        string document = $$"""
            { "objName": "Stage", "costumes": {{costumes}}, "variables": [{ "name": "score", "value": 0 }],
              "lists": [{ "listName": "log", "contents": [] }],
              "children": [
                { "objName": "Box", "costumes": {{costumes}}, "placeX": 3, "placeY": -40, "scale": 0.5, "indexInLibrary": 2,
                  "sounds": [{ "soundName": "beep", "soundID": 0, "md5": "c.wav" }, { "soundName": "gone", "soundID": 1, "md5": "d.wav" }],
                  "scripts": {{scripts}},
                  "scriptComments": [[200, 200, 100, 80, true, -1, "a note"], [300, 0, 100, 80, true, 2, "on the third"]] },
                { "objName": "Lid", "costumes": {{costumes}}, "visible": false, "indexInLibrary": 1,
                  "variables": [{ "name": "score", "value": 5 }] },
                { "target": "Stage", "cmd": "getVar:", "param": "score", "mode": 1, "x": 120, "y": 180, "visible": true },
                { "target": "Lid", "cmd": "getVar:", "param": "score", "mode": 3, "sliderMax": 20, "isDiscrete": false },
                { "target": "Gone", "cmd": "xpos", "mode": 1 },
                { "listName": "log", "width": 120, "height": 180 } ] }
            """;
        Assert.True(ImageCodec.TryDecode(PngFile, out Texture? photo, out _));
        string path = _folder.PathOf("old.sb2");
        // The files are named by the ids in the records, not by their MD5 names. Picture 1 is a
        // JPEG although its record says b.png, so the extension must not be relied on, and there
        // is no sound 1.
        File.WriteAllBytes(path, Zip(
            ("project.json", Encoding.UTF8.GetBytes(document)), ("0.svg", drawing ?? SvgFile), ("1.jpg", ImageCodec.EncodeJpeg(photo)),
            ("2.png", Picture(SKColors.Blue, 10, 10)), ("0.wav", WavFile)));
        return path;
    }
}
