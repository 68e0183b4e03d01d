using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Host;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The library, from which a child adds sprites, costumes, backdrops and sounds. One panel serves one opening.</summary>
internal sealed partial class RoleImagePanelView : VisualElement
{
    private const float MostMovedInTap = 5;

    private RoleImagePanelController controller = null!; // since ShowPanel
    private RoleType curPanelType;
    private List<string> tagNames = [];

    public RoleImagePanelView()
    {
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRoleImagePanel);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRoleImagePanelItem);
    }

    /// <summary>Set by the screen that makes the panel.</summary>
    public Context context { get; set; } = null!;

    public Action? CostumeAdded { get; set; }

    private SearchBox SearchBox => this.Required<SearchBox>("SearchBox");

    private RolePanelTagListView TagList => this.Required<RolePanelTagListView>("Tags");

    public void ShowPanel(RoleType type)
    {
        BlockworkStatics.HideChaff();
        context.uiManager.StageGesture.SetMask(this, true);
        curPanelType = type;
        var grid = this.Required<CollectionView>("Grid");
        grid.DataSource = controller = new RoleImagePanelController(context, type, grid)
        {
            ClickItemCallback = SelectItem,
            Filtered = isEmpty => this.Required("EmptyHint").Display(isEmpty),
        };
        RegisterEvent();
        LanguageChange();
        Load().Forget();
    }

    public void HidePanel()
    {
        if (parent is null) return;
        context.uiManager.StageGesture.SetMask(this, false);
        Track(context.tracker.Track_SpriteAddExit, context.tracker.Track_CostumeAddExit, context.tracker.Track_SoundAddExit);
        RemoveFromHierarchy();
        controller.Dispose();
    }

    public void LanguageChange()
    {
        LanguageConfig texts = context.uiManager.LanguageConfig;
        this.Required<Label>("Title").text = texts.GetText(curPanelType switch
        {
            RoleType.Sprites => LanguageId.chooseASprite,
            RoleType.Costumes => LanguageId.chooseACostume,
            RoleType.Sounds => LanguageId.chooseASound,
            _ => LanguageId.chooseABackdrop,
        });
        this.Required<StrongerButton>("LocUploadBtn").SetText(texts.GetText(LanguageId.upload));
        this.Required<StrongerButton>("DiyBtn").SetText(texts.GetText(LanguageId.paint));
        this.Required<Label>("EmptyHint").text = context.Text(Texts.NothingFound);
        this.Required<Label>("Hint").text = curPanelType == RoleType.Sounds ? context.Text(Texts.HoldToListen) : "";
        SearchBox.Init(texts);
    }

    public void ChangePage(int index)
    {
        EventTracker tracker = context.tracker;
        Track(tracker.Track_SpriteClassifyExit, tracker.Track_CostumeClassifyExit, tracker.Track_SoundClassifyExit);
        SearchBox.ClearField();
        controller.SelectIndexesByType(tagNames[index]);
    }

    public void Search(string text)
    {
        controller.SearchIndexesByKey(text);
        TagList.SetFirstSelectedItem();
    }

    private void RegisterEvent()
    {
        EventTracker tracker = context.tracker;
        AddManipulator(new OutsideTapManipulator(this.Required("Background"), HidePanel, MostMovedInTap));
        AddManipulator(new EscapeManipulator(HidePanel));
        this.Required<StrongerButton>("CloseBtn").ClickCallBack = HidePanel;
        this.Required<StrongerButton>("LocUploadBtn").ClickCallBack = () => ClickUpload().Forget();
        this.Required<StrongerButton>("DiyBtn").ClickCallBack = ClickDiy;
        this.Required("SpriteBtns").Display(curPanelType == RoleType.Sprites);
        TagList.ClickEventCallBack = ChangePage;
        SearchBox.TextChangedCallBack = Search;
        SearchBox.RegisterCallback<FocusInEvent>(_ =>
            Track(tracker.Track_SpriteSearchClick, tracker.Track_CostumeSearchClick, tracker.Track_SoundSearchClick));
    }

    /// <summary>The grid opens on the first real tag.</summary>
    private async Task Load()
    {
        tagNames = await context.dataManager.Materials.GetTagsByType(curPanelType);
        TagList.SetItems(tagNames.Select(tag => context.Text(controller.Names[tag])));
        if (tagNames is [_, var first, ..]) controller.SelectIndexesByType(first);
        await controller.LoadRoleConfig();
    }

    private void Track(Action ofSprites, Action ofPictures, Action ofSounds)
    {
        if (curPanelType == RoleType.Sprites) ofSprites();
        else if (curPanelType == RoleType.Sounds) ofSounds();
        else ofPictures();
    }
}
