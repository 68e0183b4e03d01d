/*
 * Pairs typed fields with pooled editing views and carries edits back. A change made in the view
 * reaches the field through OnViewEdited, and the field's SetValue stores it.
 */
using Toolkit;

namespace Tessary.Blockwork;

// The views of the fields whose value is typed or picked freely.

internal partial class FieldTextInput
{
    protected override VisualElement? TakeView() => BlockViewFactory.GetPooledFieldView<FieldTextInputView>(false);

    /// <summary>
    /// Not reached while the field itself is writing to the view, since OnValueChanged returns
    /// first; this keeps the two from answering each other.
    /// </summary>
    protected override void OnViewEdited(string newValue) => SetValue(newValue);
}

internal sealed partial class FieldNumber
{
    protected override VisualElement? TakeView()
    {
        FieldNumberView? view = BlockViewFactory.GetPooledFieldView<FieldNumberView>(false);
        // A reused view may hold another field's limits, so they are replaced here.
        view?.SetInfo(min, max, precision);
        return view;
    }
}

internal sealed partial class FieldAngle
{
    protected override VisualElement? TakeView() => BlockViewFactory.GetPooledFieldView<FieldAngleView>(IsInShadow);
}

internal sealed partial class FieldNote
{
    protected override VisualElement? TakeView() => BlockViewFactory.GetPooledFieldView<FieldNoteView>(IsInShadow);
}

internal sealed partial class FieldColourSlider
{
    protected override VisualElement? TakeView()
    {
        (SourceBlock as BlockSvg)?.UseFixedBorderColor();
        return BlockViewFactory.GetPooledFieldView<FieldColorSliderView>(IsInShadow);
    }

    protected override void OnViewEdited(string newValue) => SetValue(newValue);
}
