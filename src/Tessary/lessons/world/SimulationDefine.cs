namespace Tessary.Simulation3D;

internal static class SimulationDefine
{
    public const string EffPrefix = "eff_";

    /// <summary>The layers "3DScene", of what belongs to the scene itself, and "3DPlayer", of all models.</summary>
    public const int SceneLayer = 1, PlayerLayer = 2;

    /// <summary>Seconds. Models follow their sprites in steps of this length, however long frames take.</summary>
    public const float FixedStep = 0.02f;
}

internal enum TargetType { Character, Static, Effect, None }

internal enum SimulationType { BreakThrough, None }
