using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Tessary.Blockwork;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// The store behind static properties that name a document or a style sheet. An entry has the name of its property; it is loaded on
/// first use and kept. What is missing is looked for again each time.
/// </summary>
internal static class AssetRegistry
{
    private static readonly ConcurrentDictionary<string, (object? Asset, string? LoadedName)> Entries = [];

    /// <param name="dravoName">The name in the Dravo skin, where it differs; the entry then follows each change of the skin.</param>
    public static UiDocument? Document(string name, string? dravoName = null, [CallerMemberName] string entry = "") =>
        Get(AssetLoad.LoadDocument, name, dravoName, entry);

    /// <inheritdoc cref="Document"/>
    public static StyleSheet? Sheet(string name, string? dravoName = null, [CallerMemberName] string entry = "") =>
        Get(AssetLoad.LoadStyleSheet, name, dravoName, entry);

    /// <inheritdoc cref="Document"/>
    public static T? Get<T>(Func<string, T?> load, string name, string? dravoName, string entry) where T : class
    {
        string wanted = dravoName != null && VEStaticData.isDravo ? dravoName : name;
        var (kept, loadedName) = Entries.GetValueOrDefault(entry);
        if (kept is T asset && (dravoName == null || wanted == loadedName)) return asset;

        T? loaded = load(wanted);
        Entries[entry] = (loaded, wanted);
        return loaded;
    }

    /// <summary>Replaces an entry. One that follows the skin loads its own asset again.</summary>
    public static void Keep(object? asset, [CallerMemberName] string entry = "") => Entries[entry] = (asset, null);

    public static void Clear() => Entries.Clear();
}
