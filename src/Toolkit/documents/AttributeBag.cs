using Engine;

namespace Toolkit;

/// <summary>The attributes of one element in a document, and where they stand.</summary>
public sealed class AttributeBag
{
    private readonly Dictionary<string, string> _texts;
    private readonly HashSet<string> _taken = [];
    private readonly string _place;
    private bool _isSilent;

    internal AttributeBag(Dictionary<string, string> texts, string place)
    {
        _texts = texts;
        _place = place;
    }

    public bool Has(string name) => _texts.ContainsKey(name);

    public void Warn(string problem)
    {
        if (!_isSilent) EngineLog.Warning($"{_place}: {problem}");
    }

    internal string? Take(string name)
    {
        _taken.Add(name);
        return _texts.GetValueOrDefault(name);
    }

    /// <summary>Names what no one asked for. A document reports its faults once, however often it is cloned.</summary>
    internal void Finish()
    {
        foreach (string name in _texts.Keys)
        {
            if (!_taken.Contains(name)) Warn($"unknown attribute \"{name}\"");
        }
        _isSilent = true;
    }
}
