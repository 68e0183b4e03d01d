/*
 * Shows one entry of the sprite list: the stage, a sprite, or the place that adds one. SetItem
 * ends a rename, takes the new index and sprite, derives the type from them, and then refreshes
 * name, picture and buttons. The type and the selection decide which buttons are displayed, and
 * click handling goes by that display. Child elements are looked up or made at first use, so the
 * constructor does not need them. The owner must set context before SetItem, which reads texts
 * through it.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>One tile of the sprite list. The list fills it anew while it scrolls.</summary>
internal sealed partial class StageAssetGirdItemView : VisualElement, ISelectable, ILanguageChange
{
    public const string highlightUssClassName = "stage-asset-item__highlight";
    public const string pressmUssClassName = "pressed";
    public const string redClassName = "stage-asset-item__Red";

    private static readonly SKColorF shadowColor = new(0, 0, 0, 0.05f);
    private static readonly Vector2 AddPlaceSize = new(64, 48), AddIconSize = new(22);

    private bool _isSelected;

    public StageAssetGirdItemView()
    {
        if (!VEStaticData.isDravo) this.AddStyleSheet(UiAssetLink.StyleSheetOfStageAssetPanelItem);
        MakeHandlers();
        RegisterCallback<GeometryChangedEvent>(OnGeometryChanged);
    }

    public enum StageAssetType { Backdrop, Role, Add }

    public Context context { get; set; } = null!; // the list sets it when it makes the tile

    /// <summary>Null for the tile that adds a sprite.</summary>
    public Sprite? item { get; private set; }

    public int indexInList { get; private set; }

    public StageAssetType curItemType { get; private set; }

    private VisualElement SettingBtn =>
        field ??= FindButton("SettingBtn", () => curItemType == StageAssetType.Backdrop ? Texts.Hints.Backdrops : Texts.Hints.Costumes);

    private VisualElement DeleteBtn => field ??= FindButton("DeleteBtn", () => Texts.Hints.Delete);

    private VisualElement EditorBtn => field ??= FindButton("EditorBtn", () => Texts.Hints.Rename);

    private VisualElement MaskLayer => field ??= this.Required("MaskLayer");

    private VisualElement CenterImage => field ??= this.Required("CenterImage");

    private VisualElement CenterFront => field ??= AddCopy(CenterImage, "CenterFront", new(2));

    private VisualElement CenterFront2 => field ??= AddCopy(CenterFront, "CenterFront2", new(-1));

    private RenderedTarget? Original => item is { clones: [var original, ..] } ? original : null;

    /// <summary>The sprite belongs to the lesson.</summary>
    private bool IsLocked => Original.IsLocked();

    public void SetItem(int index, Sprite? sprite)
    {
        // Must come before item changes, because Rename reaches the sprite through item.
        FinishRenaming();
        (indexInList, item) = (index, sprite);
        // A null sprite wins over the index: (0, null) gives Add, (0, sprite) Backdrop, (3,
        // sprite) Role.
        if (sprite == null) curItemType = StageAssetType.Add;
        else curItemType = index == 0 ? StageAssetType.Backdrop : StageAssetType.Role;
        LanguageChange();
        SetItemByType();
    }

    public void SetImageByItem()
    {
        if (Original?.getCurrentCostume() is not { asset: { } asset } costume) return;
        if (costume.NormalTex is { } picture)
        {
            SetCenterImage(picture);
            return;
        }
        EngineLog.Error(
            $"SetImageByItem {item?.name} texture {costume.name} is NULL. " +
            $"id {asset.assetId}, type {asset.assetType.name}, data lenght {asset.data?.Length}");
    }

    public void Select() => SetSelected(true);

    public void Unselect() => CancelSelect();

    /// <summary>
    /// Sets the text without a ChangeEvent, which would end a rename in progress. FocusOut calls
    /// this after Rename, so blank input, which Rename ignores, gives way to the old name.
    /// </summary>
    public void LanguageChange() => InputName.SetValueWithoutNotify(curItemType switch
    {
        StageAssetType.Backdrop => context.Text(LanguageId.stage),
        StageAssetType.Add => context.Text(LanguageId.addSprite),
        _ => item?.name ?? "",
    });

    /// <summary>Marks the place of the tile while it is dragged.</summary>
    public void ShowMask() => MaskLayer.Display(true);

    public void HideMask() => MaskLayer.Display(false);

    public Texture? GetItemIcon() => Original?.getCostumeTexture();

    public void ChangeRed(bool red)
    {
        if (curItemType == StageAssetType.Role && item != context.targetManager.CurrentTarget?.Sprite) EnableInClassList(redClassName, red);
    }

    /// <summary>Opens the costumes of the sprite, or the backdrops of the stage.</summary>
    public void SettingFunc()
    {
        if (curItemType == StageAssetType.Add) return;
        context.uiManager.RolesEditorPanel?.ShowPanel(curItemType == StageAssetType.Role
            ? RoleEditorPanelView.RoleEditorPanelType.RolePosePanel
            : RoleEditorPanelView.RoleEditorPanelType.BackgoundImagePanel);
    }

    public void DeleteFunc()
    {
        if (Original is { } original) context.uiManager.StageAssetPanel?.DeleteTarget(original);
    }

    /// <summary>
    /// Each copy is a child of the picture it is made from, so it moves with it and the offsets add
    /// up: on both axes CenterFront is shifted by 2 from CenterImage, and CenterFront2 by 2 - 1 =
    /// 1. Presses pass through to the tile.
    /// </summary>
    private static VisualElement AddCopy(VisualElement picture, string name, Vector2 offset)
    {
        var copy = new VisualElement { name = name, pickingMode = PickingMode.Ignore, translate = offset };
        copy.style.position = Position.Absolute;
        picture.Add(copy);
        return copy;
    }

    /// <summary>
    /// The hint is a function because tiles are refilled: the text for SettingBtn depends on
    /// curItemType at the time of asking. No press handler is added, since the tile's own click
    /// handler finds the button under the pointer.
    /// </summary>
    private VisualElement FindButton(string name, Func<Phrase> hint)
    {
        VisualElement button = this.Required(name);
        button.AddToClassList("btn");
        button.AddManipulator(new HintManipulator(hint));
        return button;
    }

    private void OnGeometryChanged(GeometryChangedEvent e)
    {
        // Only the first layout hides the mask; a later change of size must not hide it during a
        // drag.
        UnregisterCallback<GeometryChangedEvent>(OnGeometryChanged);
        HideMask();
    }

    private void SetItemByType()
    {
        bool isAdd = curItemType == StageAssetType.Add;
        EnableInClassList("AddItemBtn", isAdd);
        // The element may have shown another sprite before, so its red mark and its selection are
        // taken off. Select has to be called again if the new entry is the selected one.
        RemoveFromClassList(redClassName);
        CancelSelect();
        if (isAdd) ShowAddPicture();
        else SetImageByItem();
    }

    private void SetCenterImage(Texture picture)
    {
        Vector2 size = CenterImage.SetImage(picture);
        if (VEStaticData.isDravo) return;
        // Two faint copies behind the picture give it an edge on any ground.
        CenterImage.SetImageColor(shadowColor);
        CenterFront.SetImageColor(shadowColor);
        CenterFront.style.backgroundImage = CenterFront2.style.backgroundImage = CenterImage.style.backgroundImage;
        CenterFront.SetLocBoundSize(size);
        // CenterFront2 lies on top and gets no shadow colour, so it is the picture one sees; the
        // other two only add the edge.
        CenterFront2.SetLocBoundSize(size);
    }

    private void ShowAddPicture()
    {
        // Clears what a sprite left in this tile. The emptied CenterImage still holds a space of
        // 64 by 48 around the icon of 22 by 22.
        CenterImage.style.backgroundImage = CenterFront.style.backgroundImage = null;
        CenterImage.SetLocBoundSize(AddPlaceSize);
        CenterFront.SetLocBoundSize(AddIconSize);
        CenterFront2.SetLocBoundSize(AddIconSize);
        CenterFront2.SetFixedSprite(AssetLoad.LoadSprite("Icons/GUI/icon-add"));
    }

    private void CancelSelect() => SetSelected(false);

    private void SetSelected(bool isSelected)
    {
        // The adding tile never counts as selected. A selected stage shows only the settings
        // button; an unlocked sprite also shows delete and the pencil, which hides while the name
        // is edited. With isDravo only the pencil can appear.
        _isSelected = isSelected && curItemType != StageAssetType.Add;
        bool mayChange = _isSelected && curItemType == StageAssetType.Role && !IsLocked;
        EnableInClassList(highlightUssClassName, _isSelected);
        SettingBtn.Display(_isSelected && !VEStaticData.isDravo);
        DeleteBtn.Display(mayChange && !VEStaticData.isDravo);
        EditorBtn.Display(mayChange && !isInEditor);
        InputName.EnableInClassList("beside-pencil", mayChange && !isInEditor);
    }
}
