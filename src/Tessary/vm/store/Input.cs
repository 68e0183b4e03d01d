namespace Tessary.VM;

/// <summary>An input of a block: the block in it and its shadow, the same one when nothing covers the shadow.</summary>
internal readonly record struct Input(string name, string? block, string? shadow);
