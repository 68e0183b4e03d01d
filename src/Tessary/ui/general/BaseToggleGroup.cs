namespace Tessary.OpenUI;

/// <summary>Toggles of which at most one is on.</summary>
internal class BaseToggleGroup : IDisposable
{
    public List<BaseToggle> toggleList { get; } = [];

    /// <summary>Called before the others are turned off.</summary>
    public Action<BaseToggle>? OnValueChangeCallBack { get; set; }

    public void AddToggle(BaseToggle toggle)
    {
        if (toggleList.Contains(toggle)) return;
        toggleList.Add(toggle);
        toggle.OnValueChangeCallBack += OnToggleChanged;
        toggle.preventRepeatClick = true;
    }

    /// <summary>Raises no events. An index outside the list turns all off.</summary>
    public void SetToggleState(int index)
    {
        for (int i = 0; i < toggleList.Count; i++) toggleList[i].SetValueWithoutNotify(i == index);
    }

    public void Dispose()
    {
        foreach (BaseToggle toggle in toggleList) toggle.Dispose();
        toggleList.Clear();
    }

    protected virtual void OnToggleChanged(BaseToggle toggle)
    {
        OnValueChangeCallBack?.Invoke(toggle);
        foreach (BaseToggle other in toggleList.Where(other => other != toggle)) other.SetValueWithoutNotify(false);
    }
}
