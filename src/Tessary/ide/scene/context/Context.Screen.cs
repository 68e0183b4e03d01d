using Engine;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>
/// What only a scene with a screen has. Scripts, stage and files use the interfaces, which do nothing until a screen takes their place.
/// The screen's own code uses the classes, which throw in a scene that lacks them.
/// </summary>
internal sealed partial class Context
{
    public IUIManager screen { get; set; } = NoScreen.Instance;
    public IEditorPanels editorPanels { get; set; } = NoScreen.Instance;
    public IToolbox toolbox { get; set; } = NoScreen.Instance;
    public IStageEditor stageEditor { get; set; } = NoScreen.Instance;
    public IStageGesture stageGesture { get; set; } = NoScreen.Instance;

    /// <summary>Null outside the lesson skin.</summary>
    public IStageWorld? stageWorld { get; set; }

    /// <summary>Null where no monitors are shown.</summary>
    public IMonitorLayer? monitorLayer { get; set; }

    public UIManager uiManager
    {
        get => screen as UIManager ?? throw Lacking();
        set => screen = value;
    }

    /// <summary>Keys and buttons as they are in this frame.</summary>
    public InputState input { get => field ?? throw Lacking(); set; }

    public InputManager inputManager { get => field ?? throw Lacking(); set; }
    public SceneShell shell { get => field ?? throw Lacking(); set; }
    public ODRManager odrManager { get => field ?? throw Lacking(); set; }

    private static InvalidOperationException Lacking() => new("This scene has no screen.");
}
