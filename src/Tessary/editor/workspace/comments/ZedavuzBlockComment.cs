using System.Globalization;
using System.Xml;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>The note attached to a block.</summary>
internal partial class ZedavuzBlockComment : IComment
{
    private const float DefaultSize = 200;

    private BlockSvg? block;
    private string text;
    private float x, y;
    private float width = DefaultSize, height = DefaultSize;
    private bool isMinimized;

    /// <param name="x">Not a number: the comment finds its own place beside the block.</param>
    public ZedavuzBlockComment(BlockSvg block, string text, string? id, float x, float y, bool minimized)
    {
        this.block = block;
        this.text = text;
        needsAutoPositioning = float.IsNaN(x) || float.IsNaN(y);
        this.x = float.IsNaN(x) ? 0 : x;
        this.y = float.IsNaN(y) ? 0 : y;
        isMinimized = minimized;
        Workspace = block.Workspace!;
        Id = string.IsNullOrEmpty(id) || Workspace.GetCommentById(id) != null ? Uid.GenUid() : id;
        Workspace.AddTopComment(this);
    }

    public string Id { get; }

    public Workspace Workspace { get; }

    /// <summary>Empty once the comment is gone.</summary>
    public string BlockId => block?.Id ?? "";

    /// <summary>Still to be placed when its bubble is first shown.</summary>
    public bool needsAutoPositioning { get; private set; }

    /// <summary>Whether its bubble is open.</summary>
    public bool IsVisible() => false;

    public CommentType CommentType() => Blockwork.CommentType.ZedavuzBlockComment;

    public Workspace GetWorkspace() => Workspace;

    public Vector2<float> GetXY() => new(x, y);

    public (float width, float height) GetHeightWidth() => (width, height);

    public bool IsMinimized() => isMinimized;

    public string GetText() => text;

    public void SetText(string text)
    {
        if (this.text == text) return;
        var old = this.text;
        this.text = text;
        Events.Fire(new EventsCommentChange(this, old, text));
    }

    public void SetMinimized(bool isMinimize)
    {
        if (isMinimized == isMinimize) return;
        isMinimized = isMinimize;
        Events.Fire(new EventsCommentChange(this, !isMinimize, isMinimize));
    }

    public void SetSize(float width, float height)
    {
        var old = new Vector2<float>(this.width, this.height);
        (this.width, this.height) = (width, height);
        if (old != new Vector2<float>(width, height))
            Events.Fire(new EventsCommentChange(this, old, new Vector2<float>(width, height)));
    }

    public void MoveTo(float x, float y)
    {
        var moved = new EventsCommentMove(this);
        UpdatePos(x, y);
        moved.RecordNew();
        Events.Fire(moved);
    }

    /// <summary>Stores a position without telling.</summary>
    public void UpdatePos(float x, float y)
    {
        (this.x, this.y) = (x, y);
        needsAutoPositioning = false;
    }

    /// <summary>The comment moves with its block.</summary>
    public void MoveBy(float dx, float dy) { }

    public XmlElement ToXmlWithXY(bool opt_noId)
    {
        var element = XmlUtil.CreateDom("comment", null, text);
        XmlUtil.SetAttribute(element, "id", Id);
        XmlUtil.SetAttribute(element, "x", Xml.WholeNumber(x));
        XmlUtil.SetAttribute(element, "y", Xml.WholeNumber(y));
        XmlUtil.SetAttribute(element, "h", height.ToString(CultureInfo.InvariantCulture));
        XmlUtil.SetAttribute(element, "w", width.ToString(CultureInfo.InvariantCulture));
        XmlUtil.SetAttribute(element, "minimized", isMinimized.ToString());
        return element;
    }

    public void Dispose()
    {
        if (block == null) return;
        var owner = block;
        var deleted = Events.IsEnabled() ? new EventsCommentDelete(this) : null;
        block = null;
        owner.ForgetComment(this);
        Workspace.RemoveTopComment(this);
        if (deleted != null) Events.Fire(deleted);
    }
}
