/*
 * Draws one piano key and turns pointer input on it into ValueChangedEvent, without changing its
 * own look. The owner answers by calling UpdateState, which stores the kind and the chosen flag
 * and lets Show apply the matching size and colours. A NoteGroupView does so for all keys of its
 * middle octave, which also clears the key chosen before. The static sizes grow with the skin
 * scale, and the group lays out its keys by them.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A key of the note picker. It answers a press, and a held pointer that slides onto it from another key.</summary>
internal sealed class NoteKeyView : VisualElement
{
    public const string styleClassName = "blockwork-note-key-view";

    public static readonly SKColorF WHITE_KEY_BORDER_COLOR = new(0.043f, 0.557f, 0.412f);
    public static readonly SKColorF WHITE_KEY_BG_COLOR = new(1, 1, 1);
    public static readonly SKColorF WHITE_KEY_BG_CHECKED_COLOR = new(0.69f, 0.839f, 1);
    public static readonly SKColorF BLACK_KEY_BORDER_COLOR = new(0.33f, 0.33f, 0.33f);
    public static readonly SKColorF BLACK_KEY_BG_COLOR = new(0.196f, 0.192f, 0.2f);
    /// <summary>
    /// A chosen key has the same fill whatever its kind; size and border still tell the two apart.
    /// </summary>
    public static readonly SKColorF BLACK_KEY_BG_CHECKED_COLOR = WHITE_KEY_BG_CHECKED_COLOR;

    /// <summary>
    /// Starts as a white C. Since pitch has no setter, it stays 0 even when markup changes the name
    /// and the kind.
    /// </summary>
    public NoteKeyView() : this("C", 0, KeyType.White) { }

    public NoteKeyView(string keyName, int pitch, KeyType keyType)
    {
        (this.keyName, this.pitch) = (keyName, pitch);
        AddToClassList(styleClassName);
        style.position = Position.Absolute;
        style.SetBorderWidth(BorderWidth);
        style.borderBottomLeftRadius = style.borderBottomRightRadius = Radius;
        UpdateState(keyType, false);
        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerEnterEvent>(OnPointerEnter);
    }

    /// <summary>
    /// The order matters: NoteGroupView sorts its keys by this value, and Black must come later to
    /// be drawn over White.
    /// </summary>
    public enum KeyType
    {
        White,
        Black,
    }

    /// <summary>Raised with the key's name and pitch.</summary>
    public event Action<string, int>? ValueChangedEvent;

    /// <summary>
    /// Neighbours share a border, so at scale 1 the white keys repeat every 40, not every 41.
    /// </summary>
    public static float WhiteKeyWidth => 41 * VEStaticData.SkinScale;

    public static float WidthKeyHeight => 72 * VEStaticData.SkinScale;

    public static float BlackKeyWidth => 33 * VEStaticData.SkinScale;

    /// <summary>
    /// Shorter than the 72 of a white key, so the lower part of the white keys stays free to be
    /// touched.
    /// </summary>
    public static float BlackKeyHeight => 40 * VEStaticData.SkinScale;

    public static float Radius => 6 * VEStaticData.SkinScale;

    public static float BorderWidth => VEStaticData.SkinScale;

    public string keyName { get; private set; }

    /// <summary>Semitones above the lower C.</summary>
    public int pitch { get; }

    public KeyType keyType { get; private set; }

    public bool isChecked { get; private set; }

    /// <summary>
    /// Sets the size along with the colours, because the kind may change too, as it does when
    /// markup is read.
    /// </summary>
    public void UpdateState(KeyType kind, bool chosen)
    {
        (keyType, isChecked) = (kind, chosen);
        if (kind == KeyType.White)
            Show(WhiteKeyWidth, WidthKeyHeight, WHITE_KEY_BORDER_COLOR, chosen ? WHITE_KEY_BG_CHECKED_COLOR : WHITE_KEY_BG_COLOR);
        else Show(BlackKeyWidth, BlackKeyHeight, BLACK_KEY_BORDER_COLOR, chosen ? BLACK_KEY_BG_CHECKED_COLOR : BLACK_KEY_BG_COLOR);
    }

    private void Show(float width, float height, SKColorF border, SKColorF fill)
    {
        this.SetLocBoundSize(width, height);
        this.SetBackgroundColor(fill);
        style.SetBorderColor(border.ToColor32());
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType != PointerType.Mouse) ValueChangedEvent?.Invoke(keyName, pitch);
    }

    private void OnPointerEnter(PointerEnterEvent e)
    {
        // A held button is not enough: the press must have begun on the keyboard, so a drag that
        // comes in from elsewhere chooses nothing. Outside a NoteGroupView the ancestor is null,
        // the pattern fails and nothing is raised.
        if (e.pressedButtons != 0 && FirstAncestorOrSelf<NoteGroupView>() is { IsPressed: true })
            ValueChangedEvent?.Invoke(keyName, pitch);
    }

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<KeyType> _type = new("type", KeyType.White);
        private readonly MarkupAttribute<string> _keyName = new("keyName", "C");

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var key = (NoteKeyView)element;
            key.keyName = _keyName.Read(attributes);
            // Replaces the look that the constructor gave. The key starts unchosen, as markup has
            // no attribute for that.
            key.UpdateState(_type.Read(attributes), false);
        }
    }
}
