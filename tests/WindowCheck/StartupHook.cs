using Engine;
using WindowCheck;

/// <summary>The runtime calls this class, by its name, inside a program that is started with DOTNET_STARTUP_HOOKS.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        Environment.SetEnvironmentVariable("DOTNET_STARTUP_HOOKS", null); // not for what the program starts
        AppDomain.CurrentDomain.AssemblyLoad += OnAssemblyLoad;
    }

    // The program's context is visible only to code that it calls, and it loads assemblies while it builds its first screen.
    private static void OnAssemblyLoad(object? sender, AssemblyLoadEventArgs e)
    {
        if (e.LoadedAssembly.GetName().Name != "ExCSS" || !MainContext.TryGetCurrent(out MainContext? main)) return;
        AppDomain.CurrentDomain.AssemblyLoad -= OnAssemblyLoad;
        new Thread(new Probe(main).Serve) { IsBackground = true }.Start();
    }
}
