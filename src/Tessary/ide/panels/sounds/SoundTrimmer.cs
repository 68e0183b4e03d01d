using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Covers the part that trimming cuts from the start or the end of a sound. Dragging changes its width.</summary>
internal sealed class SoundTrimmer
{
    private const float FirstShare = 0.05f;
    private const float SmallestGap = 10; // units between the two trimmers

    private readonly SoundEditor soundEditor;
    private readonly VisualElement _view;
    private readonly bool isTail;
    private int _pointer = PointerId.Invalid;
    private float pointerDownPosition, startingWidth, maxWidth;

    public SoundTrimmer(SoundEditor soundEditor, VisualElement view, bool isTail)
    {
        (this.soundEditor, _view, this.isTail) = (soundEditor, view, isTail);
        view.RegisterCallback<PointerDownEvent>(OnPointerDown);
        view.RegisterCallback<PointerMoveEvent>(OnPointerMove);
        view.RegisterCallback<PointerCaptureOutEvent>(_ => _pointer = PointerId.Invalid); // at the release, too
    }

    /// <summary>The covered part of the sound, from 0 to 1. It holds when the window changes its size.</summary>
    public float Share { get; private set; }

    private float Room => _view.parent?.layout.width ?? 0;

    public void ResetPosition() => SetShare(FirstShare);

    public float Width() => Share * Room;

    public void SetVisible(bool visible) => _view.Display(visible);

    private void SetShare(float share)
    {
        Share = share;
        _view.style.width = Length.Percent(100 * share);
    }

    private float XOf(PointerEvent e) => _view.parent?.WorldToLocal(e.position).X ?? 0;

    private void OnPointerDown(PointerDownEvent e)
    {
        (_pointer, pointerDownPosition, startingWidth) = (e.pointerId, XOf(e), Width());
        maxWidth = MathF.Max(0, Room - (isTail ? soundEditor.trimmerHead : soundEditor.trimmerTail).Width() - SmallestGap);
        _view.CapturePointer(e.pointerId);
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerId != _pointer) return;
        float way = XOf(e) - pointerDownPosition;
        SetShare(Math.Clamp(startingWidth + (isTail ? -way : way), 0, maxWidth) / Room);
    }
}
