using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.ZedavuzPaint;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>
/// The dialog in which a costume is painted; one serves one opening. After each step the costume gets a quick picture of
/// the canvas. A vector drawing takes that picture's place when the dialog closes or the project is saved.
/// </summary>
internal sealed partial class PaintEditorView : VisualElement, ILanguageChange
{
    private const float MostMovedInTap = 5;
    private const double RestSeconds = 30;

    private readonly PaintCamera _paintCamera = new();
    private readonly PaintTextBox _paintTextBox = new();
    private PaintedCostume _costume = new(default);
    private Action<CostumeData>? _updateCallback;
    private Func<string, string>? _changeNameFun;
    private bool _costumeNameChanged;
    private bool _dirty; // the costume holds a picture of the canvas, perhaps in place of a vector drawing

    public PaintEditorView()
    {
        focusable = true;
        DialogShade.Register(this);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        this.AddStyleSheet(UiAssetLink.StyleSheetOfPaintEditorPanel);
        RegisterCallback<DetachFromPanelEvent>(_ => Dispose());
    }

    public Context context { get; set; } = null!; // the UI manager sets it before anyone gets the panel

    public bool IsOpen { get; private set; }

    /// <summary>The child is at something that <see cref="StoreDrawing"/> would end. What it has left lying doesn't count.</summary>
    public bool IsInUse => Editor.IsPressed || (HasOpenEdit && context.clock.Now - context.input.LastUsed < RestSeconds);

    public PaintEditor Editor => field ??= new(_paintTextBox, _paintCamera) { Clock = context.clock };

    private bool HasOpenEdit => _paintTextBox.IsOpen || _costumeNameChanged || _colorSlider is not null || _fontList is not null;

    private LanguageConfig LanguageConfig => context.uiManager.LanguageConfig;

    private StrongerTextField CostumeTextInput => field ??= Part<StrongerTextField>("CostumeTextInput");

    /// <param name="updateCallback">Gets the costume each time it has changed.</param>
    /// <param name="changeNameFun">Renames the costume and returns the name that it has then.</param>
    public void ShowPanel(CostumeData costume, Action<CostumeData>? updateCallback, Func<string, string>? changeNameFun)
    {
        if (IsOpen) throw new InvalidOperationException("The paint editor is open already.");
        (_costume, _updateCallback, _changeNameFun) = (new(costume), updateCallback, changeNameFun);
        BlockworkStatics.HideChaff();
        _costume.LoadInto(Editor);
        Editor.UpdateImageCallback = UpdateCostume;
        CostumeTextInput.SetValueWithoutNotify(costume.name);

        LanguageChange();
        InitCanvas();
        InitTools();
        InitPopUps();
        RegisterEvent();
        SetOpen(true);
        this.Display(true);
        BringToFront();
        Focus();
    }

    public void HidePanel()
    {
        if (!IsOpen) return;
        StoreDrawing();
        this.Display(false);
        RemoveFromHierarchy();
    }

    /// <summary>Gives the costume all that is on the canvas, a text being typed included, and as shapes if it is shapes.</summary>
    public void StoreDrawing()
    {
        OnCostumeNameEndEdit();
        DropDownKit.HideWithoutAnimation();
        Editor.FinishEditing();
        if (!_dirty || Editor.IsBitmapMode) return;
        string drawing = Editor.GetSvgContent(out float offsetX, out float offsetY);
        _dirty = false;
        _updateCallback?.Invoke(_costume.WithDrawing(drawing, offsetX, offsetY));
    }

    /// <param name="offsetX">Where the picture's left edge lies on the paper.</param>
    public void UpdateCostume(Texture tex, int offsetX, int offsetY)
    {
        _dirty = true;
        _updateCallback?.Invoke(_costume.WithPixels(tex, offsetX, offsetY));
    }

    public void LanguageChange()
    {
        Part<Label>("CostumeLabel").text = LanguageConfig.GetText(LanguageId.paintCostume);
        Part<Label>("FillLabel").text = LanguageConfig.GetText(LanguageId.paintFill);
    }

    /// <summary>Frees the canvas without storing anything. It happens by itself when the panel leaves the screen.</summary>
    public void Dispose()
    {
        if (!IsOpen) return;
        SetOpen(false);
        context.uiManager.PaintEditorPanel = null;
        CanvasView.PaintCam = null;
        Editor.Dispose();
        _paintCamera.Dispose();
    }

    /// <summary>An element of the document. For one that it lacks, another stands in that is never shown.</summary>
    private T Part<T>(string partName) where T : VisualElement, new() => Q<T>(partName) ?? new T();

    private VisualElement Part(string partName) => Part<VisualElement>(partName);

    // Neither pointer nor keys reach the stage and its scripts meanwhile.
    private void SetOpen(bool isOpen)
    {
        IsOpen = isOpen;
        context.uiManager.StageGesture.SetMask(this, isOpen);
        VEStaticData.isPainting = isOpen;
    }

    private void RegisterEvent()
    {
        RegisterCallback<PointerDownEvent>(PointerDownPreCheck, TrickleDown.TrickleDown);
        RegisterCallback<KeyDownEvent>(e => e.StopPropagation());
        AddManipulator(new OutsideTapManipulator(Part("Background"), HidePanel, MostMovedInTap));
        Part<StrongerButton>("CloseBtn").ClickCallBack = HidePanel;
        CostumeTextInput.RegisterCallback<ChangeEvent<string>>(_ => _costumeNameChanged = true);
        CostumeTextInput.RegisterCallback<FocusOutEvent>(_ => OnCostumeNameEndEdit());
        CostumeTextInput.RegisterCallback<SubmitEvent>(_ => Focus());
        _paintTextBox.RegisterCallback<InputEvent>(_ => context.screen.Sb3Changed = true);
    }

    private void OnCostumeNameEndEdit()
    {
        if (!_costumeNameChanged || _changeNameFun == null) return;
        _costumeNameChanged = false;
        CostumeTextInput.SetValueWithoutNotify(_changeNameFun(CostumeTextInput.value));
    }
}
