using System.Globalization;
using System.Xml;
using Newtonsoft.Json.Linq;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A block tree was deleted.</summary>
internal sealed class EventsBlockDelete : EventsBlockBase
{
    private readonly Vector2<float> _dragWay;
    private readonly int _turn = -1;

    /// <param name="block">Has to be at the top level already.</param>
    /// <param name="isFromDrag">The block was dragged from the given position into a delete area.</param>
    public EventsBlockDelete(Block? block, bool isFromDrag, float originXPosBeforeDrag, float originYPosBeforeDrag) : base(block)
    {
        if (block?.GetParent() != null)
        {
            BlockLog.Warn("Connected blocks cannot be deleted.");
            return;
        }
        Type = Events.DELETE;
        if (block == null) return;
        isProcDefBlock = block.realtype == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE;
        Ids = Events.GetDescendantIds(block);
        _turn = block.LiveWorkspace.Scripts.TurnOf(block);
        if (!block.LiveWorkspace.Rendered)
        {
            OldXml = Xml.BlockToDom(block);
            return;
        }
        (block as BlockSvg)?.SettleComments(); // an earlier edit of the same step may have changed the block's width
        OldXml = Xml.BlockToDomWithXY(block);
        if (!isFromDrag) return;
        // Comments were dragged along with the block; undo brings them back to where the drag began.
        var (x, y) = block.GetRelativeToSurfaceXY();
        _dragWay = new(x - originXPosBeforeDrag, y - originYPosBeforeDrag);
        ValidCommentPos(OldXml, new(-_dragWay.x, -_dragWay.y));
    }

    public bool isProcDefBlock { get; set; }

    public XmlElement? OldXml { get; set; }

    public List<string> Ids { get; set; } = [];

    /// <summary>Moves the comments inside a block's element.</summary>
    public static void ValidCommentPos(XmlNode xmlNode, Vector2<float> validOffsetX)
    {
        for (var at = xmlNode; at != null; at = XmlUtil.Following(at, xmlNode, enter: true))
        {
            if (at.Name.Equals("comment", StringComparison.OrdinalIgnoreCase))
            {
                Move(at, "x", validOffsetX.x);
                Move(at, "y", validOffsetX.y);
            }
        }

        static void Move(XmlNode comment, string name, float by)
        {
            _ = float.TryParse(XmlUtil.GetAttribute(comment, name), CultureInfo.InvariantCulture, out var old);
            XmlUtil.SetAttribute(comment, name, Xml.WholeNumber(old + by));
        }
    }

    /// <summary>A refused deletion carries nothing.</summary>
    public override bool IsNull() => Type == "";

    public override void Run(bool forward)
    {
        if (GetEventWorkspace() is not { } workspace) return;
        if (forward) DisposeBlocks(workspace, Ids, "Can't delete non-existent block: ");
        else if (OldXml != null)
        {
            Load(workspace.View == null ? OldXml : WithCommentsAtDrop(OldXml), workspace);
            workspace.Scripts.GiveBackTurn(BlockId, _turn);
        }

        if (isProcDefBlock) RefreshPalette(workspace);
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["ids"] = ProcedureUtils.ListToJsonString(Ids);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        Ids = ReadIds(json);
    }

    // On the screen comments follow their block, and the undo of the drag is still to come.
    private XmlElement WithCommentsAtDrop(XmlElement xml)
    {
        var copy = (XmlElement)xml.CloneNode(true);
        ValidCommentPos(copy, _dragWay);
        return copy;
    }
}
