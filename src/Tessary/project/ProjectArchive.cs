using System.IO.Compression;
using System.Text;
using Engine;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>A project file opened for reading. It may come from anywhere, so nothing in it is believed. Any thread may read.</summary>
internal sealed class ProjectArchive : IDisposable
{
    /// <summary>For one file, unpacked.</summary>
    public const long MostFileBytes = 1L << 27;

    /// <summary>For all files, unpacked, and the pixels and samples that come of them. Little enough for any machine.</summary>
    public const long MostBytes = 700L << 20;

    private const int BestPacking = 1032; // no packed byte stands for more

    private readonly Lock _lock = new();
    private readonly ZipArchive? _ownZip;
    private readonly Dictionary<string, ZipArchiveEntry> _entries = [];
    private readonly Dictionary<string, ZipArchiveEntry> _entriesInFolders = [];
    private readonly Dictionary<string, Task<Asset?>> _assets = [];
    private readonly TaskGate _decoders = new(Environment.ProcessorCount);
    private long _bytesLeft = MostBytes;

    /// <exception cref="ProjectException">This is no project file, or only a part of one.</exception>
    public ProjectArchive(byte[] file)
    {
        try
        {
            _ownZip = new ZipArchive(new MemoryStream(file, writable: false), ZipArchiveMode.Read);
            ListEntries(_ownZip);
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException or IOException)
        {
            throw new ProjectException(IsZip(file) ? ProjectFault.Damaged : ProjectFault.NoProject, e);
        }
    }

    /// <param name="zip">It stays open when this is disposed.</param>
    public ProjectArchive(ZipArchive zip) => ListEntries(zip);

    /// <summary>Null when there is no such file.</summary>
    /// <exception cref="ProjectException">The file is damaged or far too large.</exception>
    public string? ReadText(string name)
    {
        using TextReader? reader = OpenText(name);
        return reader?.ReadToEnd();
    }

    /// <summary>For a long text that is read piece by piece. Null when there is no such file.</summary>
    /// <inheritdoc cref="ReadText"/>
    public TextReader? OpenText(string name)
    {
        if (!_entries.TryGetValue(name, out var entry)) return null;
        if (entry.Length > MostFileBytes) throw new ProjectException(ProjectFault.TooLarge); // unread, it leaves room for the others
        return new StreamReader(new MemoryStream(Read(entry)), Encoding.UTF8);
    }

    /// <summary>Unpacked, as the file claims; 0 when there is none.</summary>
    public long LengthOf(string name) => _entries.GetValueOrDefault(name)?.Length ?? 0;

    /// <summary>Also finds the file in folders.</summary>
    public bool Has(string name) => _entriesInFolders.ContainsKey(name);

    /// <summary>Finds the file in folders as well. Null when there is none.</summary>
    /// <exception cref="ProjectException">The file is damaged or far too large.</exception>
    public byte[]? ReadBytes(string name) =>
        (_entries.GetValueOrDefault(name) ?? _entriesInFolders.GetValueOrDefault(name)) is { } entry ? Read(entry) : null;

    /// <summary>The file holds more than a machine can: what was asked for last is missing.</summary>
    public bool IsTooLarge => _bytesLeft < 0;

    /// <summary>The memory that a picture or sound takes once it is decoded, as the head of its file tells.</summary>
    public static long DecodedBytesOf(byte[] file) => FileKind.Of(file) switch
    {
        DataFormat.WAV or DataFormat.MP3 => AudioClip.CountValues(file) * sizeof(float),
        DataFormat.SVG or DataFormat.None => 0,
        _ => ImageCodec.CountPixels(file) * sizeof(uint),
    };

    /// <summary>Asks for the memory that a picture or sound will take. A drawing tells that only by being read.</summary>
    /// <param name="showsWhole">See <see cref="Sb3.ShowsWholeKey"/>.</param>
    public static void Weigh(string name, byte[] file, Predicate<long> tryReserve, bool showsWhole = false)
    {
        DataFormat kind = FileKind.Of(file);
        bool isDrawing = kind == DataFormat.SVG || kind == DataFormat.None && name.EndsWith(".svg", StringComparison.OrdinalIgnoreCase);
        if (isDrawing) SpriteTranslater.Weigh(Asset.ReadDrawing(file), tryReserve, showsWhole);
        else tryReserve(DecodedBytesOf(file));
    }

    /// <summary>To be called before something takes that much memory.</summary>
    /// <exception cref="ProjectException">There is not so much left.</exception>
    public void Reserve(long bytes)
    {
        if (!TryReserve(bytes)) throw new ProjectException(ProjectFault.TooLarge);
    }

    public bool TryReserve(long bytes) => Interlocked.Add(ref _bytesLeft, -bytes) >= 0;

    /// <summary>Its table of contents alone shows that it holds more than a machine can.</summary>
    public bool ClaimsTooMuch => _entries.Values.Sum(entry => (double)entry.Length) > MostBytes;

    /// <summary>Makes the asset of a file, once for all who ask. Main thread only.</summary>
    public Task<Asset?> GetAsset(string name, Func<Task<Asset?>> make) =>
        _assets.TryGetValue(name, out var known) ? known : _assets[name] = MakeAsset(make);

    public void Dispose() => _ownZip?.Dispose();

    private void ListEntries(ZipArchive zip)
    {
        foreach (var entry in zip.Entries)
        {
            _entries.TryAdd(entry.FullName, entry);
            _entriesInFolders.TryAdd(entry.FullName[(entry.FullName.LastIndexOfAny(['/', '\\']) + 1)..], entry);
        }
    }

    private Task<Asset?> MakeAsset(Func<Task<Asset?>> make) => _decoders.Run(async () => IsTooLarge ? null : await make());

    private byte[] Read(ZipArchiveEntry entry)
    {
        lock (_lock)
        {
            try
            {
                // A file may claim any size, so the bytes are counted as they come.
                using var stream = entry.Open();
                long likely = Math.Min(entry.Length, entry.CompressedLength * BestPacking);
                var bytes = new MemoryStream((int)Math.Clamp(likely, 0, MostFileBytes));
                var part = new byte[1 << 16];
                for (int count; (count = stream.Read(part)) > 0;)
                {
                    Reserve(bytes.Length + count > MostFileBytes ? MostBytes : count);
                    bytes.Write(part, 0, count);
                }
                return bytes.Length == bytes.Capacity ? bytes.GetBuffer() : bytes.ToArray();
            }
            catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException)
            {
                throw new ProjectException(ProjectFault.Damaged, e);
            }
        }
    }

    private static bool IsZip(byte[] file) => file is [(byte)'P', (byte)'K', ..];
}
