using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Starts the scripts of clicked sprites. The stage reports every press and release.</summary>
internal sealed class DummyMouse(BlockRunner runner, Context context) : IMouse
{
    private const string SpriteHat = "event_whenthisspriteclicked";
    private const string StageHat = "event_whenstageclicked";

    private bool isDown;
    private bool _clicksAtRelease;

    /// <param name="target">Null for the empty stage.</param>
    public void MouseDown(RenderedTarget? target)
    {
        _clicksAtRelease = target is { isStage: false } sprite && MayPlace(sprite);
        if (target == null || target.isStage) runner.RunHats(StageHat);
        else if (!_clicksAtRelease) runner.RunHats(SpriteHat, optTarget: target);
        isDown = true;
    }

    /// <summary>A sprite that can be dragged is clicked when it is let go without having moved.</summary>
    public void MouseUp(RenderedTarget? target)
    {
        if (_clicksAtRelease && target is { dragging: false }) runner.RunHats(SpriteHat, optTarget: target);
        isDown = _clicksAtRelease = false;
    }

    public bool IsDown() => isDown;

    public float GetZedavuzX() => context.stageGesture.CurMousePos.x;

    public float GetZedavuzY() => context.stageGesture.CurMousePos.y;

    public void Dispose() => isDown = false;

    /// <summary>
    /// The press may begin a drag. While nothing runs, that is true of every sprite that is being edited: its script must not move it
    /// away from under the pointer. A game that runs is played, and reacts at once.
    /// </summary>
    private bool MayPlace(RenderedTarget sprite) => sprite.draggable || (!runner.IsRunning && context.stageGesture.CanDrag(sprite));
}
