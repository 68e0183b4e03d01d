using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageView : IMonitorLayer
{
    /// <summary>Records keep sizes in the units of an older layer.</summary>
    internal static readonly Vector2 RecordUnits =
        new(VEStaticData.STAGE_TO_MONITOR_WIDTH_SCALE, VEStaticData.STAGE_TO_MONITOR_HEIGHT_SCALE);

    private static readonly Vector2 NormalReadoutSize = new(45, 16), ListReadoutSize = new(65, 150);

    /// <summary>Keeps the places of the monitors.</summary>
    public MonitorLayoutManipulator MonitorLayoutHelper { get; } = new();

    public IMonitorReadout CreateReadout(string id, MonitorViewType type, SKColorF colour, SKRect rect, bool isManualReCreate)
    {
        string name = type == MonitorViewType.List ? "StageViewListReadout" : "StageViewNormalReadout";
        StageViewNormalReadout view = UiAssetLink.DocumentOfStageViewReadout?.Clone().Q<StageViewNormalReadout>(name)
            ?? throw new InvalidOperationException($"The document of the monitors has no {name}.");
        view.monitorID = id;
        Rect place = PlaceReadout(id, SizeOf(type, rect), new(rect.Left, rect.Top), isManualReCreate);
        view.FirstSetData(type, colour, context!, place); // set before the panel is in use
        ReadoutPanel.Add(view);
        return view;
    }

    /// <summary>Frees the place of a monitor that leaves the stage.</summary>
    public void RemoveReadOut(string id) => MonitorLayoutHelper.RemoveMonitorRect(id);

    public void Reset() => MonitorLayoutHelper.Reset();

    private static Vector2 SizeOf(MonitorViewType type, in SKRect record)
    {
        Vector2 usual = type == MonitorViewType.List ? ListReadoutSize : NormalReadoutSize;
        return new(record.Width > 0 ? record.Width / RecordUnits.X : usual.X, record.Height > 0 ? record.Height / RecordUnits.Y : usual.Y);
    }

    /// <param name="position">Not a number where the record has none.</param>
    private Rect PlaceReadout(string id, Vector2 size, Vector2 position, bool isManualReCreate)
    {
        bool hasOwnPlace = !float.IsNaN(position.X) && !float.IsNaN(position.Y) && !MonitorLayoutHelper.HasPosRecord(id);
        Rect own = new(position.X, position.Y, size.X, size.Y);
        Rect place = (hasOwnPlace, isManualReCreate) switch
        {
            (true, true) => MonitorLayoutHelper.GetInitialPositionPrioritySlot(own),
            (true, false) => own,
            (false, true) => MonitorLayoutHelper.GetInitialPositionPrioritySlot(id, size),
            (false, false) => MonitorLayoutHelper.GetInitialPosition(id, size),
        };
        MonitorLayoutHelper.AddMonitorRect(id, place, hasOwnPlace);
        if (place.position != position) context?.monitorManager.UpdateMonitorPos(id, new(place.x, place.y));
        return place;
    }

    /// <summary>A press anywhere else ends the choice of a row.</summary>
    private void ClearListSelections(PointerDownEvent e)
    {
        foreach (VisualElement child in ReadoutPanel.Children()) (child as StageMonitorListReadout)?.OnPressedSomewhere(e.target);
    }
}
