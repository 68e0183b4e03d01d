using Engine;
using Newtonsoft.Json;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>
/// Sounds under the names of events: a zip archive of sound files and an "events.json" such as
/// <c>{ "Music/Theme": { "sound": "theme.ogg", "loop": true, "volume": 0.8 } }</c>.
/// </summary>
internal sealed class SoundBank
{
    private readonly Dictionary<string, Event> _events = [];

    /// <summary>Null when the bytes are no bank.</summary>
    public static SoundBank? Read(byte[] bytes)
    {
        using var archive = Bundle.Open(bytes);
        if (archive?.LoadAsset("events.json") is not TextAsset list) return null;
        try
        {
            var bank = new SoundBank();
            foreach (var (path, entry) in Utils.FromJson<Dictionary<string, Entry?>>(list.text) ?? [])
            {
                if (entry?.Sound is null || archive.ReadBytes(entry.Sound) is not { } sound) return null;
                bank._events[path] = new Event(new(() => SoundDecoder.Decode(sound, entry.Sound)), entry.Loop, entry.Volume);
            }

            return bank;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public Event? Find(string path) => _events.GetValueOrDefault(path);

    public void LoadSamples()
    {
        foreach (Event description in _events.Values) _ = description.Clip.Value;
    }

    public sealed record Event(Lazy<AudioClip> Clip, bool Loops, float Volume);

    private sealed class Entry
    {
        public string? Sound { get; init; }

        public bool Loop { get; init; }

        public float Volume { get; init; } = 1;
    }
}
