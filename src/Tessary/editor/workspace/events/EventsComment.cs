/*
 * Records that a comment was created, deleted, changed or moved, and finds it again by id when the
 * event is run. Creation and deletion share one snapshot and one SetExists, which they call with
 * opposite directions. The block id decides how a comment returns: attached ones are rebuilt on
 * their block, free ones are loaded from XML. A move takes two steps: the event is constructed
 * before the comment moves, and RecordNew is called after. For changes and moves, the JSON holds
 * the new side alone.
 */
using System.Numerics;
using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A comment changed, free on the canvas or attached to a block.</summary>
internal abstract class EventsCommentBase : EventsAbstract
{
    protected EventsCommentBase(IComment? comment)
    {
        if (comment == null) return;
        CommentId = comment.Id;
        WorkspaceId = comment.GetWorkspace()?.Id ?? "";
        // Stays "" for a comment that is not attached to a block, which SetExists reads as "free
        // on the canvas".
        BlockId = (comment as ZedavuzBlockComment)?.BlockId ?? "";
    }

    public string? CommentId { get; set; }

    /// <summary>
    /// Looked up anew on each call rather than held, because undo and redo may have replaced the
    /// comment with another object of the same id.
    /// </summary>
    public IComment? getComment() => Workspace.GetById(WorkspaceId)?.GetCommentById(CommentId);

    public override JObject ToJson()
    {
        var json = base.ToJson();
        if (!string.IsNullOrEmpty(CommentId)) json["commentId"] = CommentId;
        if (!string.IsNullOrEmpty(BlockId)) json["blockId"] = BlockId;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        CommentId = json.GetString("commentId", null);
        BlockId = json.GetString("blockId", null);
    }
}

/// <summary>What makes a comment exist again.</summary>
internal abstract class EventsCommentExistence : EventsCommentBase
{
    protected EventsCommentExistence(IComment? comment) : base(comment)
    {
        if (comment == null) return;
        // The whole state is read here, so a delete event has to be constructed while the comment
        // still exists.
        Text = comment.GetText();
        Xy = comment.GetXY();
        (Width, Height) = comment.GetHeightWidth();
        Minimized = comment.IsMinimized();
        Xml = comment.ToXmlWithXY(false);
    }

    public string Text { get; set; } = "";

    public Vector2<float> Xy { get; set; }

    public float Width { get; set; }

    public float Height { get; set; }

    public bool Minimized { get; set; }

    /// <summary>
    /// Used to load a free comment; an attached one is rebuilt from the text, place and size above.
    /// </summary>
    public XmlElement? Xml { get; set; }

    /// <summary>
    /// Brings the comment to the wanted state: disposes of it, loads it from XML, or puts it back
    /// on its block. The given warning applies to the first case, when there is nothing to dispose
    /// of.
    /// </summary>
    protected void SetExists(bool exists, string missing)
    {
        if (!exists)
        {
            if (getComment() is { } comment) comment.Dispose();
            else BlockLog.Warn(missing + CommentId);
            return;
        }
        if (GetEventWorkspace() is not { } workspace) return;
        if (string.IsNullOrEmpty(BlockId))
        {
            if (Xml != null) Load(Xml, workspace);
            return;
        }
        // Besides a missing block, this refuses one that is not a BlockSvg, since the comment is
        // rebuilt through that class.
        if (workspace.GetBlockById(BlockId) is not BlockSvg block)
        {
            BlockLog.Warn("EventsCommentCreate block is NULL.");
            return;
        }
        // The old id is passed along, so that other events naming this comment can find it again.
        block.SetCommentText(Text, CommentId, Xy.x, Xy.y, Minimized, true);
        // Size and place can be set once the call above has made the comment; the null check skips
        // both if there is none.
        block.comment?.SetSize(Width, Height);
        block.comment?.MoveTo(Xy.x, Xy.y);
    }
}

/// <summary>
/// Redo makes the comment exist again, undo removes it.
/// </summary>
internal sealed class EventsCommentCreate : EventsCommentExistence
{
    public EventsCommentCreate(IComment? comment) : base(comment)
    {
        if (comment == null) BlockLog.Warn("EventsCommentCreate BlockComment is null.");
        Type = Events.COMMENT_CREATE;
        // Without a comment the type is NullComment, so readers need no null check.
        CommentType = comment?.CommentType() ?? Blockwork.CommentType.NullComment;
    }

    public CommentType CommentType { get; set; }

    public override void Run(bool forward) => SetExists(forward, "Can't uncreate non-existent comment: ");

    public override JObject ToJson()
    {
        var json = base.ToJson();
        // The key is written even when there is no XML, then with a null value.
        json["xml"] = Xml == null ? null : Blockwork.Xml.DomToText(Xml);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        Xml = ReadElement(json, "xml");
    }
}

/// <summary>
/// A creation run backwards: redo passes false to SetExists, undo passes true.
/// </summary>
internal sealed class EventsCommentDelete : EventsCommentExistence
{
    public EventsCommentDelete(IComment? comment) : base(comment) => Type = Events.COMMENT_DELETE;

    public override void Run(bool forward) => SetExists(!forward, "Can't delete non-existent comment: ");
}

/// <summary>A new text, size (width, height) or minimised state.</summary>
internal sealed class EventsCommentChange : EventsCommentBase
{
    public EventsCommentChange(
        IComment? comment, Variant<bool, string, Vector2<float>>? oldContents, Variant<bool, string, Vector2<float>>? newContents)
        : base(comment)
    {
        Type = Events.COMMENT_CHANGE;
        if (comment == null) return;
        OldContents = oldContents;
        NewContents = newContents;
    }

    /// <summary>
    /// Holds one of three kinds: a bool for the minimised state, a string for the text, or a vector
    /// for width and height.
    /// </summary>
    public Variant<bool, string, Vector2<float>>? OldContents { get; set; }

    public Variant<bool, string, Vector2<float>>? NewContents { get; set; }

    /// <summary>Raises nothing for a size that has stayed the same.</summary>
    public static void FireResize(IComment comment, Vector2 oldSize, Vector2 newSize)
    {
        // Has to be checked here, because IsNull would not recognise two equal sizes in separate
        // objects.
        if (oldSize == newSize) return;
        Events.Fire(new EventsCommentChange(comment, new Vector2<float>(oldSize.X, oldSize.Y), new Vector2<float>(newSize.X, newSize.Y)));
    }

    /// <summary>
    /// Compares references, not contents: two variants made separately from the same text count as
    /// a change, while two nulls do not.
    /// </summary>
    public override bool IsNull() => ReferenceEquals(OldContents, NewContents);

    public override void Run(bool forward)
    {
        if (getComment() is not { } comment)
        {
            BlockLog.Warn("Can't change non-existent comment: " + CommentId);
            return;
        }
        var contents = forward ? NewContents : OldContents;
        // Reached, for example, when an event read from JSON is run backwards, as the old contents
        // are not stored there.
        if (contents == null) return;
        // The kind of the contents selects the property; what is neither bool nor string is taken
        // as a size.
        if (contents.Is<bool>()) comment.SetMinimized(contents.Get<bool>());
        else if (contents.Is<string>()) comment.SetText(contents.Get<string>());
        else comment.SetSize(contents.Get<Vector2<float>>().x, contents.Get<Vector2<float>>().y);
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        // A size of 120 by 80 becomes an object with x = 120 and y = 80; a flag and a text are
        // stored as plain values, which lets FromJson tell the kinds apart.
        json["newContents"] = NewContents?.Get() switch
        {
            bool flag => flag,
            string text => text,
            Vector2<float> size => new JObject { ["x"] = size.x, ["y"] = size.y },
            _ => null,
        };
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        // The order matters: flag and size have to be tested before the arm that reads every other
        // token as text. The null arm covers a missing key.
        NewContents = json["newContents"] switch
        {
            { Type: JTokenType.Boolean } flag => flag.GetBool(),
            JObject size => new Vector2<float>(size.GetFloat("x"), size.GetFloat("y")),
            { } text => text.GetString(),
            null => null,
        };
    }
}

/// <summary>
/// Keeps the comment object itself between construction and RecordNew; from then on the event works
/// by id.
/// </summary>
internal sealed class EventsCommentMove : EventsCommentBase
{
    public EventsCommentMove(IComment? comment) : base(comment)
    {
        Type = Events.COMMENT_MOVE;
        if (comment == null) return;
        this.comment = comment;
        WorkspaceWidth = comment.GetWorkspace()?.GetWidth() ?? 0;
        OldCoordinate = CurrentLocation();
    }

    /// <summary>Held until the new position is recorded.</summary>
    public IComment? comment { get; set; }

    public float WorkspaceWidth { get; set; }

    public Vector2<float> OldCoordinate { get; set; }

    public Vector2<float> NewCoordinate { get; set; }

    /// <summary>
    /// Throws once RecordNew has let go of the comment, so the present place has to be asked for
    /// before that.
    /// </summary>
    public Vector2<float> CurrentLocation() => comment?.GetXY() ?? throw new InvalidOperationException("The event holds no comment.");

    /// <summary>For a drag, which began elsewhere.</summary>
    public void SetOldCoordinate(Vector2<float> xy) => OldCoordinate = xy;

    /// <summary>
    /// Ends the recording. Clearing the comment also marks the event as finished: a second call
    /// warns and leaves the recorded position as it is.
    /// </summary>
    public void RecordNew()
    {
        if (comment == null)
        {
            BlockLog.Warn("Tried to record the new position of a comment on the same event twice.");
            return;
        }
        NewCoordinate = CurrentLocation();
        comment = null;
    }

    public override bool IsNull() => IsSamePlace(OldCoordinate, NewCoordinate);

    public override void Run(bool forward)
    {
        if (getComment() is not { } moved)
        {
            BlockLog.Warn("Can't move non-existent comment: " + CommentId);
            return;
        }
        var to = forward ? NewCoordinate : OldCoordinate;
        // A block comment is sent to the absolute position, others are shifted by the difference:
        // from (30, 10) to (50, 10) is a shift of (20, 0).
        if (moved.CommentType() == Blockwork.CommentType.ZedavuzBlockComment) moved.MoveTo(to.x, to.y);
        else moved.MoveBy(to.x - moved.GetXY().x, to.y - moved.GetXY().y);
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["newCoordinate"] = PointText(NewCoordinate);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        if (json.ContainsKey("newCoordinate")) NewCoordinate = ReadPoint(json, "newCoordinate");
    }
}
