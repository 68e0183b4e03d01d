/*
 * Shows a one-octave keyboard as a clipped window onto three copies of the same thirteen keys,
 * side by side in moveLayer. The middle copy alone answers pointers, and its keys report to
 * OnKeyTouched. Each way to choose a note ends in Choose, which stores the key, recolours the
 * middle copy and raises ValueChangedEvent. The note is kept as an octave plus a key within it,
 * and NoteNum is worked out from both. SetKeyNum is silent, a touched key plays at once, and
 * ChangeOctaveBy plays when its slide ends.
 */
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.NoteKeyView;

namespace Tessary.Blockwork;

/// <summary>
/// A keyboard from one C to the next. The octaves beside it look the same, so it can slide to one of them and then jump
/// back unseen.
/// </summary>
internal sealed class NoteGroupView : VisualElement
{
    public const string styleClassName = "blockwork-note-group";
    public const int MAX_NOTE = 130;
    public const int OCTAVE = 12;
    public const int ANIM_REFRACE_PERIOD = 16; // ms

    /// <summary>The share of the remaining way that each step of the slide covers.</summary>
    public const float ANIMATION_FRACTION = 0.2f;

    /// <summary>
    /// The index of each entry equals its pitch, which Choose relies on. The upper C is an entry of
    /// its own with pitch 12.
    /// </summary>
    private static readonly KeyInfo[] KeyInfos =
    [
        new("C", 0, false), new("C♯", 1, true), new("D", 2, false), new("E♭", 3, true), new("E", 4, false), new("F", 5, false),
        new("F♯", 6, true), new("G", 7, false), new("G♯", 8, true), new("A", 9, false), new("B♭", 10, true), new("B", 11, false),
        new("C", 12, false),
    ];

    /// <summary>
    /// Holds the middle copy only, by pitch 0 to 12, so the copies beside it are not recoloured by
    /// a choice.
    /// </summary>
    private readonly Dictionary<int, NoteKeyView> noteKeyViewMap = [];
    private readonly VisualElement moveLayer = new() { name = "move-layer", style = { position = Position.Absolute } };
    private KeyInfo currentKeyInfo = KeyInfos[0];
    private int currentOctave;
    private ScheduledItem? animTask;

    public NoteGroupView()
    {
        AddToClassList(styleClassName);
        this.SetLocBoundSize(Width, Height);
        style.overflow = Overflow.Hidden;
        Add(moveLayer);
        // The copies overlap by one border, so the seam between two octaves is as thin as the line
        // between two keys.
        AddOctave(BorderWidth - Width, false);
        AddOctave(Width - BorderWidth, false);
        AddOctave(0, true);
        // White sorts before Black, so the black keys are drawn over the white ones that they
        // overlap.
        moveLayer.Sort((a, b) => ((NoteKeyView)a).keyType.CompareTo(((NoteKeyView)b).keyType));
        RegisterCallback<PointerDownEvent>(_ => IsPressed = true);
        RegisterCallback<PointerUpEvent>(_ => IsPressed = false);
        // A release outside the keyboard may go unseen here, so coming back with no button down
        // clears the flag. The &= cannot set it for a press that began elsewhere.
        RegisterCallback<PointerEnterEvent>(e => IsPressed &= e.pressedButtons != 0);
    }

    /// <summary>Raised with the name and the number of the chosen note.</summary>
    public event Action<string, int>? ValueChangedEvent;

    public event Action<int>? PlayAudioEvent;

    /// <summary>True when a slide starts, false when it ends.</summary>
    public event Action<bool>? ScrollAnimEvent;

    /// <summary>
    /// Eight white keys of 41 that share seven borders of 1: 8 * 41 - 7 = 321.
    /// </summary>
    public static float Width => 321 * VEStaticData.SkinScale;

    public static float Height => 72 * VEStaticData.SkinScale;

    public int LowKeyNum => currentOctave * OCTAVE;

    public int HighKeyNum => LowKeyNum + OCTAVE;

    public string NoteName => currentKeyInfo.name;

    public int NoteNum => LowKeyNum + currentKeyInfo.pitch;

    /// <summary>The press of the pointer that is held began on the keys.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>Chooses a note without playing it. The octave stays if it has that note.</summary>
    public void SetKeyNum(int note)
    {
        note = Math.Clamp(note, 0, MAX_NOTE);
        // With octave 4 shown (48 to 60), note 60 stays there as the upper C; from octave 0 it
        // moves to octave 5 as the lower C. This comes first, since LowKeyNum below must follow
        // the new octave.
        if (note < LowKeyNum || note > HighKeyNum) currentOctave = note / OCTAVE;
        Choose(note - LowKeyNum);
    }

    public void ChangeOctaveBy(int octaves)
    {
        int wanted = currentOctave + octaves;
        // Octaves 0 to 10 are allowed. The last starts at 120 and is cut short at 130.
        if (wanted is < 0 or > MAX_NOTE / OCTAVE) return;
        currentOctave = wanted;
        Choose(currentKeyInfo.pitch);
        // A higher octave comes in from the right, so the layer moves left, by one width however
        // many octaves are skipped.
        OctaveAnimation(0, -Width * Math.Sign(octaves));
    }

    private void AddOctave(float x, bool isPlayed)
    {
        foreach (KeyInfo info in KeyInfos)
        {
            var key = new NoteKeyView(info.name, info.pitch, info.isBlack ? KeyType.Black : KeyType.White);
            // For a black key x is already the left edge of the next white one, so the key is
            // centred on that seam: at scale 1, C♯ lies at 40 - 16.5 = 23.5.
            key.translate = new(info.isBlack ? x - BlackKeyWidth / 2 : x, 0);
            if (!info.isBlack) x += WhiteKeyWidth - BorderWidth;
            moveLayer.Add(key);
            if (isPlayed)
            {
                key.ValueChangedEvent += OnKeyTouched;
                noteKeyViewMap[info.pitch] = key;
            }
            else key.pickingMode = PickingMode.Ignore;
        }
    }

    private void OnKeyTouched(string keyName, int pitch)
    {
        // Comes first, since NoteNum must already hold the new choice when it is played.
        Choose(pitch);
        PlayAudioEvent?.Invoke(NoteNum);
    }

    private void Choose(int pitch)
    {
        // In octave 10 LowKeyNum is 120, so a touch on B (11) is lowered to index 10, B♭, which is
        // note 130.
        currentKeyInfo = KeyInfos[Math.Min(pitch, MAX_NOTE - LowKeyNum)];
        foreach (NoteKeyView key in noteKeyViewMap.Values) key.UpdateState(key.keyType, key.pitch == currentKeyInfo.pitch);
        ValueChangedEvent?.Invoke(NoteName, NoteNum);
    }

    private void OctaveAnimation(float animationPos, float animationTarget)
    {
        // A slide that is cut short here neither plays its note nor raises false.
        animTask?.Pause();
        ScrollAnimEvent?.Invoke(true);
        animTask = schedule.Every(ANIM_REFRACE_PERIOD, () =>
        {
            // Tested before the step. At scale 1 the way left after 26 steps is 321 * 0.8^26,
            // about 0.97, so the 27th call arrives: it puts the layer back to 0, where the middle
            // copy looks the same, and plays the note.
            bool hasArrived = MathF.Abs(animationTarget - animationPos) < 1;
            animationPos = float.Lerp(animationPos, animationTarget, ANIMATION_FRACTION);
            moveLayer.translate = new(hasArrived ? 0 : animationPos, 0);
            if (!hasArrived) return;
            animTask?.Pause();
            PlayAudioEvent?.Invoke(NoteNum);
            ScrollAnimEvent?.Invoke(false);
        });
    }

    private readonly record struct KeyInfo(string name, int pitch, bool isBlack);
}
