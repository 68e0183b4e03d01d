/*
 * Starts, steps and ends the game of a 3D scene. Targets may arrive before the game exists; they
 * wait in a list that StartGame passes on once the landscape is built, and later ones go directly
 * to the game. Each frame runs the fixed steps that are due, then Update, then LateUpdate.
 */
using Engine;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>Collects the targets that want a model, and runs the game that shows them.</summary>
internal sealed class Simulation3DManager : ComponentSingleton<Simulation3DManager>
{
    private const double MostSecondsToCatchUp = 0.2;

    private List<RenderedTarget3D>? renderTarget3DList;
    private double _secondsDue;

    public ISimulationGame? simulationGame { get; private set; }

    public bool IsPlaying => simulationGame != null;

    public void SetRenderedTargetData(RenderedTarget3D target)
    {
        // Without a 3D scene nothing would ever use the target, so it is not kept.
        if (SimulationScene.Current is null) return;
        if (simulationGame is null) (renderTarget3DList ??= []).Add(target);
        else (simulationGame as BreakThroughGame)?.Context?.CreateRenderTarget(target);
    }

    public void ReadyStart() => StartGame().Forget();

    /// <summary>Also forgets the targets of a scene that was left before its game began.</summary>
    public void ShutDown()
    {
        simulationGame?.ShutDown();
        simulationGame = null;
        renderTarget3DList = null;
    }

    public override void Update()
    {
        if (simulationGame is null || SimulationScene.Current is not { } scene) return;
        // The cap limits the work after a stall: a pause of 3 seconds is followed by at most 0.2
        // seconds of steps. A remainder shorter than one step is carried to the next frame.
        _secondsDue = Math.Min(_secondsDue + scene.Loop.DeltaSeconds, MostSecondsToCatchUp);
        for (; _secondsDue >= SimulationDefine.FixedStep; _secondsDue -= SimulationDefine.FixedStep) simulationGame.FixUpdate();
        simulationGame.Update();
    }

    public override void LateUpdate() => simulationGame?.LateUpdate();

    private async Task StartGame()
    {
        if (IsPlaying || SimulationScene.Current is not { } scene) return;
        scene.Camera.LayerMask = 1 << SimulationDefine.SceneLayer | 1 << SimulationDefine.PlayerLayer;
        // Comes before the game is made, so that the cells' models are in place when Initialize
        // runs.
        await Simulation3DMap.InitSceneObject();
        simulationGame = new BreakThroughGame();
        simulationGame.Initialize(new InitParameters(SimulationType.BreakThrough, renderTarget3DList ?? []));
    }
}
