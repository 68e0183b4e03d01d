using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Plays a mixer on the system's default device, from a thread that the system owns. Without a device it goes on
/// silently, and takes one up that is plugged in later.
/// </summary>
internal sealed unsafe class SdlAudioOutput : IAudioOutput
{
    // About 10 ms, so that a started voice is heard within a frame.
    private const string DeviceFrames = "512";
    private const double SecondsBetweenLooks = 2;

    private readonly Mixer _mixer;
    private readonly IClock _clock;
    private GCHandle<SdlAudioOutput> _self;
    private SDL_AudioStream* _stream;
    private SilentOutput? _silence;
    private float[] _buffer = new float[4096];
    private int _deviceCount;
    private double _nextLook;

    public SdlAudioOutput(Mixer mixer, IClock clock)
    {
        _mixer = mixer;
        _clock = clock;
        _self = new(this);
        Start();
    }

    public bool HasDevice => _stream != null;

    public void Update()
    {
        if (_silence is null) return;
        _silence.Update();
        if (_clock.Now < _nextLook) return;
        _nextLook = _clock.Now + SecondsBetweenLooks;
        if (CountDevices() != _deviceCount) Start();
    }

    public void Dispose()
    {
        if (_stream != null) SDL_DestroyAudioStream(_stream);
        _stream = null;
        _self.Dispose();
    }

    private void Start()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, DeviceFrames);
        if (SdlAudio.IsReady())
        {
            _deviceCount = CountDevices();
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Frequency };
            _stream = SDL_OpenAudioDeviceStream(
                SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &OnMoreNeeded, GCHandle<SdlAudioOutput>.ToIntPtr(_self));
        }
        if (_stream != null && SDL_ResumeAudioStreamDevice(_stream))
        {
            _silence = null;
            return;
        }
        EngineLog.Info($"The program goes on without sound: {SDL_GetError()}");
        _silence ??= new SilentOutput(_mixer, _clock);
    }

    private static int CountDevices()
    {
        using var devices = SDL_GetAudioPlaybackDevices();
        return devices?.Count ?? 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnMoreNeeded(IntPtr self, SDL_AudioStream* stream, int neededBytes, int _)
    {
        // A failure must not pass into the system's code: that would end the program.
        try
        {
            GCHandle<SdlAudioOutput>.FromIntPtr(self).Target.Feed(stream, neededBytes);
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, "Mixing failed");
        }
    }

    private void Feed(SDL_AudioStream* stream, int neededBytes)
    {
        // Whole frames of two floats.
        var length = (neededBytes + 7) / 8 * 2;
        if (length == 0) return;
        if (_buffer.Length < length) _buffer = new float[length];
        var frames = _buffer.AsSpan(0, length);
        _mixer.Mix(frames);
        fixed (float* data = frames) SDL_PutAudioStreamData(stream, (IntPtr)data, length * sizeof(float));
    }
}
