namespace Tessary.IDEGUI;

internal sealed partial class UIManager
{
    /// <summary>The library that is open, else a new one to show. Null while there is no screen.</summary>
    public RoleImagePanelView? RolesAssetPanel => field is { parent: not null }
        ? field
        : field = AddPanel<RoleImagePanelView>(UiAssetLink.DocumentOfRoleImagePanel, panel =>
        {
            panel.context = context;
            panel.ScaleForSkin();
        });
}
