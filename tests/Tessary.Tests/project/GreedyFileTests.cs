/*
 * Builds project files that ask for huge amounts of memory, time or nesting, and checks that
 * loading, running, drawing and saving either cope with them or refuse them as too large. The
 * helpers at the end put a project together as JSON objects and zip it; most tests hand the bytes,
 * or a path to them, to ProjectLoader through a TestScene, and some save the result and load it
 * again. One test gives a drawing straight to SpriteTranslater, and one runs a script in a
 * TestProject. Cat and Document build new objects on each call, so a test may alter what it gets.
 */
using System.Text;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.Tests.VM;
using Tessary.VM;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

/// <summary>Small files that ask for very much.</summary>
public sealed class GreedyFileTests
{
    private const string LargeCanvas = "0 0 4096 4096";

    /// <summary>
    /// Held as functions, so that a file is built only when its own case runs. The map is a single
    /// byte over ProjectArchive.MostFileBytes, and the nested texts would cost a recursive reader
    /// one call for each level, up to a million.
    /// </summary>
    private static readonly Dictionary<string, Func<byte[]>> Files = new()
    {
        ["tiny resolution"] = () => WithCat(cat => cat["costumes"]![0]!["bitmapResolution"] = 1e-30),
        ["huge size"] = () => WithCat(cat => cat["size"] = 1e12),
        ["view box far away"] = () => WithCostume("svg", Encoding.UTF8.GetBytes(
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="1e12 1e12 9 9"><rect x="1e12" y="1e12" width="9" height="9"/></svg>""")),
        ["tiny cells"] = () => Zip(Document(Stage(new JProperty("ChessboardMode", "1")), Cat()), Png),
        ["namesakes"] = () => Zip(Document([Stage(), .. Enumerable.Range(0, 3000).Select(_ => Cat())]), Png),
        ["huge map"] = () => WithFile("challengeMap.json", new byte[ProjectArchive.MostFileBytes + 1]),
        ["deep answer"] = () => WithFile("autoTest.json", Encoding.UTF8.GetBytes(new string('[', 1_000_000))),
        ["white list without an end"] = () => WithWhiteList(Repeated("<category>", 9000)),
        ["deep white list"] = () => WithWhiteList($"<category>{Repeated("<a>", 1_000_000)}{Repeated("</a>", 1_000_000)}</category>"),
        ["two parents"] = () => WithCat(cat => cat["blocks"] = SumsOfThemselves(40)),
    };

    public static TheoryData<string> Names => [.. Files.Keys];

    private static (string, byte[]) Png => (NameOf(PngFile, "png"), PngFile);

    /// <summary>
    /// xUnit can time out only a test that returns a task. This body blocks, so Task.Run moves it
    /// to another thread and lets the limit of 60 seconds take effect.
    /// </summary>
    [Theory(Timeout = 60_000)]
    [MemberData(nameof(Names))]
    public Task It_opens_runs_is_drawn_and_is_saved(string name) => Task.Run(() =>
    {
        using var scene = new TestScene();
        Assert.True(scene.Await(ProjectLoader.LoadProject(Files[name](), scene.Context)).success);
        scene.Context.blockRunner.StartClick();
        scene.Frames(3);
        scene["Cat"].getBounds();
        for (int sight = 0; sight < 2; sight++) scene.Context.renderHelper.StageViewCameraRender(Rectangle.Stage);

        byte[] saved = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
        // Of the namesakes, 3000 sprites called Cat go in, and each must have a name of its own in
        // the saved file.
        var names = DocumentOf(saved)["targets"]!.Select(target => (string)target["name"]!).ToList();
        Assert.Distinct(names);
        // Only the project with the chessboard may hold a map after saving. The one that came with
        // an oversized challengeMap.json must have lost it.
        Assert.Equal(name == "tiny cells", NamesIn(saved).Contains("challengeMap.json"));
        Assert.True(scene.Await(ProjectLoader.LoadProject(saved, scene.Context)).success);
    });

    [Theory]
    [InlineData("png")]
    [InlineData("wav")]
    [InlineData("svg")]
    [InlineData("png", true)]
    [InlineData("svg", true)]
    public void What_would_fill_the_memory_is_refused_before_it_is_decoded(string kind, bool isOlderFormat = false)
    {
        // The pictures have nothing but their heads, so they can only be refused for what they claim.
        byte[] file = kind switch
        {
            "png" => Picture(SKColors.Red, 4096, 4096)[..200],
            "wav" => new AudioClip("", new float[1 << 23], 1, 8000).ToWav(),
            _ => [],
        };
        // The older format shows also what lies outside the canvas.
        string canvas = isOlderFormat ? "0 0 9 9" : LargeCanvas;
        // Twenty pictures of 4096 × 4096 pixels at 4 bytes each come to 1280 MiB. The number in
        // each drawing makes its bytes differ, so the twenty cannot be counted as one.
        var files = Enumerable.Range(0, 20).Select(i => ($"{i}.{kind}", kind == "svg" ? LargeDrawing(i, canvas) : file)).ToArray();
        var cat = Cat();
        cat[kind == "wav" ? "sounds" : "costumes"] = new JArray(files.Select(each => Record(each.Item1)));
        using var scene = new TestScene();

        using var folder = new TempFolder();
        JObject document = Document(Stage(), cat);
        if (isOlderFormat)
        {
            var sprite = new JObject { ["objName"] = "Cat", ["costumes"] = new JArray(files.Select((_, i) => OldRecord(i))) };
            document = new JObject { ["objName"] = "Stage", ["children"] = new JArray(sprite) };
        }
        string path = folder.Write("greedy.sb3", Zip(document, [Png, .. files]));

        // The fault must be found beforehand from the path alone, and the load itself must then
        // report it as a message in its result, not as an exception.
        var foreseen = scene.Await(ProjectLoader.FindFault(path));
        Assert.Equal(ProjectFault.TooLarge, foreseen?.Fault);
        var (_, project) = scene.Await(ProjectLoader.LoadProject(path, scene.Context));
        Assert.Equal("The project file is too large.", project.errorMsg);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(40, true)] // used again, it is the same image
    [InlineData(40, false)]
    public void A_drawing_asks_for_the_memory_of_its_image_and_of_its_own_picture(int uses, bool isGranted)
    {
        string png = Convert.ToBase64String(Picture(SKColors.Red, 30, 30));
        string drawing =
            $"<svg viewBox='0 0 9 9'><image id='i' href='data:image/png;base64,{png}'/>{Repeated("<use href='#i'/>", uses)}</svg>";
        List<long> asked = [];

        using var picture = SpriteTranslater.GetTexture(drawing, out _, bytes => { asked.Add(bytes); return isGranted; });

        // The image takes 30 × 30 × 4 = 3600 bytes and the picture 9 × 9 × 4 = 324. Forty uses add
        // no request, and the second request comes even when the first was denied; the refusal
        // shows only in the missing picture.
        Assert.Equal([30 * 30 * 4, 9 * 9 * 4], asked);
        Assert.Equal(isGranted, picture is not null);
    }

    [Fact]
    public void A_script_cannot_fill_the_memory_with_long_texts_in_a_list()
    {
        // Twenty doublings turn one character into 2^20 = 1,048,576, so each entry of the list is
        // a text of over a million characters. All 500 would take about 1 GB at two bytes a
        // character; the script must have ended with 16 to 40 of them.
        using var project = new TestProject(
            "flag set(t, x) repeat(20) { set(t, join(var(t), var(t))) } repeat(500) { add(join(var(t), y), L) }");
        project.Flag().Frames(60);
        Assert.InRange(project.Variable("L").value.ListValue!.Count, 16, 40);
        Assert.False(project.Runner.IsRunning);
    }

    /// <summary>
    /// Three texts of 2^24 characters, at three UTF-8 bytes each, come to 144 MiB; eleven drawings
    /// of 64 MiB come to 704 MiB of pictures, though their files are tiny. The other count is zero
    /// in each case, so either load must stop the save on its own.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(0, 11)]
    public void A_project_that_could_not_be_opened_again_is_not_written(int longTexts, int largeDrawings)
    {
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(WithCat(_ => { }), scene.Context));
        string text = new('字', 1 << 24);
        for (int i = 0; i < longTexts; i++) scene["Cat"].CreateVariable("v" + i, Variable.SCALAR_TYPE, null)!.value = text;
        var costumes = scene["Cat"].getCostumes();
        for (int i = 0; i < largeDrawings; i++)
        {
            var drawing = new Asset(AssetType.ImageVector, null, DataFormat.SVG, LargeDrawing(i), generateId: true);
            costumes.Add(costumes[0] with { asset = drawing, md5 = drawing.assetId });
        }

        var refusal = Assert.Throws<ProjectException>(() => scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null)));
        Assert.Equal(ProjectFault.TooLarge, refusal.Fault);
    }

    [Fact]
    public void Saving_keeps_a_monitor_without_sprite_and_a_comment_that_only_its_block_names()
    {
        var document = EverythingProject.Document;
        // The link is cut on the comment's side only. The block still names the comment, and
        // blockId has to be restored from there.
        document["targets"]![1]!["comments"]!["c1"]!["blockId"] = null;
        ((JArray)document["monitors"]!).Add(new JObject { ["opcode"] = "motion_xposition", ["spriteName"] = "Gone" });
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(ZipWithAssets(document), scene.Context));

        var saved = Sb3.Serialize(scene.Context);
        Assert.Equal("hat", (string?)saved["targets"]![1]!["comments"]!["c1"]!["blockId"]);
        Assert.Single(saved["monitors"]!, monitor => (string?)monitor["spriteName"] == "Gone");
    }

    /// <summary>Each sum has the next one in both of its inputs.</summary>
    private static JObject SumsOfThemselves(int count)
    {
        var blocks = JObject.Parse("""
            { "hat": { "opcode": "event_whenflagclicked", "next": "move", "topLevel": true },
              "move": { "opcode": "motion_movesteps", "parent": "hat", "inputs": { "STEPS": [2, "0"] } } }
            """);
        // Block 0 is reached once, block 1 twice and block k 2^k times, so a reader that follows
        // every input without noting what it has seen would make over 10^12 visits for 40 sums.
        // The last sum names block 40, which does not exist, and that ends the chain.
        for (int i = 0; i < count; i++)
        {
            blocks[$"{i}"] = JObject.Parse($$"""
                { "opcode": "operator_add", "parent": "{{i - 1}}", "inputs": { "NUM1": [2, "{{i + 1}}"], "NUM2": [2, "{{i + 1}}"] } }
                """);
        }

        return blocks;
    }

    private static byte[] WithCostume(string extension, byte[] file)
    {
        var cat = Cat();
        cat["costumes"] = new JArray(Record(NameOf(file, extension)));
        return Zip(Document(Stage(), cat), Png, (NameOf(file, extension), file));
    }

    /// <summary>Its picture takes 64 MB.</summary>
    private static byte[] LargeDrawing(int number, string canvas = LargeCanvas) =>
        Encoding.UTF8.GetBytes($"<svg viewBox='{canvas}'><path d='M{number} 0h9v9M4000 4000h9v9'/></svg>");

    private static string Repeated(string text, int times) => string.Concat(Enumerable.Repeat(text, times));

    private static byte[] WithFile(string name, byte[] bytes) => Zip(Document(Stage(), Cat()), Png, (name, bytes));

    /// <summary>
    /// The list is XML within a JSON string and goes in unescaped, so it must hold no quotation
    /// marks or backslashes.
    /// </summary>
    private static byte[] WithWhiteList(string motion) => WithFile("project.xml", Encoding.UTF8.GetBytes($"{{\"motion\":\"{motion}\"}}"));

    private static byte[] WithCat(Action<JObject> change)
    {
        var cat = Cat();
        change(cat);
        return Zip(Document(Stage(), cat), Png);
    }

    private static JObject Document(params JObject[] targets) => new() { ["targets"] = new JArray(targets) };

    private static JObject Stage(params JProperty[] more) => new(more) { ["isStage"] = true, ["name"] = "Stage" };

    private static JObject Cat() => new() { ["name"] = "Cat", ["costumes"] = new JArray(Record(Png.Item1)) };

    /// <summary>
    /// The number leads to the file: 3 stands for 3.png or 3.svg in the archive, while baseLayerMD5
    /// is the same for all records.
    /// </summary>
    private static JObject OldRecord(int number) => new() { ["baseLayerID"] = number, ["baseLayerMD5"] = "a.png" };

    /// <summary>
    /// The file name needs a dot: "0.png" gives the id "0" and the format "png".
    /// </summary>
    private static JObject Record(string file) => new()
    {
        ["name"] = file, ["md5ext"] = file, ["assetId"] = file.Split('.')[0], ["dataFormat"] = file.Split('.')[1],
    };
}
