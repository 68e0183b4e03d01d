/*
 * Works with comments, free ones and those on blocks, mostly as a person would, through the
 * pointer, menus and keys of a whole TestEditor. Add, Type and Drag do the common steps. Stored
 * turns the comments of the sprite Fox into text and on the way compares them with the bubbles on
 * screen, so reading it is a check in itself. AssertHistory undoes and redoes the steps a test has
 * made and expects the Stored text of that time.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public sealed class CommentTests : IDisposable
{
    private readonly TestEditor _editor = new("flag show hide");

    public CommentTests() => _editor.Tap(_editor.EmptyPlace); // closes the palette

    private WorkspaceSVG Workspace => _editor.Workspace;

    /// <summary>
    /// The first bubble found, looked up anew at each use: a test with several comments has to hold
    /// on to the view it means.
    /// </summary>
    private ZedavuzBubbleView Bubble => _editor.Root.Q<ZedavuzBubbleView>()!;

    private Vector2 Bar => Bubble.TopBar.worldBound.center;

    /// <summary>The comments as a file would have them, which must be as they are seen.</summary>
    private string Stored
    {
        get
        {
            List<Comment> records = RecordsOf(_editor.Program["Fox"]);
            VisualElement canvas = Workspace.GetCanvas()!.contentContainer!;
            IEnumerable<ZedavuzBubbleView> views = Workspace.GetBubbleCanvas()!.QueryAll<ZedavuzBubbleView>();
            Assert.Equal(records.Select(Expected).Order(), views.Select(Seen).Order());
            return string.Join(" | ", records.Select(Outline).Order());

            string Seen(ZedavuzBubbleView view)
            {
                // Converted to canvas coordinates, in which the records are kept, so zoom and
                // scrolling play no part.
                Vector2 place = Vector2.Round(view.BubbleBack.ChangeCoordinatesTo(canvas, default));
                return $"{(int)place.X},{(int)place.Y} {view.Width}x{view.Height} {view.Q<TextField>()!.text}";
            }

            // A folded comment is seen as 160x32, while its record keeps the full size.
            static string Expected(Comment each) =>
                $"{each.x},{each.y} {(each.minimized ? "160x32" : $"{each.width}x{each.height}")} {each.text}";

            // The tests look for pieces of this text with their spaces, so its order and spacing
            // cannot change alone.
            static string Outline(Comment each) => $"{each.text} {each.x},{each.y} {each.width}x{each.height} {each.minimized}";
        }
    }

    public void Dispose() => _editor.Dispose();

    [Theory]
    [InlineData(true, false, 1)]
    [InlineData(true, true, 0.5f)]
    [InlineData(false, false, 0.5f)]
    [InlineData(false, true, 1)]
    public void Everything_done_with_a_comment_is_one_step_of_undo(bool onBlock, bool usesFinger, float zoom)
    {
        _editor.UsesFinger = usesFinger;
        Workspace.RootView!.SetScale(zoom);
        // states[0] is the state before the first action; Do adds one for each, and AssertHistory
        // then expects one undo step apiece.
        List<string> states = [Stored];
        Do(() => Add(onBlock), "Say something... ");
        // The typed text replaces the one a new comment begins with. Escape ends the typing, and
        // all of it has to be a single undo step.
        Do(() => { Type("a <b> & 中文\n2"); _editor.Keys(Key.Escape); }, "a <b> & 中文\n2 ");
        Vector2<float> place = Workspace.topComments[0].GetXY();
        // The pointer moves in window units and the records are in canvas units, hence the factor:
        // at zoom 0.5 a way of 10, 30 moves the comment by 20, 60.
        Do(() => Drag(Bar, new Vector2(20, 60) * zoom), $" {place.x + 20},{place.y + 60} ");
        Do(() => Drag(Bubble.ResizeGroup.worldBound.center, new Vector2(40, -300) * zoom), " 240x68 False");
        Do(() => _editor.Tap(Bubble.MinimizeArrow), " 240x68 True");
        Assert.Equal("a <b> & 中文...", Bubble.PreviewLabel.text);
        Do(() => _editor.Tap(Bubble.DeleteIcon), "");

        AssertHistory(states);

        void Do(Action action, string expected)
        {
            action();
            states.Add(Stored);
            Assert.Contains(expected, states[^1]);
            Assert.NotEqual(states[^2], states[^1]);
        }
    }

    [Fact]
    public void A_comment_goes_wherever_its_block_goes()
    {
        Add(onBlock: true);
        _editor.Keys(Key.Escape);
        // Adding the comment would otherwise be one more undo step than there are states, and
        // AssertHistory would end with a step left over.
        Workspace.ClearUndo();
        Vector2 offset = Offset(_editor["show"]);
        List<string> states = [Stored];
        Action[] edits =
        [
            () => _editor.Drag(_editor["whenflagclicked"], _editor.Grip(_editor["whenflagclicked"]) + new Vector2(30, 40)),
            () => _editor.Drag(_editor.Offered("movesteps"), _editor["whenflagclicked"].nextConnection!),
            () => _editor.Drag(_editor["show"], _editor.EmptyPlace - new Vector2(200, 0)),
            () => { _editor.OpenMenu(_editor.Grip(_editor["show"])); _editor.Choose("Duplicate"); },
            () => { _editor.Tap(_editor["show"]); _editor.Keys(Key.LeftControl, Key.C); _editor.Keys(Key.LeftControl, Key.V); },
            () => _editor.Drag(_editor["show"], _editor.Tabs.worldBound.center),
            Workspace.CleanUp,
        ];
        foreach (Action edit in edits)
        {
            edit();
            _editor.Program.Step(5);
            states.Add(Stored);
            List<Block> commented = Workspace.GetAllBlocks().FindAll(block => block.realtype == "looks_show");
            Assert.All(commented, block => Assert.Equal(offset, Offset(block)));
        }

        AssertHistory(states);

        static Vector2 Offset(Block block) =>
            Vector2.Round(((BlockSvg)block).comment!.Bubble!.GetRelativeToSurfaceXY() - ((BlockSvg)block).ViewPlace!.Value);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_comment_stays_in_sight_when_the_wheel_scrolls_during_a_drag(bool isDraggedByItsBlock)
    {
        Add(onBlock: true);
        _editor.Keys(Key.Escape);
        _editor.Press(isDraggedByItsBlock ? _editor.Grip(_editor["show"]) : Bar);
        _editor.MoveBy(new Vector2(100, 200));
        // Taken after the drag has begun and before the wheel turns: the canvas has to scroll
        // while the comment stays where it was in the window.
        var (held, scrolled) = (Bar, Workspace.RootView!.scrollOffset);
        _editor.Program.Input.Wheel(2);
        _editor.Program.Step(2);
        Assert.NotEqual(scrolled, Workspace.RootView.scrollOffset);
        Assert.InRange(Vector2.Distance(held, Bar), 0, 1.5);
        _editor.Release();
        Assert.InRange(Vector2.Distance(held, Bar), 0, 1.5);
    }

    [Theory]
    [InlineData("note")]
    [InlineData("")]
    public void A_comment_comes_back_to_its_place_on_a_block_whose_slot_moves_clear_of_the_notch(string text)
    {
        BlockSvg block = _editor.Drag(_editor.Offered("control_if"), _editor.EmptyPlace - new Vector2(300, 0));
        _editor.Drag(_editor.Offered("not"), block.GetInput("CONDITION")!.connection!);
        block.SetCommentText(text);
        string before = Stored;
        BlockDeletion.Delete(block, withAllBelow: false);
        Workspace.Undo(redo: false);
        // Undo brings back the block, its slot and the comment; the place can be compared only
        // after the layout that follows.
        _editor.Program.Step(2);
        Assert.Equal(before, Stored);
    }

    [Fact]
    public void A_new_comment_is_in_view_and_covers_nothing_of_its_script()
    {
        _editor.Drag(_editor.Offered("gotoxy"), _editor["hide"].nextConnection!);
        _editor.Drag(_editor.Offered("movesteps"), _editor.EmptyPlace).MoveBy(-2000, 0); // so that the canvas can be scrolled far
        // Leaves 100 between the grip of show and the right edge. A new comment is 200 wide, so it
        // comes into view only if the canvas scrolls.
        _editor["whenflagclicked"].MoveBy(Workspace.RootView!.worldBound.xMax - 100 - _editor.Grip(_editor["show"]).X, 0);
        _editor.Program.Wait(0.1);
        Add(onBlock: true);

        Rect paper = Bubble.BubbleBack.worldBound;
        Assert.InRange(paper.x, _editor["gotoxy"].blockView!.worldBound.xMax, Workspace.RootView.worldBound.xMax - paper.width);
    }

    [Fact]
    public void A_new_comment_leaves_every_other_in_sight()
    {
        _editor.Drag(_editor.Offered("movesteps"), _editor["hide"].nextConnection!);
        _editor.Drag(_editor.Offered("xposition"), _editor["movesteps"].GetInput("STEPS")!.connection!);
        foreach (string type in new[] { "movesteps", "xposition" })
        {
            _editor.OpenMenu(_editor.Grip(_editor[type]));
            _editor.Choose("Add Comment");
        }

        Add(onBlock: false);
        // Index 2 is the free comment, after the two on blocks; with two copies of it there are
        // five.
        for (int copies = 0; copies < 2; copies++) BlockworkStatics.Duplicate((IWorkspaceElement)Workspace.topComments[2]);
        _editor.Program.Step(3);

        ZedavuzBubbleView[] views = [.. Workspace.GetBubbleCanvas()!.QueryAll<ZedavuzBubbleView>()];
        Assert.Equal(5, views.Length);
        // Picks a point just inside the corner of a bubble's paper; finding anything that is not
        // part of that bubble means that something covers it.
        Assert.All(views, view => Assert.True(view.Contains(PickAt(view.BubbleBack.worldBound.position + new Vector2(8)))));

        VisualElement? PickAt(Vector2 place) => _editor.Root.panel!.Pick(place);
    }

    [Theory]
    [InlineData(true, "Delete")]
    [InlineData(false, "Duplicate, Delete")]
    public void A_comment_has_a_menu_and_is_deleted_on_the_tabs(bool onBlock, string menu)
    {
        Add(onBlock);
        _editor.OpenMenu(Bar);
        Assert.Equal(menu, _editor.Menu);
        _editor.Keys(Key.Escape);
        string before = Stored;

        // Drag takes a way and not a goal, hence the subtraction. Dropped there, the comment has
        // to go back to where it was.
        Drag(Bar, new Vector2(100, 200) - Bar); // over the stage it would be out of sight
        Assert.Equal(before, Stored);
        Drag(Bar, _editor.Tabs.worldBound.center - Bar);
        Assert.Equal("", Stored);
        Workspace.Undo(redo: false);
        _editor.Program.Step(2);
        Assert.Equal(before, Stored);
    }

    [Fact]
    public void A_free_comment_is_dragged_by_its_text_until_a_tap_selects_it()
    {
        Add(onBlock: false);
        // A new comment is open for typing; tapping elsewhere ends that, so that the drag starts
        // on one that is not selected.
        _editor.Tap(_editor.EmptyPlace + new Vector2(0, 200));
        Vector2 middle = Bubble.BubbleBack.worldBound.center;
        Drag(middle, new Vector2(30, 0));
        Assert.Equal(middle + new Vector2(30, 0), Bubble.BubbleBack.worldBound.center);
        Assert.Null(BlockworkStatics.selected);

        _editor.Tap(Bubble.BubbleBack); // below its only line
        _editor.Program.Step(4);
        Type(" It's mine");
        _editor.Tap(_editor["show"]);
        Assert.StartsWith("Say something... It's mine ", Stored);
    }

    [Fact]
    public void A_tap_on_a_free_comment_places_the_caret_and_brings_it_to_the_front()
    {
        Add(onBlock: false);
        Type("first");
        ZedavuzBubbleView first = Bubble;
        Vector2 start = first.Q<TextInput>()!.worldBound.position + new Vector2(1, 8);
        _editor.OpenMenu(first.BubbleBack.worldBound.position + new Vector2(60, -100)); // its paper will cover most of the first
        _editor.Choose("Add Comment");
        _editor.Program.Step(4);
        Type("second");

        // One tap has to do both: bring the covered comment to the front and put the caret before
        // its text, so that "at " comes before "first".
        _editor.Tap(start);
        _editor.Program.Step(4);
        Type("at ");
        _editor.Keys(Key.Escape);
        Assert.Contains("at first ", Stored);
        Assert.Same(first, Workspace.GetBubbleCanvas()!.QueryAll<ZedavuzBubbleView>().Last());
    }

    [Fact]
    public void A_double_click_selects_a_word_of_a_comment()
    {
        Add(onBlock: false);
        Type("one two");
        Vector2 start = Bubble.Q<TextInput>()!.worldBound.position + new Vector2(4, 8);
        _editor.Tap(_editor["show"]);
        // Two taps on one spot select "one", and the typed "1" takes its place.
        _editor.Tap(start);
        _editor.Tap(start);
        Type("1");
        _editor.Tap(_editor["show"]);
        Assert.Contains("1 two", Stored);
    }

    [Theory]
    [InlineData(true, "save")]
    [InlineData(false, "save")]
    [InlineData(true, "close")]
    [InlineData(false, "other sprite")]
    public void What_is_being_typed_is_not_lost(bool onBlock, string interruption)
    {
        Add(onBlock);
        // Cleared after the comment was added, so that only what is typed from here on can make
        // Close open its dialog.
        _editor.Program.Context.screen.Sb3Changed = false;
        Type("half a thou");
        RenderedTarget fox = _editor.Program["Fox"];

        if (interruption == "close") _editor.Program.Close();
        else if (interruption == "other sprite") _editor.Program.Targets.ChangeTarget(_editor.Program["Dog"].Sprite, false, false);
        Task? saving = interruption == "save" ? ProjectSaver.SaveProjectSb3(_editor.Program.Context, null) : null;
        _editor.Program.Step(2);
        // Without a save the task is null, and null != false holds, so the wait ends at once.
        _editor.Program.Until(() => saving?.IsCompleted != false);

        Assert.Equal("half a thou", RecordsOf(fox).Single().text);
        Assert.Equal(interruption == "close", _editor.Program.Dialog != null);
    }

    [Fact]
    public void Comments_of_a_file_stand_where_it_puts_them_and_showing_them_in_either_language_changes_nothing()
    {
        Add(onBlock: true);
        _editor.Tap(Bubble.MinimizeArrow);
        Add(onBlock: false);
        _editor.Drag(_editor.Offered("control_if"), _editor["hide"].nextConnection!)
            .SetCommentText("its slot is moved after the first layout");
        _editor.Program.Step(2);
        string before = Stored;

        _editor.SaveAndReopen();
        _editor.Program.Step(30);

        Assert.Equal(before, Stored);
        _editor.Program.Context.CurrentLocale = Core.Locale.LocaleLanguage.zh;
        _editor.Program.Step(5);
        Assert.Equal(before, Stored);
        // Neither the layout after opening nor the change of language may count as an edit or
        // leave something to undo.
        Assert.False(_editor.Program.Context.screen.Sb3Changed || Workspace.HasUndoStack());
        Assert.IsNotType<TextInput>(_editor.Root.panel!.focusedElement);
    }

    /// <summary>
    /// A Chinese character counts two and any other here one; characters are taken until the count
    /// reaches 12, and dots follow if some remain. So a and five Chinese ones make 11, the sixth
    /// makes 13, and nothing is cut.
    /// </summary>
    [Theory]
    [InlineData("twelve chars", "twelve chars")]
    [InlineData("thirteen char", "thirteen cha...")]
    [InlineData("一二三四五六七", "一二三四五六...")]
    [InlineData("a一二三四五六", "a一二三四五六")]
    public void A_folded_comment_shows_its_beginning(string text, string preview) =>
        Assert.Equal(preview, ZedavuzBubbleView.GetPreviewText(text));

    /// <summary>
    /// Comments of blocks hang on the blocks and free ones lie with the target; OfType drops the
    /// null of a block without one.
    /// </summary>
    private static List<Comment> RecordsOf(RenderedTarget target) =>
        [.. target.blocks!.blocks.Values.Select(block => block.comment).OfType<Comment>(), .. target.comments.Values];

    private void AssertHistory(List<string> states)
    {
        // With four states this undoes to 2, 1 and 0, then redoes to 1, 2 and 3. It works only if
        // the undo stack held no older steps when states[0] was taken.
        foreach (int state in Enumerable.Range(0, states.Count - 1).Reverse()) Replay(redo: false, state);
        Assert.False(Workspace.HasUndoStack());
        foreach (int state in Enumerable.Range(1, states.Count - 1)) Replay(redo: true, state);

        void Replay(bool redo, int state)
        {
            Workspace.Undo(redo);
            _editor.Program.Step(2);
            Assert.Equal((redo, state, states[state]), (redo, state, Stored));
        }
    }

    /// <summary>
    /// Ends with the new comment open and its text selected, so Type can follow directly; the steps
    /// give it time to take the focus.
    /// </summary>
    private void Add(bool onBlock)
    {
        _editor.OpenMenu(onBlock ? _editor.Grip(_editor["show"]) : _editor.EmptyPlace - new Vector2(100, 100));
        _editor.Choose("Add Comment");
        _editor.Program.Step(4);
    }

    private void Type(string text)
    {
        _editor.Program.Input.Type(text);
        _editor.Program.Step(2);
    }

    private void Drag(Vector2 from, Vector2 way)
    {
        _editor.Press(from);
        _editor.MoveBy(way);
        _editor.Release();
    }
}
