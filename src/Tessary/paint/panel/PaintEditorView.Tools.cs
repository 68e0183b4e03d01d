/*
 * Builds the palette and the option bars and keeps them in step with the editor. InitTools wires
 * the buttons and sets the editor's callbacks, then calls UpdatePaintMode for the first picture.
 * From then on a change of mode refills the palette and goes on to UpdatePaintTool, which in turn
 * refreshes colours, sizes and layer buttons. The updates read the editor's state afresh, so they
 * can be called at any time after InitTools.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

// The palette and the bars show the editor's state.
internal sealed partial class PaintEditorView
{
    private readonly VerticalGirdListView _girdView = new() { ItemHeight = PaintToolItem.Side, RowCount = 2, preventSlider = true };
    /// <summary>
    /// Holds only the bars that the layout has; a tool without one has no entry, and lookups must
    /// allow for that.
    /// </summary>
    private readonly Dictionary<(PaintMode Mode, int Tool), PaintToolbarTool> _optionBars = [];
    /// <summary>
    /// In palette order: the place in this list is the grid index, which need not equal the tool
    /// index stored in the item.
    /// </summary>
    private List<PaintToolItem.PaintToolItemInfo> _toolItems = [];

    private PaintToolbarVectorCommonTool VectorCommonTool => field ??= Part<PaintToolbarVectorCommonTool>("ToolbarVectorCommon");
    private PaintToolbarVectorOutlineTool VectorOutlineTool => field ??= Part<PaintToolbarVectorOutlineTool>("ToolbarVectorOutline");
    private VisualElement FillColor => field ??= Part("FillColor");
    private VisualElement FillColorIcon => field ??= Part("FillColorIcon");

    /// <summary>0 for a place that the palette does not have.</summary>
    public int GridIndexToToolIndex(int gridIndex) => _toolItems.ElementAtOrDefault(gridIndex).toolIndex;

    /// <summary>0 for a tool that the palette does not have.</summary>
    public int ToolIndexToGridIndex(int toolIndex) => Math.Max(0, _toolItems.FindIndex(item => item.toolIndex == toolIndex));

    /// <summary>
    /// Also true when there is no current tool, since null differs from ToolFill.Color.
    /// </summary>
    public bool NeedShowClearColorButtonInColorSlider() => Editor.CurToolInfo?.Fill != ToolFill.Color;

    public bool IsGradientFillColorEnable() => Editor.UsesFillGradient;

    /// <summary>
    /// Only the current tool's bar is updated. The hidden ones may hold old values, which is why
    /// UpdatePaintTool calls this after each change of tool.
    /// </summary>
    public void UpdatePaintState()
    {
        UpdateFillColorIcon();
        VectorOutlineTool.UpdateInfo(Editor.VectorStrokeColor, Editor.VectorStrokeWidth);
        _optionBars.GetValueOrDefault((Editor.CurPaintMode, Editor.CurPaintToolIndex))?.UpdateInfo(
            Editor.BrushSize, Editor.EraserSize, Editor.StrokeWidth, Editor.IsOutline, Editor.CanPaste, Editor.Font,
            isChoosingFont: _fontList != null, Editor.CanCurved, Editor.CanPointed);
    }

    public void UpdateLayerState() =>
        VectorCommonTool.UpdateInfo(
            Editor.CanGroup, Editor.CanUngroup, Editor.CanForward, Editor.CanBackward, Editor.CanFront, Editor.CanBack);

    private void InitTools()
    {
        _girdView.makeItem = () => new PaintToolItem { ClickCallBack = OnClickItem };
        // Reads the field when an item is bound, so it follows the new list that SetItems assigns.
        _girdView.bindItem = (item, index) => ((PaintToolItem)item).SetItem(_toolItems[index]);
        Part("Toolbox").Add(_girdView);
        foreach (PaintToolInfo tool in PaintToolInfo.All)
        {
            // Names are tried for each tool in both modes; InitOptionBar passes over those that
            // the layout lacks.
            InitOptionBar($"ToolbarBitmap{tool.Kind}", PaintMode.Bitmap, tool.Index);
            InitOptionBar($"ToolbarVector{tool.Kind}", PaintMode.Svg, tool.Index);
        }

        VectorCommonTool.InitLanguage(LanguageConfig);
        VectorCommonTool.RegisterCallback(OnGroupClick, OnUngroupClick, OnForwardClick, OnBackwardClick, OnFrontClick, OnBackClick);
        VectorOutlineTool.InitLanguage(LanguageConfig);
        VectorOutlineTool.RegisterCallback(OnOutlineColorClick, OnVectorStrokeWidthChange);

        PaintButton undo = Part<PaintButton>("Undo"), redo = Part<PaintButton>("Redo");
        (undo.ClickCallBack, redo.ClickCallBack) = (Editor.Undo, Editor.Redo);
        undo.SetHint(Texts.Hints.Undo);
        redo.SetHint(Texts.Hints.Redo);
        VisualElement switchMode = Part("SwitchButton");
        switchMode.togglesOnClick = true; // else a double click would turn a vector drawing into pixels for good
        switchMode.AddManipulator(new OVGUI.ButtonManipulator(Editor.SwitchPaintMode));

        Editor.UndoRedoStateChangeCallback = (canUndo, canRedo) =>
        {
            undo.SetEnable(canUndo);
            redo.SetEnable(canRedo);
        };
        // The editor invokes these after its own field has changed, so the handlers ignore the
        // argument and read the new state from the editor.
        Editor.PaintModeChangeCallback = _ => UpdatePaintMode();
        Editor.PaintToolChangeCallback = _ => UpdatePaintTool();
        (Editor.PaintStateChangeCallback, Editor.LayerStateChangeCallback) = (UpdatePaintState, UpdateLayerState);
        // The callbacks report changes only, so the starting state is shown by hand: nothing to
        // undo or redo, then the mode that the editor is already in.
        Editor.UndoRedoStateChangeCallback(false, false);
        UpdatePaintMode();
    }

    private void InitOptionBar(string barName, PaintMode mode, int tool)
    {
        if (Part("BottomToolbar").Q<PaintToolbarTool>(barName) is not { } bar) return;
        _optionBars[(mode, tool)] = bar;
        bar.InitLanguage(LanguageConfig);
        bar.RegisterCallback(
            OnBrushSizeChange, OnEraserSizeChange, OnStrokeWidthChange, OnOutlineStateChange, OnCopyClick, OnPasteClick, OnDeleteClick,
            OnFlipHClick, OnFlipVClick, OnChooseFontClick, OnCurvedClick, OnPointedClick);
    }

    private void UpdatePaintMode()
    {
        bool isBitmapMode = Editor.IsBitmapMode;
        // Must come before UpdatePaintTool, which looks up the selected place in the new list.
        SetItems();
        VectorCommonTool.Display(!isBitmapMode);
        VectorOutlineTool.Display(!isBitmapMode);
        EnableInClassList("bitmap-mode", isBitmapMode);
        Part<Label>("SwitchLabel").text =
            LanguageConfig.GetText(isBitmapMode ? LanguageId.paintSwitchToVectorMode : LanguageId.paintSwitchToBitmapMode);
        UpdatePaintTool();
    }

    private void SetItems()
    {
        string mode = Editor.IsBitmapMode ? "bitmap" : "vector";
        _toolItems = [.. PaintToolInfo.PaletteOf(Editor.CurPaintMode).Select(tool => new PaintToolItem.PaintToolItemInfo(
            tool.Index, AssetLoad.LoadSprite($"Icons/GUI/paint-tool-{mode}-{tool.Icon}"), tool.Hint))];
        _girdView.ItemsSource = _toolItems;
        _girdView.ResetItems();
    }

    private void UpdatePaintTool()
    {
        _girdView.SetSelection(ToolIndexToGridIndex(Editor.CurPaintToolIndex));
        // Mode and tool must both match: with tool 3 in vector mode, a bar under (Svg, 3) shows
        // and one under (Bitmap, 3) hides.
        foreach (var (owner, bar) in _optionBars) bar.Display(owner == (Editor.CurPaintMode, Editor.CurPaintToolIndex));
        UpdateToolbarFillOutlineEnable();
        UpdatePaintState();
        UpdateLayerState();
    }

    private void UpdateToolbarFillOutlineEnable()
    {
        // With no current tool the fill stays enabled, as null is not Unused, but the outline
        // below is disabled, as the pattern fails on null.
        bool hasFill = Editor.CurToolInfo?.Fill != ToolFill.Unused;
        Part("ToolbarFill").style.opacity = hasFill ? 1 : PaintToolbarVectorOutlineTool.DimmedOpacity;
        // Dimming alone would still let clicks through; Ignore keeps the swatch from opening a
        // slider for a tool that has no fill.
        FillColor.pickingMode = hasFill ? PickingMode.Position : PickingMode.Ignore;
        VectorOutlineTool.SetEnable(Editor.CurToolInfo is { HasOutline: true });
    }

    private void UpdateFillColorIcon()
    {
        // Three cases: a tool without gradient shows its one colour, where "no colour" counts only
        // if the tool offers it; a real gradient shows its texture; a solid one, or one with no
        // texture yet, shows color1.
        Gradient fill = Editor.FillGradient;
        if (!IsGradientFillColorEnable())
            FillColorIcon.ShowSwatch(
                Color32Utils.ToGraphicsColor(NeedShowClearColorButtonInColorSlider() ? Editor.FillColor : Editor.BrushColor));
        else if (fill is { type: not GradientType.Solid, GradientTex: { } sample }) FillColorIcon.ShowSwatch(new ImagePicture(sample));
        else FillColorIcon.ShowSwatch(Color32Utils.ToGraphicsColor(fill.color1));
    }
}
