namespace Toolkit;

/// <summary>The only name by which documents know an element, for one whose class name others may need. Null for none.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MarkupNameAttribute(string? name) : Attribute
{
    public string? Name => name;
}
