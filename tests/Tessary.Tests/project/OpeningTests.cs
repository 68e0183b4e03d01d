/*
 * Checks what opening a project file does with hostile archives, broken records, misnamed pictures
 * and missing files. The tests build a file in memory, often by editing the document of
 * EverythingProject and packing it with ProjectFiles, and open it in a TestScene, whose Await lets
 * frames pass until the loader's task ends. The result is read from the scene or from the document
 * that is saved again. Make, Damage, Set and Remove prepare the inputs. State set on the context,
 * such as the language or teacher mode, must be in place before the load that depends on it.
 */
using System.IO.Compression;
using System.Text;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.Tests.Games;
using Tessary.Tests.Storage;
using static Tessary.Core.Locale;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

public class OpeningTests
{
    /// <summary>
    /// The first value is a kind that Make turns into bytes, the second the exact English message.
    /// The messages separate three cases: bytes that are no archive or hold no project.json at the
    /// root, an archive or document that cannot be read through, and one that reads well but is too
    /// large or has no targets. A new row needs a branch in Make too, or Make throws.
    /// </summary>
    public static TheoryData<string, string> Hostile => new()
    {
        { "text", "This file is not a project." },
        { "nothing", "This file is not a project." },
        { "picture", "This file is not a project." },
        { "zip without document", "This file is not a project." },
        { "document in a folder", "This file is not a project." },
        { "cut", "The project file is damaged or incomplete." },
        { "cut document", "The project file is damaged or incomplete." },
        { "list as document", "The project file is damaged or incomplete." },
        { "deep document", "The project file is damaged or incomplete." },
        { "damaged document", "The project file is damaged or incomplete." },
        { "bomb", "The project file is too large." },
        { "no targets", "There is neither a stage nor a sprite in this project." },
    };

    /// <summary>
    /// A project is opened first, so that a failed load has something it could spoil. Both the list
    /// of targets and the serialized document must be the same afterwards.
    /// </summary>
    [Theory]
    [MemberData(nameof(Hostile))]
    public void File_that_is_no_project_says_why_and_leaves_the_open_one(string kind, string message)
    {
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(EverythingProject.File, scene.Context));
        // ToArray copies the list at this moment; comparing the live list with itself later would
        // prove nothing.
        var before = scene.Targets.targets.ToArray();
        string document = Sb3.Serialize(scene.Context).ToString();

        var (success, project) = scene.Await(ProjectLoader.LoadProject(Make(kind), scene.Context));

        Assert.False(success);
        Assert.Equal(message, project.errorMsg);
        Assert.Equal(before, scene.Targets.targets);
        Assert.Equal(document, Sb3.Serialize(scene.Context).ToString());

        // The message has to follow the language. The pattern demands at least one character and
        // no small Latin letter, so an English text left untranslated fails.
        scene.Context.currentLanguage = LocaleLanguage.zh;
        Assert.Matches("^[^a-z]+$", scene.Await(ProjectLoader.LoadProject(Make(kind), scene.Context)).project.errorMsg);
    }

    [Fact]
    public void Archive_of_the_caller_opens_and_stays_open()
    {
        // This overload receives an archive that the caller owns, so the loader must not dispose
        // it; GetEntry on a disposed archive throws.
        using var scene = new TestScene();
        using var archive = new ZipArchive(new MemoryStream(EverythingProject.File));

        Assert.True(scene.Await(ProjectLoader.LoadProject(archive, scene.Context)).success);
        Assert.NotNull(scene["Dog"]);
        Assert.NotNull(archive.GetEntry("project.json")); // throws once it is closed
    }

    /// <summary>Each row changes the project with everything and names one thing of what is saved again.</summary>
    [Theory]
    [InlineData("- meta; - monitors", "extensions", """["robot","pen"]""")]
    [InlineData("- targets[0]", "targets[0].name", "\"Stage\"")] // every project needs a stage
    [InlineData("- targets[0].costumes", "targets[0].costumes", "[]")]
    [InlineData("- targets[1].name", "targets[1].name", "\"Dog\"")]
    [InlineData("targets[1].name = \"Dog\"", "targets[2].name", "\"Dog2\"")]
    [InlineData("targets[1].isStage = true", "targets[1].isStage", "false")]
    [InlineData("targets[1].layerOrder = -5", "targets[0].layerOrder", "0")]
    [InlineData("targets[1].variables.bad = 5", "targets[1].variables", """{"own":["score 分数",7]}""")]
    [InlineData("targets[1].x = 1e999", "targets[1].x", "0.0")]
    [InlineData("targets[1].size = -1e30", "targets[1].visible", "false")]
    [InlineData("targets[1].status = \"hide\"", "targets[1].status", "\"SHOW\"")]
    [InlineData("targets[0].currentCostume = 99999999999999999999", "targets[0].currentCostume", "0")]
    [InlineData("targets[0].currentCostume = 7", "targets[0].currentCostume", "1")]
    [InlineData("targets[0].ChessboardMode = \"7\"", "targets[0].ChessboardMode", "\"Normal\"")]
    [InlineData("targets[2].currentCostume = 0", "targets[2].currentCostume", "1")] // its picture is lost
    [InlineData("- targets[1].costumes[0].md5ext; - targets[1].costumes[0].dataFormat", "targets[1].costumes[0].dataFormat", "\"png\"")]
    [InlineData("- targets[1].sounds[0].md5ext", "targets[1].sounds[0].name", "\"beep\"")]
    [InlineData("targets[1].blocks.set.inputs.VALUE = [3,\"sum\"]", "targets[1].blocks.set.inputs.VALUE", """[2,"sum"]""")]
    [InlineData("targets[1].blocks.less.inputs.OPERAND1 = [1,[99,1]]", "targets[1].blocks.less.inputs",
        """{"OPERAND2":[3,[13,"items","l1"],[10,"50"]]}""")]
    [InlineData("targets[1].blocks.call.mutation.argumentids = \"[\"", "targets[1].blocks.call.mutation.proccode", "\"jump %s\"")]
    [InlineData("targets[1].comments.c1.blockId = \"gone\"", "targets[1].comments.c1.blockId", "\"hat\"")] // the block knows
    [InlineData("- targets[0].broadcasts", "targets[0].broadcasts", """{"m1":"go <&> \"go\""}""")] // a block names it
    [InlineData("targets[1].blocks.set.fields.VARIABLE = [\"odd id\",\"gone\"]", "targets[1].blocks.set.fields.VARIABLE",
        """["odd id","a&amp;b"]""")]
    [InlineData("targets[1].blocks.sin.fields.OPERATOR = \"cos\"", "targets[1].blocks.sin.fields.OPERATOR", """["cos"]""")]
    // the editor would show the empty id
    [InlineData("targets[1].blocks.sin.fields.OPERATOR = [\"sin\",\"\"]", "targets[1].blocks.sin.fields.OPERATOR", """["sin"]""")]
    [InlineData("monitors[1].spriteName = \"Gone\"", "monitors[1].opcode", "\"motion_xposition\"")]
    [InlineData("monitors[0].x = 240; monitors[0].dx = 0; monitors[0].dy = 0; meta.vm = \"1.1.6\"", "monitors[0].dx", "0.5")] // of 480
    [InlineData("monitors[0].x = 265; monitors[0].dx = 0; monitors[0].dy = 0; meta.vm = \"0.2.0\"", "monitors[0].dx", "0.5")] // of 530
    [InlineData("targets[1].name = \"Stage\"; targets[1].variables.mine = [\"mine\",3]; monitors[0].spriteName = \"Stage\"; "
        + "monitors[0].params.VARIABLE = \"mine\"", "monitors[0].params", """{"VARIABLE":"mine"}""")]
    [InlineData("targets[1].sounds[0].assetId = \"../x\"; targets[1].sounds[0].md5ext = \"../x.wav\"",
        "targets[1].sounds[0].name", "\"beep\"")]
    public void Broken_part_costs_only_itself(string edits, string path, string expected)
    {
        // The edits are applied in order, separated by "; ", so no value may contain that
        // sequence. An edit that starts with "- " removes the token at its path; another one is
        // cut at its first " = ". For "targets[1].x = 1e999" the path is "targets[1].x" and the
        // text after the three characters of the separator is parsed as JSON.
        var document = EverythingProject.Document;
        foreach (string edit in edits.Split("; "))
        {
            if (edit.StartsWith("- ")) Remove(document.SelectToken(edit[2..])!);
            else Set(document, edit[..edit.IndexOf(" = ")], JsonExtension.Parse(edit[(edit.IndexOf(" = ") + 3)..]));
        }
        using var scene = new TestScene();
        // All three asset files are packed, so that whatever is missing in the result comes from
        // the edit and not from an absent file. The load has to succeed in every row.
        Assert.True(scene.Await(ProjectLoader.LoadProject(ZipWithAssets(document), scene.Context)).success);
        var saved = DocumentOf(scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null)));
        // The comparison is on compact JSON text, which is why expected strings carry their
        // quotes. A path that is not in the saved document gives null and fails.
        Assert.Equal(expected, saved.SelectToken(path)?.ToString(Formatting.None));
    }

    /// <summary>
    /// The words are the statuses of sprite0, sprite1 and so on. With "HIDE SHOW" a pupil gets
    /// sprite1, the first one not hidden, while a teacher gets sprite0. If no sprite qualifies, or
    /// there is none, the stage is chosen.
    /// </summary>
    [Theory]
    [InlineData("HIDE SHOW", false, "sprite1")]
    [InlineData("HIDE HIDE", false, "Stage")]
    [InlineData("HIDE SHOW", true, "sprite0")]
    [InlineData("", false, "Stage")]
    public void First_sprite_that_may_be_edited_is_chosen(string sprites, bool isTeacher, string chosen)
    {
        // Without RemoveEmptyEntries the empty string would split into one empty status and make a
        // sprite, and the row for a stage alone would test something else.
        var targets = sprites.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select((status, i) => new JObject { ["name"] = $"sprite{i}", ["status"] = status });
        using var scene = new TestScene();
        // Set before the load, because the current target is chosen while the project opens.
        scene.Context.isTeacherMode = isTeacher;
        scene.Await(
            ProjectLoader.LoadProject(
            Zip(new JObject { ["targets"] = new JArray(targets.Prepend(new JObject { ["isStage"] = true, ["name"] = "Stage" })) }),
            scene.Context));
        Assert.Equal(chosen, scene.Targets.CurrentTarget!.GetName());
    }

    [Fact]
    public void Picture_under_a_wrong_name_is_kept_and_takes_no_place_of_another()
    {
        using var scene = new TestScene();
        // The name is the hash of the PNG, yet the entry holds the SVG. The format must then be
        // taken from the content, and saving must file the drawing under its own hash.
        string name = NameOf(PngFile, "png");
        scene.Await(ProjectLoader.LoadProject(Zip(EverythingProject.Document, (name, SvgFile)), scene.Context));
        Assert.Equal("svg", scene["Cat"].getCurrentCostume().dataFormat);
        byte[] saved = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
        Assert.Equal(SvgFile, Read(saved, NameOf(SvgFile, "svg")));

        // The same scene now opens the proper file, where that name belongs to the real PNG. A
        // width of 40 is that of PngFile; the SVG is 20 wide, so a store that had kept the wrong
        // content under this name would be noticed.
        scene.Await(ProjectLoader.LoadProject(EverythingProject.File, scene.Context));
        Assert.Equal(40, scene["Cat"].getCostumeTexture()!.Width);
    }

    [Fact]
    public void Drawing_that_the_last_project_had_too_shows_on_a_large_stage()
    {
        byte[] file = new GameFile("garden").Build();
        using var scene = new TestScene();
        // The second pass opens the same file in the same scene, so the drawing is already known
        // from the first one when it is asked for.
        for (int i = 0; i < 2; i++) scene.Await(ProjectLoader.LoadProject(file, scene.Context));
        using var large = SKBitmap.FromImage(scene.Targets.Stage!.getCostumeTexture()!.ImageAt(2));
        // An alpha of 255 means that something opaque was drawn at this point; a blank picture
        // would give 0.
        Assert.Equal(255, large.GetPixel(480, 360).Alpha);
    }

    [Theory]
    [InlineData("gif", "R0lGODlhAQABAIAAAP8AAP///yH5BAAAAAAALAAAAAABAAEAAAICRAEAOw==")]
    [InlineData("heic", "AAAAGGZ0eXBoZWlj")] // nothing here can show it
    public void Picture_of_any_kind_stays_in_the_project(string extension, string base64)
    {
        byte[] picture = Convert.FromBase64String(base64);
        string name = NameOf(picture, extension);
        var document = EverythingProject.Document;
        // One record replaces the costumes of the sprite, so the picture under test is the one it
        // shows. The record names the file by hash and extension, just as it is packed.
        document["targets"]![1]!["costumes"] = new JArray(new JObject { ["md5ext"] = name, ["dataFormat"] = extension });
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(Zip(document, (name, picture)), scene.Context));
        // Pixels are checked for the gif alone. For both kinds the saved bytes must equal the
        // given ones, so a picture may not be encoded anew on its way through, even if it cannot
        // be shown.
        if (extension == "gif") Assert.Equal(new Rgba(255, 0, 0), scene["Cat"].getCostumeTexture()![0, 0]);
        Assert.Equal(picture, Read(scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null)), name));
    }

    [Theory]
    [InlineData("right", 1)]
    [InlineData("missing", 0)]
    public void File_that_a_project_lacks_comes_from_the_web_store_and_is_saved_with_it(string store, int sounds)
    {
        using var host = new StorageTests.Store(store);
        using var scene = new TestScene(host.Host);
        // Only the document is packed. What its records name has to come from the store at the
        // address given to the scene.
        scene.Await(ProjectLoader.LoadProject(Zip(EverythingProject.Document), scene.Context));
        Assert.Equal(sounds, scene["Cat"].SoundCount);
        byte[] saved = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
        // Counts the entries under the hash name of the sound: one if the store had it, none if
        // not. The record itself has to survive in both cases.
        Assert.Equal(sounds, NamesIn(saved).Count(name => name == NameOf(WavFile, "wav")));
        // What was not found now may be found another time.
        Assert.Equal("beep", DocumentOf(saved).SelectToken("targets[1].sounds[0].name"));
    }

    /// <summary>
    /// Json.NET does not let the value of a property be taken out alone, so for such a token the
    /// whole property goes. An array item such as "targets[0]" goes by itself, and the items after
    /// it move up, which changes the indexes that later edits see.
    /// </summary>
    private static void Remove(JToken token) => (token.Parent is JProperty property ? property : token).Remove();

    /// <summary>
    /// Splits at the last dot: "targets[1].variables.bad" becomes the parent "targets[1].variables"
    /// and the key "bad". The parent must exist, while the key is added or overwritten. The last
    /// part has to be a plain key, not an index.
    /// </summary>
    private static void Set(JObject document, string path, JToken value) =>
        document.SelectToken(path[..path.LastIndexOf('.')])![path[(path.LastIndexOf('.') + 1)..]] = value;

    private static byte[] Make(string kind)
    {
        byte[] whole = EverythingProject.File, text = Encoding.UTF8.GetBytes("Hello");
        // "cut" keeps the first half, which loses the directory that a zip has at its end. "bomb"
        // packs 140,000,000 zero bytes, which shrink to a small file, so a limit has to look at
        // the unpacked size. "deep document" opens 100,000 lists, which a reader that recurses
        // without a limit would not survive.
        return kind switch
        {
            "text" => text,
            "nothing" => [],
            "picture" => PngFile,
            "zip without document" => Zip(("readme.txt", text)),
            "document in a folder" => Zip(("project/project.json", Encoding.UTF8.GetBytes("{}"))),
            "cut" => whole[..(whole.Length / 2)],
            "cut document" => Zip(("project.json", Encoding.UTF8.GetBytes("{\"targets\": [{\"name\":"))),
            "list as document" => Zip(new JArray()),
            "deep document" => Zip(("project.json", Encoding.UTF8.GetBytes(new string('[', 100_000)))),
            "damaged document" => Damage(whole),
            "bomb" => Zip(("project.json", new byte[140_000_000])),
            "no targets" => Zip(new JObject { ["targets"] = new JArray() }),
            _ => throw new ArgumentOutOfRangeException(nameof(kind)),
        };
    }

    /// <summary>Other bytes in the middle of the packed document.</summary>
    private static byte[] Damage(byte[] file)
    {
        // Overwrites bytes 100 to 299 in the given array itself and leaves the directory at the
        // end of the zip readable. The file must have at least 300 bytes, or the span cannot be
        // made.
        file.AsSpan(100, 200).Fill(0x55);
        return file;
    }
}
