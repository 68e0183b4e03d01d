using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>
/// Shares pages and pictures through a messaging app. A desktop has none: without a <see cref="NativeApp"/> it is not installed and
/// nothing is shared.
/// </summary>
public static class WeChatController
{
    /// <summary>A host that can reach the messaging app sets this before <see cref="Init"/>.</summary>
    public static IMainActivity? NativeApp { get => Shared.NativeApp; set => Shared.NativeApp = value; }

    private static IWeChatControllerImpl? wechatController { get => Shared.Controller; set => Shared.Controller = value; }

    private static State Shared => ProgramState.Of<State>();

    public static void Init(string appId, string universalLinks)
    {
        wechatController = NativeApp is { } app ? new WeChatController_Android(app) : null;
        wechatController?.Init(appId, universalLinks);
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
        public IMainActivity? NativeApp { get; set; }

        public IWeChatControllerImpl? Controller { get; set; }
    }
}
