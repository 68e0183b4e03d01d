/*
 * Checks the animator's blending and the bone controls by the poses they leave on scene objects.
 * The first test drives the animator by hand through Evaluate, with clips that hold arm and leg
 * still at a known X, so each blend is plain arithmetic. The second steps an app and asks the
 * control to turn the bone once in each frame.
 */
using System.Numerics;
using Tessary.Core;
using Tessary.Framework.Animation;

namespace Tessary.Framework.Tests;

public class AnimationTests
{
    [Fact]
    public void Clips_fade_into_each_other_and_layers_keep_to_their_bones()
    {
        SceneObject body = new("body"), arm = new("arm"), leg = new("leg");
        arm.AsChild(body);
        leg.AsChild(body);
        using var animator = new MornakAnimator(body, 2, AnimatorUpdateMode.Manual);
        AnimationState idle = animator.AddState("idle", Standing(at: 10));
        animator.AddState("run", Standing(at: 20));
        animator.AddState("wave", Standing(at: 100), layer: 1);
        animator.Play("idle");
        animator.CrossFade("run", 1);
        animator.Evaluate(0.25f);
        // A quarter of the one-second fade from 10 to 20 gives 10 + 0.25 * 10 = 12.5.
        Assert.Equal(12.5f, leg.position.X, 3);

        animator.SetLayerMask(1, new HashSet<string> { "arm" });
        animator.SetLayerWeight(1, 0.5f);
        animator.Play("wave", 1);
        animator.CrossFade("run", 100); // the quicker fade goes on
        animator.Evaluate(0.8f);
        // After 1.05 s in all the fade is over, which leaves the leg at 20 and idle disabled. Only
        // the arm passes the mask of layer 1, whose half weight takes it from 20 halfway to 100,
        // so to 60.
        Assert.Equal((20, 60, false), (leg.position.X, arm.position.X, idle.Enable));
    }

    [Theory]
    [InlineData("head", 3, 5, 0)]
    [InlineData("head", 30, 0.5, 15)]
    [InlineData("head", 30, 5, 26)]
    [InlineData("head", 80, 5, 56)]
    [InlineData("head", 100, 5, 0)]
    [InlineData("eye", 30, 5, 1)]
    [InlineData("eye looking ahead", 30, 5, 4)]
    public void Bone_turns_towards_a_target_within_its_limits(string kind, float targetDegrees, double seconds, float expected)
    {
        using var app = new TestApp();
        var bone = new SceneObject("bone");
        MornakBoneIK control = kind == "head" ? new MornakBoneHeadIK { Bone = bone } : new MornakBoneEyeIK { Bone = bone };
        var (aside, up) = MathF.SinCos(float.DegreesToRadians(targetDegrees));
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            app.Loop.Step();
            // The bone starts from identity in each frame, so a turn that builds up over time has
            // to be kept by the control.
            bone.localRotation = Quaternion.Identity; // as an animation does
            control.RotateToTarget(kind.Contains("ahead") ? new(0, up, aside) : new(aside, up, 0));
        }

        Assert.Equal(expected, float.RadiansToDegrees(MathF.Asin(bone.up.X + bone.up.Z)), 0.1);
    }

    private static BoneClip Standing(float at)
    {
        Func<float, BonePose> curve = _ => new BonePose(new(at, 0, 0), Quaternion.Identity);
        return new BoneClip(1, IsLooping: true, new Dictionary<string, Func<float, BonePose>> { ["arm"] = curve, ["leg"] = curve });
    }
}
