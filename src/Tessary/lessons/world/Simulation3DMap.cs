/*
 * Keeps one model for each filled item of the stage's map list, with the item's index as the
 * cell's index. InitSceneObject must run first, as it makes the root; until then OnChangeMapData
 * ignores changes. Later changes either update a cell in place or go through Replace, which
 * destroys the old model. The cells, the root and the counter live in SceneState, and Dispose
 * empties the cells and removes the root.
 */
using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.VM;
using static Tessary.Lessons.GameConsts;

namespace Tessary.Simulation3D;

/// <summary>The landscape of a level: a model for each item of the stage's map list.</summary>
internal static class Simulation3DMap
{
    public const int MaxGridCount = 12 * 12 * 12;
    public const float Map2DLength = 480, Map2DWide = 360, Map2DHigh = 360;
    public const float Map3DLength = 16, Map3DWide = 12, Map3DHigh = 12;

    /// <summary>
    /// Comes to 30 on each axis: 480 / 16, 360 / 12 and 360 / 12.
    /// </summary>
    private static readonly Vector3 StageUnitsPerUnit = new(Map2DLength / Map3DLength, Map2DWide / Map3DWide, Map2DHigh / Map3DHigh);

    /// <summary>Null where the map has nothing.</summary>
    public static SimulationGridData?[] GridMapArray => Map.Cells;

    /// <summary>The parent of every model; null while no game runs.</summary>
    public static Node3D? GridRootObj => Map.Root;

    /// <summary>Grows with each cell that is set.</summary>
    public static int Changes => Map.Changes;

    /// <summary>
    /// Empty cells add nothing; a map without models gives the empty box.
    /// </summary>
    public static Box3D Bounds => Map.Cells.Aggregate(Box3D.Empty, (box, cell) => box.With(cell?.gameObect?.Bounds ?? Box3D.Empty));

    private static State Map => SceneState.Of<State>();

    /// <summary>
    /// Stage position (240, 180, 0) becomes (8, 6, 0).
    /// </summary>
    public static Vector3 Convert2DTo3DPosition(Vector3 position) => position / StageUnitsPerUnit;

    public static Vector2 Convert3DTo2DPosition(Vector2 position) => position * StageUnitsPerUnit.AsVector2();

    public static async Task InitSceneObject()
    {
        if (SimulationScene.Current is not { } scene) return;
        // Made before the map is read, so that cells can still be added later when the lesson
        // starts without map data.
        Map.Root ??= scene.World.Root.Add(new Node3D("GridRoot"));
        if (scene.Context.stageGrid.InitMap() is not { } cells)
        {
            EngineLog.Warning("IDE File is Not existed Map grid data");
            return;
        }

        foreach (var (index, cell) in cells.Index())
        {
            if (cell != null) await OnChangeMapData(index, cell, MapAction.Add);
        }
    }

    public static Task<SimulationGridData> CreateSimulationGrid(MapInfo info)
    {
        var cell = SimulationGridData.Create(info);
        Node3D model = cell.gameObect = ModelLibrary.ForCell(info.modeName);
        // Only a model without an animator counts as scenery; one that has an "idle" animation
        // starts looping it at once.
        model.IsScenery = model.Animator is null;
        if (model.Animator is { } animator && animator.Has("idle")) animator.CrossFade("idle", fade: 0, loops: true);
        cell.PlaceModel();
        GridRootObj?.Add(model);
        // The task is already complete, so awaiting it does not pause, and InitSceneObject fills
        // the cells in list order in one go.
        return Task.FromResult(cell);
    }

    public static async Task OnChangeMapData(int index, MapInfo? info, MapAction action)
    {
        if (GridRootObj is null || !HasCell(index)) return;
        // A removal ends at the next line, whether or not info is given.
        if (action == MapAction.Remove) Replace(index, null);
        if (info is null || action is not (MapAction.Add or MapAction.Change)) return;

        SimulationGridData? old = GridMapArray[index];
        if (action == MapAction.Add && old != null) ScriptLog.Warn($"Add Existed Grid Data, index = {index}");
        if (action == MapAction.Change && old == null) ScriptLog.Warn($"Change Not Exist Grid Data, index = {index}");
        // A model is built only when the name differs, which includes a cell that was empty. With
        // the same name, the existing model takes the new data and is placed again.
        if (old?.modeName != info.modeName)
        {
            Replace(index, await CreateSimulationGrid(info));
            return;
        }
        old.Update(info);
        old.PlaceModel();
    }

    public static void ClearMapData()
    {
        for (int i = 0; i < MaxGridCount; i++) Replace(i, null);
    }

    public static void Dispose()
    {
        // Cells go before the root, so no cell is left holding a model whose parent is gone.
        ClearMapData();
        Map.Root?.Destroy();
        Map.Root = null;
    }

    private static void Replace(int index, SimulationGridData? cell)
    {
        // The cell owns its model, so the old one is destroyed before its entry is overwritten.
        GridMapArray[index]?.gameObect?.Destroy();
        GridMapArray[index] = cell;
        // Emptying a cell, or updating one in place, does not count.
        if (cell != null) Map.Changes++;
    }

    private static bool HasCell(int index)
    {
        // The cast turns a negative index into a huge number, so one comparison checks both ends:
        // 0 to 1727 pass.
        if ((uint)index < MaxGridCount) return true;
        // Warns once, as a long list would otherwise log a line for each item beyond the limit.
        if (!Map.HasWarned) ScriptLog.Warn($"The map shows only its first {MaxGridCount} items");
        Map.HasWarned = true;
        return false;
    }

    private sealed class State
    {
        public SimulationGridData?[] Cells { get; } = new SimulationGridData?[MaxGridCount];

        public Node3D? Root { get; set; }

        public int Changes { get; set; }

        public bool HasWarned { get; set; }
    }
}
