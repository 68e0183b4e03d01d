using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Starts the scripts of clicked sprites. The stage reports every press and release.</summary>
internal sealed class DummyMouse(BlockRunner runner, Context context) : IMouse
{
    private const string SpriteHat = "event_whenthisspriteclicked";
    private const string StageHat = "event_whenstageclicked";

    private bool isDown;

    /// <param name="target">Null for the empty stage.</param>
    public void MouseDown(RenderedTarget? target)
    {
        if (target == null || target.isStage) runner.RunHats(StageHat);
        else if (!target.draggable) runner.RunHats(SpriteHat, optTarget: target);
        isDown = true;
    }

    /// <summary>A sprite that can be dragged is clicked when it is let go without having moved.</summary>
    public void MouseUp(RenderedTarget? target)
    {
        if (target is { isStage: false, draggable: true, dragging: false }) runner.RunHats(SpriteHat, optTarget: target);
        isDown = false;
    }

    public bool IsDown() => isDown;

    public float GetZedavuzX() => context.stageGesture.CurMousePos.x;

    public float GetZedavuzY() => context.stageGesture.CurMousePos.y;

    public void Dispose() => isDown = false;
}
