/*
 * Names the hats that challenge actions start and registers a command for each. GridActor starts
 * them on the sprites concerned, apart from Start, which the challenge_start block runs. Most need
 * no code of their own; the two for being picked up and attacked first ask the sprite's attribute
 * through GuardedHatCmdtor.
 */
using Engine;

namespace Tessary.VM;

/// <summary>
/// The constants serve both the registration below and the code that starts the hats, so a changed
/// name must also match the blocks saved in projects.
/// </summary>
internal static class ChallengeHats
{
    public const string BePickedUp = "challenge_whenbepickedup";
    public const string BeAttacked = "challenge_whenbeattacked";
    /// <summary>
    /// Started on the sprite that blocks the way, not on the one that moves.
    /// </summary>
    public const string MoveFail = "challenge_whenMoveFail";
    /// <summary>
    /// Goes to the blocker as well, whether it stops the jump at the start, is met halfway or is
    /// met on landing.
    /// </summary>
    public const string JumpFail = "challenge_whenJumpFail";
    /// <summary>
    /// Started on those who stood in the cell before the mover arrived.
    /// </summary>
    public const string Overlap = "challenge_whenOverlap";
    /// <summary>
    /// Started on those in the cell that a jump passes over, halfway through it.
    /// </summary>
    public const string Through = "challenge_whenThrough";
    public const string Start = "challenge_whenStart";
}

/// <summary>A hat that lets its script run only on a sprite that allows it.</summary>
internal abstract class GuardedHatCmdtor(Predicate<Target> allows, string refusal) : HatCmdtor
{
    /// <summary>
    /// An allowed script simply goes on to its next block. A refused one is stopped by its process
    /// id here, so no later block of it runs.
    /// </summary>
    public sealed override void Execute(BlockSkeleton block, BlockUtility util)
    {
        if (allows(util.Target)) return;
        EngineLog.Info(refusal);
        util.Runtime.Stop(util.ProcessId);
    }
}

[CodeInterpreter(ChallengeHats.BePickedUp, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenBePickedUp_Cmdtor()
    : GuardedHatCmdtor(target => target.Pickable, "target receive be picked up but pickable is false");

[CodeInterpreter(ChallengeHats.BeAttacked, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenBeAttacked_Cmdtor()
    : GuardedHatCmdtor(target => target.Attackable, "target receive be attacked up but Attackable is false");

[CodeInterpreter(ChallengeHats.MoveFail, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenMoveFail_Cmdtor : HatCmdtor;

[CodeInterpreter(ChallengeHats.JumpFail, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenJumpFail_Cmdtor : HatCmdtor;

[CodeInterpreter(ChallengeHats.Overlap, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenOverlap_Cmdtor : HatCmdtor;

[CodeInterpreter(ChallengeHats.Through, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenThrough_Cmdtor : HatCmdtor;

[CodeInterpreter(ChallengeHats.Start, IsHat = true, RestartExistingThreads = true)]
internal sealed class Challenge_WhenStart_Cmdtor : HatCmdtor;
