using System.Reflection;
using System.Runtime.Loader;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>
/// Loads the host module as an assembly in a load context of its own. What it refers to comes from the program, so its classes
/// derive from the framework's as any others do; only what the program doesn't have comes with the module.
/// </summary>
public sealed class HotfixRuntimeModule : IHotfixModule
{
    private Type? _entry;

    public void Initialize(string className, byte[] dll, byte[] pdb, byte[]? libraries = null)
    {
        Log.Info("Hotfix Mode: " + nameof(AssemblyLoadContext));
        var domain = new AssemblyLoadContext("Host module");
        Bundle? further = Bundle.Open(libraries);
        domain.Resolving += (_, name) => // asked only for what the program doesn't have
            further?.ReadBytes(name.Name + ".dll") is { } library ? domain.LoadFromStream(new MemoryStream(library)) : null;
        _entry = domain.LoadFromStream(new MemoryStream(dll), new MemoryStream(pdb)).GetType(className, throwOnError: true);
        HotfixManager.InitHotfixRuntime(domain);
        Call("Initialize");
    }

    public void Startup() => Call("Startup");

    public void LoadTable(string tableName, byte[] bytes) => Call("LoadTable", tableName, bytes);

    public int GetVersion() => Call("GetVersion") as int? ?? throw new InvalidCastException("GetVersion has to return an int.");

    public void Shutdown() => _entry = null;

    private object? Call(string name, params object[] arguments)
    {
        const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        Type entry = _entry ?? throw new InvalidOperationException("No host module is running.");
        MethodInfo method = entry.GetMethods(AnyStatic).FirstOrDefault(m => m.Name == name && m.GetParameters().Length == arguments.Length)
            ?? throw new MissingMethodException(entry.FullName, name);
        return method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
