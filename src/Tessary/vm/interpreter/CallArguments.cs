namespace Tessary.VM;

/// <summary>The arguments of one call of a custom block. The list is used again by later calls.</summary>
internal sealed class CallArguments
{
    private readonly List<(string? Name, DataStruct Value)> _arguments = [];

    public void Clear() => _arguments.Clear();

    public void Add(string? name, in DataStruct value) => _arguments.Add((name, value));

    /// <summary>Of two arguments with one name the later counts.</summary>
    public bool TryGet(string? name, out DataStruct value)
    {
        for (int i = _arguments.Count - 1; i >= 0; i--)
        {
            if (_arguments[i].Name != name) continue;
            value = _arguments[i].Value;
            return true;
        }

        value = default;
        return false;
    }
}
