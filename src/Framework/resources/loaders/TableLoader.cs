/*
 * Loads a table as a TextAsset through the steps of TextAssetLoader and passes its name and bytes
 * to the program-wide loadTableData hook, which must be set before a table arrives.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads a configuration table and hands its bytes to the host module.</summary>
public sealed class TableLoader : TextAssetLoader
{
    public static Action<string, byte[]> loadTableData { get => Shared.Hook; set => Shared.Hook = value; }

    private static State Shared => ProgramState.Of<State>();

    private protected override string AssetPath => $"table/{url}.bytes";

    private protected override string ParseFailure => "[TableLoader]Parse Error: " + url;

    public static TableLoader StartLoad(string tableName, Action<bool>? callback = null, bool asyncMode = true) =>
        CreateLoader<TableLoader>(tableName, OutcomeTo(callback), async: asyncMode);

    public static TableLoader[] StartBatchLoad(IEnumerable<string> tableNames, bool asyncMode = true) =>
        [.. tableNames.Select(name => StartLoad(name, null, asyncMode))];

    /// <summary>
    /// Finish takes null for a failure, so the asset's loader serves as the result; the table's
    /// data is with the hook.
    /// </summary>
    private protected override object Parse(TextAsset asset, AssetLoader loader)
    {
        loadTableData(url, asset.bytes);
        return loader;
    }

    private sealed class State
    {
        /// <summary>
        /// Until a hook is set, TryParse catches this exception and the load fails with
        /// ParseFailure.
        /// </summary>
        public Action<string, byte[]> Hook { get; set; } = (_, _) => throw new NotImplementedException("TableLoader.loadTableData");
    }
}
