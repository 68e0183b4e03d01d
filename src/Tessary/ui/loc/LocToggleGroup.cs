namespace Tessary.Blockwork;

/// <summary>Keeps one toggle of at least two on. Owners call it from their toggles' callbacks.</summary>
internal sealed class LocToggleGroup
{
    private readonly List<LocToggle> _locToggles = [];

    /// <summary>-1 while none is on.</summary>
    public int curToggleIndex { get; private set; } = -1;

    /// <summary>Several may be on.</summary>
    public bool isMultitude { get; set; }

    public void AddToggle(LocToggle toggle)
    {
        if (!_locToggles.Contains(toggle)) _locToggles.Add(toggle);
    }

    /// <summary>Turns a toggle on without invoking its callbacks; an index outside the group does nothing.</summary>
    public void SetToggleState(int index)
    {
        if (_locToggles.Count < 2 || index < 0 || index >= _locToggles.Count) return;
        if (!isMultitude && curToggleIndex >= 0) _locToggles[curToggleIndex].SetToggleState(false);
        curToggleIndex = index;
        _locToggles[index].SetToggleState(true);
    }
}
