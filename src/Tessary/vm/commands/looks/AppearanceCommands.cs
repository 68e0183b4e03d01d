/*
 * Carries out the blocks for the visibility, graphic effects, size and layer of util.Target. The
 * name of a block stands in the attribute above its class; Execute reads the inputs through
 * inherited helpers and then changes the target. The blocks that change or set an effect share
 * EffectCmdtor, whose SetEffect limits the value and asks for the redraw. Effects, size and layers
 * are followed by RequestRedraw, while show and hide set SkipFrame instead.
 */
namespace Tessary.VM;

[CodeInterpreter("looks_show")]
internal sealed class Looks_Show_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        util.Target.setVisible(true);
        // Set without comparing the old state, so showing a visible target has the same effect on
        // the script as showing a hidden one.
        util.SkipFrame = true;
    }
}

[CodeInterpreter("looks_hide")]
internal sealed class Looks_Hide_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        util.Target.setVisible(false);
        util.SkipFrame = true;
    }
}

// Old projects may still hold the next three blocks. They have lost their meaning.

[CodeInterpreter("looks_hideallsprites")]
internal sealed class Looks_HideAllSprites_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// Touches no target, but keeps the SkipFrame of show and hide.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util) => util.SkipFrame = true;
}

[CodeInterpreter("looks_changestretchby")]
internal sealed class Looks_ChangeStretchBy_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// Does not evaluate the inputs either, so a reporter placed in them is not run from here.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util) { }
}

[CodeInterpreter("looks_setstretchto")]
internal sealed class Looks_SetStretchTo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) { }
}

/// <summary>A block with the field of a graphic effect.</summary>
internal abstract class EffectCmdtor : VoidCmdtor
{
    /// <summary>
    /// Keeps the lower-cased field in block.CommandData: later runs of the same block take it from
    /// there and would not notice a changed field. A missing field is kept as an empty name. The
    /// cast throws if something else has stored another type in CommandData.
    /// </summary>
    protected static string EffectOf(BlockSkeleton block) =>
        (string)(block.CommandData ??= block.GetFieldValue("EFFECT")?.ToLowerInvariant() ?? "");

    /// <summary>
    /// Clamps last, so that for a change the limit applies to the sum and not to the step.
    /// </summary>
    protected static void SetEffect(BlockUtility util, string effect, double value)
    {
        util.Target.setEffect(effect, ClampEffect.Clamp(effect, value));
        util.RequestRedraw();
    }
}

[CodeInterpreter("looks_changeeffectby")]
internal sealed class Looks_ChangeEffectBy_Cmdtor : EffectCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string effect = EffectOf(block);
        DataStruct change = ValueReturn(block, "CHANGE", util);
        // Does nothing, not even a redraw, when the input is no number or the target has no entry
        // for the effect. Otherwise 30 with a change of -10 goes to SetEffect as 20.
        if (change.IsNumber && util.Target.effects.TryGetValue(effect, out float value))
            SetEffect(util, effect, value + change.DoubleValue);
    }
}

[CodeInterpreter("looks_seteffectto")]
internal sealed class Looks_SetEffectTo_Cmdtor : EffectCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) =>
        SetEffect(util, EffectOf(block), NumberReturn(block, "VALUE", util));
}

[CodeInterpreter("looks_cleargraphiceffects")]
internal sealed class Looks_ClearGraphicEffects_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        util.Target.clearEffects();
        util.RequestRedraw();
    }
}

[CodeInterpreter("looks_changesizeby")]
internal sealed class Looks_ChangeSizeBy_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct change = ValueReturn(block, "CHANGE", util, DataStruct.EmptyString);
        // What is no number leaves the size alone and costs no redraw.
        if (!change.IsNumber) return;
        util.Target.Size += change.DoubleValue;
        util.RequestRedraw();
    }
}

[CodeInterpreter("looks_setsizeto")]
internal sealed class Looks_SetSizeTo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        util.Target.Size = NumberReturn(block, "SIZE", util);
        util.RequestRedraw();
    }
}

[CodeInterpreter("looks_size")]
internal sealed class Looks_Size_Cmdtor : NumberCmdtor
{
    /// <summary>
    /// Rounds the reported value and leaves Size as it is. Math.Round takes halves to the even
    /// neighbour: 62.5 is reported as 62, 63.5 as 64.
    /// </summary>
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => Math.Round(util.Target.Size);
}

[CodeInterpreter("looks_gotofrontback")]
internal sealed class Looks_GotoFrontBack_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // An empty choice passes without a warning, other unknown words are logged. The redraw is
        // asked for in either case.
        switch (FieldReturn(block, "FRONT_BACK"))
        {
            case "front": util.Target.goToFront(); break;
            case "back": util.Target.goToBack(); break;
            case "": break;
            default: ScriptLog.Warn("Not recognized parameters."); break;
        }

        util.RequestRedraw();
    }
}

[CodeInterpreter("looks_goforwardbackwardlayers")]
internal sealed class Looks_GoforwardBackwardLayers_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// Floor goes down, not towards zero: 2.7 means 2 layers, -1.5 means -2. The lower limit is
    /// -int.MaxValue because int.MinValue has no positive counterpart in an int.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // More layers than there are, but still a number that can change its sign.
        int layers = (int)Math.Clamp(Math.Floor(NumberReturn(block, "NUM", util)), -int.MaxValue, int.MaxValue);
        switch (FieldReturn(block, "FORWARD_BACKWARD"))
        {
            case "forward": util.Target.goForwardLayers(layers); break;
            case "backward": util.Target.goBackwardLayers(layers); break;
            default: ScriptLog.Warn("Not recognized parameters."); break;
        }

        util.RequestRedraw();
    }
}
