/*
 * Connects the colour field with its sliders and with picking from the stage. A moved slider
 * reaches the view's OnValueChanged, which sets the value as a hex colour. The eyedropper sends
 * BEGIN_PICK_COLOR and lays the mask; END_PICK_COLOR brings a colour or nothing, and
 * HandleEndPickColor takes the mask off and stores the colour. The view keeps its slider editor
 * between openings, so what ShowEditor subscribes, OnEditorHide has to undo.
 */
using SkiaSharp;
using Tessary.Core;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

// A colour is mixed with sliders, or picked from the stage.
internal sealed partial class FieldColourSlider
{
    public static readonly SKColorF DROPDOWN_BG_COLOR = new(1, 1, 1);
    public static readonly SKColorF DROPDOWN_BORDER_COLOR = new(0.867f, 0.867f, 0.867f);

    /// <summary>Null unless a colour is being picked from the stage.</summary>
    private ColorMask? mask;

    public FieldColorSliderView? fieldColorSliderView => View as FieldColorSliderView;

    private protected override bool ExpectsPressOutside => mask != null;

    private ColorSliderEditor? Sliders => viewBundle?.customEditor as ColorSliderEditor;

    public override void ShowEditor()
    {
        if (BeginEditing()?.customEditor is not ColorSliderEditor sliders) return;
        sliders.SetEyeDropperState(SourceBlock?.Workspace is not WorkspaceSVG { IsWhiteListEditor: true }); // it covers the stage
        sliders.EyeDropperClickEvent += OnEyeDropperClick;
        IDEEventDispatcher.Instance.RegisterEvent(this, EventNameDef.END_PICK_COLOR, HandleEndPickColor);
        InitEditorLabel();
        ShowPopUp(sliders, DROPDOWN_BG_COLOR, DROPDOWN_BORDER_COLOR, IsInShadow, OnEditorHide);
    }

    public void InitEditorLabel()
    {
        if (SourceBlock is not { CurrentLanguage: var language }) return;
        Sliders?.SetHintTexts(Hint(COLOUR_HUE_LABEL), Hint(COLOUR_SATURATION_LABEL), Hint(COLOUR_BRIGHTNESS_LABEL));

        string Hint(Msg.Message id) => Msg.Text(language, id);
    }

    public void OnEyeDropperClick()
    {
        IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.BEGIN_PICK_COLOR);
        AddMask(true);
    }

    public void AddMask(bool add)
    {
        // The old mask goes first, so that a second click on the eyedropper does not stack two.
        mask?.RemoveFromHierarchy();
        mask = null;
        if (add && UIHelper.StageView is { } stage && UIHelper.RootPanel is { } root) root.Add(mask = new(root, stage.StagePanel));
    }

    /// <param name="param">The colour, or nothing when the pick ended beside the stage.</param>
    public void HandleEndPickColor(params object?[] param)
    {
        AddMask(false);
        // Just a single SKColor counts as a pick; with anything else the value stays as it was.
        if (param is not [SKColor picked]) return;
        SetValue(FieldColorSliderView.ToHex(picked));
        fieldColorSliderView?.ShowInSliders();
    }

    private void OnEditorHide()
    {
        // Sent without a colour, so HandleEndPickColor takes the mask off and keeps the value. It
        // has to go out before the handler is unregistered, or the mask would stay.
        if (mask != null) IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.END_PICK_COLOR);
        IDEEventDispatcher.Instance.UnRegisterEvent(this, EventNameDef.END_PICK_COLOR);
        // The editor is used again, so a handler left on it would make one click start two picks
        // after the next opening.
        Sliders?.EyeDropperClickEvent -= OnEyeDropperClick;
        EndEditing();
    }
}

internal sealed partial class FieldColorSliderView
{
    public ColorSliderEditor? colorSliderEditor { get; private set; }

    /// <summary>
    /// Drops the alpha and pads each part to two digits: 255, 128, 0 gives #FF8000.
    /// </summary>
    public static string ToHex(SKColor colour) => $"#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";

    public override EditorViewBundle ShowEditor()
    {
        if (colorSliderEditor == null)
        {
            colorSliderEditor = new();
            // Subscribed where the editor is built, so that reopening adds no second handler.
            colorSliderEditor.ValueChangedEvent += OnValueChanged;
        }

        ShowInSliders();
        return new(null, colorSliderEditor);
    }

    public void ShowInSliders()
    {
        var (hue, saturation, brightness) = ColorSlider.ValuesOf(mainColor);
        // Raises no event, so that showing a colour does not write it back as a change.
        colorSliderEditor?.SetValue(hue, saturation, brightness, false);
    }

    public void OnValueChanged(float hue, float saturation, float brightness) =>
        SetValue(ToHex(ColorSlider.ColourOf(hue, saturation, brightness).ToColor32()));

    public override void Reset()
    {
        base.Reset();
        colorSliderEditor = null;
    }
}
