using Engine;

namespace Tessary.Platforms;

/// <summary>A native host's way into the program. It outlives the scenes; between two of them nobody listens.</summary>
public sealed class CallbackNotification
{
    private readonly MainContext _main = MainContext.Current; // the host's threads don't know it

    private CallbackNotification() { }

    /// <summary>Null without one.</summary>
    internal static INativeHost? Host => Registered?.Host;

    private static Registration? Registered => SceneHost.Current?.Find<Registration>();

    /// <summary>Connects a host, in place of any other, until the program ends.</summary>
    public static void Init(INativeHost host)
    {
        SceneHost scenes = SceneHost.Current ?? throw new InvalidOperationException("A host can only be connected to a running program.");
        Unloading();
        scenes.AddLasting(new Registration(host));
        host.registerNotification(new CallbackNotification());
        EngineLog.Info("Register Native Bridge Source");
    }

    /// <summary>Disconnects the host.</summary>
    public static void Unloading() => Registered?.Destroy();

    /// <summary>May be called on any thread; the names are in <see cref="Events"/>.</summary>
    public void CallFuncNotification(string notificationName, string? jsonStr) =>
        _main.Post(() => OnNotification(notificationName, jsonStr ?? ""));

    private static void OnNotification(string notificationName, string jsonStr)
    {
        EngineLog.Info($"Rec = {notificationName}");
        PlatformService.DispatchNotification(notificationName, jsonStr);
    }

    private sealed class Registration(INativeHost host) : Component
    {
        public INativeHost Host => host;

        public override void OnDestroy()
        {
            host.registerNotification(null);
            EngineLog.Info("Unload Native Bridge Source");
        }
    }
}
