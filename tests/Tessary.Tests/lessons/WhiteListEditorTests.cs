/*
 * Works the panel in which a teacher chooses the blocks a student may use, through clicks, drags
 * and keys on a running editor. Each test opens the panel from the bar, changes blocks or category
 * buttons, and then saves or closes; the outcome is read from the stored JSON text or from the
 * greyed state of the blocks. That text has one member for each category, holding XML. Setting it
 * directly skips the panel, which is how damaged or unfamiliar lists are brought in.
 */
using System.Numerics;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Tessary.Tests.Editor;
using Tessary.Tests.Ide;
using Toolkit;

namespace Tessary.Tests.Lessons;

[Collection(EditorCollection.Name)]
public sealed class WhiteListEditorTests : IDisposable
{
    private const string Move = "motion_movesteps";

    private readonly TempFolder _folder = new();
    private readonly TestEditor _editor = new(new TestProgram(enter: launcher => launcher.OnEnterChallengeTeacherMode()));

    private TestProgram Program => _editor.Program;

    private WhiteListPanelView Panel => Program.Context.uiManager.WhiteListPanel!;

    /// <summary>
    /// Found through the panel on every use, so it stays right after the panel has been closed and
    /// opened again.
    /// </summary>
    private StrongerButton Looks => Panel.whiteListToolbar.toggles[1].toggle;

    private IEnumerable<BlockSvg> Blocks => Panel.whiteListWorkspace.categories.SelectMany(column => column.blocks);

    private string? Stored { get => _editor.Toolbox.whiteListString; set => _editor.Toolbox.SetWhiteList("project.xml", value); }

    public void Dispose()
    {
        // The editor goes first, so that the program has ended before the folder with its lesson
        // file is deleted.
        _editor.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Student_gets_the_chosen_blocks_with_the_teachers_values_and_keeps_away_from_the_lessons_file()
    {
        Open();
        // A click on each button turns its whole category off. Starting from nothing, the single
        // block tapped next is the only one the student may get.
        foreach (CategoryToggle toggle in Panel.whiteListToolbar.toggles.AsEnumerable().Reverse()) Program.Click(toggle.toggle);
        BlockSvg move = Blocks.First(block => block.rawType == Move);
        Assert.Equal(3020, Panel.whiteListWorkspace.virtualPanel.layout.width);
        for (int clicks = 0; clicks < 2; clicks++) _editor.Tap(move); // a double click chooses as one does
        BlockSvg steps = (BlockSvg)move.GetChildren(true)[0];
        _editor.Tap(steps.GetSvgRoot()!);
        Program.Step(20);
        // The input box has to open over the number that was tapped, within two units, although
        // the panel may have scrolled.
        Assert.Equal(steps.GetSvgRoot()!.worldBound.center.X, WidgetKit.view!.Q<FieldInputBox>()!.worldBound.center.X, 2f);
        Program.Input.Type("3");
        Program.Step(3);
        Program.Context.uiManager.Change(() => Program.Click(Panel.saveBtn));

        // One path serves both as the answer to the save dialog and as the file that is reopened
        // in the student's skin.
        string lesson = Program.Desktop.ChosenFile = Program.Launcher.Sb3Path = _folder.PathOf("Lesson.sb3");
        Program.Click(Program.Bar.LocalSaveBtn);
        Program.Until(() => !Program.Context.uiManager.Sb3Changed);
        Program.Reopen(Program.Launcher.OnEnterChallengeStudentMode);

        BlockSvg offered = Assert.Single(_editor.Palette);
        Assert.Equal((Move, "3"), (offered.rawType, offered.GetChildren(true)[0].GetField("NUM")!.GetText()));
        // With no file chosen nothing needs to be written; only the name that the program suggests
        // is of interest.
        Program.Desktop.ChosenFile = null;
        Program.Bar.Save();
        Assert.NotEqual(lesson, Program.Desktop.Suggestion);
    }

    [Fact]
    public void Saving_again_changes_nothing_and_closing_forgets()
    {
        Open();
        Assert.DoesNotContain(Blocks, block => block.isBleak);
        Program.Click(Panel.whiteListToolbar.toggles[1].toggle);
        _editor.Tap(Blocks.First());
        Program.Click(Panel.saveBtn);
        string first = Stored!;
        // The member looks is missing because its button was clicked, while motion stays although
        // one of its blocks was greyed.
        Assert.Equal(
            "motion sound events control sensing operators variables myBlocks challenge",
            string.Join(' ', JObject.Parse(first).Properties().Select(member => member.Name)));

        // This second change is given up with the close button, so the save after reopening must
        // produce the first text again, character for character.
        Open();
        _editor.Tap(Blocks.First());
        Program.Click(Panel.closeBtn);
        Open();
        Program.Click(Panel.saveBtn);
        Assert.Equal(first, Stored);
    }

    [Fact]
    public void The_button_of_a_category_that_was_hidden_before_shows_it()
    {
        Open();
        Program.Click(Looks);
        Assert.Equal("Show Looks", Looks.Q<Label>()!.text);
        Program.Click(Panel.saveBtn);
        // Reopening builds the panel from the stored text, in which the category is missing; the
        // button must read its state from that and not from the earlier click.
        Open();
        Assert.Equal("Show Looks", Looks.Q<Label>()!.text);
        Program.Click(Looks);
        Assert.DoesNotContain(Blocks, block => block.isBleak);
    }

    [Fact]
    public void Dragging_a_block_scrolls_and_keys_do_not_delete_it()
    {
        Open();
        BlockSvg block = Blocks.ElementAt(5);
        _editor.Press(_editor.Grip(block));
        _editor.MoveBy(new Vector2(0, -40));
        _editor.MoveBy(new Vector2(0, -40));
        // Two moves of 40 upwards add up to a scroll of 80, which shows that the list moved and
        // not the block.
        Assert.Equal(80, Panel.whiteListWorkspace.scrollOffset.Y, 1f);
        _editor.Release();
        _editor.Keys(Key.Delete);
        // The block is neither greyed, so the drag did not count as a click, nor removed by the
        // Delete key.
        Assert.Equal((false, true), (block.isBleak, block.Workspace != null));
    }

    [Fact]
    public void A_colour_cannot_be_picked_from_the_stage_that_the_list_covers()
    {
        Open();
        Block colour = Blocks.First(block => block.rawType == "sensing_touchingcolor").GetChildren(true)[0];
        var field = (FieldColourSlider)colour.inputList[0].fieldRow[0];
        field.ShowEditor();
        Program.Step(20);
        Assert.False(DropDownKit.view!.Required("eyedropper").IsSeen());
    }

    /// <summary>
    /// The first three rows are an array in place of an object, a number in place of XML, and
    /// broken XML. They leave every block that is checked available. The last is readable apart
    /// from one unknown block, so its valid choice holds and the others turn grey.
    /// </summary>
    [Theory]
    [InlineData("[1]", false)]
    [InlineData("""{"motion":"<category><block type='motion_movesteps'/></category>","looks":7}""", false)]
    [InlineData("""{"motion":"<category><block</category>"}""", false)]
    [InlineData("""{"motion":"<category><block type='motion_movesteps'><next><block type='pi'/></next></block></category>"}""", true)]
    public void Damaged_list_still_opens(string text, bool greysTheOthers)
    {
        Stored = text;
        Open();
        Assert.Single(Program.TakeErrors());
        Assert.False(Blocks.Single(block => block.rawType == Move).isBleak);
        // Opening reports one error but leaves the stored text as it was; only a save would
        // replace it.
        Assert.Equal((greysTheOthers, text), (Blocks.Last().isBleak, Stored));
    }

    [Fact]
    public void Category_without_a_column_is_written_back()
    {
        // The panel has no column for this category, so a save that wrote only its columns would
        // lose it.
        Stored = """{"robot":"<category></category>"}""";
        Open();
        Program.Click(Panel.saveBtn);
        Assert.Equal("<category></category>", (string?)JObject.Parse(Stored!)["robot"]);
    }

    private void Open() => Program.Click(Program.Bar.WhiteListBtn);
}
