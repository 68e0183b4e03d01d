/*
 * Builds a project file in memory once, then measures loading it, alone and followed by saving.
 * MakeFile writes the format itself: a JSON document of targets, and pictures named by their
 * digest, which Pack zips together. Each run makes a new Scene with a context of its own. Loading
 * and saving are asynchronous, so Scene.Await steps the main context until they are done. What
 * saving costs is the difference between the two results.
 */
using System.IO.Compression;
using System.Text;
using BenchmarkDotNet.Attributes;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Core;
using Tessary.Scenes;

namespace Bench;

/// <summary>
/// A project file of 10 MB with 200 costumes and 10,000 blocks opens in under 2 s and is saved in under 1 s.
/// </summary>
[ShortRunJob]
public class ProjectBenchmark
{
    /// <summary>
    /// The stage is one of the 20, so this makes 200 costumes and 10,000 blocks in all.
    /// </summary>
    private const int Sprites = 20, CostumesEach = 10, BlocksEach = 500;

    private byte[] _file = [];

    [GlobalSetup]
    public void MakeFile()
    {
        var assets = new List<(string Name, byte[] Content)>();
        var targets = new JArray();
        for (int i = 0; i < Sprites; i++)
        {
            var costumes = new JArray();
            for (int j = 0; j < CostumesEach; j++)
            {
                // The seeds run from 0 to 199, one for each costume, so that the pictures differ
                // and each becomes an asset of its own.
                byte[] picture = Drawing(i * CostumesEach + j);
                string digest = MD5.Get(picture);
                assets.Add((digest + ".png", picture));
                costumes.Add(
                    new JObject { ["assetId"] = digest, ["name"] = $"costume{j}", ["bitmapResolution"] = 2, ["dataFormat"] = "png" });
            }
            var blocks = new JObject();
            for (int j = 0; j < BlocksEach; j++)
            {
                // Ten blocks make a stack: b0 is its top and has no parent, b9 has no next, and
                // b10 starts another stack.
                blocks[$"b{j}"] = new JObject
                {
                    ["opcode"] = "motion_movesteps",
                    ["next"] = j % 10 == 9 ? null : $"b{j + 1}",
                    ["parent"] = j % 10 == 0 ? null : $"b{j - 1}",
                    ["inputs"] = new JObject { ["STEPS"] = new JArray(1, new JArray(4, "10")) },
                    ["topLevel"] = j % 10 == 0,
                };
            }
            targets.Add(new JObject { ["isStage"] = i == 0, ["name"] = $"Sprite{i}", ["costumes"] = costumes, ["blocks"] = blocks });
        }
        _file = Pack(new JObject { ["targets"] = targets }, assets);
        Console.WriteLine($"The project file has {_file.Length >> 10} KB.");
    }

    [Benchmark]
    public int Open()
    {
        using var scene = new Scene();
        return scene.Open(_file);
    }

    [Benchmark]
    public int OpenAndSave()
    {
        using var scene = new Scene();
        scene.Open(_file);
        return scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null)).Length;
    }

    /// <summary>A picture of 960 x 720 that takes about 50 KB.</summary>
    private static byte[] Drawing(int seed)
    {
        var random = new Random(seed);
        using var target = new RenderTarget(960, 720);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 60; i++)
        {
            // The alpha byte is forced to 255, so the circles are opaque.
            paint.Color = new SKColor((uint)random.Next() | 0xFF000000);
            target.Canvas.DrawCircle(random.Next(960), random.Next(720), random.Next(120), paint);
        }
        return ImageCodec.EncodePng(target.ReadTexture());
    }

    private static byte[] Pack(JObject document, List<(string Name, byte[] Content)> assets)
    {
        var file = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block has to end before
        // ToArray.
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in assets.Prepend(("project.json", Encoding.UTF8.GetBytes(document.ToString()))))
            {
                using var entry = zip.CreateEntry(name).Open();
                entry.Write(content);
            }
        }
        return file.ToArray();
    }

    /// <summary>A scene without a window, whose frames follow each other without a pause.</summary>
    private sealed class Scene : IDisposable
    {
        /// <summary>
        /// Made by an initialiser, and thus before the constructor's body, which already steps it
        /// to await the storage.
        /// </summary>
        private readonly MainContext _main = new(new SystemClock());

        public Scene()
        {
            Context = new Context(new SystemClock());
            Await(Context.storage.Init());
        }

        public Context Context { get; }

        public int Open(byte[] file) => Await(ProjectLoader.LoadProject(file, Context)).project.targets.Length;

        /// <summary>
        /// Keeps the calling thread at work instead of blocking it. A failed task ends the loop
        /// too, and Result then throws.
        /// </summary>
        public T Await<T>(Task<T> task)
        {
            while (!task.IsCompleted) _main.Step();
            return task.Result;
        }

        public void Dispose()
        {
            Context.storage.Dispose();
            _main.Dispose();
        }
    }
}
