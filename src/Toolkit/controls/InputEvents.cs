namespace Toolkit;

/// <summary>A person changed the text of a field. Not sent for values set by code.</summary>
public sealed class InputEvent : EventBase
{
    public string previousData { get; init; } = "";
    public string newData { get; init; } = "";
}

/// <summary>Enter was pressed in a field of one line; its value is stored already.</summary>
public sealed class SubmitEvent : EventBase;
