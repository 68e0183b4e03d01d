namespace Tessary.VM;

/// <summary>Declares the block type that a command class runs.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
internal sealed class CodeInterpreterAttribute(string blockType) : Attribute
{
    public string BlockType { get; } = blockType;

    /// <summary>Events start the scripts below such a block.</summary>
    public bool IsHat { get; init; }

    /// <summary>The event restarts a script that is still running; otherwise that script goes on and the event is lost on it.</summary>
    public bool RestartExistingThreads { get; init; }

    /// <summary>The hat is asked again and again, and its script starts when it reports true.</summary>
    public bool EdgeActivated { get; init; }
}

/// <summary>Declares the block type that a class would generate code for. Scripts are interpreted, so nothing reads it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
internal sealed class CodeGeneratorAttribute(string blockType) : Attribute
{
    public string BlockType { get; } = blockType;
}
