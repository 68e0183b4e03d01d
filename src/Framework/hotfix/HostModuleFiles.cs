using System.Security.Cryptography;
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>
/// The host module with its symbols and a bundle of the libraries that it needs beyond the program. It runs with all rights of the user,
/// so one that may have been downloaded is taken only with a signature (ECDSA with SHA-256) that fits the key in the settings.
/// </summary>
/// <param name="Libraries">Empty when it needs none.</param>
public sealed record HostModuleFiles(byte[] Code, byte[] Symbols, byte[] Libraries)
{
    public const string CodePath = "table/hotfix.bytes";
    public const string SymbolsPath = "table/hotfix.pdb.bytes";
    public const string LibrariesPath = "table/hotfix.libraries.bytes";
    public const string SignaturePath = "table/hotfix.sig.bytes";

    // Modules without libraries are signed as they were before there could be any.
    private byte[] Digests =>
        [.. SHA256.HashData(Code), .. SHA256.HashData(Symbols), .. Libraries.Length == 0 ? [] : SHA256.HashData(Libraries)];

    /// <summary>The current module if it is signed, else the one in the app's package.</summary>
    public static async KxTask<HostModuleFiles> LoadTrustedAsync()
    {
        string key = AppEnvironment.Current.Services.ModuleKey;
        return (key.Length > 0 ? await LoadSigned(key) : null) ?? ReadPackaged();
    }

    public byte[] Sign(ECDsa privateKey) => privateKey.SignData(Digests, HashAlgorithmName.SHA256);

    /// <param name="publicKey">In Base64.</param>
    public bool IsSigned(byte[] signature, string publicKey)
    {
        try
        {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
            return key.VerifyData(Digests, signature, HashAlgorithmName.SHA256);
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException)
        {
            EngineLog.Warning($"The key for host modules can't be used: {failure.Message}");
            return false;
        }
    }

    private static async KxTask<HostModuleFiles?> LoadSigned(string key)
    {
        if (await TryLoad(SignaturePath) is not { } signature) return null;
        if (await TryLoad(CodePath) is not { } code || await TryLoad(SymbolsPath) is not { } symbols) return null;
        var module = new HostModuleFiles(code, symbols, await TryLoad(LibrariesPath) ?? []);
        if (module.IsSigned(signature, key)) return module;
        EngineLog.Warning("The host module's signature does not fit; the packaged module runs in its place.");
        return null;
    }

    private static async KxTask<byte[]?> TryLoad(string path)
    {
        string url = path + ResourceModule.BundleExt;
        if (ABLoader.GetABPath(url) == url) return null;
        try
        {
            return (await AssetLoader.LoadTextAsync(path))?.bytes;
        }
        catch (ResourceLoaderException)
        {
            return null; // the loader has logged why
        }
    }

    // Past the loaders, which prefer what has been downloaded.
    private static HostModuleFiles ReadPackaged()
    {
        var manifest = new ResourceManifest(ResourceModule.LoadSyncFromInAppAssets(ResourceModule.ManifestPathRelative));
        return new HostModuleFiles(Read(CodePath), Read(SymbolsPath), Has(LibrariesPath) ? Read(LibrariesPath) : []);

        bool Has(string path) => manifest.GetABPath(path + ResourceModule.BundleExt) != path + ResourceModule.BundleExt;

        byte[] Read(string path)
        {
            string file = ResourceModule.BundlesPathRelative + manifest.GetABPath(path + ResourceModule.BundleExt);
            using var bundle = Bundle.Open(ResourceModule.LoadSyncFromInAppAssets(file));
            return bundle?.ReadBytes(Path.GetFileName(path)) ?? throw new InvalidDataException("Asset is NULL: " + path);
        }
    }
}
