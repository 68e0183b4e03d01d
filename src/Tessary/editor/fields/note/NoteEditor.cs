/*
 * Lays out the piano panel and links it to noteGroup, which holds the chosen note and the visible
 * octave. SetNote and the octave buttons only pass requests to the group; its events come back to
 * rewrite the labels, fade them during a slide and inform the listeners outside. Sizes are given
 * in units of the usual skin and multiplied by _skin when a part is placed.
 */
using System.Globalization;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Chooses a note on a small piano, with a button for the octave below and one for the octave above.</summary>
internal sealed class NoteEditor : VisualElement
{
    public const string styleClassName = "blockwork-note-editor";
    public const string OCTAVE_DOWN_BTN_URL = "Icons/GUI/arrow_button_left";
    public const string OCTAVE_UP_BTN_URL = "Icons/GUI/arrow_button_right";
    public const int FADE_ANIM_TIME = 100; // ms

    public static readonly SKColorF BG_COLOR = new(0.059f, 0.741f, 0.549f);
    public static readonly SKColorF DIVIDER_COLOR = new(0.043f, 0.557f, 0.412f);
    public static readonly SKColorF SHADOW_COLOR = new(0, 0, 0, 0.2f);
    public static readonly SKColorF C_TEXT_COLOR = new(0.341f, 0.368f, 0.459f);

    // In the usual skin.
    private const float Width = 321, Height = 105, TopBarHeight = 28, OctaveupBtnSize = 32, KeyWidth = 41;
    private const float FontSize = 12, NameFontSize = 18.5f, KeyLabelPadding = 8, BottomPadding = 5;
    private const float DividerHeight = 1, ShadowHeight = 4, OctaveDividerWidth = 1, OctaveDividerHeight = 23;

    /// <summary>
    /// Read once for each editor, so a later change of the scale does not reach one already built.
    /// </summary>
    private readonly float _skin = VEStaticData.SkinScale;
    private readonly TweenManager _tweens;
    private readonly NoteGroupView noteGroup = new() { name = "note-group" };
    private readonly Label lowCText = new() { name = "low-c-text" };
    private readonly Label highCText = new() { name = "high-c-text" };
    private readonly Label noteNameText = new() { name = "note-name-text" };

    public NoteEditor()
    {
        AddToClassList(styleClassName);
        this.SetLocBoundSize(Width * _skin, Height * _skin);
        this.SetBackgroundColor(BG_COLOR);
        _tweens = TweenManager.Init(this);
        // Added first, so that the bars and labels added later are drawn over it. It spans 28 to
        // 100 of the height of 105.
        Place(noteGroup, new(0, TopBarHeight, Width, Height - TopBarHeight - BottomPadding));
        AddBar("top-bar", new(0, 0, Width, TopBarHeight), BG_COLOR);
        AddBar("divider", new(0, TopBarHeight, Width, DividerHeight), DIVIDER_COLOR);
        AddBar("shadow", new(0, TopBarHeight + DividerHeight, Width, ShadowHeight), SHADOW_COLOR);
        // The button is larger than the bar is high: 28 - 32 = -4, so it sticks out by 4 at the
        // left and the top. The other one spans 293 to 325 and sticks out by 4 at the right.
        AddOctaveButton("octave-down-button", TopBarHeight - OctaveupBtnSize, OCTAVE_DOWN_BTN_URL, -1);
        AddOctaveButton("octave-up-button", Width - TopBarHeight, OCTAVE_UP_BTN_URL, 1);
        AddBar("octave-down-divider", new(TopBarHeight, 0, OctaveDividerWidth, OctaveDividerHeight), DIVIDER_COLOR);
        // 321 - 28 - 1 = 292, so the divider ends at 293, where the button begins.
        const float upDividerLeft = Width - TopBarHeight - OctaveDividerWidth;
        AddBar("octave-up-divider", new(upDividerLeft, 0, OctaveDividerWidth, OctaveDividerHeight), DIVIDER_COLOR);
        // 105 - 8 - 24 = 73, which leaves 8 below the labels.
        const float labelHeight = 2 * FontSize, labelTop = Height - KeyLabelPadding - labelHeight;
        AddText(lowCText, new(0, labelTop, KeyWidth, labelHeight), FontSize, C_TEXT_COLOR);
        AddText(highCText, new(Width - KeyWidth, labelTop, KeyWidth, labelHeight), FontSize, C_TEXT_COLOR);
        AddText(noteNameText, new(0, -2, Width, TopBarHeight), NameFontSize, SKColors.White);

        noteGroup.ValueChangedEvent += OnNoteChosen;
        noteGroup.PlayAudioEvent += note => PlayEvent?.Invoke(note);
        // The C labels stand still while the keys move, so they are hidden until the slide ends.
        noteGroup.ScrollAnimEvent += isSliding => SetCKeyLabelsVisible(!isSliding);
        // Comes after the handlers are attached, so that OnNoteChosen can write the first texts.
        // Nobody outside can have subscribed yet and hear it.
        SetNote("60");
    }

    /// <summary>Raised with the note's number, also when code sets it.</summary>
    public event Action<int>? ValueChangedEvent;

    public event Action<int>? PlayEvent;

    /// <summary>A text that is no whole number changes nothing.</summary>
    public void SetNote(string? text)
    {
        // Takes a sign and spaces around the number, but "60.5" and null are refused. The range is
        // not checked here; the number goes to the group as it is.
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int note)) noteGroup.SetKeyNum(note);
    }

    public void ChangeOctaveBy(int octaves) => noteGroup.ChangeOctaveBy(octaves);

    public void SetCKeyLabelsVisible(bool visible)
    {
        // Stops a fade still under way, or two tweens would pull the same label towards different
        // values when a slide starts and ends quickly.
        _tweens.StopAll();
        foreach (Label text in (Label[])[lowCText, highCText])
            _tweens.TweenUI(text).FadeTo(FADE_ANIM_TIME / 1000f, visible ? 1 : 0).Start();
    }

    /// <summary>
    /// Reads the outer C numbers from the group at each change, so the labels follow the octave
    /// shown. Listeners are called last, when the texts already match the note.
    /// </summary>
    private void OnNoteChosen(string keyName, int note)
    {
        noteNameText.text = $"{keyName} ({note})";
        lowCText.text = $"C({noteGroup.LowKeyNum})";
        highCText.text = $"C({noteGroup.HighKeyNum})";
        ValueChangedEvent?.Invoke(note);
    }

    private void AddBar(string barName, Rect place, SKColorF colour)
    {
        // Presses pass through the bar; the shadow lies over the top of the keys, from 29 to 33,
        // and would otherwise catch them.
        var bar = new VisualElement { name = barName, pickingMode = PickingMode.Ignore };
        bar.SetBackgroundColor(colour);
        Place(bar, place);
    }

    private void AddOctaveButton(string buttonName, float left, string picture, int octaves)
    {
        var button = new VisualElement { name = buttonName };
        button.AddToClassList("octave-button");
        // Ignores presses, so that the button itself is their target.
        var icon = new VisualElement { pickingMode = PickingMode.Ignore };
        icon.SetFixedSprite(AssetLoad.LoadSprite(picture));
        icon.SetLocBoundSize(20 * _skin, 20 * _skin);
        button.Add(icon);
        button.RegisterCallback<PointerDownEvent>(e =>
        {
            if (e.pointerType != PointerType.Mouse) ChangeOctaveBy(octaves);
        });
        Place(button, new(left, TopBarHeight - OctaveupBtnSize, OctaveupBtnSize, OctaveupBtnSize));
    }

    private void AddText(Label text, Rect place, float fontSize, SKColorF colour)
    {
        text.style.fontSize = fontSize * _skin;
        text.style.color = colour.ToColor32();
        Place(text, place);
    }

    /// <summary>
    /// Takes a place in unscaled units, relative to the editor's top left corner; a caller that
    /// multiplies by _skin first would scale twice. Parts are drawn in the order of these calls.
    /// </summary>
    private void Place(VisualElement part, Rect place)
    {
        part.style.position = Position.Absolute;
        (part.style.left, part.style.top) = (place.x * _skin, place.y * _skin);
        part.SetLocBoundSize(place.size * _skin);
        Add(part);
    }
}
