using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Makes a bundle of bytes, at once.</summary>
public sealed class ABPs
{
    public ABPs(string relativePath, byte[]? bytes, Action<Bundle?>? callback = null)
    {
        this.relativePath = relativePath;
        bundle = Bundle.Open(bytes);
        callback?.Invoke(bundle);
    }

    /// <summary>Descrambles and checks a bundle, for a host that scrambles its own. The loaders take bundles as they are.</summary>
    public static Func<byte[], string, uint, byte[]?>? FT { get => Shared.Hook; set => Shared.Hook = value; }

    public string relativePath { get; }

    /// <summary>Null when the bytes are none.</summary>
    public Bundle? bundle { get; }

    public bool isFinished => true;

    private static State Shared => ProgramState.Of<State>();

    /// <param name="unloadAllAssets">Without effect: assets belong to the loader that took them.</param>
    public void Dispose(bool unloadAllAssets) => bundle?.Dispose();

    private sealed class State
    {
        public Func<byte[], string, uint, byte[]?>? Hook { get; set; }
    }
}
