using Tessary.OVGUI;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager
{
    private PaintEditorView? _paintEditorPanel;

    /// <summary>Made, hidden, when it is first asked for after each closing. Null while there is no screen.</summary>
    public PaintEditorView? PaintEditorPanel
    {
        get => _paintEditorPanel ??= AddPanel<PaintEditorView>(UiAssetLink.DocumentOfPaintEditorPanel, panel =>
        {
            panel.context = context;
            panel.Display(false);
        });
        set => _paintEditorPanel = value;
    }

    /// <summary>Null unless a costume is being painted.</summary>
    public PaintEditorView? OpenPaintEditorPanel => _paintEditorPanel is { IsOpen: true } ? _paintEditorPanel : null;

    /// <summary>Storing the drawing now would end a stroke, a text or a choice of colour that the child is at.</summary>
    public bool IsPainting => OpenPaintEditorPanel is { IsInUse: true };

    public void StoreOpenDrawing() => OpenPaintEditorPanel?.StoreDrawing();
}
