/*
 * Passes what happens on a comment's bubble to the owner of the comment, through callbacks
 * registered after construction. Each Register call keeps one callback and replaces the one
 * before; a callback that is not set is skipped. A resize also raises a comment change event, and
 * folding or deleting ends by hiding the chaff.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The bubble of a block's comment. What its controls mean is left to the callbacks.</summary>
internal sealed class ZedavuzBubble : Bubble
{
    private Action<PointerDownEvent>? contextMenuCallback;
    private Action? deleteCallback;
    private Action<bool>? minimizeCallback;
    private Action<bool>? dragingCallback;

    public ZedavuzBubble(
        IComment comment, WorkspaceSVG workspace, VisualElement content, Vector2 anchorXY, float bubbleWidth, float bubbleHeight,
        float bubbleX, float bubbleY, bool minimized) : base(workspace, content, anchorXY, new(bubbleWidth, bubbleHeight))
    {
        Comment = comment;
        // Set before the view's event is hooked up, so the initial fold state can't come back
        // through OnMinimizeEvent as if the user had folded the bubble.
        SetMinimized(minimized);
        BubbleGroup.MinimizeEvent += OnMinimizeEvent;
        BubbleGroup.DeleteEvent += OnDeleteEvent;
        SetAutoLayout(false);
        MoveTo(bubbleX, bubbleY);
    }

    public override IComment Comment { get; }

    public override ZedavuzBubbleView BubbleGroup => (ZedavuzBubbleView)base.BubbleGroup;

    public void RegisterMinimizeEvent(Action<bool> callback) => minimizeCallback = callback;

    public void RegisterDeleteEvent(Action callback) => deleteCallback = callback;

    public void RegisterDragingEvent(Action<bool> callback) => dragingCallback = callback;

    public void RegisterContextMenuCallback(Action<PointerDownEvent> callback) => contextMenuCallback = callback;

    public override bool IsDeletable() => true;

    public bool IsMinimized() => BubbleGroup.IsMinimize;

    public void SetMinimized(bool minimize) => BubbleGroup.SetMinimize(minimize);

    public void SetPreviewText(string labelText) => BubbleGroup.SetPreviewLabelText(labelText);

    public override void SetDragging(bool adding) => dragingCallback?.Invoke(adding);

    public override void ShowContextMenu(PointerDownEvent evt)
    {
        // In a read-only workspace the press ends here and the owner is not asked for a menu.
        if (!workspace.Options.readOnly) contextMenuCallback?.Invoke(evt);
    }

    protected override BubbleView CreateView(VisualElement content, bool hasResize)
    {
        // BubbleGroup casts to this type, so another kind of view made here would make that
        // property throw.
        var view = new ZedavuzBubbleView(hasResize);
        view.Add(content);
        return view;
    }

    protected override void OnResizeEvent(Vector2 oldSize, Vector2 newSize)
    {
        base.OnResizeEvent(oldSize, newSize);
        EventsCommentChange.FireResize(Comment, oldSize, newSize);
    }

    private void OnMinimizeEvent(bool isMinimize)
    {
        minimizeCallback?.Invoke(isMinimize);
        BlockworkStatics.HideChaff();
    }

    private void OnDeleteEvent()
    {
        // The callback comes first and may dispose this bubble. The call after it is static and
        // needs nothing of the bubble.
        deleteCallback?.Invoke();
        BlockworkStatics.HideChaff();
    }
}
