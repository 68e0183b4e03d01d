/*
 * Computes hash digests and CRC-32 checksums of bytes, texts, streams and files. The overloads for
 * bytes and texts convert their input and pass it on, so that Hash_Stream does the hashing for the
 * whole Hash family. The file variants open and close the file themselves and turn the expected
 * failures into a return value instead of an exception.
 */
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;

namespace Tessary.Framework;

// Digests are upper-case hexadecimal digits; texts count as UTF-16.
public static partial class Utils
{
    public static string Hash_Bytes(byte[] bytes, string hashName = ResourceModule.HashMethod) =>
        Hash_Stream(new MemoryStream(bytes), hashName);

    /// <summary>
    /// Reads from the stream's current position to its end and doesn't rewind. The name is put in
    /// upper case because algorithm names are compared exactly: "md5" has to become "MD5".
    /// </summary>
    public static string Hash_Stream(Stream stream, string hashName = ResourceModule.HashMethod) =>
        Convert.ToHexString(CryptographicOperations.HashData(new HashAlgorithmName(hashName.ToUpperInvariant()), stream));

    /// <summary>
    /// UTF-16 gives two bytes for "a", 61 00, so the digest differs from that of the same text in
    /// UTF-8.
    /// </summary>
    public static string Hash_String(string str, string hashName = ResourceModule.HashMethod) =>
        Hash_Bytes(Encoding.Unicode.GetBytes(str), hashName);

    /// <summary>After a failure its description, which equals no digest.</summary>
    public static string Hash_File(string filePath, string hashName = ResourceModule.HashMethod)
    {
        try
        {
            using FileStream file = File.OpenRead(filePath);
            return Hash_Stream(file, hashName);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or CryptographicException)
        {
            return e.Message;
        }
    }

    public static uint CRC32_Bytes(byte[] bytes) => Crc32.HashToUInt32(bytes);

    public static uint CRC32_String(string str) => CRC32_Bytes(Encoding.Unicode.GetBytes(str));

    public static uint CRC32_Stream(Stream stream)
    {
        var crc = new Crc32();
        crc.Append(stream);
        return crc.GetCurrentHashAsUInt32();
    }

    /// <summary>0 after a failure.</summary>
    public static uint CRC32_File(string filePath)
    {
        try
        {
            using FileStream file = File.OpenRead(filePath);
            return CRC32_Stream(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // An empty file has the checksum 0 as well.
            return 0;
        }
    }
}
