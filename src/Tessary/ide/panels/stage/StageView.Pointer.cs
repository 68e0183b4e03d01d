using System.Globalization;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageView
{
    /// <summary>Where the pointer last was on the stage, in its units.</summary>
    public (int x, int y) CurMousePos { get; private set; }

    private VisualElement Coordinate => Find<VisualElement>("Coordinate");

    private void AddPointerReporter(VisualElement root)
    {
        root.RegisterCallback<PointerMoveEvent>(_ => ReportPointer());
        // A finger presses without having moved.
        root.RegisterCallback<PointerDownEvent>(_ => CurMousePos = Screen?.StageGesture.GetCoordinate(clamp: true) ?? default);
    }

    private void ReportPointer()
    {
        if (Screen is not { } screen) return;
        (int x, int y) place = screen.StageGesture.GetCoordinate(clamp: false);
        bool isOnStage = Math.Abs(place.x) <= VEStaticData.HALF_STAGE_WIDTH && Math.Abs(place.y) <= VEStaticData.HALF_STAGE_HEIGHT;
        if (isOnStage) CurMousePos = place;
        if (!showCoord) return;
        Coordinate.Display(isOnStage);
        if (!isOnStage) return;
        Find<LocLabel>("XValue").SetText(place.x.ToString(CultureInfo.InvariantCulture));
        Find<LocLabel>("YValue").SetText(place.y.ToString(CultureInfo.InvariantCulture));
    }
}
