/*
 * Plays the edited sound and moves a line across the waveform with it. PlayOn starts the voice and
 * a timer, whose Tick adds up playedTime and moves the line until it calls PlayOff. With the
 * trimmers shown, the counted time ends the playback; otherwise the voice does. PlayOn itself
 * calls PlayOff first, so an earlier timer is paused before a new one starts.
 */
using Engine;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class SoundEditor
{
    private const double TickMs = 30;
    private const double ShortestPlay = 0.01; // seconds

    private readonly Voice soundEditorAudioSource;
    private readonly VisualElement playLine;
    private readonly StrongerButton playBtn;
    private ScheduledItem? playOnScheduler;
    private double playedTime; // seconds from the sound's start

    public bool playOnFlag { get; private set; }

    public void OnClickPlay()
    {
        if (playOnFlag) PlayOff();
        else PlayOn();
    }

    /// <summary>While the trimmers are shown, only what lies between them is played.</summary>
    private void PlayOn()
    {
        if (editingSound is not { Seconds: var length }) return;
        PlayOff();
        // Read once at the start, so moving the tail trimmer during playback does not shift the
        // end. In a sound of 4 seconds with both shares at 0.25, playback runs from 1 to 3.
        double end = length * (isCutting ? 1 - trimmerTail.Share : 1);
        playedTime = isCutting ? length * trimmerHead.Share : 0;
        soundEditorAudioSource.Clip = editingSound;
        soundEditorAudioSource.Position = playedTime;
        soundEditorAudioSource.Play();
        ShowPlaying(true);
        MovePlayLine(playedTime / length);
        playOnScheduler = View.schedule.Every(TickMs, time => Tick(time.deltaTime / 1000, end, length));
    }

    private void Tick(double seconds, double end, double length)
    {
        playedTime += seconds;
        // The end of the whole sound is left to the voice, which is heard a little later.
        bool isOver = isCutting ? playedTime > Math.Max(end, ShortestPlay) : !soundEditorAudioSource.IsPlaying;
        // The counted time can run past the end while the voice is still heard, so it is capped to
        // keep the line inside the waveform.
        if (isOver) PlayOff();
        else MovePlayLine(Math.Min(playedTime, end) / length);
    }

    /// <summary>
    /// Also works when nothing is playing: Init uses it to bring the button and the line into their
    /// resting state before any timer exists.
    /// </summary>
    private void PlayOff()
    {
        playOnScheduler?.Pause();
        soundEditorAudioSource.Stop();
        playedTime = 0;
        ShowPlaying(false);
    }

    /// <summary>
    /// Reads the width at each call, so the line stays right when the waveform changes its size.
    /// </summary>
    private void MovePlayLine(double share) => playLine.translate = new((float)(waveFormContainer.contentRect.width * share), 0);

    private void ShowPlaying(bool isPlaying)
    {
        playOnFlag = isPlaying;
        playLine.Display(isPlaying);
        playBtn.EnableInClassList("button-pause", isPlaying);
        playBtn.EnableInClassList("button-play", !isPlaying);
    }
}
