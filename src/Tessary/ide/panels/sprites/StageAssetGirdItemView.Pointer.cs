/*
 * Turns pointer input on a tile into callbacks for the owner, in one of two modes. In tap mode a
 * release is tested against the tile's buttons and otherwise counts as a click on the tile; in
 * drag mode press, over and leave are reported with the tile's index. Shake switches the mode and
 * runs the wiggle, while renaming detaches both sets of handlers until it ends. MakeHandlers has
 * to run before Shake, which attaches the sets it makes.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageAssetGirdItemView
{
    private const float shakeLevel = 10, shakeDelta = 0.1f;
    private const float speed = 30; // radians a second
    private const double ShakeStepMs = 16;

    private Manipulator[] _tapHandlers = [], _dragHandlers = [], _attached = [];
    /// <summary>
    /// Non-null while the wiggle is scheduled; FocusOut reads it to choose the mode to go back to
    /// after renaming.
    /// </summary>
    private ScheduledItem? _shake;
    private float frameTime;
    private bool isPointerDown;

    public Action<int>? ClickCallBack { get; set; }

    public Action<Vector2, StageAssetGirdItemView>? LongPressCallBack { get; set; }

    public Action<int>? PointerOverCallBack { get; set; }

    public Action<Vector2, int>? PointerDownCallBack { get; set; }

    public Action<int>? PointerLeaveCallBack { get; set; }

    public Action<StageAssetGirdItemView>? SettingBtnCallBack { get; set; }

    public Action<StageAssetGirdItemView>? DeleteBtnCallBack { get; set; }

    public Action<StageAssetGirdItemView>? EditorBtnCallBack { get; set; }

    /// <summary>While the tiles can be dragged they wiggle, and report presses in place of taps.</summary>
    public void Shake(bool shake)
    {
        ModeChange(shake);
        if (shake)
        {
            // A second call with true keeps the running timer; two of them would double the speed.
            _shake ??= schedule.Every(ShakeStepMs, IE_Shake);
            return;
        }
        _shake?.Pause();
        _shake = null;
        CenterImage.translate = Vector2.Zero;
    }

    private static bool IsHit(VisualElement element, Vector2 position) =>
        element.resolvedStyle.display != Toolkit.Display.None && element.worldBound.Contains(position);

    private void MakeHandlers()
    {
        var click = new ListItemButtonManipulator(OnPointerClick);
        // The long press comes first, because a button keeps its press from later handlers.
        _tapHandlers = VEStaticData.isDravo ? [click] : [new LongPressManipulator(OnLongPress), click];
        _dragHandlers =
        [
            new PointerOverManipulator(OnPointerOver), new PointerDownManipulator(OnPointerDown),
            new PointerLeaveManipulator(OnPointerLeave),
        ];
        ModeChange(shakeMode: false);
    }

    private void ModeChange(bool shakeMode) => Attach(shakeMode ? _dragHandlers : _tapHandlers);

    private void Attach(Manipulator[] handlers)
    {
        // Compares array references, so asking again for the attached set registers no handler
        // twice.
        if (handlers == _attached) return;
        foreach (Manipulator handler in _attached) RemoveManipulator(handler);
        foreach (Manipulator handler in handlers) AddManipulator(handler);
        _attached = handlers;
    }

    private void IE_Shake(TimerState time)
    {
        if (curItemType != StageAssetType.Role) return;
        frameTime += time.deltaTime / 1000 * speed;
        var (sin, cos) = MathF.SinCos(frameTime);
        // The picture runs on a circle of radius 10 * 0.1 = 1, shifted by -0.05 on both axes: at
        // angle 0 it is at (-0.05, 0.95). A step of 16 ms adds 0.48 radians.
        CenterImage.translate = (new Vector2(sin, cos) * shakeLevel - new Vector2(0.5f)) * shakeDelta;
    }

    private void OnPointerClick(EventBase e)
    {
        if (e is not PointerUpEvent { position: var position }) return;
        if (ButtonAt(position) is { } button) button(this);
        else ClickCallBack?.Invoke(indexInList);
    }

    /// <summary>
    /// Null makes the press a plain click on the tile. That is also the result on the name while
    /// the pencil is hidden, and on a button whose callback is not set.
    /// </summary>
    private Action<StageAssetGirdItemView>? ButtonAt(Vector2 position)
    {
        if (VEStaticData.isDravo) return _isSelected && IsHit(this.Required("Card"), position) ? EditorBtnCallBack : null;
        if (IsHit(EditorBtn, position)) return EditorBtnCallBack;
        if (IsHit(InputName, position)) return EditorBtn.resolvedStyle.display == Toolkit.Display.None ? null : EditorBtnCallBack;
        if (IsHit(SettingBtn, position)) return SettingBtnCallBack;
        return IsHit(DeleteBtn, position) ? DeleteBtnCallBack : null;
    }

    private void OnLongPress(Vector2 position) => LongPressCallBack?.Invoke(position, this);

    private void OnPointerOver() => PointerOverCallBack?.Invoke(indexInList);

    private void OnPointerDown(Vector2 position)
    {
        isPointerDown = true;
        PointerDownCallBack?.Invoke(position, indexInList);
    }

    private void OnPointerLeave()
    {
        // A leave counts only after a press on this tile, and once for each press.
        if (!isPointerDown) return;
        isPointerDown = false;
        PointerLeaveCallBack?.Invoke(indexInList);
    }
}
