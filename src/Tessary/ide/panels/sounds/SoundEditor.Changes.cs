/*
 * Changes the loaded sound and keeps the history of its changes. Effects, cuts, undo and redo all
 * end in SubmitNewSamples, which makes the given samples current, stores a record for them in the
 * sprite and redraws the waveform. _current always belongs to the sound in editingSound, while
 * undoStack and redoStack hold the states before and after it. The cut button works in two
 * presses: isCutting is set by the first, and the second applies the trimmers.
 */
using Engine;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.IDEGUI;

/// <summary>Effects, trimming, and the steps back and forth.</summary>
internal sealed partial class SoundEditor
{
    private const int UNDO_STACK_SIZE = 99;
    private const int MostSamples = 2_500_000;
    private const int FewestKeptSamples = 7;

    private readonly List<SoundSampleData> undoStack = [], redoStack = []; // the newest last
    private readonly StrongerButton cutBtn, btnUndo, btnRedo;
    private AudioClip? editingSound;
    private SoundSampleData? _current;
    private SoundSampleData? _untouched; // stands for the sound's own file, with all its channels
    private bool isCutting;

    public SoundTrimmer trimmerHead { get; }

    public SoundTrimmer trimmerTail { get; }

    public void OnClickFaster() => ApplyEffect(SoundEffect.FASTER);

    public void OnClickSlower() => ApplyEffect(SoundEffect.SLOWER);

    public void OnClickLouder() => ApplyEffect(SoundEffect.LOUDER);

    public void OnClickSofter() => ApplyEffect(SoundEffect.SOFTER);

    public void OnClickReverse() => ApplyEffect(SoundEffect.REVERSE);

    public void OnClickRobot() => ApplyEffect(SoundEffect.ROBOT);

    public void OnClickEcho() => ApplyEffect(SoundEffect.ECHO);

    public void OnClickUndo() => Step(from: undoStack, to: redoStack);

    public void OnClickRedo() => Step(from: redoStack, to: undoStack);

    /// <summary>Shows the trimmers; the next press cuts away what they cover.</summary>
    public void OnClickCut()
    {
        PlayOff();
        // Cut has to run before the trimmers are reset below, because it reads their places.
        if (isCutting) Cut();
        SetCutting(!isCutting);
        trimmerHead.ResetPosition();
        trimmerTail.ResetPosition();
    }

    /// <summary>The first channel; null while no sound is loaded.</summary>
    public SoundSampleData? CopyCurrentBuffer() =>
        editingSound == null ? null : new(editingSound.Frequency, AudioUtil.GetFirstChannelSamples(editingSound));

    /// <summary>
    /// Judges the result, not the clip as it is. For the two speed effects the sample count is
    /// divided by their factor: a factor of 0.5 would double it, so 1,250,000 samples would just
    /// pass. For other effects the length of the data itself counts.
    /// </summary>
    public static bool IsSoundTooBig(AudioClip clip, string effectName) => MostSamples < effectName switch
    {
        SoundEffect.FASTER => (int)(clip.Samples / AudioUtil.FasterFactor),
        SoundEffect.SLOWER => (int)(clip.Samples / AudioUtil.SlowerFactor),
        _ => clip.Data.Length,
    };

    /// <summary>Makes the samples the sound. They are kept, not copied.</summary>
    public void SubmitNewSamples(SoundSampleData? data, bool play, bool skipUndo)
    {
        // Empty samples are refused, and so is everything before a sound is loaded or after
        // Release, when _current is null.
        if (data is not { samples.Length: > 0 } || _current == null) return;
        if (!skipUndo)
        {
            // A new change makes the undone states unreachable. The list then takes the state
            // being left, and the hundredth entry pushes out the oldest. Step skips this, as it
            // has already moved the entries itself.
            redoStack.Clear();
            undoStack.Add(_current);
            if (undoStack.Count > UNDO_STACK_SIZE) undoStack.RemoveAt(0);
        }
        // Undoing hands back the very object that was put aside. At the first state that is
        // _untouched, so the comparison by reference brings back the record from the opening
        // instead of a one-channel copy.
        _current = data;
        // Always another asset: a copied sprite may share the old one, and scripts may be playing its clip.
        SoundData record = ReferenceEquals(data, _untouched)
            ? soundData
            : soundData.WithClip(new AudioClip("newSound", data.samples, 1, data.frequency), "soundEditor");
        editingSound = record.asset?.assetObj as AudioClip;
        Store(record);
        UpdateUndoButtons();
        UpdateWaveFormView(data.samples);
        if (play) PlayOn();
    }

    private void Store(SoundData record)
    {
        // The sound or its sprite may have gone in the meantime; the change then stays in the
        // editor alone.
        if (SoundIndex < 0 || renderedTarget?.Sprite is not { } sprite) return;
        // The record may carry the name from the opening, so the present one is written over it.
        // Otherwise an undo would also undo a renaming, and SoundIndex would no longer find the
        // sound.
        sprite.sounds[SoundIndex] = record with { name = _soundName };
        sprite.TargetDataChange();
    }

    private void ApplyEffect(string name)
    {
        ExitCutting();
        if (editingSound == null) return;
        if (IsSoundTooBig(editingSound, name)) _context.uiManager.Tell(Text(SOUND_EDITOR_DATA_TOO_MUCH));
        else SubmitNewSamples(AudioUtil.CreateSoundBuffer(editingSound, name), play: true, skipUndo: false);
    }

    private void Cut()
    {
        if (_current is not { samples: { Length: > 0 } samples }) return;
        // The 1 is added because a range leaves out its end. With 1000 samples and both shares at
        // 0.25, start is 250 and end 751, which keeps 501 samples. With both shares at 0, the
        // range is 0..1000, the whole sound.
        int start = SampleAt(trimmerHead.Share), end = SampleAt(1 - trimmerTail.Share) + 1;
        // Too short a rest changes nothing, yet OnClickCut still leaves the cutting mode.
        if (end - start < FewestKeptSamples) return;
        SubmitNewSamples(_current with { samples = samples[start..end] }, play: false, skipUndo: false);

        // Needs at least one sample, which the check above ensures; with none, the upper limit
        // would be -1 and Clamp would throw.
        int SampleAt(float share) => Math.Clamp((int)(share * samples.Length), 0, samples.Length - 1);
    }

    private void Step(List<SoundSampleData> from, List<SoundSampleData> to)
    {
        if (from is not [.., var data] || _current == null) return;
        from.RemoveAt(from.Count - 1);
        // The state being left goes to the other list. Undoing with A and B in undoStack and C as
        // current leaves A there, puts C into redoStack and makes B current.
        to.Add(_current);
        SubmitNewSamples(data, play: true, skipUndo: true);
    }

    private void UpdateUndoButtons() => (btnUndo.IsDisable, btnRedo.IsDisable) = (undoStack.Count == 0, redoStack.Count == 0);

    private void ExitCutting() => SetCutting(false);

    private void SetCutting(bool isOn)
    {
        isCutting = isOn;
        trimmerHead.SetVisible(isOn);
        trimmerTail.SetVisible(isOn);
        cutBtn.EnableInClassList("button-cut-active", isOn);
        cutBtn.EnableInClassList("button-cut-normal", !isOn);
        cutBtn.Required<Label>("trimLabel").text = Text(isOn ? SOUND_EDITOR_CUT_SAVE : SOUND_EDITOR_CUT_NORMAL);
    }
}
