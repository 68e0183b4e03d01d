using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tessary.VM;

/// <summary>
/// The inputs or fields of a block by name, in their order. Most blocks have one or two, for which a dictionary takes several times
/// the memory.
/// </summary>
internal sealed class PartTable<T>(int capacity = 0) : IReadOnlyDictionary<string, T>
{
    private const int MostSearched = 16;

    private KeyValuePair<string, T>[] _parts = capacity == 0 ? [] : new KeyValuePair<string, T>[capacity];
    private Dictionary<string, int>? _places; // only where a damaged or hostile file gives a block very many

    public int Count { get; private set; }

    public IEnumerable<string> Keys => this.Select(part => part.Key);

    public IEnumerable<T> Values => this.Select(part => part.Value);

    /// <summary>A new name goes to the end.</summary>
    public T this[string name]
    {
        get => TryGetValue(name, out T? value) ? value : throw new KeyNotFoundException($"The block has no {name}.");
        set
        {
            if (PlaceOf(name) is >= 0 and var place) SetAt(place, value);
            else Add(name, value);
        }
    }

    public KeyValuePair<string, T> GetAt(int place) => _parts[place];

    public void SetAt(int place, T value) => _parts[place] = new(_parts[place].Key, value);

    public bool ContainsKey(string name) => PlaceOf(name) >= 0;

    public bool TryGetValue(string name, [MaybeNullWhen(false)] out T value)
    {
        int place = PlaceOf(name);
        value = place < 0 ? default : _parts[place].Value;
        return place >= 0;
    }

    public IEnumerator<KeyValuePair<string, T>> GetEnumerator()
    {
        for (int i = 0; i < Count; i++) yield return _parts[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Add(string name, T value)
    {
        if (Count == _parts.Length) Array.Resize(ref _parts, Math.Max(1, 2 * Count));
        _places?.Add(name, Count);
        _parts[Count++] = new(name, value);
    }

    private int PlaceOf(string name)
    {
        if (Count > MostSearched)
        {
            _places ??= Enumerable.Range(0, Count).ToDictionary(place => _parts[place].Key);
            return _places.GetValueOrDefault(name, -1);
        }
        for (int i = 0; i < Count; i++)
        {
            if (_parts[i].Key == name) return i;
        }
        return -1;
    }
}
