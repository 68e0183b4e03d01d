using Engine;

namespace Tessary.VM;

/// <summary>One playing of a sound by a sprite or one of its clones, whose settings it follows.</summary>
internal sealed class AudioEvent
{
    public AudioEvent(Voice audioSource, string targetId)
    {
        this.audioSource = audioSource;
        this.targetId = targetId;
        audioSource.Ended += UpdatePlaySstatus;
    }

    public Voice audioSource { get; }

    public string targetId { get; }

    public bool IsPlaying { get; private set; }

    /// <summary>Only for a source that was started directly, not by <see cref="StartPlay"/>.</summary>
    public Action<AudioEvent>? EventPlayStart { get; set; }

    public Action<AudioEvent>? EventPlayEnd { get; set; }

    public void StartPlay()
    {
        IsPlaying = true;
        audioSource.Play();
    }

    public void StopPlay() => audioSource.Stop();

    /// <summary>Reports that the source has started or stopped since the last call.</summary>
    public void UpdatePlaySstatus()
    {
        if (IsPlaying == audioSource.IsPlaying) return;
        IsPlaying = audioSource.IsPlaying;
        (IsPlaying ? EventPlayStart : EventPlayEnd)?.Invoke(this);
    }
}
