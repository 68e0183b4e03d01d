using System.Globalization;
using Tessary.Lessons;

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

    /// <summary>That block is being run for a neighbour.</summary>
    public bool IsAskedForInfo { get; set; }

    public int XIndex { get; set; }
    public int YIndex { get; set; }

    // Seconds of the game's animations.
    public float MoveSpeed { get; set; } = 0.5f;
    public float TurnSpeed { get; set; } = 0.5f;
    public float AttackTime { get; set; } = 0.5f;
    public float PickTime { get; set; } = 0.5f;

    public int MoveCount { get; set; }

    /// <summary>Null when no block carries them.</summary>
    public BlockSkeleton? InfoBlock => InfoBlockId is { } id ? blocks?.getBlock(id) : null;

    /// <summary>Lays a grid over the stage and puts every sprite into the cell that it is in, or ends that.</summary>
    /// <param name="mode">The side of a cell in stage units, or "Normal". Only the stage takes it.</param>
    public void SetMode(string mode)
    {
        if (!isStage || Sprite is null) return;
        IsChessboardMode = mode != "Normal" && TryReadSide(mode, out int side) && context.stageGrid.SetChessboardMode(side);
        if (IsChessboardMode)
        {
            // The map of the file was for the grid before.
            context.projectExtras.GridMap = null;
            foreach (var target in context.targetManager.targets) target.UpdateGrid();
        }
        context.stageEditor.RefreshToolbox(showFlyout: false);
    }

    /// <summary>How far the target has to turn, in degrees.</summary>
    public double TowardsGrid(GameConsts.GridDirection gridDirection) => gridDirection == GameConsts.GridDirection.Center
        ? 0
        : MathUtil.WrapClampd(GameConsts.GridDirectionToWordDirection(gridDirection) - _direction, -179, 180);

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

    private static bool TryReadSide(string mode, out int side)
    {
        if (int.TryParse(mode, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out side)) return true;
        ScriptLog.Error($"Set stage mode {mode} is not convert to number with e it is no whole number");
        return false;
    }
}
