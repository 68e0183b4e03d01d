namespace Tessary.Tests.Blocks;

/// <summary>For tests that use the block editor: its events, selection and clipboard are shared by the whole program.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class EditorCollection
{
    public const string Name = "Block editor";
}
