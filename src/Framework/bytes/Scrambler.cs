namespace Tessary.Framework;

/// <summary>Makes bytes unreadable at a glance. It is no encryption: keep secrets out of what it scrambles.</summary>
internal static class Scrambler
{
    public static void Scramble(int key, Span<byte> bytes)
    {
        byte before = 0;
        for (int i = 0; i < bytes.Length; i++) before = bytes[i] = (byte)(before + (bytes[i] ^ KeyByte(key, i)));
    }

    public static void Unscramble(int key, Span<byte> bytes)
    {
        byte before = 0;
        for (int i = 0; i < bytes.Length; i++) (bytes[i], before) = ((byte)((bytes[i] - before) ^ KeyByte(key, i)), bytes[i]);
    }

    private static byte KeyByte(int key, int index) => (byte)(key >> (index % 4 * 8));
}
