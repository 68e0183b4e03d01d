/*
 * Moves a model towards its sprite and picks the animation that it shows. SimulationObject.Update
 * calls Update here, where the base class takes place, visibility, rotation and scale from the
 * target. The character and effect controllers then call PlayAnimation, while the static one only
 * follows. LastStateName remembers what was started last, so running this at every step doesn't
 * keep starting the same movement.
 */
using System.Numerics;
using Engine;
using Tessary.Lessons;
using Tessary.VM;

namespace Tessary.Simulation3D;

internal interface ISimulationController
{
    Node3D Transform { get; set; }

    void Update(SimulationObject item);

    void PlayAnimation(SimulationObject item);
}

/// <summary>Lets a model follow its sprite.</summary>
internal class SimulationController(Node3D model) : ISimulationController
{
    private const float TurnSpeed = 20;
    private const float Fade = 0.1f;
    private const float Arrived = 0.001f; // or it would creep on for ever, and be drawn for ever

    private static readonly Dictionary<TargetStatus3D, string> StateNames =
        Enum.GetValues<TargetStatus3D>().ToDictionary(status => status, status => status.ToString().ToLowerInvariant());

    /// <summary>
    /// The value of target.StatusChanges when a status was last played; a different value means
    /// that the status has been set anew.
    /// </summary>
    private int _shownStatusChanges;

    public Node3D Transform { get; set; } = model;

    public Animator3D? CacheAnimator => Transform.Animator;

    /// <summary>
    /// Shared by requested movements and statuses, so returning from a request to a status of
    /// another name counts as a change and starts it.
    /// </summary>
    protected string LastStateName { get; set; } = "";

    public virtual void Update(SimulationObject item)
    {
        RenderedTarget3D target = item.target3D;
        Vector3 before = Transform.Position, goal = Simulation3DMap.Convert2DTo3DPosition(target.Position3D);
        bool hasArrived = Vector3.Distance(before, goal) < Arrived;
        // A step covers 0.02 * 20 = 0.4 of the distance that is left: 1 unit shrinks to 0.6, then
        // 0.36. This alone would never reach the goal, hence the jump to it once it is near.
        Transform.Position = hasArrived ? goal : Vector3.Lerp(before, goal, SimulationDefine.FixedStep * TurnSpeed);
        Transform.IsActive = target.visible;
        Transform.Rotation = Node3D.Euler(target.Rotaion3D);
        Transform.Scale = target.Scale3D;
        target.UpdateTextBubble3D(Transform);
        // Passes the movement of this step, not the distance still to go, so the old position must
        // be read before it is overwritten.
        target.UpdateSelectFrameUI(Transform.Position - before);
    }

    /// <summary>Plays the movement that the project asks for by name; without one that the model knows, what the sprite is doing.</summary>
    public virtual void PlayAnimation(SimulationObject item)
    {
        if (CacheAnimator is not { } animator) return;
        RenderedTarget3D target = item.target3D;
        string asked = target.PlayingAnimation;
        if (!animator.Has(asked))
        {
            PlayStatus(animator, target);
        }
        else if (asked != LastStateName)
        {
            animator.CrossFade(LastStateName = asked, Fade, target.AnimationLoop);
        }
    }

    private void PlayStatus(Animator3D animator, RenderedTarget3D target)
    {
        var status = target.CurrentStatus3D;
        // The status falls back together with the state, so that a replaced status loops as idle
        // and takes no duration from the switch below.
        if (!StateNames.TryGetValue(status, out string? state) || !animator.Has(state)) (status, state) = (TargetStatus3D.Idle, "idle");
        bool loops = status is TargetStatus3D.Idle or TargetStatus3D.Moving or TargetStatus3D.Turning or TargetStatus3D.Celebrating;
        // Looping states start only when the name changes. The others also start again when the
        // count has moved on, so two attacks in a row are both played.
        bool isNew = state != LastStateName || (!loops && target.StatusChanges != _shownStatusChanges);
        if (!isNew || !animator.Has(state)) return;
        _shownStatusChanges = target.StatusChanges;
        animator.CrossFade(LastStateName = state, Fade, loops, status switch
        {
            TargetStatus3D.Jumping => 2 * target.MoveSpeed,
            TargetStatus3D.Attacking => target.AttackTime,
            TargetStatus3D.Picking => target.PickTime,
            _ => null,
        });
    }
}

internal sealed class CharacterSimulationController(Node3D model) : SimulationController(model)
{
    public override void Update(SimulationObject item)
    {
        base.Update(item);
        PlayAnimation(item);
    }
}

internal sealed class StaticSimulationController(Node3D model) : SimulationController(model);

/// <summary>Starts and stops the emitters that lie in the first child of its model.</summary>
internal sealed class EffectSimulationController(Node3D model) : SimulationController(model)
{
    public const string EffPlay = "eff_play", EffStop = "eff_stop";

    private readonly Node3D? childObj = model.Children.FirstOrDefault();

    /// <summary>
    /// Collected at first use and then kept, so emitters added below the child later are not found.
    /// It is empty without a child.
    /// </summary>
    private List<Emitter3D> m_PSList => field ??= [.. (childObj?.Descendants() ?? []).Select(node => node.Emitter).OfType<Emitter3D>()];

    public override void Update(SimulationObject item)
    {
        base.Update(item);
        PlayAnimation(item);
    }

    public override void PlayAnimation(SimulationObject item)
    {
        string asked = item.target3D.PlayingAnimation;
        if (asked == LastStateName) return;
        // Other names are remembered too, so eff_play, another name and eff_play again starts the
        // emitters twice.
        LastStateName = asked;
        if (asked is not (EffPlay or EffStop)) return;
        childObj?.IsActive = asked == EffPlay;
        foreach (var emitter in m_PSList)
        {
            if (asked == EffPlay) emitter.Play();
            else emitter.Stop();
        }
    }
}
