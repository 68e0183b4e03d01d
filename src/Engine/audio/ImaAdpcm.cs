/*
 * Decodes blocks of 4-bit codes into float samples. Decode cuts the data into blocks, DecodeBlock
 * takes each channel's starting value and step index from the block's head and follows its codes,
 * and Difference turns one code into a change of value. No state passes from block to block.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>The 4-bit samples of WAV format 17: each step depends on the one before, and each block starts afresh.</summary>
internal static class ImaAdpcm
{
    private static readonly int[] IndexChanges = [-1, -1, -1, -1, 2, 4, 6, 8];

    private static readonly int[] StepSizes =
    [
        7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97, 107, 118,
        130, 143, 157, 173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449, 494, 544, 598, 658, 724, 796, 876, 963, 1060,
        1166, 1282, 1411, 1552, 1707, 1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871, 5358, 5894, 6484, 7132,
        7845, 8630, 9493, 10442, 11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767,
    ];

    /// <summary>Interleaved samples; empty when no whole block head is there.</summary>
    public static float[] Decode(ReadOnlySpan<byte> data, int channels, int blockSize)
    {
        var headSize = 4 * channels;
        // This also turns away a block size of 0, with which the loop would never advance.
        if (blockSize < headSize) return [];
        var samples = new List<float>(data.Length * 2);
        // The last block may be short; a remainder smaller than the heads is dropped.
        while (data.Length >= headSize)
        {
            var block = data[..Math.Min(blockSize, data.Length)];
            DecodeBlock(block, channels, samples);
            data = data[block.Length..];
        }
        return [.. samples];
    }

    private static void DecodeBlock(ReadOnlySpan<byte> block, int channels, List<float> samples)
    {
        // After the heads come 4 bytes, that is 8 samples, for each channel in turn.
        var groups = (block.Length / (4 * channels)) - 1;
        // The head itself holds the first sample: a stereo block of 24 bytes has 2 groups, so 1 +
        // 16 frames and 34 values.
        var decoded = new float[(1 + groups * 8) * channels];
        for (var channel = 0; channel < channels; channel++)
        {
            int value = BinaryPrimitives.ReadInt16LittleEndian(block[(channel * 4)..]);
            // The byte can exceed the table's last index, 88.
            var index = Math.Min((int)block[channel * 4 + 2], StepSizes.Length - 1);
            decoded[channel] = value / 32768f;
            for (var i = 0; i < groups * 8; i++)
            {
                // In stereo, channel 1 at i = 9 reads byte ((1 + 1) * 2 + 1) * 4 + 0 = 20, and its
                // high half, as 9 is odd.
                var packed = block[((1 + i / 8) * channels + channel) * 4 + i % 8 / 2];
                var code = i % 2 == 0 ? packed & 15 : packed >> 4;
                // The value uses the step from before this code; the index moves only afterwards.
                value = Math.Clamp(value + Difference(code, StepSizes[index]), short.MinValue, short.MaxValue);
                index = Math.Clamp(index + IndexChanges[code & 7], 0, StepSizes.Length - 1);
                decoded[(1 + i) * channels + channel] = value / 32768f;
            }
        }
        samples.AddRange(decoded);
    }

    private static int Difference(int code, int step)
    {
        // Code 5 at step 16 gives 2 + 16 + 4 = 22, and code 13 gives -22. Each shift rounds down
        // by itself, so one multiplication could differ.
        var difference = step >> 3;
        if ((code & 4) != 0) difference += step;
        if ((code & 2) != 0) difference += step >> 1;
        if ((code & 1) != 0) difference += step >> 2;
        return (code & 8) != 0 ? -difference : difference;
    }
}
