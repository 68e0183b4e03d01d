using Engine;

namespace Tessary.Framework;

// A phone installs a new app from a downloaded package. A desktop doesn't: its user is sent to the download page.
public partial class StartupCommand
{
    /// <summary>Downloads a package into the user's folder as "new.apk", and asks again until that has worked.</summary>
    public async KxTask DownloadApk(UIBootstrap view, string url)
    {
        string path = ResourceModule.PersistentDataPath + "new.apk";
        while (true)
        {
            try
            {
                HttpTransfer request = WebRequests.Get(url, timeout: 0);
                await request.AsTask(ShowProgress);
                ResourceModule.WriteAllBytes(path, request.Body);
                InstallApp(path);
                return;
            }
            catch (Exception failure) when (IsOfSiteOrDisk(failure))
            {
                string title = FrameworkTexts.PackageError.Text(failure is WebRequestException ? 1 : 2);
                await UIModule.MsgBox(title, FrameworkTexts.PackageFailed.Text());
            }
        }

        void ShowProgress(HttpTransfer request)
        {
            view.SetText(FrameworkTexts.DownloadingPackage.Text((int)(request.Progress * 100)));
            view.SetProgress(request.Progress);
        }
    }

    /// <summary>Always false: nothing that was downloaded is handed to the system to be run.</summary>
    public bool InstallApp(string apkPath)
    {
        EngineLog.Info(apkPath);
        EngineLog.Info($"sdkLevel {GetSDKInt()}");
        return InstallAppAbove24(apkPath);
    }

    /// <inheritdoc cref="InstallApp"/>
    public bool InstallAppAbove24(string apkPath) => false;

    /// <summary>0: this is no phone.</summary>
    public int GetSDKInt() => 0;
}
