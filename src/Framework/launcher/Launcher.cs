using System.Reflection;
using System.Runtime.Loader;
using Toolkit;

namespace Tessary.Framework;

/// <summary>The launcher of the learning app.</summary>
public sealed class Launcher : BaseLauncher
{
    /// <summary>Makes the host module's mediators and elements known, as the app's own are.</summary>
    public static void InitHotfixRuntime(AssemblyLoadContext domain)
    {
        foreach (Assembly assembly in domain.Assemblies)
        {
            ViewComponent.InitializeMediatorFactories(assembly.GetTypes());
            MarkupFactory.RegisterAll(assembly);
        }
    }

    protected override void OnStart()
    {
        HotfixManager.OnInitHotfixRuntime = InitHotfixRuntime;
        MornakFacade facade = MornakFacade.Instance;
        facade.RegisterCommand(AppEvents.APP_STARTUP, () => new StartupCommandEx());
        facade.RegisterCommand(AppEvents.APP_SHUTDOWN, () => new ShutdownCommand());
        facade.RegisterCommand(MornakFacade.CMD_NAVIGATE, () => new NavigateUICommand());
    }

    protected override Assembly GetAssembly() => typeof(Launcher).Assembly;
}
