namespace Engine;

/// <summary>One key going down or up.</summary>
/// <param name="Place">Where the key lies, named by a US keyboard; stays the same in every layout.</param>
public readonly record struct KeyInput(
    bool IsDown, Key Key, Key Place, KeyModifiers Modifiers = KeyModifiers.None, bool IsRepeat = false);
