using Tessary.Core;

namespace Tessary.VM;

/// <summary>
/// The way to the interpreter of the open scene, for code that has no context at hand. Nothing in the program asks it:
/// <see cref="BlockRunner.Interpreter"/> leads there.
/// </summary>
internal static class InterpreterHost
{
    public static ScriptInterpreter Interpreter
    {
        get => Now.Interpreter ?? throw new InvalidOperationException("No scene is open that runs scripts.");
        set => Now.Interpreter = value;
    }

    private static State Now => SceneState.Of<State>();

    /// <summary>Ends its scheduler and forgets it.</summary>
    public static void Dispose()
    {
        Now.Interpreter?.Dispose();
        Now.Interpreter = null;
    }

    private sealed class State
    {
        public ScriptInterpreter? Interpreter { get; set; }
    }
}
