using Tessary.VM;

namespace Tessary.Simulation3D;

internal sealed record InitParameters(SimulationType simulationType, List<RenderedTarget3D> renderTargets);

internal interface ISimulationGame
{
    void Initialize(InitParameters parameters);

    void ShutDown();

    void Update();

    /// <summary>Called once for each <see cref="SimulationDefine.FixedStep"/>.</summary>
    void FixUpdate();

    void LateUpdate();
}

/// <summary>A game that is steered by blocks.</summary>
internal class BlockGame : ISimulationGame
{
    /// <summary>Null unless it runs.</summary>
    public SimulationContext? Context { get; protected set; }

    public virtual void Initialize(InitParameters parameters)
    {
        Context = SimulationContext.Create();
        Context.simulationType = parameters.simulationType;
    }

    public virtual void ShutDown() { }

    public virtual void Update() { }

    public virtual void FixUpdate() { }

    public virtual void LateUpdate() { }
}

/// <summary>A level in which each sprite has a model that follows it.</summary>
internal sealed class BreakThroughGame : BlockGame
{
    public override void Initialize(InitParameters parameters)
    {
        base.Initialize(parameters);
        // Some may have been deleted while they waited.
        foreach (var target in parameters.renderTargets.Where(target => target.Sprite != null)) Context?.CreateRenderTarget(target);
    }

    public override void FixUpdate() => Context?.UpdateTarget();

    public override void ShutDown()
    {
        Context?.ShutDown();
        Context = null;
    }
}
