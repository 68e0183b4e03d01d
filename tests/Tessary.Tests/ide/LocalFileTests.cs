/*
 * Runs the program on its own and follows a project through saving, opening, replacing, leaving
 * and failing. xUnit builds a new object for each case, so each has its own temporary folder with
 * a fresh Dog.sb3, which Dispose takes away. The system's file dialog is played by the test
 * desktop: ChosenFile is its answer and has to be set before the click that asks for it.
 * SaveSlowly holds a save back until the test lets it go, and Leave turns a word from the test
 * data into one way out of the project. Use does the same for the steps in the program's own file
 * dialog.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Games;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Tests.Ide;

/// <summary>The program without a host: start page, top bar, and files on this computer.</summary>
[Collection(EditorCollection.Name)]
public sealed class LocalFileTests : IDisposable
{
    private const string Words = "a name that goes on and on and on and on and on and on and ";
    /// <summary>
    /// Nearly 300 characters, more than the 255 that common file systems allow for one name.
    /// </summary>
    private const string TooLongName = Words + Words + Words + Words + Words;

    private readonly TempFolder _folder = new();

    /// <summary>
    /// The dog moves for as long as its script runs, so its X tells a running project from a paused
    /// one.
    /// </summary>
    public LocalFileTests() =>
        File.WriteAllBytes(
            PathOf("Dog.sb3"), new GameFile("garden").Sprite("Dog", "dog").Scripts("Dog", "flag forever { changex(1) }").Build());

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Work_is_saved_and_found_again_and_a_new_project_gets_another_name()
    {
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        // Points the program at the temporary folder, where its suggestions for new projects are
        // then expected.
        program.Scenes.Find<UserSettings>()!.ProjectFolder = _folder.FullName;
        program.Reopen(() => program.Click("Create"));
        program["Tess"].setXY(33, 0, force: true);
        Assert.True(program.Context.uiManager.Sb3Changed);
        Assert.Equal("Your work is not saved yet.", program.Loop.Window.ReasonToStay?.Invoke());
        // Given without an extension; the file is found further down as "My project.sb3".
        program.SaveWork(PathOf("My project"));
        Assert.Equal(("Successfully saved", false), (program.Message, program.Context.uiManager.Sb3Changed));
        program.Until(() => program.Loop.Window.ReasonToStay?.Invoke() is null);

        program.GoBack();
        program.Reopen(() => program.Click("Create"));
        // Null plays a dialog that is cancelled. Only the suggested path matters here, and nothing
        // is written.
        program.Desktop.ChosenFile = null;
        program.Click(program.Bar.LocalSaveBtn);
        // "My project.sb3" exists by now, so the new project has to be offered the next free name.
        Assert.Equal(PathOf("My project 2.sb3"), program.Desktop.Suggestion);

        program.Desktop.ChosenFile = PathOf("My project.sb3");
        program.Reopen(() => program.Click(program.Bar.LocalLoadBtn));
        Assert.Equal(33, program["Tess"].X);
        program.Click(program.Bar.LocalSaveBtn);
        // A project that was opened from a file is offered that same file, without a number.
        Assert.Equal(PathOf("My project.sb3"), program.Desktop.Suggestion);
    }

    /// <summary>
    /// In the first row the system's dialog does not ask at all. In the second it does, but it was
    /// given "Dog", a name that is free, and the program adds the extension afterwards. So the
    /// program has to ask in both.
    /// </summary>
    [Theory]
    [InlineData("Dog.sb3", false)]
    [InlineData("Dog", true)] // the system's dialog has not seen the name with its extension
    public void File_is_replaced_only_after_a_question(string name, bool dialogAsks)
    {
        using var program = new TestProgram();
        program.Desktop.AsksAboutReplacing = dialogAsks;
        byte[] before = File.ReadAllBytes(PathOf("Dog.sb3"));
        program.SaveWork(PathOf(name));
        Assert.Equal("\"Dog.sb3\" is already there. Replace it?", program.Message);
        program.Input.TapKey(Key.Escape);
        program.Step(3);
        Assert.Null(program.Dialog);
        Assert.Equal(before, File.ReadAllBytes(PathOf("Dog.sb3")));

        program.SaveWork(PathOf(name));
        program.Input.TapKey(Key.Return);
        program.Until(() => program.Message == "Successfully saved");
        Assert.NotEqual(before, File.ReadAllBytes(PathOf("Dog.sb3")));

        program.SaveWork(PathOf(name)); // now it is the project's own
        Assert.Equal("Successfully saved", program.Message);

        // The file no longer holds what this project wrote, so having saved there before must not
        // be enough to replace it.
        File.WriteAllBytes(PathOf("Dog.sb3"), before); // from another window
        program.SaveWork(PathOf(name));
        Assert.Equal("\"Dog.sb3\" is already there. Replace it?", program.Message);
    }

    [Fact]
    public void Question_that_the_systems_dialog_has_asked_is_not_repeated()
    {
        using var program = new TestProgram();
        // The counterpart to "Dog" above: here the dialog saw the full name and has asked already.
        program.Desktop.AsksAboutReplacing = true;
        program.SaveWork(PathOf("Dog.sb3"));
        program.Until(() => program.Message != null);
        Assert.Equal("Successfully saved", program.Message);
    }

    /// <summary>
    /// Three kinds of failure: a path that treats a file as a folder, a name that is too long, and
    /// a file that is read-only.
    /// </summary>
    [Theory]
    [InlineData("Dog.sb3/inside", "The file could not be written.")]
    [InlineData(TooLongName, "The file could not be written.")]
    [InlineData("Dog", "You are not allowed to write there.")]
    public void Save_that_fails_says_why_and_the_work_stays_unsaved(string name, string reason)
    {
        new FileInfo(PathOf("Dog.sb3")).IsReadOnly = true;
        using var program = new TestProgram();
        program["Tess"].setXY(33, 0, force: true);
        program.SaveWork(PathOf(name));
        // Only the row with the existing file brings up the question with two buttons. The others
        // go straight to the failure, whose message must not be clicked away here.
        if (program.Dialog is { CancelBtn: not null } replace) program.Click(replace.ConfirmBtn!);
        program.Until(() => program.Message != null);
        Assert.StartsWith("Save failed\n" + reason, program.Message);
        Assert.True(program.Context.uiManager.Sb3Changed);
        // Some systems refuse to delete a file that is read-only, and Dispose has to clear the
        // folder.
        new FileInfo(PathOf("Dog.sb3")).IsReadOnly = false;
    }

    [Fact]
    public void Edit_while_the_file_is_written_stays_unsaved()
    {
        using var program = new TestProgram();
        program.Desktop.ChosenFile = PathOf("new.sb3");
        program.Bar.Save();
        // Save has returned but the file is not finished. The move comes too late for it, so the
        // work counts as changed although the save succeeds.
        program["Tess"].setXY(33, 0, force: true);
        program.Until(() => program.Message != null && program.Context.uiManager.Saving is null);
        Assert.Equal(("Successfully saved", true), (program.Message, program.Context.uiManager.Sb3Changed));
    }

    [Theory]
    [InlineData("close", false)]
    [InlineData("close with the stage filling the window", false)]
    [InlineData("back", false)]
    [InlineData("open", false)]
    [InlineData("drop", true)]
    [InlineData("start over", false)]
    [InlineData("start over", true)]
    public void Unsaved_work_is_asked_about_and_cancel_leaves_all_as_it_was(string way, bool isPaused)
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        Context scene = program.Context;
        program.Desktop.ChosenFile = PathOf("Dog.sb3");
        // Nothing else is edited here, so it is the run that makes the work count as changed.
        program.Flag();
        if (isPaused) program.Bar.ClickPauseBtn();
        if (way.EndsWith("window")) program.Click("ScaleBtn");
        Leave(program, way);
        program.Step(3);
        program.Input.TapKey(Key.Return); // no answer to this question
        program.Step(3);
        Assert.Matches("not saved|overwritten", program.Message);
        Assert.True(program.Dialog!.ConfirmBtn!.ClassListContains("quiet")); // the safe answer stands out
        // Leave minimises the window before it closes it, and a question in a minimised window
        // would not be seen.
        Assert.False(program.Loop.Window.IsMinimised);
        program.Click(program.Dialog!.CancelBtn!);
        // Taken after the cancel and compared 20 steps later: the dog must have moved on if it was
        // running, and must stand still if it was paused.
        double x = program["Dog"].X;
        program.Step(20);
        Assert.Same(scene, program.Context);
        Assert.Equal((true, isPaused), (scene.uiManager.Sb3Changed, program["Dog"].X == x));
    }

    /// <summary>
    /// Without a further script the run is over at once and its clone stays, which makes two dogs.
    /// With wait(60) the script is still running when the save comes, and only the first dog is
    /// left.
    /// </summary>
    [Theory]
    [InlineData("", 2)]
    [InlineData("wait(60)", 1)] // whose script would have changed them
    public void Saving_leaves_the_clones_of_a_run_that_has_ended(string script, int dogs)
    {
        const string clone = "flag clone(_myself_) ";
        File.WriteAllBytes(PathOf("Dog.sb3"), new GameFile("garden").Sprite("Dog", "dog").Scripts("Dog", clone + script).Build());
        using var program = new TestProgram(PathOf("Dog.sb3"));
        program.Flag();
        program.Step(5);
        program.SaveWork(PathOf("picture.sb3"));
        Assert.Equal(("Successfully saved", dogs), (program.Message, program["Dog"].Sprite!.clones.Count));
    }

    [Fact]
    public void Pause_button_offers_what_it_does()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        Assert.Equal("Pause", Caption());
        program.Flag();
        program.Click(program.Bar.TestBtn);
        Assert.Equal("Continue", Caption());
        // The flag stops a paused run instead of going on with it, so the button has to offer a
        // pause again.
        program.Flag(); // stops
        Assert.Equal("Pause", Caption());

        string Caption() => program.Bar.TestBtn.Label.text;
    }

    /// <summary>A copy of an unchanged project counts as much as changed work.</summary>
    [Theory]
    [InlineData("close", "new.sb3", "")]
    [InlineData("open", "new.sb3", "")]
    [InlineData("drop", "new.sb3", "")]
    [InlineData("next lesson", "new.sb3", "")]
    [InlineData("back", "new.sb3", "Are you sure you want to quit")]
    [InlineData("quit", "new.sb3", "Quit the program")]
    [InlineData("start over", "new.sb3", "Are you sure you want to redo")]
    [InlineData("close", "Dog.sb3/inside.sb3", "Save failed\nThe file could not be written.")]
    public void Whoever_leaves_waits_for_the_save(string way, string file, string then)
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        Context scene = program.Context;
        var slowDisk = SaveSlowly(program, file);
        // Changed only now, because SaveSlowly has used it for the save; "open" needs it to name
        // the file to open.
        program.Desktop.ChosenFile = PathOf("Dog.sb3");
        Leave(program, way);
        program.Step(60);
        // Whichever way was taken, the program has to say that it waits and must not have ended.
        Assert.Equal(("Your work is still being saved ...", false), (program.Message, program.Loop.IsEnding));

        slowDisk.SetResult(true);
        program.Until(() => scene.uiManager.Saving is null);
        // Leaving can end in three ways: with a question, with the end of the program, or with
        // another scene that is open.
        program.Until(() => program.Dialog is not null || program.Loop.IsEnding || (program.IsOpen && program.Context != scene));
        Assert.StartsWith(then, program.Dialog?.MessageText.text ?? "");
        // Needed beside the line above, since any text starts with an empty one: only this shows
        // that no question came up where none is expected.
        Assert.Equal(then.Length == 0, program.Dialog is null);
        Assert.Equal(file == "new.sb3", File.Exists(PathOf(file)));
    }

    [Fact]
    public void Slow_save_says_so_and_the_next_one_that_it_waits()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        var slowDisk = SaveSlowly(program, "new.sb3");
        // The two waits put the message between 0.5 and 1.1 seconds after the save began, so that
        // a quick save doesn't flash it.
        program.Wait(0.5);
        Assert.Null(program.Message); // most saves are done by now
        program.Wait(0.6);
        Assert.Equal("Your work is still being saved ...", program.Message);
        program.Desktop.ChosenFile = PathOf("newer.sb3");
        // Starts a second save while the first is held back. It has to queue up and name a
        // different reason for the delay.
        program.Click(program.Bar.LocalSaveBtn);
        program.Wait(5);
        Assert.Equal("The save before this one isn't finished yet ...", program.Message);
        slowDisk.SetResult(true);
        program.Until(() => program.Context.uiManager.Saving is null);
        Assert.Equal(("Successfully saved", true), (program.Message, File.Exists(PathOf("newer.sb3"))));
    }

    [Fact]
    public void Whoever_wont_wait_for_the_save_is_asked_about_unsaved_work()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        var slowDisk = SaveSlowly(program, "new.sb3");
        program.Close();
        program.Step(3);
        program.Input.TapKey(Key.Escape); // stays
        program.Step(3);
        Assert.Equal((null, false), (program.Dialog, program.Loop.IsEnding));

        program.Close();
        program.Step(3);
        // The first answer gives up waiting, but the work is still unsaved, so a second question
        // has to be confirmed before the program ends.
        program.Click(program.Dialog!.ConfirmBtn!);
        Assert.Equal("The work is not saved, do you want to continue to exit?", program.Message);
        program.Click(program.Dialog!.ConfirmBtn!);
        Assert.True(program.Loop.IsEnding);
        // The turn that is held here is static. Left open, it would keep the saves of later tests
        // waiting.
        slowDisk.SetResult(true);
        program.Until(() => program.Context.uiManager.Saving is null);
    }

    [Fact]
    public void Closing_the_window_asks_also_over_another_question_which_can_still_be_answered_by_keys()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        program["Dog"].setXY(33, 0, force: true);
        program.Bar.ClickRedoBtn();
        program.Step(3);
        program.Close();
        program.Step(3);
        var questions = program.Root.QueryAll<ConfirmPanel>();
        Assert.Equal([true, false], questions.Select(question => question.resolvedStyle.backgroundColor.Alpha == 0)); // it darkens once

        // Counts the questions left after each Escape: one key press may answer only one of them.
        foreach (int left in (int[])[1, 0])
        {
            program.Input.TapKey(Key.Escape);
            program.Step(3);
            Assert.Equal(left, program.Root.QueryAll<ConfirmPanel>().Count());
        }

        program.Drop(PathOf("Dog.sb3"));
        program.Step(3);
        // Unlike the question about starting over, the one about opening must not remain below, so
        // a single panel is expected.
        program.Close(); // takes the place of the question about opening
        program.Step(3);
        program.Click(Assert.Single(program.Root.QueryAll<ConfirmPanel>()).ConfirmBtn!);
        Assert.True(program.Loop.IsEnding);
    }

    [Fact]
    public void Lesson_that_is_chosen_after_the_start_page_was_left_does_not_end_the_open_work()
    {
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        var dialog = new TaskCompletionSource<IReadOnlyList<string>?>();
        // Keeps the system's dialog open until the test answers it, after the start page has been
        // left.
        program.Desktop.OpenDialog = dialog.Task;
        program.Click("TryCourse");
        program.Reopen(() => program.Click("Create"));
        Context work = program.Context;

        // The answer comes to a page that is gone, and the project opened meanwhile must stay the
        // same one.
        dialog.SetResult([PathOf("Dog.sb3")]);
        program.Step(10);
        Assert.Same(work, program.Scenes.Find<IDE>()?.context);
    }

    [Fact]
    public void Language_survives_every_way_to_another_scene_and_is_no_change_of_the_work()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        foreach (var target in program.Targets.targets.ToArray())
            program.Targets.ChangeTarget(target.Sprite, false, true); // merely looking
        program.Click(program.Bar.LanguageBtn);
        program.Step(60);
        Assert.Equal(("保存到本地", false), (program.Bar.LocalSaveBtn.Label.text, program.Context.uiManager.Sb3Changed));
        // Starting over, dropping a file and going back each build a new scene, and each has to
        // take over the language.
        program.Reopen(program.Bar.RedoProcess);
        Assert.Equal(("Stage Dog", LocaleLanguage.zh), (program.Names, program.Context.currentLanguage)); // the same file again
        program.Reopen(() => program.Drop(PathOf("Dog.sb3")));
        Assert.Equal(LocaleLanguage.zh, program.Context.currentLanguage);
        program.GoBack();
        Assert.Equal("开始创作", program.Root.Q("Create")!.Q<Label>()!.text);
    }

    [Theory]
    [InlineData("Create", "BackBtn Logo LanguageButton LocalLoadBtn LocalSaveBtn")]
    [InlineData("Level", "BackBtn Logo LanguageButton Message LocalLoadBtn LocalSaveBtn WhiteListBtn QuitBtn")]
    public void Top_bar_has_the_buttons_of_its_entry(string entry, string buttons)
    {
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        program.Reopen(() => program.Click(entry));
        // Joins the left area and the right one in this order, so the expected text fixes the
        // order of the buttons as well.
        var shown = program.Bar.LeftArea.Children().Concat(program.Bar.RightArea.Children())
            .Where(element => element.resolvedStyle.display == Display.Flex);
        Assert.Equal(buttons, string.Join(' ', shown.Select(element => element.name)));
    }

    [Fact]
    public void Player_takes_the_whole_screen_and_gives_it_back()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"), enter: launcher => launcher.OnEnterPlayer());
        program.Click("ScaleBtn");
        Assert.True(program.Loop.Window.IsFullScreen);
        // Escape ends only the full screen. The program must remain a player and not turn into the
        // editor.
        program.Input.TapKey(Key.Escape);
        program.Step(3);
        Assert.Equal((false, false), (program.Loop.Window.IsFullScreen, program.Context.uiManager.IsEditing));
        program.Wait(1); // two clicks are no double click
        program.Click("ScaleBtn");
        Assert.True(program.Loop.Window.IsFullScreen);
    }

    [Fact]
    public void Scene_that_fails_to_start_says_so_and_leads_to_the_start_page()
    {
        using var program = new TestProgram();
        // Makes the next scene fail while it starts, with "No room." as the reason that the
        // message has to repeat.
        PlatformService.HostBridge = new UnreadyHost();
        program.Bar.RedoProcess();
        program.Until(() => program.Dialog != null);
        // The bridge is static, so it is taken away before the start page loads and before other
        // tests run.
        PlatformService.HostBridge = null;
        Assert.Equal("Sorry, the editor could not start.\nNo room.", program.Message);
        program.Click(program.Dialog!.ConfirmBtn!);
        program.Until(() => program.StartPage != null && program.Cover == null);
        // Takes the one error that this test causes on purpose and shows that there was no second.
        Assert.StartsWith("The scene could not start", Assert.Single(program.TakeErrors()));
    }

    /// <summary>Steps are keys, texts to type after "=", and rows to click after "#".</summary>
    [Theory]
    [InlineData(null, "Down Down Return", "Dog.sb3")]
    [InlineData(null, "Down Return Down Return", "More/Cat.sb3")]
    [InlineData(null, "#More #Cat.sb3 Return", "More/Cat.sb3")]
    [InlineData(null, "=nothing Return Escape", null)]
    [InlineData(null, "#More =.. Return =Dog Return", "Dog.sb3")]
    [InlineData("New.sb3", "Return", "New.sb3")]
    [InlineData("New.sb3", "=Mine #More Return", "More/Mine")]
    [InlineData("New.sb3", "=Nowhere/Mine Return Escape", null)]
    public async Task Own_file_dialog_chooses(string? newName, string steps, string? chosen)
    {
        Directory.CreateDirectory(PathOf("More"));
        File.WriteAllText(PathOf("More/Cat.sb3"), "");
        // By name this file would come first, but the steps expect one Down to reach "More" and
        // two to reach "Dog.sb3". The filter therefore has to leave it out.
        File.WriteAllText(PathOf("A letter.txt"), "");
        var dialog = Use(newName, steps);
        // Checked before the await, so that a dialog left without an answer fails the test and
        // does not hang it.
        Assert.True(dialog.Answer.IsCompleted);
        Assert.Equal(chosen is null ? null : Path.GetFullPath(PathOf(chosen)), await dialog.Answer);
    }

    [Fact]
    public async Task Work_can_be_saved_though_the_systems_dialog_is_lost()
    {
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        // The system's dialog given here does not answer, so the wrapper has to notice further use
        // of the program and offer its own dialog instead.
        var dialogs = new FallbackFileDialogs(new LostDialogs(), program.Scenes.Find<UIDocumentInstance>()!);
        var choice = dialogs.Save([new FileFilter("Projects", "sb3")], PathOf("New.sb3"));
        program.Step(3);
        program.Click("Create");
        Assert.Equal("Choose the file in the other window.", program.Message);
        program.Click(program.Dialog!.ConfirmBtn!);
        program.Until(() => program.Root.Q<FileDialogView>() is not null);
        // Accepts the suggested name as it stands, so the path that was handed in has to come
        // back.
        program.Input.TapKey(Key.Return);
        program.Until(() => choice.IsCompleted);
        Assert.Equal(PathOf("New.sb3"), (await choice).Path);
    }

    private FileDialogView Use(string? newName, string steps)
    {
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        var dialog = new FileDialogView([new FileFilter("Projects", "sb3")], _folder.FullName, newName);
        ConfirmUtil.AddOverAll(program.Root, dialog);
        // Steps are separated by spaces, so a text to type or a row to click can't contain one.
        foreach (string step in steps.Split(' '))
        {
            program.Wait(1); // two clicks are no double click
            if (step[0] == '=') program.Input.Type(step[1..]);
            else if (step[0] == '#') program.Click(dialog.QueryAll<Label>().First(label => label.text == step[1..]));
            else program.Input.TapKey(Enum.Parse<Key>(step));
        }
        program.Step(3);
        // Each list of steps has to end with the dialog closed, by a choice or by Escape.
        Assert.Null(program.Root.Q<FileDialogView>());
        return dialog;
    }

    /// <returns>Set its result to let the save go on.</returns>
    private TaskCompletionSource<bool> SaveSlowly(TestProgram program, string file)
    {
        var slowDisk = new TaskCompletionSource<bool>();
        // Takes the saver's turn with a task that ends only when the test sets its result. The
        // save clicked below then has to wait behind it.
        ProjectSaver.Turn.Run(() => slowDisk.Task).Forget();
        program.Desktop.ChosenFile = PathOf(file);
        program.Click(program.Bar.LocalSaveBtn);
        // Returns only once the save has begun, so that callers may change ChosenFile and leave at
        // once.
        program.Until(() => program.Context.uiManager.Saving is not null);
        return slowDisk;
    }

    private void Leave(TestProgram program, string way)
    {
        // Only the first word counts: "close with the stage filling the window" closes like
        // "close", and the rest is for the reader or the calling test. A word without a case here
        // does nothing.
        switch (way.Split(' ')[0])
        {
            case "close":
                ((OffscreenWindow)program.Loop.Window).IsMinimised = true;
                program.Close();
                break;
            case "back": program.Click(program.Bar.BackBtn); break;
            case "quit": program.Bar.ClickQuitBtn(); break;
            case "open": program.Click(program.Bar.LocalLoadBtn); break;
            case "drop": program.Drop(PathOf("Dog.sb3")); break;
            case "start": program.Bar.ClickRedoBtn(); break;
            // No button is pressed for this one. Quitting stands in for the next lesson, so the
            // end of the loop shows that the way was free.
            case "next": program.Context.uiManager.LeaveAfterSaving(program.Loop.Quit); break;
        }
    }

    private string PathOf(string file) => _folder.PathOf(file);

    private sealed class LostDialogs : IFileDialogs
    {
        /// <summary>
        /// Nobody keeps the source of this task, so it can't complete, like a dialog that is lost
        /// behind other windows.
        /// </summary>
        private readonly Task<FileChoice> _never = new TaskCompletionSource<FileChoice>().Task;

        public Task<FileChoice> Open(IReadOnlyList<FileFilter> filters, string? folder, bool allowMany) => _never;

        public Task<FileChoice> Save(IReadOnlyList<FileFilter> filters, string? suggestion) => _never;
    }

    private sealed class UnreadyHost : BridgeBase
    {
        public override string GetLanguage() => "en";

        /// <summary>
        /// Throws at the call itself and does not return a failed task, so the scene's start has to
        /// cope with an exception before any await.
        /// </summary>
        public override Task<bool> CheckNativeInitFinished() => throw new InvalidOperationException("No room.");
    }
}
