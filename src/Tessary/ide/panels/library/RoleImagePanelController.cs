using System.Numerics;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Holds the catalogue of one opening of the library, and fills the grid with what a tag or a search leaves of it.</summary>
internal sealed class RoleImagePanelController(Context context, RoleType panelType, CollectionView targetView)
    : ICollectionViewDataSource, IDisposable
{
    private readonly List<int> selectIndexes = [];
    private RoleInfos roleInfos;

    /// <summary>Called with the cell that was chosen.</summary>
    public Action<RoleItemView>? ClickItemCallback { get; set; }

    /// <summary>Called after each filtering, with whether a search has left nothing.</summary>
    public Action<bool>? Filtered { get; set; }

    public Context Context => context;

    public LibraryNames Names { get; } = new(panelType);

    public WebRequestHelper Files { get; } = new(IDEProxy.AssetHost, context.storage.localHelper);

    /// <summary>The tag; empty during a search.</summary>
    public string SelectType { get; private set; } = "";

    /// <summary>Empty while a tag is chosen.</summary>
    public string SearchKey { get; private set; } = "";

    public async Task LoadRoleConfig() => SetRoleInfo(await context.dataManager.Materials.GetMaterialsByType(panelType));

    public void SetRoleInfo(RoleInfos infos)
    {
        roleInfos = infos;
        ForceRebuildIndexes();
    }

    public void SelectIndexesByType(string type) => Filter(type, "");

    /// <summary>Names match in either language and any case.</summary>
    public void SearchIndexesByKey(string key) => Filter("", key.Trim());

    public void ForceRebuildIndexes()
    {
        selectIndexes.Clear();
        selectIndexes.AddRange(Enumerable.Range(0, roleInfos.InfosLength).Where(index => IsShown(roleInfos.Infos(index))));
        targetView.Reload();
        Filtered?.Invoke(selectIndexes.Count == 0 && SearchKey.Length > 0);
    }

    public VisualElement MakeCell(CollectionView view) => new RoleItemView(this);

    public void BindCell(CollectionView view, VisualElement cell, int index) =>
        ((RoleItemView)cell).BindData(roleInfos.Infos(selectIndexes[index]));

    public void UnbindCell(CollectionView view, VisualElement cell, int index) => ((RoleItemView)cell).UnbindData();

    public Vector2 CellSize(CollectionView view) => new(160, 160);

    public Vector2 CellPadding(CollectionView view) => new(20, 20);

    public int NumbersOfCell(CollectionView view) => selectIndexes.Count;

    public void Dispose()
    {
        (ClickItemCallback, Filtered) = (null, null);
        Files.Dispose();
    }

    private void Filter(string tag, string key)
    {
        if ((tag, key) == (SelectType, SearchKey)) return;
        (SelectType, SearchKey) = (tag, key);
        ForceRebuildIndexes();
    }

    private bool IsShown(RoleInfo record)
    {
        if (SelectType is not ("" or DataMaterials.AllTag))
            return Enumerable.Range(0, record.TagsLength).Any(i => record.Tags(i) == SelectType);
        var (english, chinese) = Names[record.Name];
        return english.Contains(SearchKey, StringComparison.OrdinalIgnoreCase)
            || chinese.Contains(SearchKey, StringComparison.OrdinalIgnoreCase);
    }
}
