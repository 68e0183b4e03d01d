namespace Tessary.Platform;

/// <summary>A host that owns the window registers one of these, so that its modules can minimise it.</summary>
public abstract class PlatformUtils
{
    /// <summary>Null unless a host has set it.</summary>
    public static PlatformUtils? Instance
    {
        get => Core.ProgramState.Of<State>().Instance;
        set => Core.ProgramState.Of<State>().Instance = value;
    }

    public static void MinimizeWindow() => Instance?.MinimizeWindowImpl();

    protected abstract void MinimizeWindowImpl();

    private sealed class State
    {
        public PlatformUtils? Instance { get; set; }
    }
}
