using System.Numerics;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Reports a tap on the shade around a dialog: a press and its release, both beside the dialog's body.</summary>
/// <param name="mostMoved">A pointer that goes farther in between does not tap.</param>
internal sealed class OutsideTapManipulator(VisualElement body, Action tapped, float mostMoved = float.PositiveInfinity) : Manipulator
{
    private bool isPointerDownInOutside;
    private Vector2 pointerDownPos;

    protected override void RegisterCallbacksOnTarget()
    {
        target!.RegisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown); // set while attached
        target.RegisterCallback<PointerMoveEvent>(OnPointerMove);
        target.RegisterCallback<PointerUpEvent>(OnPointerUp);
    }

    protected override void UnregisterCallbacksFromTarget()
    {
        target!.UnregisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown); // set while attached
        target.UnregisterCallback<PointerMoveEvent>(OnPointerMove);
        target.UnregisterCallback<PointerUpEvent>(OnPointerUp);
    }

    private bool IsOutside(PointerEvent e) => e.pointerType != PointerType.Mouse && !body.worldBound.Contains(e.position);

    private void OnPointerDown(PointerDownEvent e) => (isPointerDownInOutside, pointerDownPos) = (IsOutside(e), e.position);

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (Vector2.Distance(e.position, pointerDownPos) > mostMoved) isPointerDownInOutside = false;
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        bool isTap = isPointerDownInOutside && IsOutside(e);
        isPointerDownInOutside = false;
        if (isTap) tapped();
    }
}
