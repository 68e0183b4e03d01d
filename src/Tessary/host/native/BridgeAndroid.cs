using Engine;
using Tessary.Core;

namespace Tessary.Platforms;

/// <summary>The bridge to a native host, which offers a picker for pictures. Derive from it to offer more.</summary>
public class BridgeAndroid(INativeHost ideBridgeClass) : BridgeBase
{
    /// <summary>Fitting the pictures into the size is the host's job. One that can't be decoded is left out.</summary>
    public override async Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight)
    {
        var callback = new CallbackObject();
        ideBridgeClass.openPhotoBrowser(maxWidth, maxHeight, callback);
        if (await callback.AsAwaitable() is not (true, IPickedPhotos photos)) return null;

        using var release = photos as IDisposable;
        var pictures = new List<(Texture, string)>();
        try
        {
            for (int i = 0, count = photos.getPhotoNum(); i < count; i++)
                if (Decode(photos.getPhotoAt(i)) is { } picture) pictures.Add(picture);
        }
        catch (Exception e) // whatever the host's code throws
        {
            EngineLog.Warning($"CallbackGetImage: {e.Message}");
        }
        return pictures;
    }

    private static (Texture, string)? Decode(byte[] file)
    {
        if (!ImageCodec.TryDecode(file, out var texture, out string? problem))
        {
            EngineLog.Warning($"CallbackGetImage: {problem}");
            return null;
        }
        string md5 = MD5.Get(file);
        texture.Name = md5.Substring(8, 16);
        return (texture, md5);
    }
}
