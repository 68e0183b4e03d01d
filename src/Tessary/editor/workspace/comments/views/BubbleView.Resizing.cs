/*
 * Lets a bubble be resized by its corner. The handle is built once, while the manipulator that
 * listens to it is made anew each time the view enters a panel. A press stores the starting size
 * and point, each move works out the size from those two, and End unlocks the editors and raises
 * ResizeEvent.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

internal partial class BubbleView
{
    private const string ResizeHandleName = "blockwork-bubble-resize-handle";

    private BubbleViewResizeManipulator? bubbleViewResizeManipulator;

    /// <summary>The corner that resizes the bubble.</summary>
    public VisualElement ResizeGroup { get; } = new();

    public virtual void SetHasResize(bool hasResize) => ResizeGroup.Display(this.hasResize = hasResize);

    protected virtual void OnAttachToPanel(AttachToPanelEvent e) => AddManipulator(bubbleViewResizeManipulator = new(this));

    protected virtual void OnDetachFromPanel(DetachFromPanelEvent e)
    {
        // Removing it runs OnDetaching, so a resize cut short by leaving the panel still ends and
        // reports its sizes.
        if (bubbleViewResizeManipulator != null) RemoveManipulator(bubbleViewResizeManipulator);
        bubbleViewResizeManipulator = null;
    }

    private void SetUpResizeHanle()
    {
        AddPart(BubbleBack, ResizeGroup, ResizeHandleName, takesPointers: true).SetLocBoundSize(new Vector2(DefaultResizeGroupSize));
        ResizeGroup.style.right = ResizeGroup.style.bottom = 0;
        VisualElement icon =
            AddPart(ResizeGroup, NewIcon(DEFAULT_RESIZE_PIC, DefaultResizeSize, RESIZE_HANDLE_COLOR), ResizeHandleName + "-icon");
        icon.style.right = icon.style.bottom = DefaultResizeMargin;
    }

    /// <summary>Holds the pointer from the press on the corner to its release, however fast it moves.</summary>
    private sealed class BubbleViewResizeManipulator(BubbleView bubble) : Manipulator
    {
        /// <summary>
        /// True from the press that starts a resize until End. The start values below count only
        /// while it is set.
        /// </summary>
        private bool resizeHandleLock;
        private Vector2 resizeStartSize, resizeStartPoint;

        protected override void OnAttached()
        {
            Listen<PointerDownEvent>(bubble.ResizeGroup, OnHandleTouchStart);
            Listen<PointerMoveEvent>(bubble.ResizeGroup, OnHandleTouchMove);
            Listen<PointerUpEvent>(bubble.ResizeGroup, OnHandleTouchUp);
            Listen<PointerCaptureOutEvent>(bubble.ResizeGroup, OnHandleCaptureOut);
        }

        protected override void OnDetaching() => End();

        private void OnHandleTouchStart(PointerDownEvent e)
        {
            if (e.pointerType == PointerType.Mouse || !bubble.respondEvent) return;
            // Button 1 starts no resize, and its press goes no further.
            if (e.button == 1)
            {
                e.StopPropagation();
                return;
            }

            Vector2 inCorner = bubble.ResizeGroup.WorldToLocal(e.position);
            // Leaves out a triangle at the handle's inner corner. At a skin scale of 1 the limit
            // is 10: a press at (3, 4) adds up to 7 and is passed over, one at (8, 6) gives 14 and
            // starts a resize.
            if (!resizeHandleLock && inCorner.X + inCorner.Y > DefaultResizeSize)
            {
                (resizeHandleLock, resizeStartSize, resizeStartPoint) = (true, bubble.GetBubbleSize(), bubble.WorldToLocal(e.position));
                bubble.ResizeGroup.CapturePointer(e.pointerId);
                SetTextFieldState(isResizing: true);
                e.StopPropagation();
            }

            bubble.OnPointerDownNotifer(e);
        }

        private void OnHandleTouchMove(PointerMoveEvent e)
        {
            if (!resizeHandleLock || !bubble.ResizeGroup.HasPointerCapture(e.pointerId)) return;
            // Measured in the bubble's space, because the handle itself moves with the size, and
            // from the start, so rounding doesn't add up. From 100 by 80, a pull of 20.4 right and
            // 10 up asks for 120 by 70.
            Vector2 size = Vector2.Round(resizeStartSize + bubble.WorldToLocal(e.position) - resizeStartPoint);
            bubble.SetBubbleSize(size.X, size.Y);
            e.StopPropagation();
        }

        private void OnHandleTouchUp(PointerUpEvent e)
        {
            // Asked before End, which clears the lock.
            if (resizeHandleLock) e.StopPropagation();
            End();
        }

        private void OnHandleCaptureOut(PointerCaptureOutEvent e) => End();

        private void End()
        {
            // Release, lost capture and detaching can all arrive for the same resize. The first
            // clears the lock and the others return here, so the event is raised once.
            if (!resizeHandleLock) return;
            resizeHandleLock = false;
            SetTextFieldState(isResizing: false);
            bubble.ResizeEvent?.Invoke(resizeStartSize, bubble.GetBubbleSize());
        }

        private void SetTextFieldState(bool isResizing)
        {
            // Children() reads the content container, so this finds the editors added directly to
            // the bubble.
            foreach (CommentEditorView editor in bubble.Children().OfType<CommentEditorView>()) editor.SetLocked(isResizing);
        }
    }
}
