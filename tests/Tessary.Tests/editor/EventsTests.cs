/*
 * Checks how edits of blocks, variables and comments become events, how Events.Filter merges them,
 * and how the workspace undoes and redoes them in steps. Make and Tell translate between short
 * phrases and events, so the merging can be tested as text. The other tests edit through a
 * TestTarget, call Undo with false for back and true for forward, and compare snapshots or fields.
 * The event switch, the open group and the recording flag are static, so a test that left them
 * changed would disturb the next one.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Tests.Blocks;
using Tessary.VM;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public sealed class EventsTests : IDisposable
{
    private readonly TestTarget target = new();

    private WorkspaceSVG Workspace => target.Workspace;

    public void Dispose() => target.Dispose();

    /// <summary>"move A p q" from one parent to another, or "FIELD A 1 2" with the values of a field.</summary>
    private static EventsAbstract Make(string text)
    {
        // The phrases come from splitting at commas and start with a blank, which would otherwise
        // become an empty first word. Four words are needed.
        var word = text.Trim().Split(' ');
        if (word[0] == "move") return new EventsBlockMove(null) { BlockId = word[1], OldParentId = word[2], NewParentId = word[3] };
        // A first word other than move or mutation is taken as the name of a field.
        var element = word[0] == "mutation" ? "mutation" : "field";
        var change = new EventsBlockChange((Block?)null) { BlockId = word[1] };
        change.InitBlockChangeEvent(element, word[0], word[2], word[3]);
        return change;
    }

    /// <summary>
    /// The reverse of Make. A mutation needs no case of its own, because Make passes the word
    /// "mutation" as the name.
    /// </summary>
    private static string Tell(EventsAbstract e) => e switch
    {
        EventsBlockMove move => $"move {move.BlockId} {move.OldParentId} {move.NewParentId}",
        EventsBlockChange change => $"{change.Name} {change.BlockId} {change.OldValue} {change.NewValue}",
        _ => e.Type,
    };

    /// <summary>
    /// With forward false the list runs from new to old, so moves p to q and o to p become o to q.
    /// Changes of one field merge across a move, but two moves of A stay apart when a move of B
    /// lies between them. Mutations go to the front one after another, so C ends up before A. What
    /// ends where it began, like p to q to p or 1 to 1, disappears.
    /// </summary>
    [Theory]
    [InlineData("move A p q, move A o p", false, "move A o q")]
    [InlineData("NUM A 1 2, move A p q, NUM A 2 3", true, "NUM A 1 3, move A p q")]
    [InlineData("move A p q, move B p q, move A q r", true, "move A p q, move B p q, move A q r")]
    [InlineData("mutation A x y, move B p q, mutation C u v", true, "mutation C u v, mutation A x y, move B p q")]
    [InlineData("move B p q, mutation A x y", false, "mutation A x y, move B p q")]
    [InlineData("move A p q, move A q p, NUM B 1 1", true, "")]
    public void Events_that_follow_up_on_each_other_merge(string events, bool forward, string expected) =>
        Assert.Equal(expected, string.Join(", ", Events.Filter(events.Split(',').Select(Make).ToList(), forward).Select(Tell)));

    [Fact]
    public void One_user_action_is_one_step_and_changes_of_one_field_are_one_event()
    {
        var block = target.New("motion_setrotationstyle");
        // Creating the block is an event too; cleared away, it doesn't enter the counts below.
        Workspace.ClearUndo();
        using (Events.Grouped())
        {
            block.SetFieldValue("don't rotate", "STYLE");
            block.SetFieldValue("all around", "STYLE");
            block.SetDisabled(true);
        }
        block.SetFieldValue("left-right", "STYLE"); // belongs to no group
        block.SetFieldValue("all around", "STYLE");
        // The group leaves two events, one for the twice changed field and one for disabling; the
        // two changes outside add one each.
        Assert.Equal(4, Workspace.UndoStack.Count);

        Workspace.Undo(false);
        Assert.Equal("left-right", block.GetFieldValue("STYLE"));
        // This takes back the first ungrouped change, and the next undo the group as a whole.
        Workspace.Undo(false);
        Workspace.Undo(false);
        Assert.Equal(("left-right", false), (block.GetFieldValue("STYLE"), block.disabled));
        target.Sb3Changed = false;
        Workspace.Undo(false);
        Assert.False(target.Sb3Changed); // nothing was left to undo

        // The value alternates from the present false, so each call is a real change. New edits
        // also empty the redo stack filled by the undos above.
        for (var i = 0; i < 2000; i++) block.SetDisabled(i % 2 == 0);
        Assert.False(Workspace.HasRedoStack());
        // The full name is needed because the property Workspace hides the class.
        Assert.Equal(Tessary.Blockwork.Workspace.MAX_UNDO, Workspace.UndoStack.Count);
    }

    /// <summary>
    /// Each edit leaves the old name in another place: in a changed field, in a deleted block, in a
    /// shadow covered by a reporter, or in a shadow that has come back. The rename must reach it
    /// there, or undo would bring back a costume that no longer exists.
    /// </summary>
    [Theory]
    [InlineData("choose another")]
    [InlineData("delete")]
    [InlineData("cover")]
    [InlineData("uncover")]
    public void Undo_and_redo_know_a_renamed_costume_by_its_new_name(string edit)
    {
        // The second script holds the same word as plain text, which the rename must not touch.
        target.Load("""
            <block type='looks_switchcostumeto' id='switch'>
              <value name='COSTUME'><shadow type='looks_costume' id='menu'><field name='COSTUME'>cat-a</field></shadow></value></block>
            <block type='looks_say' id='say'>
              <value name='MESSAGE'><shadow type='text' id='words'><field name='TEXT'>cat-a</field></shadow></value></block>
            """);
        Block size = target.New("looks_size");
        Connection socket = Workspace.GetBlockById("switch")!.GetInput("COSTUME")!.connection!;
        // Done before the undo stack is cleared, so that only the uncovering can be undone.
        if (edit == "uncover") socket.Connect(size.outputConnection!, true);
        Workspace.ClearUndo();
        BlockworkStatics.Copy((BlockSvg)Workspace.GetBlockById("switch")!);
        using (Events.Grouped())
        {
            if (edit == "choose another") Workspace.GetBlockById("menu")!.SetFieldValue("cat-b", "COSTUME");
            if (edit == "delete") Workspace.GetBlockById("switch")!.Dispose();
            if (edit == "cover") socket.Connect(size.outputConnection!, true);
            if (edit == "uncover") size.outputConnection!.Disconnect(false);
            // With this text changed, the word cat-a is left in the snapshot only as a costume,
            // and the Replace below is a fair comparison. The undo later brings the text back and
            // shows that it was not renamed.
            Workspace.GetBlockById("words")!.SetFieldValue("other", "TEXT");
        }

        string edited = target.Snapshot();
        ((RenderedTarget)Workspace.DataBridge!.GetTarget()!).Sprite!.SetCostumesName(0, "tom");
        Assert.Equal(edited.Replace("cat-a", "tom"), target.Snapshot());
        edited = target.Snapshot();
        Assert.Contains(">tom<", BlockworkStatics.clipboardXml!.OuterXml);

        Workspace.Undo(false);
        // After undoing "uncover" the reporter covers the input again, and its shadow is not a
        // block of the workspace.
        Assert.Equal(edit == "uncover" ? null : "tom", Workspace.GetBlockById("menu")?.GetFieldValue("COSTUME"));
        Assert.Equal("cat-a", Workspace.GetBlockById("words")!.GetFieldValue("TEXT"));
        // The group was one step, and renaming the costume has added none.
        Assert.False(Workspace.HasUndoStack());
        Workspace.Undo(true);
        Assert.Equal(edited, target.Snapshot());
    }

    /// <summary>
    /// Two steps of 600 exceed the limit together, so the older one is dropped whole and its 600
    /// blocks stay. A last step of 1500 is kept entire although it alone exceeds the limit, at the
    /// cost of the 10 before it. Two steps of 500 fit.
    /// </summary>
    [Theory]
    [InlineData(new[] { 600, 600 }, 600)]
    [InlineData(new[] { 10, 1500 }, 10)]
    [InlineData(new[] { 500, 500 }, 0)]
    public void The_limit_of_undo_drops_whole_steps(int[] blocksOfSteps, int blocksLeft)
    {
        foreach (int count in blocksOfSteps)
        {
            // The group closes at the end of each pass, which makes one step of the inner loop.
            using var step = Events.Grouped();
            for (int i = 0; i < count; i++) target.Load("<block type='looks_show'/>");
        }

        while (Workspace.HasUndoStack()) Workspace.Undo(false);
        Assert.Equal(blocksLeft, Workspace.topBlocks.Count);
    }

    [Fact]
    public void Groups_and_quiet_stretches_end_when_something_fails()
    {
        Assert.Throws<ArgumentException>(() => target.New("no such block"));
        Assert.Throws<FormatException>(() => target.Load("<block type='control_if' hasView='maybe'/>"));
        // Put on the stack by hand, so that Undo meets an event whose Run throws.
        Workspace.UndoStack.Add(new FailingEvent { WorkspaceId = Workspace.Id });
        Assert.Throws<NotSupportedException>(() => Workspace.Undo(false));

        // Neither failed creation may leave a half-made block behind.
        Assert.Empty(Workspace.blockDB);
        Assert.Empty(Workspace.topBlocks);
        // In order: events are on, no group is open, and changes are recorded for undo.
        Assert.Equal((true, null, true), (Events.IsEnabled(), Events.group, Events.recordUndo));
    }

    private sealed class FailingEvent : EventsAbstract
    {
        public override void Run(bool forward) => throw new NotSupportedException();
    }

    [Fact]
    public void Filling_a_palette_changes_nothing_of_the_project()
    {
        // Must be set before the block is made, because creating it already sends an event.
        Workspace.IsFlyout = true;
        target.Sb3Changed = false;
        target.New("control_if").MoveBy(5, 5);
        Assert.False(target.Sb3Changed);
        Assert.Empty(target.blocks.blocks);
    }

    [Fact]
    public void Events_survive_as_json()
    {
        var block = target.New("control_if");
        block.MoveBy(2.5f, 3.5f);
        block.SetCommentText("a < b");
        foreach (var e in Workspace.UndoStack)
        {
            var json = e.ToJson();
            // Reading gets a clone, so the JSON compared below is certain to be untouched by it.
            var read = Events.FromJson((JObject)json.DeepClone(), Workspace)!;
            Assert.Equal(json.ToString(), read.ToJson().ToString());
            Assert.Equal((e.GetType(), Workspace.Id), (read.GetType(), read.WorkspaceId));
        }
        // An unknown type reads as null and does not throw.
        Assert.Null(Events.FromJson(new JObject { ["type"] = "other" }, Workspace));
    }

    [Fact]
    public void A_deleted_list_comes_back_with_its_items()
    {
        var list = target.Add("names", "list");
        list.value = new DataStruct([new DataStruct("Li"), new DataStruct("An")]);
        Workspace.DeleteVariableById(list.id);
        Assert.Null(Workspace.GetVariableById(list.id));
        // Counted after the deletion, so that the rise below can only come from the undo.
        var refreshed = target.ToolboxUpdates;
        Workspace.Undo(false);
        Assert.Equal("Li An", ((Variable)Workspace.GetVariableById(list.id)!).value.ToString());
        Assert.True(target.ToolboxUpdates > refreshed);
    }

    [Fact]
    public void Comments_are_edited_and_edits_taken_back()
    {
        // The first comment has no attributes and gets position 10, 10 and size 100 by 100. Its
        // text is decoded twice, by the XML parser to "&amp;" and then to "&". In the second,
        // halves round to even (12.5 to 12, 13.5 to 14, 200.5 to 200), and the unreadable height
        // becomes 10.
        target.Load("<comment>hi &amp;amp;</comment><comment x='12.5' y='13.5' w='200.5' h='x' minimized='TRUE'/>");
        var (first, second) = ((WorkspaceComment)Workspace.topComments[0], Workspace.topComments[1]);
        Assert.Equal("hi &", first.GetText());
        Assert.Equal((10f, 10f), (first.GetXY().x, first.GetXY().y));
        Assert.Equal(new Vector2(100, 100), first.GetHeightWidth());
        Assert.Contains("minimized=\"True\" x=\"12\" y=\"14\" h=\"10\" w=\"200\"", second.ToXmlWithXY(true).OuterXml);

        var block = (BlockSvg)target.New("control_if");
        block.SetCommentText("note");
        Workspace.ClearUndo();
        // A free comment and one attached to a block go through the same edits, as they are
        // different classes behind IComment.
        foreach (var comment in new IComment[] { first, block.comment! })
        {
            var before = comment.ToXmlWithXY(false).OuterXml;
            using (Events.Grouped())
            {
                comment.SetText("other");
                comment.SetSize(300, 150);
                comment.SetMinimized(true);
                if (comment == first) comment.MoveBy(5, 6); // a dragged bubble
                else comment.MoveTo(5, 6);
                comment.Dispose();
            }
            Assert.Null(Workspace.GetCommentById(comment.Id));
            // The changes and the disposal form one group, so one undo must restore text, size,
            // position and state together.
            Workspace.Undo(false);
            Assert.Equal(before, Workspace.GetCommentById(comment.Id)!.ToXmlWithXY(false).OuterXml);
            Workspace.Undo(true);
            Assert.Null(Workspace.GetCommentById(comment.Id));
            // After the redo, the store kept up by events must match one read anew from the
            // workspace.
            Assert.Equal(target.FreshStoreSnapshot(), target.StoreSnapshot());
        }
    }
}
