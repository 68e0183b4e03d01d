/*
 * Turns text from the configuration into typed property values by reflection. JsonConfiguration
 * sets the properties of targets this way, LayoutParser the parameters of renderers; the latter
 * asks TryGetPropertyInfo first, because SetPropertyFromString throws for an unknown name.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;

namespace Tessary.Core;

/// <summary>Sets the public properties of targets and renderers by their names, in any letter case.</summary>
public static class PropertyHelper
{
    public static bool TryGetPropertyInfo(object target, string propertyName, [NotNullWhen(true)] out PropertyInfo? property)
    {
        property = target.GetType().GetProperty(propertyName, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase);
        // A property without a setter counts as missing.
        return property is { CanWrite: true };
    }

    /// <exception cref="FormatException">There is no such property, or it can't have that value.</exception>
    public static void SetPropertyFromString(object target, string propertyName, string value)
    {
        if (!TryGetPropertyInfo(target, propertyName, out PropertyInfo? property))
            throw new FormatException($"Parameter {propertyName} not supported on {target.GetType().Name}");
        try
        {
            // ChangeType can't produce a nullable type, so "5" for an int? is converted to int,
            // which SetValue accepts.
            Type type = Nullable.GetUnderlyingType(property.PropertyType) ?? property.PropertyType;
            object converted = Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
            // Without this flag, an exception from a setter, such as that of
            // DateLayoutRenderer.Format, would come wrapped and slip past the filter below.
            property.SetValue(target, converted, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        catch (Exception e) when (e is InvalidCastException or OverflowException or FormatException)
        {
            throw new FormatException($"{propertyName} can't be \"{value}\"", e);
        }
    }
}
