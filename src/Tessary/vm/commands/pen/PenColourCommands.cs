/*
 * Sets and changes the target's pen colour. The newer blocks give a whole colour or one named
 * parameter, while the older ones work with hue and shade. Commands that write penState themselves
 * must then call the target's update method, UpdatePenColor for the newer values and
 * _legacyUpdatePenColor for the shade.
 */
namespace Tessary.VM;

[CodeInterpreter("pen_menu_colorParam")]
internal sealed class Pen_Menu_ColorParam_Cmdtor() : FieldCmdtor("colorParam");

[CodeInterpreter("pen_setPenColorToColor")]
internal sealed class Pen_SetPenColorToColor_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // Made on the block's first run and kept in its CommandData for later ones. The cast holds
        // as long as nothing else stores another type there.
        var known = (KnownText<HSV>)(block.CommandData ??= new KnownText<HSV>(text => Color.rgbToHsv(Color.hexToRgb(text))));
        HSV colour = known.Read(TextReturn(block, "COLOR", util));
        // The HSV has its hue in degrees and the others from 0 to 1, while penState takes all
        // three up to 100: hue 180 with saturation 0.5 becomes 50 and 50.
        PenState pen = util.Target.penState;
        (pen.hue, pen.saturation, pen.brightness) = (colour.h / 360 * 100, colour.s * 100, colour.v * 100);
        // Transparency left by earlier blocks does not carry over to the new colour.
        pen.transparency = 0;
        util.Target.UpdatePenColor();
    }
}

[CodeInterpreter("pen_setPenColorParamTo")]
internal sealed class Pen_SetPenColorParamTo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string param = TextReturn(block, "COLOR_PARAM", util);
        util.Target.SetOrChangeColorParam(param, NumberReturn(block, "VALUE", util), change: false);
    }
}

[CodeInterpreter("pen_changePenColorParamBy")]
internal sealed class Pen_ChangePenColorParamBy_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string param = TextReturn(block, "COLOR_PARAM", util);
        util.Target.SetOrChangeColorParam(param, NumberReturn(block, "VALUE", util), change: true);
    }
}

// The older blocks know a hue and a shade, which goes round at 200.

[CodeInterpreter("pen_setPenShadeToNumber")]
internal sealed class Pen_SetPenShadeToNumber_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => SetShade(util.Target, NumberReturn(block, "SHADE", util));

    /// <summary>
    /// Brings the shade into one round of 200: 250 becomes 50, and -30 keeps its sign in the
    /// remainder and becomes 170. Infinity and NaN count as 0, since their remainder would be NaN
    /// and would spoil each later change by addition.
    /// </summary>
    public static void SetShade(RenderedTarget target, double shade)
    {
        shade = double.IsFinite(shade) ? shade % 200 : 0;
        target.penState._shade = shade < 0 ? shade + 200 : shade;
        target._legacyUpdatePenColor();
    }
}

[CodeInterpreter("pen_changePenShadeBy")]
internal sealed class Pen_ChangePenShadeBy_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        double change = NumberReturn(block, "SHADE", util);
        // Going through SetShade makes the sum wrap too: 190 changed by 20 gives 10.
        Pen_SetPenShadeToNumber_Cmdtor.SetShade(util.Target, util.Target.penState._shade + change);
    }
}

[CodeInterpreter("pen_setPenHueToNumber")]
internal sealed class Pen_SetPenHueToNumber_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.SetOrChangeColorParam("color", NumberReturn(block, "HUE", util), change: false);
}

[CodeInterpreter("pen_changePenHueBy")]
internal sealed class Pen_ChangePenHueBy_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // The change is halved on its way to the color parameter, so 20 moves it by 10.
        util.Target.SetOrChangeColorParam("color", NumberReturn(block, "HUE", util) * 0.5, change: true);
        util.Target._legacyUpdatePenColor();
    }
}
