/*
 * Holds each message in English and Chinese, and leaves the choice between them to the moment of
 * use: Text asks the installed AppEnvironment for its language and fills the placeholders with the
 * arguments. Where no environment is installed yet, the default value of the language type
 * decides, so a message can be worded even then. The result is a plain string, so a text that was
 * fetched earlier doesn't follow a later change of language.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Everything that the framework itself says to the user.</summary>
public static class FrameworkTexts
{
    public static readonly Phrase Done = new("Done", "完成");
    public static readonly Phrase Ok = new("OK", "确定");
    public static readonly Phrase Cancel = new("Cancel", "取消");
    public static readonly Phrase ExitApp = new("Quit", "退出");
    public static readonly Phrase ExitAppMsg = new("Are you sure you want to quit?", "确定要退出吗？");

    public static readonly Phrase Loading = new("Loading...", "加载中...");
    public static readonly Phrase LoadingScene = new("Loading the scene...", "加载场景...");
    public static readonly Phrase Updating = new("Updating...", "更新中...");
    public static readonly Phrase Starting = new("Starting...", "启动中...");
    public static readonly Phrase StartFailed = new("The app could not start", "启动失败");
    /// <summary>
    /// Speaks of the buttons by their labels, so it has to change together with Ok and Cancel, in
    /// both languages.
    /// </summary>
    public static readonly Phrase RetryStart = new("Press OK to try again, or Cancel to quit.", "点击确定重试，点击取消退出。");
    public static readonly Phrase StartAgain = new("Please start it again.", "请重新启动应用。");

    public static readonly Phrase NetworkError = new("Network error", "网络错误");
    public static readonly Phrase CheckNetwork = new("Please check the network and try again.", "请检查网络正常后重试");

    public static readonly Phrase CheckingUpdate = new("Looking for updates", "检查更新");
    public static readonly Phrase CheckUpdateFailed =
        new("Could not look for updates. Please check the network and try again.", "检查更新失败,请检查网络后重试.");
    public static readonly Phrase UpdateNotice = new("Update", "更新提醒");
    public static readonly Phrase NewApp = new("There is a new version. Please go and download it.", "有新的更新可用，您需要前往下载。");
    public static readonly Phrase DownloadingList = new("Downloading the list of updates", "下载更新列表");
    /// <summary>
    /// No unit follows {0}, so the argument has to bring its own, as in "12 MB".
    /// </summary>
    public static readonly Phrase UpdateSize =
        new("The update needs to download {0}. It is best to use Wi-Fi.", "需要下载 {0}的更新资源，建议使用WIFI网络下载。");
    /// <summary>
    /// Takes the part that is done before the whole: "3 MB" and "12 MB" give "(3 MB/12 MB)".
    /// </summary>
    public static readonly Phrase DownloadingUpdate = new("Downloading the update ({0}/{1})...", "正在下载更新({0}/{1})...");
    public static readonly Phrase UpdateFailed = new("The update failed. Please check the network and try again.", "更新失败,请检查网络后重试.");

    /// <summary>
    /// The percent sign is part of the text, so the argument is the bare number: 40 gives "40%".
    /// </summary>
    public static readonly Phrase DownloadingPackage = new("Downloading the installation package {0}%", "正在下载安装包{0}%");
    public static readonly Phrase PackageError = new("Update error {0}", "更新出错{0}");
    public static readonly Phrase PackageFailed =
        new("The installation package could not be downloaded. Please try again.", "下载安装包过程失败,请重试");

    /// <summary>The phrase in the app's language.</summary>
    public static string Text(this Phrase phrase, params ReadOnlySpan<object?> arguments) =>
        phrase.In(AppEnvironment.Existing?.Language ?? default, arguments);
}
