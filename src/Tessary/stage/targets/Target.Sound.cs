using Engine;

namespace Tessary.VM;

/// <summary>Plays the sounds of a sprite and its clones.</summary>
internal interface IAudioEventManager : IDisposable
{
    void UpdatePitch(Target target, float pitch);
    void UpdatePan(Target target, float pan);
    void UpdateVolume(Target target, float volume);

    /// <summary>Plays the clip from its beginning, in place of an earlier playing of it. False without a clip.</summary>
    /// <param name="endCallback">Called once when the sound has ended or was stopped.</param>
    bool PlayAudioClip(Target target, AudioClip? clip, Action? endCallback);

    void StopAudioClip(AudioClip? clip);

    /// <summary>Stops every sound; each calls its end callback.</summary>
    void StopAllAudioEvent();

    /// <summary>Forgets every sound; each goes on to its end and then calls back.</summary>
    void DisposeClear();
}

internal partial class Target
{
    private const float MaxPitch = 3.6f;

    /// <summary>Shared by a sprite and its clones. Null for pen layer and bubbles, and once disposed.</summary>
    public IAudioEventManager? audioEventManager { get; set; }

    /// <summary>A factor of the playing speed.</summary>
    public float currentPitch { get; private set; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float currentPan { get; private set; }

    /// <summary>In percent.</summary>
    public double currentVolume { get; private set; } = 100;

    public int currentInstrument { get; set; }

    /// <summary>Beats a minute.</summary>
    public double tempo { get; set; } = 60;

    public float Pitch
    {
        get => currentPitch;
        set
        {
            value = Math.Clamp(value, -MaxPitch, MaxPitch);
            if (value == currentPitch) return;
            currentPitch = value;
            audioEventManager?.UpdatePitch(this, value);
        }
    }

    public float Pan
    {
        get => currentPan;
        set
        {
            value = Math.Clamp(value, -1, 1);
            if (value == currentPan) return;
            currentPan = value;
            audioEventManager?.UpdatePan(this, value);
        }
    }

    public double Volume
    {
        get => currentVolume;
        set
        {
            value = MathUtil.Clampd(value, 0, 100);
            if (value == currentVolume) return;
            currentVolume = value;
            audioEventManager?.UpdateVolume(this, EngineVolume);
            TargetDataChange();
        }
    }

    /// <summary>The volume from 0 to 1.</summary>
    public float EngineVolume => (float)(currentVolume / 100);

    public void ClearAudioEffects()
    {
        Pitch = 1;
        Pan = 0;
    }
}
