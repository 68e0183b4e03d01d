using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A row of toggles of which one is on. Its value is the index of that one.</summary>
internal sealed class TintImageToggleGroup : VisualElement
{
    public const int DefaultValue = 0;

    private int m_Value = DefaultValue;

    public TintImageToggleGroup()
    {
        AddToClassList("ideui-role-atrribute-tint-toggle-group");
        style.flexDirection = FlexDirection.Row;
        AddManipulator(new ValueChangeManipulator(this));
    }

    public int value
    {
        get => m_Value;
        set
        {
            int old = m_Value;
            SetValueWithoutNotify(value);
            if (old != value && panel != null) SendEvent(new ChangeEvent<int>(old, value));
        }
    }

    private List<TintImageToggleButton> Toggles => [.. Children().OfType<TintImageToggleButton>()];

    /// <summary>An index without a toggle leaves all of them off.</summary>
    public void SetValueWithoutNotify(int index)
    {
        m_Value = index;
        foreach (var (place, toggle) in Toggles.Index()) toggle.SetValueWithoutNotify(place == index);
    }

    private sealed class ValueChangeManipulator(TintImageToggleGroup group) : Manipulator
    {
        protected override void OnAttached() => Listen<ChangeEvent<bool>>(OnToggleChanged);

        // Also when the chosen one was tapped off: that switches it on again.
        private void OnToggleChanged(ChangeEvent<bool> e)
        {
            if (e.target is TintImageToggleButton toggle) group.value = group.Toggles.IndexOf(toggle);
        }
    }
}
