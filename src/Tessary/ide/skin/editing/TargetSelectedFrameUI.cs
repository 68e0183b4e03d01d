/*
 * Draws a frame with corner buttons around a target and carries out what the buttons ask. Target
 * has to be set before UpdateFrameUI, which converts stage units to the parent's coordinates, lays
 * out frame and buttons, and ends with UpdateButtonState to show the buttons that fit the target.
 * Clicks on the delete, lock and eye buttons act on the target directly, while the frame and the
 * rotate and scale buttons are given to FollowPointer. The fades share one tween manager, so a new
 * fade replaces the last.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.TweenAnim;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The frame around the edited sprite, with buttons on its corners. Its origin is the sprite's centre.</summary>
internal sealed partial class TargetSelectedFrameUI : VisualElement
{
    public const string SELECTED_FRAME = "Icons/Dravo/SelectTargetFrame", ROLE_EDIT_DELETE = "Icons/Dravo/SpriteEditorDelete";
    public const string ROLE_EDIT_EYECLOSE = "Icons/Dravo/SpriteEditorEyeClose", ROLE_EDIT_EYEOPEN = "Icons/Dravo/SpriteEditorEyeOpen";
    public const string ROLE_EDIT_LOCK = "Icons/Dravo/SpriteEditorLock", ROLE_EDIT_LOCKED = "Icons/Dravo/SpriteEditorLocked";
    public const string ROLE_EDIT_ROT = "Icons/Dravo/SpriteEditorRot", ROLE_EDIT_SCALE = "Icons/Dravo/SpriteEditorScale";
    public const float BUTTON_SIZE = 66, HALF_BUTTON_SIZE = 33;
    public const float SHOW_ANIM_TIME = 0.3f, ANIM_TARGET_SCALE = 0.8f;

    /// <summary>
    /// In the parent's units, not those of the stage.
    /// </summary>
    private const float SmallestSide = 100; // leaves room between the buttons

    private static readonly Vector2 StageSize = new(VEStaticData.STAGE_WIDTH, VEStaticData.STAGE_HEIGHT);

    private readonly VisualElement frame = new() { name = "frame" };
    /// <summary>
    /// Delete and the two eyes share one corner, lock and unlock another. UpdateButtonState never
    /// shows two buttons on the same corner.
    /// </summary>
    private readonly VisualElement buttonDelete, buttonEyeClose, buttonEyeOpen, buttonLock, buttonUnlock, buttonRotate, buttonScale;
    private readonly TweenManager tm;

    public TargetSelectedFrameUI()
    {
        name = "TargetSelectedFrame";
        style.position = frame.style.position = Position.Absolute;
        frame.style.backgroundImage = AssetLoad.LoadSprite(SELECTED_FRAME);
        // Added before the buttons, so that they lie above it and take the press where they
        // overlap.
        Add(frame);
        buttonDelete = CreateEditorButton("delete", ROLE_EDIT_DELETE, OnDeleteTarget);
        buttonEyeClose = CreateEditorButton("eye-close", ROLE_EDIT_EYECLOSE, OnRemoveWhiteListTarget);
        buttonEyeOpen = CreateEditorButton("eye-open", ROLE_EDIT_EYEOPEN, OnAddWhiteListTarget);
        buttonLock = CreateEditorButton("lock", ROLE_EDIT_LOCK, OnLockTarget);
        buttonUnlock = CreateEditorButton("unlock", ROLE_EDIT_LOCKED, OnUnlockTarget);
        // This button and the next have no click action, because FollowPointer below drives them
        // by dragging.
        buttonRotate = CreateEditorButton("rotate", ROLE_EDIT_ROT, null);
        buttonScale = CreateEditorButton("scale", ROLE_EDIT_SCALE, null);
        FollowPointer(frame, EditMode.Move);
        FollowPointer(buttonRotate, EditMode.Rotate);
        FollowPointer(buttonScale, EditMode.Scale);
        tm = TweenManager.Init(this);
    }

    public RenderedTarget? Target { get; set; }

    /// <summary>In the parent.</summary>
    public Rect StageRect { get; private set; }

    /// <summary>Centre and size are in stage units.</summary>
    /// <param name="rotation">Degrees, clockwise.</param>
    public void UpdateFrameUI(Rect stageRect, float x, float y, float width, float height, float rotation)
    {
        StageRect = stageRect;
        // How many units of the parent one stage unit takes, for each axis.
        Vector2 units = stageRect.size / StageSize;
        // At least 1 on each side, so that an empty costume does not cause a division by zero in
        // the next step.
        Vector2 size = Vector2.Max(new Vector2(width, height) * units, Vector2.One);
        // Both sides grow by the same factor, which keeps the shape: 20 by 40 becomes 100 by 200,
        // while 150 by 300 stays.
        size *= MathF.Max(1, SmallestSide / MathF.Min(size.X, size.Y));
        // Stage y points up and the parent's y points down, hence the minus.
        translate = stageRect.center + new Vector2(x, -y) * units;
        rotate = rotation;
        frame.SetLocBoundSize(size);
        // Centres the frame on this element's origin. OnPointerDown reads this shift to find the
        // corner for resizing.
        frame.translate = -size / 2;
        buttonDelete.translate = buttonEyeClose.translate = buttonEyeOpen.translate = Corner(-1, -1);
        buttonLock.translate = buttonUnlock.translate = Corner(-1, 1);
        buttonRotate.translate = Corner(1, -1);
        buttonScale.translate = Corner(1, 1);

        // A model has an outline in place of a frame.
        bool isModel = Target is { Renderable: false };
        frame.Display(!isModel);
        // Stands centred above the outline, with the button's lower edge on the outline's top.
        if (isModel) buttonDelete.translate = new(-HALF_BUTTON_SIZE, -size.Y / 2 - BUTTON_SIZE);
        UpdateButtonState();

        // Gives a button's upper left point so that its middle lies on the corner. For a frame of
        // 200 by 100, Corner(1, 1) is (100, 50) - (33, 33) = (67, 17).
        Vector2 Corner(int side, int level) => new Vector2(side, level) * size / 2 - new Vector2(HALF_BUTTON_SIZE);
    }

    public void UpdateButtonState()
    {
        // Without a target the buttons stay as they are.
        if (Target is not { disabled: var isLocked } sprite) return;
        // False for a model, which also loses the rotate and scale buttons below, so that delete
        // is the only button it can have.
        bool mayLock = IDEProxy.IsTeacherMode && sprite.Renderable;
        buttonDelete.Display(!isLocked);
        buttonEyeClose.Display(mayLock && isLocked && !sprite.isEditable);
        buttonEyeOpen.Display(mayLock && isLocked && sprite.isEditable);
        buttonLock.Display(mayLock && !isLocked);
        buttonUnlock.Display(mayLock && isLocked);
        buttonRotate.Display(sprite.Renderable);
        buttonScale.Display(sprite.Renderable);
    }

    /// <summary>A point of the parent in stage units.</summary>
    public Vector2 ConvertToStagePos(Vector2 pos) => (pos - StageRect.center) * StageSize / StageRect.size * new Vector2(1, -1);

    public void FadeInAnim(Action<TargetSelectedFrameUI>? callback)
    {
        // Starts small; the animation started by the next call brings the scale back to 1.
        scale = new(ANIM_TARGET_SCALE);
        FadeInAnimWithoutScale(callback);
    }

    public void FadeInAnimWithoutScale(Action<TargetSelectedFrameUI>? callback)
    {
        style.opacity = 0;
        // A frame that was not shrunk is at scale 1 already, so only its opacity is seen to
        // change.
        Animate(opacity: 1, size: 1, callback);
    }

    public void FadeOutAnim(Action<TargetSelectedFrameUI>? callback)
    {
        pickingMode = PickingMode.IgnoreSubtree; // its sprite may be gone
        Animate(opacity: 0, ANIM_TARGET_SCALE, callback);
    }

    /// <summary>
    /// Does nothing without a target or an asset panel.
    /// </summary>
    public void OnDeleteTarget() => Target?.context.uiManager.StageAssetPanel?.DeleteTarget(Target);

    /// <summary>
    /// The closed eye shows while isEditable is false. A click makes it true, and the open eye,
    /// whose handler does the reverse, takes its place.
    /// </summary>
    public void OnRemoveWhiteListTarget() => Change(sprite => sprite.isEditable = true);

    public void OnAddWhiteListTarget() => Change(sprite => sprite.isEditable = false);

    /// <summary>
    /// Sets both flags together; the choice of buttons depends on disabled.
    /// </summary>
    public void OnLockTarget() => Change(sprite => sprite.disabled = sprite.isLocked = true);

    public void OnUnlockTarget() => Change(sprite => sprite.disabled = sprite.isLocked = false);

    private void Change(Action<RenderedTarget> change)
    {
        if (Target is not { } sprite) return;
        change(sprite);
        // Comes after the change, so that whoever is told reads the new state. The buttons are
        // then chosen again, which swaps lock for unlock or one eye for the other.
        sprite.Sprite?.TargetDataChange();
        UpdateButtonState();
    }

    private void Animate(float opacity, float size, Action<TargetSelectedFrameUI>? callback)
    {
        // A fade still running would pull scale and opacity the other way.
        tm.StopAll();
        tm.TweenUI(this).ScaleTo(SHOW_ANIM_TIME, new(size), Easing.CubicInOut).Start();
        // Runs beside the scaling and for the same time. The callback waits for the end of this
        // fade, which lets HideTargetSelectedFrameUI remove the frame only once it has faded.
        tm.TweenUI(this).FadeTo(SHOW_ANIM_TIME, opacity, Easing.CubicInOut).Call(_ => callback?.Invoke(this)).Start();
    }

    private VisualElement CreateEditorButton(string name, string picture, Action? clicked)
    {
        var button = new VisualElement { name = name };
        button.AddToClassList("frame-button");
        button.style.position = Position.Absolute;
        button.style.backgroundImage = AssetLoad.LoadSprite(picture);
        button.SetLocBoundSize(BUTTON_SIZE, BUTTON_SIZE);
        if (clicked != null) button.AddManipulator(new OVGUI.ButtonManipulator(clicked));
        Add(button);
        return button;
    }
}
