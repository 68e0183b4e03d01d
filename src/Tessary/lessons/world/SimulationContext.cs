/*
 * Keeps the models that follow sprites in one list: CreateRenderTarget adds to it, UpdateTarget
 * moves them all, and they leave one by one by id or together in ShutDown, which also disposes the
 * map.
 */
using Engine;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>The models of all sprites and clones.</summary>
internal sealed class SimulationContext
{
    public SimulationType simulationType { get; set; } = SimulationType.None;

    public List<SimulationObject> targetList { get; } = [];

    public static SimulationContext Create() => new();

    public void CreateRenderTarget(RenderedTarget3D target) => Add(target).Forget();

    public void DisposeRenderTarget(int id) => targetList.RemoveAll(item => item.id == id);

    public void UpdateTarget()
    {
        foreach (var item in targetList) item.Update();
    }

    public void ShutDown()
    {
        // Uses Dispose and not OnTarget3DDisposed, which would remove items from the list during
        // the loop.
        foreach (var item in targetList) item.Dispose();
        targetList.Clear();
        Simulation3DMap.Dispose();
    }

    private async Task Add(RenderedTarget3D target) => targetList.Add(await SimulationObject.Create(target, this));
}
