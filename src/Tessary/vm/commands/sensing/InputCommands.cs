/*
 * Gives scripts the user's input: answers, keys, mouse and loudness. The reporters read the state
 * of the Runtime or the audio manager at the moment they run and keep nothing themselves. Asking
 * is different, as it holds up the script that asks; the reply is then read by a separate block
 * from Runtime.Answer.
 */
namespace Tessary.VM;

[CodeInterpreter("sensing_askandwait")]
internal sealed class Sensing_Ask_And_Wait : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // The question is worked out while the script still runs, since its input may hold other
        // blocks.
        string question = TextReturn(block, "QUESTION", util);
        // A util without a process has nothing to pause, so no question is put.
        if (util.Runtime.GetProcessByUtil(util) is not { } process) return;
        util.Runtime.RunQuestion(process, block, question);
        process.WaitFor([]); // only the answer lets it go on
        // Pauses the asking process alone; the call doesn't block the thread, so Execute returns
        // at once and the wait is left to the interpreter.
        util.Runtime.Interpreter.Pause(process);
    }
}

[CodeInterpreter("sensing_answer")]
internal sealed class Sensing_Get_Answer : ValueCmdtor
{
    /// <summary>
    /// The answer belongs to the Runtime and not to a script, so a later answer replaces what the
    /// other scripts read here too.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => util.Runtime.Answer;
}

[CodeInterpreter("sensing_keyoptions")]
internal sealed class Sensing_KeyOptions() : FieldCmdtor("KEY_OPTION");

[CodeInterpreter("sensing_keypressed")]
internal sealed class Sensing_Get_KeyPressed : ConditionCmdtor
{
    /// <summary>
    /// The key's name is an input, so it can come from the menu block or from a computed text, and
    /// it is read anew at each test.
    /// </summary>
    protected override bool Holds(BlockSkeleton block, BlockUtility util) =>
        util.Runtime.KeyBoard.KeyIsDown(TextReturn(block, "KEY_OPTION", util));
}

[CodeInterpreter("sensing_mousedown")]
internal sealed class Sensing_Get_MouseDown : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util) => util.Runtime.Mouse.IsDown();
}

[CodeInterpreter("sensing_mousex")]
internal sealed class Sensing_Get_MouseX : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => util.Runtime.Mouse.GetZedavuzX();
}

[CodeInterpreter("sensing_mousey")]
internal sealed class Sensing_Get_MouseY : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => util.Runtime.Mouse.GetZedavuzY();
}

[CodeInterpreter("sensing_setdragmode")]
internal sealed class Sensing_Set_Drag_Mode : VoidCmdtor
{
    /// <summary>
    /// A word other than "draggable", in whatever case, turns dragging off.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.setDraggable(FieldReturn(block, "DRAG_MODE").Equals("draggable", StringComparison.OrdinalIgnoreCase));
}

/// <summary>From 0 to 100; -1 without sound.</summary>
[CodeInterpreter("sensing_loudness")]
internal sealed class Sensing_Get_Loudness : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => util.Target.context.audioManager.GetLoudness();
}

/// <summary>Reports the loudness, which a condition takes for true unless it is quite silent.</summary>
[CodeInterpreter("sensing_loud")]
internal sealed class Sensing_Is_Loud : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.context.audioManager.GetLoudness();
}
