namespace Tessary.VM;

/// <summary>A script that cannot go on, as damaged projects hold them. It ends alone.</summary>
internal sealed class ScriptException(string message) : Exception(message)
{
    public static ScriptException NoCommand(BlockSkeleton block) =>
        new($"Language {CodeName.Native} does not know how to interprete code for block type {block.Opcode}.");
}
