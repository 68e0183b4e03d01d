/*
 * Lists the system's recording devices and opens the default one as a microphone. Start asks Names
 * whether there is a device, then has the nested class open an SDL stream. From then on SDL calls
 * OnHeard when sound has come in, which hands it to Write. A GCHandle leads from that native call
 * back to the object, so it must outlive the stream.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's recording devices.</summary>
public sealed unsafe class SdlMicrophones : IMicrophones
{
    private string? _lastProblem;

    public IReadOnlyList<string> Names
    {
        get
        {
            if (!SdlAudio.IsReady()) return [];
            using var devices = SDL_GetAudioRecordingDevices();
            if (devices is null) return [];
            var names = new List<string>();
            for (var i = 0; i < devices.Count; i++) names.Add(SDL_GetAudioDeviceName(devices[i]) ?? "");
            return names;
        }
    }

    public Microphone? Start(int frequency, double ringSeconds)
    {
        // Names is also empty when the sound system can't be started, so both cases give null
        // without a warning.
        if (Names is not [var name, ..]) return null;
        var microphone = new SdlMicrophone(name, frequency, ringSeconds);
        if (microphone.TryStart()) return microphone;
        // Read before Dispose, whose own SDL calls could replace the error text.
        var problem = SDL_GetError();
        microphone.Dispose();
        // Callers retry until there is a microphone; one warning is enough.
        if (problem != _lastProblem) EngineLog.Warning($"The microphone does not start: {problem}");
        _lastProblem = problem;
        return null;
    }

    private sealed class SdlMicrophone : Microphone
    {
        private GCHandle<SdlMicrophone> _self;
        private readonly float[] _buffer = new float[1024];
        private SDL_AudioStream* _stream;

        public SdlMicrophone(string name, int frequency, double ringSeconds) : base(name, frequency, ringSeconds) =>
            _self = new(this);

        public bool TryStart()
        {
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = Frequency };
            _stream = SDL_OpenAudioDeviceStream(
                SDL_AUDIO_DEVICE_DEFAULT_RECORDING, &format, &OnHeard, GCHandle<SdlMicrophone>.ToIntPtr(_self));
            // SDL opens the stream paused, so nothing is recorded until it is resumed.
            return _stream != null && SDL_ResumeAudioStreamDevice(_stream);
        }

        public override void Dispose()
        {
            // The stream goes first: OnHeard can't run after that and so can't meet a freed
            // handle.
            if (_stream != null) SDL_DestroyAudioStream(_stream);
            _stream = null;
            _self.Dispose();
            base.Dispose();
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        private static void OnHeard(IntPtr self, SDL_AudioStream* stream, int _, int __)
        {
            var microphone = GCHandle<SdlMicrophone>.FromIntPtr(self).Target;
            fixed (float* buffer = microphone._buffer)
            {
                int bytes;
                // Empties the stream piece by piece: 1500 waiting samples come as 1024 and 476.
                // Zero (nothing left) or a negative number (an error) ends the loop.
                while ((bytes = SDL_GetAudioStreamData(stream, (IntPtr)buffer, microphone._buffer.Length * sizeof(float))) > 0)
                    microphone.Write(microphone._buffer.AsSpan(0, bytes / sizeof(float)));
            }
        }
    }
}
