using System.Numerics;
using Engine;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageView
{
    /// <summary>How a monitor got its place: a free one on the stage, a free one that reaches beyond its edge, or any.</summary>
    internal enum InitPosType { PlanA, PlanB, PlanC }

    /// <summary>
    /// Finds places for monitors and remembers them, also of monitors that are hidden. All places are those of the monitor layer at its
    /// own size, so they hold for every size of the stage.
    /// </summary>
    internal sealed class MonitorLayoutManipulator
    {
        private const float PADDING = 2.8f;
        private const float SCREEN_EDGE_BUFFER = 40; // of a monitor, at least so much is to be seen
        private const float LeastGrip = 5; // with less in sight, a monitor of a file is laid out anew
        private const float ColumnStep = 20;
        private const float TouchingEdges = 0.5f;

        private readonly Dictionary<string, Rect> monitors = [];
        private readonly Dictionary<string, Vector2> monitorSaveInfos = [];

        public bool HasPosRecord(string id) => monitorSaveInfos.ContainsKey(id);

        /// <param name="savePosition">The place is the monitor's own and not just one that was free.</param>
        public void AddMonitorRect(string id, in Rect rect, bool savePosition)
        {
            if (monitors.ContainsKey(id)) EngineLog.Error($"Can't add monitor, monitor with id {id} already exists.");
            else if (!VerifyRect(rect)) EngineLog.Error("Monitor rectangle not formatted correctly.");
            else
            {
                monitors.Add(id, rect);
                if (savePosition) monitorSaveInfos[id] = rect.position;
            }
        }

        public void MoveMonitorRect(string id, Vector2 newPos)
        {
            if (!monitors.TryGetValue(id, out Rect rect)) EngineLog.Error($"Can't move monitor, monitor with id {id} does not exist.");
            else if (!IsNumber(newPos)) EngineLog.Error("Monitor position not formatted correctly.");
            else
            {
                monitors[id] = new(newPos.X, newPos.Y, rect.width, rect.height);
                monitorSaveInfos[id] = newPos;
            }
        }

        public void ResizeMonitorRect(string id, Vector2 newSize)
        {
            if (!monitors.TryGetValue(id, out Rect rect)) EngineLog.Error($"Can't resize monitor, monitor with id {id} does not exist.");
            else if (!IsNumber(newSize)) EngineLog.Error("Monitor size not formatted correctly.");
            else monitors[id] = new(rect.x, rect.y, newSize.X, newSize.Y);
        }

        /// <summary>Frees the monitor's place, which is remembered all the same.</summary>
        public void RemoveMonitorRect(string id)
        {
            if (!monitors.Remove(id)) EngineLog.Error($"Can't remove monitor, monitor with id {id} does not exist.");
        }

        public void Reset()
        {
            monitors.Clear();
            monitorSaveInfos.Clear();
        }

        /// <summary>The remembered place, or a free one.</summary>
        public Rect GetInitialPosition(string id, Vector2 size) =>
            monitorSaveInfos.TryGetValue(id, out Vector2 known) ? At(known, size) : GetInitialPositionInfo(size).Slot;

        /// <summary>The remembered place unless it is taken now and another one is free, else a free one.</summary>
        public Rect GetInitialPositionPrioritySlot(string id, Vector2 size) => monitorSaveInfos.TryGetValue(id, out Vector2 known)
            ? GetInitialPositionPrioritySlot(At(known, size))
            : GetInitialPositionInfo(size).Slot;

        /// <summary>The wanted place, unless it is out of reach, or taken while another one is free.</summary>
        public Rect GetInitialPositionPrioritySlot(in Rect wanted)
        {
            bool canBeGrabbed = RectsIntersect(wanted, At(Vector2.Zero, GetScreenSize()).Inflate(-LeastGrip));
            if (canBeGrabbed && !IsPosOccupied(wanted)) return wanted;
            (InitPosType plan, Rect slot) = GetInitialPositionInfo(wanted.size);
            return plan == InitPosType.PlanA || !canBeGrabbed ? slot : wanted;
        }

        public bool IsPosOccupied(in Rect rect)
        {
            foreach (Rect monitor in monitors.Values)
            {
                if (RectsIntersect(monitor, rect)) return true;
            }
            return false;
        }

        /// <summary>Monitors fill the stage from the top left, column by column, along the edges of those that are there.</summary>
        public (InitPosType Plan, Rect Slot) GetInitialPositionInfo(Vector2 size)
        {
            Vector2 layer = GetScreenSize(), padding = new(PADDING);
            SortedSet<float> columns = [0], rows = [0];
            foreach (Rect monitor in monitors.Values)
            {
                columns.Add(MathF.Ceiling(monitor.xMax / ColumnStep) * ColumnStep);
                rows.Add(monitor.yMax);
            }

            Rect? beyondEdge = null;
            foreach (float x in columns)
            {
                foreach (float y in rows)
                {
                    Rect padded = At(new(x, y), size + 2 * padding);
                    if (IsPosOccupied(padded)) continue;
                    Rect slot = At(new Vector2(x, y) + padding, size);
                    if (padded.xMax <= layer.X && padded.yMax <= layer.Y) return (InitPosType.PlanA, slot);
                    if (x + SCREEN_EDGE_BUFFER <= layer.X && y + SCREEN_EDGE_BUFFER <= layer.Y) beyondEdge ??= slot;
                }
            }
            Vector2 room = Vector2.Max(Vector2.Zero, layer - size);
            Vector2 anywhere = room * new Vector2(Random.Shared.NextSingle(), Random.Shared.NextSingle());
            return beyondEdge is { } overhanging ? (InitPosType.PlanB, overhanging) : (InitPosType.PlanC, At(anywhere, size));
        }

        /// <summary>The room for monitors.</summary>
        public static Vector2 GetScreenSize() => SmallLayoutSize;

        public static bool VerifyRect(in Rect rect) => IsNumber(rect.position) && IsNumber(rect.size);

        public static bool RectsIntersect(in Rect a, in Rect b) =>
            a.xMax - b.xMin >= TouchingEdges && b.xMax - a.xMin >= TouchingEdges
            && a.yMax - b.yMin >= TouchingEdges && b.yMax - a.yMin >= TouchingEdges;

        private static Rect At(Vector2 position, Vector2 size) => new(position.X, position.Y, size.X, size.Y);

        private static bool IsNumber(Vector2 value) => !float.IsNaN(value.X) && !float.IsNaN(value.Y);
    }
}
