using System.Globalization;
using System.Numerics;
using System.Xml;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The note attached to a block. It works with and without a view.</summary>
internal sealed partial class ZedavuzBlockComment : Icon, IComment, IBubbleContent
{
    private const float GapWhenOpen = 32, GapWhenFolded = 16, LongestLine = 240;

    private static readonly Vector2 SizeWhenClosed = new(160, 80);

    private string text;

    /// <summary>The bubble's corner on the canvas. An open bubble knows better.</summary>
    private float x, y;

    private float width = WorkspaceCommentSvg.DEFAULT_SIZE, height = WorkspaceCommentSvg.DEFAULT_SIZE;
    private bool isMinimized;

    /// <param name="x">Not a number: the comment finds its own place beside the block.</param>
    public ZedavuzBlockComment(BlockSvg block, string text, string? id, float x, float y, bool minimized) : base(block)
    {
        this.text = text;
        needsAutoPositioning = float.IsNaN(x) || float.IsNaN(y);
        this.x = float.IsNaN(x) ? 0 : x;
        this.y = float.IsNaN(y) ? 0 : y;
        isMinimized = minimized;
        Workspace = (WorkspaceSVG)block.LiveWorkspace;
        Id = string.IsNullOrEmpty(id) || Workspace.GetCommentById(id) != null ? Uid.GenUid() : id;
        Workspace.AddTopComment(this);
        CreateIcon();
    }

    public string Id { get; }

    public WorkspaceSVG Workspace { get; }

    /// <summary>Empty once the comment is gone.</summary>
    public string BlockId => block?.Id ?? "";

    /// <summary>Still to be placed beside its block.</summary>
    public bool needsAutoPositioning { get; private set; }

    public static void FireCreateEvent(IComment comment) => WorkspaceComment.FireCreateEvent(comment);

    public CommentType CommentType() => Blockwork.CommentType.ZedavuzBlockComment;

    public Workspace GetWorkspace() => Workspace;

    public Vector2<float> GetXY()
    {
        if (HasPlace) ComputeIconLocation(); // the block may have moved since the last layout
        return new(Place.X, Place.Y);
    }

    public Vector2 GetHeightWidth() => new(width, height);

    public Vector2 GetBubbleSize() => zedavuzBubble?.GetBubbleSize() ?? SizeWhenClosed;

    public Rect GetBoundingRectangle() => new(GetXY().x, GetXY().y, GetBubbleSize().X, GetBubbleSize().Y);

    public bool IsMinimized() => isMinimized;

    /// <summary>With what is being typed.</summary>
    public string GetText() => editor?.text ?? text;

    public void SetText(string text)
    {
        string old = this.text;
        this.text = text;
        ShowText();
        if (old != text) Events.Fire(new EventsCommentChange(this, old, text));
    }

    public void SetMinimized(bool isMinimize)
    {
        if (isMinimized == isMinimize) return;
        isMinimized = isMinimize;
        CommentTracking.Folded(this);
        Events.Fire(new EventsCommentChange(this, !isMinimize, isMinimize));
        zedavuzBubble?.SetPreviewText(GetText());
        zedavuzBubble?.SetMinimized(isMinimize);
    }

    public void SetSize(float width, float height)
    {
        Vector2 old = new(this.width, this.height);
        (this.width, this.height) = (width, height);
        zedavuzBubble?.SetBubbleSize(width, height);
        EventsCommentChange.FireResize(this, old, new(width, height));
        Workspace.ResizeContents();
    }

    public void MoveTo(float x, float y)
    {
        var moved = new EventsCommentMove(this);
        UpdatePos(x, y);
        zedavuzBubble?.MoveTo(x, y);
        moved.RecordNew();
        Events.Fire(moved);
        Workspace.ResizeContents();
    }

    /// <summary>Stores a position and raises no event.</summary>
    public void UpdatePos(float x, float y) => (this.x, this.y, needsAutoPositioning) = (x, y, false);

    /// <summary>The comment moves with its block.</summary>
    public void MoveBy(float dx, float dy) { }

    /// <summary>Puts a comment that has no place yet to the right of its block, where it covers nothing of the script.</summary>
    public void AutoPosition()
    {
        if (!needsAutoPositioning || block?.blockView == null) return;
        float top = iconXY.Y - ZedavuzBubbleView.TopBarSize / 2;
        float left = isMinimized ? iconXY.X + GapWhenFolded : RightEdgeOfScript(block, top, top + height) + GapWhenOpen;
        Vector2 place = Workspace.PlaceBesideComments(this, Vector2.Round(new(left, top)));
        UpdatePos(place.X, place.Y);
    }

    /// <summary>The first place only anchors the comment where it lies. From then on it goes along, also in the script store.</summary>
    public override void SetIconLocation(Vector2 xy)
    {
        bool follows = HasPlace;
        Vector2 place = follows ? Place + xy - iconXY : Place;
        base.SetIconLocation(xy);
        (x, y) = (place.X, place.Y);
        AutoPosition();
        if (follows) Workspace.Scripts.MoveComment(BlockId, place);
        else zedavuzBubble?.MoveTo(x, y);
    }

    public XmlElement ToXmlWithXY(bool opt_noId)
    {
        var element = XmlUtil.CreateDom("comment", null, GetText());
        XmlUtil.SetAttribute(element, "id", Id);
        XmlUtil.SetAttribute(element, "x", Xml.WholeNumber(GetXY().x));
        XmlUtil.SetAttribute(element, "y", Xml.WholeNumber(GetXY().y));
        XmlUtil.SetAttribute(element, "h", height.ToString(CultureInfo.InvariantCulture));
        XmlUtil.SetAttribute(element, "w", width.ToString(CultureInfo.InvariantCulture));
        XmlUtil.SetAttribute(element, "minimized", isMinimized.ToString());
        return element;
    }

    public override void Dispose()
    {
        if (block == null) return;
        editor?.Commit(); // later it would change a comment that is gone
        OnDispose(block);
        base.Dispose();
    }

    private Vector2 Place => zedavuzBubble?.GetRelativeToSurfaceXY() ?? new(x, y);

    /// <summary>How far the script reaches between two heights. A very long block is rather covered than cleared.</summary>
    private float RightEdgeOfScript(BlockSvg owner, float top, float bottom)
    {
        float edge = iconXY.X;
        foreach (Block each in owner.GetRootBlock().GetDescendants(false))
        {
            if (each is not BlockSvg { ViewPlace: { } corner, blockView: { } view }) continue;
            Vector2 end = corner + view.BodyRect.size * Constants.BLOCK_SCALE_DEFAULT;
            if (corner.Y < bottom && end.Y > top && end.X <= iconXY.X + LongestLine) edge = MathF.Max(edge, end.X);
        }

        return edge;
    }

    private void OnDispose(BlockSvg owner)
    {
        var deleted = Events.IsEnabled() ? new EventsCommentDelete(this) : null;
        owner.ForgetComment(this);
        Workspace.RemoveTopComment(this);
        if (deleted != null) Events.Fire(deleted);
    }
}
