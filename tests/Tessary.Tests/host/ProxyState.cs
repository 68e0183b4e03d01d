using System.Reflection;
using System.Runtime.CompilerServices;
using Tessary.Proxy;

namespace Tessary.Tests.Hosts;

/// <summary>Tests set <see cref="IDEProxy"/> as a host does. Whatever one has changed is put back here.</summary>
internal static class ProxyState
{
    private static (PropertyInfo Property, object? Value)[] _initial = [];

    [ModuleInitializer]
    internal static void Note() => _initial = [.. typeof(IDEProxy)
        .GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(property => property.CanWrite).Select(property => (property, property.GetValue(null)))];

    public static void PutBack()
    {
        foreach (var (property, value) in _initial) property.SetValue(null, value);
    }
}
