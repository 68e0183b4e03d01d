using System.Collections;
using Engine;

namespace Tessary.VM;

/// <summary>Plays one drum hit or note at a time.</summary>
internal sealed class MusicPlayer(Voice audioSource, IClock clock)
{
    /// <summary>Seconds in which the same sound is not started again: two at once would only be louder.</summary>
    private const double DECAY_DURATION = 0.025;

    private double _startingUntil;
    private double _releaseStart;
    private double _releaseTime;

    /// <summary>The drum, or the instrument with its note; empty when idle.</summary>
    public string musicName { get; private set; } = "";

    public bool isPlaying => musicName.Length > 0;

    public bool isStarting => isPlaying && clock.Now < _startingUntil;

    /// <summary>Called at the end of each sound.</summary>
    public Action? PlayEndCallback { get; set; }

    /// <summary>Begins a sound. It fades out after its time, if its sample isn't over before.</summary>
    public void Start(string name, AudioClip clip, float volume, double seconds = double.PositiveInfinity, double releaseTime = 0)
    {
        musicName = name;
        _startingUntil = clock.Now + DECAY_DURATION;
        _releaseStart = clock.Now + seconds;
        _releaseTime = releaseTime;
        audioSource.Clip = clip;
        audioSource.Volume = volume;
        audioSource.Play();
    }

    public void Stop() => audioSource.Stop();

    /// <summary>Follows the sound to its end, frame by frame.</summary>
    public IEnumerator Play()
    {
        while (audioSource.IsPlaying && clock.Now < _releaseStart) yield return null;
        float volume = audioSource.Volume;
        while (audioSource.IsPlaying && clock.Now < _releaseStart + _releaseTime)
        {
            audioSource.Volume = volume * (float)(1 - (clock.Now - _releaseStart) / _releaseTime);
            yield return null;
        }

        audioSource.Stop();
        musicName = "";
        PlayEndCallback?.Invoke();
    }
}
