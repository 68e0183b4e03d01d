/*
 * Gives static access to one AudioEngine that exists from Initialize to Shutdown. Initialize
 * builds it on the current environment's mixer, the static calls and the module's frame and pause
 * hooks pass on to it, and Shutdown stops its sounds and drops it. Outside that span, whatever
 * goes through Sounds throws InvalidOperationException.
 */
using System.Numerics;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The sounds of the app's own views. A project's sounds don't pass here.</summary>
[MornakModule("AudioModule", -4000)]
public sealed class AudioModule : MornakModule
{
    private static State Shared => ProgramState.Of<State>();

    private static AudioEngine Sounds => Shared.Engine ?? throw new InvalidOperationException("The audio module is not running.");

    /// <summary>
    /// Not async itself, so a missing engine throws at the call and not through the returned task.
    /// </summary>
    public static KxTask LoadBank(string bankName, bool loadSamples = false) => Sounds.LoadBank(bankName, loadSamples);

    public static KxTask LoadSound(string url) => Sounds.LoadSound(url, streamMode: false);

    public static void UnloadSound(string url) => Sounds.UnloadSound(url);

    public static ISoundInstance? PlaySound(string url, AudioChannel audioChannel) => Sounds.PlaySound(url, audioChannel, paused: false);

    public static void StopSoundChannel(AudioChannel audioChannel) => Sounds.StopSoundChannel(audioChannel);

    public static IAudioEventInstance CreateEventInstance(string path) => Sounds.CreateEventInstance(path);

    public static void PlayOneShot(string path, Vector3 position = default) => Sounds.PlayOneShot(path, position);

    public override void Initialize() => Shared.Engine = new AudioEngine(AppEnvironment.Current.Mixer);

    public override void Shutdown()
    {
        // Released while still referenced, as this stops the sounds; with no engine, Shutdown does
        // nothing.
        Shared.Engine?.Release();
        Shared.Engine = null;
    }

    public override void Update() => Sounds.Update();

    public override void OnPause() => Sounds.OnApplicationPaused(true);

    public override void OnResume() => Sounds.OnApplicationPaused(false);

    private sealed class State
    {
        public AudioEngine? Engine { get; set; }
    }
}
