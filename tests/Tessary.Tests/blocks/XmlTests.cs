/*
 * Checks the way of scripts between XML text, the workspace and the script store: odd characters,
 * unreadable scripts, great depth, loading over several frames, and the reading of attributes. A
 * test makes its own TestTarget, loads XML and compares snapshots, ids or the XML written back.
 * Loading touches the static event switches and the undo stack, so some tests also check that
 * events are on again and that a load is undone as one step.
 */
using System.Xml;
using Tessary.Blockwork;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public class XmlTests
{
    /// <summary>
    /// The last text is hard on XML: a reader turns a bare carriage return into a line feed unless
    /// it is encoded, and XML 1.0 has no way to write U+0007, not even as a character reference.
    /// </summary>
    [Theory]
    [InlineData(@"a < b & 'c' \")]
    [InlineData("<b>&amp;</b> \"]]>")]
    [InlineData("  积木 😀\nnext line\r\u0007 ")]
    public void A_typed_text_survives_file_editor_and_clipboard(string typed)
    {
        using var target = new TestTarget();
        var block = target.New("event_broadcast");
        block.GetInput("BROADCAST_INPUT")!.connection!.Connect(target.Shadow("text", "TEXT", typed).outputConnection!, true);
        // The added full stop makes the comment differ from the field, so that mixing up the two
        // would show.
        block.SetCommentText(typed + ".");
        block.data = typed;
        var message = target.New("event_whenbroadcastreceived");
        // The field holds the variable's id, while the typed text is the variable's name.
        message.SetFieldValue(target.Add(typed, "broadcast_msg").id, "BROADCAST_OPTION");

        var before = target.Snapshot();
        // Passing through a string brings the encoding and the parser into play; handing over the
        // DOM directly would test neither.
        Reload(target, Xml.TextToDom(Xml.WorkspaceToDom(target.Workspace).OuterXml));
        Assert.Equal(before, target.Snapshot());

        // The indented form serves logs and dialogs; it must not harm a project that comes by.
        Reload(target, Xml.TextToDom(Xml.DomToText(Xml.WorkspaceToDom(target.Workspace))));
        Assert.Equal(before, target.Snapshot());

        // A target's scripts reach its workspace through the script store.
        Reload(target, Xml.TextToDom($"<xml>{target.blocks.ToXML()}</xml>"));
        // After this route the texts are compared one by one. The argument above was built before
        // Reload cleared the workspace, so it still held the scripts.
        var shadow = target.Workspace.GetAllBlocks().Single(each => each.realtype == "text");
        Assert.Equal(typed, shadow.GetFieldValue("TEXT"));
        Assert.Equal(typed, target.Workspace.GetBlockById(message.Id)!.GetField("BROADCAST_OPTION")!.GetText());
        Assert.Equal(typed + ".", target.Workspace.GetBlockById(block.Id)!.GetCommentText());
    }

    private static void Reload(TestTarget target, XmlNode xml)
    {
        // Events stay off until the method ends, covering both clearing and loading; the pause of
        // the scripts ends before the loading begins.
        using var quiet = Events.Off("test");
        using (target.Workspace.Scripts.Pause()) target.Workspace.Clear();
        Xml.DomToWorkspace(xml, target.Workspace);
    }

    /// <summary>
    /// Scripts b and c fail in an inner block, after their outer block has been met, and must
    /// vanish from the workspace whole. The value '1' of hasView is not a readable truth value.
    /// </summary>
    [Fact]
    public void One_unreadable_script_keeps_no_other_from_the_editor_or_the_project()
    {
        using var target = new TestTarget();
        const string xml =
            "<block type='event_whenflagclicked' id='a'/>"
            + "<block type='event_whenflagclicked' id='b'><next><block type='video_on' id='b2'/></next></block>"
            + "<block type='motion_movesteps' id='c'><value name='STEPS'><block type='control_wait_until' id='c2'>"
            + "<next><block type='control_forever' id='c3' hasView='1'/></next></block></value></block>"
            + "<block type='event_whenflagclicked' id='d'/>";
        var element = (XmlElement)Xml.TextToDom("<xml>" + xml + "</xml>");
        // The store takes in the four scripts first, so the comparison below can show whether a
        // failed load removes any of them.
        foreach (XmlElement script in element.ChildNodes) target.blocks.CreateBlock(script, true, null);
        var store = target.StoreSnapshot();

        // The exception has to wait until the remaining scripts are read: d comes after both bad
        // scripts and is still expected on the workspace.
        using (Events.Off("test")) Assert.Throws<FormatException>(() => Xml.DomToWorkspace(element, target.Workspace));

        Assert.Equal(["a", "d"], target.Workspace.topBlocks.Select(block => block.Id));
        Assert.Equal(store, target.StoreSnapshot());
        // The failed load must not leave the static event switch or the workspace's resizing
        // turned off.
        Assert.True(Events.IsEnabled());
        Assert.True(target.Workspace.resizesEnabled);
    }

    [Fact]
    public void A_very_long_script_is_read_written_and_deleted()
    {
        // A block and a next element per step nest the XML some 40,000 levels deep. Code that
        // calls itself per level could exhaust the stack, which ends the whole process instead of
        // failing one test.
        const int length = 20_000;
        using var target = new TestTarget();
        var xml = string.Concat(Enumerable.Repeat("<block type='motion_ifonedgebounce'><next>", length))
            + "<block type='motion_ifonedgebounce'/>" + string.Concat(Enumerable.Repeat("</next></block>", length));
        target.Load(xml);
        var top = target.Workspace.topBlocks.Single();
        // One more than the length, for the innermost block that has no next.
        Assert.Equal(length + 1, top.GetDescendants(true).Count);
        Assert.Equal(length + 1, target.blocks.blocks.Count);
        target.Workspace.Undo(false);
        Assert.Empty(target.Workspace.blockDB);
        Assert.Empty(target.blocks.blocks);
    }

    [Fact]
    public async Task A_workspace_loads_over_several_frames_as_one_step_of_undo()
    {
        using var target = new TestTarget();
        using var loop = new TestLoop(8, 8);
        const string Script = "<block type='control_forever'><statement name='SUBSTACK'><block type='looks_show'>"
            + "<next><block type='looks_hide'/></next></block></statement></block>";
        var xml = Xml.TextToDom($"<xml>{Script}{Script}{Script}</xml>");
        // With this value the loading gives back control after single blocks, on which the counts
        // below depend.
        Xml.awaitStep = -1;
        var loading = Xml.DomToWorkspaceAsync(xml, target.Workspace);
        var counts = new List<int>();
        // The loop drives the loading frame by frame; the bound of 50 keeps a load that never
        // finishes from hanging the test.
        for (; !loading.IsCompleted && counts.Count < 50; loop.Step())
        {
            counts.Add(target.Workspace.blockDB.Count);
            // While the loading pauses, other code may run, so it must find events on and no group
            // open.
            Assert.True(Events.IsEnabled() && Events.group == null);
        }
        // Three scripts of three blocks give the counts 1 to 9; Distinct allows for frames that
        // add no block.
        Assert.Equal(Enumerable.Range(1, 9), counts.Distinct()); // it pauses inside a script too
        Assert.True(loading.IsCompleted);
        Assert.Equal(await loading, target.Workspace.topBlocks.Select(block => block.Id));
        target.New("motion_movesteps"); // a step of its own
        // The first undo takes away only the block just made, the second the three loaded scripts
        // together.
        target.Workspace.Undo(false);
        Assert.Equal(3, target.Workspace.topBlocks.Count);
        target.Workspace.Undo(false);
        Assert.Empty(target.Workspace.topBlocks);
    }

    /// <summary>
    /// Words such as 'disabled' and 'False' are accepted in any of these spellings, and so are tags
    /// in capitals. A position that is not whole is dropped as a pair: x='12.5' sets y to 0 too,
    /// although y='1' could be read. A stop block for other scripts gets hasnext because a block
    /// follows it.
    /// </summary>
    [Theory]
    [InlineData("<block type='motion_movesteps' x='7' y='-3' disabled='disabled' deletable='False' movable='false'/>", "x=\"7\" y=\"-3\"")]
    [InlineData("<block type='motion_movesteps' x='12.5' y='1'/>", "x=\"0\" y=\"0\"")]
    [InlineData("<BLOCK type='control_if'><STATEMENT name='SUBSTACK'><block type='motion_movesteps'/></STATEMENT></BLOCK>", "<statement")]
    [InlineData("""
        <block type='control_stop'><field name='STOP_OPTION'>other scripts in sprite</field>
          <next><block type='motion_movesteps'/></next></block>
        """, "hasnext=\"True\"")]
    [InlineData("<block type='motion_turnright' collapsed='True'/>", "collapsed=\"True\"")]
    public void Xml_reads_as(string xml, string expected)
    {
        using var target = new TestTarget();
        target.Load(xml);
        Assert.Contains(expected, Xml.BlockToDomWithXY(target.Workspace.topBlocks.Single()).OuterXml);
    }

    [Fact]
    public void A_variable_that_is_gone_doesnt_stop_its_block_from_being_copied()
    {
        using var target = new TestTarget();
        var block = target.New("control_for_each");
        // No variable has this id; the XML must still carry it instead of failing on the lookup.
        block.SetFieldValue("lost", "VARIABLE");
        Assert.Contains("id=\"lost\"", Xml.BlockToDom(block).OuterXml);
    }
}
