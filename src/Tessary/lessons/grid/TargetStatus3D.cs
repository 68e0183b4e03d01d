namespace Tessary.Lessons;

/// <summary>What a sprite is doing, for its model in the 3D scene to show. Blocks name the members.</summary>
internal enum TargetStatus3D
{
    Idle = -1,
    Moving,
    Jumping,
    Turning,
    Attacking,
    UnderAttacking,
    Picking,
    BePicking,
    Celebrating,
    Losing,
    None,
}
