using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageView : IMonitorLayer
{
    private const float readoutDis = 6;

    /// <summary>Records keep sizes in the units of an older layer.</summary>
    internal static readonly Vector2 RecordUnits =
        new(VEStaticData.STAGE_TO_MONITOR_WIDTH_SCALE, VEStaticData.STAGE_TO_MONITOR_HEIGHT_SCALE);

    private static readonly Vector2 NormalReadoutSize = new(45, 16), ListReadoutSize = new(65, 150);

    private float curWidth = readoutDis, curHeight = readoutDis;

    /// <summary>Keeps the places of the monitors.</summary>
    public MonitorLayoutManipulator MonitorLayoutHelper { get; } = new();

    public IMonitorReadout CreateReadout(string id, MonitorViewType type, SKColorF colour, Rect rect, bool isManualReCreate)
    {
        string name = type == MonitorViewType.List ? "StageViewListReadout" : "StageViewNormalReadout";
        var view = PanelParts.Instantiate<StageViewNormalReadout>(UiAssetLink.DocumentOfStageViewReadout, name);
        view.monitorID = id;
        view.FirstSetData(type, colour, context, isManualReCreate ? ManualReCreateInit(id, type, rect) : TraditionInit(id, type, rect));
        ReadoutPanel.Add(view);
        return view;
    }

    /// <summary>Places a monitor where it was or where its record says, else at a free place.</summary>
    public Rect TraditionInit(string id, MonitorViewType type, Rect rect)
    {
        Rect own = InLayerUnits(type, rect);
        return Occupy(id, own, HasOwnPlace(id, own) ? own : MonitorLayoutHelper.GetInitialPosition(id, own.size));
    }

    /// <summary>Places a monitor that the child has asked for: its own place yields to a free one when it is taken now.</summary>
    public Rect ManualReCreateInit(string id, MonitorViewType type, Rect rect)
    {
        Rect own = InLayerUnits(type, rect);
        Rect place = HasOwnPlace(id, own)
            ? MonitorLayoutHelper.GetInitialPositionPrioritySlot(own)
            : MonitorLayoutHelper.GetInitialPositionPrioritySlot(id, own.size);
        return Occupy(id, own, place);
    }

    /// <summary>Frees the place of a monitor that leaves the stage.</summary>
    public void RemoveReadOut(string id) => MonitorLayoutHelper.RemoveMonitorRect(id);

    /// <summary>The next place when monitors are simply stacked in columns, whatever lies there.</summary>
    public Vector2 GetReadoutPos(bool isList)
    {
        float height = isList ? ListReadoutSize.Y : NormalReadoutSize.Y;
        if (curHeight + height > SmallLayoutSize.Y)
        {
            curWidth += NormalReadoutSize.X + readoutDis;
            if (curWidth > SmallLayoutSize.X) curWidth = readoutDis;
            curHeight = readoutDis;
        }
        Vector2 place = new(curWidth, curHeight);
        curHeight += height + readoutDis;
        return place;
    }

    public void Reset()
    {
        curWidth = curHeight = readoutDis;
        MonitorLayoutHelper.Reset();
    }

    /// <summary>The position is not a number where the record has none.</summary>
    private static Rect InLayerUnits(MonitorViewType type, in Rect record)
    {
        Vector2 usual = type == MonitorViewType.List ? ListReadoutSize : NormalReadoutSize;
        float width = record.width > 0 ? record.width / RecordUnits.X : usual.X;
        float height = record.height > 0 ? record.height / RecordUnits.Y : usual.Y;
        return new(record.x, record.y, width, height);
    }

    private bool HasOwnPlace(string id, in Rect own) => !float.IsNaN(own.x) && !float.IsNaN(own.y) && !MonitorLayoutHelper.HasPosRecord(id);

    private Rect Occupy(string id, in Rect own, in Rect place)
    {
        MonitorLayoutHelper.AddMonitorRect(id, place, savePosition: HasOwnPlace(id, own));
        if (place.position != own.position) context.monitorManager.UpdateMonitorPos(id, place.position);
        return place;
    }

    /// <summary>A press anywhere else ends the choice of a list's row.</summary>
    internal sealed class ListMonitorReadoutUnSelectManipulator(StageView mStageView) : Manipulator
    {
        private static readonly string[] notHandleClassList = ["stronger-textfield-interact-mask"];

        protected override void OnAttached() => Listen<PointerDownEvent>(OnInteractive, TrickleDown.TrickleDown);

        private static bool ShouldNotHandle(VisualElement? pressed) => pressed != null && notHandleClassList.Any(pressed.ClassListContains);

        private void OnInteractive(PointerDownEvent e)
        {
            if (ShouldNotHandle(e.target)) return;
            foreach (var list in mStageView.ReadoutPanel.Children().OfType<StageMonitorListReadout>())
            {
                if (!list.ListView.GetSelectItemView().Any(row => row.Contains(e.target))) list.ListView.ClearSelection();
            }
        }
    }
}
