using System.Reflection;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Finds the modules, makes them in their declared order and relays the launcher's calls to them in that order.</summary>
public sealed class MornakEngine : Singleton<MornakEngine>
{
    private readonly Dictionary<Type, IObjectFactory> _factories = [];
    private readonly List<MornakModule> _modules = [];
    private readonly List<MornakModule> _fixedModules = [];
    private bool _isInitialized;

    /// <summary>Only the first call counts. The framework's own assembly is always scanned, and none twice.</summary>
    public void Initialize(params IEnumerable<Assembly> assemblies)
    {
        if (_isInitialized) return;
        _isInitialized = true;
        RegisterFactory(new ObjectFactory<MornakModule, MornakModuleAttribute>());
        foreach (Assembly assembly in assemblies.Prepend(typeof(MornakEngine).Assembly).Distinct())
        {
            foreach (IObjectFactory factory in _factories.Values) factory.RegisterTypes(assembly.GetTypes());
        }

        CreateModules();
    }

    public void RegisterFactory(IObjectFactory factory) => _factories.Add(factory.DefinedType, factory);

    public INamedObjectFactory<T> GetFactory<T>() => _factories.GetValueOrDefault(typeof(T)) as INamedObjectFactory<T>
        ?? throw new ArgumentException($" Factory: {typeof(T).FullName} cannot be found.");

    public T CreateObject<T>(string name) => GetFactory<T>().CreateInstance(name);

    public MornakModule? GetModule(Type type) => _modules.Find(module => module.GetType() == type);

    public T? GetModule<T>() where T : class => GetModule(typeof(T)) as T;

    public void Update() => Relay(_modules, static module => module.Update());

    public void LateUpdate() => Relay(_modules, static module => module.LateUpdate());

    public void FixedUpdate() => Relay(_fixedModules, static module => module.FixedUpdate());

    public void OnApplicationPause() => Relay(_modules, static module => module.OnPause(), "OnApplicationPause");

    public void OnApplicationResume() => Relay(_modules, static module => module.OnResume(), "OnApplicationResume");

    /// <summary>For good: the engine can't be initialised again.</summary>
    public void Shutdown()
    {
        if (!_isInitialized) return;
        _isInitialized = false;
        InternalLog.Trace("Shutdown");
        foreach (MornakModule module in _modules) module.Shutdown();
    }

    public void SendNotification(string name, object? body = null, string? type = null) =>
        MornakFacade.Instance.SendNotification(name, body, type);

    public void SendNotificationImmediately(string name, object? body = null, string? type = null) =>
        MornakFacade.Instance.SendNotificationImmediately(name, body, type);

    private void CreateModules()
    {
        if (GetFactory<MornakModule>() is not ObjectFactory<MornakModule, MornakModuleAttribute> factory)
            throw new ArgumentException("CreateModules");
        foreach (MornakModuleAttribute declared in factory.GetAttributes().OrderBy(attribute => attribute.Order))
        {
            MornakModule module = factory.CreateInstance(declared.Name);
            _modules.Add(module);
            if (declared.UseFixedUpdate) _fixedModules.Add(module);
        }

        foreach (MornakModule module in _modules)
        {
            InternalLog.Info("======================== {0} ========================", module.GetType().Name);
            module.Initialize();
        }
    }

    private void Relay(List<MornakModule> modules, Action<MornakModule> call, string? trace = null)
    {
        if (!_isInitialized) return;
        if (trace != null) InternalLog.Trace(trace);
        for (int i = 0; i < modules.Count; i++) call(modules[i]);
    }
}
