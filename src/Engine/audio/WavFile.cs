/*
 * Turns WAV bytes into clips of float samples and clips into 16-bit PCM files. TryRead finds the
 * format and data chunks with FindChunk, checks the header's numbers, and leaves the samples to
 * ImaAdpcm or ReadSamples. CountValues goes through the same chunks but only calculates from their
 * sizes. Write joins WriteHeader and WriteSamples, which can also be called one after the other,
 * header first, on a caller's stream.
 */
using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Engine;

/// <summary>Reads and writes RIFF WAVE files: whole numbers, floats and the 4-bit kind that old projects hold.</summary>
internal static class WavFile
{
    /// <summary>
    /// 12 bytes of RIFF start, 8 + 16 of the format chunk and 8 before the samples; WriteHeader
    /// must write exactly this many.
    /// </summary>
    public const int HeaderSize = 44;
    private const int MaxChannels = 32;
    private const int MaxFrequency = 768_000;

    /// <summary>
    /// The numbers are those stored in the file. Any other number can be cast to this type too, and
    /// ReadSamples turns it down.
    /// </summary>
    private enum Format { Pcm = 1, Float = 3, ImaAdpcm = 17, Extensible = 0xFFFE }

    public static bool IsWav(ReadOnlySpan<byte> bytes) => bytes.StartsWith("RIFF"u8);

    public static bool TryRead(
        ReadOnlySpan<byte> bytes, string name,
        [NotNullWhen(true)] out AudioClip? clip, [NotNullWhen(false)] out string? problem)
    {
        clip = null;
        // Set in advance for each early return below; only an unsupported format replaces it, and
        // success clears it.
        problem = "The WAV file is cut off or damaged.";
        if (bytes.Length < 12 || !IsWav(bytes) || !bytes[8..].StartsWith("WAVE"u8)) return false;

        var header = FindChunk(bytes, "fmt "u8);
        var data = FindChunk(bytes, "data"u8);
        if (header.Length < 16 || data.IsEmpty) return false;

        var format = (Format)BinaryPrimitives.ReadUInt16LittleEndian(header);
        // The extensible form names the real format in the first bytes of an identifier.
        if (format == Format.Extensible && header.Length >= 26)
            format = (Format)BinaryPrimitives.ReadUInt16LittleEndian(header[24..]);
        int channels = BinaryPrimitives.ReadUInt16LittleEndian(header[2..]);
        var frequency = BinaryPrimitives.ReadUInt32LittleEndian(header[4..]);
        int blockSize = BinaryPrimitives.ReadUInt16LittleEndian(header[12..]);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(header[14..]);
        if (channels is < 1 or > MaxChannels || frequency is < 1 or > MaxFrequency) return false;

        var samples = format == Format.ImaAdpcm
            ? ImaAdpcm.Decode(data, channels, blockSize)
            : ReadSamples(data, format, bits, channels);
        // Null means a format that can't be read, while an empty array means not even one whole
        // frame, which counts as damage.
        if (samples is null)
        {
            problem = $"WAV format {(int)format} with {bits} bits is not supported.";
            return false;
        }
        if (samples.Length == 0) return false;
        clip = new AudioClip(name, samples, channels, (int)frequency);
        problem = null;
        return true;
    }

    /// <summary>
    /// Estimates the samples of all channels together without decoding, 0 if there is no usable
    /// header. 1000 data bytes give 500 values at 16 bits. Any format but plain PCM or float, the
    /// extensible one included, counts as 4 bits a value and gives 2000.
    /// </summary>
    public static long CountValues(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < 12 || FindChunk(bytes, "fmt "u8) is not { Length: >= 16 } header) return 0;
        const int FewestBits = 4;
        // The lower limit also keeps a header that says 0 bits from causing a division by zero.
        int bits = Math.Max(FewestBits, (int)BinaryPrimitives.ReadUInt16LittleEndian(header[14..]));
        bool isPacked = (Format)BinaryPrimitives.ReadUInt16LittleEndian(header) is not (Format.Pcm or Format.Float);
        return FindChunk(bytes, "data"u8).Length * 8L / (isPacked ? FewestBits : bits);
    }

    public static byte[] Write(AudioClip clip)
    {
        var bytes = new byte[LengthOf(clip)];
        // A stream over a given array can't grow, so header and samples together must fill exactly
        // LengthOf bytes.
        using var stream = new MemoryStream(bytes);
        WriteHeader(stream, clip);
        WriteSamples(stream, clip);
        return bytes;
    }

    public static void WriteHeader(Stream stream, AudioClip clip)
    {
        using var writer = new BinaryWriter(stream, Encoding.ASCII, leaveOpen: true);
        writer.Write("RIFF"u8);
        // The RIFF length leaves out the 8 bytes of its own name and length.
        writer.Write(LengthOf(clip) - 8);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)Format.Pcm);
        writer.Write((short)clip.Channels);
        writer.Write(clip.Frequency);
        // Bytes per second: 48000 Hz in stereo gives 192000. The next value is the bytes per
        // frame, here 4.
        writer.Write(clip.Frequency * clip.Channels * 2);
        writer.Write((short)(clip.Channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(LengthOf(clip) - HeaderSize);
    }

    /// <summary>Samples beyond -1 to 1 are limited; they would else wrap around and crackle.</summary>
    public static void WriteSamples(Stream stream, AudioClip clip)
    {
        using var writer = new BinaryWriter(stream, Encoding.ASCII, leaveOpen: true);
        for (var i = 0; i < clip.Samples * clip.Channels; i++)
        {
            // Clamp lets NaN through, so it is made silence first.
            var sample = float.IsNaN(clip.Data[i]) ? 0 : Math.Clamp(clip.Data[i], -1, 1);
            // The cast cuts off the fraction: 0.5 becomes 16383, and -1 becomes -32767.
            writer.Write((short)(sample * short.MaxValue));
        }
    }

    /// <summary>Of the whole file, in bytes.</summary>
    private static int LengthOf(AudioClip clip) => HeaderSize + clip.Samples * clip.Channels * 2;

    /// <summary>Empty when missing. A length that reaches past the end, as recorders leave it, means "up to the end".</summary>
    private static ReadOnlySpan<byte> FindChunk(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> id)
    {
        // Chunks start after "RIFF", the length and "WAVE". The position is a long because a
        // stored length can be up to 4 GB.
        for (long at = 12; at + 8 <= bytes.Length;)
        {
            var chunk = bytes[(int)at..];
            var length = BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]);
            if (chunk.StartsWith(id)) return chunk.Slice(8, (int)Math.Min(length, chunk.Length - 8));
            // Chunks are padded to an even length: one of 5 bytes moves on by 8 + 5 + 1 = 14.
            at += 8 + length + (length & 1);
        }
        return [];
    }

    private static float[]? ReadSamples(ReadOnlySpan<byte> data, Format format, int bits, int channels)
    {
        var size = bits / 8;
        if ((format, bits) is not ((Format.Pcm, 8 or 16 or 24 or 32) or (Format.Float, 32 or 64))) return null;
        // Whole frames only: a cut file may end in the middle of one.
        var samples = new float[data.Length / (size * channels) * channels];
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = data.Slice(i * size, size);
            // Whole numbers are scaled to -1 up to just below 1. Those of 8 bits are unsigned,
            // with silence at 128. The three bytes of 24 bits go to the top of an int, and
            // shifting back by 8 brings the sign along: FF FF FF becomes -1.
            var value = (format, bits) switch
            {
                (Format.Float, 32) => BinaryPrimitives.ReadSingleLittleEndian(sample),
                (Format.Float, _) => (float)BinaryPrimitives.ReadDoubleLittleEndian(sample),
                (_, 8) => (sample[0] - 128) / 128f,
                (_, 16) => BinaryPrimitives.ReadInt16LittleEndian(sample) / 32768f,
                (_, 24) => ((sample[0] << 8 | sample[1] << 16 | sample[2] << 24) >> 8) / 8388608f,
                _ => BinaryPrimitives.ReadInt32LittleEndian(sample) / 2147483648f,
            };
            // NaN and infinity become silence; finite floats beyond -1 to 1 are kept.
            samples[i] = float.IsFinite(value) ? value : 0;
        }
        return samples;
    }
}
