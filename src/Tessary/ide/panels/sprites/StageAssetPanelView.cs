/*
 * Keeps the sprites in the order of their tiles and shows them in a grid. AddTarget, RemoveTarget
 * and ClearList change the data and mark the tiles as stale; the next SelectBySprite rebuilds them
 * through Refresh, so a run of changes costs one rebuild. The selection is an index into _sprites,
 * which is also the index of the tile. Costume changes take another path: they are gathered in a
 * set and drawn together by a scheduled step. Tiles report presses through callbacks and hear
 * E_Shake and E_ChangeRed while they are bound.
 */
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The list of sprites: the stage first, then a tile for each sprite, then one that adds a sprite.</summary>
internal sealed partial class StageAssetPanelView : VisualElement
{
    /// <summary>
    /// The height of a tile in the ordinary skin, but in the Dravo skin the width that SetRowCount
    /// reckons with.
    /// </summary>
    private const float itemSize = 97;
    private const int rowCount = 4;

    private readonly List<Sprite> _sprites = [];
    /// <summary>
    /// Sprites whose costume has changed since the last RefreshIcons. Being in here means that a
    /// new picture is already due.
    /// </summary>
    private readonly HashSet<Sprite> _newlyDressed = [];
    private ScheduledItem? _iconRefresh;
    private bool _areTilesStale;

    public StageAssetPanelView() => this.AddStyleSheet(UiAssetLink.StyleSheetOfStageAssetPanelUss);

    public StageAssetPanelView(Context context) : this()
    {
        this.context = context;
        OrgModeInit();
    }

    private event Action<bool>? E_Shake;

    private event Action<bool>? E_ChangeRed;

    public Context context { get; set; } = null!; // for a list from a document, the UI manager sets it before anyone gets the list

    /// <summary>In the order of the tiles.</summary>
    public IReadOnlyList<Sprite> sprites => _sprites;

    /// <summary>-1 while the edited sprite has no tile.</summary>
    public int curSpriteIndex { get; private set; }

    /// <summary>1 after a sprite has come, -1 after one has gone.</summary>
    public int toLong { get; private set; }

    /// <summary>
    /// Built at first use with sizes that depend on VEStaticData.isDravo at that moment, so the
    /// skin has to be settled before.
    /// </summary>
    public VerticalGirdListView GirdView => field ??= MakeGirdView();

    public void AddTarget(RenderedTarget target)
    {
        // Targets that are not originals, or have no sprite, get no tile.
        if (target is not { isOriginal: true, Sprite: { } sprite }) return;
        _sprites.Add(sprite);
        (toLong, _areTilesStale) = (1, true);
    }

    public void RemoveTarget(RenderedTarget target)
    {
        // A sprite that is not in the list changes nothing, so toLong and the tiles stay as they
        // are.
        if (target is { isOriginal: true, Sprite: { } sprite } && _sprites.Remove(sprite)) (toLong, _areTilesStale) = (-1, true);
    }

    public void ClearList()
    {
        curFoldout?.Hide();
        // Has to come before Clear: it finishes a drag under way, and that moves an entry of
        // _sprites by its index.
        ChangeToCantDrag();
        _sprites.Clear();
        _areTilesStale = true;
    }

    /// <summary>Builds the tiles anew, selects a sprite and glides to it.</summary>
    public void Refresh(Sprite sprite)
    {
        // Read before the tiles are rebuilt, to hand the old position to the glide.
        float scrolled = GirdView.verticalScroller.value;
        SetItems();
        SelectBySpriteIndex(GetSpriteIndex(sprite));
        // A sprite without a tile has index -1, for which the list goes to its first tile.
        GirdView.ScrollByIndex(Math.Max(0, curSpriteIndex), scrolled);
        if (VEStaticData.isDravo) RefreshDrawer();
    }

    public void ChangeTargetsOrder(int from, int to)
    {
        Sprite moved = _sprites[from];
        _sprites.RemoveAt(from);
        // The new index counts after the removal: with S, A, B, C, a move from 1 to 3 first leaves
        // S, B, C and then gives S, B, C, A.
        _sprites.Insert(to, moved);
        context.targetManager.Arrange(_sprites);
    }

    public int GetSpriteIndex(Sprite sprite) => _sprites.IndexOf(sprite);

    public void SelectBySprite(Sprite sprite)
    {
        if (_areTilesStale) Refresh(sprite);
        else SelectBySpriteIndex(GetSpriteIndex(sprite));
        if (!VEStaticData.isDravo) return;
        NoteOperation();
        SetTopSpriteImage();
    }

    public void SelectBySpriteIndex(int index)
    {
        if (index != curSpriteIndex) BlockworkStatics.HideChaff();
        curSpriteIndex = index;
        GirdView.SetSelection(index);
    }

    /// <summary>Scripts may change a costume thousands of times in a frame; its tile follows once.</summary>
    public void RefreshGridItemViewIcon(RenderedTarget target)
    {
        // Add returns false for a sprite already noted, so 1000 changes before the next
        // RefreshIcons make one entry and one new picture.
        if (target.Sprite is not { } sprite || !_newlyDressed.Add(sprite)) return;
        _iconRefresh ??= schedule.Execute(RefreshIcons);
        // The same scheduled item is used again once it has run. One that is still waiting is left
        // alone, so that further changes do not put it off.
        if (!_iconRefresh.isActive) _iconRefresh.Restart();
    }

    public void ChangeRed(bool red) => E_ChangeRed?.Invoke(red);

    public void LanguageChange()
    {
        GirdView.LanguageChange();
        if (VEStaticData.isDravo) LabelDrawer();
    }

    /// <summary>Null while the tile is out of view.</summary>
    public StageAssetGirdItemView? TileAt(int index) => index < 0 ? null : GirdView.GetItemFromIndex(index) as StageAssetGirdItemView;

    private void OrgModeInit()
    {
        GirdView.style.flexGrow = 1;
        Add(GirdView);
        // The hole in the cover would no longer fit.
        RegisterCallback<GeometryChangedEvent>(_ => ChangeToCantDrag());
        // The gesture is given up with the panel; the Gesture property makes another when it is
        // next needed.
        RegisterCallback<DetachFromPanelEvent>(_ => Dispose());
    }

    private void Dispose()
    {
        gesture?.Dispose();
        gesture = null;
    }

    private VerticalGirdListView MakeGirdView() => new()
    {
        ItemHeight = VEStaticData.isDravo ? DravoItemSize : itemSize, ItemDistance = 1, RowCount = VEStaticData.isDravo ? 1 : rowCount,
        makeItem = MakeTile, bindItem = BindTile, unbindItem = (tile, _) => UnbindTile((StageAssetGirdItemView)tile),
    };

    private StageAssetGirdItemView MakeTile()
    {
        var tile = PanelParts.Instantiate<StageAssetGirdItemView>(UiAssetLink.DocumentOfStageAssetPanelItem);
        tile.context = context;
        tile.RemoveFromHierarchy();
        tile.RegisterCallback<DetachFromPanelEvent>(_ => UnbindTile(tile)); // the list drops elements without unbinding them
        return tile;
    }

    private void BindTile(VisualElement element, int index)
    {
        var tile = (StageAssetGirdItemView)element;
        // A null in the source stands for the tile that adds a sprite.
        tile.SetItem(index, (Sprite?)GirdView.ItemsSource[index]);
        (tile.ClickCallBack, tile.LongPressCallBack) = (OnClickItem, OnLongPressItem);
        (tile.PointerOverCallBack, tile.PointerDownCallBack) = (OnPointerOver, OnPointerDown);
        (tile.EditorBtnCallBack, tile.SettingBtnCallBack, tile.DeleteBtnCallBack) = (EditorItem, SettingItem, DeleteItem);
        E_Shake += tile.Shake;
        E_ChangeRed += tile.ChangeRed;
        // A tile bound while the sprites are being ordered has missed the E_Shake call, so it
        // learns the state here.
        tile.Shake(canDrag);
    }

    /// <summary>
    /// May run twice for one tile, from the list and from the detaching. That does no harm, as
    /// removing an absent handler does nothing. Without it the two events would keep dropped tiles
    /// alive and go on calling them.
    /// </summary>
    private void UnbindTile(StageAssetGirdItemView tile)
    {
        tile.ClickCallBack = tile.PointerOverCallBack = tile.PointerLeaveCallBack = null;
        tile.EditorBtnCallBack = tile.SettingBtnCallBack = tile.DeleteBtnCallBack = null;
        (tile.LongPressCallBack, tile.PointerDownCallBack) = (null, null);
        E_Shake -= tile.Shake;
        E_ChangeRed -= tile.ChangeRed;
    }

    private void SetItems()
    {
        // A copy, so later changes to _sprites reach the grid with the next SetItems.
        List<Sprite?> items = [.. _sprites];
        if (!VEStaticData.isDravo) items.Add(null); // the tile that adds a sprite
        _areTilesStale = false;
        GirdView.ItemsSource = items;
        GirdView.ResetItems();
    }

    private void RefreshIcons()
    {
        // A sprite removed in the meantime has index -1 and one out of view has no tile; TileAt
        // gives null for both and they are passed over.
        foreach (Sprite sprite in _newlyDressed) TileAt(GetSpriteIndex(sprite))?.SetImageByItem();
        _newlyDressed.Clear();
        if (VEStaticData.isDravo) SetTopSpriteImage();
    }
}
