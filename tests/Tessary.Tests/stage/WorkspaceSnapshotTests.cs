/*
 * Loads XML into a workspace, fills block and comment data from it, and checks that the blocks are
 * linked, that they are objects apart from the target's own, and that free and tied comments both
 * arrive.
 */
using Tessary.Blockwork;
using Tessary.Tests.Blocks;
using Tessary.VM;

namespace Tessary.Tests.Stage;

[Collection(EditorCollection.Name)]
public class WorkspaceSnapshotTests
{
    [Fact]
    public void A_workspace_gives_a_store_of_its_own_and_all_its_comments()
    {
        using var target = new TestTarget();
        Xml.DomToWorkspace(Xml.TextToDom("""
            <xml>
              <comment id="free" x="5" y="6" w="200" h="100">loose</comment>
              <block type="event_whenflagclicked" id="hat">
                <next><block type="looks_show" id="show"><comment id="tied" x="1" y="2" w="90" h="80">why</comment></block></next>
              </block>
            </xml>
            """)!, target.Workspace);

        var (blocks, comments) = Target.FillDataFromWorkspace(target.Workspace, teacherMode: false);

        Assert.Equal("show", blocks.getBlock("hat")!.next);
        Assert.NotSame(target.blocks.getBlock("hat"), blocks.getBlock("hat"));
        // The block id tells the two kinds apart: null for the loose comment, the id of its block
        // for the tied one.
        Assert.Equal([("loose", null, 200), ("why", "show", 90)], comments.Values.Select(each => (each.text, each.blockId, each.width)));
    }
}
