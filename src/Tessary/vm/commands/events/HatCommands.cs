/*
 * Holds the hats, the blocks on top of scripts that start by an event. Those derived from
 * HatCmdtor do nothing when executed, and their attributes carry what sets them apart. The flag
 * hat makes its own process wait for another one. The two edge-activated hats report a value that
 * says whether to fire, and the greater-than hat keeps its last result in the runtime, under its
 * process id, to notice a rise.
 */
namespace Tessary.VM;

/// <summary>A hat whose event has been checked before its script starts.</summary>
internal abstract class HatCmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) { }
}

/// <summary>
/// Leaves RestartExistingThreads unset, unlike the click, backdrop and broadcast hats below.
/// </summary>
[CodeInterpreter("event_whenkeypressed", IsHat = true)]
internal sealed class Event_Whenkeypressed_Cmdtor : HatCmdtor;

[CodeInterpreter("event_whenthisspriteclicked", IsHat = true, RestartExistingThreads = true)]
internal sealed class Event_Whenthisspriteclicked_Cmdtor : HatCmdtor;

[CodeInterpreter("event_whenstageclicked", IsHat = true, RestartExistingThreads = true)]
internal sealed class Event_Whenstageclicked_Cmdtor : HatCmdtor;

[CodeInterpreter("event_whenbackdropswitchesto", IsHat = true, RestartExistingThreads = true)]
internal sealed class Event_Whenbackdropswitchesto_Cmdtor : HatCmdtor;

[CodeInterpreter("event_whenbroadcastreceived", IsHat = true, RestartExistingThreads = true)]
internal sealed class Event_Whenbroadcastreceived_Cmdtor : HatCmdtor;

/// <summary>The scripts of the green flag begin when those that steer the lesson have ended.</summary>
[CodeInterpreter("event_whenflagclicked", IsHat = true, RestartExistingThreads = true)]
internal sealed class Event_Whenflagclicked_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // A process that is missing or already stopped is not made to wait.
        if (util.Runtime.GetProcessByUtil(util) is { util.stopped: false } process) process.WaitFor(util.Runtime.precedentProcess);
    }
}

/// <summary>Fires once at each rise above the threshold.</summary>
[CodeInterpreter("event_whengreaterthan", IsHat = true, EdgeActivated = true)]
internal sealed class Event_Whengreaterthan_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        // A click on the script starts it whatever the measure, and leaves the remembered result
        // as it was.
        if (util.StackClick) return true;
        float threshold = ValueReturn(block, "VALUE", util).FloatValue;
        bool isAbove = Measure(FieldReturn(block, "WHENGREATERTHANMENU"), util) > threshold;
        // Must be read before the next line overwrites it, or both values would be equal and the
        // hat would not fire. With a threshold of 10, the readings 8, 12, 15, 9 and 11 fire at 12
        // and at 11.
        bool wasAbove = util.Runtime.GetLastEdgeActivatedValue(util.ProcessId);
        util.Runtime.SetCurrentEdgeActivatedValue(util.ProcessId, isAbove);
        return isAbove && !wasAbove;
    }

    /// <summary>
    /// An unknown choice measures -1, which exceeds no threshold of -1 or more.
    /// </summary>
    private static float Measure(string? what, BlockUtility util) => what switch
    {
        "LOUDNESS" => util.Target.context.audioManager.GetLoudness(),
        "TIMER" => util.Runtime.GetTimer(),
        _ => -1,
    };
}

/// <summary>Starts by a click only; nothing polls for touching.</summary>
[CodeInterpreter("event_whentouchingobject", IsHat = true, EdgeActivated = true)]
internal sealed class Event_Whentouchingobject_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => util.StackClick;
}
