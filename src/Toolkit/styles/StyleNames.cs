using System.Collections.Concurrent;

namespace Toolkit;

/// <summary>Numbers for everything a selector can name, so that matching compares integers.</summary>
internal static class StyleNames
{
    private static readonly ConcurrentDictionary<string, int> Types = new(), Classes = new(), ElementNames = new();
    private static int _last = (int)ElementState.Last;

    public static int IdOfType(string name) => IdIn(Types, name);

    public static int IdOfClass(string name) => IdIn(Classes, name);

    /// <summary>0 for an element without a name.</summary>
    public static int IdOfElementName(string name) => name.Length == 0 ? 0 : IdIn(ElementNames, name);

    private static int IdIn(ConcurrentDictionary<string, int> ids, string name) =>
        ids.GetOrAdd(name, static _ => Interlocked.Increment(ref _last));
}
