using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Documents and style sheets of the IDE's panels. Null for what is not there.</summary>
internal static class UiAssetLink
{
    private static readonly AssetSlot<UiDocument> _documentOfStageAssetPanelItem =
        AssetSlot.Document("StageAssetPanelItem", "DravoStageAssetPanelItem");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfStageAssetPanelItem = AssetSlot.Sheet("StageAssetPanelItem");
    private static readonly AssetSlot<UiDocument> _documentOfRoleImagePanel = AssetSlot.Document("RoleImagePanel");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfRoleImagePanel = AssetSlot.Sheet("RoleImagePanel");
    private static readonly AssetSlot<UiDocument> _documentOfRoleImagePanelItem = AssetSlot.Document("RoleImagePanelItem");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfRoleImagePanelItem = AssetSlot.Sheet("RoleImagePanelItem");
    private static readonly AssetSlot<UiDocument> _documentOfRoleEditorPanel = AssetSlot.Document("RoleEditorPanel");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfRoleEditorPanel = AssetSlot.Sheet("RoleEditorPanel");
    private static readonly AssetSlot<UiDocument> _documentOfRoleEditorPanelItem = AssetSlot.Document("RoleEditorPanelItem");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfRoleEditorPanelItem = AssetSlot.Sheet("RoleEditorPanelItem");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfAttributeContainer = AssetSlot.Sheet("AttributeContainerUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfStageViewUss = AssetSlot.Sheet("StageViewUss", "DravoStageViewUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfIDEUss = AssetSlot.Sheet("IDE", "DravoIDE");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfBaseVEUss =
        AssetSlot.Sheet("BaseVisualElementUss", "DravoBaseVisualElementUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfSearchUss = AssetSlot.Sheet("SearchBoxUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfStageAssetItemFoldoutUss = AssetSlot.Sheet("StageAssetItemFoldoutUss");
    private static readonly AssetSlot<UiDocument> _documentOfStageViewReadout = AssetSlot.Document("StageViewReadout");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfStageViewReadout = AssetSlot.Sheet("StageViewReadoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfTopContainer = AssetSlot.Sheet("TopContainerUss", "DravoTopContainerUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfTestPanel = AssetSlot.Sheet("TestPanelUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfTopContainerFoldoutUss = AssetSlot.Sheet("TopContainerFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfLoadingPanelUss = AssetSlot.Sheet("LoadingPanelUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfStageAssetPanelUss =
        AssetSlot.Sheet("StageAssetPanelUss", "DravoStageAssetPanelUss");
    private static readonly AssetSlot<UiDocument> _documentOfCreateVariablePanel = AssetSlot.Document("CreateVariablePanel");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfCreateVariablePanel = AssetSlot.Sheet("CreateVariablePanelUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfBubbleUss = AssetSlot.Sheet("BubbleUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfAnswerUss = AssetSlot.Sheet("AnswerUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfDummyBlockUss = AssetSlot.Sheet("DummyBlockUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfPianoFoldoutUss = AssetSlot.Sheet("PianoFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfColorSliderFoldoutUss = AssetSlot.Sheet("ColorSliderFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfAnswerFoldoutUss = AssetSlot.Sheet("AnswerFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfAngleFoldoutUss = AssetSlot.Sheet("AngleFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfSimpleAngleFoldoutUss = AssetSlot.Sheet("SimpleAngleFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfNumberFoldoutUss = AssetSlot.Sheet("NumberFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfColorMaskUss = AssetSlot.Sheet("ColorMaskUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfVirtualKeboardUss = AssetSlot.Sheet("VirtualKeyboardUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfRecordSoundUss = AssetSlot.Sheet("RecordSoundUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfUploadPanelUss = AssetSlot.Sheet("UploadPanelUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfWinPanelUss = AssetSlot.Sheet("WinPanelUss");
    private static readonly AssetSlot<UiDocument> _documentOfUploadPanel = AssetSlot.Document("UploadPanel");
    private static readonly AssetSlot<UiDocument> _documentOfWinPanel = AssetSlot.Document("WinPanel");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfDebugViewUss = AssetSlot.Sheet("DebugViewUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfMiniLoadingUss = AssetSlot.Sheet("MiniLoadingUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfWorkEndTipUss = AssetSlot.Sheet("WorkEndTipViewUss");
    private static readonly AssetSlot<UiDocument> _documentOfPaintEditorPanel = AssetSlot.Document("PaintEditorView");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfPaintEditorPanel = AssetSlot.Sheet("PaintEditorView");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfPaintColorSliderUss =
        AssetSlot.Sheet("PaintColorSliderUss", "DravoPaintColorSliderUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfPaintFontListUss = AssetSlot.Sheet("PaintFontListUss");
    private static readonly AssetSlot<UiDocument> _documentOfClassGuide = AssetSlot.Document("ClassGuide");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfClassGuideUss = AssetSlot.Sheet("ClassGuide");
    private static readonly AssetSlot<UiDocument> _documentOfWhiteListPanel = AssetSlot.Document("WhiteListPanel");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfWhiteListPanel = AssetSlot.Sheet("WhiteListPanel");

    public static UiDocument? DocumentOfStageAssetPanelItem
    {
        get => _documentOfStageAssetPanelItem.Value; set =>
        _documentOfStageAssetPanelItem.Value = value;
    }
    public static StyleSheet? StyleSheetOfStageAssetPanelItem
    {
        get => _styleSheetOfStageAssetPanelItem.Value; set =>
        _styleSheetOfStageAssetPanelItem.Value = value;
    }
    public static UiDocument? DocumentOfRoleImagePanel
    {
        get => _documentOfRoleImagePanel.Value; set =>
        _documentOfRoleImagePanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfRoleImagePanel
    {
        get => _styleSheetOfRoleImagePanel.Value; set =>
        _styleSheetOfRoleImagePanel.Value = value;
    }
    public static UiDocument? DocumentOfRoleImagePanelItem
    {
        get => _documentOfRoleImagePanelItem.Value; set =>
        _documentOfRoleImagePanelItem.Value = value;
    }
    public static StyleSheet? StyleSheetOfRoleImagePanelItem
    {
        get => _styleSheetOfRoleImagePanelItem.Value; set =>
        _styleSheetOfRoleImagePanelItem.Value = value;
    }
    public static UiDocument? DocumentOfRoleEditorPanel
    {
        get => _documentOfRoleEditorPanel.Value; set =>
        _documentOfRoleEditorPanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfRoleEditorPanel
    {
        get => _styleSheetOfRoleEditorPanel.Value; set =>
        _styleSheetOfRoleEditorPanel.Value = value;
    }
    public static UiDocument? DocumentOfRoleEditorPanelItem
    {
        get => _documentOfRoleEditorPanelItem.Value; set =>
        _documentOfRoleEditorPanelItem.Value = value;
    }
    public static StyleSheet? StyleSheetOfRoleEditorPanelItem
    {
        get => _styleSheetOfRoleEditorPanelItem.Value; set =>
        _styleSheetOfRoleEditorPanelItem.Value = value;
    }
    public static StyleSheet? StyleSheetOfAttributeContainer
    {
        get => _styleSheetOfAttributeContainer.Value; set =>
        _styleSheetOfAttributeContainer.Value = value;
    }
    public static StyleSheet? StyleSheetOfStageViewUss
    {
        get => _styleSheetOfStageViewUss.Value; set =>
        _styleSheetOfStageViewUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfIDEUss { get => _styleSheetOfIDEUss.Value; set => _styleSheetOfIDEUss.Value = value; }
    public static StyleSheet? StyleSheetOfBaseVEUss { get => _styleSheetOfBaseVEUss.Value; set => _styleSheetOfBaseVEUss.Value = value; }
    public static StyleSheet? StyleSheetOfSearchUss { get => _styleSheetOfSearchUss.Value; set => _styleSheetOfSearchUss.Value = value; }
    public static StyleSheet? StyleSheetOfStageAssetItemFoldoutUss
    {
        get => _styleSheetOfStageAssetItemFoldoutUss.Value; set =>
        _styleSheetOfStageAssetItemFoldoutUss.Value = value;
    }
    public static UiDocument? DocumentOfStageViewReadout
    {
        get => _documentOfStageViewReadout.Value; set =>
        _documentOfStageViewReadout.Value = value;
    }
    public static StyleSheet? StyleSheetOfStageViewReadout
    {
        get => _styleSheetOfStageViewReadout.Value; set =>
        _styleSheetOfStageViewReadout.Value = value;
    }
    public static StyleSheet? StyleSheetOfTopContainer
    {
        get => _styleSheetOfTopContainer.Value; set =>
        _styleSheetOfTopContainer.Value = value;
    }
    public static StyleSheet? StyleSheetOfTestPanel { get => _styleSheetOfTestPanel.Value; set => _styleSheetOfTestPanel.Value = value; }
    public static StyleSheet? StyleSheetOfTopContainerFoldoutUss
    {
        get => _styleSheetOfTopContainerFoldoutUss.Value; set =>
        _styleSheetOfTopContainerFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfLoadingPanelUss
    {
        get => _styleSheetOfLoadingPanelUss.Value; set =>
        _styleSheetOfLoadingPanelUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfStageAssetPanelUss
    {
        get => _styleSheetOfStageAssetPanelUss.Value; set =>
        _styleSheetOfStageAssetPanelUss.Value = value;
    }
    public static UiDocument? DocumentOfCreateVariablePanel
    {
        get => _documentOfCreateVariablePanel.Value; set =>
        _documentOfCreateVariablePanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfCreateVariablePanel
    {
        get => _styleSheetOfCreateVariablePanel.Value; set =>
        _styleSheetOfCreateVariablePanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfBubbleUss { get => _styleSheetOfBubbleUss.Value; set => _styleSheetOfBubbleUss.Value = value; }
    public static StyleSheet? StyleSheetOfAnswerUss { get => _styleSheetOfAnswerUss.Value; set => _styleSheetOfAnswerUss.Value = value; }
    public static StyleSheet? StyleSheetOfDummyBlockUss
    {
        get => _styleSheetOfDummyBlockUss.Value; set =>
        _styleSheetOfDummyBlockUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfPianoFoldoutUss
    {
        get => _styleSheetOfPianoFoldoutUss.Value; set =>
        _styleSheetOfPianoFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfColorSliderFoldoutUss
    {
        get => _styleSheetOfColorSliderFoldoutUss.Value; set =>
        _styleSheetOfColorSliderFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfAnswerFoldoutUss
    {
        get => _styleSheetOfAnswerFoldoutUss.Value; set =>
        _styleSheetOfAnswerFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfAngleFoldoutUss
    {
        get => _styleSheetOfAngleFoldoutUss.Value; set =>
        _styleSheetOfAngleFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfSimpleAngleFoldoutUss
    {
        get => _styleSheetOfSimpleAngleFoldoutUss.Value; set =>
        _styleSheetOfSimpleAngleFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfNumberFoldoutUss
    {
        get => _styleSheetOfNumberFoldoutUss.Value; set =>
        _styleSheetOfNumberFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfColorMaskUss
    {
        get => _styleSheetOfColorMaskUss.Value; set =>
        _styleSheetOfColorMaskUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfVirtualKeboardUss
    {
        get => _styleSheetOfVirtualKeboardUss.Value; set =>
        _styleSheetOfVirtualKeboardUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfRecordSoundUss
    {
        get => _styleSheetOfRecordSoundUss.Value; set =>
        _styleSheetOfRecordSoundUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfUploadPanelUss
    {
        get => _styleSheetOfUploadPanelUss.Value; set =>
        _styleSheetOfUploadPanelUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfWinPanelUss
    {
        get => _styleSheetOfWinPanelUss.Value; set =>
        _styleSheetOfWinPanelUss.Value = value;
    }
    public static UiDocument? DocumentOfUploadPanel { get => _documentOfUploadPanel.Value; set => _documentOfUploadPanel.Value = value; }
    public static UiDocument? DocumentOfWinPanel { get => _documentOfWinPanel.Value; set => _documentOfWinPanel.Value = value; }
    public static StyleSheet? StyleSheetOfDebugViewUss
    {
        get => _styleSheetOfDebugViewUss.Value; set =>
        _styleSheetOfDebugViewUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfMiniLoadingUss
    {
        get => _styleSheetOfMiniLoadingUss.Value; set =>
        _styleSheetOfMiniLoadingUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfWorkEndTipUss
    {
        get => _styleSheetOfWorkEndTipUss.Value; set =>
        _styleSheetOfWorkEndTipUss.Value = value;
    }
    public static UiDocument? DocumentOfPaintEditorPanel
    {
        get => _documentOfPaintEditorPanel.Value; set =>
        _documentOfPaintEditorPanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfPaintEditorPanel
    {
        get => _styleSheetOfPaintEditorPanel.Value; set =>
        _styleSheetOfPaintEditorPanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfPaintColorSliderUss
    {
        get => _styleSheetOfPaintColorSliderUss.Value; set =>
        _styleSheetOfPaintColorSliderUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfPaintFontListUss
    {
        get => _styleSheetOfPaintFontListUss.Value; set =>
        _styleSheetOfPaintFontListUss.Value = value;
    }
    public static UiDocument? DocumentOfClassGuide { get => _documentOfClassGuide.Value; set => _documentOfClassGuide.Value = value; }
    public static StyleSheet? StyleSheetOfClassGuideUss
    {
        get => _styleSheetOfClassGuideUss.Value; set =>
        _styleSheetOfClassGuideUss.Value = value;
    }
    public static UiDocument? DocumentOfWhiteListPanel
    {
        get => _documentOfWhiteListPanel.Value; set =>
        _documentOfWhiteListPanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfWhiteListPanel
    {
        get => _styleSheetOfWhiteListPanel.Value; set =>
        _styleSheetOfWhiteListPanel.Value = value;
    }
}
