namespace Tessary.IDEGUI;

/// <summary>Actions that run in every frame.</summary>
internal sealed partial class UIManager
{
    private readonly List<Action> updateEvents = [];

    public void AddUpdateEvent(Action? action)
    {
        if (action != null) updateEvents.Add(action);
    }

    public void RemoveUpdateEvent(Action? action)
    {
        if (action != null) updateEvents.Remove(action);
    }

    /// <summary>An action may add and remove others.</summary>
    public void Update()
    {
        for (int i = 0; i < updateEvents.Count; i++) updateEvents[i]();
    }
}
