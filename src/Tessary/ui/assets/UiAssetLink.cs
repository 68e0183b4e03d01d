/*
 * Names the editor's documents and style sheets as properties and leaves loading and keeping to
 * AssetRegistry. The registry files an entry under the name of the calling property, which the
 * compiler passes in, so the getter and setter of one property meet at the same entry. The string
 * in a getter is the asset's name and may differ from the property's. Entries live in one static
 * store, so a property of the same name in another class that uses the registry would share its
 * entry.
 */
using Toolkit;
using static Tessary.OVGUI.AssetRegistry;

namespace Tessary.Blockwork;

/// <summary>Documents and style sheets of the block editor and its dialogs. Null for what is not there.</summary>
internal static class UiAssetLink
{
    /// <summary>
    /// A value set here is returned by later reads until it is replaced or the registry is cleared.
    /// Setting null makes the next read load the asset again.
    /// </summary>
    public static UiDocument? DocumentOfFoldout { get => Document("Foldout"); set => Keep(value); }
    public static UiDocument? DocumentOfNormalFoldout { get => Document("NormalFoldout"); set => Keep(value); }
    public static UiDocument? DocumentOfConfirmPanel { get => Document("ConfirmPanel"); set => Keep(value); }
    public static UiDocument? DocumentOfCheckBox { get => Document("CheckBox"); set => Keep(value); }

    /// <summary>
    /// The asset name equals that of DocumentOfFoldout, but the two don't collide, because the
    /// entries are filed under the property names.
    /// </summary>
    public static StyleSheet? StyleSheetOfFoldout { get => Sheet("Foldout"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfNormalFoldoutInStageAssetPanel { get => Sheet("StageAssetItemFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfNormalFoldoutInWorkspace { get => Sheet("NormalFoldoutUssInWorkspace"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfConfirmPanel { get => Sheet("ConfirmPanelUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfCheckBox { get => Sheet("CheckBox"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfBlockViewFoldoutUss => Sheet("BlockViewFoldoutUss");
    public static StyleSheet? StyleSheetOfToolBoxMoreModuelFoldoutUss { get => Sheet("ToolBoxMoreModulesFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfDropdownListFoldoutUss { get => Sheet("DropdownListFoldoutUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfLocCommentUss { get => Sheet("LocCommentUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfBlockShadowUss { get => Sheet("BlockShadowUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfWorkspaceUss { get => Sheet("DravoWorkspaceUss"); set => Keep(value); }
    public static StyleSheet? StyleSheetOfCommentUss => Sheet("CommentUss");
    public static StyleSheet? StyleSheetOfScriptAreaUss => Sheet("ScriptAreaUss");
    public static StyleSheet? StyleSheetOfFieldEditorsUss => Sheet("FieldEditorsUss");

    public static StyleSheet? StyleSheetOfBlockOption
    {
        // With isDravo false this loads and keeps BlockOptionMouldsUss. Once it turns true the
        // wanted name no longer matches the kept one, and DravoBlockOptionMouldsUss is loaded in
        // its place. One entry serves both, so each switch costs a load.
        get => Sheet("BlockOptionMouldsUss", "DravoBlockOptionMouldsUss");
        set => Keep(value);
    }
}
