/*
 * Decodes MP3 bytes with NLayer into a clip, or tells from the decoder's length how many values to
 * expect. TryRead opens the file and has ReadSamples collect the values in a growing buffer; what
 * either throws becomes the problem text.
 */
using System.Diagnostics.CodeAnalysis;
using NLayer;

namespace Engine;

internal static class Mp3File
{
    private const int MostValues = 1 << 27; // 25 minutes in stereo, whatever length the file claims

    public static bool TryRead(
        byte[] bytes, string name, [NotNullWhen(true)] out AudioClip? clip, [NotNullWhen(false)] out string? problem)
    {
        clip = null;
        // Stands for the failures that throw nothing: no usable format, or no samples.
        problem = "It is neither a WAV nor an MP3 file.";
        try
        {
            using var file = new MpegFile(new MemoryStream(bytes));
            if (file.Channels < 1 || file.SampleRate < 1) return false;
            clip = new AudioClip(name, ReadSamples(file), file.Channels, file.SampleRate);
            if (clip.Samples > 0) return true;
            clip = null;
            return false;
        }
        // Damaged bytes make the decoder fail in many ways, index errors among them.
        catch (Exception failure)
        {
            problem = $"The MP3 data is damaged ({failure.Message}).";
            return false;
        }
    }

    public static long CountValues(byte[] bytes)
    {
        try
        {
            using var file = new MpegFile(new MemoryStream(bytes));
            // The length is in bytes of decoded floats; a negative one counts as 0.
            return Math.Max(0, file.Length / sizeof(float));
        }
        catch (Exception) // as above
        {
            return 0;
        }
    }

    private static float[] ReadSamples(MpegFile file)
    {
        // Room for one second at first, doubled whenever it is full.
        var samples = new float[file.SampleRate * file.Channels];
        var count = 0;
        while (true)
        {
            var read = file.ReadSamples(samples, count, samples.Length - count);
            if (read <= 0) break;
            count += read;
            // TryRead catches this and reports it as a problem.
            if (count >= MostValues) throw new InvalidDataException("It is too long.");
            if (count == samples.Length) Array.Resize(ref samples, samples.Length * 2);
        }
        // The unused room must go, as AudioClip derives its length from the array's.
        Array.Resize(ref samples, count);
        return samples;
    }
}
