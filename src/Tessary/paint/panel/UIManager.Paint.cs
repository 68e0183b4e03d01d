using Tessary.OVGUI;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager
{
    private PaintEditorView? _paintEditorPanel;

    /// <summary>Made, hidden, when it is first asked for after each closing. Null while there is no screen.</summary>
    public PaintEditorView? PaintEditorPanel
    {
        get
        {
            if (_paintEditorPanel != null || Root == null) return _paintEditorPanel;
            _paintEditorPanel = PanelParts.Instantiate<PaintEditorView>(UiAssetLink.DocumentOfPaintEditorPanel);
            _paintEditorPanel.context = context;
            _paintEditorPanel.Display(false);
            Root.Add(_paintEditorPanel);
            return _paintEditorPanel;
        }
        set => _paintEditorPanel = value;
    }

    /// <summary>Null unless a costume is being painted.</summary>
    public PaintEditorView? OpenPaintEditorPanel => _paintEditorPanel is { IsOpen: true } ? _paintEditorPanel : null;

    public void StoreOpenDrawing() => OpenPaintEditorPanel?.StoreDrawing();
}
