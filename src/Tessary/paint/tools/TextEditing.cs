/*
 * Runs a text through three states: None, Select with the box around one text, and TextEdit while
 * the text box is open. A press reaches OnPress, which opens the text box through BeginTextEdit,
 * on the text that was hit or at an empty spot. Typing ends in EndTextEdit, which hides the text
 * box and has UpdateText create, rewrite or delete the item with its undo command; OnEndEdit then
 * selects the item. _svgItem is the current text, and null means that a new one is begun.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>Writes and changes texts, in either mode. While one is typed, the text box shows it and its item is hidden.</summary>
internal sealed class TextEditing(PaintEditor context, ITextBox textBox) : BoxedTool(context)
{
    private const double DOUBLE_CLICK_MILLIS = 0.25; // seconds, despite its name
    private const float FontSize = 40, RowHeight = 48;

    private SVGItem? _svgItem;
    private SvgMatrix _textTransform = SvgMatrix.identity;
    /// <summary>
    /// Minus infinity makes the gap before the first press infinite, so that press is never a
    /// double click.
    /// </summary>
    private double _lastDownTime = double.NegativeInfinity;

    public enum TextToolMode { None, Select, TextEdit }

    public TextToolMode Mode { get; private set; }

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        bool isDoubleClick = Context.Clock.Now - _lastDownTime < DOUBLE_CLICK_MILLIS;
        _lastDownTime = Context.Clock.Now;
        // Checked before the base, which would take a press inside the box as the start of a move.
        // Presses at 10.0 and 10.2 are 0.2 apart, under 0.25, and reopen the text.
        if (isDoubleClick && _svgItem is { } text && Mode == TextToolMode.Select && text.BoundingRect.Contains(pos)) Reopen(text, pos);
        else base.HandleMouseDown(pos, altKey, shiftKey);
    }

    public override void ActiveTool() => EndSelect();

    public override void DeactiveTool()
    {
        EndTextEdit();
        base.DeactiveTool();
    }

    public override void FinishTyping() => OnEndEdit(textBox.Text);

    public override void OnSelectionChanged(List<SVGItem> selectedItems)
    {
        base.OnSelectionChanged(selectedItems);
        // While typing, a selection change must not replace the item that the words belong to.
        if (Mode == TextToolMode.TextEdit) return;
        // Only a selection of exactly one text counts: two texts, or a text and a shape, give null
        // and None.
        _svgItem = selectedItems is [{ SVGContent.IsText: true } text] ? text : null;
        Mode = _svgItem == null ? TextToolMode.None : TextToolMode.Select;
    }

    public override void OnItemRemoved(SVGItem removedItem)
    {
        if (removedItem == _svgItem) _svgItem = null;
    }

    public override void OnColorStateChange()
    {
        if (Mode == TextToolMode.Select) Restyling.Apply(node => node.Clone(Context.BrushColor));
    }

    /// <summary>Opens the box on the current text, or for a new one at <paramref name="pos"/>.</summary>
    public void BeginTextEdit(Vector2 pos)
    {
        Mode = TextToolMode.TextEdit;
        SKColorF color = Color32Utils.ToFloats(Context.BrushColor);
        if (_svgItem?.SVGContent.graph is not SvgText text)
        {
            // A press at (100, 50) puts the words at (100, 70), half the font size of 40 lower.
            _textTransform = SvgMatrix.MakeTranslate(pos.X, pos.Y + FontSize / 2);
            textBox.SetFont(FontSize, RowHeight);
            textBox.ShowTextBox(pos, new(0, FontSize), Vector2.One, 0, "", color, OnEndEdit);
            return;
        }

        _textTransform = _svgItem.TransformMatrix;
        _svgItem.GetTRS(out _, out float rotate, out Vector2 scale);
        textBox.SetFont(text.fontSize, text.rowHeight);
        // The size is taken before the transform, because scale and rotation are handed over
        // separately and would count twice.
        textBox.ShowTextBox(
            _svgItem.BoundingRect.center, _svgItem.BoundingRectBeforeTransform.size, scale, rotate, LinesOf(text), color, OnEndEdit);
        Drawing.SetSVGNodeVisible(_svgItem.SVGContent, false);
    }

    public void EndTextEdit()
    {
        if (Mode != TextToolMode.TextEdit) return;
        // Left before the box is hidden, so that an OnEndEdit call from the box meanwhile returns
        // at its guard and the text is not written twice.
        Mode = TextToolMode.None;
        textBox.HideTextBox();
        UpdateText(textBox.Text);
    }

    public void OnEndEdit(string text)
    {
        if (Mode != TextToolMode.TextEdit) return;
        EndTextEdit();
        BeginSelect();
    }

    public void BeginSelect()
    {
        if (_svgItem != null) Context.SelectSvgItem(_svgItem);
    }

    public void EndSelect() => Context.ClearSelection();

    /// <summary>Lets go of the current text; in bitmap mode it becomes pixels.</summary>
    public void CommitText()
    {
        Context.CommitFloatingItems();
        EndSelect();
    }

    /// <summary>Writes the words into the current text or a new one. Without words there is no text.</summary>
    public void UpdateText(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
        {
            if (_svgItem != null) Context.PushUndoCommand(Context.DeleteItem(_svgItem));
        }
        else if (_svgItem?.SVGContent.graph is SvgText old) Rewrite(_svgItem, old, text);
        else
        {
            _svgItem = Context.AddNewItem();
            SVGUtility.FillText(_svgItem, text, Context.BrushColor, FontSize, RowHeight, _textTransform);
            Context.PushUndoCommand(Context.MakeCreateCommand(_svgItem));
        }
    }

    protected override void OnPress(Vector2 pos, bool shiftKey)
    {
        if (Mode == TextToolMode.TextEdit)
        {
            FinishTyping();
            return;
        }

        CommitText();
        SVGItem? pressed = Context.SceneRoot.FindSVGItemByNode(Drawing.HitTestAll(pos, Context.ZoomScale)?.node);
        if (pressed is { SVGContent.IsText: true }) Reopen(pressed, pos);
        else BeginTextEdit(pos);
    }

    // With empty lines at the start too, or the others would move up.
    private static string LinesOf(SvgText text) => string.Join('\n', (text.tspans ?? []).Select(line => line.text));

    private void Reopen(SVGItem text, Vector2 pos)
    {
        // Clearing the selection can reach OnSelectionChanged, which sets _svgItem to null, so the
        // item is stored only afterwards.
        EndSelect();
        _svgItem = text;
        Context.SetPaintState(new(text.GetPaintState().fillColor));
        BeginTextEdit(pos);
    }

    private void Rewrite(SVGItem item, SvgText old, string text)
    {
        // Shown again before the early return, since BeginTextEdit hid the item and it must
        // reappear even if nothing changed.
        Drawing.SetSVGNodeVisible(item.SVGContent, true);
        bool keepsColor = Context.BrushColor == Color32Utils.Normalize(old.textColor);
        if (keepsColor && text == LinesOf(old)) return;

        SvgNode before = item.SVGContent.Clone();
        SVGUtility.FillText(item, text, Context.BrushColor, old.fontSize, old.rowHeight, _textTransform);
        // FillText is given neither opacity nor gradient, so both are carried over; a changed
        // colour takes the place of the gradient.
        if (item.SVGContent.graph is SvgText written) (written.opacity, written.gradient) = (old.opacity, keepsColor ? old.gradient : null);
        Context.PushUndoCommand(Context.MakeModifyCommand(item, before));
    }
}
