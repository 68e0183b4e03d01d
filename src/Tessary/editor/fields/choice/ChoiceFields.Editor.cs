/*
 * Opens the pop-ups of two choice fields and brings the pick back to the field. In both,
 * ShowEditor takes a menu or board from the bundle that BeginEditing returns, colours it after the
 * block, subscribes to its click event and shows it with OnEditorHide as a callback. A pick hides
 * the pop-up, passes the id to OnItemSelected and ends the editing. OnEditorHide restores the
 * colour and ends the editing.
 */
using SkiaSharp;
using static Tessary.Blockwork.FieldDropdownView;

namespace Tessary.Blockwork;

// The menu and the grid of directions. While its pop-up is open, the field is darker.

internal partial class FieldDropdown
{
    public override void ShowEditor()
    {
        Scene?.tracker.Track_BlockValueSelect();
        if (GetOptions() is not { Length: > 0 } options || fieldDropdownView is not { } view) return;
        bool fillsBlock = view.CurrentDropDownType == DropdownType.Ellipse;
        if (ColourGiver(fillsBlock) is not { } giver || BeginEditing()?.customEditor is not DropdownMenuView menu) return;

        // Each row takes the ink when it is added, so this has to come before the loop.
        menu.Ink = BlockInk.On(giver.GetColour());
        foreach (FieldDropdownMenu option in options) menu.AddAMenuItem(option.Value, option.Text, option.Visible, true);
        // Comes after the rows, because the menu ignores an id that it has no row for.
        menu.value = ChosenEntry;
        menu.ItemClickEvent += OnMenuItemClick;

        SKColorF border = giver.GetColourTertiary();
        // An ellipse fills its block, so the block's image is darkened; otherwise the field's own
        // view is.
        if (fillsBlock) (SourceBlock as BlockSvg)?.blockView?.ChangeImageColor(border);
        else view.SetColor(border, border);
        ShowPopUp(menu, giver.GetColour(), border, fillsBlock, OnEditorHide);
    }

    private void OnMenuItemClick(string id)
    {
        DropDownKit.Hide();
        OnItemSelected(id);
        EndEditing();
    }

    private void OnEditorHide()
    {
        SetColor(Color);
        EndEditing();
    }
}

internal partial class FieldDropdownView
{
    public override EditorViewBundle ShowEditor()
    {
        // A new menu for each opening, which starts at the offset in scrollPos.
        var menu = new DropdownMenuView(scrollPos);
        menu.OnScrollEvent += OnMenuScroll;
        return new(null, menu);
    }
}

internal sealed partial class FieldGrid
{
    public override void ShowEditor()
    {
        Scene?.tracker.Track_BlockValueSelect();
        if (menuOptions.Length == 0 || fieldGridView is not { } view) return;
        if (ColourGiver(view.IsShadow) is not { } giver || BeginEditing()?.customEditor is not ChooseGridView board) return;

        SKColorF border = giver.GetColourTertiary();
        board.SetColorStyle(giver.GetColour(), border);
        board.ItemClickEvent += OnCellClick;
        if (view.IsShadow) (SourceBlock as BlockSvg)?.blockView?.ChangeImageColor(border);
        else view.SetColor(border, border);
        ShowPopUp(board, giver.GetColour(), border, view.IsShadow, OnEditorHide);
    }

    private void OnCellClick(string cell)
    {
        DropDownKit.Hide();
        OnItemSelected(cell);
        EndEditing();
    }

    private void OnEditorHide()
    {
        SetColor(Color);
        EndEditing();
    }
}

internal sealed partial class FieldGridView
{
    public override EditorViewBundle ShowEditor() => new(null, new ChooseGridView(Type, _value));
}
