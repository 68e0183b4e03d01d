/*
 * Carries a name, body and type to observers, and lets go of them on release so that pooling keeps
 * no body alive.
 */
namespace Tessary.Framework;

public sealed class MornakNotification : PooledObject, INotification
{
    public string Name { get; internal set; } = "";

    public object? Body { get; set; }

    public string? Type { get; set; }

    public override void OnRelease() => (Name, Body, Type) = ("", null, null);

    public override string ToString() => $"({Name},{Body ?? "null"},{Type ?? "null"})";
}
