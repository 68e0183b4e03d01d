/*
 * Builds thirteen toggles for one octave, two octave buttons and the labels, and keeps the chosen
 * note together with the low C of the octave shown. A touched key goes through OnKeyTouched, which
 * writes to fieldNoteView and dispatches the note to be played. An octave button goes through
 * ChangeOctave, which writes to field instead. Text enters by UpdateString and is shown without
 * being written back. All these paths meet in ShowKey, which sets the toggle and the note label.
 */
using System.Globalization;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.NoteGroupView;

namespace Tessary.Blockwork;

/// <summary>
/// A plain piano of one octave in a fold-out. Whoever opens it gives it the fields that it writes to. Nothing in the program
/// does: notes are chosen with the <see cref="NoteEditor"/>.
/// </summary>
internal sealed class PianoFoldoutView : LocNormalFoldout
{
    /// <summary>
    /// Marks the gap between E and F, where a piano has no black key.
    /// </summary>
    private const int NoKey = -1;

    /// <summary>
    /// Indexed by semitone, 0 to 12; the last entry is the upper C.
    /// </summary>
    private static readonly string[] musicalScales = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B", "C"];
    private static readonly int[] WhiteKeys = [0, 2, 4, 5, 7, 9, 11, 12];
    private static readonly int[] BlackKeys = [1, 3, NoKey, 6, 8, 10];

    private readonly LocToggleGroup toggleGroup = new();
    private readonly LocLabel _noteLabel = new() { name = "MusicalScaleLabel" };
    private readonly LocLabel _lowLabel = new() { name = "LeftScaleLabel" };
    private readonly LocLabel _highLabel = new() { name = "RightScaleLabel" };
    /// <summary>
    /// The number of the leftmost key, a multiple of 12. A touch on the upper C leaves it as it is,
    /// so curInputIndex can be 12 above it.
    /// </summary>
    private int curInputLeftIndex;

    public PianoFoldoutView()
    {
        isUseArrow = isUseMiddle = isNoList = true;
        this.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfPianoFoldoutUss);
    }

    /// <summary>Shows the number after a change of octave.</summary>
    public LocTextField? field { get; set; }

    /// <summary>Takes the number of a touched key.</summary>
    public FieldNote? fieldNoteView { get; set; }

    /// <summary>The chosen note.</summary>
    public int curInputIndex { get; private set; }

    /// <summary>The semitone of the key that was touched last.</summary>
    public int curKeyScaleIndex { get; private set; }

    private string Number => curInputIndex.ToString(CultureInfo.InvariantCulture);

    /// <summary>A text that is no whole number changes nothing.</summary>
    public void UpdateString(string text)
    {
        // Signs and outer spaces are accepted, and ShowNote clamps the result: "200" shows 130,
        // "-5" shows 0, and "5.5" is ignored.
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int note)) ShowNote(note);
    }

    protected override void CreateElement()
    {
        VisualElement head = AddNamed(Background, "Head");
        head.Add(new LocButton { name = "LeftBtn", ClickCallBack = () => ChangeOctave(-1) });
        head.Add(_noteLabel);
        head.Add(new LocButton { name = "RightBtn", ClickCallBack = () => ChangeOctave(1) });

        VisualElement container = AddNamed(Background, "KeyContainer"), whiteRow = AddNamed(container, "Keys");
        List<LocToggle> white = [.. WhiteKeys.Select(semitone => AddKey(whiteRow, "KeyToggle", semitone))];
        // Added to the white row after its keys, so the black keys lie over them.
        VisualElement blackRow = AddNamed(whiteRow, "BlackKeys");
        List<LocToggle> black = [.. BlackKeys.Select(semitone => AddKey(blackRow, "BlackKeyToggle", semitone))];
        // Eight white and five black keys give 0 to 12 without a gap, so in this order a toggle's
        // place in the group equals its semitone. The spacer with index -1 would shift them all,
        // and stays out.
        foreach (LocToggle key in white.Concat(black).Where(key => key.index != NoKey).OrderBy(key => key.index))
            toggleGroup.AddToggle(key);
        AddScaleLabel(white[0], _lowLabel);
        AddScaleLabel(white[^1], _highLabel);
        AddNamed(container, "LineMask");
    }

    private LocToggle AddKey(VisualElement row, string keyName, int semitone)
    {
        var key = new LocToggle { name = keyName, index = semitone, canClickSame = true, AsButtonClickCallBack = OnKeyTouched };
        // Hidden rather than left out, so that it keeps its room in the row and F# does not move
        // up beside Eb.
        if (semitone == NoKey) key.style.visibility = Visibility.Hidden;
        row.Add(key);
        return key;
    }

    private void OnKeyTouched(int semitone)
    {
        toggleGroup.SetToggleState(semitone); // it has turned itself on, and the group has to know to turn it off
        // With the low C at 120 only 10 semitones remain, so a touch on B (11) becomes Bb, note
        // 130, and ShowKey moves the toggle there.
        curKeyScaleIndex = Math.Min(semitone, MAX_NOTE - curInputLeftIndex);
        curInputIndex = curInputLeftIndex + curKeyScaleIndex;
        ShowKey(curKeyScaleIndex);
        fieldNoteView?.SetValue(Number);
        IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.PLAY_NOTE_FOR_PICKER, curInputIndex);
    }

    private void ChangeOctave(int octaves)
    {
        // Tests the low C, not the note. From 108 a step up is allowed, and ShowNote cuts 119 + 12
        // = 131 to 130; from 120 it would reach 132, so nothing happens.
        if (curInputLeftIndex + octaves * OCTAVE is < 0 or > MAX_NOTE) return;
        ShowNote(curInputIndex + octaves * OCTAVE);
        field?.SetText(Number);
    }

    private void ShowNote(int note)
    {
        curInputIndex = Math.Clamp(note, 0, MAX_NOTE);
        // Integer division drops the semitone: 61 / 12 * 12 = 60, and 61 % 12 = 1 then picks C#.
        // The remainder is at most 11, so 60 is shown as a lower C here, not as the upper one.
        curInputLeftIndex = curInputIndex / OCTAVE * OCTAVE;
        _lowLabel.SetText($"C({curInputLeftIndex})");
        _highLabel.SetText($"C({curInputLeftIndex + OCTAVE})");
        ShowKey(curInputIndex % OCTAVE);
    }

    private void ShowKey(int semitone)
    {
        // Takes 0 to 12. Callers set curInputIndex first, since Number in the label is read from
        // it.
        toggleGroup.SetToggleState(semitone);
        _noteLabel.SetText($"{musicalScales[semitone]}({Number})");
    }

    private static void AddScaleLabel(LocToggle key, LocLabel label)
    {
        label.AddToClassList("ScaleLabel");
        key.Add(label);
    }

    private static VisualElement AddNamed(VisualElement parent, string name)
    {
        var element = new VisualElement { name = name };
        parent.Add(element);
        return element;
    }
}
