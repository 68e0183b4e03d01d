using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Carries the app from an empty window to the point where the host module takes over.</summary>
public partial class StartupCommand : MornakCommand
{
    /// <summary>Only named in the log.</summary>
    public const bool RemoveCourse = true;

    /// <summary>The preference that holds the version code of the app that ran last.</summary>
    public const string AppCode = "AppCode";

    public const string EntryClass = "Scripts.Hotfix.Entry";

    private bool _hasModuleRun;

    /// <summary>Deletes what an older app has downloaded.</summary>
    public static void CleanOldVersion()
    {
        Version version = AppDefines.AppVersion;
        int code = version.Major * 10000 + version.Minor * 1000 + version.Build;
        if (UtilityHelper.HasKey(AppCode))
        {
            int oldCode = UtilityHelper.GetInt(AppCode);
            EngineLog.Info($"CleanOldVersion oldCode={oldCode}，targetVersionCode={code},RemoveCourse={RemoveCourse}");
            if (oldCode >= code) return;
        }

        // Noted last, so that a deletion that fails is repeated at the next start.
        if (DownloadedBundles.Discard()) UtilityHelper.SetInt(AppCode, code);
        EngineLog.Info($"CleanOldVersion clean path={DownloadedBundles.Folder},RemoveCourse={RemoveCourse}");
    }

    public static async KxTask InitLogManagerAsync()
    {
        TextAsset asset = await AssetLoader.LoadTextAsync("json/log.json") ?? throw new InvalidDataException("error read log.json");
        if (asset.text.Length == 0) throw new InvalidDataException("error read log.json 2");
        LogManager.Initialize(asset.text, AppEnvironment.Current.UserFolder);
    }

    public override void Execute(INotification notification) => ExecuteAsync().Coroutine();

    /// <summary>When the start fails, the user may try again; otherwise the app ends.</summary>
    public async KxTask ExecuteAsync()
    {
        EngineLog.Info("DeviceDetailInfo: " + DeviceInfo.DetailInfo);
        do
        {
            try
            {
                if (!await TryStart()) Quit();
                return;
            }
            catch (Exception failure)
            {
                EngineLog.Error(failure, "The app could not start");
            }
        }
        while (await OfferRetry());

        Quit(hasFailed: true);
    }

    /// <summary>Makes the packaged manifest the current one, or the downloaded one unless that is older or damaged.</summary>
    public void PreLoadManifest()
    {
        string path = ResourceModule.ManifestPathRelative;
        if (!ResourceModule.IsInAppAssetsExists(path)) EngineLog.Error("[Not Found] InAppAssetsPath Url Resource: " + path);
        var packaged = ABLoader.Manifest = new ResourceManifest(ResourceModule.LoadSyncFromInAppAssets(path));

        DownloadedBundles.FinishSwitch();
        if (!ResourceModule.TryGetDocumentResourceUrl(path, withFileProtocol: false, out string file))
        {
            EngineLog.Info("Skip Clean Old Version Files");
            return;
        }

        ResourceManifest? downloaded = DownloadedBundles.ReadManifest(file);
        if (downloaded?.version >= packaged.version)
        {
            ABLoader.Manifest = downloaded;
            return;
        }

        EngineLog.Warning($"Asset Local.{packaged.version} > Doc.{downloaded?.version},  Clean {DownloadedBundles.Folder}");
        DownloadedBundles.Discard();
    }

    /// <summary>What the product does between the update and the host module.</summary>
    public virtual KxTask OnStartAsync() => throw new NotImplementedException("StartupCommand.OnStartAsync()");

    private static void Quit(bool hasFailed = false)
    {
        AppEnvironment.Current.HasFailed = hasFailed;
        Log.Info("Application.Quit");
        AppEnvironment.Current.Loop.Quit();
    }

    /// <summary>The host module runs, but can't show its first view.</summary>
    private async KxTask GiveUp()
    {
        await OfferRetry();
        Quit(hasFailed: true);
    }

    /// <returns>False when the app is to end.</returns>
    private async KxTask<bool> TryStart()
    {
        CleanOldVersion();
        PreLoadManifest();
        UIBootstrap bootstrap = await AppModule.ShowBootstrap();
        ResourceModule.ResourcePathPriorityType = ResourcePathPriorityType.PersistentDataPathPriority;
        await InitLogManagerAsync();

        long versionBefore = ResourceModule.AssetVersion;
        if (AppDefines.EnableUpdate && !await CheckUpdateAsync(bootstrap)) return false;
        if (ResourceModule.AssetVersion != versionBefore)
        {
            // What is loaded by now is of the version before.
            UIModule.DisposeAll();
            bootstrap = await AppModule.ShowBootstrap();
        }

        bootstrap.SetText(FrameworkTexts.Starting.Text());
        bootstrap.SetProgress(0.5f);
        await OnStartAsync();
        bootstrap.SetProgress(0.75f);
        HostModuleFiles module = await HostModuleFiles.LoadTrustedAsync();
        bootstrap.SetProgress(0.95f);

        _hasModuleRun = true;
        HotfixManager.Instance.Initialize(EntryClass, module.Code, module.Symbols, module.Libraries);
        await new WaitForUpdate().AsTask();
        (await Facade.RetrieveViewAsync(HintsMediator.ViewName)).RegisterMediators();
        AppModule.StartFailed = () => GiveUp().Coroutine();
        HotfixManager.Instance.Startup();
        bootstrap.SetProgress(1);
        return true;
    }

    /// <summary>Falls back on the package, so that a damaged download fails one start and not all.</summary>
    private async KxTask<bool> OfferRetry()
    {
        try
        {
            UIModule.DisposeAll();
            DownloadedBundles.Discard();
            PreLoadManifest();
            (await AppModule.ShowBootstrap()).SetText(FrameworkTexts.StartFailed.Text());
            // A module that has run has left its traces, and can't be started a second time.
            var (prompt, type) = _hasModuleRun
                ? (FrameworkTexts.StartAgain, MsgBoxType.OkOnly)
                : (FrameworkTexts.RetryStart, MsgBoxType.OkCancel);
            return await UIModule.MsgBox(FrameworkTexts.StartFailed.Text(), prompt.Text(), type) == MsgBoxResult.Ok && !_hasModuleRun;
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, "The app's package is damaged");
            return false;
        }
    }
}
