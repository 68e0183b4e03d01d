/*
 * Tests the list of sprite tiles: choosing, renaming, copying, deleting and dragging, and what
 * sprites locked by a lesson allow. Each test starts from the stage, Dog, Fox and Owl, so tile 0
 * is the stage and tile 1 the dog, which is chosen. Tiles gives the names as shown, with the
 * chosen one in brackets, while Program.Names gives the order in the project. Many tests call
 * Reopen, which saves and loads the project, to see that a change is in the file and not only on
 * the screen.
 */
using System.Numerics;
using Tessary.IDEGUI;
using Tessary.Lessons;
using Tessary.Tests.Blocks;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Ide;

/// <summary>
/// xUnit runs the tests of one collection one after another, which matters here because teacher
/// mode is set on a proxy that is not part of a single editor.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class SpriteListTests
{
    [Fact]
    public void Choosing_a_tile_edits_its_sprite_and_changes_nothing()
    {
        using var editor = new TestPanels();
        Assert.Equal("Stage [Dog] Fox Owl", editor.Tiles);
        editor.Program.Click(editor.Tile(3));
        Assert.Equal(("Stage Dog Fox [Owl]", "Owl"), (editor.Tiles, editor.Current.GetName()));
        Assert.False(editor.Screen.Sb3Changed);
    }

    /// <summary>
    /// A name already taken gets a number. Typing the old name, or only a space, keeps "Dog" and
    /// must not mark the project as changed.
    /// </summary>
    [Theory]
    [InlineData("Rex", "Rex", true)]
    [InlineData("Fox", "Fox2", true)]
    [InlineData("_mouse_", "_mouse_2", true)] // menus would take it for the pointer
    [InlineData("Dog", "Dog", false)]
    [InlineData(" ", "Dog", false)]
    public void Typed_name_becomes(string typed, string name, bool isChanged)
    {
        using var editor = new TestPanels(["flag clone(control_create_clone_of_menu(CLONE_OPTION:Dog))"]);
        editor.Write(editor.Tile(1).InputName, typed);
        Assert.Equal(($"Stage [{name}] Fox Owl", isChanged), (editor.Tiles, editor.Screen.Sb3Changed));

        editor.Reopen();
        editor.Program.Flag();
        // The script makes one clone, and the list counts the sprite itself too. A menu still
        // asking for the old name would find no sprite to clone.
        Assert.Equal(2, editor.Program[name].Sprite!.clones.Count); // the block has followed
    }

    [Fact]
    public void Name_goes_to_its_own_sprite_when_another_is_chosen_meanwhile()
    {
        using var editor = new TestPanels();
        // The edit is left open, so the switch to the owl has to end it. The text must then go to
        // the dog, where it was typed, and not to the sprite chosen now.
        editor.Write(editor.Tile(1).InputName, "Rex", enter: false);
        editor.Program.Targets.ChangeTarget(editor.Program["Owl"].Sprite, targetsListChanged: true, showFrameAnim: false);
        editor.Program.Step(4);
        Assert.Equal("Stage Rex Fox [Owl]", editor.Tiles);
    }

    [Fact]
    public void Copy_comes_last_and_has_costumes_of_its_own()
    {
        using var editor = new TestPanels();
        editor.ChooseFromMenu(1, SpriteMenu.Choice.Duplicate);
        Assert.Equal("Stage Dog Fox Owl [Dog2]", editor.Tiles);
        editor.OpenCostumes();
        // The copy is the chosen sprite, so its costume list is the open one. Removing one of its
        // four costumes must leave the dog with all four.
        editor.Click(editor.Row(0), "RightBtnOfPose");
        editor.Answer(yes: true);

        editor.Reopen();
        Assert.Equal((4, 3), (editor.Dog.CostumeCount, editor.Program["Dog2"].CostumeCount));
    }

    /// <summary>
    /// The tile that moves into the place of a deleted one is chosen; when the last is deleted, the
    /// one before it. In the third case the fox is chosen at place 2, the dog before it goes, and
    /// the owl now has place 2.
    /// </summary>
    [Theory]
    [InlineData(1, 1, false, "Stage [Fox] Owl")]
    [InlineData(3, 3, false, "Stage Dog [Fox]")]
    [InlineData(2, 1, true, "Stage Fox [Owl]")] // the place stays chosen, not the sprite
    public void Deleting_names_the_sprite_and_chooses_a_neighbour(int chosen, int deleted, bool byMenu, string tiles)
    {
        using var editor = new TestPanels();
        // Names begins with the stage, as the tiles do, so the same number finds the name. It must
        // be read before the sprite is gone.
        string name = editor.Program.Names.Split(' ')[deleted];
        editor.Program.Click(editor.Tile(chosen));
        if (byMenu) editor.ChooseFromMenu(deleted, SpriteMenu.Choice.Delete);
        else editor.Click(editor.Tile(deleted), "DeleteBtn");
        Assert.StartsWith(name + "\n", editor.Program.Message);
        editor.Answer(yes: true);
        Assert.Equal(tiles, editor.Tiles);
    }

    // The lesson expects a script of the dog.
    [Theory]
    [InlineData(3, true)]
    [InlineData(1, false)]
    public void Deleting_the_sprite_that_a_lesson_checks_solves_nothing(int deleted, bool isSolved)
    {
        // The script matches the two blocks in the answer below. Deleting the owl leaves it in
        // place, while deleting the dog takes it away.
        using var editor = new TestPanels(["clicked show"]);
        // The breaks are taken out because the answer is a JSON string, which may not contain raw
        // line breaks.
        editor.Program.Context.zedavuzTester.SetTesterFile(Tester.FileName, """
            { "answer": "{ 'Dog': { 'blocks': {
                'a': { 'opcode': 'event_whenthisspriteclicked', 'topLevel': true, 'next': 'b' }, 'b': { 'opcode': 'looks_show' } } } }" }
            """.Replace("\n", ""));
        editor.ChooseFromMenu(deleted, SpriteMenu.Choice.Delete);
        editor.Answer(yes: true);

        editor.Reopen();
        RenderedTarget fox = editor.Program["Fox"], stage = editor.Program.Targets.Stage!;
        // The messages must exist on the stage under the ids that the scripts stored below refer
        // to.
        foreach (string message in (string[])["#check*", "#correct*"])
            stage.CreateVariable(message, Variable.BROADCAST_MESSAGE_TYPE, ScriptText.IdOf(message), fromLoading: true);
        // The fox asks for the check and hides only on the message for a correct answer, so its
        // visibility tells the result.
        ScriptText.Store(fox, "flag broadcast(#check*)");
        ScriptText.Store(fox, "receive(#correct*) hide");
        editor.Program.Flag();
        editor.Program.Step(5);
        Assert.Equal(isSolved, !fox.visible);
    }

    [Fact]
    public void Running_sprite_rests_during_the_question_and_leaves_nothing_behind()
    {
        using var editor = new TestPanels(["flag clone(_myself_) say(hello) forever { right(1) }", "cloned say(hi) forever { right(1) }"]);
        // Counted before the clone and the speech bubbles exist. One layer less at the end means
        // that they went together with the sprite.
        int layers = editor.Program.Targets.targetsLayerOrder.Count;
        editor.Dog.CreateVariable("steps", Variable.SCALAR_TYPE, null, showMonitor: true);
        editor.Program.Flag();
        Assert.NotNull(editor.Screen.Root!.Q<StageViewNormalReadout>());
        editor.Click(editor.Tile(1), "DeleteBtn");
        // Taken while the question is open: ten frames must not turn the dog, and after "no" its
        // script must go on.
        double direction = editor.Dog.Direction;
        editor.Program.Step(10);
        Assert.Equal(direction, editor.Dog.Direction);
        editor.Answer(yes: false);
        Assert.NotEqual(direction, editor.Dog.Direction);

        editor.Click(editor.Tile(1), "DeleteBtn");
        editor.Answer(yes: true);
        Assert.Equal(("Stage Fox Owl", layers - 1), (editor.Program.Names, editor.Program.Targets.targetsLayerOrder.Count));
        Assert.False(editor.Program.Runner.IsRunning);
        Assert.Null(editor.Screen.Root.Q<StageViewNormalReadout>());
    }

    [Fact]
    public void Deleted_sprite_frees_its_pictures_and_its_blocks_in_the_palette()
    {
        using var editor = new TestPanels();
        // The palette block carries the id of the sprite, so it can be looked up and must vanish
        // with it. Block id and picture are both fetched before the deletion, since the dog cannot
        // be asked afterwards.
        string block = editor.Dog.id + "_xposition";
        var picture = editor.Dog.getCostumeTexture()!.ImageAt(4);
        Assert.NotNull(editor.Program.Context.toolbox.FlyoutWorkspace!.GetBlockById(block));
        editor.Click(editor.Tile(1), "DeleteBtn");
        editor.Answer(yes: true);
        Assert.Null(editor.Program.Context.toolbox.FlyoutWorkspace.GetBlockById(block));
        Assert.Equal(0, picture.Handle);
    }

    [Fact]
    public void Paused_project_stays_paused_after_the_question()
    {
        using var editor = new TestPanels();
        // A question makes a running project rest, as the test above shows. Closing it must bring
        // back the earlier state and not simply let the project run.
        editor.Program.Runner.ChangeWorldFreezed();
        editor.Click(editor.Tile(1), "DeleteBtn");
        Assert.True(editor.Program.Runner.Interpreter.Runner.WorldFreezed);
        editor.Answer(yes: false);
        Assert.True(editor.Program.Runner.Interpreter.Runner.WorldFreezed);
    }

    /// <summary>
    /// The numbers are the tile places visited, the first being where the press happens. In the
    /// first case the owl is taken to the dog's place while the dog stays chosen. A tile brought
    /// back to its start, or dropped on the stage, changes nothing.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 1 }, "Stage Owl [Dog] Fox")]
    [InlineData(new[] { 1, 2, 3 }, "Stage Fox Owl [Dog]")]
    [InlineData(new[] { 1, 2, 3, 2 }, "Stage Fox [Dog] Owl")] // there and a step back
    [InlineData(new[] { 1, 2, 1 }, "Stage [Dog] Fox Owl")]
    [InlineData(new[] { 2, 0 }, "Stage [Dog] Fox Owl")]
    public void Dragged_tile_stays_where_it_was_last_shown(int[] places, string tiles)
    {
        using var editor = new TestPanels();
        editor.ChooseFromMenu(1, SpriteMenu.Choice.Drag);
        // The centres are all worked out before the drag begins, so they are places in the old
        // order, whatever moves meanwhile.
        editor.Drag(2, [.. places.Select(place => editor.Tile(place).worldBound.center)]);
        string names = tiles.Replace("[", "").Replace("]", "");
        Assert.Equal((tiles, names, names != "Stage Dog Fox Owl"), (editor.Tiles, editor.Program.Names, editor.Screen.Sb3Changed));

        editor.Drag(2, new Vector2(900, 400));
        editor.Program.Click(editor.Tile(0));
        Assert.True(editor.Current.isStage);
        editor.Reopen();
        Assert.Equal(names, editor.Program.Names);
        // The order of the tiles is not the order of drawing: the layers stay as they were.
        Assert.Equal(["Dog", "Fox", "Owl"], ((string[])["Dog", "Fox", "Owl"]).OrderBy(name => editor.Program[name].LayerOrder));
    }

    [Fact]
    public void Sprites_without_a_tile_keep_their_places()
    {
        using var editor = new TestPanels();
        editor.Program["Fox"].targetStatus = Target.TargetStatus.HIDE;
        editor.Reopen();
        Assert.Equal("Stage [Dog] Owl", editor.Tiles);
        // The numbers count tiles, and the hidden fox has none, so 2 is the owl and 1 the dog. In
        // the project the owl goes to the dog's place and the fox keeps its own, third after the
        // stage and the owl.
        editor.List.ChangeTargetsOrder(2, 1);
        Assert.Equal("Stage Owl Fox Dog", editor.Program.Names);
    }

    [Fact]
    public void Teacher_changes_the_sprite_of_a_lesson()
    {
        using var editor = new TestPanels();
        // In this mode the disabled mark stops neither renaming, nor a new costume, nor copying,
        // nor deleting. The next test tries the same sprite without it.
        Proxy.IDEProxy.IsTeacherMode = true;
        editor.Program["Fox"].disabled = true;
        editor.Program.Click(editor.Tile(2));
        editor.Write(editor.Tile(2).InputName, "Hero");
        editor.OpenCostumes();
        editor.Click(editor.Row(0), "LeftBtnOfPose");
        editor.Click(editor.Dialog, "CloseBtn");
        editor.ChooseFromMenu(2, SpriteMenu.Choice.Duplicate);
        Assert.Equal(("Stage Dog Hero Owl [Hero2]", 2), (editor.Tiles, editor.Program["Hero"].CostumeCount));
        editor.Program.Click(editor.Tile(2));
        editor.Click(editor.Tile(2), "DeleteBtn");
        editor.Answer(yes: true);
        Assert.Equal("Stage Dog [Owl] Hero2", editor.Tiles);
    }

    [Fact]
    public void Sprite_of_a_lesson_can_be_looked_at_but_not_changed()
    {
        using var editor = new TestPanels();
        editor.Program["Fox"].disabled = true;
        editor.Program.Click(editor.Tile(2));
        editor.Click(editor.Tile(2), "InputName");
        Assert.False(editor.Tile(2).isInEditor);
        editor.ChooseFromMenu(2, SpriteMenu.Choice.Duplicate);
        Assert.StartsWith("Don't change", editor.Program.Dialog!.MessageText.text);
        // Closes the first refusal, so that the message read further down belongs to the costume
        // button.
        editor.Answer(yes: true);

        editor.OpenCostumes();
        editor.Click(editor.Row(0), "LeftBtnOfPose");
        Assert.StartsWith("Don't change", editor.Program.Dialog!.MessageText.text);
        Assert.Equal(("Stage Dog [Fox] Owl", 1), (editor.Tiles, editor.Current.CostumeCount));
    }

    [Fact]
    public void Tile_shows_the_costume_that_a_script_puts_on()
    {
        using var editor = new TestPanels(["flag costume(owl)"]);
        editor.Program.Flag();
        var shown = (Toolkit.ImagePicture)editor.Tile(1).Q("CenterFront2")!.style.backgroundImage!;
        // Costume 2 is the owl, counted from 0. Same demands the very texture of the costume, not
        // an equal picture.
        Assert.Same(editor.Dog.getCostume(2).NormalTex, shown.texture);
    }
}
