/*
 * Separates WeChatController from the native host that does the sharing. The controller holds only
 * the interface, creates the implementation when a host is set, and calls Init on it at once,
 * before any sharing. The implementation keeps no state beyond the host and hands each call
 * straight on; Init passes the program's friendly name as the package name.
 */
namespace Tessary.Framework;

/// <summary>What <see cref="WeChatController"/> needs of a platform.</summary>
public interface IWeChatControllerImpl
{
    void Init(string appId, string universalLinks);

    bool IsWechatInstalled();

    /// <summary>
    /// The thumbnail is null when the caller had no texture, and goes to the host as null.
    /// </summary>
    void ShareWebpageToWX(int scene, string url, string title, string description, byte[]? thumbData);

    /// <summary>
    /// WeChatController passes null for the thumbnail here.
    /// </summary>
    void ShareImageToWX(int scene, byte[]? imageData, byte[]? thumbData);
}

/// <summary>Shares through a native host, whose exceptions reach the caller.</summary>
public sealed class WeChatController_Android(IMainActivity mainActivityClass) : IWeChatControllerImpl
{
    /// <param name="universalLinks">Not needed by this kind of host.</param>
    public void Init(string appId, string universalLinks) => mainActivityClass.InitWeChat(AppDomain.CurrentDomain.FriendlyName, appId);

    public bool IsWechatInstalled() => mainActivityClass.IsWeChatInstalled();

    public void ShareWebpageToWX(int scene, string url, string title, string description, byte[]? thumbData) =>
        mainActivityClass.ShareWebpageToWX(scene, url, title, description, thumbData);

    /// <summary>
    /// Not part of the interface, so only code that holds this class itself can call it, as with
    /// music, video and mini programs below.
    /// </summary>
    public void ShareTextToWX(int scene, string text) => mainActivityClass.ShareTextToWX(scene, text);

    public void ShareImageToWX(int scene, byte[]? imageData, byte[]? thumbData) =>
        mainActivityClass.ShareImageToWX(scene, imageData, thumbData);

    public void ShareMusicToWX(int scene, string musicUrl, string title, string description) =>
        mainActivityClass.ShareMusicToWX(scene, musicUrl, title, description);

    public void ShareVideoToWX(int scene, string videoUrl, string title, string description) =>
        mainActivityClass.ShareVideoToWX(scene, videoUrl, title, description);

    public void ShareMinniProgramToWX(
        int scene, string lowVersionUrl, string miniProgramAPPID, string path, string title, string description, byte[]? coverImgData) =>
        mainActivityClass.ShareMinniProgramToWX(scene, lowVersionUrl, miniProgramAPPID, path, title, description, coverImgData);
}
