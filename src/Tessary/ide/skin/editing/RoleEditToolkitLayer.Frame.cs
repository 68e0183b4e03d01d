/*
 * Keeps one selection frame in step with the edited sprite. ShowTargetSelectedFrameUI replaces the
 * old frame with a new one, and UpdateSelectedFrameUI gives it its target, place, size and turn.
 * HideTargetSelectedFrameUI undoes the RegisterEvent call and forgets the frame at once, so later
 * updates no longer reach it while it fades out.
 */
using System.Numerics;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class RoleEditToolkitLayer
{
    private const double Upright = 90; // the direction in which a costume is not turned

    /// <summary>Null while no sprite has one.</summary>
    public TargetSelectedFrameUI? targetSelectedFrameUI { get; private set; }

    public void ShowTargetSelectedFrameUI(bool showFrameAnim)
    {
        HideTargetSelectedFrameUI();
        if (!_isShown || EditedSprite == null) return;
        var frame = targetSelectedFrameUI = new TargetSelectedFrameUI();
        // Index 0 puts the frame beneath the attribute row and the bubble.
        Insert(0, frame);
        frame.RegisterEvent(Context.inputManager);
        if (showFrameAnim) frame.FadeInAnim(null);
        else frame.FadeInAnimWithoutScale(null);
        UpdateSelectedFrameUI();
    }

    public void HideTargetSelectedFrameUI()
    {
        targetSelectedFrameUI?.UnRegisterEvent(Context.inputManager);
        targetSelectedFrameUI?.FadeOutAnim(frame => frame.RemoveFromHierarchy());
        targetSelectedFrameUI = null;
    }

    public void UpdateSelectedFrameUI()
    {
        if (targetSelectedFrameUI is not { } frame || EditedSprite is not { } sprite) return;
        // Comes before UpdateFrameUI, which reads Target to choose the buttons.
        frame.Target = sprite;
        Rect stage = localRect; // the layer lies exactly on the stage
        if (sprite is RenderedTarget3D { Renderable: false, RectInStageCoord: var model })
        {
            frame.UpdateFrameUI(stage, model.center.X, model.center.Y, model.width, model.height, 0);
            return;
        }
        Vector2 size = sprite.GetEditorFrameSize();
        // Direction 120 turns the frame by 30 degrees clockwise. In the other rotation styles the
        // frame stays level whatever the direction.
        double turn = sprite.rotationStyle == RenderedTarget.ROTATION_STYLE_ALL_AROUND ? sprite.Direction - Upright : 0;
        frame.UpdateFrameUI(stage, (float)sprite.X, (float)sprite.Y, size.X, size.Y, (float)turn);
    }
}
