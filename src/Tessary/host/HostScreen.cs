using Engine;
using Tessary.IDEGUI;
using Tessary.Scenes;

namespace Tessary.Proxy;

/// <summary>What only a host shows over the editor. Each new scene begins without any of it.</summary>
public sealed class HostScreen
{
    private readonly IDE _scene;
    private readonly UIManager _screen;

    private HostScreen(IDE scene, UIManager screen) => (_scene, _screen) = (scene, screen);

    /// <summary>Null while no editor is open.</summary>
    public static HostScreen? Current =>
        SceneHost.Current?.Find<IDE>() is { context.uiManager: var screen } scene ? new(scene, screen) : null;

    /// <summary>The picture of the code that leads to a published work, for the next share panel. Without one it shows a phone.</summary>
    public Texture? ShareCode { set => _screen.ShareCode = value; }

    private WorkEndTipView? ChallengeEnd => _screen.Root?.Q<WorkEndTipView>();

    /// <summary>
    /// Leads a child to publish a free creation: covers, name, introduction. The work arrives in
    /// <see cref="Platforms.BridgeBase.UploadHomeworkAsync"/>; a success leads to the share panel.
    /// </summary>
    public void ShowPublishWizard() => _ = _screen.UploadPanelView;

    public void ShowSharePanel() => _ = _screen.WinPanelView;

    /// <summary>
    /// Congratulates, counts down three seconds, and then calls the listener for the next chapter. It covers the editor until the host
    /// goes on to another scene or hides it.
    /// </summary>
    public void ShowChallengeEnd()
    {
        if (ChallengeEnd is null) _screen.ShowWorkEndTip(); // a lesson's scripts may report a pass twice
    }

    public void HideChallengeEnd() => ChallengeEnd?.RemoveFromHierarchy();

    /// <summary>Axes over the stage of the lesson skin, with the coordinates of a point that can be dragged.</summary>
    public void ShowAxes(bool isShown) => _screen.ShowAxis(isShown);

    /// <summary>Frame rate and memory.</summary>
    public void ShowDebugOverlay(bool isShown) => _scene.showFPS = isShown;
}
