using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Plays a mixer on the system's default device, from a thread that the system owns.</summary>
public sealed unsafe class SdlAudioOutput : IAudioOutput
{
    // About 10 ms, so that a started voice is heard within a frame.
    private const string DeviceFrames = "512";

    private readonly Mixer _mixer;
    private readonly GCHandle _self;
    private SDL_AudioStream* _stream;
    private float[] _buffer = new float[4096];

    private SdlAudioOutput(Mixer mixer)
    {
        _mixer = mixer;
        _self = GCHandle.Alloc(this);
    }

    /// <summary>The default device, or a <see cref="SilentOutput"/> and a line in the log when there is none.</summary>
    public static IAudioOutput Open(Mixer mixer, IClock clock)
    {
        var output = new SdlAudioOutput(mixer);
        if (output.TryStart()) return output;
        EngineLog.Info($"The program goes on without sound: {SDL_GetError()}");
        output.Dispose();
        return new SilentOutput(mixer, clock);
    }

    public void Update() { }

    public void Dispose()
    {
        if (_stream != null) SDL_DestroyAudioStream(_stream);
        _stream = null;
        if (_self.IsAllocated) _self.Free();
    }

    private bool TryStart()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, DeviceFrames);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return false;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Frequency };
        _stream = SDL_OpenAudioDeviceStream(
            SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &OnMoreNeeded, GCHandle.ToIntPtr(_self));
        return _stream != null && SDL_ResumeAudioStreamDevice(_stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnMoreNeeded(IntPtr self, SDL_AudioStream* stream, int neededBytes, int _)
    {
        // A failure must not pass into the system's code: that would end the program.
        try
        {
            ((SdlAudioOutput)GCHandle.FromIntPtr(self).Target!).Feed(stream, neededBytes);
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
