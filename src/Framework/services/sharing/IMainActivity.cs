namespace Tessary.Framework;

/// <summary>The sharing calls of a native host. "scene" is the messaging app's code for where to share; pictures are PNG files.</summary>
public interface IMainActivity
{
    void InitWeChat(string packageName, string appId);

    bool IsWeChatInstalled();

    void ShareWebpageToWX(int scene, string url, string title, string description, byte[]? thumbData);

    void ShareTextToWX(int scene, string text);

    void ShareImageToWX(int scene, byte[]? imageData, byte[]? thumbData);

    void ShareMusicToWX(int scene, string musicUrl, string title, string description);

    void ShareVideoToWX(int scene, string videoUrl, string title, string description);

    void ShareMinniProgramToWX(
        int scene, string lowVersionUrl, string miniProgramAPPID, string path, string title, string description, byte[]? coverImgData);
}
