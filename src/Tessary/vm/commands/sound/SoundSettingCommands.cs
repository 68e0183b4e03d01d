/*
 * Changes and reports a target's pitch, pan and volume. SoundSettingCmdtor calls Set on the first
 * entry and yields, and on the second it only finishes, so subclasses supply nothing but the
 * change. Both effect commands use one static Set, which adds the block's value to a base: the
 * neutral setting for "set", the current one for "change". Clearing the effects and reporting the
 * volume do without the yield.
 */
namespace Tessary.VM;

/// <summary>
/// Changes how the target's sounds are played. The other scripts have a turn after it, so that a loop of changes can be heard.
/// </summary>
internal abstract class SoundSettingCmdtor : EnumeratorCmdtor
{
    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == 1) return Step.Done;
        // Moved on before the yield, so that the second entry ends the command; otherwise a change
        // by 10 would be applied again at each entry.
        frame.State = 1;
        Set(block, util, util.Target);
        return Step.Yield;
    }

    protected abstract void Set(BlockSkeleton block, BlockUtility util, RenderedTarget target);
}

[CodeInterpreter("sound_seteffectto")]
internal sealed class Sound_Seteffectto_Cmdtor : SoundSettingCmdtor
{
    private const float ValueOfDoublePitch = 120;

    /// <summary>
    /// Pitch 1 and pan 0 are the neutral base, so the earlier setting has no influence on the
    /// result.
    /// </summary>
    protected override void Set(BlockSkeleton block, BlockUtility util, RenderedTarget target) =>
        Set(block, util, pitch: 1, pan: 0);

    /// <param name="pitch">What the value of the block is added to; likewise the pan.</param>
    public static void Set(BlockSkeleton block, BlockUtility util, float pitch, float pan)
    {
        string effect = FieldReturn(block, "EFFECT");
        float value = (float)NumberReturn(block, "VALUE", util);
        switch (effect)
        {
            // On base 1 a value of 120 gives 2 and -60 gives 0.5.
            case "PITCH": util.Target.Pitch = pitch + value / ValueOfDoublePitch; break;
            // The value is in hundredths: 50 on base 0 gives 0.5.
            case "PAN": util.Target.Pan = pan + value / 100; break;
            // An unknown effect changes nothing, but the yield still follows.
            default: ScriptLog.Warn($"Effect {effect} is unknown"); break;
        }
    }
}

[CodeInterpreter("sound_changeeffectby")]
internal sealed class Sound_Seteffectby_Cmdtor : SoundSettingCmdtor
{
    /// <summary>
    /// The current values are the base, so changes add up: pitch 1.5 changed by 60 becomes 2.
    /// </summary>
    protected override void Set(BlockSkeleton block, BlockUtility util, RenderedTarget target) =>
        Sound_Seteffectto_Cmdtor.Set(block, util, target.currentPitch, target.currentPan);
}

[CodeInterpreter("sound_cleareffects")]
internal sealed class Sound_Cleareffects_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => util.Target.ClearAudioEffects();
}

[CodeInterpreter("sound_changevolumeby")]
internal sealed class Sound_Changevolumeby_Cmdtor : SoundSettingCmdtor
{
    protected override void Set(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        double change = NumberReturn(block, "VOLUME", util);
        // No limit is applied here: 90 changed by 20 assigns 110 to Volume.
        target.Volume = target.currentVolume + change;
    }
}

[CodeInterpreter("sound_setvolumeto")]
internal sealed class Sound_Changevolumeto_Cmdtor : SoundSettingCmdtor
{
    protected override void Set(BlockSkeleton block, BlockUtility util, RenderedTarget target) =>
        target.Volume = NumberReturn(block, "VOLUME", util);
}

[CodeInterpreter("sound_volume")]
internal sealed class Sound_Volume_Cmdtor : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => util.Target.currentVolume;
}
