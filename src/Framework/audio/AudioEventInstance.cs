using System.Collections;
using System.Numerics;
using Engine;

namespace Tessary.Framework;

/// <summary>A play of an event from a bank.</summary>
public interface IAudioEventInstance
{
    bool Pause { get; set; }

    void Start();

    /// <summary>It plays on to its end, but can't be started again.</summary>
    void Release();

    void Stop(bool fadeout);

    /// <param name="position">Seen from the listener; x is to the right. Beyond a distance of 1 it gets quieter.</param>
    void Set3DAttributes(Vector3 position);

    /// <param name="name">"Volume", from 0 to 1, or "Pitch", where 1 is the sound's own.</param>
    void SetParameter(string name, float value);
}

internal sealed class AudioEventInstance(Voice voice, float ownVolume) : IAudioEventInstance
{
    private const float FadeSeconds = 0.25f;

    private float _volume = 1, _nearness = 1, _fade = 1;
    private Routine? _fading;
    private bool _isReleased;

    public bool Pause { get => voice.IsPaused; set => voice.IsPaused = value; }

    public void Start()
    {
        if (_isReleased) return;
        AsyncCoroutineRunner.Instance?.StopCoroutine(_fading);
        _fade = 1;
        ApplyVolume();
        voice.Play();
        InternalLog.Debug("{0} {1}", voice.Group.Name, voice.Clip?.Channels);
    }

    public void Release() => _isReleased = true;

    public void Stop(bool fadeout)
    {
        if (!fadeout) voice.Stop();
        else if (_fading is not { IsRunning: true }) _fading = AsyncCoroutineRunner.Run(FadeOut());
    }

    public void Set3DAttributes(Vector3 position)
    {
        _nearness = 1 / Math.Max(position.Length(), 1);
        voice.Pan = position.X * _nearness;
        ApplyVolume();
    }

    public void SetParameter(string name, float value)
    {
        if (name == "Pitch") voice.Rate = value;
        else if (name == "Volume") _volume = value;
        else InternalLog.Warn("[Audio] Events have no parameter '{0}'.", name);
        ApplyVolume();
    }

    private void ApplyVolume() => voice.Volume = ownVolume * _volume * _nearness * _fade;

    private IEnumerator FadeOut()
    {
        float end = AppEnvironment.Time + FadeSeconds;
        while ((_fade = (end - AppEnvironment.Time) / FadeSeconds) > 0)
        {
            ApplyVolume();
            yield return null;
        }

        voice.Stop();
    }
}
