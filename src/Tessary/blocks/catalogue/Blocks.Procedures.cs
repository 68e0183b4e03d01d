/*
 * Registers the procedure rows, then gives five types an entry of their own, so that a block has
 * the mixin for its mutation before its init action is set.
 */
namespace Tessary.Blockwork;

internal sealed partial class Blocks
{
    /// <summary>Gives the blocks of custom blocks what carries their mutation.</summary>
    private void initProcedures()
    {
        Register(ProcedureBlocks.Rows);
        // ??= keeps a mixin that the block already has, while the two argument editors below get a
        // new one each time.
        this["procedures_call"] = With(block => block.blockMixin ??= new ProcedureCaller(block));
        this["procedures_prototype"] = With(block => block.blockMixin ??= new ProcedurePrototype(block));
        this["procedures_declaration"] = With(block => block.blockMixin ??= new ProcedureDeclaration(block));
        this["argument_editor_boolean"] = With(block => block.blockMixin = new ProcedureArgument(block));
        this["argument_editor_string_number"] = With(block => block.blockMixin = new ProcedureArgument(block));

        // An indexer entry replaces CommonInitAction for its type, so the wrapper has to call it
        // itself, or the block would never be built from its row.
        static Action<Block> With(Action<Block> mixin) => block =>
        {
            mixin(block);
            CommonInitAction(block);
        };
    }
}
