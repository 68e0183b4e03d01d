namespace Tessary.VM;

/// <summary>An event of the interpreter.</summary>
/// <param name="Process">Null for events that concern no single script.</param>
internal readonly record struct InterpreterUpdateState(InterpreterEvent Type, RunningProcess? Process = null);

internal enum InterpreterEvent
{
    RunBlock = 1,
    FinishBlock = 2,
    Pause = 3,
    Resume = 4,

    /// <summary>The work of a frame is done; also raised while nothing runs.</summary>
    TickStep = 6,
}
