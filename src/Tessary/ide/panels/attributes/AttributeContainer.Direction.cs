/*
 * Handles the direction part of the attribute bar: it opens the dial pop-up at the direction
 * field, passes turns and rotation styles to the edited sprite, and brings changes made elsewhere
 * back to the field and the dial. curFoldout is set from opening until the close callback, and a
 * notification with true or false marks both ends.
 */
using Tessary.Proxy;
using Tessary.VM;

namespace Tessary.IDEGUI;

internal sealed partial class AttributeContainer
{
    private const string FoldoutNotification = "EVT_ANGLE_FOLD_OUT_VIEW_VISIBLE";

    private static readonly string[] RotationStyles =
        [RenderedTarget.ROTATION_STYLE_ALL_AROUND, RenderedTarget.ROTATION_STYLE_LEFT_RIGHT, RenderedTarget.ROTATION_STYLE_NONE];

    private AngleFoldoutView? curFoldout;

    /// <summary>
    /// Follow turns away the stage and a number that is unchanged once rounded, so 90.3 after 90
    /// moves neither the field nor the dial.
    /// </summary>
    public void SetDir(double direction)
    {
        if (!Follow(DirField, curData.dirValue, direction)) return;
        curData = curData with { dirValue = Round(direction) };
        curFoldout?.SetMoveArrowPosByAngle(curData.dirValue);
    }

    /// <summary>Shows a rotation style that was set elsewhere.</summary>
    public void SetDirStyle(int index) => curFoldout?.toggleGroup.SetToggleState(index);

    public void OnAngleToggleChange(int index)
    {
        if (index >= 0 && index < RotationStyles.Length) EditedSprite?.setRotationStyle(RotationStyles[index]);
    }

    public void CloseFoldout() => curFoldout?.Hide();

    private void ShowFoldout()
    {
        // Does nothing while a pop-up is open, for the stage, or once the sprite is deleted.
        if (curFoldout != null || EditedSprite is not { } sprite || context.uiManager.Root is not { } root) return;
        curFoldout = new AngleFoldoutView(context) { RootPanel = root, CloseFoldoutCallBack = OnFoldoutClose };
        IDEProxy.SendNotification(FoldoutNotification, true);
        curFoldout.AngleEditor.ValueChangedEvent = OnSetDir;
        curFoldout.ShowPanel(DirField.worldBound);
        curFoldout.SetMoveArrowPosByAngle(curData.dirValue);
        SetDirStyle(Array.IndexOf(RotationStyles, sprite.rotationStyle));
    }

    private void OnSetDir(float angle)
    {
        // The field shows what setDirection returns, not the angle of the dial.
        if (EditedSprite is { } sprite) Show(DirField, (int)sprite.setDirection(angle));
    }

    private void OnFoldoutClose()
    {
        curFoldout = null;
        IDEProxy.SendNotification(FoldoutNotification, false);
    }
}
