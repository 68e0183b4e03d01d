/*
 * Connects the option buttons and number fields of a tool to the owner's callbacks.
 * RegisterCallback is called first, once the document's elements are there; UpdateInfo then shows
 * the present state as often as needed, and InitLanguage fills in the captions. Elements are
 * looked up by name at each use, and most steps are skipped for a name that this tool's document
 * lacks. The choice between filled and outlined is the one setting that changes its own look at a
 * click, in Choose.
 */
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The options of one tool.</summary>
internal sealed class PaintToolbarTool : PaintToolbar
{
    public const string fillOutlineSelectedClass = "paint-tool-fill-outline__selected";
    public const string fontBarNormalClass = "paint-tool-text-font";
    public const string fontBarSelectedClass = "paint-tool-text-font__selected";

    /// <summary>
    /// Names of buttons, to which SetCaption adds "Label" to find the text element: "Copy" leads to
    /// "CopyLabel". The three sizes share one text.
    /// </summary>
    private static readonly (string Button, LanguageId Text)[] Captions =
    [
        ("Filled", LanguageId.paintFilled), ("Outlined", LanguageId.paintOutlined), ("StrokeWidth", LanguageId.paintThickness),
        ("BrushSize", LanguageId.paintThickness), ("EraserSize", LanguageId.paintThickness),
        ("Copy", LanguageId.paintCopy), ("Paste", LanguageId.paintPaste), ("Delete", LanguageId.paintDelete),
        ("Curved", LanguageId.paintCurved), ("Pointed", LanguageId.paintPointed),
    ];

    private Action<bool>? _outlineStateChangeCallback;

    public Action? CopyCallback { get; set; }
    public Action? PasteCallback { get; set; }
    public Action? DeleteCallback { get; set; }
    public Action? FlipHCallback { get; set; }
    public Action? FlipVCallback { get; set; }
    public Action? CurvedCallback { get; set; }
    public Action? PointedCallback { get; set; }

    /// <summary>Gets the button's place in the window.</summary>
    public Action<Rect>? FontCallback { get; set; }

    /// <summary>
    /// Call it once: OnClick adds a manipulator each time, so a second call would leave two on
    /// every button. To change an action later, set its property instead.
    /// </summary>
    public void RegisterCallback(
        Action<int>? brushSizeChange, Action<int>? eraserSizeChange, Action<int>? strokeWidthChange, Action<bool>? outlineStateChange,
        Action? copy, Action? paste, Action? delete, Action? flipH, Action? flipV, Action<Rect>? font, Action? curved, Action? pointed)
    {
        // When the field is missing, the assignment is skipped and the callback is dropped.
        Number("BrushSize")?.ValueChangeCallback = brushSizeChange;
        Number("EraserSize")?.ValueChangeCallback = eraserSizeChange;
        Number("StrokeWidth")?.ValueChangeCallback = strokeWidthChange;
        _outlineStateChangeCallback = outlineStateChange;
        CopyCallback = copy;
        PasteCallback = paste;
        DeleteCallback = delete;
        FlipHCallback = flipH;
        FlipVCallback = flipV;
        (FontCallback, CurvedCallback, PointedCallback) = (font, curved, pointed);

        OnClick("Filled", OnFilledClicked);
        OnClick("Outlined", OnOutlinedClicked);
        // The lambda reads the property at the click, so a callback that is replaced later takes
        // effect. Handing over the value of copy would fix the first one.
        OnClick("Copy", () => CopyCallback?.Invoke());
        OnClick("Paste", () => PasteCallback?.Invoke());
        OnClick("Delete", () => DeleteCallback?.Invoke());
        OnClick("FlipH", () => FlipHCallback?.Invoke());
        OnClick("FlipV", () => FlipVCallback?.Invoke());
        OnClick("Curved", () => CurvedCallback?.Invoke());
        OnClick("Pointed", () => PointedCallback?.Invoke());
        // The lambda's parameter selects the overload that passes the button's rectangle, measured
        // at the click and not now.
        OnClick("Font", place => FontCallback?.Invoke(place));
        Q("Font")?.AddToClassList(fontBarNormalClass);
        // A second flip would undo the first one, and a second deletion take the whole drawing.
        foreach (string button in (string[])["FlipH", "FlipV", "Delete"]) Q(button)?.togglesOnClick = true;
    }

    /// <summary>Raises no callbacks.</summary>
    public void UpdateInfo(
        int brushSize, int eraserSize, int strokeWidth, bool isOutline, bool canPaste, string font, bool isChoosingFont,
        bool canCurved, bool canPointed)
    {
        // Without notify: false, showing the state would come back to the owner as if the user had
        // changed it. The fields clamp, so a size of 150 in a range of 1 to 100 is shown as 100.
        Number("BrushSize")?.SetValue(brushSize, notify: false);
        Number("EraserSize")?.SetValue(eraserSize, notify: false);
        Number("StrokeWidth")?.SetValue(strokeWidth, notify: false);
        SetIsOutline(isOutline);
        EnableButton("Paste", canPaste);
        EnableButton("Curved", canCurved);
        EnableButton("Pointed", canPointed);
        SetCaption("Font", font);
        Q("Font")?.EnableInClassList(fontBarSelectedClass, isChoosingFont);
    }

    /// <summary>
    /// Changes only the look: marks one of the two buttons and shows the stroke width for outlines
    /// alone. Choose adds the callback.
    /// </summary>
    public void SetIsOutline(bool isOutline)
    {
        Q("Filled")?.EnableInClassList(fillOutlineSelectedClass, !isOutline);
        Q("Outlined")?.EnableInClassList(fillOutlineSelectedClass, isOutline);
        Q("OutlineStrokeWidth").Display(isOutline);
    }

    public void OnFilledClicked() => Choose(isOutline: false);

    public void OnOutlinedClicked() => Choose(isOutline: true);

    public void InitLanguage(LanguageConfig languageConfig)
    {
        foreach (var (button, text) in Captions) SetCaption(button, languageConfig.GetText(text));
        // The flip captions are not in the table because their texts come from Texts and the
        // current locale, not from a LanguageId.
        SetCaption("FlipH", Texts.FlipHorizontal.In(VEStaticData.LocaleLanguage));
        SetCaption("FlipV", Texts.FlipVertical.In(VEStaticData.LocaleLanguage));
    }

    /// <summary>
    /// Null when this tool has no such field, so callers use a null-conditional access.
    /// </summary>
    private PaintNumberInput? Number(string input) => Q<PaintNumberInput>(input);

    /// <summary>
    /// Shows the choice before reporting it, so the buttons are right even if the owner never calls
    /// UpdateInfo. Clicking the button that is already chosen reports it again.
    /// </summary>
    private void Choose(bool isOutline)
    {
        SetIsOutline(isOutline);
        _outlineStateChangeCallback?.Invoke(isOutline);
    }
}
