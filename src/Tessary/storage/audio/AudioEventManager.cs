/*
 * Starts, adjusts and stops the sounds of sprites, with one table entry per clip that all targets
 * share. PlayAudioClip stops what the clip was playing, then registers a new AudioEvent, which
 * takes itself out of the table when its voice ends. The update methods pass a target's new pitch,
 * pan or volume on to the entries that carry its id.
 */
using Engine;

namespace Tessary.VM;

/// <summary>Plays the sounds of a sprite and its clones, each sound at most once at a time.</summary>
internal sealed class AudioEventManager(Mixer mixer) : IAudioEventManager
{
    private readonly Dictionary<AudioClip, AudioEvent> playingAudio = [];

    public bool PlayAudioClip(Target target, AudioClip? clip, Action? endCallback)
    {
        if (clip == null)
        {
            ScriptLog.Warn("Try play audio but clip is null");
            endCallback?.Invoke();
            return false;
        }

        StopAudioClip(clip);
        var source = new Voice(mixer, clip)
        {
            Group = AudioManager.StageGroup(mixer),
            Rate = target.currentPitch,
            Pan = target.currentPan,
            Volume = target.EngineVolume,
        };
        // The entry and its end handler are in place before StartPlay, so even an end reported at
        // once finds both.
        var started = playingAudio[clip] = new AudioEvent(source, target.id);
        started.EventPlayEnd = _ =>
        {
            // A replaced sound may report its end after its successor has taken the entry, which
            // must then stay.
            if (playingAudio.GetValueOrDefault(clip) == started) playingAudio.Remove(clip);
            endCallback?.Invoke();
        };
        started.StartPlay();
        return true;
    }

    public void StopAudioClip(AudioClip? clip)
    {
        if (clip != null && playingAudio.TryGetValue(clip, out AudioEvent? playing)) playing.StopPlay();
    }

    public void StopAllAudioEvent()
    {
        // The copy keeps the loop valid when an end handler or its callback changes the table.
        foreach (AudioEvent playing in playingAudio.Values.ToArray()) playing.StopPlay();
    }

    public void UpdatePitch(Target target, float pitch)
    {
        foreach (AudioEvent playing in playingAudio.Values)
        {
            if (playing.targetId == target.id) playing.audioSource.Rate = pitch;
        }
    }

    public void UpdatePan(Target target, float pan)
    {
        foreach (AudioEvent playing in playingAudio.Values)
        {
            if (playing.targetId == target.id) playing.audioSource.Pan = pan;
        }
    }

    public void UpdateVolume(Target target, float volume)
    {
        foreach (AudioEvent playing in playingAudio.Values)
        {
            if (playing.targetId == target.id) playing.audioSource.Volume = volume;
        }
    }

    /// <summary>
    /// Forgets the entries without stopping their voices, whose end callbacks still run.
    /// </summary>
    public void DisposeClear() => playingAudio.Clear();

    public void Dispose() => StopAllAudioEvent();
}
