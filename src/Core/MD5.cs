namespace Tessary.Core;

using Digest = System.Security.Cryptography.MD5;

/// <summary>The digests that name assets: 32 lower-case hexadecimal digits.</summary>
public static class MD5
{
    public static string Get(byte[]? bytes) => bytes == null ? "" : Convert.ToHexStringLower(Digest.HashData(bytes));

    /// <summary>Reads from the current position to the end.</summary>
    public static string Get(Stream? stream) => stream == null ? "" : Convert.ToHexStringLower(Digest.HashData(stream));
}
