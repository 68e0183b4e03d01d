namespace Tessary.VM;

/// <summary>What the grid game of the lessons stores with a target; its rules lie elsewhere.</summary>
internal partial class Target
{
    /// <summary>On the stage: the project is played on the grid.</summary>
    public bool IsChessboardMode { get; set; }

    public bool Overlap { get; set; } = true;
    public bool Passable { get; set; } = true;
    public bool Pickable { get; set; }
    public bool Attackable { get; set; }

    /// <summary>Id of the block that carries the target's settings in the game.</summary>
    public string? InfoBlockId { get; set; }

    public int XIndex { get; set; }
    public int YIndex { get; set; }

    // Seconds of the game's animations.
    public float MoveSpeed { get; set; } = 0.5f;
    public float TurnSpeed { get; set; } = 0.5f;
    public float AttackTime { get; set; } = 0.5f;
    public float PickTime { get; set; } = 0.5f;

    public int MoveCount { get; set; }

    public void SetAttribute(string name, bool value)
    {
        switch (name)
        {
            case nameof(Overlap): Overlap = value; break;
            case nameof(Passable): Passable = value; break;
            case nameof(Pickable): Pickable = value; break;
            case nameof(Attackable): Attackable = value; break;
            default: ScriptLog.Error($"set attribute {name} is unknown"); break;
        }
    }
}
