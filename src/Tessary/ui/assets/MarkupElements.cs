using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Toolkit;

namespace Tessary.OVGUI;

internal static class MarkupElements
{
    /// <summary>Documents may name any element of this assembly, whoever loads them.</summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "This assembly is the application, not a library for others.")]
    internal static void Register() => MarkupFactory.RegisterAll(typeof(MarkupElements).Assembly);
}
