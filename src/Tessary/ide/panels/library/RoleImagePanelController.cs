using System.Numerics;
using Engine;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Holds the catalogue of one opening of the library, and fills the grid with what a tag or a search leaves of it.</summary>
internal sealed class RoleImagePanelController(Context context, RoleType panelType, CollectionView targetView)
    : ICollectionViewDataSource, IDisposable
{
    private readonly List<int> selectIndexes = [];
    private readonly LibraryNames _names = new(panelType);
    private readonly WebRequestHelper webRequestHelper = new(IDEProxy.AssetHost, context.storage.localHelper);
    private RoleInfos roleInfos;
    private CollectionView targetView = targetView;
    private CancellationTokenSource _listening = new();

    /// <summary>Gets the chosen material and its first picture, which may not have arrived.</summary>
    public Action<RoleInfo, (string? fileName, TextureAsset? picture)>? ClickItemCallback { get; set; }

    /// <summary>Called after each filtering, with whether a search has left nothing.</summary>
    public Action<bool>? Filtered { get; set; }

    public Context Context => context;

    /// <summary>The tag; empty during a search.</summary>
    public string SelectType { get; private set; } = "";

    /// <summary>Empty while a tag is chosen.</summary>
    public string SearchKey { get; private set; } = "";

    private static UiDocument? ItemTemplate => UiAssetLink.DocumentOfRoleImagePanelItem;

    /// <summary>A name or tag of the catalogue in the language of the scene.</summary>
    public string Translate(string name) => context.Text(_names[name]);

    public async Task LoadRoleConfig() => SetRoleInfo(await context.dataManager.Materials.GetMaterialsByType(panelType));

    public void SetRoleInfo(RoleInfos infos)
    {
        roleInfos = infos;
        ForceRebuildIndexes();
    }

    public void setTargetView(CollectionView view) => targetView = view;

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

    public void DidSelectCell(RoleItemView cell, RoleInfo record)
    {
        // Without its picture nothing is added; the next try may find it there.
        cell.LoadDefaultAsset();
        cell.beSelected = cell.HasPicture && panelType != RoleType.Sounds;
        if (cell.beSelected && panelType == RoleType.Sprites) StoreAssetsToBuildIn(cell.GetAllAsset());
        ClickItemCallback?.Invoke(record, cell.GetDefualtAsset());
    }

    public Task<TextureAsset?> RequestImageFile(string name, CancellationToken token) => webRequestHelper.RequestImage(name, token);

    public Task<AudioClip?> RequestSoundFile(string name, CancellationToken token) => webRequestHelper.RequestSound(name, token);

    /// <summary>Ends the sound that is played whole, and returns what ends the next one.</summary>
    public CancellationToken EndListening() => RoleItemView.Renew(ref _listening);

    public byte[]? GetOriginDataCache(string? name) => webRequestHelper.GetFromCache(name);

    public VisualElement MakeCell(CollectionView view)
    {
        var cell = PanelParts.Instantiate<RoleItemView>(ItemTemplate);
        cell.controller = this;
        cell.JoinSpeaker();
        return cell;
    }

    public void BindCell(CollectionView view, VisualElement cell, int index) =>
        ((RoleItemView)cell).BindData(roleInfos.Infos(selectIndexes[index]));

    public void UnbindCell(CollectionView view, VisualElement cell, int index) => ((RoleItemView)cell).UnbindData();

    public Vector2 CellSize(CollectionView view) => new(160, 160);

    public Vector2 CellPadding(CollectionView view) => new(20, 20);

    public int NumbersOfCell(CollectionView view) => selectIndexes.Count;

    public void Dispose()
    {
        (ClickItemCallback, Filtered) = (null, null);
        EndListening();
        webRequestHelper.Dispose();
    }

    /// <summary>The sprite that is read next finds these pictures in storage, and does not fetch them again.</summary>
    private void StoreAssetsToBuildIn(IEnumerable<(string fileName, TextureAsset? picture)> assets)
    {
        foreach (var (fileName, picture) in assets)
        {
            if (picture?.texture is null) continue;
            var type = picture.isSvg ? AssetType.ImageVector : AssetType.ImageBitmap;
            context.storage.builtinHelper._store(type, type.runtimeFormat, GetOriginDataCache(fileName), fileName, picture);
        }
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
        var (english, chinese) = _names[record.Name];
        return english.Contains(SearchKey, StringComparison.OrdinalIgnoreCase)
            || chinese.Contains(SearchKey, StringComparison.OrdinalIgnoreCase);
    }
}
