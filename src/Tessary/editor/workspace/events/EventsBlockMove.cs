/*
 * Records where a block was and where it went, each as parent id, input name and canvas position.
 * The constructor notes the old place, the block is then moved, and RecordNew notes the new one.
 * Run picks one side, unplugs the block, and either shifts it to the position or connects it to
 * the parent. A located block has a parent or a position, not both, and NoPosition marks the
 * missing position.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A block moved to another parent, or to another place on the canvas.</summary>
internal sealed class EventsBlockMove : EventsBlockBase
{
    /// <summary>Stands for "no position": a block inside another has none.</summary>
    private static readonly Vector2<float> NoPosition = new(float.MaxValue, float.MaxValue);

    /// <summary>
    /// The block's turn in the workspace's Scripts at construction, handed back when undo returns
    /// the block to the canvas; -1 without a block.
    /// </summary>
    private readonly int _oldTurn = -1;

    /// <summary>
    /// Takes the block's present place as the old one. A drag, which began elsewhere, sets <see cref="oldCoordinate"/> itself.
    /// </summary>
    public EventsBlockMove(Block? block) : base(block)
    {
        Type = Events.MOVE;
        if (block == null) return;
        (OldParentId, OldInputName, oldCoordinate) = Locate(block);
        _oldTurn = block.LiveWorkspace.Scripts.TurnOf(block);
    }

    /// <summary>Empty at the top level.</summary>
    public string OldParentId { get; set; } = "";

    public string NewParentId { get; set; } = "";

    /// <summary>Empty at the top level and below another block.</summary>
    public string OldInputName { get; set; } = "";

    public string NewInputName { get; set; } = "";

    public Vector2<float> oldCoordinate = NoPosition;
    /// <summary>
    /// Both start as NoPosition, because a default of (0, 0) would be a real place on the canvas.
    /// </summary>
    public Vector2<float> newCoordinate = NoPosition;

    public readonly record struct LocationInfo(string parentId, string inputName, Vector2<float> coordinate);

    /// <summary>
    /// Finds the block again by id, so it reports the place at the time of the call; a missing
    /// workspace or block gives empty ids and NoPosition.
    /// </summary>
    public LocationInfo CurrentLocation() =>
        Workspace.GetById(WorkspaceId)?.GetBlockById(BlockId) is { } block ? Locate(block) : new("", "", NoPosition);

    public void RecordNew()
    {
        (NewParentId, NewInputName, newCoordinate) = CurrentLocation();
    }

    /// <summary>
    /// A block at (40, 60) on the canvas gives ("", "", (40, 60)); the same block in input "A" of
    /// parent "p" gives ("p", "A", NoPosition).
    /// </summary>
    private static LocationInfo Locate(Block block)
    {
        if (block.GetParent() is { } parent) return new(parent.Id, parent.GetInputWithBlock(block)?.name ?? "", NoPosition);
        var (x, y) = block.GetRelativeToSurfaceXY();
        return new("", "", new(x, y));
    }

    /// <summary>
    /// The three parts must agree together: a move between two inputs of one parent differs in the
    /// input name alone.
    /// </summary>
    public override bool IsNull() =>
        OldParentId == NewParentId && OldInputName == NewInputName && IsSamePlace(oldCoordinate, newCoordinate);

    public override void Run(bool forward)
    {
        var workspace = GetEventWorkspace();
        if (workspace?.GetBlockById(BlockId) is not { } block)
        {
            BlockLog.Warn("Can't move non-existent block: " + BlockId);
            return;
        }
        var (parentId, inputName, position) = forward
            ? (NewParentId, NewInputName, newCoordinate)
            : (OldParentId, OldInputName, oldCoordinate);
        // Looked up before the block is touched, so a missing parent leaves the block where it is.
        var parent = parentId == "" ? null : workspace.GetBlockById(parentId);
        if (parentId != "" && parent == null)
        {
            BlockLog.Warn("Can't connect to non-existent block: " + parentId);
            return;
        }

        if (block.GetParent() != null) block.Unplug(false);
        // Testing x is enough, because Locate sets both coordinates or neither.
        if (position.x != NoPosition.x)
        {
            // Measured after the unplugging, since MoveBy takes a distance: a block now at (10,
            // 20) and bound for (50, 5) moves by (40, -15).
            var (x, y) = block.GetRelativeToSurfaceXY();
            block.MoveBy(position.x - x, position.y - y);
            if (!forward) workspace.Scripts.GiveBackTurn(BlockId, _oldTurn);
            return;
        }
        // An output connection takes precedence over a previous connection; a block with neither
        // ends in the warning below.
        var plug = block.outputConnection ?? block.previousConnection;
        // An empty input name means "below the parent", which makes sense just for a block with a
        // previous connection; for an output block the socket stays null.
        var below = plug?.Type == Constants.PREVIOUS_STATEMENT ? parent?.nextConnection : null;
        var socket = inputName != "" ? parent?.GetInput(inputName)?.connection : below;
        // The connection is checked before it is made; a refusal logs the warning and leaves the
        // block unplugged.
        if (plug != null && socket != null && plug.CanConnectWithReason(socket) == Connection.CAN_CONNECT)
            plug.Connect(socket, plug == block.outputConnection);
        else BlockLog.Warn("Can't connect to non-existent input: " + inputName);
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        if (NewParentId != "") json["newParentId"] = NewParentId;
        if (NewInputName != "") json["newInputName"] = NewInputName;
        // Left out for a connected block, in which case FromJson keeps NoPosition.
        if (newCoordinate.x != NoPosition.x) json["newCoordinate"] = PointText(newCoordinate);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        NewParentId = json.GetString("newParentId");
        NewInputName = json.GetString("newInputName");
        if (json.ContainsKey("newCoordinate")) newCoordinate = ReadPoint(json, "newCoordinate");
    }

    public override string GetPrintStringForDebug() =>
        base.GetPrintStringForDebug() + $", OldParentId = {OldParentId}, NewParenttId = {NewParentId}, OldInputName = {OldInputName}, "
        + $"NewInputName = {NewInputName}, OldCoordinate = {oldCoordinate}, NewCoordinate = {newCoordinate}";
}
