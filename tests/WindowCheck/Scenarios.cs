/*
 * Holds the scenarios that Program runs by name, and the gestures with blocks that Road uses too.
 * A scenario starts the program through its Visit, acts on it with mouse and keys, and passes by
 * returning; a wait in vain or a failed check throws a CheckException. Blocks are known by the
 * words they begin with and are looked for either in the palette or among the scripts. Snap finds
 * the hat with Script and leaves the dragging to Pull.
 */
using System.IO.Compression;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace WindowCheck;

/// <summary>What must work in a real window, by mouse and keys alone.</summary>
internal static class Scenarios
{
    /// <summary>
    /// The name is what the command line selects by, and it also names the files in the result
    /// folder.
    /// </summary>
    public static readonly (string Name, Action<Visit> Run)[] All =
    [
        ("script", BuildRunSaveReopenAndPlay),
        ("paint", PaintAStroke),
        ("lessons", Road.Walk),
        ("app", UseTheApp),
    ];

    private static void BuildRunSaveReopenAndPlay(Visit visit)
    {
        // Only the turn is added below. That "go to" follows it shows that the block went in
        // between the hat and what already hung there.
        const string script = "when start clicked turn 15 degrees go to";
        RunningProgram program = visit.Start();
        program.Click(program.Named("Create"));
        Snap(program, "turn 15 degrees", below: "when start clicked");
        Script(program, script);
        ClickStart(program);
        // 105 is 90 and the 15 degrees of one turn.
        program.Find("the turned sprite", control => control is { Name: "DirField", Words: "105" });
        Save(program);

        // A new start with the saved file must show the same script, which tests saving and
        // loading together.
        program = visit.Start(visit.SavedFile);
        Script(program, script);

        program = visit.Start("--play", visit.SavedFile);
        ClickStart(program);
        program.Saying("Stop");
        HashSet<string> pictures = [];
        // Add is false for a picture seen before, so this holds at the sixth different one. A
        // screen that stands still never gets there.
        program.WaitFor("the sprite to walk", _ => pictures.Add(RunningProgram.PictureDigest()) && pictures.Count > 5);
    }

    private static void PaintAStroke(Visit visit)
    {
        RunningProgram program = visit.Start();
        program.Click(program.Named("Create"));
        program.Click(program.Named("SettingBtn"));
        program.Click(program.Saying("Paint"));
        const int brush = 2;
        // The tool is chosen by its place, row by row and from the left; index 2 is the third.
        // While there are fewer, the choice is null and the search goes on.
        program.Click(program.Find("the brush", screen => screen.All().Where(control => control.Type == "PaintToolItem")
            .OrderBy(tool => (tool.Place.Y, tool.Place.X)).ElementAtOrDefault(brush)));
        Control canvas = program.Named("Canvas");
        // A stroke from a quarter of the size before the centre to a quarter behind it: on a
        // canvas of 400 by 300, from 100 left and 75 above to 100 right and 75 below.
        program.Drag(canvas.Centre - canvas.Size / 4, canvas.Centre + canvas.Size / 4);
        program.Click(program.Named("CloseBtn"));
        // Both closing buttons have the same name, so the second click must wait until the editor
        // with the first one is gone.
        program.WaitFor("the paint editor to close", screen => !screen.Words.Contains("Convert to Bitmap"));
        program.Click(program.Named("CloseBtn"));
        Save(program);

        using ZipArchive project = ZipFile.OpenRead(visit.SavedFile);
        string Read(string name) => new StreamReader(project.GetEntry(name)!.Open()).ReadToEnd();
        // The last costume in the order of the document is the one examined. Its md5ext names the
        // entry with the picture, where a drawn stroke appears as an SVG path.
        JToken costume = JObject.Parse(Read("project.json")).SelectTokens("targets[*].costumes[*]").Last();
        bool hasStroke = (string?)costume["name"] == "costume1" && Read((string)costume["md5ext"]!).Contains("<path");
        if (!hasStroke) throw new CheckException("The stroke is not in the saved project.");
    }

    private static void UseTheApp(Visit visit)
    {
        RunningProgram program = visit.Start("--app");
        // The space after the 1 keeps out lessons such as 10.
        Control lesson = program.Find("the first lesson", control => control.Name == "Lesson" && control.Words.StartsWith("1 "));
        program.Click(lesson.All().First(control => control.Name == "open"));
        SolveTheFirstLesson(program);
    }

    private static void SolveTheFirstLesson(RunningProgram program)
    {
        for (int step = 0; step < 3; step++)
        {
            // Waits until the level with its hat is on the screen, before the palette is looked
            // at.
            Script(program, "when the level starts");
            if (InPalette(program.Screen(), "") == null) program.Click(program.Saying("Motion"));
            Snap(program, "", below: "when the level starts");
        }

        ClickStart(program);
        program.WaitFor("praise", screen => screen.Words.Contains("Well done"));
    }

    /// <summary>Pulls the first block of the palette that begins with these words under a hat.</summary>
    private static void Snap(RunningProgram program, string words, string below)
    {
        Control hat = Script(program, below).All().First(control => control.Name == "UpBar");
        Pull(program, words, hat.Place + new Vector2(0, hat.Size.Y));
    }

    /// <summary>Pulls the first block of the palette that begins with these words to a place for its top left corner.</summary>
    public static void Pull(RunningProgram program, string words, Vector2 place)
    {
        Control offered = program.Find($"\"{words}\" in the palette", screen => InPalette(screen, words));
        // The same grip is added to the start and the goal, so the block's corner and not the
        // pointer lands on the place. For a block 40 high and the place (300, 140), the button is
        // released at (305, 160).
        var grip = new Vector2(5, offered.Size.Y / 2);
        program.Drag(offered.Place + grip, offered.Place + grip + new Vector2(40, 0), place + grip);
    }

    /// <summary>
    /// Looks once at the given screen and returns null if no such block is within reach; waiting is
    /// left to the caller.
    /// </summary>
    public static Control? InPalette(Control screen, string words) => BlocksIn(screen, "FlyoutRoot")
        .FirstOrDefault(block => block.IsReachable && block.Says(words));

    /// <summary>
    /// Waits for the script. A block's words include those of everything inside it, so a long
    /// beginning also checks what follows the first block.
    /// </summary>
    public static Control Script(RunningProgram program, string words) => program.Find(
        $"the script \"{words}\"", screen => BlocksIn(screen, "block-layer").FirstOrDefault(block => block.Says(words)));

    /// <summary>
    /// Blocks inside other blocks are listed too, each after the one that holds it.
    /// </summary>
    private static IEnumerable<Control> BlocksIn(Control screen, string name) =>
        screen.All().Where(control => control.Name == name).SelectMany(area => area.All())
            .Where(control => control.Type is "BlockView" or "BlockViewAsFieldType");

    public static void ClickStart(RunningProgram program) =>
        program.Click(program.Find("the start button", control => control.Type == "StageStartBtnView"));

    private static void Save(RunningProgram program)
    {
        program.Click(program.Named("LocalSaveBtn"));
        // Return may be pressed only once the dialog is there and at rest.
        program.Named("OkBtn");
        program.Press("Return");
        // The scenarios read or reopen the file next, so this waits for the program's message
        // first.
        program.WaitFor("the word that it is saved", screen => screen.All().Any(control => control.Type == "Toast"));
    }
}
