using Engine;

namespace Tessary.Framework;

public enum AudioChannel { Master, Music, SFX, Voice }

/// <summary>Plays sounds from the bundles through the program's mixer. Loads never fail: what is wrong is logged.</summary>
public sealed partial class AudioEngine(Mixer mixer)
{
    private readonly Dictionary<string, SoundResource> _soundResources = [];

    /// <summary>Loads the asset "URL.bytes", where the URL ends in ".mp3", ".wav" or ".ogg".</summary>
    /// <param name="streamMode">Makes no difference: the mixer plays decoded sounds.</param>
    public async KxTask LoadSound(string url, bool streamMode)
    {
        if (_soundResources.ContainsKey(url)) return;
        try
        {
            if (await AssetLoader.LoadTextAsync(url + ".bytes") is not { } asset) return;
            AudioClip clip = await KxTask.ThreadStart(() => SoundDecoder.Decode(asset.bytes, url));
            _soundResources.TryAdd(url, new SoundResource(clip) { path = url });
        }
        catch (Exception failure) when (failure is ResourceLoaderException or InvalidDataException)
        {
            InternalLog.Error("[Audio] LoadSound: {0}, {1}", url, failure.Message);
        }
    }

    public void UnloadSound(string url)
    {
        FindSoundResource(url)?.Release();
        _soundResources.Remove(url);
    }

    /// <summary>Plays a loaded sound once. Music ends all other music, and a voice its own earlier plays.</summary>
    public ISoundInstance? PlaySound(string url, AudioChannel audioChannel, bool paused)
    {
        if (FindSoundResource(url) is not { } resource) return null;
        if (audioChannel == AudioChannel.Voice) resource.StopAll();
        if (audioChannel == AudioChannel.Music) StopSoundChannel(audioChannel);

        var voice = new Voice(mixer, resource.sound) { Group = GroupOf(audioChannel) };
        voice.Play();
        voice.IsPaused = paused && audioChannel != AudioChannel.Music;
        return resource.NewInstance(voice);
    }

    /// <summary>The master stops all of the app's sounds, but none of a project's.</summary>
    public void StopSoundChannel(AudioChannel audioChannel)
    {
        foreach (AudioChannel channel in audioChannel == AudioChannel.Master ? Enum.GetValues<AudioChannel>() : [audioChannel])
            GroupOf(channel).StopAll();
    }

    /// <summary>Resuming also resumes the sounds that were paused on purpose. Events go on.</summary>
    public void OnApplicationPaused(bool paused)
    {
        foreach (SoundResource resource in _soundResources.Values) resource.SetInstancesPaused(paused);
    }

    /// <summary>Once a frame.</summary>
    public void Update() => SoundResource.UpdateAllInstances();

    public void Release()
    {
        StopSoundChannel(AudioChannel.Master);
        _soundResources.Clear();
        _loadedBanks.Clear();
    }

    private VoiceGroup GroupOf(AudioChannel channel) => mixer.Group($"App.{channel}");

    private SoundResource? FindSoundResource(string url)
    {
        if (!_soundResources.TryGetValue(url, out SoundResource? resource)) InternalLog.Error($"[Audio] '{url}' is not found.");
        return resource;
    }
}
