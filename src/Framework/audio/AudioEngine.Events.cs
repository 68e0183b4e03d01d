/*
 * Adds named events to the engine. LoadBank fetches a bank's file, parses it inside
 * KxTask.ThreadStart and stores it under its name; CreateEventInstance then searches the stored
 * banks for a path and wraps a new voice. A bank's events can be found only after its load has
 * been awaited.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Engine;

namespace Tessary.Framework;

public sealed partial class AudioEngine
{
    private readonly ConcurrentDictionary<string, SoundBank> _loadedBanks = [];

    /// <param name="loadSamples">Decodes its sounds now, not when each is first played.</param>
    public async KxTask LoadBank(string bankName, bool loadSamples)
    {
        string platform = PlatformDetector.CurrentOS is RuntimeOS.IOS or RuntimeOS.Android ? "Mobile" : "Desktop";
        // "Music" on Android becomes "audio/Mobile/Music.bytes", while "Master.strings" has no
        // platform folder: "audio/Master.strings.bytes".
        string path = bankName.EndsWith(".strings", StringComparison.Ordinal) ? bankName : $"{platform}/{bankName}";
        try
        {
            if (!_loadedBanks.ContainsKey(bankName) && await AssetLoader.LoadTextAsync($"audio/{path}.bytes") is { } asset)
                await KxTask.ThreadStart(() => LoadBankFromMemory(bankName, asset.bytes));
            // Looked up afresh, so that a second call can decode a bank loaded earlier without
            // samples, and a bank that failed to parse is skipped.
            if (loadSamples && _loadedBanks.TryGetValue(bankName, out SoundBank? bank)) await KxTask.ThreadStart(bank.LoadSamples);
        }
        catch (Exception failure) when (failure is ResourceLoaderException or InvalidDataException)
        {
            InternalLog.Error("[Audio] LoadBank: {0}, {1}", bankName, failure.Message);
        }
    }

    /// <exception cref="KeyNotFoundException">No loaded bank has the event.</exception>
    public IAudioEventInstance CreateEventInstance(string path)
    {
        SoundBank.Event description = _loadedBanks.Values.Select(bank => bank.Find(path)).FirstOrDefault(found => found != null)
            ?? throw new KeyNotFoundException($"[Audio] Event not found: 'event:/{path}'");
        // Unless the samples were loaded beforehand, the clip is decoded here, on the caller's
        // thread, and damaged data throws here.
        var voice = new Voice(mixer, description.Clip.Value) { Group = GroupOf(AudioChannel.Master), IsLooping = description.Loops };
        return new AudioEventInstance(voice, description.Volume);
    }

    public void PlayOneShot(string path, Vector3 position = default)
    {
        IAudioEventInstance instance = CreateEventInstance(path);
        instance.Set3DAttributes(position);
        instance.Start();
        instance.Release();
    }

    private void LoadBankFromMemory(string bankName, byte[] bytes)
    {
        // When two loads of one bank overlap, TryAdd keeps the first to arrive.
        if (SoundBank.Read(bytes) is not { } bank) EngineLog.Error($"[Audio] Unable to load {bankName} InvalidFormat");
        else if (!_loadedBanks.TryAdd(bankName, bank)) EngineLog.Error($"[Audio] Unable to load {bankName} - bank already loaded.");
    }
}
