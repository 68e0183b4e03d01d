/*
 * Supplies views for labels, images, separators and variable names, which are shown but report no
 * edits to their fields. Size, text or colour is set once, when TakeView runs; only the variable
 * name rewrites its label in ShowValue.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

// The views of the fields that cannot be edited.

internal partial class FieldLabel
{
    public override VisualElement? GetSVGRoot() => View;

    protected override VisualElement? TakeView()
    {
        FieldLabelView? view = BlockViewFactory.GetPooledFieldView<FieldLabelView>(false);
        view?.SetOptClass(className);
        return view;
    }
}

internal sealed partial class FieldImage
{
    protected override VisualElement? TakeView()
    {
        FieldImageView? view = BlockViewFactory.GetPooledFieldView<FieldImageView>(false);
        view?.SetLocBoundSize(size.X, size.Y);
        view?.SetText(Text);
        return view;
    }
}

internal sealed partial class FieldVerticalSeperator
{
    protected override VisualElement? TakeView()
    {
        FieldVerticalSeparatorView? view = BlockViewFactory.GetPooledFieldView<FieldVerticalSeparatorView>(false);
        // The casts cut off fractions, so a width of 1.5 becomes 1.
        view?.SetWidthHeight((int)size.X, (int)size.Y);
        view?.SetColor(color);
        return view;
    }
}

internal sealed partial class FieldVariableGetter
{
    public void InitView() => Init(SourceBlock);

    protected override VisualElement TakeView()
    {
        // A plain label is no FieldView, so Init binds no pointer or value events to it, and on
        // release it is removed without going back to the pool.
        var label = new LocLabel { unEllipsis = true };
        label.AddToClassList(FieldView.labelClassName);
        return label;
    }

    protected override void ShowValue()
    {
        if (View is not LocLabel label) return;
        label.SetText(GetText());
        label.style.minWidth = null; // else the room of its first name stays, also for a shorter one
    }
}
