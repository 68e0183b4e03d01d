/*
 * Sends broadcast messages to the hats that wait for them. BroadcastCmdtor turns the input text
 * into a message variable and puts its id and name into a HatMatch; the subclasses just choose how
 * the runtime starts the matching hats. A text that fits no message is logged, and nothing is
 * sent.
 */
namespace Tessary.VM;

[CodeInterpreter("event_broadcast_menu")]
internal sealed class Event_Broadcast_Menu_Cmdtor : LiteralCmdtor
{
    /// <summary>The name, not the id.</summary>
    public override DataStruct Read(BlockSkeleton block) => block.GetFieldValue("BROADCAST_OPTION", isNotId: true) ?? "";
}

/// <summary>Finds the message that a block sends.</summary>
internal abstract class BroadcastCmdtor : VoidCmdtor
{
    private const string Field = "BROADCAST_OPTION";

    public sealed override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string text = TextReturn(block, "BROADCAST_INPUT", util);
        if (Find(util.Target, text) is { } message) Send(new HatMatch(Field, message.id, message.name), util);
        else ScriptLog.Warn($"event_broadcast msg is {text} but not id or name");
    }

    protected abstract void Send(HatMatch match, BlockUtility util);

    private static Variable? Find(RenderedTarget target, string text)
    {
        RenderedTarget? stage = target.context.targetManager.Stage;
        // The text may be an id or a name. Ids are tried first, on the target itself and then on
        // the stage if there is one; the search by name comes last and takes broadcast messages
        // only.
        return target.variables.GetValueOrDefault(text)
            ?? stage?.variables.GetValueOrDefault(text)
            ?? target.lookupVariableByNameAndType(text, Variable.BROADCAST_MESSAGE_TYPE);
    }
}

[CodeInterpreter("event_broadcast")]
internal sealed class Event_Broadcast_Cmdtor : BroadcastCmdtor
{
    protected override void Send(HatMatch match, BlockUtility util) => util.Runtime.RunHats(BlockRunner.BroadcastHat, match);
}

[CodeInterpreter("event_broadcastandwait")]
internal sealed class Event_Broadcastandwait_Cmdtor : BroadcastCmdtor
{
    /// <summary>
    /// The running process goes along as the one that has to wait for the started scripts.
    /// </summary>
    protected override void Send(HatMatch match, BlockUtility util) =>
        util.Runtime.RunHatsAndWait(BlockRunner.BroadcastHat, match, null, util.Runtime.GetProcessByUtil(util));
}
