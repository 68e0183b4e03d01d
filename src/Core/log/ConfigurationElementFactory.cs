using System.Reflection;

namespace Tessary.Core;

/// <summary>The classes that a configuration can name.</summary>
public sealed class ConfigurationElementFactory
{
    /// <param name="assemblies">Further ones with targets, layouts or renderers; theirs replace ours of the same name.</param>
    public ConfigurationElementFactory(IEnumerable<Assembly> assemblies)
    {
        foreach (Assembly assembly in assemblies.Prepend(typeof(ILogger).Assembly))
        {
            Type[] types = assembly.GetTypes();
            foreach (IObjectFactory factory in (IObjectFactory[])[Targets, LayoutRenderers, Layouts]) factory.RegisterTypes(types);
        }
    }

    public static ConfigurationElementFactory BuiltIn { get; } = new([]);

    public ObjectFactory<LoggerTarget, TargetAttribute> Targets { get; } = new();

    public ObjectFactory<LayoutRenderer, LayoutRendererAttribute> LayoutRenderers { get; } = new();

    public ObjectFactory<LoggerLayout, LayoutAttribute> Layouts { get; } = new();
}
