/*
 * Models a free comment: its text, place, open size and folded state, with events for the changes
 * and XML for storage. The constructor registers the comment with its workspace and fires the
 * create event; Dispose undoes the registration and clears Workspace, which from then on marks the
 * comment as gone. Loading goes from FromXml through Read, which parses the attributes, builds and
 * places the comment with events off, and then announces it once. Subclasses with a view override
 * the virtual methods and call the base for the data and the events.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A free note on the canvas.</summary>
internal class WorkspaceComment : IComment, IWorkspaceElement
{
    private const float DefaultSize = 100;
    /// <summary>
    /// Stands in for a number that cannot be read, and for a missing x or y; a missing size gets
    /// DefaultSize.
    /// </summary>
    private const float UnreadableNumber = 10;

    private readonly string id;
    protected Vector2<float> xy;
    protected float height;
    protected float width;
    protected bool isMinimized;
    private bool deletable = true;
    private bool movable = true;
    protected string content;

    /// <summary>
    /// Registers the comment and fires the create event while it still lies at (0, 0) and before a
    /// subclass's constructor body has run. Virtual methods reached from here must cope with that.
    /// </summary>
    public WorkspaceComment(Workspace workspace, string content, float height, float width, bool minimized, string? optId)
    {
        id = string.IsNullOrEmpty(optId) ? Uid.GenUid() : optId;
        Workspace = workspace;
        this.content = content;
        this.height = height;
        this.width = width;
        isMinimized = minimized;
        workspace.AddTopComment(this);
        FireCreateEvent(this);
    }

    public string Id => id;

    public Workspace? Workspace { get; private set; }

    public bool IsComment => true;

    public IComment Comment => this;

    public CommentType CommentType() => Blockwork.CommentType.WorkspaceComment;

    public Workspace? GetWorkspace() => Workspace;

    /// <summary>
    /// X is the width and Y the height, despite the order in the name.
    /// </summary>
    public Vector2 GetHeightWidth() => new(width, height);

    public float GetHeight() => height;

    /// <summary>
    /// Changes the number alone: no event is raised and no view is resized. SetSize does both jobs.
    /// </summary>
    public void SetHeight(float height) => this.height = height;

    public float GetWidth() => width;

    public void SetWidth(float width) => this.width = width;

    public virtual Vector2 GetBubbleSize() => new(width, height);

    public virtual Rect GetBoundingRectangle() => Rect.Zero;

    public virtual VisualElement? GetViewRoot() => null;

    public void ChangeToBleak(bool toBleak) => (GetViewRoot() as ZedavuzBubbleView)?.ChangeToBleak(toBleak);

    public bool IsMinimized() => isMinimized;

    /// <summary>
    /// A read-only workspace overrules the flag. Once the comment is disposed there is no workspace
    /// to ask, and the flag alone decides.
    /// </summary>
    public bool IsDeletable() => deletable && Workspace?.Options.readOnly != true;

    public void SetDeletable(bool deletable) => this.deletable = deletable;

    public bool IsMovable() => movable && Workspace?.Options.readOnly != true;

    public virtual void SetMovable(bool movable) => this.movable = movable;

    public virtual Vector2<float> GetXY() => xy;

    public virtual string GetText() => content;

    public virtual void SetText(string text)
    {
        // Setting the same text again raises no event, which lets a subclass pass on text that may
        // already be stored.
        if (content == text) return;
        var old = content;
        content = text;
        Events.Fire(new EventsCommentChange(this, old, text));
    }

    public virtual void SetMinimized(bool isMinimize)
    {
        if (isMinimized == isMinimize) return;
        isMinimized = isMinimize;
        // Past the check above the old state is the opposite of the new one, so the old value is
        // given as !isMinimize.
        Events.Fire(new EventsCommentChange(this, !isMinimize, isMinimize));
    }

    public virtual void SetSize(float width, float height)
    {
        Vector2 old = new(this.width, this.height);
        (this.width, this.height) = (width, height);
        EventsCommentChange.FireResize(this, old, new(width, height));
    }

    public virtual void MoveBy(float dx, float dy)
    {
        // Must be made before the comment moves, so that it can hold the old place; RecordNew then
        // adds the new one. From (10, 20), MoveBy(5, -5) leads to (15, 15).
        var moved = new EventsCommentMove(this);
        var from = GetXY();
        // Virtual, so a subclass moves its view in the same step.
        Translate(from.x + dx, from.y + dy);
        moved.RecordNew();
        Events.Fire(moved);
    }

    public virtual void MoveTo(float x, float y) => Translate(x, y);

    /// <summary>Raises no event.</summary>
    public virtual void Translate(float x, float y) => xy = new(x, y);

    public virtual void Select() { }

    public virtual void UnSelect() { }

    /// <summary>Fires the create event, as a step of undo of its own unless it is part of another.</summary>
    public static void FireCreateEvent(IComment comment)
    {
        // Checked first, so that no undo group is opened for an event that would not be fired.
        if (!Events.IsEnabled()) return;
        using var group = Events.Grouped();
        Events.Fire(new EventsCommentCreate(comment));
    }

    /// <summary>A workspace that is on the screen gets a comment with a bubble.</summary>
    public static WorkspaceComment FromXml(XmlNode xmlElement, Workspace workspace)
    {
        if (workspace is WorkspaceSVG { View: not null } shown) return WorkspaceCommentSvg.FromXml(xmlElement, shown, null);
        return Read(xmlElement, (text, height, width, folded, id) => new WorkspaceComment(workspace, text, height, width, folded, id));
    }

    /// <summary>What the element leaves out or garbles gets a default.</summary>
    public static Dictionary<string, string> ParseAttributes(XmlNode xmlElement)
    {
        return new()
        {
            ["id"] = Text("id"),
            ["h"] = Size("h"),
            ["w"] = Size("w"),
            ["x"] = ParseFloat(Text("x"), UnreadableNumber),
            ["y"] = ParseFloat(Text("y"), UnreadableNumber),
            ["minimized"] = Text("minimized").Equals("true", StringComparison.OrdinalIgnoreCase).ToString(),
            ["content"] = XmlUtil.TextContent(xmlElement),
        };

        string Text(string name) => XmlUtil.GetAttribute(xmlElement, name) ?? "";

        // A missing h gives "100", while h="abc" gives "10".
        string Size(string name) => ParseFloat(Text(name), Text(name).Length == 0 ? DefaultSize : UnreadableNumber);
    }

    public static string ParseFloat(string? value, float defaultValue)
    {
        // Null, "NaN" and a number too large for a float such as "1e99" all count as unreadable
        // and give the default. The invariant culture keeps the point as decimal sign on every
        // system.
        bool isNumber = float.TryParse(value, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number);
        return (isNumber ? number : defaultValue).ToString(CultureInfo.InvariantCulture);
    }

    public XmlElement ToXml(bool optNoId)
    {
        var element = XmlUtil.CreateDom("comment", null, GetText());
        if (!optNoId) XmlUtil.SetAttribute(element, "id", id);
        if (isMinimized) XmlUtil.SetAttribute(element, "minimized", "True");
        return element;
    }

    public virtual XmlElement ToXmlWithXY(bool optNoId)
    {
        var element = ToXml(optNoId);
        XmlUtil.SetAttribute(element, "x", Xml.WholeNumber(GetXY().x));
        XmlUtil.SetAttribute(element, "y", Xml.WholeNumber(GetXY().y));
        // The open size is written even when the comment is folded, so that unfolding after a load
        // restores it.
        XmlUtil.SetAttribute(element, "h", Xml.WholeNumber(height));
        XmlUtil.SetAttribute(element, "w", Xml.WholeNumber(width));
        return element;
    }

    public virtual void Dispose()
    {
        // A second call does nothing.
        if (Workspace == null) return;
        if (BlockworkStatics.selected == this) BlockworkStatics.selected = null;
        // Made while the comment still has its workspace, but fired below, after the removal, so
        // listeners find the comment gone.
        var deleted = Events.IsEnabled() ? new EventsCommentDelete(this) : null;
        Workspace.RemoveTopComment(this);
        Workspace = null;
        if (deleted != null) Events.Fire(deleted);
    }

    /// <summary>Raises one event, when the comment lies in its place.</summary>
    /// <param name="make">Gets content, height, width, whether it is folded, and id.</param>
    protected static T Read<T>(XmlNode xml, Func<string, float, float, bool, string, T> make) where T : WorkspaceComment
    {
        Dictionary<string, string> read = ParseAttributes(xml);
        T comment;
        // Silences the create event of the constructor, which would come before the comment is in
        // its place.
        using (Events.Off("workspace from xml"))
        {
            comment = make(read["content"], Number("h"), Number("w"), bool.Parse(read["minimized"]), read["id"]);
            comment.MoveTo(Number("x"), Number("y"));
        }

        // Follows the end of the block above, since events have to be on again for it to be fired.
        FireCreateEvent(comment);
        return comment;

        float Number(string name) => float.Parse(read[name], CultureInfo.InvariantCulture);
    }
}
