/*
 * Moves the axes by pointer drags, or has only the label show the pointer's stage coordinates. A
 * host passes events to HandleMouseDown and HandleMouseMove for the first, or calls Update
 * repeatedly for the second. Both paths share lastFrameMousePosition, which HandleGeometryChanged
 * also resets to the middle of the stage.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>For a host that lets the axes, or only their label, follow the pointer.</summary>
internal sealed partial class AxisViewController
{
    private const float XY_LABEL_GROUP_OFFSET = 31;
    private const float FollowingLabelOffset = 5; // from the bottom, like the other
    private const int PrimaryButtonOnly = 1;

    private Vector2 lastFrameMousePosition;

    public void HandleMouseDown(PointerEvent e)
    {
        // Without this the first move would count from an older position and the crossing would
        // jump.
        if (e.pressedButtons == PrimaryButtonOnly) lastFrameMousePosition = e.position;
    }

    public void HandleMouseMove(PointerEvent e)
    {
        if (e.pressedButtons != 0) UpdateView(e.position);
    }

    public void UpdateView(Vector2 position)
    {
        Vector2 deltaPosition = position - lastFrameMousePosition;
        lastFrameMousePosition = position;
        MoveAxis(deltaPosition.X, deltaPosition.Y);
    }

    public void Update() => UpdateMouseMove();

    /// <summary>Shows where on the stage the pointer is.</summary>
    public void UpdateMouseMove()
    {
        StageGesture gesture = Context.uiManager.StageGesture;
        // Compares whole units, so a move from 10.2 to 10.8 leaves the text alone.
        if (Vector2.Truncate(gesture.GetTouchPos()) == Vector2.Truncate(lastFrameMousePosition)) return;
        lastFrameMousePosition = gesture.GetTouchPos();
        var (x, y) = gesture.GetCoordinate(clamp: true);
        xyLabel.text = $"x:{x}   y:{y}";
        PlaceLabelAtBottom(View, FollowingLabelOffset);
    }

    public void UpdateXYGroupPos()
    {
        if (View.parent is { } parent) PlaceLabelAtBottom(parent, XY_LABEL_GROUP_OFFSET);
    }

    private void PlaceLabelAtBottom(VisualElement room, float distance)
    {
        // In a room of 400 by 300, a label of 100 by 20 with distance 31 gets the place 150, 249,
        // which is then converted to the coordinates of point.
        Vector2 free = room.layout.size - xyLabelGrp.layout.size;
        xyLabelGrp.translate = room.ChangeCoordinatesTo(point, new(free.X / 2, free.Y - distance));
    }
}
