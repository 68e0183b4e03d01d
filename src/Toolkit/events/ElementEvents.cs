namespace Toolkit;

/// <summary>The element's rectangle in its parent changed, the first layout included. Sent after the layout.</summary>
public sealed class GeometryChangedEvent : EventBase
{
    public Rect oldRect { get; init; }
    public Rect newRect { get; init; }
    public override bool bubbles => false;
}

public sealed class AttachToPanelEvent : EventBase
{
    public required Panel panel { get; init; }
    public override bool bubbles => false;
}

public sealed class DetachFromPanelEvent : EventBase
{
    public required Panel panel { get; init; }
    public override bool bubbles => false;
}

/// <summary>The element's styles were worked out again: read its <see cref="VisualElement.customStyle"/>.</summary>
public sealed class CustomStyleResolvedEvent : EventBase
{
    public CustomStyle customStyle { get; init; }
    public override bool bubbles => false;
}

/// <summary>A widget's value changed. Bubbles, so a panel can listen for all its fields.</summary>
public sealed class ChangeEvent<T>(T previousValue, T newValue) : EventBase
{
    public T previousValue { get; } = previousValue;
    public T newValue { get; } = newValue;
}
