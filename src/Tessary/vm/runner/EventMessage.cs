namespace Tessary.VM;

/// <summary>An event as data: the type of the hats that it starts, and the values that their fields must have.</summary>
internal sealed record EventMessage(string opCode, Dictionary<string, string>? optFields);
