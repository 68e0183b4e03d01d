/*
 * Runs behaviour trees tick by tick and stores one as bytes. The first test builds a tree from a
 * row of text, pushes it onto a runner and notes which leaves run in each tick; the leaves write
 * into one shared story, but each counts its own runs. The second loads a tree through a small
 * node factory, checks its links and offsets, and saves it again.
 */
using Tessary.Framework.BehaviorTrees;

namespace Tessary.Framework.Tests;

public class BehaviorTreeTests
{
    /// <param name="leaves">For each leaf, what it answers at each of its runs: Success, Failure or Pending.</param>
    /// <param name="expected">The leaves that ran in each tick, and how the tree ended.</param>
    [Theory]
    [InlineData("sequence", "S PS S", "01|12|Success")]
    [InlineData("sequence", "S F S", "01|Failure")]
    [InlineData("selector", "F PF F", "01|12|Failure")]
    [InlineData("selector", "F S S", "01|Success")]
    [InlineData("all", "F PS", "01|1|Failure")]
    [InlineData("any", "S PF", "01|1|Success")]
    [InlineData("inverter", "PF", "0|0|Success")]
    [InlineData("sequence", "", "|Invalid")]
    public void Tree_resumes_where_it_is_pending(string kind, string leaves, string expected)
    {
        // In "S PS S" leaf 1 is pending at first, so tick one tells "01|". Tick two resumes at
        // leaf 1 without running leaf 0 again and goes on to leaf 2: "12|", Success. In "F PS"
        // under "all" both leaves run in tick one, only the pending one runs again, and the
        // failure of leaf 0 still decides the end.
        var builder = new BehaviorTreeBuilder("root");
        _ = kind switch
        {
            "sequence" => builder.Sequence(kind),
            "selector" => builder.Selector(kind),
            "inverter" => builder.Inverter(kind),
            _ => builder.Parallel(kind, kind == "all" ? ParallelNode.BehaviorMode.SequenceMode : ParallelNode.BehaviorMode.SelectorMode),
        };
        string story = "";
        foreach (var (index, answers) in leaves.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            int run = 0;
            builder.Do($"{index}", () =>
            {
                story += index;
                // Begins again after the last answer. A leaf that runs uses up its answers within
                // a round, so the second round gets the same ones.
                char answer = answers[run++ % answers.Length];
                // Finds the status by its first letter; Single would throw if two statuses began
                // alike.
                return Enum.GetValues<BTNodeStatus>().Single(status => $"{status}"[0] == answer);
            });
        }

        // The node opened above has not been closed with End, so Build refuses, and the builder
        // must stay usable after that.
        Assert.Throws<InvalidOperationException>(builder.Build);
        BehaviorTree tree = builder.End().Build();
        var runner = new BehaviorTreeRunner();
        // The same tree is pushed a second time to show that an ended tree starts afresh.
        for (int round = 0; round < 2; round++)
        {
            story = "";
            runner.PushTree(tree);
            do
            {
                runner.Update();
                story += "|";
            }
            while (tree.Status == BTNodeStatus.Pending);
            Assert.Equal(expected, story + tree.Status);
        }
    }

    [Fact]
    public void Stored_tree_is_exact_to_the_byte()
    {
        const string Stored = "010052" + "0000803F" + "00000000" + "0100"
            + "05000000" + "0C00506172616C6C656C4E6F6465" + "010050" + "00000000" + "00000040" + "01000000" + "0100"
            + "06000000" + "0C00496E7665727465724E6F6465" + "010049" + "00000000" + "00000000" + "0000";
        var source = BehaviorTreeSource.Load(new Nodes(), new BytesReader(Convert.FromHexString(Stored)));
        Assert.Equal(("R", 1, 6, 2), (source.Name, source.Offset.x, source.MaxNodeId, source.GetNodeOffset(5).y));
        Assert.Equal(ParallelNode.BehaviorMode.SequenceMode, Assert.IsType<ParallelNode>(source.GetNode(6).parent).mode);

        var writer = new BytesWriter(200);
        source.Save(writer);
        // Saving what was loaded must give the very same bytes, so a change to the order or width
        // of a stored field fails here.
        Assert.Equal(Stored, Convert.ToHexString(writer.ToArray()));
    }

    private sealed class Nodes : INodeFactory
    {
        /// <summary>
        /// Every other name gives an inverter, which is enough for a tree of these two kinds.
        /// </summary>
        public BTNode CreateNode(string typeName, int id, string name) =>
            typeName == nameof(ParallelNode) ? new ParallelNode { id = id, name = name } : new InverterNode { id = id, name = name };
    }
}
