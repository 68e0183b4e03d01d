/*
 * Checks how blocks are joined, parted and found near each other, using the connections of real
 * blocks in a TestTarget. New and At let a test name a block type and a place on it in words, and
 * Stack writes a chain of blocks as a string to compare. Each test gets a new target, which
 * Dispose releases afterwards.
 */
using Tessary.Blockwork;
using static Tessary.Blockwork.Connection;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public sealed class ConnectionTests : IDisposable
{
    private readonly TestTarget target = new();

    public void Dispose() => target.Dispose();

    private Block New(string type)
    {
        // "shadow" is no type of the catalogue but a word of these tests for a move block turned
        // into a shadow.
        if (type != "shadow") return target.New(type);
        var block = target.New("motion_movesteps");
        block.SetShadow(true);
        return block;
    }

    /// <summary>"next", "previous", "output" or the name of an input.</summary>
    private static Connection At(Block block, string place) => place switch
    {
        "next" => block.nextConnection!,
        "previous" => block.previousConnection!,
        "output" => block.outputConnection!,
        _ => block.GetInput(place)!.connection!,
    };

    /// <summary>
    /// Each row names two places and the expected answer. CONDITION refuses motion_xposition
    /// because its check fails, while STEPS takes the same block; an output against a previous
    /// connection already fails by its kind. A null block stands for no partner.
    /// </summary>
    [Theory]
    [InlineData("motion_movesteps", "next", "control_if", "previous", CAN_CONNECT)]
    [InlineData("motion_movesteps", "STEPS", "motion_xposition", "output", CAN_CONNECT)]
    [InlineData("motion_xposition", "output", "control_if", "previous", REASON_WRONG_TYPE)]
    [InlineData("control_if", "CONDITION", "motion_xposition", "output", REASON_CHECKS_FAILED)]
    [InlineData("control_if", "CONDITION", "argument_reporter_boolean", "output", CAN_CONNECT)]
    [InlineData("operator_not", "OPERAND", "sensing_of", "output", REASON_CHECKS_FAILED)]
    [InlineData("operator_not", "OPERAND", "data_itemnumoflist", "output", REASON_CHECKS_FAILED)]
    [InlineData("operator_gt", "OPERAND1", "data_itemnumoflist", "output", CAN_CONNECT)]
    [InlineData("operator_gt", "OPERAND1", "operator_compare", "output", CAN_CONNECT)]
    [InlineData("procedures_definition", "custom_block", "control_if", "previous", REASON_CUSTOM_PROCEDURE)]
    [InlineData("procedures_definition", "custom_block", "procedures_prototype", "previous", CAN_CONNECT)]
    [InlineData("control_if", "next", "procedures_prototype", "previous", REASON_CUSTOM_PROCEDURE)]
    [InlineData("control_if", "next", null, "", REASON_TARGET_NULL)]
    [InlineData("shadow", "next", "control_if", "previous", REASON_SHADOW_PARENT)]
    public void Blocks_join_by_these_rules(string one, string place, string? other, string otherPlace, int reason)
    {
        var mine = At(New(one), place);
        var theirs = other == null ? null : At(New(other), otherPlace);
        Assert.Equal(reason, mine.CanConnectWithReason(theirs));
        if (theirs == null) return;
        // The answer must not depend on which side is asked.
        Assert.Equal(reason, theirs.CanConnectWithReason(mine));
        // Connect has to refuse by an exception what the check forbids, so that a caller who skips
        // the check cannot build a forbidden join.
        if (reason != CAN_CONNECT) Assert.Throws<InvalidOperationException>(() => mine.Connect(theirs, false));
    }

    [Fact]
    public void A_shadow_makes_room_for_a_reporter_and_comes_back_as_it_was()
    {
        var move = New("motion_movesteps");
        var socket = At(move, "STEPS");
        var ten = target.Shadow("math_number", "NUM", "10");
        socket.Connect(ten.outputConnection!, true);

        var x = New("motion_xposition");
        socket.Connect(x.outputConnection!, true);
        // The shadow leaves the workspace while the reporter sits in the socket, so it can no
        // longer be found by its id.
        Assert.Null(target.Workspace.GetBlockById(ten.Id));

        x.Unplug();
        // The shadow is fetched again from the socket instead of using the old variable, because
        // the one that comes back may be another object. Its id, value and shadow state must be
        // the same.
        var back = socket.TargetBlock()!;
        Assert.Equal((ten.Id, "10", true), (back.Id, back.GetFieldValue("NUM"), back.IsShadow()));
    }

    [Fact]
    public void Stacks_open_close_and_heal()
    {
        Block a = New("event_whenflagclicked"), b = New("motion_movesteps"), c = New("control_wait"), loop = New("control_repeat");
        At(a, "next").Connect(At(b, "previous"), false);
        At(b, "next").Connect(At(c, "previous"), false);
        Assert.Equal("event_whenflagclicked motion_movesteps control_wait", Stack(a));

        // Dropped in between, a stack takes the rest below it.
        At(a, "next").Connect(At(loop, "previous"), false);
        Assert.Equal("event_whenflagclicked control_repeat motion_movesteps control_wait", Stack(a));

        // A mouth that takes a stack also takes its place.
        loop.Unplug(true);
        // Unplug with true has joined a and b again, so b hangs below a at this moment. Connecting
        // it to the mouth must take b and c away from a, which leaves just the hat and the loop.
        At(loop, "SUBSTACK").Connect(At(b, "previous"), false);
        Assert.Equal("event_whenflagclicked control_repeat", Stack(a));
        Assert.Equal("motion_movesteps control_wait", Stack(loop.GetInputTargetBlock("SUBSTACK")!));
        Assert.Same(loop, c.GetSurroundParent());

        // A cap cannot keep what it pushes out.
        var cap = New("control_forever");
        // control_forever has nothing to connect below, so the loop it displaces cannot be put
        // under it and becomes a top block.
        At(a, "next").Connect(At(cap, "previous"), false);
        Assert.Equal("event_whenflagclicked control_forever", Stack(a));
        Assert.Contains(loop, target.Workspace.topBlocks);

        // With the first argument true the gap closes: control_wait moves up into the mouth
        // instead of being deleted along with b.
        b.Dispose(true, false, false, 0, 0);
        Assert.Equal("control_wait", Stack(loop.GetInputTargetBlock("SUBSTACK")!));
    }

    private static string Stack(Block? block)
    {
        var types = new List<string>();
        for (; block != null; block = block.GetNextBlock()) types.Add(block.realtype!);
        return string.Join(' ', types);
    }

    [Fact]
    public void The_nearest_partner_is_found()
    {
        var mine = (RenderedConnection)At(New("control_wait"), "previous");
        var db = target.Workspace.ConnectionDBList![Constants.NEXT_STATEMENT];
        // Offsets from the point (100, 100). Their distances are 48, 48, 50 and about 49.03, the
        // last from 10² + 48² = 2404, and the fifth lies at the largest possible y, where a
        // careless subtraction could overflow.
        var near = new[] { (0, 48), (0, -48), (30, 40), (10, 48), (0, int.MaxValue) }.Select(place =>
        {
            var connection = (RenderedConnection)At(New("control_wait"), "next");
            // The connection gets its final place before it is added to the database, which is
            // searched by position.
            connection.InitPos(100 + place.Item1, 0);
            connection.y = place.Item2 == int.MaxValue ? int.MaxValue : 100 + place.Item2;
            db.AddConnection(connection);
            return connection;
        }).ToArray();
        mine.InitPos(90, 95);

        // The block has been dragged by (10, 5) since. Of two at the same distance the lower one is taken.
        Assert.Equal(new(near[0], 48), mine.closest(48, new(10, 5)));
        // The drag is only an offset for the search, and (90, 95) + (10, 5) gives (100, 100). The
        // connection itself must not have moved.
        Assert.Equal((90, 95), (mine.x, mine.y));
        mine.InitPos(100, 100);
        // Neighbours leaves out what lies exactly at the limit, whereas closest accepts it: 48
        // finds none here, yet the call above found a partner at 48. A limit of 50.1 takes in the
        // four near ones.
        Assert.Empty(mine.Neighbours(48));
        Assert.Equal(4, mine.Neighbours(50.1f).Count);
        Assert.Null(mine.closest(47, new(0, 0)).connection);

        // A block that is being dragged is passed over, so the equally distant one above takes its
        // place.
        near[0].GetSourceBlock()!.SetDragging(true);
        Assert.Same(near[1], mine.closest(48, new(0, 0)).connection);
        near[0].GetSourceBlock()!.SetDragging(false);
    }
}
