/*
 * Fills the tables of Blocks, one method per category, all called by RegisterCatalogue from the
 * constructor. Register only stores each row's Build under its type; the definition itself is made
 * when GetBlockInitStruct asks for it. Control and procedures need more than rows and also set
 * entries through the indexer, which win over the common init action.
 */
namespace Tessary.Blockwork;

// All block types, category by category.
internal sealed partial class Blocks
{
    /// <summary>
    /// A type may stand in one row only across all these tables: Register uses Dictionary.Add, so a
    /// second row of the same type throws while Blocks is being constructed.
    /// </summary>
    private void RegisterCatalogue()
    {
        initColour();
        initMath();
        initMatrix();
        initNote();
        initText();
        initControl();
        initData();
        initEvents();
        initLooks();
        initMotion();
        initOperators();
        initSensing();
        initSound();
        initMusic();
        initPen();
        initProcedures();
        initMagic();
        initChallenge();
        Register(FormerBlocks.Rows);
    }

    private void initColour() => Register(ValueBlocks.ColourRow);
    private void initMath() => Register(ValueBlocks.NumberRows);
    private void initMatrix() => Register(ValueBlocks.MatrixRow);
    private void initNote() => Register(ValueBlocks.NoteRow);
    private void initText() => Register(ValueBlocks.TextRow);
    private void initData() => Register(DataBlocks.Rows);
    private void initEvents() => Register(EventBlocks.Rows);
    private void initLooks() => Register(LooksBlocks.Rows);
    private void initMotion() => Register(MotionBlocks.Rows);
    private void initOperators() => Register(OperatorBlocks.Rows);
    private void initSensing() => Register(SensingBlocks.Rows);
    private void initSound() => Register(SoundBlocks.Rows);
    private void initMusic() => Register(MusicBlocks.Rows);
    private void initPen() => Register(PenBlocks.Rows);
    private void initMagic() => Register(MagicBlocks.Rows);
    private void initChallenge() => Register(ChallengeBlocks.Rows);

    private void initControl()
    {
        Register(ControlBlocks.Rows);
        // ControlBlocks.Rows holds no control_stop; this call adds it.
        initControlStop();
    }
}
