/*
 * Brings the bundles up to date and tells the caller whether the app goes on. CheckUpdateAsync
 * asks a mirror for its version record, sends the user to a web page when the app itself is too
 * old, and otherwise leaves newer assets to UpdateAssets, which compares manifests, stages the
 * changed bundles and switches to them. The requests run inside Insist, which turns a failure into
 * a question to the user. Its null, for a user who gave up, becomes true, so the app goes on with
 * what it has.
 */
using Engine;
using Newtonsoft.Json;
using Tessary.Core;

namespace Tessary.Framework;

public partial class StartupCommand
{
    /// <summary>Seconds, for each request of the update.</summary>
    public const int UpdateCheckTimeout = 300;

    /// <summary>An address that no cache has an answer for.</summary>
    public static string WrapCdnURL(string url) => $"{url}?_={DateTime.Now.Ticks}";

    public static void SetDownloadProgress(UIBootstrap view, long downloadedBytes, long totalSize)
    {
        view.SetText(FrameworkTexts.DownloadingUpdate.Text(Utils.HumanReadableSize(downloadedBytes), Utils.HumanReadableSize(totalSize)));
        // The download fills the bar from 0.05 to 0.9: half of the bytes gives 0.5 * 0.85 + 0.05 =
        // 0.475. The divisor is at least 1, so a total of zero does no harm.
        view.SetProgress((float)downloadedBytes / Math.Max(totalSize, 1) * 0.85f + 0.05f);
    }

    /// <summary>Fetches the bundles that have changed. When that fails and the user gives up, the app goes on with those it has.</summary>
    /// <returns>False when the app is to end.</returns>
    public async KxTask<bool> CheckUpdateAsync(UIBootstrap view)
    {
        view.SetText(FrameworkTexts.CheckingUpdate.Text());
        view.SetProgress(0);
        if (await GetUpdateSiteAsync() is not { } sites) return true;
        if (await Insist(() => AskSite(sites), FrameworkTexts.NetworkError, FrameworkTexts.CheckUpdateFailed) is not { } site) return true;

        Log.Info("Version = {0}, Server = {1}, updateURL={2}", AppDefines.AppVersion, site.AppVersion, site.Folder);
        if (site.AppVersion > AppDefines.AppVersion)
        {
            await UIModule.MsgBox(FrameworkTexts.UpdateNotice.Text(), FrameworkTexts.NewApp.Text());
            AppEnvironment.Current.ShowWebPage(site.Info.appUrl);
            return false;
        }

        long local = ResourceModule.AssetVersion, server = site.Info.assetVersion;
        Log.Info("Asset Version = {0}, Server = {1}, {2}", local, server, server > local ? "Need Update" : "Skip Update");
        // An equal or older server version ends here with true, before any manifest is fetched.
        return server <= local || await UpdateAssets(view, site.Folder);
    }

    /// <summary>The mirrors that the package and the settings name; null when there are none.</summary>
    public async KxTask<string[]?> GetUpdateSiteAsync()
    {
        TextAsset asset = await AssetLoader.LoadTextAsync("json/update.json") ?? throw new InvalidDataException("error read update.json");
        // A file that holds just a JSON null counts as an empty list. A mirror named in both
        // places is listed twice, and so is drawn twice as often by AskSite.
        string[] sites = [.. Utils.FromJson<string[]>(asset.text) ?? [], .. AppEnvironment.Current.Services.UpdateSites];
        return sites.Length > 0 ? sites : null;
    }

    /// <summary>The site's folder for this version and platform.</summary>
    public string GetAssetUpdateURL(string site) =>
        $"{(site.EndsWith('/') ? site : site + "/")}{AppDefines.AppVersion.ToString(3)}/{ResourceModule.PlatformName}/";

    /// <summary>Repeats an attempt as long as the user wants; null when the user gives up.</summary>
    private static async KxTask<T?> Insist<T>(Func<KxTask<T>> attempt, Phrase title, Phrase prompt) where T : class
    {
        do
        {
            try
            {
                // Awaited here, not just returned, so that a failure arises inside the try block.
                // One that IsOfSiteOrDisk doesn't know passes through to the caller without a
                // question.
                return await attempt();
            }
            catch (Exception failure) when (IsOfSiteOrDisk(failure))
            {
                Log.Error(failure.Message);
            }
        }
        while (await UIModule.MsgBox(title.Text(), prompt.Text(), MsgBoxType.OkCancel, "networkError") != MsgBoxResult.Cancel);
        return null;
    }

    private static KxTask<T?> InsistOnUpdate<T>(Func<KxTask<T>> attempt) where T : class =>
        Insist(attempt, FrameworkTexts.UpdateNotice, FrameworkTexts.UpdateFailed);

    /// <summary>
    /// Decides what the user may try again: failed requests, unreadable answers and trouble with
    /// files.
    /// </summary>
    private static bool IsOfSiteOrDisk(Exception failure) => failure
        is WebRequestException or JsonException or BytesReadException or InvalidDataException or IOException or UnauthorizedAccessException;

    private static async KxTask<HttpTransfer> Get(string url, Action<HttpTransfer>? progress = null)
    {
        HttpTransfer request = WebRequests.Get(WrapCdnURL(url), UpdateCheckTimeout);
        try
        {
            await request.AsTask(progress);
            return request;
        }
        catch (WebRequestException failure)
        {
            // Adds the status to the message that Insist logs. The type stays the same, so the
            // failure still counts as one to try again.
            throw new WebRequestException($"{failure.Message}, {request.Status}");
        }
    }

    /// <summary>
    /// False comes from one case alone: the user declines the size of the download. Giving up after
    /// a failure returns true.
    /// </summary>
    private static async KxTask<bool> UpdateAssets(UIBootstrap view, string folder)
    {
        view.SetText(FrameworkTexts.DownloadingList.Text());
        view.SetProgress(0.05f);
        if (await InsistOnUpdate(() => GetManifest(folder + ResourceModule.PlatformName)) is not { } offer) return true;

        // Without a manifest in use, the offer is compared with an empty one.
        ResourceManifestFile[] files = ResourceManifest.GetDiffFiles(ABLoader.Manifest ?? new(), offer.Manifest);
        Log.Write(files.Length == 0 ? LogLevel.Warn : LogLevel.Info, "{0} files need to be updated.", files.Length);
        if (files.Length == 0) return true;
        long totalSize = files.Sum(file => (long)file.size), downloadedBytes = 0;
        if (!AppEnvironment.Current.IsOnLocalNetwork() && !await UserAccepts(totalSize)) return false;

        // Clears what an abandoned update left, so that the later switch moves in nothing but
        // bundles of this offer.
        DownloadedBundles.BeginUpdate();
        foreach (ResourceManifestFile file in files)
        {
            // Giving up here leaves bundles staged but no manifest, so they don't count and the
            // next BeginUpdate deletes them.
            if (await InsistOnUpdate(() => Download(folder + file.name, file, ShowProgress)) is null) return true;
            SetDownloadProgress(view, downloadedBytes += file.size, totalSize);
        }

        // The manifest is written after all bundles are staged, since its presence is what makes
        // the update count. The one in memory is replaced last, when the files are in place.
        DownloadedBundles.Commit(offer.Bytes);
        DownloadedBundles.FinishSwitch();
        ABLoader.Manifest = offer.Manifest;
        return true;

        // After files of 300 and 200 bytes, 50 bytes into the third show as 550. A failed attempt
        // adds nothing to downloadedBytes, so a new one starts again from 500.
        void ShowProgress(HttpTransfer request) => SetDownloadProgress(view, downloadedBytes + request.DownloadedBytes, totalSize);
    }

    private static async KxTask<bool> UserAccepts(long totalSize)
    {
        string prompt = FrameworkTexts.UpdateSize.Text(Utils.HumanReadableSize(totalSize));
        return await UIModule.MsgBox(FrameworkTexts.UpdateNotice.Text(), prompt, MsgBoxType.OkCancel) != MsgBoxResult.Cancel;
    }

    private static async KxTask<Offer> GetManifest(string url)
    {
        Log.Info("Download " + url);
        byte[] bytes = (await Get(url)).Body;
        var manifest = new ResourceManifest(bytes);
        // The names become paths when bundles are staged, so one bad name rejects the whole
        // manifest before any bundle is fetched. The raw bytes are kept because Commit writes them
        // to disk.
        return Array.Find(manifest.bundles, bundle => !bundle.HasSafeName) is { } unsafeBundle
            ? throw new InvalidDataException($"The manifest names a bundle outside its folder: {unsafeBundle.name}")
            : new Offer(manifest, bytes);
    }

    private static async KxTask<ResourceManifestFile> Download(string url, ResourceManifestFile file, Action<HttpTransfer> progress)
    {
        byte[] bytes = (await Get(url, progress)).Body;
        // Comes before Stage, so that bytes which fail the check are not written.
        WaitDownload.Verify(bytes, file.hash, url);
        DownloadedBundles.Stage(file, bytes);
        Log.Info("Downloaded: " + url);
        // The caller needs just something that isn't null, as null means that the user gave up.
        return file;
    }

    private async KxTask<Site> AskSite(string[] sites)
    {
        // Drawn anew at each attempt, so trying again may reach another mirror.
        string site = sites[Random.Shared.Next(sites.Length)];
        string folder = GetAssetUpdateURL(AppDefines.IsTesting ? site.Replace("update", "testing") : site);
        Log.Info("Check " + folder + "version.json");
        var info = ServerVersionInfo.Create((await Get(folder + "version.json")).Text);
        // A version needs at least two numbers: "1.2" is read, "1" is refused and can be tried
        // again like a failed request.
        return Version.TryParse(info.appVersion, out Version? version)
            ? new Site(folder, info, version)
            : throw new InvalidDataException($"'{info.appVersion}' is no version.");
    }

    /// <summary>
    /// Folder ends in a slash, so file names are appended to it directly.
    /// </summary>
    private sealed record Site(string Folder, ServerVersionInfo Info, Version AppVersion);

    private sealed record Offer(ResourceManifest Manifest, byte[] Bytes);
}
