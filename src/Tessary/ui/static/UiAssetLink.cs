/*
 * Gives the block editor one place to get its layouts and style sheets by property instead of by
 * asset name. Each property forwards to a static AssetSlot that was created with the asset's name,
 * and keeps no copy of its own. The slots are static, so a value set through a property concerns
 * every user of that asset in the program. A new asset needs a slot with its name and a property
 * that reads it.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Documents and style sheets of the block editor and its dialogs. Null for what is not there.</summary>
internal static class UiAssetLink
{
    /// <summary>
    /// The factory method tells the kind of asset: this document and the sheet below share the name
    /// Foldout and are still two separate slots. The same holds for CheckBox.
    /// </summary>
    private static readonly AssetSlot<UiDocument> _documentOfFoldout = AssetSlot.Document("Foldout");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfFoldout = AssetSlot.Sheet("Foldout");
    /// <summary>
    /// This layout has no sheet of the same name here; the two slots below hold one sheet for the
    /// stage asset panel and one for the workspace.
    /// </summary>
    private static readonly AssetSlot<UiDocument> _documentOfNormalFoldout = AssetSlot.Document("NormalFoldout");
    /// <summary>
    /// The string names the asset, and it often differs from the field. Renaming a field is
    /// harmless to the lookup, but renaming an asset means changing its string here.
    /// </summary>
    private static readonly AssetSlot<StyleSheet> _styleSheetOfNormalFoldoutInStageAssetPanel = AssetSlot.Sheet("StageAssetItemFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfNormalFoldoutInWorkspace = AssetSlot.Sheet("NormalFoldoutUssInWorkspace");
    /// <summary>
    /// Takes two asset names, where each of the other slots takes one. Keep both, in this order,
    /// when editing it.
    /// </summary>
    private static readonly AssetSlot<StyleSheet> _styleSheetOfBlockOption =
        AssetSlot.Sheet("BlockOptionMouldsUss", "DravoBlockOptionMouldsUss");
    /// <summary>
    /// The document is named ConfirmPanel and its sheet ConfirmPanelUss; the suffix is part of the
    /// asset name and is not added by this class. Foldout and CheckBox have sheets without it.
    /// </summary>
    private static readonly AssetSlot<UiDocument> _documentOfConfirmPanel = AssetSlot.Document("ConfirmPanel");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfConfirmPanel = AssetSlot.Sheet("ConfirmPanelUss");
    private static readonly AssetSlot<UiDocument> _documentOfCheckBox = AssetSlot.Document("CheckBox");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfCheckBox = AssetSlot.Sheet("CheckBox");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfBlockViewFoldoutUss = AssetSlot.Sheet("BlockViewFoldoutUss");
    /// <summary>
    /// The asset name is spelt with Modules, the field and its property with Moduel, so a text
    /// search for one does not find the other.
    /// </summary>
    private static readonly AssetSlot<StyleSheet> _styleSheetOfToolBoxMoreModuelFoldoutUss =
        AssetSlot.Sheet("ToolBoxMoreModulesFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfDropdownListFoldoutUss = AssetSlot.Sheet("DropdownListFoldoutUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfLocCommentUss = AssetSlot.Sheet("LocCommentUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfBlockShadowUss = AssetSlot.Sheet("BlockShadowUss");
    /// <summary>
    /// The asset name begins with Dravo although the property does not show it.
    /// </summary>
    private static readonly AssetSlot<StyleSheet> _styleSheetOfWorkspaceUss = AssetSlot.Sheet("DravoWorkspaceUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfCommentUss = AssetSlot.Sheet("CommentUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfScriptAreaUss = AssetSlot.Sheet("ScriptAreaUss");
    private static readonly AssetSlot<StyleSheet> _styleSheetOfFieldEditorsUss = AssetSlot.Sheet("FieldEditorsUss");

    /// <summary>
    /// Reading asks the slot each time, so callers see the slot's current value and may get null.
    /// The setter hands its value, null included, to the same slot; most properties below follow
    /// this pattern.
    /// </summary>
    public static UiDocument? DocumentOfFoldout { get => _documentOfFoldout.Value; set => _documentOfFoldout.Value = value; }
    public static StyleSheet? StyleSheetOfFoldout { get => _styleSheetOfFoldout.Value; set => _styleSheetOfFoldout.Value = value; }
    public static UiDocument? DocumentOfNormalFoldout
    {
        get => _documentOfNormalFoldout.Value; set =>
        _documentOfNormalFoldout.Value = value;
    }
    public static StyleSheet? StyleSheetOfNormalFoldoutInStageAssetPanel
    {
        get => _styleSheetOfNormalFoldoutInStageAssetPanel.Value; set =>
        _styleSheetOfNormalFoldoutInStageAssetPanel.Value = value;
    }
    public static StyleSheet? StyleSheetOfNormalFoldoutInWorkspace
    {
        get => _styleSheetOfNormalFoldoutInWorkspace.Value; set =>
        _styleSheetOfNormalFoldoutInWorkspace.Value = value;
    }
    /// <summary>
    /// Reads and writes go through a single slot even though it knows two asset names, so callers
    /// do not say which of them they want.
    /// </summary>
    public static StyleSheet? StyleSheetOfBlockOption
    {
        get => _styleSheetOfBlockOption.Value; set =>
        _styleSheetOfBlockOption.Value = value;
    }
    public static UiDocument? DocumentOfConfirmPanel { get => _documentOfConfirmPanel.Value; set => _documentOfConfirmPanel.Value = value; }
    public static StyleSheet? StyleSheetOfConfirmPanel
    {
        get => _styleSheetOfConfirmPanel.Value; set =>
        _styleSheetOfConfirmPanel.Value = value;
    }
    public static UiDocument? DocumentOfCheckBox { get => _documentOfCheckBox.Value; set => _documentOfCheckBox.Value = value; }
    public static StyleSheet? StyleSheetOfCheckBox { get => _styleSheetOfCheckBox.Value; set => _styleSheetOfCheckBox.Value = value; }
    /// <summary>
    /// Has no setter, so other classes can read this sheet but not replace it through this class.
    /// </summary>
    public static StyleSheet? StyleSheetOfBlockViewFoldoutUss { get => _styleSheetOfBlockViewFoldoutUss.Value; }
    public static StyleSheet? StyleSheetOfToolBoxMoreModuelFoldoutUss
    {
        get => _styleSheetOfToolBoxMoreModuelFoldoutUss.Value; set =>
        _styleSheetOfToolBoxMoreModuelFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfDropdownListFoldoutUss
    {
        get => _styleSheetOfDropdownListFoldoutUss.Value; set =>
        _styleSheetOfDropdownListFoldoutUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfLocCommentUss
    {
        get => _styleSheetOfLocCommentUss.Value; set =>
        _styleSheetOfLocCommentUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfBlockShadowUss
    {
        get => _styleSheetOfBlockShadowUss.Value; set =>
        _styleSheetOfBlockShadowUss.Value = value;
    }
    public static StyleSheet? StyleSheetOfWorkspaceUss
    {
        get => _styleSheetOfWorkspaceUss.Value; set =>
        _styleSheetOfWorkspaceUss.Value = value;
    }
    /// <summary>
    /// This sheet and the two after it can only be read, like that of the block view foldout. The
    /// slot is still asked on each access, since these are computed properties and not stored
    /// values.
    /// </summary>
    public static StyleSheet? StyleSheetOfCommentUss => _styleSheetOfCommentUss.Value;
    public static StyleSheet? StyleSheetOfScriptAreaUss => _styleSheetOfScriptAreaUss.Value;
    public static StyleSheet? StyleSheetOfFieldEditorsUss => _styleSheetOfFieldEditorsUss.Value;
}
