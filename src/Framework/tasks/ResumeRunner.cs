using System.Runtime.CompilerServices;

namespace Tessary.Framework;

/// <summary>Holds a suspended method and runs its next step.</summary>
internal sealed class ResumeRunner<TState>(TState state) where TState : IAsyncStateMachine
{
    // Not readonly: a state that is a struct must change in place.
    private TState StateMachine = state;

    public void Run() => StateMachine.MoveNext();
}
