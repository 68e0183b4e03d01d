using Engine;
using Tessary.VM;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    /// <summary>Null while the scene runs without sound.</summary>
    public AudioManager? audioManager { get; private set; }

    public MusicPlayManager? musicPlayManager { get; private set; }

    /// <summary>Lets the scene be heard and hear. Call it before the first sprite is made.</summary>
    public void StartSound(AudioSystem audio)
    {
        audioManager = new AudioManager(audio, clock);
        musicPlayManager = new MusicPlayManager(this, audio.Mixer);
        MakeAudioEventManager = () => new AudioEventManager(audio.Mixer);
        GetLoudness = audioManager.GetLoudness;
    }

    /// <summary>Ends all sounds of the scene and lets go of the microphone.</summary>
    public void StopSound()
    {
        musicPlayManager?.Dispose();
        audioManager?.Dispose();
    }
}
