/*
 * Builds archives in memory from names and bytes, and reads names, entries and the document back
 * out of saved ones. Files are named by the hash of their content through NameOf, and records in a
 * document have to use the same names to find them. The Zip overloads all end in the one that
 * writes entries, DocumentOf goes through Read, and Comparable prepares two documents for
 * comparison as text.
 */
using System.IO.Compression;
using System.Text;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Tests.Projects;

/// <summary>Makes project files and takes them apart.</summary>
internal static class ProjectFiles
{
    /// <summary>
    /// Encoded once for the whole run, so the name that NameOf derives from the bytes is the same
    /// in every test. Its width of 40 tells it from the drawing, which is 20 wide.
    /// </summary>
    public static readonly byte[] PngFile = Picture(SKColors.Orange, 40, 30);
    public static readonly byte[] SvgFile = Encoding.UTF8.GetBytes(
        """<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20"><rect width="20" height="20" fill="#0a0"/></svg>""");
    public static readonly byte[] WavFile = new AudioClip("beep", [0.5f, -0.5f], 1, 22050).ToWav();

    public static byte[] Picture(SKColor colour, int width, int height)
    {
        using var picture = new RenderTarget(width, height);
        picture.Canvas.Clear(colour);
        return ImageCodec.EncodePng(picture.ReadTexture());
    }

    public static string NameOf(byte[] file, string extension) => MD5.Get(file) + "." + extension;

    public static byte[] Zip(params (string Name, byte[] Content)[] files)
    {
        var stream = new MemoryStream();
        // The directory of the archive is written when it is disposed, so this block has to end
        // before the bytes are taken from the stream.
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in files)
            {
                // Disposed in each pass, since an archive being created allows one open entry at a
                // time.
                using var entry = zip.CreateEntry(name).Open();
                entry.Write(content);
            }
        }
        return stream.ToArray();
    }

    /// <summary>
    /// The document becomes the first entry and the files follow in the given order. Any token is
    /// accepted, so a test can pack a list where an object belongs.
    /// </summary>
    public static byte[] Zip(JToken document, params (string Name, byte[] Content)[] files) =>
        Zip([("project.json", Encoding.UTF8.GetBytes(document.ToString())), .. files]);

    /// <summary>With the files that the records of <see cref="EverythingProject"/> name.</summary>
    public static byte[] ZipWithAssets(JToken document) => Zip(document,
        (NameOf(WavFile, "wav"), WavFile), (NameOf(PngFile, "png"), PngFile), (NameOf(SvgFile, "svg"), SvgFile));

    /// <summary>
    /// Names come in the order of the archive, so comparing two results also compares the order of
    /// entries.
    /// </summary>
    public static string[] NamesIn(byte[] file)
    {
        using var zip = new ZipArchive(new MemoryStream(file));
        return [.. zip.Entries.Select(entry => entry.FullName)];
    }

    /// <summary>
    /// A missing entry ends in an exception here, which fails the test that asked for it.
    /// </summary>
    public static byte[] Read(byte[] file, string name)
    {
        using var zip = new ZipArchive(new MemoryStream(file));
        using var stream = zip.GetEntry(name)!.Open();
        var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        return bytes.ToArray();
    }

    public static JObject DocumentOf(byte[] file) => (JObject)JsonExtension.Parse(Encoding.UTF8.GetString(Read(file, "project.json")));

    /// <summary>The document without the ids that are new after every opening: those of monitors and of loose reporters.</summary>
    public static string Comparable(JObject document)
    {
        // Works on a copy, because the ids are removed in place and the caller may still need its
        // document.
        document = (JObject)document.DeepClone();
        foreach (var monitor in document["monitors"]!.OfType<JObject>()) monitor.Remove("id");
        foreach (var target in document["targets"]!)
        {
            var blocks = new JObject();
            // Loose reporters are stored as arrays. Each gets the number of blocks copied before
            // it as its key, so the third entry becomes "loose 2"; content and position are still
            // compared.
            foreach (var (id, block) in (JObject)target["blocks"]!) blocks[block is JArray ? $"loose {blocks.Count}" : id] = block;
            target["blocks"] = blocks;
        }
        return document.ToString();
    }
}
