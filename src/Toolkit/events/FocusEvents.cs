namespace Toolkit;

public abstract class FocusChangeEvent : EventBase
{
    /// <summary>The other element: the one that had the focus or has it now. Null when there is none.</summary>
    public VisualElement? relatedTarget { get; init; }

    /// <summary>The focus came with the Tab key and not with a press or from code.</summary>
    public bool isByKey { get; init; }
}

/// <summary>The target has lost the focus; ancestors see it too.</summary>
public sealed class FocusOutEvent : FocusChangeEvent;

/// <summary>The target has got the focus; ancestors see it too.</summary>
public sealed class FocusInEvent : FocusChangeEvent;

public sealed class BlurEvent : FocusChangeEvent
{
    public override bool bubbles => false;
}

public sealed class FocusEvent : FocusChangeEvent
{
    public override bool bubbles => false;
}
