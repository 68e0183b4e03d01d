/*
 * Tests whether a target touches an object or a colour, and measures its distance to a place.
 * Commands leave early, without setting YieldFrame, when an input is empty or names nothing
 * usable, so only a test that is carried out costs the script its frame. Colour texts become a
 * TouchColour, read through a KnownText that stays on the block between runs.
 */
using Tessary.Core;

namespace Tessary.VM;

// Tests of touching and distance end the script's frame: games ask them in loops, and nothing moves before the next one.

[CodeInterpreter("sensing_touchingobjectmenu")]
internal sealed class SensingTouchingObjectMenu_Cmdtor() : FieldCmdtor("TOUCHINGOBJECTMENU");

[CodeInterpreter("event_touchingobjectmenu")]
internal sealed class EventTouchingObjectMenu_Cmdtor() : FieldCmdtor("TOUCHINGOBJECTMENU");

[CodeInterpreter("sensing_touchingobject")]
internal sealed class Sensing_Touching_Object : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        // Undefined as the default tells an empty input from one that holds an empty text.
        DataStruct name = ValueReturn(block, "TOUCHINGOBJECTMENU", util, DataStruct.Undefined);
        if (name.IsUndefined) return false;
        util.YieldFrame = true;
        return util.Target.isTouchingObject(name.StringValue);
    }
}

[CodeInterpreter("sensing_touchingcolor")]
internal sealed class Sensing_Touching_Color : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        DataStruct colour = ValueReturn(block, "COLOR", util, DataStruct.Undefined);
        if (colour.IsUndefined) return false;
        var known = (KnownText<TouchColour>)(block.CommandData ??= new KnownText<TouchColour>(TouchColour.Read));
        TouchColour wanted = known.Read(colour.StringValue);
        // Such a text has been read as white, so without this check it would find white pixels.
        if (!wanted.IsColour) return false;
        util.YieldFrame = true;
        return util.Target.isTouchingColor(wanted.Packed);
    }
}

[CodeInterpreter("sensing_coloristouchingcolor")]
internal sealed class Sensing_Color_Is_Touching_Color : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        // Each input is checked before the next is read, so with an empty first input the blocks
        // in the second don't run.
        DataStruct own = ValueReturn(block, "COLOR", util, DataStruct.Undefined);
        if (own.IsUndefined) return false;
        DataStruct other = ValueReturn(block, "COLOR2", util, DataStruct.Undefined);
        if (other.IsUndefined) return false;
        // Each input has a reader of its own, as the two carry separate texts.
        var known = (Colours)(block.CommandData ??= new Colours(new(TouchColour.Read), new(TouchColour.Read)));
        TouchColour mask = known.Own.Read(own.StringValue), wanted = known.Other.Read(other.StringValue);
        if (!wanted.IsColour) return false;
        util.YieldFrame = true;
        // The wanted colour goes first and the sprite's own second, the reverse of the order of
        // the block's inputs.
        return util.Target.colorIsTouchingColor(wanted.Packed, mask.Packed);
    }

    private sealed record Colours(KnownText<TouchColour> Own, KnownText<TouchColour> Other);
}

/// <param name="Packed">As <see cref="Color"/> has it; white for a text that is no colour.</param>
internal readonly record struct TouchColour(uint Packed, bool IsColour)
{
    /// <summary>
    /// Packs the four channels into one number for the target's colour tests and passes on whether
    /// the text was a colour, which the packed white alone could not show.
    /// </summary>
    public static TouchColour Read(string text)
    {
        var (colour, isColour) = ColorUtil.makeColour(text);
        var pixel = colour.ToColor32();
        return new(Color.Pack(pixel.Red, pixel.Green, pixel.Blue, pixel.Alpha), isColour);
    }
}

[CodeInterpreter("sensing_distancetomenu")]
internal sealed class SensingDistanceToMenu_Cmdtor() : FieldCmdtor("DISTANCETOMENU");

[CodeInterpreter("sensing_distanceto")]
internal sealed class Sensing_Distance_To : ValueCmdtor
{
    /// <summary>
    /// Reported by the stage, which has no position to measure from, and for a place that can't be
    /// found.
    /// </summary>
    private const long FarAway = 10000;

    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget target = util.Target;
        if (target.isStage) return FarAway;
        // The goto command's search is shared, so both blocks accept the same names, and a change
        // there also changes what can be measured here.
        if (!Motion_Goto_Cmdtor.TryFind(target, TextReturn(block, "DISTANCETOMENU", util), out double x, out double y)) return FarAway;
        util.YieldFrame = true;
        // The straight line between the two points: 30 across and 40 up give 50.
        return Math.Sqrt((x - target.X) * (x - target.X) + (y - target.Y) * (y - target.Y));
    }
}
