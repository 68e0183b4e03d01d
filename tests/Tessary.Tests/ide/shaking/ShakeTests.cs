/*
 * Lets a RandomUser loose on the editor or the lessons and fails on any unexpected error, on a
 * screen that can't be left and on a project that can't be saved and read back. The main loop
 * opens a fresh session at intervals with ReturnToStartPage and Enter, calls Take for each act and
 * tries a save now and then. Take keeps the latest acts, and Check puts them into the failure
 * message with a picture of the screen.
 */
using System.Diagnostics;
using System.Runtime;
using Engine;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Games;
using Tessary.Tests.Lessons;
using Toolkit;
using Xunit.Abstractions;

namespace Tessary.Tests.Ide;

/// <summary>
/// Random use of the whole program. TESSARY_SHAKE_MINUTES makes each run last that long, TESSARY_SHAKE_SEED makes it another one.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class ShakeTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// A run of the usual 200 steps has a single session and four saves; new sessions at step 1500
    /// and beyond come only in longer runs.
    /// </summary>
    private const int UsualSteps = 200, SavingEvery = 50, NewSessionEvery = 1500, DrawingEvery = 11;

    /// <summary>Grid blocks report wrong arguments as errors.</summary>
    private static readonly string[] ScriptMistakes = ["Check index with", "Set stage mode"];

    private readonly TempFolder _folder = new();
    /// <summary>
    /// Descriptions of the last ten acts at most, for the message of a failure.
    /// </summary>
    private readonly Queue<string> _latest = [];

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("editor")]
    [InlineData("lessons")]
    public void Nothing_fails_and_the_work_can_be_saved_whatever_is_done(string skin)
    {
        var duration = TimeSpan.FromMinutes(Setting("TESSARY_SHAKE_MINUTES", 0));
        // The same seed is used unless another is set, so runs repeat the same random choices.
        var random = new Random(Setting("TESSARY_SHAKE_SEED", 1));
        string[] files = MakeFiles();
        using var program = new TestProgram();
        program.Loop.HasChanged = () => program.Loop.FrameNumber % DrawingEvery == 0; // drawing would take most of the time
        var user = new RandomUser(program, random, files);
        var clock = Stopwatch.StartNew();
        int step = 0;
        // Both limits must be passed: with 0 minutes the run ends after 200 steps, with more it
        // ends when the time is up.
        for (; step < UsualSteps || clock.Elapsed < duration; step++)
        {
            // Holds for step 0 as well, which is how the first session is opened.
            if (step % NewSessionEvery == 0)
            {
                ReturnToStartPage(program, user, step);
                Enter(program, skin, random);
            }

            Take(program, user, step);
            // Falls on steps 49, 99 and so on, and is passed over while no project is open.
            if (step % SavingEvery == SavingEvery - 1 && program.IsOpen) AssertCanBeSaved(program);
        }

        // The run must also end with a way out of whatever the last acts left open.
        ReturnToStartPage(program, user, step);
        output.WriteLine(string.Join(", ", user.Controls.Visits.OrderByDescending(visit => visit.Value)));
    }

    /// <summary>
    /// A variable that is unset or isn't a whole number gives the usual value.
    /// </summary>
    private static int Setting(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int set) ? set : usual;

    private string[] MakeFiles()
    {
        // The loop waits, because a test's clock stands still within a frame and would never cut a hidden sprite's loop short.
        const string loop = "flag forever { right(1) change(n, 1) wait(0.02) }";
        byte[] game = new GameFile("garden").Sprite("Fox", "fox", "hare").Sprite("Dog", "dog")
            .Scripts("Fox", loop, "define(jump %s, height) changey(arg(height))", "call(jump %s, 3)")
            .Build();
        // Besides good files there is a damaged one. An sb3 is a zip archive, whose directory
        // stands at its end, so cutting off 40 bytes makes it unreadable.
        Texture picture = Core.AssetLoad.LoadTexture2D("Icons/window")!;
        (string Name, byte[] Bytes)[] files =
        [
            ("game.sb3", game), ("damaged.sb3", game[..^40]), ("lesson.sb3", File.ReadAllBytes(SampleLesson.PathOf("2"))),
            ("picture.png", ImageCodec.EncodePng(picture)),
        ];
        foreach (var (name, bytes) in files) File.WriteAllBytes(_folder.PathOf(name), bytes);
        return [.. files.Select(file => _folder.PathOf(file.Name))];
    }

    private void Enter(TestProgram program, string skin, Random random)
    {
        IDELauncher launcher = program.Launcher;
        Action[] ways = skin == "editor"
            ? [launcher.OnEnterStudentMode, launcher.OnEnterTeacherMode]
            : [launcher.OnEnterChallengeStudentMode, launcher.OnEnterOverseaStudentMode, launcher.OnEnterChallengeTeacherMode];
        // Sorted, because the order of a directory listing isn't guaranteed and the seed should
        // lead to the same lesson each time.
        string[] lessons = [.. Directory.GetFiles(IDELauncher.SampleLessons, "*.sb3", SearchOption.AllDirectories).Order()];
        string original = skin == "editor" ? _folder.PathOf("game.sb3") : lessons[random.Next(lessons.Length)];
        // The session works on a copy, so nothing it saves can change the sample lessons or the
        // game that later sessions start from.
        launcher.Sb3Path = Path.Combine(Directory.CreateDirectory(_folder.PathOf("copies")).FullName, Path.GetFileName(original));
        File.Copy(original, launcher.Sb3Path, overwrite: true);
        program.Reopen(ways[random.Next(ways.Length)]);
    }

    /// <summary>Whatever was open, there has to be a way out of it.</summary>
    private void ReturnToStartPage(TestProgram program, RandomUser user, int step)
    {
        // The user goes on acting at random until the screen is free, since that is what must be
        // possible. After 3000 acts without success the test fails.
        for (int attempt = 0; !IsUncovered(program); attempt++)
        {
            Check(program, attempt < 3000, "Something stays over the screen.");
            Take(program, user, step);
        }

        program.Launcher.ShowStartPage();
        program.Until(() => program.StartPage != null);
        // Compaction happens at the next full blocking collection, which GetTotalMemory(true)
        // brings about, so the figures of different sessions can be compared to spot growth.
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        output.WriteLine($"step {step}: {GC.GetTotalMemory(true) >> 20} MB of objects, {Environment.WorkingSet >> 20} MB in all");
    }

    private static bool IsUncovered(TestProgram program)
    {
        if (program.StartPage != null) return true;
        if (!program.IsOpen) return false;
        // The stage's start button serves as a probe: if a pick at its centre reaches the button
        // or something inside it, nothing lies on top.
        VisualElement start = program.Context.uiManager.StageViewPanel!.StartBtn;
        VisualElement? reached = start.panel?.Pick(start.worldBound.center);
        return reached != null && (reached == start || start.Contains(reached));
    }

    private void Take(TestProgram program, RandomUser user, int step)
    {
        // The act is carried out here, while the text is being put together.
        _latest.Enqueue($"{step}: {user.Act()}");
        if (_latest.Count > 10) _latest.Dequeue();
        // Waits for loading to end, but a cover with a dialog is accepted, because only a further
        // act can answer the dialog.
        program.Until(() => program.Root.Q<MiniLoading>() == null && (program.Cover == null || program.Dialog != null), frames: 0);
        // Errors that begin with one of the known script mistakes are dropped; any other fails the
        // run.
        string[] errors = [.. program.TakeErrors().Where(error => !ScriptMistakes.Any(error.StartsWith))];
        Check(program, errors.Length == 0, string.Join('\n', errors.Take(2)));
    }

    private void AssertCanBeSaved(TestProgram program)
    {
        string file = _folder.PathOf("saved.sb3");
        Task saving = ProjectSaver.SaveProjectSb3(program.Context, file);
        program.Until(() => saving.IsCompleted);
        Check(program, saving.IsCompletedSuccessfully, $"Saving failed: {saving.Exception}");
        // Reading the file back is the real proof, since a save can complete and still leave a
        // file that won't open. A null result means that no fault was found.
        var opening = ProjectLoader.FindFault(file);
        program.Until(() => opening.IsCompleted);
        Check(program, opening.Result == null, $"The saved file can't be opened: {opening.Result}");
    }

    private void Check(TestProgram program, bool isSound, string fault)
    {
        if (isSound) return;
        // Stored outside the test's folder, which is deleted at the end, but under that folder's
        // name, so runs don't overwrite each other's pictures.
        string picture = Path.Combine(Path.GetTempPath(), Path.GetFileName(_folder.FullName) + ".png");
        // Only every eleventh frame is drawn, so this many steps are sure to include one that
        // shows the present state.
        program.Step(DrawingEvery);
        program.Save(picture);
        program.TakeErrors();
        Assert.Fail($"{fault}\nThe screen: {picture}\nThe last steps:\n{string.Join('\n', _latest)}");
    }
}
