/*
 * Shows the stage coordinates under the pointer: a pointer move over the given root reads the
 * place from the screen's gesture object, hides the readout beyond the stage's edges and rewrites
 * the two labels only when the place has changed.
 */
using System.Globalization;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageView
{
    private (int x, int y) curMousePos;

    private VisualElement Coordinate => Find<VisualElement>("Coordinate");

    /// <summary>Tells the pointer's place while it is over the stage.</summary>
    private void AddPointerReporter(VisualElement root) => root.RegisterCallback<PointerMoveEvent>(_ => ReportPointer());

    private void ReportPointer()
    {
        if (!showCoord || Screen is not { } screen) return;
        (int x, int y) place = screen.StageGesture.GetCoordinate(false);
        bool isOnStage = Math.Abs(place.x) <= VEStaticData.HALF_STAGE_WIDTH && Math.Abs(place.y) <= VEStaticData.HALF_STAGE_HEIGHT;
        Coordinate.Display(isOnStage);
        // The labels keep their last text while hidden, so coming back at the same place needs no
        // rewrite.
        if (!isOnStage || place == curMousePos) return;
        curMousePos = place;
        Find<LocLabel>("XValue").SetText(place.x.ToString(CultureInfo.InvariantCulture));
        Find<LocLabel>("YValue").SetText(place.y.ToString(CultureInfo.InvariantCulture));
    }
}
