using Tessary.Blockwork;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>One entry of a registry: loaded at the first reading and kept. What is missing is looked for again each time.</summary>
/// <param name="dravoName">The name in the Dravo skin, where it differs; the entry then follows each change of the skin.</param>
internal sealed class AssetSlot<T>(Func<string, T?> load, string name, string? dravoName = null) where T : class
{
    private T? _asset;
    private string _loadedName = "";

    public T? Value
    {
        get
        {
            string wanted = dravoName != null && VEStaticData.isDravo ? dravoName : name;
            bool isOther = dravoName != null && wanted != _loadedName;
            if (_asset != null && !isOther) return _asset;
            _loadedName = wanted;
            return _asset = load(wanted);
        }
        set
        {
            _asset = value;
            _loadedName = ""; // an entry with two names loads its own again
        }
    }
}

internal static class AssetSlot
{
    public static AssetSlot<UiDocument> Document(string name, string? dravoName = null) =>
        new(AssetLoad.LoadDocument, name, dravoName);

    public static AssetSlot<StyleSheet> Sheet(string name, string? dravoName = null) =>
        new(AssetLoad.LoadStyleSheet, name, dravoName);
}
