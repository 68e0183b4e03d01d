using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The menu of a sprite's tile.</summary>
internal sealed class SpriteMenu : LocNormalFoldout
{
    private const float foldoutItemSize = 35;

    public SpriteMenu()
    {
        defaultItemHeight = foldoutItemSize;
        this.AddStyleSheet(UiAssetLink.StyleSheetOfStageAssetItemFoldoutUss);
    }

    public enum Choice { Duplicate, Delete, Export, Drag }

    /// <summary>The texts, in the order of the choices.</summary>
    public static string[] FoldoutItems(Context context) =>
        Array.ConvertAll([LanguageId.duplicate, LanguageId.delete, LanguageId.export, LanguageId.canDrag], context.Text);

    protected override void SetItems(IReadOnlyList<string>? data)
    {
        base.SetItems(data);
        // A single sprite has no file format yet.
        ListView.bindItem += (item, index) => item.SetEnabled(index != (int)Choice.Export);
    }
}
