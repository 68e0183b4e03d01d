/*
 * Maps property names to the names of the documents and style sheets that panels load, so that
 * callers need no strings. Getters ask AssetRegistry through Document or Sheet, and setters hand
 * their value to Keep; nothing is stored in this class. Where two names are given, the second is
 * the one with the Dravo prefix, and the choice between them falls in the registry. Property and
 * asset names often differ in their endings, so look at the string before renaming either.
 */
using Toolkit;
using static Tessary.OVGUI.AssetRegistry;

namespace Tessary.IDEGUI;

/// <summary>Documents and style sheets of the IDE's panels. Null for what is not there.</summary>
internal static class UiAssetLink
{
    /// <summary>
    /// RolesAssetPanel reads this again whenever the library it holds has lost its parent, and
    /// builds a new one from it.
    /// </summary>
    public static UiDocument? DocumentOfRoleImagePanel { get => Document("RoleImagePanel"); set => Keep(value); }
    public static UiDocument? DocumentOfRoleImagePanelItem { get => Document("RoleImagePanelItem"); set => Keep(value); }
    public static UiDocument? DocumentOfRoleEditorPanel { get => Document("RoleEditorPanel"); set => Keep(value); }
    public static UiDocument? DocumentOfRoleEditorPanelItem { get => Document("RoleEditorPanelItem"); set => Keep(value); }
    public static UiDocument? DocumentOfStageViewReadout { get => Document("StageViewReadout"); set => Keep(value); }
    public static UiDocument? DocumentOfCreateVariablePanel { get => Document("CreateVariablePanel"); set => Keep(value); }
    /// <summary>
    /// Cloned by AddPanel when UploadPanelView is first read. If this is null, so is the panel, and
    /// the next read tries again.
    /// </summary>
    public static UiDocument? DocumentOfUploadPanel { get => Document("UploadPanel"); set => Keep(value); }
    /// <summary>
    /// WinPanelView uses it in the same way, together with StyleSheetOfWinPanelUss.
    /// </summary>
    public static UiDocument? DocumentOfWinPanel { get => Document("WinPanel"); set => Keep(value); }
    /// <summary>
    /// The asset is called PaintEditorView, not PaintEditorPanel; StyleSheetOfPaintEditorPanel asks
    /// for its sheet by that same name.
    /// </summary>
    public static UiDocument? DocumentOfPaintEditorPanel { get => Document("PaintEditorView"); set => Keep(value); }
    /// <summary>
    /// Document and sheet share the name ClassGuide. They stay apart because one is asked for
    /// through Document and the other through Sheet.
    /// </summary>
    public static UiDocument? DocumentOfClassGuide { get => Document("ClassGuide"); set => Keep(value); }
    public static UiDocument? DocumentOfWhiteListPanel { get => Document("WhiteListPanel"); set => Keep(value); }

    /// <summary>
    /// The only document here with a second name for the Dravo skin. A change to the elements in
    /// one layout probably has to be made in the other too, since the same property serves both.
    /// </summary>
    public static UiDocument? DocumentOfStageAssetPanelItem
    {
        get => Document("StageAssetPanelItem", "DravoStageAssetPanelItem");
        set => Keep(value);
    }

    /// <summary>
    /// Has a single name although its document has two, so this sheet has to fit both layouts of
    /// the item.
    /// </summary>
    public static StyleSheet? StyleSheetOfStageAssetPanelItem { get => Sheet("StageAssetPanelItem"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfRoleImagePanel { get => Sheet("RoleImagePanel"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfRoleImagePanelItem { get => Sheet("RoleImagePanelItem"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfRoleEditorPanel { get => Sheet("RoleEditorPanel"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfRoleEditorPanelItem { get => Sheet("RoleEditorPanelItem"); set => Keep(value); }
    /// <summary>
    /// From here on many asset names end in Uss while the property may not, as in this one. The
    /// string decides what is loaded.
    /// </summary>
    public static StyleSheet? StyleSheetOfAttributeContainer { get => Sheet("AttributeContainerUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfStageViewUss { get => Sheet("StageViewUss", "DravoStageViewUss"); set => Keep(value); }
    /// <summary>
    /// The reverse case: the property ends in Uss, the assets IDE and DravoIDE do not.
    /// </summary>
    public static StyleSheet? StyleSheetOfIDEUss { get => Sheet("IDE", "DravoIDE"); set => Keep(value); }
    /// <summary>
    /// The asset is named after the search box, so a search for SearchUss finds only this property.
    /// </summary>
    public static StyleSheet? StyleSheetOfSearchUss { get => Sheet("SearchBoxUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfStageAssetItemFoldoutUss { get => Sheet("StageAssetItemFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfStageViewReadout { get => Sheet("StageViewReadoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfTopContainer { get => Sheet("TopContainerUss", "DravoTopContainerUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfTestPanel { get => Sheet("TestPanelUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfTopContainerFoldoutUss { get => Sheet("TopContainerFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfLoadingPanelUss { get => Sheet("LoadingPanelUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfCreateVariablePanel { get => Sheet("CreateVariablePanelUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfBubbleUss { get => Sheet("BubbleUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfAnswerUss { get => Sheet("AnswerUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfDummyBlockUss { get => Sheet("DummyBlockUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfPianoFoldoutUss { get => Sheet("PianoFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfColorSliderFoldoutUss { get => Sheet("ColorSliderFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfAnswerFoldoutUss { get => Sheet("AnswerFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfAngleFoldoutUss { get => Sheet("AngleFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfSimpleAngleFoldoutUss { get => Sheet("SimpleAngleFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfNumberFoldoutUss { get => Sheet("NumberFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfColorMaskUss { get => Sheet("ColorMaskUss"); set => Keep(value); }
    /// <summary>
    /// The property lacks a letter that the asset name has. Callers must use this spelling, and the
    /// string must keep its own.
    /// </summary>
    public static StyleSheet? StyleSheetOfVirtualKeboardUss { get => Sheet("VirtualKeyboardUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfRecordSoundUss { get => Sheet("RecordSoundUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfUploadPanelUss { get => Sheet("UploadPanelUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfWinPanelUss { get => Sheet("WinPanelUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfDebugViewUss { get => Sheet("DebugViewUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfMiniLoadingUss { get => Sheet("MiniLoadingUss"); set => Keep(value); }
    /// <summary>
    /// Only the sheet is reached from here; ShowWorkEndTip loads the document WorkEndTip directly
    /// through AssetLoad.
    /// </summary>
    public static StyleSheet? StyleSheetOfWorkEndTipUss { get => Sheet("WorkEndTipViewUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfPaintEditorPanel { get => Sheet("PaintEditorView"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfPaintFontListUss { get => Sheet("PaintFontListUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfClassGuideUss { get => Sheet("ClassGuide"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfWhiteListPanel { get => Sheet("WhiteListPanel"); set => Keep(value); }

    /// <summary>
    /// One of the sheets that come in a pair. A rule that both skins need must stand in both
    /// assets, unless another sheet supplies it.
    /// </summary>
    public static StyleSheet? StyleSheetOfBaseVEUss
    {
        get => Sheet("BaseVisualElementUss", "DravoBaseVisualElementUss");
        set => Keep(value);
    }

    /// <summary>
    /// The panel has a sheet for each skin, while the items in it share
    /// StyleSheetOfStageAssetPanelItem.
    /// </summary>
    public static StyleSheet? StyleSheetOfStageAssetPanelUss
    {
        get => Sheet("StageAssetPanelUss", "DravoStageAssetPanelUss");
        set => Keep(value);
    }

    public static StyleSheet? StyleSheetOfPaintColorSliderUss
    {
        get => Sheet("PaintColorSliderUss", "DravoPaintColorSliderUss");
        set => Keep(value);
    }
}
