/*
 * Turns the bytes of a sound file into an AudioClip, choosing the decoder by the name's extension:
 * Ogg goes through NVorbis, MP3 and WAV through AudioClip. Failures are turned into
 * InvalidDataException, which the engine's load methods catch and log.
 */
using Engine;
using NVorbis;

namespace Tessary.Framework;

internal static class SoundDecoder
{
    /// <summary>Any thread.</summary>
    /// <exception cref="InvalidDataException">It is damaged, or its name says that it is of another kind.</exception>
    public static AudioClip Decode(byte[] data, string name)
    {
        // "Theme.OGG" gives "ogg"; a name without an extension gives an empty type and is refused
        // below.
        string type = Path.GetExtension(name).TrimStart('.').ToLowerInvariant();
        if (type == "ogg") return DecodeOgg(data, name);
        if (type is not ("mp3" or "wav")) throw new InvalidDataException(type + " is not supported by AudioEngine");
        return AudioClip.TryDecode(data, name, out AudioClip? clip, out string? problem) ? clip : throw Damaged(problem);
    }

    private static AudioClip DecodeOgg(byte[] data, string name)
    {
        try
        {
            using var reader = new VorbisReader(new MemoryStream(data));
            var samples = new List<float>();
            // A multiple of the channel count, 8192 floats for stereo, so a full block ends on a
            // whole frame.
            var block = new float[reader.Channels * 4096];
            while (reader.ReadSamples(block) is > 0 and var count) samples.AddRange(block.AsSpan(0, count));
            return new AudioClip(name, [.. samples], reader.Channels, reader.SampleRate);
        }
        // The decoder has no error of its own for damaged files.
        catch (Exception failure) when (failure is not OutOfMemoryException)
        {
            throw Damaged(failure.Message);
        }
    }

    private static InvalidDataException Damaged(string problem) => new("Create Sound error: " + problem);
}
