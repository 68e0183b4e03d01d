using System.Numerics;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Reports a tap on the shade around a dialog: a press and its release, both beside the dialog's body.</summary>
/// <param name="mostMoved">A pointer that goes farther in between does not tap.</param>
internal sealed class OutsideTapManipulator(VisualElement body, Action tapped, float mostMoved = float.PositiveInfinity) : Manipulator
{
    private bool isPointerDownInOutside;
    private Vector2 pointerDownPos;

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(PointerDownExternalArea, TrickleDown.TrickleDown);
        Listen<PointerMoveEvent>(PointerMoveExternalArea);
        Listen<PointerUpEvent>(PointerUpExternalArea);
    }

    private bool IsOutside(PointerEvent e) => e.pointerType != PointerType.Mouse && !body.worldBound.Contains(e.position);

    private void PointerDownExternalArea(PointerDownEvent e) => (isPointerDownInOutside, pointerDownPos) = (IsOutside(e), e.position);

    private void PointerMoveExternalArea(PointerMoveEvent e)
    {
        if (Vector2.Distance(e.position, pointerDownPos) > mostMoved) isPointerDownInOutside = false;
    }

    private void PointerUpExternalArea(PointerUpEvent e)
    {
        bool isTap = isPointerDownInOutside && IsOutside(e);
        isPointerDownInOutside = false;
        if (isTap) tapped();
    }
}
