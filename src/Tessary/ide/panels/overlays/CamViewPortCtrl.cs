using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.IDEGUI;

/// <summary>Lets a host put the stage at the left edge of the window, below a bar of its own.</summary>
internal static class CamViewPortCtrl
{
    /// <summary>The screen whose stage is placed: that of the scene, unless another is set.</summary>
    public static UIManager? Cam
    {
        get => SceneState.Of<State>().Screen ??= (UIHelper.RootPanel as RootConfigView)?.context?.uiManager;
        set => SceneState.Of<State>().Screen = value;
    }

    /// <summary>All three in pixels.</summary>
    public static void SetViewPort(float sizeX, float sizeY, float upBarHight) =>
        Cam?.StageGesture.ChangeStageViewLayout(new(0, Cam.WindowHeight - sizeY - upBarHight, sizeX, sizeY));

    private sealed class State
    {
        public UIManager? Screen { get; set; }
    }
}
