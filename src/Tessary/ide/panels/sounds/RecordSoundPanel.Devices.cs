/*
 * Runs the microphone, the voice and the clock behind the recording dialog. StartRecording opens
 * the recorder, StopRecording turns what it caught into clip, and StartPlayback plays that clip.
 * Each of them sets the next button state through RecordBtnDisplayStateChange, and with it what
 * the next press does. Recording and playback share one timer, which counts up from the moment it
 * is started.
 */
using Engine;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class RecordSoundPanel
{
    private const int Frequency = RecordSoundUtil.Frequency;
    private const int BlockSamples = Frequency / 2; // a recording is a whole number of half seconds long
    private const double TimerStepMs = 50;

    private readonly Voice curAudioSource;
    private readonly RecordSoundUtil _recorder;
    private ScheduledItem? _timer;

    /// <summary>The last finished recording.</summary>
    private AudioClip? clip;

    private bool isRecording => _recorder.isRecording;

    private void StartRecording()
    {
        // Set before the recorder starts and taken back at once if that fails. After a good start,
        // StopRecording takes it back, or LetGoOfDevices if the dialog goes away in the middle of
        // a recording.
        context.audioManager.PauseLoudness = true;
        bool hasStarted = _recorder.StartRecord();
        EngineLog.Info($"[RecordSoundPanel] {hasStarted}");
        _problem.text = "";
        if (!hasStarted)
        {
            context.audioManager.PauseLoudness = false;
            TellWhyNot();
            return;
        }
        context.uiManager.Sb3Changed = true; // so that closing the window asks first, too
        RecordBtnDisplayStateChange(RecordBtnDisplayState.Stop);
        StartTimer();
    }

    private void TellWhyNot()
    {
        // A failed start although microphones are listed is taken as a refused permission; an
        // empty list means there is no microphone.
        bool isRefused = context.audioManager.Microphones.Names.Count > 0;
        if (isRefused) HostReport.Send(() => IDEProxy.ShowToast?.Invoke("请为-Orvane-开启麦克风权限"));
        _problem.text = context.Text(isRefused ? Texts.MicrophoneRefused : Texts.NoMicrophone);
    }

    private void StopRecording()
    {
        _timer?.Pause();
        _recorder.StopRecord();
        context.audioManager.PauseLoudness = false;
        float[] samples = _recorder.clip?.Data ?? [];
        // Rounds up to whole blocks and fills the rest with silence, with one block as the least
        // even if nothing was caught. If a block had 100 samples, 250 would become 300 and 0 would
        // become 100.
        Array.Resize(ref samples, Math.Max(1, (samples.Length + BlockSamples - 1) / BlockSamples) * BlockSamples);
        clip = new AudioClip("RecordClip", samples, 1, Frequency);
        _recorder.ClearClip();
        context.tracker.Track_SoundRecordFinish(true);
        RecordBtnDisplayStateChange(RecordBtnDisplayState.Play);
    }

    private void StartPlayback()
    {
        if (clip == null || isRecording) return;
        context.tracker.Track_SoundRecordPlay();
        curAudioSource.Clip = clip;
        curAudioSource.Play();
        RecordBtnDisplayStateChange(RecordBtnDisplayState.Pause);
        StartTimer();
    }

    private void OnPlaybackEnded()
    {
        _timer?.Pause();
        RecordBtnDisplayStateChange(RecordBtnDisplayState.Play);
    }

    private void StartTimer()
    {
        double start = context.clock.Now;
        ShowTime(0);
        // The earlier timer must stop first, or two of them would write different times to the
        // same label.
        _timer?.Pause();
        _timer = schedule.Every(TimerStepMs, () => ShowTime(context.clock.Now - start));
    }

    /// <summary>
    /// Has to bear being called twice: Dispose calls it, and so does the callback for leaving the
    /// panel.
    /// </summary>
    private void LetGoOfDevices()
    {
        if (isRecording) context.audioManager.PauseLoudness = false;
        curAudioSource.Ended -= OnPlaybackEnded;
        _recorder.Dispose();
    }
}
