using Engine;
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Platforms;

/// <summary>Pictures from the user's disk.</summary>
public static class PlatformUtils
{
    /// <summary>Always empty: bridges get the extensions as a list.</summary>
    public static string BuildExtensionStr(IReadOnlyList<string> extensions) => "";

    /// <summary>Shrinks a picture to fit, keeping its shape; it never grows.</summary>
    /// <returns>The picture itself when it fits; else a new one in its place.</returns>
    public static Texture ScaleTextureBySize(Texture srcTexture, int destWidth, int destHeight)
    {
        if (destWidth >= srcTexture.Width && destHeight >= srcTexture.Height) return srcTexture;
        float scale = Math.Min((float)destWidth / srcTexture.Width, (float)destHeight / srcTexture.Height);
        int width = Math.Max((int)(scale * srcTexture.Width), 1), height = Math.Max((int)(scale * srcTexture.Height), 1);
        using var target = new RenderTarget(width, height);
        // The smaller steps between keep the detail of large photos from flickering.
        target.Canvas.DrawImage(srcTexture.Image, SKRect.Create(width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        srcTexture.Dispose();
        return target.ReadTexture();
    }

    /// <summary>Null when the file is no picture or can't be read; the log says why.</summary>
    public static Task<Texture?> LoadTextureFromFileByIOAsync(string filePath) => Task.Run(() => LoadTextureFromeFileByIO(filePath));

    /// <inheritdoc cref="LoadTextureFromFileByIOAsync"/>
    public static Texture? LoadTextureFromeFileByIO(string filePath)
    {
        try
        {
            if (ImageCodec.TryDecode(File.ReadAllBytes(filePath), out var texture, out string? problem)) return texture;
            EngineLog.Warning($"{filePath}: {problem}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            EngineLog.Warning($"{filePath}: {e.Message}");
        }
        return null;
    }

    /// <summary>Pictures that fit into a size, with the digests of their pixels.</summary>
    /// <exception cref="UnreadablePictureException">One of the files can't be used.</exception>
    public static async Task<IReadOnlyList<(Texture texture, string md5)>> LoadTexturesAsync(
        int maxWidth, int maxHeight, IReadOnlyList<string> pathes)
    {
        var pictures = new List<(Texture, string)>();
        foreach (string path in pathes)
        {
            Texture texture = await LoadTextureFromFileByIOAsync(path) ?? throw new UnreadablePictureException(Path.GetFileName(path));
            texture = ScaleTextureBySize(texture, maxWidth, maxHeight);
            texture.Name = Path.GetFileNameWithoutExtension(path);
            pictures.Add((texture, MD5.Get(System.Runtime.InteropServices.MemoryMarshal.AsBytes(texture.Pixels).ToArray())));
        }
        return pictures;
    }
}
