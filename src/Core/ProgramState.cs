using System.Runtime.CompilerServices;
using Engine;

namespace Tessary.Core;

/// <summary>
/// What stands behind static members that outlive scenes. Each run of the program, and so each test with a frame loop,
/// has its own.
/// </summary>
public static class ProgramState
{
    private static readonly object OutsideAnyProgram = new();

    /// <summary>The one object of its class in this run, made on first use.</summary>
    public static T Of<T>() where T : class, new()
    {
        object program = MainContext.TryGetCurrent(out MainContext? context) ? context : OutsideAnyProgram;
        return Objects<T>.ByProgram.GetValue(program, static _ => new T());
    }

    private static class Objects<T> where T : class
    {
        public static readonly ConditionalWeakTable<object, T> ByProgram = [];
    }
}
