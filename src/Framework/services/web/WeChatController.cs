using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The sharing of a messaging app. Pictures are PNG files.</summary>
public interface IWeChatControllerImpl
{
    void Init(string appId, string universalLinks);

    bool IsWechatInstalled();

    void ShareWebpageToWX(int scene, string url, string title, string description, byte[]? thumbData);

    void ShareImageToWX(int scene, byte[]? imageData, byte[]? thumbData);
}

/// <summary>
/// Shares pages and pictures. A desktop has no such app: unless the host brings one, it is not installed and nothing is shared.
/// </summary>
public static class WeChatController
{
    private static IWeChatControllerImpl? wechatController => ProgramState.Of<State>().App;

    public static void Init(string appId, string universalLinks, IWeChatControllerImpl? app = null)
    {
        ProgramState.Of<State>().App = app;
        app?.Init(appId, universalLinks);
    }

    public static bool IsWechatInstalled() => wechatController?.IsWechatInstalled() ?? false;

    public static void ShareWebpageToWX(int scene, string url, string title, string description, Texture? thumbImage) =>
        ShareWebpageToWX(scene, url, title, description, ImageToBytes(thumbImage));

    public static void ShareWebpageToWX(int scene, string url, string title, string description, byte[]? thumbData) =>
        wechatController?.ShareWebpageToWX(scene, url, title, description, thumbData);

    public static void ShareImageToWX(int scene, Texture? image) => ShareImageToWX(scene, ImageToBytes(image));

    public static void ShareImageToWX(int scene, byte[]? imageData) => wechatController?.ShareImageToWX(scene, imageData, null);

    public static byte[]? ImageToBytes(Texture? texture) => texture is null ? null : ImageCodec.EncodePng(texture);

    private sealed class State
    {
        public IWeChatControllerImpl? App { get; set; }
    }
}
