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

    /// <summary>A hit, which lasts as long as its sample.</summary>
    public void PlayDrum(string name, AudioClip clip, float volume) => Start(name, clip, volume, rate: 1, double.PositiveInfinity, 0);

    /// <summary>A note, which fades out after its duration; its sample may be over before.</summary>
    public void PlayNote(string name, AudioClip clip, float volume, float rate, double seconds, double releaseTime) =>
        Start(name, clip, volume, rate, seconds, releaseTime);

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
    }

    private void Start(string name, AudioClip clip, float volume, float rate, double seconds, double releaseTime)
    {
        musicName = name;
        _startingUntil = clock.Now + DECAY_DURATION;
        _releaseStart = clock.Now + seconds;
        _releaseTime = releaseTime;
        audioSource.Clip = clip;
        audioSource.Volume = volume;
        audioSource.Rate = rate;
        audioSource.Play();
    }
}
