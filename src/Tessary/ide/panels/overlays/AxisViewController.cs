using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Two axes over the stage, with a label that tells the coordinates of their crossing.</summary>
internal sealed partial class AxisViewController(Context context) : ViewControllerBase(context)
{
    public const string VisibleEvent = "axis_view_visible";

    private const float StageUnitsPerWorldUnit = 100;
    private const float AxisWidth = 2;
    private const float LabelMoveSeconds = 0.1f;

    private static readonly Vector2 LabelRoom = new(290, 155); // that the label needs between the crossing and the edge
    private static readonly Vector2 LabelDistance = new(50, 20); // from the end of the leader line

    private bool xyLabelLeft = true, xyLabelUp = true;
    private bool moveTweening;

    public bool AxisVisible { get; set; }

    private VisualElement xyAxisGrp => field ??= View.Required("xy");

    private VisualElement xAxis => field ??= View.Required("xAxis");

    private VisualElement yAxis => field ??= View.Required("yAxis");

    private VisualElement point => field ??= View.Required("point");

    private VisualElement labLine => field ??= View.Required("labLine");

    private VisualElement xyLabelGrp => field ??= View.Required("xyLabelGrp");

    private Label xyLabel => field ??= View.Required<Label>("xyLabel");

    /// <summary>Where the stage lies in the panel.</summary>
    private Rect StagePlace
    {
        get
        {
            Rect pixels = Context.uiManager.StageGesture.stageArea;
            float units = Context.uiManager.Root?.GetUnitsPerPixel() ?? 1;
            float top = Context.uiManager.WindowHeight - pixels.yMax;
            return new(pixels.x * units, top * units, pixels.width * units, pixels.height * units);
        }
    }

    public override void Init()
    {
        xyLabelGrp.style.visibility = null;
        View.RegisterCallback<GeometryChangedEvent>(HandleGeometryChanged);
        yAxis.rotate = 90;
    }

    /// <summary>Lays the axes over the stage, crossing in its middle; again when the window has another size.</summary>
    public void HandleGeometryChanged(GeometryChangedEvent e)
    {
        Rect stage = StagePlace;
        xyAxisGrp.SetLocBoundSize(stage.size);
        yAxis.SetLocBoundSize(stage.height, AxisWidth);
        xyAxisGrp.translate = View.WorldToLocal(stage.position);
        xAxis.translate = yAxis.translate = Vector2.Zero;
        lastFrameMousePosition = stage.center;
        MoveAxis(stage.width / 2, stage.height / 2);
        if (Initialized) return;
        Initialized = true;
        IDEEventDispatcher.Instance.DispatchEvent(VisibleEvent, true);
    }

    /// <summary>Moves the crossing, which stays on the stage.</summary>
    public void MoveAxis(float dx, float dy)
    {
        Vector2 crossing = Vector2.Clamp(new(yAxis.translate.X + dx, xAxis.translate.Y + dy), Vector2.Zero, StagePlace.size);
        xAxis.translate = new(0, crossing.Y);
        yAxis.translate = new(crossing.X, 0);
        point.translate = crossing - (point.layout.size / 2 + new Vector2(1, -1));
        Vector2 place = GetWorldXY(xyAxisGrp.LocalToWorld(crossing)) * StageUnitsPerWorldUnit;
        xyLabel.text = $"x:{Whole(place.X)} y:{Whole(place.Y)}";
        UpdateLabelPosition();
    }

    /// <summary>Puts the label above and left of the crossing, unless it finds no room there.</summary>
    public void UpdateLabelPosition()
    {
        if (moveTweening) return;
        Rect crossing = point.worldBound, room = View.worldBound;
        bool left = crossing.xMin >= room.xMin + LabelRoom.X || crossing.xMax > room.xMax - LabelRoom.X;
        bool up = crossing.yMin >= room.yMin + LabelRoom.Y || crossing.yMax > room.yMax - LabelRoom.Y;
        labLine.rotate = (left, up) switch { (true, true) => -145, (false, true) => -35, (true, false) => -215, _ => 35 };

        VisualElement line = labLine.Required("icon-line");
        Rect leader = line.worldBound;
        Vector2 place = point.WorldToLocal(new(
            left ? leader.xMin - LabelDistance.X : leader.xMax + LabelDistance.X,
            up ? leader.yMin - LabelDistance.Y : leader.yMax + LabelDistance.Y));
        if ((left, up) == (xyLabelLeft, xyLabelUp))
        {
            xyLabelGrp.translate = place;
            return;
        }
        xyLabelLeft = left;
        xyLabelUp = up;
        moveTweening = true;
        line.scale = Vector2.Zero;
        TweenManager.Init(xyLabelGrp).TweenUI(xyLabelGrp).MoveTo(LabelMoveSeconds, place, Easing.QuadOut)
            .Call(_ => (moveTweening, line.scale) = (false, Vector2.One)).Start();
    }

    /// <summary>A place in the panel as hundreds of stage units from the middle of the stage, y up.</summary>
    public Vector2 GetWorldXY(Vector2 uiPosition)
    {
        Rect stage = StagePlace;
        if (stage.isEmpty) return Vector2.Zero;
        return (uiPosition - stage.center) * new Vector2(1, -1) * (VEStaticData.STAGE_WIDTH / stage.width / StageUnitsPerWorldUnit);
    }

    public void SetVisible(bool visible) => View.style.visibility = visible ? Visibility.Visible : Visibility.Hidden;

    /// <summary>The axes stay where they are while scripts run.</summary>
    public void MoveDownAnim() { }

    public void MoveUpAnim() { }

    public override void Dispose() => IDEEventDispatcher.Instance.DispatchEvent(VisibleEvent, false);

    protected override VisualElement CreateView()
    {
        VisualElement view = CreateElement("AxisView").Required("axisView");
        view.AddStyleSheet(LoadStyleSheet("AxisViewUss"));
        return view;
    }

    private static int Whole(float value) => (int)MathF.Round(value, MidpointRounding.AwayFromZero);
}
