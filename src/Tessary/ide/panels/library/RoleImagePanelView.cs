/*
 * Opens the library for one type of material and keeps its tags, search field and grid in step.
 * ShowPanel needs context to be set; it makes a controller for the type, starts loading the tags
 * and then the records, and connects the buttons. A tag click or a typed text goes to the
 * controller, which filters the grid and reports an empty result through Filtered, while a clicked
 * cell comes back through SelectItem. Closing by the button, Escape, an outside tap or a choice
 * ends in HidePanel, which lifts the stage mask and disposes the controller.
 */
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
    /// <summary>
    /// Untranslated, in the order of the rows in TagList, so the index of a clicked row finds its
    /// tag here.
    /// </summary>
    private List<string> tagNames = [];

    public RoleImagePanelView()
    {
        DialogShade.Register(this);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRoleImagePanel);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRoleImagePanelItem);
    }

    /// <summary>Set by the screen that makes the panel.</summary>
    public Context context { get; set; } = null!;

    /// <summary>
    /// Called after a library costume or backdrop is added, not for sounds, sprites, uploads or
    /// painting.
    /// </summary>
    public Action? CostumeAdded { get; set; }

    private SearchBox SearchBox => this.Required<SearchBox>("SearchBox");

    private RolePanelTagListView TagList => this.Required<RolePanelTagListView>("Tags");

    /// <summary>
    /// Call it once per panel: RegisterEvent adds manipulators and callbacks each time, and a
    /// second call would stack them.
    /// </summary>
    public void ShowPanel(RoleType type)
    {
        BlockworkStatics.HideChaff();
        context.uiManager.StageGesture.SetMask(this, true);
        BaseSetting(type);
        RegisterEvent();
    }

    public void HidePanel()
    {
        // RemoveFromHierarchy clears parent, so when several handlers lead here the exit is
        // tracked and the controller disposed once.
        if (parent is null) return;
        context.uiManager.StageGesture.SetMask(this, false);
        Track(context.tracker.Track_SpriteAddExit, context.tracker.Track_CostumeAddExit, context.tracker.Track_SoundAddExit);
        RemoveFromHierarchy();
        ClearData();
    }

    public void ClickClose() => HidePanel();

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
        this.Required<Label>("Hint").text = curPanelType == RoleType.Sounds ? context.Text(Texts.ClickToListen) : "";
        SearchBox.Init(texts);
    }

    public void ChangePage(int index)
    {
        EventTracker tracker = context.tracker;
        Track(tracker.Track_SpriteClassifyExit, tracker.Track_CostumeClassifyExit, tracker.Track_SoundClassifyExit);
        // Cleared before the tag is applied, so that the tag wins even if clearing calls Search at
        // once.
        SearchBox.ClearField();
        SetCurrentPageRoleImage(tagNames[index]);
    }

    public void Search(string text)
    {
        SetCurrentSearchRoleImage(text);
        // Moves only the mark: it does not call ClickEventCallBack, so the search result stays.
        TagList.SetFirstSelectedItem();
    }

    public void SetCurrentPageRoleImage(string tag) => controller.SelectIndexesByType(tag);

    public void SetCurrentSearchRoleImage(string key) => controller.SearchIndexesByKey(key);

    private void BaseSetting(RoleType type)
    {
        curPanelType = type;
        var grid = this.Required<CollectionView>("Grid");
        grid.DataSource = controller = new RoleImagePanelController(context, type, grid)
        {
            ClickItemCallback = SelectItem,
            Filtered = isEmpty => this.Required("EmptyHint").Display(isEmpty),
        };
        LanguageChange();
        SetHead();
        Load().Forget();
    }

    private void SetHead() => this.Required("SpriteBtns").Display(curPanelType == RoleType.Sprites);

    /// <summary>The tags come first, or the grid would show everything for a moment.</summary>
    private async Task Load()
    {
        await SetTags();
        await controller.LoadRoleConfig();
    }

    /// <summary>The grid opens on the first real tag.</summary>
    private async Task SetTags()
    {
        tagNames = await context.dataManager.Materials.GetTagsByType(curPanelType);
        TagList.SetItems(tagNames.Select(controller.Translate));
        // With the tags a, b, c this selects b, the row SetItems marks too; with fewer than two
        // tags no tag is selected in the controller.
        if (tagNames is [_, var first, ..]) SetCurrentPageRoleImage(first);
    }

    private void ClearData() => controller.Dispose();

    private void RegisterEvent()
    {
        EventTracker tracker = context.tracker;
        AddManipulator(new OutsideTapManipulator(this.Required("Background"), HidePanel, MostMovedInTap));
        AddManipulator(new EscapeManipulator(HidePanel));
        this.Required<StrongerButton>("CloseBtn").ClickCallBack = ClickClose;
        this.Required<StrongerButton>("LocUploadBtn").ClickCallBack = () => ClickUpload().Forget();
        this.Required<StrongerButton>("DiyBtn").ClickCallBack = ClickDiy;
        TagList.ClickEventCallBack = ChangePage;
        SearchBox.TextChangedCallBack = Search;
        // Trickling down lets the panel see the key before the text input inside the search box
        // handles it.
        SearchBox.RegisterCallback<KeyDownEvent>(OnSearchKeyDown, TrickleDown.TrickleDown);
        SearchBox.RegisterCallback<FocusInEvent>(_ =>
            Track(tracker.Track_SpriteSearchClick, tracker.Track_CostumeSearchClick, tracker.Track_SoundSearchClick));
    }

    /// <summary>A search holds nothing that could be lost, so Escape closes the library from there too.</summary>
    private void OnSearchKeyDown(KeyDownEvent e)
    {
        // While an input method is composing, Escape belongs to it, so this handler does not close
        // the library.
        if (e.keyCode == Key.Escape && e.target is not TextInput { editor.IsComposing: true }) HidePanel();
    }

    /// <summary>
    /// Costumes and backdrops are tracked alike, so ofPictures serves both.
    /// </summary>
    private void Track(Action ofSprites, Action ofPictures, Action ofSounds)
    {
        if (curPanelType == RoleType.Sprites) ofSprites();
        else if (curPanelType == RoleType.Sounds) ofSounds();
        else ofPictures();
    }
}
