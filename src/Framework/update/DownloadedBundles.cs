using Engine;

namespace Tessary.Framework;

/// <summary>
/// The bundles in the user's folder. An update gathers in a folder beside them. It counts from the moment that its manifest
/// lies there too: if the app is killed before, the old version is untouched; if after, the next start finishes the move.
/// </summary>
internal static class DownloadedBundles
{
    /// <summary>Without a slash at its end.</summary>
    public static string Folder => (ResourceModule.PersistentDataPath + ResourceModule.BundlesPathRelative).TrimEnd('/');

    private static string Staging => Folder + ".new";

    private static string Discarded => Folder + ".old";

    private static string StagedManifest => Path.Combine(Staging, ResourceModule.PlatformName);

    /// <summary>Forgets what an update that was given up has left.</summary>
    public static void BeginUpdate() => Delete(Staging);

    public static void Stage(ResourceManifestFile bundle, byte[] bytes) => SafeFile.Write(Path.Combine(Staging, bundle.name), bytes);

    /// <summary>After this the update counts, and <see cref="FinishSwitch"/> has to follow.</summary>
    public static void Commit(byte[] manifest) => SafeFile.Write(StagedManifest, manifest);

    /// <summary>Moves a committed update into place, the manifest last. Does nothing when there is none.</summary>
    public static void FinishSwitch()
    {
        if (!File.Exists(StagedManifest)) return;
        foreach (string bundle in Directory.GetFiles(Staging, "*" + ResourceModule.BundleExt, SearchOption.AllDirectories)) MoveIn(bundle);
        MoveIn(StagedManifest);
        Delete(Staging);
    }

    /// <summary>Null when it is damaged.</summary>
    public static ResourceManifest? ReadManifest(string file)
    {
        try
        {
            return new ResourceManifest(ResourceModule.ReadAllBytes(file));
        }
        catch (Exception failure) when (failure is BytesReadException or InvalidDataException or IOException)
        {
            EngineLog.Warning($"The downloaded manifest can't be read: {failure.Message}");
            return null;
        }
    }

    /// <summary>Deletes all downloads. The folder is renamed first, so that never a part of them is left in use.</summary>
    /// <returns>Whether they are gone.</returns>
    public static bool Discard()
    {
        try
        {
            if (File.Exists(StagedManifest)) File.Delete(StagedManifest);
            Delete(Staging);
            Delete(Discarded);
            if (Directory.Exists(Folder)) Directory.Move(Folder, Discarded);
            Delete(Discarded);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(failure, "The downloaded bundles can't be deleted");
            return false;
        }
    }

    private static void MoveIn(string staged)
    {
        var target = new FileInfo(Path.Combine(Folder, Path.GetRelativePath(Staging, staged)));
        target.Directory?.Create();
        File.Move(staged, target.FullName, overwrite: true);
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
