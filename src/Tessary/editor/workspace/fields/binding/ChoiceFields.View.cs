/*
 * Connects the dropdown, variable and grid fields to pooled views. TakeView fetches a view and
 * fits it to the field, and ShowValue then fills it with the value and its text. Colours are read
 * from a block, not taken from the caller: SetColor paints the view's own box or, for an ellipse
 * or a shadow grid, the whole block through ColourFilledBlock. ColourGiver picks the block to read
 * from, so that a shadow matches the block it sits in.
 */
using SkiaSharp;
using Toolkit;
using static Tessary.Blockwork.FieldDropdownView;
using static Tessary.Blockwork.FieldGridView;

namespace Tessary.Blockwork;

// The views of the fields whose value is one of a list.

internal abstract partial class Field
{
    /// <summary>The block whose colours a choice wears: a menu that fills a shadow wears those of the block around it.</summary>
    private protected Block? ColourGiver(bool fillsBlock) =>
        fillsBlock && IsInShadow ? SourceBlock?.GetParent() ?? SourceBlock : SourceBlock;

    /// <summary>Colours the block that the field fills as the box of a menu.</summary>
    private protected void ColourFilledBlock()
    {
        // The colours are the giver's, but the block painted is the field's own. Nothing happens
        // until that block has a view.
        if (ColourGiver(true) is not { } giver || SourceBlock is not BlockSvg { blockView: { } view }) return;
        view.ChangeImageColor(giver.GetColourSecondary());
        view.ChangeInk(giver.GetColour());
    }
}

internal partial class FieldDropdown
{
    public FieldDropdownView? fieldDropdownView => View as FieldDropdownView;

    public void SetType(DropdownType type)
    {
        fieldDropdownView?.SetType(type);
        // Must follow the new type, because SetColor chooses by it between the box and the block.
        SetColor(Color);
    }

    /// <summary>The view takes its colours from the block, whichever is given.</summary>
    public override void SetColor(SKColorF color)
    {
        base.SetColor(color);
        if (fieldDropdownView is not { } view || SourceBlock is not { } block) return;
        if (view.CurrentDropDownType == DropdownType.Ellipse) ColourFilledBlock();
        else view.SetColor(block.GetColourSecondary(), block.GetColourTertiary());
    }

    public override void FieldChangeToBleak(bool toBleak)
    {
        // An ellipse in a shadow is greyed from the parent's colours, a rectangle from those of
        // its own block.
        if (fieldDropdownView is not { } view || ColourGiver(view.CurrentDropDownType == DropdownType.Ellipse) is not { } giver) return;
        view.FieldChangeToBleak(toBleak, giver.GetColourSecondary(), giver.GetColourTertiary());
    }

    protected override VisualElement? TakeView() => Prepare(BlockViewFactory.GetPooledFieldView<FieldDropdownView>(IsInShadow));

    protected override void ShowValue()
    {
        fieldDropdownView?.SetValue(value);
        fieldDropdownView?.SetText(Text);
    }

    private protected FieldDropdownView? Prepare(FieldDropdownView? view)
    {
        // Pooled views are reused, so the shadow state is set anew whenever one is taken.
        view?.SetShadow(IsInShadow);
        return view;
    }
}

internal sealed partial class FieldVariable
{
    protected override VisualElement? TakeView() => Prepare(BlockViewFactory.GetPooledFieldView<FieldVariableView>(IsInShadow));
}

internal sealed partial class FieldGrid
{
    public FieldGridView? fieldGridView => View as FieldGridView;

    /// <summary>The view takes its colours from the block, whichever is given.</summary>
    public override void SetColor(SKColorF color)
    {
        base.SetColor(color);
        if (fieldGridView is not { } view || SourceBlock is not { } block) return;
        if (view.IsShadow) ColourFilledBlock();
        else view.SetColor(block.GetColourSecondary(), block.GetColourTertiary());
    }

    public override void FieldChangeToBleak(bool toBleak)
    {
        if (fieldGridView is not { } view || ColourGiver(view.IsShadow) is not { } giver) return;
        view.FieldChangeToBleak(toBleak, giver.GetColourSecondary(), giver.GetColourTertiary());
    }

    protected override VisualElement? TakeView()
    {
        FieldGridView? view = BlockViewFactory.GetPooledFieldView<FieldGridView>(IsInShadow);
        view?.SetShadow(IsInShadow);
        // The number of options picks the layout: 4 leave the cells beside the centre, 8 drop the
        // centre, and another count, such as 9 or 5, offers all nine.
        view?.SetType(menuOptions.Length switch { 4 => GridViewType.Four, 8 => GridViewType.Eight, _ => GridViewType.Nine });
        return view;
    }

    protected override void ShowValue()
    {
        // The view ignores null and would keep its former choice, so a missing value is passed as
        // a text.
        fieldGridView?.SetValue(value ?? "");
        fieldGridView?.SetText(Text);
    }
}
