/*
 * Ends scripts, and makes and deletes clones. Stopping has two sides: the runtime stops processes,
 * while StopScript or the stopped flag of util ends what is running this very block. A new clone
 * is first entered with the target manager and made ready, and only then are its hats run; a
 * deleted one leaves the manager before its script ends.
 */
namespace Tessary.VM;

[CodeInterpreter("control_stop")]
internal sealed class Control_Stop_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        switch (block.GetFieldValue("STOP_OPTION"))
        {
            case "all":
                util.Runtime.StopAll();
                util.StopScript();
                break;
            // Tried before the plain case below, so that inside a custom block the process as a
            // whole is not stopped.
            case "this script" when util.IsProcedure: // ends the custom block; the blocks after its call go on
                util.stopped = true;
                break;
            case "this script":
                if (util.Runtime.GetProcessByUtil(util) != null) util.Runtime.Stop(util.ProcessId);
                util.StopScript();
                break;
            case "other scripts in sprite":
                // StopScript is not called here, so the script that holds this block goes on.
                util.Runtime.StopAll(util.Target, util.ProcessId);
                break;
        }
    }
}

/// <summary>The runner starts the scripts below this hat for each new clone.</summary>
[CodeInterpreter("control_start_as_clone", IsHat = true)]
internal sealed class Control_StartAsClone_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) { }
}

[CodeInterpreter("control_create_clone_of_menu")]
internal sealed class Control_CreateCloneOfMenu_Cmdtor() : FieldCmdtor("CLONE_OPTION");

[CodeInterpreter("control_create_clone_of")]
internal sealed class Control_CreateCloneOf_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string name = TextReturn(block, "CLONE_OPTION", util);
        TargetManager manager = util.Target.context.targetManager;
        // The running target may itself be a clone, and is then the one copied. A name that no
        // sprite has ends the block without effect.
        RenderedTarget? original = name == "_myself_" ? util.Target : manager.getSpriteTargetByName(name);
        if (original == null) return;
        if (original.makeClone() is RenderedTarget clone)
        {
            manager.Add(clone);
            clone.goBehindOther(original);
            clone.LoadReady();
            // Comes last, because the scripts started here may at once use the clone's place,
            // layer and variables.
            util.Runtime.RunHats("control_start_as_clone", optTarget: clone);
        }

        if (util.Target.visible) util.SkipFrame = true;
    }
}

[CodeInterpreter("control_delete_this_clone")]
internal sealed class Control_DeleteThisClone_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget clone = util.Target;
        // On an original the block does nothing, and the script goes on with the next one.
        if (clone.isOriginal) return;
        clone.context.targetManager.Remove(clone);
        util.StopScript();
        util.SkipFrame = true;
    }
}
