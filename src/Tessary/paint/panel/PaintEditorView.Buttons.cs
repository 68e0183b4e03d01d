/*
 * Carries what is clicked or chosen in the palette and the option bars over to the editor. Plain
 * settings are assigned directly; commands go through RunAndRefresh, which shows their outcome in
 * the bars. Choosing a tool needs no refresh here, because the editor's index setter invokes the
 * callback that InitTools ties to UpdatePaintTool.
 */
namespace Tessary.IDEGUI;

// What the palette and the bars ask of the editor.
internal sealed partial class PaintEditorView
{
    private void OnClickItem(int index) => Editor.CurPaintToolIndex = index;

    private void OnBrushSizeChange(int size) => Editor.BrushSize = size;
    private void OnEraserSizeChange(int size) => Editor.EraserSize = size;
    private void OnStrokeWidthChange(int width) => Editor.StrokeWidth = width;
    private void OnOutlineStateChange(bool isOutline) => Editor.IsOutline = isOutline;
    /// <summary>
    /// The editor's setter tells only the current tool, so the refresh is what brings the new width
    /// to the outline bar.
    /// </summary>
    private void OnVectorStrokeWidthChange(int width) => RunAndRefresh(() => Editor.VectorStrokeWidth = width);

    private void OnCopyClick() => RunAndRefresh(Editor.HandleCopy);
    private void OnPasteClick() => RunAndRefresh(Editor.HandlePaste);
    private void OnDeleteClick() => RunAndRefresh(Editor.HandleDelete);
    private void OnFlipHClick() => RunAndRefresh(Editor.HandleFlipHorizontal);
    private void OnFlipVClick() => RunAndRefresh(Editor.HandleFlipVertical);
    private void OnCurvedClick() => RunAndRefresh(Editor.HandleCurved);
    private void OnPointedClick() => RunAndRefresh(Editor.HandlePointed);

    private void OnGroupClick() => RunAndRefresh(Editor.HandleGroup);
    private void OnUngroupClick() => RunAndRefresh(Editor.HandleUngroup);
    private void OnForwardClick() => RunAndRefresh(Editor.HandleForward);
    private void OnBackwardClick() => RunAndRefresh(Editor.HandleBackward);
    private void OnFrontClick() => RunAndRefresh(Editor.HandleFront);
    private void OnBackClick() => RunAndRefresh(Editor.HandleBack);

    // After a command other buttons may apply, even when the selection is the same.
    private void RunAndRefresh(Action command)
    {
        // Must run first: both updates read CanPaste, CanGroup and the like from the editor as the
        // command leaves it.
        command();
        UpdatePaintState();
        UpdateLayerState();
    }
}
