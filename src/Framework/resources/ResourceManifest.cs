namespace Tessary.Framework;

/// <summary>The list of an app's bundles: a 64-bit version, a 16-bit count and the entries.</summary>
public sealed class ResourceManifest
{
    private const int MaxDependencyDepth = 100;

    // Shared with whoever scrambles bundles.
    private const int Modulus = 1_000_003, Multiplier = 48_271, Increment = 12_345, SeedAddend = 7, BlockLength = 1024;

    private readonly Dictionary<string, ResourceManifestFile> _bundleMap = new(128);
    private readonly Dictionary<string, string> _fileNameMap = new(128);

    /// <summary>An empty one, stamped with the time.</summary>
    public ResourceManifest() => version = (long)Math.Round(TimeSource.UnixTimeMilliseconds() / 1000.0);

    /// <exception cref="BytesReadException">It is cut off.</exception>
    /// <exception cref="InvalidDataException">Its bundles depend on each other in a circle.</exception>
    public ResourceManifest(byte[] bytes)
    {
        var reader = new BytesReader(bytes);
        version = reader.ReadInt64();
        bundles = new ResourceManifestFile[reader.ReadUint16()];
        for (int i = 0; i < bundles.Length; i++) (bundles[i] = new()).Deserialize(reader);
        Merge(this);
    }

    /// <summary>Seconds since 1970; larger is newer.</summary>
    public long version { get; }

    public ResourceManifestFile[] bundles { get; } = [];

    /// <summary>The bundles of the new manifest that are not on this machine as it describes them.</summary>
    public static ResourceManifestFile[] GetDiffFiles(ResourceManifest oldManifest, ResourceManifest newManifest) =>
    [
        .. newManifest.bundles.Where(entry => oldManifest.GetManifestFile(entry.name)?.hash != entry.hash
            || !ResourceModule.IsResourceExist(ResourceModule.BundlesPathRelative + entry.name, out string path)
            || Utils.Hash_File(path) != entry.hash),
    ];

    /// <summary>Works in place, and returns the same array.</summary>
    public static byte[] DescrambleBundle(byte[] bytes, string path, uint checkValue)
    {
        int seed = (int)(checkValue % Modulus) + SeedAddend;
        for (int start = 0; start < bytes.Length; start += BlockLength)
        {
            seed = NextBlockSeed(seed);
            DescrambleBlock(seed, bytes, start, Math.Min(BlockLength, bytes.Length - start));
        }

        return bytes;
    }

    public static int NextBlockSeed(int i) => unchecked(i * Multiplier + Increment) % Modulus;

    public static void DescrambleBlock(int seed, byte[] buf, int offset, int len) => Scrambler.Unscramble(seed, buf.AsSpan(offset, len));

    /// <summary>From now on the other's bundles and assets are found here too; <see cref="bundles"/> stays as it is.</summary>
    public void Merge(ResourceManifest manifest)
    {
        foreach (ResourceManifestFile entry in manifest.bundles)
        {
            _bundleMap[entry.name] = entry;
            foreach (string file in entry.files) _fileNameMap[file.ToLowerInvariant() + ResourceModule.BundleExt] = entry.name;
        }

        var depths = new Dictionary<string, int>();
        foreach (string name in _bundleMap.Keys) DepthOf(name, 0, depths);
    }

    public ResourceManifestFile? GetManifestFile(string name) => _bundleMap.GetValueOrDefault(name);

    /// <summary>The bundle that holds an asset, whose path ends in ".ab"; the path itself when none does.</summary>
    public string GetABPath(string filePath) => _fileNameMap.GetValueOrDefault(filePath.ToLowerInvariant(), filePath);

    /// <summary>Only the direct ones.</summary>
    public string[] GetAllDependencies(string name) => Array.Find(bundles, entry => entry.name == name)?.dependencies ?? [];

    // Bundles in a circle would wait for each other for ever.
    private int DepthOf(string name, int above, Dictionary<string, int> depths)
    {
        if (above + depths.GetValueOrDefault(name) > MaxDependencyDepth) throw new InvalidDataException($"{name} depends on itself.");
        if (depths.TryGetValue(name, out int depth)) return depth;
        foreach (string needed in GetManifestFile(name)?.dependencies ?? [])
            depth = Math.Max(depth, 1 + DepthOf(needed.ToLowerInvariant(), above + 1, depths));
        return depths[name] = depth;
    }
}
