/*
 * Plays drums and notes, rests, and keeps the instrument and the tempo. BeatsCmdtor runs the
 * sounding blocks and the rest: Begin starts the sound and returns its beats, then the script
 * waits for as many seconds. The instrument belongs to the target and is read when a note starts;
 * the tempo is stored on the stage, where the set, change and get blocks meet.
 */
namespace Tessary.VM;

[CodeInterpreter("music_menu_DRUM")]
internal sealed class Music_MenuDrum_Cmdtor() : FieldCmdtor("DRUM");

[CodeInterpreter("music_menu_INSTRUMENT")]
internal sealed class Music_MenuInstrument_Cmdtor() : FieldCmdtor("INSTRUMENT");

/// <summary>Lasts a number of beats. The player only starts the sound: the script does the waiting.</summary>
internal abstract class BeatsCmdtor : EnumeratorCmdtor
{
    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == 0)
        {
            // Null ends the block without a wait.
            if (Begin(block, util) is not { } beats) return Step.Done;
            frame.State = 1;
            // The seconds are worked out once, at the start; later steps only check whether they
            // have passed.
            frame.SetBeat(SecondsOf(util.Target, beats));
        }

        return frame.keepWaiting ? Step.Wait : Step.Done;
    }

    /// <summary>Starts the sound. Returns the beats to wait; null when the script goes on at once.</summary>
    protected abstract double? Begin(BlockSkeleton block, BlockUtility util);

    /// <summary>
    /// Clamps the beats itself, so Begin may return them as they came from the input and the wait
    /// still has the limited length.
    /// </summary>
    protected static double SecondsOf(RenderedTarget target, double beats) =>
        target.context.musicPlayManager.BeatsToSec(MusicPlayManager.ClampBeats(beats));
}

[CodeInterpreter("music_playDrumForBeats")]
internal sealed class Music_PlayDrumForBeats_Cmdtor : BeatsCmdtor
{
    protected override double? Begin(BlockSkeleton block, BlockUtility util)
    {
        string drum = ValueReturn(block, "DRUM", util).StringValue;
        double beats = NumberReturn(block, "BEATS", util);
        // The drum is given beats, not seconds, so they don't pass through SecondsOf and are
        // clamped here. Sound and wait thus follow the same limit.
        util.Target.context.musicPlayManager.PlayDrumForBeats(util.Target, drum, MusicPlayManager.ClampBeats(beats));
        return beats;
    }
}

[CodeInterpreter("music_playNoteForBeats")]
internal sealed class Music_PlayNoteForBeats_Cmdtor : BeatsCmdtor
{
    protected override double? Begin(BlockSkeleton block, BlockUtility util)
    {
        int note = ValueReturn(block, "NOTE", util).IntValue;
        double beats = NumberReturn(block, "BEATS", util);
        // Without data for the current instrument there is no sound and no wait, though both
        // inputs have been evaluated.
        if (MusicInstrumentInfo.GetInstrumentInfo(util.Target.currentInstrument) is not { } instrument) return null;
        util.Target.context.musicPlayManager.PlayNoteForBeats(util.Target, instrument, note, SecondsOf(util.Target, beats));
        return beats;
    }
}

[CodeInterpreter("music_restForBeats")]
internal sealed class Music_RestForBeats_Cmdtor : BeatsCmdtor
{
    /// <summary>
    /// Starts nothing: the base class does the waiting.
    /// </summary>
    protected override double? Begin(BlockSkeleton block, BlockUtility util) => NumberReturn(block, "BEATS", util);
}

[CodeInterpreter("music_setInstrument")]
internal sealed class Music_SetInstrument_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// Stores an index, which the note block looks up again with GetInstrumentInfo. The drum block
    /// doesn't use it.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.currentInstrument = MusicInstrumentInfo.GetInstrumentIndex(TextReturn(block, "INSTRUMENT", util));
}

[CodeInterpreter("music_setTempo")]
internal sealed class Music_SetTempo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => Set(util, NumberReturn(block, "TEMPO", util));

    /// <summary>There is one tempo for all sprites.</summary>
    public static void Set(BlockUtility util, double tempo)
    {
        // Without a stage the tempo is dropped. Both setting and changing pass through this clamp.
        if (util.Target.context.targetManager.Stage is { } stage)
            stage.tempo = Math.Clamp(tempo, Zedavuz3MusicBlocks.TEMPO_MIN, Zedavuz3MusicBlocks.TEMPO_MAX);
    }
}

[CodeInterpreter("music_changeTempo")]
internal sealed class Music_ChangeTempo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        double change = NumberReturn(block, "TEMPO", util);
        // Adds to the stored, already limited tempo. What went beyond the maximum is lost, so a
        // later decrease starts from the maximum itself.
        Music_SetTempo_Cmdtor.Set(util, Music_GetTempo_Cmdtor.TempoOf(util) + change);
    }
}

[CodeInterpreter("music_getTempo")]
internal sealed class Music_GetTempo_Cmdtor : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => TempoOf(util);

    /// <summary>
    /// The 0 stands for a missing stage. It can't be stored by a change, since Set does nothing
    /// then.
    /// </summary>
    public static double TempoOf(BlockUtility util) => util.Target.context.targetManager.Stage?.tempo ?? 0;
}
