/*
 * Checks that sound files of several formats decode to the same tone, that samples survive writing
 * and reading as WAV, and that damaged files end in a usable clip or a stated problem. Clip data
 * is interleaved: the samples of all channels for one moment stand next to each other. The sample
 * files are read from the folder beside the test program.
 */
namespace Engine.Tests;

public class AudioClipTests
{
    private static readonly string Files = Path.Combine(AppContext.BaseDirectory, "audio", "files");

    // Each file holds the same tone of 440 Hz, half as loud as possible, for a quarter of a second.
    [Theory]
    [InlineData("u8.wav", 1)]
    [InlineData("s24.wav", 2)]
    [InlineData("f32.wav", 1)]
    [InlineData("ima4.wav", 1)]
    [InlineData("ima4-stereo.wav", 2)]
    [InlineData("tone.mp3", 1)]
    public void File_is_heard_as_it_was_made(string file, int channels)
    {
        var clip = AudioClip.Decode(File.ReadAllBytes(Path.Combine(Files, file)), file)!;
        Assert.Equal((channels, 22050), (clip.Channels, clip.Frequency));
        Assert.InRange(clip.Seconds, 0.25, 0.35); // MP3 pads its ends with silence.
        for (var channel = 0; channel < channels; channel++)
        {
            // Picks one channel and takes its second tenth of a second, 2205 of 22050 samples,
            // which keeps clear of the start and the end.
            var tenth = clip.Data.Where((_, i) => i % channels == channel).Skip(2205).Take(2205).ToArray();
            Assert.InRange(tenth.Max(), 0.45, 0.55);
            // Counts the rises through zero: 440 Hz gives 44 in a tenth of a second, one more or
            // less depending on where the cut falls.
            Assert.InRange(tenth.Zip(tenth.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0), 43, 45);
        }
    }

    [Fact]
    public void Wav_keeps_the_samples_on_both_ways()
    {
        var bytes = new AudioClip("two", [0, 0.5f, 1, -1, 2, float.NaN], 2, 22050).ToWav();
        // A header of 44 bytes, then six samples of two bytes each.
        Assert.Equal(44 + 12, bytes.Length);
        var clip = AudioClip.Decode(bytes)!;
        Assert.Equal((2, 22050, 3), (clip.Channels, clip.Frequency, clip.Samples));
        // Values beyond 1 are clamped and NaN becomes silence. The tolerance below covers the
        // rounding to 16 bits.
        float[] expected = [0, 0.5f, 1, -1, 1, 0];
        for (var i = 0; i < expected.Length; i++) Assert.Equal(expected[i], clip.Data[i], 0.0001f);
    }

    [Fact]
    public void Damaged_file_gives_a_sound_or_a_reason()
    {
        // The fixed seed and the sorted files make a failure repeatable, so the number in the
        // message leads back to the same bytes.
        var random = new Random(1);
        var sources = Directory.GetFiles(Files).Order(StringComparer.Ordinal).Select(File.ReadAllBytes).ToArray();
        for (var i = 0; i < 1000; i++)
        {
            var bytes = Damage(sources[i % sources.Length], random);
            if (AudioClip.TryDecode(bytes, "damaged", out var clip, out var problem))
                Assert.True(clip.Samples > 0 && clip.Data.All(float.IsFinite), $"File {i} gives unusable samples.");
            else
                Assert.NotEmpty(problem);
        }
    }

    /// <summary>Cuts the file, changes bytes at the head more often than behind, or leaves nothing as it was.</summary>
    private static byte[] Damage(byte[] file, Random random)
    {
        // One time in four the lower bound is the full length and nothing is cut; otherwise at
        // least half of the file remains.
        var bytes = file[..random.Next(random.Next(4) == 0 ? file.Length : file.Length / 2, file.Length + 1)];
        // With no bytes left, the changes below would have no valid index.
        if (bytes.Length == 0) return bytes;
        if (random.Next(20) == 0) random.NextBytes(bytes);
        // Makes 0 to 29 changes, about half of them within the first 64 bytes, where a damaged
        // header affects the reading of all that follows.
        for (var changes = random.Next(30); changes > 0; changes--)
            bytes[random.Next(random.Next(2) == 0 ? Math.Min(64, bytes.Length) : bytes.Length)] = (byte)random.Next(256);
        return bytes;
    }
}
