/*
 * Checks what sprites, their clones and their copies share and what each has alone, along with
 * costume changes, variable deletion and the order of layers. A clone uses its sprite's costumes
 * and blocks but has its own variables and pen, while a duplicate also gets blocks of its own.
 * Each test builds a TestStage, changes a sprite directly or through its Sprite, and then looks at
 * the targets and the manager.
 */
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Tests.Stage;

public class SpriteTests
{
    [Theory]
    [InlineData(4, 3, 3, "c2")] // the last one goes: the one before it
    [InlineData(4, 1, 1, "c2")] // the next one takes its place
    [InlineData(3, 2, 0, "c2")] // another one goes: the same picture
    [InlineData(1, 0, 0, "c0")] // a sprite keeps one costume
    [InlineData(3, 1, 3, "c1")]
    public void After_deleting_a_costume_sprite_and_clones_show(int count, int current, int deleted, string shown)
    {
        using var stage = new TestStage();
        var sprite =
            stage.AddSprite("sprite", [.. Enumerable.Range(0, count).Select(i => TestStage.Costume("c" + i, 10 + i, 10, SKColors.Red))]);
        // Chosen before cloning, so the clone wears the same costume and has to follow the
        // deletion too.
        sprite.CurrentCostume = current;
        var clone = stage.Clone(sprite);

        sprite.deleteCostume(deleted);

        foreach (var target in new[] { sprite, clone })
        {
            Assert.Equal(shown, target.getCurrentCostume().name);
            // Costume i is 10 + i wide, so the width proves that the picture changed along with
            // the name: "c2" must be 12 wide.
            Assert.Equal(10 + (shown[1] - '0'), target.costumeObject!.Width);
        }
    }

    /// <summary>
    /// The sprite wears c1 throughout, so its index has to move with the costume. Copying c0 puts
    /// c3 right behind it and shifts c1 from 1 to 2; moving c0 to the end shifts c1 to 0. The
    /// clone's index has to follow as well.
    /// </summary>
    [Theory]
    [InlineData("copy 0", "c0 c3 c1 c2")]
    [InlineData("copy 1", "c0 c1 c3 c2")]
    [InlineData("move 0 2", "c1 c2 c0")]
    [InlineData("move 1 0", "c1 c0 c2")]
    public void A_costume_is_worn_wherever_it_goes(string change, string costumes)
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", [.. Enumerable.Range(0, 3).Select(i => TestStage.Costume("c" + i, 10, 10, SKColors.Red))]);
        sprite.CurrentCostume = 1;
        var clone = stage.Clone(sprite);
        string[] words = change.Split(' ');
        if (words[0] == "copy") sprite.Sprite!.DuplicateCostume(int.Parse(words[1]));
        else sprite.Sprite!.ChangeCostumesOrder(int.Parse(words[1]), int.Parse(words[2]));
        Assert.Equal(costumes, string.Join(' ', sprite.getCostumes().Select(costume => costume.name)));
        Assert.Equal(("c1", "c1"), (sprite.getCurrentCostume().name, clone.getCurrentCostume().name));
    }

    [Fact]
    public void Costumes_have_different_names_and_blocks_follow_a_rename()
    {
        using var stage = new TestStage();
        var costume = TestStage.Costume("walk", 10, 10, SKColors.Red);
        var sprite = stage.AddSprite("sprite", costume, costume, costume);
        stage.Manager.CurrentTarget = sprite;
        // Both menus hold the same word, but only the first names a costume. The rename below must
        // change that one and leave the sound alone.
        sprite.blocks!.CreateBlock(Menu("looks_costume", "COSTUME", "walk2"));
        sprite.blocks.CreateBlock(Menu("sound_sounds_menu", "SOUND_MENU", "walk2"));
        Assert.Equal(["walk", "walk2", "walk3"], sprite.getCostumes().Select(each => each.name));

        // The return value is the name really given. "run" is still free for the first costume
        // renamed, so the next one to ask for it gets "run2".
        Assert.Equal("run", sprite.Sprite!.SetCostumesName(1, "run"));
        Assert.Equal("run2", sprite.Sprite.SetCostumesName(0, "run"));

        Assert.Equal("run", sprite.blocks.getBlock("looks_costume")!.GetFieldValue("COSTUME"));
        Assert.Equal("walk2", sprite.blocks.getBlock("sound_sounds_menu")!.GetFieldValue("SOUND_MENU"));
    }

    [Fact]
    public void Clone_is_like_its_sprite_but_has_values_of_its_own()
    {
        using var stage = new TestStage();
        var sprite =
            stage.AddSprite("sprite", TestStage.Costume("a", 10, 10, SKColors.Red), TestStage.Costume("b", 1000, 10, SKColors.Red));
        var own = sprite.CreateVariable("v", Variable.SCALAR_TYPE, null)!;
        var shared = stage.Stage.CreateVariable("s", Variable.SCALAR_TYPE, null)!;
        own.value = 1;
        sprite.setSize(300);
        sprite.CurrentCostume = 1; // too wide for that size, which it keeps all the same
        sprite.setXY(30, 40, false);
        sprite.setRotationStyle("left-right");
        sprite.setDirection(-90);
        sprite.setEffect("ghost", 20);
        sprite.penState.diameter = 7;

        // Cloned after all the settings, since the clone takes them over as they are now. What is
        // changed on it afterwards must not reach the sprite.
        var clone = stage.Clone(sprite);
        clone.GetVariableGlobalById(own.id)!.value = 5;
        clone.GetVariableGlobalById(shared.id)!.value = 6;
        clone.penState.diameter = 2;

        // The sprite's own variable keeps 1 although the clone's was set to 5. The stage's
        // variable is one and the same for both, so the 6 written through the clone is seen here.
        Assert.Equal((1L, 6L, 7f), (own.value.LongValue, shared.value.LongValue, sprite.penState.diameter));
        Assert.Equal((30, 40, -90, 300, 1, 20f),
            (clone.X, clone.Y, clone.Direction, clone.Size, clone.CurrentCostume, clone.effects["ghost"]));
        // Equal bounds show that the clone's drawing state was taken over too, not just its
        // numbers.
        Assert.Equal(sprite.getAABB(false), clone.getAABB(false));
        Assert.Same(sprite.blocks, clone.blocks);
    }

    [Fact]
    public void Three_hundred_clones_may_live_and_go_with_their_sprite()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 10, 10, SKColors.Red);
        for (int i = 0; i < 300; i++) stage.Clone(sprite);
        // At 300 clones makeClone answers null instead of throwing. Removing any one of them makes
        // room for another.
        Assert.Null(sprite.makeClone());
        stage.Manager.Remove(sprite.Sprite!.clones[7]);
        Assert.NotNull(stage.Clone(sprite));
        Assert.Null(stage.Stage.makeClone());

        stage.Manager.Remove(sprite);
        // The one target left is the stage; the clones went with their sprite.
        Assert.Equal((1, 0), (stage.Manager.Count, stage.Context.clones.Count));
    }

    [Fact]
    public void Copied_sprite_brings_its_scripts_with_variables_of_its_own()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("cat", 10, 10, SKColors.Red);
        var lives = sprite.CreateVariable("lives", Variable.SCALAR_TYPE, "lives id")!;
        lives.value = 3;
        var block = Menu("data_setvariableto", "VARIABLE", "");
        // Menu makes a field with a plain value. A variable's field also carries the id, which the
        // copy has to exchange for that of its new variable.
        block.fields["VARIABLE"] = new Field("VARIABLE", lives.id, "lives", Variable.SCALAR_TYPE);
        // Only a block at the top counts as a script, and the copy is found through its list of
        // scripts below.
        block.topLevel = true;
        sprite.blocks!.CreateBlock(block);

        var copy = sprite.duplicate()!;
        // duplicate only makes the copy; it joins the stage when the manager is given it.
        stage.Manager.Add(copy);

        var copied = copy.blocks!.getBlock(Assert.Single(copy.blocks.scripts))!;
        Assert.NotEqual(block.id, copied.id);
        // Follows the copied block to its variable. Had the block kept the old id, it would not
        // lead to the copy's own "lives".
        var variable = copy.GetVariableGlobalById(copied.GetFieldValue("VARIABLE")!)!;
        Assert.Equal(("cat2", "lives", 3L), (copy.GetName(), variable.name, variable.value.LongValue));
        variable.value = 4;
        Assert.Equal(3, lives.value.LongValue);
        // The copy must still have its picture once the sprite it came from is gone.
        stage.Manager.Remove(sprite);
        Assert.NotNull(copy.getCostumeTexture());
    }

    [Fact]
    public void Deleted_variable_stays_while_another_sprite_uses_it()
    {
        using var stage = new TestStage();
        var used = stage.Stage.CreateVariable("used", Variable.SCALAR_TYPE, null)!;
        var free = stage.Stage.CreateVariable("free", Variable.SCALAR_TYPE, null)!;
        var sprite = stage.AddSprite("sprite", 10, 10, SKColors.Red);
        var block = Menu("data_variable", "VARIABLE", "");
        block.fields["VARIABLE"] = new Field("VARIABLE", used.id, "used", Variable.SCALAR_TYPE);
        sprite.blocks!.CreateBlock(block);

        // Both calls succeed, but "used" is only marked as deleted because a block of the sprite
        // refers to it. "free" disappears at once.
        Assert.True(stage.Stage.DeleteVariable(used.id));
        Assert.True(stage.Stage.DeleteVariable(free.id));

        Assert.Equal(used, Assert.Single(stage.Stage.variables.Values));
        Assert.True(used.deletedWithUsing);
        // Given blocks that still use the variable, this takes the mark away again.
        stage.Stage.UpdateVariableDeleted(sprite.blocks);
        Assert.False(used.deletedWithUsing);
    }

    /// <summary>
    /// Orders are written from back to front. Steps beyond either end stop there, even for the
    /// smallest int, which has no positive counterpart. The stage can't be moved, and "behind" puts
    /// the first sprite directly below the second.
    /// </summary>
    [Theory]
    [InlineData("front A", "B C A")]
    [InlineData("back C", "C A B")]
    [InlineData("forward 10 A", "B C A")]
    [InlineData("forward 1 A", "B A C")]
    [InlineData("forward -1 A", "A B C")]
    [InlineData("forward -2147483648 C", "C A B")]
    [InlineData("forward 1 Stage", "A B C")]
    [InlineData("behind C A", "C A B")]
    [InlineData("behind A C", "B A C")]
    public void Layers_after(string command, string order)
    {
        using var stage = new TestStage();
        foreach (string name in new[] { "A", "B", "C" }) stage.AddSprite(name, 10, 10, SKColors.Red);
        string[] words = command.Split(' ');
        // Takes the name's position in the command, as "forward" has a number before it.
        RenderedTarget Named(int word) => stage.Manager.GetTargetByName(words[word])!;
        switch (words[0])
        {
            case "front": Named(1).goToFront(); break;
            case "back": Named(1).goToBack(); break;
            case "forward": Named(2).goForwardLayers(int.Parse(words[1])); break;
            case "behind": Named(1).goBehindOther(Named(2)); break;
        }
        var layers = stage.Manager.targetsLayerOrder;
        // The first two entries are not the sprites under test. The numbers checked next must run
        // on without gaps from 2, whatever was moved.
        Assert.Equal(order, string.Join(' ', layers.Skip(2).Select(target => target.GetName())));
        Assert.Equal([0, 2, 3, 4, 5], layers.Select(target => target.LayerOrder));
    }

    /// <summary>
    /// The opcode doubles as the id, which lets tests find a block by its opcode. Two blocks of one
    /// kind in the same sprite would therefore collide.
    /// </summary>
    private static BlockSkeleton Menu(string opcode, string field, string value)
    {
        var block = new BlockSkeleton { id = opcode, Opcode = opcode };
        block.fields[field] = new Field(field, value);
        return block;
    }
}
