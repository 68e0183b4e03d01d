/*
 * Keeps its number as the text of the input field and reads it back through Read, so there is no
 * second copy to hold in step. Typing and the arrows both end in SetValue, which clamps, writes
 * the text and notifies.
 */
using System.Globalization;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A field for a whole number, with arrows that count up and down. It never holds anything outside its range.</summary>
internal sealed class PaintNumberInput : VisualElement
{
    private readonly StrongerTextField _inputField = new();
    private readonly VisualElement _arrows = new() { name = "Arrows" };
    private int _min = 1, _max = 100;

    public PaintNumberInput()
    {
        Add(_inputField);
        Add(_arrows);
        AddArrow("Up", "Icons/Blocks/comment-arrow-up", OnIncrease);
        AddArrow("Down", "Icons/Blocks/comment-arrow-down", OnDecrease);
        RegisterCallback<InputEvent>(OnInputEvent);
    }

    /// <summary>Gets every value that the user sets.</summary>
    public Action<int>? ValueChangeCallback { get; set; }

    public int GetValue() => Read(_inputField.value);

    public void SetValue(int value, bool notify)
    {
        value = Math.Clamp(value, _min, _max);
        _inputField.value = value.ToString(CultureInfo.InvariantCulture);
        if (notify) ValueChangeCallback?.Invoke(value);
    }

    /// <summary>
    /// Needs min no greater than max, or Math.Clamp throws. The text shown is not rewritten, so set
    /// the range before the value.
    /// </summary>
    public void SetRange(int min, int max) => (_min, _max) = (min, max);

    /// <summary>
    /// The field and the arrows are children that take the pointer themselves, so the whole subtree
    /// has to be ignored.
    /// </summary>
    public void SetEnable(bool enable) => pickingMode = enable ? PickingMode.Position : PickingMode.IgnoreSubtree;

    private void AddArrow(string arrowName, string picture, Action step)
    {
        var icon = new VisualElement { pickingMode = PickingMode.Ignore };
        (icon.style.backgroundImage, icon.style.backgroundTint) = (AssetLoad.LoadSprite(picture), PaintToolItem.NormalTintColor);
        var arrow = new VisualElement { name = arrowName };
        arrow.Add(icon);
        arrow.AddManipulator(new ButtonManipulator(step));
        _arrows.Add(arrow);
    }

    /// <summary>
    /// At the end of the range the callback still runs: with a maximum of 100, 100 becomes 101, is
    /// clamped, and 100 is reported again.
    /// </summary>
    private void OnIncrease() => SetValue(GetValue() + 1, true);

    private void OnDecrease() => SetValue(GetValue() - 1, true);

    private void OnInputEvent(InputEvent e)
    {
        // Runs at each edit, not when typing ends: in a range of 1 to 100, typing 250 puts 100 in
        // the field as soon as the last digit comes.
        SetValue(Read(e.newData), true);
        if (e.newData.Length == 0) _inputField.SelectAll(); // the next digit replaces the number that was put in
    }

    /// <summary>
    /// Text that does not parse as an int gives the minimum, so callers need no error case.
    /// </summary>
    private int Read(string text) =>
        int.TryParse(TypedNumber.Plain(text), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value)
            ? Math.Clamp(value, _min, _max)
            : _min;
}
