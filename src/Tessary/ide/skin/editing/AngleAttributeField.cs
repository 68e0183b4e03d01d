/*
 * Links the attribute box to a dial and a group of mode toggles, which GetEditor makes once and
 * brings up to date at each call. A move of the dial sets value, which stores the text and shows
 * it in the box. The mode is kept apart from the value and has its own event.
 */
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The box for a sprite's direction. It is set with a dial, and every move of the dial counts at once.</summary>
internal sealed class AngleAttributeField : AttributeField
{
    private MultiModeDarkAngleEditor? angleEditor;
    private RotationMode rotationMode;

    /// <summary>The user has picked another mode.</summary>
    public event Action<RotationMode>? RotationModeChangedEvent;

    /// <summary>
    /// The numbers are also the toggle group's values, so the order must match its buttons: Flip is
    /// 1.
    /// </summary>
    public enum RotationMode { Normal, Flip, None }

    public override VisualElement GetEditor()
    {
        if (angleEditor == null)
        {
            angleEditor = new MultiModeDarkAngleEditor();
            angleEditor.AngleEditor.ValueChangedEvent += OnAngleChanged;
            angleEditor.RotationModeToggleGroup.RegisterCallback<ChangeEvent<int>>(OnRotationModeChanged);
        }
        angleEditor.AngleEditor.SetCurrentAngle(value);
        angleEditor.RotationModeToggleGroup.value = (int)rotationMode;
        return angleEditor;
    }

    /// <summary>Raises no event.</summary>
    public void SetRotationMode(RotationMode mode)
    {
        // Stored before the toggle is set, so that a change event from the toggle finds nothing
        // new and is dropped.
        rotationMode = mode;
        if (Edit) angleEditor?.RotationModeToggleGroup.value = (int)mode;
    }

    public override void SetValueWithoutNotify(string text)
    {
        base.SetValueWithoutNotify(text);
        if (!Edit) return;
        // The base class leaves the box alone during an edit. Here it must follow the dial,
        // because ending the edit stores the box's text: without this, a turn from 0 to 90 would
        // be undone.
        Show(text);
        angleEditor?.AngleEditor.SetCurrentAngle(text);
    }

    private void OnAngleChanged(float angle) => value = TextOf(angle);

    private void OnRotationModeChanged(ChangeEvent<int> change)
    {
        if ((RotationMode)change.newValue == rotationMode) return;
        rotationMode = (RotationMode)change.newValue;
        RotationModeChangedEvent?.Invoke(rotationMode);
    }
}
