/*
 * Edits a project in memory through the StageDataProvider that the block editor uses, and checks
 * what becomes of variables, messages, scripts and menus. A test fills sprites with scripts, opens
 * one with Edit, changes something through the provider it gets back, and then looks at the
 * targets, the workspace and the dialog text in Question. Stored blocks belong to a target, while
 * the workspace holds the blocks shown for it, so several tests check both. Undo acts on the
 * workspace that is current, which depends on the sprite opened last.
 */
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Proxy;
using Tessary.Tests.Blocks;
using Tessary.Tests.Hosts;
using Tessary.Tests.Stage;
using Tessary.VM;

namespace Tessary.Tests.VM;

/// <summary>
/// The current workspace, the selection, the clipboard and the name filter are static. One xUnit
/// collection keeps its tests from running at the same time, so they cannot change these under each
/// other.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class EditingTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so every row starts with a
    /// project of its own.
    /// </summary>
    private readonly EditedProject _project = new();

    public void Dispose()
    {
        // The name filter is static and would otherwise still refuse names in later tests.
        BlockworkStatics.SetVariableNameIgnoreRegex(null);
        _project.Dispose();
    }

    /// <summary>
    /// A null result means that nothing was made, a null question that no dialog opened. Names are
    /// taken per type, so a list may be called "score" beside the variable. When "score" is asked
    /// for again, the existing stage variable comes back together with the dialog. Names of
    /// variables are trimmed but those of messages are not, and a blank one becomes
    /// "#default_name*", which the filter then refuses.
    /// </summary>
    [Theory]
    // The stage has "score", the sprite "lives" and another one "hearts".
    [InlineData("speed", "", false, "speed: stage", null)]
    [InlineData(" speed ", "", true, "speed: Cat", null)]
    [InlineData("score", "", true, "score: stage", "A variable named \"score\" already exists.")]
    [InlineData("score", "list", true, "score: Cat", null)]
    [InlineData("hearts", "", true, "hearts: Cat", null)]
    [InlineData("hearts", "", false, "hearts: stage", null)] // what another sprite has is not in this palette
    [InlineData("lives", "", false, null, "A variable named \"lives\" already exists.")]
    [InlineData("lives", "list", false, "lives: stage", null)]
    [InlineData("hearts", "list", false, "hearts: stage", null)]
    [InlineData(" Go ", "broadcast_msg", false, " Go : stage", null)]
    [InlineData("#hidden*", "", false, null, "You cannot create a variable named \"#hidden*\"")]
    [InlineData("#hidden*", "list", false, null, "You cannot create a list named \"#hidden*\"")]
    [InlineData(" ", "", false, null, "You cannot create a variable named \"#default_name*\"")]
    public void A_variable_is_made(string name, string type, bool isLocal, string? expected, string? question)
    {
        BlockworkStatics.SetVariableNameIgnoreRegex(@"^#(.*?)\*$");
        StageDataProvider data = EditCat();
        _project.Sprite("Bird").CreateVariable("hearts", "", "hearts");
        var made = (Variable?)data.CreateVariable(name, type, isLocal, null, isDefault: false, showConfirm: true, fromLoading: false);
        // The owner is read from isLocal, so "speed: Cat" means that only the sprite has it and
        // "speed: stage" that all sprites do.
        Assert.Equal(expected, made == null ? null : made.name + (made.isLocal ? ": Cat" : ": stage"));
        Assert.Equal(question, _project.Question);
    }

    /// <summary>
    /// A refused name leaves the old one in place and opens a dialog; a blank one is ignored
    /// silently. A variable's own name also counts as taken. The stage's "score" cannot become
    /// "lives", since Cat would then see two of them, but Bird's "hearts" is no obstacle.
    /// </summary>
    [Theory]
    [InlineData("lives", "score", "lives", "A variable named \"score\" already exists.")]
    [InlineData("lives", "lives", "lives", "A variable named \"lives\" already exists.")]
    [InlineData("lives", " ", "lives", null)]
    [InlineData("lives", "hearts", "hearts", null)]
    [InlineData("score", "hearts", "hearts", null)]
    [InlineData("score", "lives", "score", "A variable named \"lives\" already exists.")]
    [InlineData("score", "#hidden*", "score", "You cannot create a variable named \"#hidden*\"")]
    [InlineData("score", "points", "points", null)]
    [InlineData("score", "%1 of %2", "%1 of %2", null)]
    public void A_variable_is_renamed(string name, string newName, string expected, string? question)
    {
        BlockworkStatics.SetVariableNameIgnoreRegex(@"^#(.*?)\*$");
        StageDataProvider data = EditCat();
        _project.Sprite("Bird").CreateVariable("hearts", "", "hearts");
        // The object is fetched before the rename and read after it, so the rename has to change
        // this very variable and not put a new one in its place.
        var variable = (Variable)data.GetVariable(name, "")!;
        data.RenameVariableById(variable.id, newName);
        Assert.Equal((expected, question), (variable.name, _project.Question));
    }

    [Theory]
    [InlineData("of all")]
    [InlineData("of Cat")]
    public void Undo_keeps_apart_what_the_sprite_and_the_stage_call_the_same(string id)
    {
        StageDataProvider data = EditCat();
        RenderedTarget cat = _project.Targets.CurrentTarget!;
        // Both are made directly on their targets, because the provider would refuse the second
        // "coins". The values 1 and 2 tell them apart afterwards.
        _project.Stage.CreateVariable("coins", "", "of all")!.value = 1;
        cat.CreateVariable("coins", "", "of Cat")!.value = 2;
        // Each of the two changes is undone before the next. An undo that looked for "coins" by
        // name instead of by id could hit the wrong owner, so both variables are checked although
        // only one was touched.
        data.RenameVariableById(id, "points");
        BlockworkStatics.currentWorkspace!.Undo(redo: false);
        data.DeleteVariableById(id);
        BlockworkStatics.currentWorkspace.Undo(redo: false);
        Assert.Equal((null, "coins 1"), (_project.Question, Describe(_project.Stage.variables["of all"])));
        Assert.Equal("coins 2", Describe(cat.variables["of Cat"]));

        static string Describe(Variable variable) => $"{variable.name} {variable.value.StringValue}";
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("list", false)]
    public void A_deleted_variable_comes_back_with_its_readout(string type, bool isLocal)
    {
        StageDataProvider data = EditCat();
        Workspace scripts = BlockworkStatics.currentWorkspace!;
        MonitorManager monitors = _project.Context.monitorManager;
        string id = data.CreateVariable("speed", type, isLocal, null, false, showConfirm: true, fromLoading: false)!.VariableId;
        // The moved readout proves that its position is restored, rather than a new readout being
        // placed.
        monitors.UpdateMonitorPos(id, new(50, 20));
        data.DeleteVariableById(id);
        // The sprite gets its new name while the variable is deleted. The returning readout must
        // therefore name "Lion"; one restored just as it was recorded would still say "Cat". The
        // first undo below takes back the deletion, not this name. A readout of the stage names no
        // sprite.
        _project.Targets.CurrentTarget!.SetName("Lion");
        scripts.Undo(redo: false);
        scripts.Undo(redo: true);
        // Redo has deleted the variable a second time, so its readout must be gone again before
        // the last undo brings both back.
        Assert.False(monitors.IsShown(id));

        scripts.Undo(redo: false);
        MonitorRecord readout = monitors.monitorState[id];
        Assert.Equal((50, isLocal ? "Lion" : null), (readout.x, readout.spriteName));
    }

    [Theory]
    [InlineData("points", "stage")]
    [InlineData("hearts", "Cat")] // Bird would see two of them
    public void A_pasted_variable_that_is_gone_comes_back_for_all_sprites_unless_one_has_its_name(string name, string owner)
    {
        StageDataProvider data = EditCat();
        _project.Sprite("Bird").CreateVariable("hearts", "", "hearts");
        // No target has the id "gone", so the variable is made anew under the given name. It goes
        // to the stage unless another sprite already uses that name, in which case Cat alone gets
        // it.
        var variable = (Variable)data.GetVariableForPaste("gone", name, "")!;
        Assert.Equal((name, owner == "Cat"), (variable.name, variable.isLocal));
    }

    /// <summary>
    /// Both sprites carry a block that reads the property of the object in the "read" column, and
    /// the expected text is that property after the rename. It changes only if the object read is
    /// the owner: Stage's "lives" does not touch a reader of Cat, but does touch one of "_stage_".
    /// A property that the object has anyway, such as "volume", stays as it is, and a new name like
    /// "size" is not passed on to readers.
    /// </summary>
    [Theory]
    [InlineData("Cat", "lives", "Cat", "hearts")]
    [InlineData("Cat", "lives", "Dog", "lives")] // a namesake
    [InlineData("Stage", "lives", "Cat", "lives")]
    [InlineData("Stage", "lives", "_stage_", "hearts")]
    [InlineData("Cat", "volume", "Cat", "volume")] // how loud the sprite is
    [InlineData("Cat", "lives", "Cat", "lives", "size")] // would read how large it is, also after undo
    public void A_renamed_variable_is_still_read_from_elsewhere(
        string owner, string variable, string read, string expected, string newName = "hearts")
    {
        string script = $"say(of({variable}, sensing_of_object_menu(OBJECT:{read})))";
        RenderedTarget cat = _project.Sprite("Cat", script), dog = _project.Sprite("Dog", script);
        RenderedTarget target = owner == "Cat" ? cat : _project.Stage;
        // The fixed id lets the rename below find the variable whichever target owns it.
        target.CreateVariable(variable, "", "id");
        StageDataProvider data = _project.Edit(cat);

        data.RenameVariableById("id", newName);
        Assert.Equal(expected, cat.workspace!.GetAllBlocks().Single(block => block.realtype == "sensing_of").GetFieldValue("PROPERTY"));
        // Cat is open and Dog never was, so Dog's block can only be reached in its stored scripts.
        // Cat's stored copy must agree with the workspace checked above.
        foreach (RenderedTarget reader in new[] { cat, dog })
            Assert.Contains(reader.blocks!.blocks.Values, block => block.GetFieldValue("PROPERTY") == expected);

        cat.workspace.Undo(redo: false);
        Assert.Equal(variable, target.variables["id"].name); // the readers are no steps of their own
    }

    [Fact]
    public void A_renamed_variable_is_still_read_by_a_script_that_is_pasted_later()
    {
        RenderedTarget cat = _project.Sprite("Cat"), dog = _project.Sprite("Dog", "say(of(lives, sensing_of_object_menu(OBJECT:Cat)))");
        cat.CreateVariable("lives", "", "id");
        _project.Edit(dog);
        BlockworkStatics.Copy((BlockSvg)dog.workspace!.topBlocks[0]);
        // After this the old name lives only in the clipboard, where the rename does not find it
        // as a block. It also leaves the pasted block as the only one of its type, which Single
        // needs.
        dog.workspace.Clear();
        _project.Edit(cat).RenameVariableById("id", "hearts");

        _project.Edit(dog);
        // The clipboard still says "lives", so pasting has to know that this variable of Cat has
        // been renamed since.
        BlockworkStatics.currentWorkspace!.Paste(BlockworkStatics.clipboardXml!);
        Assert.Equal("hearts", dog.workspace.GetAllBlocks().Single(block => block.realtype == "sensing_of").GetFieldValue("PROPERTY"));
    }

    [Fact]
    public void Deleting_a_message_takes_its_blocks_along_when_the_child_agrees()
    {
        RenderedTarget cat = _project.Sprite("Cat", "receive(Go) move(10)", "receive(Stop) move(1)");
        // The message needs the id that ScriptText gives to "Go" in the script; with another id
        // the hat block would not count as a use.
        Variable message = _project.Stage.CreateVariable("Go", Variable.BROADCAST_MESSAGE_TYPE, ScriptText.IdOf("Go"))!;
        StageDataProvider data = _project.Edit(cat);

        data.DeleteVariable(message);
        Assert.Equal("Delete 1 uses of the \"Go\" variable?", _project.Question);
        // Until the dialog is confirmed nothing may be removed, so both hats are still there.
        Assert.Equal(2, cat.workspace!.topBlocks.Count(block => block.IsHat));

        _project.Confirm();
        Assert.Null(data.GetVariableById(message.id));
        Assert.False(cat.CheckVariableUsed(message.id));

        // One undo has to bring back the message and the block that used it together.
        cat.workspace.Undo(redo: false);
        Assert.Equal("Go", data.GetVariableById(message.id)?.VariableName);
        Assert.True(cat.CheckVariableUsed(message.id));
    }

    [Fact]
    public void A_deleted_variable_that_another_sprite_needs_hides_until_it_is_wanted_again()
    {
        // Dog's script refers to "score" by the id that EditCat later gives to the stage's
        // variable, which is what makes it a use.
        RenderedTarget dog = _project.Sprite("Dog", "flag set(score, 1)");
        StageDataProvider data = EditCat();
        data.DeleteVariableById(ScriptText.IdOf("score"));
        Assert.DoesNotContain("score", Names(data));
        // The variable still exists and only Cat's provider leaves it out; a provider for Dog,
        // here without a workspace, lists it.
        Assert.Contains("score", Names(new StageDataProvider(dog, null)));

        // A hidden name does not count as taken, so asking for it again shows the variable without
        // a dialog.
        data.CreateVariable("score", "", false, null, isDefault: false, showConfirm: true, fromLoading: false);
        Assert.Contains("score", Names(data));
        Assert.Null(_project.Question);
    }

    /// <summary>
    /// In both rows the workspace does not show the use, so deletion must search the stored blocks.
    /// The reason is only the message of a failed assertion.
    /// </summary>
    [Theory]
    [InlineData("a script too long to be shown", 300)]
    [InlineData("a script of the lesson", 1, "magicblocks_magicGoNext")]
    public void A_variable_stays_while_a_script_out_of_sight_uses_it(string reason, int length, string hidden = "")
    {
        RenderedTarget cat = _project.Sprite("Cat", $"flag set(lives, 1) {hidden}" + string.Concat(Enumerable.Repeat(" show", length)));
        Variable lives = cat.CreateVariable("lives", "", ScriptText.IdOf("lives"))!;
        StageDataProvider data = _project.Edit(cat);
        // Opening the overlong script raises a dialog of its own. It is confirmed first so that
        // the question read below comes from the deletion.
        if (_project.Question != null) _project.Confirm();

        data.DeleteVariable(lives);
        Assert.StartsWith("\"lives\" can't be deleted", _project.Question);
        Assert.True(cat.variables.ContainsKey(lives.id), reason);
    }

    [Fact]
    public void A_sprite_is_shown_with_its_scripts_and_nothing_changes()
    {
        RenderedTarget cat = _project.Sprite("Cat", "flag move(10) repeat(3) { move(1) }");
        string scripts = cat.blocks!.ToXML();
        // Building the sprite may already have marked the project as changed, so the mark is
        // cleared to see what opening alone does.
        _project.Context.uiManager.Sb3Changed = false;
        _project.Edit(cat);
        // The four are the flag, the two moves and the repeat; the number blocks in their inputs
        // are not counted.
        Assert.Equal(4, cat.workspace!.GetBlockCount(false));
        Assert.Equal(4, _project.Targets.GetBlockCount(null, false));
        Assert.Equal(scripts, cat.blocks.ToXML());
        Assert.False(_project.Context.uiManager.Sb3Changed);
        Assert.False(cat.workspace.HasUndoStack());

        // A selected block of a sprite that is left must not stay selected, or later commands
        // would act on a workspace out of view.
        cat.workspace.topBlocks[0].Select();
        _project.Edit(_project.Stage);
        Assert.Null(BlockworkStatics.selected);
        Workspace before = cat.workspace;
        _project.Edit(cat);
        // Coming back reuses the workspace, and the count shows that the scripts were not loaded
        // into it a second time.
        Assert.Same(before, cat.workspace);
        Assert.Equal(4, cat.workspace.GetBlockCount(false));
    }

    /// <summary>
    /// With the flag, 299 further blocks make 300 and still fit, while one more keeps the whole
    /// script out. Nesting and length are held to the same limit.
    /// </summary>
    [Theory]
    [InlineData(299, 0, 1, null)]
    [InlineData(300, 0, 0, "Maximum code block limit exceeded, cant load!")]
    [InlineData(0, 299, 1, null)]
    [InlineData(0, 300, 0, "Maximum code block limit exceeded, cant load!")]
    public void Scripts_that_are_too_deep_or_too_long_stay_out_of_sight(int loops, int below, int shown, string? question)
    {
        // Two loops, for example, give "repeat(3) { repeat(3) { }}", with each block inside the
        // one before.
        string nested = string.Concat(Enumerable.Repeat("repeat(3) { ", loops)) + new string('}', loops);
        RenderedTarget cat = _project.Sprite("Cat", "flag " + nested + string.Concat(Enumerable.Repeat(" show", below)));
        int count = cat.blocks!.blocks.Count;
        _project.Edit(cat);
        Assert.Equal(question, _project.Question);
        Assert.Equal(shown, cat.workspace!.topBlocks.Count);
        // A script that is not shown must stay complete in the stored blocks, or opening a sprite
        // would lose it.
        Assert.Equal(count, cat.blocks.blocks.Count);
    }

    [Theory]
    [InlineData("robot_go", "CONDITION")]
    [InlineData("control_if", "CONDITION")] // a number where only conditions fit
    public void A_script_that_cannot_be_shown_keeps_no_other_away(string type, string input)
    {
        RenderedTarget cat = _project.Sprite("Cat", "flag move(10)", "flag bounce");
        // The odd script is put together block by block. Its input names "ten" before that block
        // exists, and "ten" names "odd" as its parent, so the two ids must match.
        cat.blocks!.CreateBlock(new BlockSkeleton
        {
            id = "odd", Opcode = type, topLevel = true,
            inputs = { [input] = new Tessary.VM.Input(input, "ten", null) }
        });
        cat.blocks.CreateBlock(new BlockSkeleton { id = "ten", Opcode = "math_number", parent = "odd" });
        string scripts = cat.blocks.ToXML();
        _project.Edit(cat);
        Assert.Equal(2, cat.workspace!.topBlocks.Count);
        Assert.StartsWith("Some scripts of Cat", _project.Question);
        // The script that could not be shown is still stored unchanged, beside the two that were.
        Assert.Equal(scripts, cat.blocks.ToXML());
    }

    [Fact]
    public void Sprites_that_were_never_opened_follow_new_names_and_keep_their_messages()
    {
        RenderedTarget cat = _project.Sprite("Cat");
        // Dog is never opened, so its scripts exist only as stored blocks. They mention Cat in a
        // menu and use the message "Go".
        RenderedTarget dog =
            _project.Sprite("Dog", "receive(Go) if(touching(sensing_touchingobjectmenu(TOUCHINGOBJECTMENU:Cat))) { move(1) }");
        _project.Stage.CreateVariable("Go", Variable.BROADCAST_MESSAGE_TYPE, ScriptText.IdOf("Go"));
        _project.Stage.CreateVariable("unused", Variable.BROADCAST_MESSAGE_TYPE, "unused");
        _project.Edit(cat);
        cat.SetName("Lion");
        _project.Targets.LanguageChange(Locale.LocaleLanguage.zh);
        Assert.Contains("Lion", dog.blocks!.ToXML());
        // The message that no script uses is gone by now. "Go" stays because its use is found in
        // stored blocks, without a workspace for Dog.
        Assert.Equal(["Go"], _project.Stage.variables.Values.Select(variable => variable.name));
        Assert.Equal(Locale.LocaleLanguage.zh, cat.workspace!.Language);
    }

    [Fact]
    public void Menus_name_costumes_backdrops_and_the_other_sprites()
    {
        _project.Sprite("Dog");
        StageDataProvider data = EditCat();
        // A clone has the name of its sprite, but the menu must list "Dog" only once.
        _project.Targets.Add((RenderedTarget)_project.Targets.GetTargetByName("Dog")!.makeClone()!);
        _project.Targets.AddCostumeToCurrentTarget(TestStage.Costume("hat", 10, 10, SKColors.Red));
        Assert.Equal(["Dog"], data.GetAllTargetSpriteNames(includeCurTarget: false, includeStage: false));
        Assert.Equal(["Stage", "Dog", "Cat"], data.GetAllTargetSpriteNames(includeCurTarget: true, includeStage: true));
        Assert.Equal("hat", string.Join(",", data.GetCostumes()!));
        Assert.Equal("backdrop", string.Join(",", data.GetBackdrops()!));

        // With CacheTargets set, the menus read that list instead of the project. Its only entry
        // is Cat, so Cat's costume is given as the backdrop, and without the current sprite no
        // name is left even when the stage is asked for.
        data.CacheTargets = [_project.Targets.GetTargetByName("Cat")!];
        Assert.Equal(["hat"], data.GetBackdrops()!);
        Assert.Empty(data.GetAllTargetSpriteNames(includeCurTarget: false, includeStage: true));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void The_palette_stays_as_it_is_only_while_the_host_locks_the_blocks(bool isLocked, int updates)
    {
        var palette = new CountingPalette();
        // The palette has to be in place before the sprite is opened, since opening is what
        // updates it.
        _project.Context.toolbox = palette;
        IDEProxy.StaticBlock = isLocked;
        try
        {
            _project.Edit(_project.Sprite("Cat"));
        }
        finally
        {
            // The lock is static, so it is put back even when opening throws; otherwise it would
            // stay on for later tests.
            ProxyState.PutBack();
        }

        Assert.Equal(updates, palette.Updates);
    }

    /// <summary>
    /// Gives what the provider offers, which can be less than what the targets hold: a deleted
    /// variable that is still needed elsewhere is left out.
    /// </summary>
    private static IEnumerable<string> Names(StageDataProvider data) =>
        data.GetVariablesOfType("", useRegex: true).Select(variable => variable.VariableName);

    /// <summary>
    /// Makes the common start: the stage has "score", Cat has "lives", and Cat is the edited
    /// sprite. "score" takes its id from ScriptText so that scripts which mention it refer to this
    /// variable. Both are made directly on their targets, before the provider exists, and so pass
    /// by its name checks.
    /// </summary>
    private StageDataProvider EditCat()
    {
        RenderedTarget cat = _project.Sprite("Cat");
        _project.Stage.CreateVariable("score", "", ScriptText.IdOf("score"));
        cat.CreateVariable("lives", "", "lives");
        return _project.Edit(cat);
    }

    /// <summary>
    /// Counts the direct updates only. The asynchronous one hands back a finished task, so a caller
    /// can await it, and adds nothing to the count.
    /// </summary>
    private sealed class CountingPalette : IToolbox
    {
        public int Updates { get; private set; }

        public Workspace? FlyoutWorkspace => null;

        public void UpdateToolbox(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged) => Updates++;

        public Task UpdateToolboxAsync(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged) =>
            Task.CompletedTask;

        public void KeepCategory() { }

        public void Open() { }

        public void UpdateTargetTransform(float x, float y) { }

        public void RequestRefresh() { }

        public void LanguageChange(Locale.LocaleLanguage language) { }
    }
}
