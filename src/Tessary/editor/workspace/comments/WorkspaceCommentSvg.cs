/*
 * Joins a free comment to its bubble view and text editor, and keeps the three in step. Changes
 * from code pass through the overrides, which update the view and let the base class store the
 * value and raise the event. Changes by the user arrive as events of the view or the editor and
 * are stored without being written back to where they came from. InitView must be called before
 * the bubble shows on the canvas; FromXml does so when the workspace is already rendered. Dispose
 * commits pending text and takes the view away before the model is removed.
 */
using System.Numerics;
using System.Xml;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A free note with its bubble.</summary>
internal sealed partial class WorkspaceCommentSvg : WorkspaceComment, IBubble
{
    private readonly WorkspaceSVG workspaceSVG;
    private readonly WorkspaceCommentView workspaceCommentView = new();
    private readonly CommentEditorView editor = new();

    /// <summary>False while the model's constructor runs.</summary>
    private readonly bool rendered;

    /// <summary>
    /// The base constructor runs first, when view and editor exist but workspaceSVG is not yet set
    /// and the editor is still empty.
    /// </summary>
    public WorkspaceCommentSvg(WorkspaceSVG workspace, string content, float height, float width, bool minimized, string? optId)
        : base(workspace, content, height, width, minimized, optId)
    {
        workspaceSVG = workspace;
        editor.ClickEvent += TextareaFocus;
        editor.ValueChangeEvent += OnValueChanged;
        WorkspaceCommentView view = workspaceCommentView;
        view.Add(editor);
        view.SetUpContentClickMask();
        // State and size are set before the view's handlers are attached, so that these first
        // values cannot come back as changes by the user.
        view.SetMinimize(minimized);
        view.SetBubbleSize(width, height);
        view.SetRespondEvent(!workspace.Options.readOnly);
        view.MinimizeEvent += SetMinimized;
        view.DeleteEvent += OnDelete;
        view.BackTouchDownEvent += OnMouseDown;
        view.ResizeEvent += OnResize;
        view.ContentClickMaskCallback = OnMaskClick;
        // Fills the editor and the preview; the model already has this text, so no change event is
        // raised.
        SetText(content);
        rendered = true;
    }

    public static float DEFAULT_SIZE => 200 * VEStaticData.SkinScale;

    /// <param name="optWsWidth">Has no effect.</param>
    public static WorkspaceCommentSvg FromXml(XmlNode xmlComment, WorkspaceSVG workspace, float? optWsWidth) =>
        Read(xmlComment, (content, height, width, minimized, id) =>
        {
            var comment = new WorkspaceCommentSvg(workspace, content, height, width, minimized, id);
            if (workspace.Rendered) comment.InitView();
            return comment;
        });

    /// <summary>Puts the bubble on the canvas.</summary>
    public void InitView()
    {
        UpdateMovable();
        UpdateLineWidth();
        // Skipped when the view already has a parent, so calling InitView again does not move it.
        if (workspaceCommentView.parent == null) workspaceSVG.GetBubbleCanvas()?.Add(workspaceCommentView);
        workspaceSVG.ResizeContents();
    }

    public override VisualElement? GetViewRoot() => Workspace == null ? null : workspaceCommentView;

    public override void SetMovable(bool movable)
    {
        base.SetMovable(movable);
        UpdateMovable();
    }

    public void UpdateMovable() => workspaceCommentView.EnableInClassList("blockwork__draggable", IsMovable());

    /// <summary>
    /// The inverse of the zoom keeps the line equally thick on the screen: at a scale of 0.5 the
    /// width is 2. It has to be called again when the scale changes.
    /// </summary>
    public void UpdateLineWidth() => workspaceCommentView.UpdateLineWidth(1 / workspaceSVG.Scale);

    /// <summary>With what is being typed.</summary>
    public override string GetText() => rendered ? editor.text : content;

    public override void SetText(string text)
    {
        // Set without notifying, so that the change reaches the model once, through base.SetText
        // below.
        editor.SetValueWithoutNotify(text);
        workspaceCommentView.SetPreviewLabelText(text);
        base.SetText(text);
    }

    /// <summary>
    /// Leaves the preview label as it was; SetMinimized refreshes it from GetText when the comment
    /// is folded or opened.
    /// </summary>
    public void OnValueChanged(string oldValue, string newValue) => base.SetText(newValue);

    public override void SetMinimized(bool isMinimize)
    {
        BlockworkStatics.HideChaff();
        // Repeated from the base, since otherwise a call that changes nothing would still be
        // tracked.
        if (isMinimized == isMinimize) return;
        base.SetMinimized(isMinimize);
        // Reads the new state to tell folding from unfolding, so it must follow the base call.
        CommentTracking.Folded(this);
        workspaceCommentView.SetPreviewLabelText(GetText());
        workspaceCommentView.SetMinimize(isMinimize);
    }

    public override Vector2 GetBubbleSize() => rendered ? workspaceCommentView.GetBubbleSize() : base.GetBubbleSize();

    /// <summary>
    /// Uses the open size even while the comment is folded; GetBubbleSize gives the size as seen.
    /// </summary>
    public override Rect GetBoundingRectangle() => new(xy.x, xy.y, width, height);

    public override void SetSize(float width, float height)
    {
        workspaceCommentView.SetBubbleSize(width, height);
        base.SetSize(width, height);
        workspaceSVG.ResizeContents();
    }

    /// <summary>
    /// The view already has its new size here, so only the model is updated; SetSize is the way for
    /// changes from code.
    /// </summary>
    public void OnResize(Vector2 oldSize, Vector2 newSize)
    {
        (width, height) = (newSize.X, newSize.Y);
        EventsCommentChange.FireResize(this, oldSize, newSize);
        workspaceSVG.ResizeContents();
    }

    public override void MoveBy(float dx, float dy)
    {
        base.MoveBy(dx, dy);
        workspaceSVG.ResizeContents();
    }

    public override void Translate(float x, float y)
    {
        base.Translate(x, y);
        workspaceCommentView.translate = new(x, y);
    }

    public override XmlElement ToXmlWithXY(bool optNoId)
    {
        XmlElement element = base.ToXmlWithXY(optNoId);
        // The base writes this attribute only for a folded comment; here an open one gets "False"
        // as well.
        XmlUtil.SetAttribute(element, "minimized", isMinimized.ToString());
        return element;
    }

    public void OnDelete()
    {
        // The tracker is found through the workspace, which Dispose clears, so this has to come
        // first.
        CommentTracking.Deleted(this);
        Dispose();
    }

    public override void Dispose()
    {
        BlockworkStatics.HideChaff();
        if (Workspace == null) return;
        editor.Commit(); // later it would change a comment that is gone
        // Needs to precede base.Dispose, which would clear the selection without the event and the
        // change of style that UnSelect brings.
        UnSelect();
        workspaceCommentView.RemoveFromHierarchy();
        base.Dispose();
        // Uses the separate workspaceSVG field, as Workspace is null by now, and runs last so that
        // the removed comment no longer counts.
        workspaceSVG.ResizeContents();
    }

    /// <summary>Blocks have this form of it; for a comment the flags mean nothing.</summary>
    public void Dispose(bool healStack, bool animate) => throw new NotImplementedException();
}
