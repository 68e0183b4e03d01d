using Tessary.Blockwork;
using Tessary.OVGUI;

namespace Tessary.IDEGUI;

/// <summary>The panels for sprites, costumes and sounds. Each is null while the screen has no such panel.</summary>
internal sealed partial class UIManager
{
    private AttributeContainer? _attributeContainer;
    private StageAssetPanelView? _stageAssetPanel;
    private RoleEditorPanelView? _rolesEditorPanel;

    public AttributeContainer? AttributeContainer
    {
        get
        {
            if (_attributeContainer == null && Root?.Q<AttributeContainer>() is { } found) (_attributeContainer = found).context = context;
            return _attributeContainer;
        }
        set => _attributeContainer = value;
    }

    /// <summary>The list of sprites.</summary>
    public StageAssetPanelView? StageAssetPanel
    {
        get
        {
            if (_stageAssetPanel != null || Root == null) return _stageAssetPanel;
            if (!VEStaticData.isDravo) _stageAssetPanel = new StageAssetPanelView(context) { name = nameof(StageAssetPanelView) };
            else if (Root.Q<StageAssetPanelView>() is { } found)
            {
                (_stageAssetPanel = found).context = context;
                found.DravoModeInit();
            }
            return _stageAssetPanel;
        }
        set => _stageAssetPanel = value;
    }

    /// <summary>The dialog with costumes and sounds, hidden until it is asked to show.</summary>
    public RoleEditorPanelView? RolesEditorPanel
    {
        get => _rolesEditorPanel ??= AddPanel<RoleEditorPanelView>(UiAssetLink.DocumentOfRoleEditorPanel, panel =>
        {
            panel.context = context;
            panel.Display(false);
        });
        set => _rolesEditorPanel = value;
    }

    /// <summary>The dialog with costumes and sounds while it shows, else null; this never makes it.</summary>
    public RoleEditorPanelView? OpenRolesEditorPanel => _rolesEditorPanel is { IsOpen: true } ? _rolesEditorPanel : null;

    /// <summary>Puts the sprite list on the screen, and lets the panels follow the project.</summary>
    private void AddSpritePanels()
    {
        if (StageAssetPanel is { } list) (VEStaticData.isDravo ? Root : Root?.LeftContainer)?.Add(list);
        context.editorPanels = new EditorPanels(context);
    }
}
