namespace Tessary.VM;

/// <summary>The arguments of one call of a custom block. The lists are used again by later calls.</summary>
internal sealed class CallArguments
{
    private readonly List<string?> _names = [];
    private readonly List<DataStruct> _values = [];

    public void Clear()
    {
        _names.Clear();
        _values.Clear();
    }

    public void Add(string? name, in DataStruct value)
    {
        _names.Add(name);
        _values.Add(value);
    }

    /// <summary>Of two arguments with one name the later counts.</summary>
    public bool TryGet(string? name, out DataStruct value)
    {
        for (int i = _names.Count - 1; i >= 0; i--)
        {
            if (_names[i] != name) continue;
            value = _values[i];
            return true;
        }

        value = default;
        return false;
    }
}
