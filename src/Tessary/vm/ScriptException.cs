namespace Tessary.VM;

/// <summary>A script that cannot go on, as damaged projects hold them. It ends alone.</summary>
internal sealed class ScriptException(string message) : Exception(message);
