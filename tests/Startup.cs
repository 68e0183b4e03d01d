using System.Runtime.CompilerServices;
using Engine;

/// <summary>Part of every test project and of the benchmarks, so that they draw with the same code as the program.</summary>
internal static class Startup
{
    [ModuleInitializer]
    internal static void Run() => GraphicsLibrary.Start();
}
