/*
 * Drives the dropdowns of variable and message fields as a user would, then checks blocks,
 * palette, stage readout and undo. The constructor writes a two-sprite project to a temporary
 * folder and opens it with Fox's scripts in the workspace. Choose opens a field's dropdown and
 * taps an entry; Name answers the dialog that some entries bring up. Both step the program after
 * each input, because the asserts read the state right after them.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Tests.Blocks;
using Tessary.Tests.Games;
using Tessary.Tests.Ide;
using Toolkit;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public sealed class VariableMenuTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly TestEditor _editor;

    public VariableMenuTests()
    {
        GameFile game = new GameFile("garden").Sprite("Fox", "fox").Sprite("Dog", "dog")
            .Scripts("Fox", "receive(go) set(score, 1) change(score, 2) show").Scripts("Dog", "flag set(score, 3)").Show("score");
        _editor = new TestEditor(new TestProgram(_folder.Write("game.sb3", game.Build())));
        _editor.Program.Step(10);
    }

    /// <summary>
    /// Read from Dog's stored blocks, not from the workspace, which shows Fox in these tests.
    /// </summary>
    private string DogsScripts => ScriptOutline.Of(_editor.Program["Dog"].blocks!);

    [Fact]
    public void A_new_name_reaches_palette_monitor_and_a_sprite_that_was_never_shown()
    {
        BlockSvg reporter = _editor.Drag(_editor.Offered("data_variable"), _editor.EmptyPlace);
        // Measured before the rename: two characters need less room than "score", so a smaller
        // width proves that a block already in the workspace was laid out again.
        float width = reporter.blockView!.worldBound.width;
        Choose("setvariableto", "VARIABLE", Constants.RENAME_VARIABLE_ID);
        _editor.Program.Context.uiManager.Change(() => Name("分数"));
        Assert.True(reporter.blockView.worldBound.width < width);
        Assert.Equal("分数", _editor["changevariableby"].GetField("VARIABLE")!.GetText());
        Assert.Equal("分数", _editor.Offered("setvariableto").GetField("VARIABLE")!.GetText());
        Assert.Contains(UIHelper.StageView!.ReadoutPanel.QueryAll<Label>(), label => label.text == "分数");
        Assert.Contains("VARIABLE=分数", DogsScripts);
    }

    [Fact]
    public void Deleting_asks_and_leaves_the_blocks_of_other_sprites()
    {
        string dogs = DogsScripts;
        Choose("setvariableto", "VARIABLE", Constants.DELETE_VARIABLE_ID);
        _editor.Program.Context.uiManager.Change(() => Assert.Contains("score", _editor.Confirm()));
        // Fox loses its set and change blocks, while Dog still sets the variable; that is why the
        // variable must also survive.
        Assert.Equal(("whenbroadcastreceived show", dogs), (_editor.Scripts, DogsScripts));
        Assert.NotNull(_editor.Workspace.GetVariable("score", ""));

        _editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal("whenbroadcastreceived setvariableto changevariableby show", _editor.Scripts);
    }

    [Fact]
    public void Undo_of_a_deletion_brings_a_comment_back_to_its_place()
    {
        BlockSvg set = _editor["setvariableto"];
        // Nests a reporter in the set block, so that the deletion below takes away first a child
        // and then its parent.
        _editor.Drag(_editor.Offered("data_variable"), set.GetInput("VALUE")!.connection!);
        set.SetCommentText("note");
        string before = ScriptOutline.Of(_editor.Workspace);
        _editor.Workspace.DeleteVariableInternal([_editor["data_variable"], set]); // the block shrinks before it goes
        _editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal(before, ScriptOutline.Of(_editor.Workspace));
    }

    /// <summary>
    /// A null in the last column means that no message was shown; the reserved name leaves the
    /// field on "go".
    /// </summary>
    [Theory]
    [InlineData("jump", "jump", null)]
    [InlineData("#own*", "go", "You cannot create a message named \"#own*\"")]
    public void A_new_message_is_chosen_at_once_unless_its_name_is_reserved(string name, string chosen, string? told)
    {
        Choose("whenbroadcastreceived", "BROADCAST_OPTION", Constants.NEW_BROADCAST_MESSAGE_ID);
        Name(name);
        Assert.Equal((chosen, told), (_editor["whenbroadcastreceived"].GetField("BROADCAST_OPTION")!.GetText(), _editor.Program.Message));
    }

    [Fact]
    public void Undo_brings_a_message_back_after_a_change_of_language()
    {
        Choose("whenbroadcastreceived", "BROADCAST_OPTION", Constants.NEW_BROADCAST_MESSAGE_ID);
        Name("jump");
        _editor.Program.Context.CurrentLocale = Core.Locale.LocaleLanguage.zh; // forgets the messages that nothing uses
        _editor.Workspace.Undo(redo: false);
        // After the switch to "jump" no script uses "go", so the undo has to bring back the
        // message itself and not just the field's text.
        Assert.Equal("go", _editor["whenbroadcastreceived"].GetField("BROADCAST_OPTION")!.GetVariable(null)?.VariableName);
    }

    public void Dispose()
    {
        // The editor goes before the folder from which its project was opened.
        _editor.Dispose();
        _folder.Dispose();
    }

    private void Choose(string block, string field, string entry)
    {
        _editor.Tap(_editor[block].GetField(field)!.View!);
        // The entry can be looked up only once the tapped dropdown has been built.
        _editor.Program.Step(20);
        _editor.Tap(DropDownKit.view!.Q(entry)!);
        _editor.Program.Step(3);
    }

    private void Name(string name)
    {
        _editor.Program.Input.Type(name);
        _editor.Program.Step(3);
        _editor.Keys(Key.Return);
        _editor.Program.Step(20);
    }
}
