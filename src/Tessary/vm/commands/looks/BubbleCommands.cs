/*
 * Shows speech and thought bubbles on the target, either until replaced or for a number of
 * seconds. The four block classes merely choose the bubble type; BubbleCmdtor and
 * BubbleForSecsCmdtor do the work and get their text from BubbleText.Of. The timed kind shows its
 * bubble on the first step and then reports Step.Wait until the time kept in the frame is over.
 */
using System.Globalization;

namespace Tessary.VM;

[CodeInterpreter("looks_say")]
internal sealed class Looks_Say_Cmdtor() : BubbleCmdtor(Bubble.EBubbleType.Say);

[CodeInterpreter("looks_think")]
internal sealed class Looks_Think_Cmdtor() : BubbleCmdtor(Bubble.EBubbleType.Think);

[CodeInterpreter("looks_sayforsecs")]
internal sealed class Looks_SayForSecs_Cmdtor() : BubbleForSecsCmdtor(Bubble.EBubbleType.Say);

[CodeInterpreter("looks_thinkforsecs")]
internal sealed class Looks_ThinkForSecs_Cmdtor() : BubbleForSecsCmdtor(Bubble.EBubbleType.Think);

/// <summary>A bubble that stays until another one takes its place.</summary>
internal abstract class BubbleCmdtor(Bubble.EBubbleType type) : VoidCmdtor
{
    public sealed override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string text = BubbleText.Of(ValueReturn(block, "MESSAGE", util, DataStruct.EmptyString), type);
        // An empty message is the way to take a bubble away. The two -1 set no limit on how long
        // the new one stays.
        if (text.Length == 0) util.Target.RemoveTextBubble();
        else util.Target.ShowTextBubble(type, text, -1, -1);
        util.RequestRedraw();
    }
}

/// <summary>A bubble that ends by itself, also when the script is stopped meanwhile.</summary>
internal abstract class BubbleForSecsCmdtor(Bubble.EBubbleType type) : EnumeratorCmdtor
{
    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        // Runs on the first step only; with State at 1, later steps just check the time.
        if (frame.State == 0)
        {
            double seconds = NumberReturn(block, "SECS", util);
            // A negative time ends the block before the message is evaluated and leaves an
            // existing bubble alone.
            if (seconds < 0) return Step.Done;
            string text = BubbleText.Of(ValueReturn(block, "MESSAGE", util, DataStruct.EmptyString), type);
            // Zero seconds or an empty text removes the bubble, but the wait below still applies:
            // an empty message for 2 seconds clears it and holds the script for 2 seconds. Under a
            // warping parent the limit is passed in seconds as the last argument, otherwise in
            // time slices as the one before.
            if (seconds == 0 || text.Length == 0) util.Target.RemoveTextBubble();
            else if (util.ParentUtil?.warp == true) util.Target.ShowTextBubble(type, text, -1, seconds);
            else util.Target.ShowTextBubble(type, text, Timer.TimeSecondsToTimeSlice(seconds, 1), -1);
            util.RequestRedraw();
            frame.State = 1;
            frame.SetTime(seconds);
        }

        return frame.keepWaiting ? Step.Wait : Step.Done;
    }
}

internal static class BubbleText
{
    /// <summary>Calculated numbers are said with two decimals, but thought in full.</summary>
    public static string Of(in DataStruct value, Bubble.EBubbleType type)
    {
        // Text and whole numbers pass unchanged. As a double, 3.14159 is said as "3.14" and 2.0 as
        // "2", while thinking keeps the full value.
        if (type != Bubble.EBubbleType.Say || value.Type != EDataType.Double) return value.StringValue;
        // Halves go to the even digit, so 0.125 becomes 0.12. Rounding -0.001 gives -0, which
        // would otherwise print its sign.
        double rounded = Math.Round(value.DoubleValue, 2) + 0.0; // the sum has no -0
        return rounded.ToString("0.##", CultureInfo.InvariantCulture);
    }
}
