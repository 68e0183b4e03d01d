using System.Collections;
using Engine;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Records a sound of any length from the microphone and plays it back.</summary>
internal sealed class RecordSoundUtil(IMicrophones microphones, Voice curAudioSource) : IDisposable
{
    public const int Frequency = 22_050;

    // The samples are fetched every frame; so much may wait while the program is busy.
    private const double MaxMicSecond = 5;

    private readonly List<float> _samples = [];
    private Microphone? _microphone;
    private long _fetched;

    public bool isRecording => _microphone != null;

    /// <summary>The finished recording; a new one takes its place when it is finished too.</summary>
    public AudioClip? clip { get; private set; }

    /// <summary>False when there is no microphone. A running recording goes on.</summary>
    public bool StartRecord()
    {
        if (isRecording) return true;
        StopPlay();
        _microphone = microphones.Start(Frequency, MaxMicSecond);
        if (_microphone == null) return false;
        _samples.Clear();
        _fetched = 0;
        CoroutineAgent.Instance.Start(FetchEachFrame(_microphone));
        return true;
    }

    public void StopRecord()
    {
        if (_microphone == null) return;
        Fetch(_microphone);
        _microphone.Dispose();
        _microphone = null;
        clip = new AudioClip("RecordClip", [.. _samples], 1, Frequency);
    }

    public void Play()
    {
        if (clip == null || isRecording) return;
        curAudioSource.Clip = clip;
        curAudioSource.Play();
    }

    public void StopPlay() => curAudioSource.Stop();

    /// <summary>The recording as a WAV file; no bytes when there is none.</summary>
    public byte[] GetSoundData() => clip == null ? [] : WavUtils.ToWavData(clip);

    public void ClearClip()
    {
        StopPlay();
        clip = null;
    }

    public void Dispose()
    {
        _microphone?.Dispose();
        _microphone = null;
        ClearClip();
    }

    private IEnumerator FetchEachFrame(Microphone microphone)
    {
        while (_microphone == microphone)
        {
            Fetch(microphone);
            yield return null;
        }
    }

    private void Fetch(Microphone microphone)
    {
        long written = microphone.Written;
        var fresh = new float[Math.Min(written - _fetched, microphone.Length)];
        microphone.Read((int)((written - fresh.Length) % microphone.Length), fresh);
        _samples.AddRange(fresh);
        _fetched = written;
    }
}
