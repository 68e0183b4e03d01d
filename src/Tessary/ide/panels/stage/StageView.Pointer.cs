using System.Globalization;
using Tessary.Blockwork;
using Tessary.Framework;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The place of the pointer, or of the cross-hair, in stage units.</summary>
internal sealed partial class StageView
{
    private Vector2I curMousePos;
    private bool showCoord;

    /// <summary>Where the pointer last was on the stage; in the Dravo skin, where it is.</summary>
    public Vector2I CurMousePos => VEStaticData.isDravo ? Gesture.GetCoordinate(clamp: true) : curMousePos;

    public VisualElement Coordinate => field ??= this.Required("Coordinate");

    public LocLabel XLabel => field ??= this.Required<LocLabel>("XValue");

    public LocLabel YLabel => field ??= this.Required<LocLabel>("YValue");

    public StageCoordToggleView CoordToggle => field ??= this.Required<StageCoordToggleView>();

    public StageCrossHair CoordIndicator => field ??= this.Required<StageCrossHair>("CoordIndicator");

    /// <summary>Whether coordinates are shown: those of the pointer while it is over the stage, or else those of the cross-hair.</summary>
    public bool ShowCoord
    {
        get => showCoord;
        set
        {
            showCoord = value;
            bool hasCrossHair = value && context.isMobile;
            CoordToggle.ChangeToggleState(hasCrossHair);
            CoordIndicator.Display(hasCrossHair);
            Coordinate.Display(hasCrossHair);
            if (hasCrossHair) UpdateCoordinateLabel();
        }
    }

    private StageGesture Gesture => Screen.StageGesture;

    public void OnCoordToggleChange() => ShowCoord = !ShowCoord;

    public void UpdateCoordinateLabel() => ShowCoordinates(Gesture.GetCoordinateByWorldPos(CoordIndicator.WorldPosition, clamp: true));

    private void ShowCoordinates(Vector2I place)
    {
        XLabel.SetText(place.x.ToString(CultureInfo.InvariantCulture));
        YLabel.SetText(place.y.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Follows the pointer over the whole screen.</summary>
    internal sealed class PointerReporterManipulator(StageView mStageView) : Manipulator
    {
        protected override void OnAttached()
        {
            Listen<PointerMoveEvent>(UpdateCheckCoordinateMove);
            Listen<PointerDownEvent>(UpdateCheckCoordinateDown);
        }

        private void UpdateCheckCoordinateMove(PointerMoveEvent e)
        {
            StageView stage = mStageView;
            bool isMobile = stage.context.isMobile;
            Vector2I place = stage.Gesture.GetCoordinate(clamp: isMobile);
            bool isOnStage = Math.Abs(place.x) <= VEStaticData.HALF_STAGE_WIDTH && Math.Abs(place.y) <= VEStaticData.HALF_STAGE_HEIGHT;
            if (isOnStage) stage.curMousePos = place;
            if (isMobile || !stage.showCoord) return;
            stage.Coordinate.Display(isOnStage);
            if (isOnStage) stage.ShowCoordinates(place);
        }

        /// <summary>A finger presses without having moved.</summary>
        private void UpdateCheckCoordinateDown(PointerDownEvent e) =>
            mStageView.curMousePos = mStageView.Gesture.GetCoordinate(clamp: true);
    }
}
