using System.Numerics;
using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// The part of a <see cref="TextField"/> in which the text stands and is edited. It has the focus, and sheets can
/// style it by itself.
/// </summary>
public partial class TextInput : VisualElement, IKeepsPointer
{
    private const float CaretWidth = 1.5f;

    private static readonly CustomStyleProperty<SKColor> SelectionColor = new("--selection-color");
    private static readonly CustomStyleProperty<SKColor> CaretColor = new("--caret-color");
    private static readonly CustomStyleProperty<SKColor> PlaceholderColor = new("--placeholder-color");
    private static readonly SKColor UsualSelectionColor = new(0x40, 0x90, 0xF0, 0x60);

    private readonly TextLayout _layout = new("", default);
    private readonly List<SKRect> _selection = [];
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private string _placeholder = "";
    private Vector2 _scroll;
    private bool _mustShowCaret;

    public TextInput()
    {
        focusable = true;
        cursor = CursorShape.Text;
        editor = new TextEditor();
        RegisterCallback<WheelEvent>(OnWheel);
    }

    public TextEditor editor { get; }

    /// <summary>The text as it stands, also while a delayed field has not taken it over yet.</summary>
    public string text
    {
        get => editor.Text;
        set
        {
            if (editor.Text == value) return;
            editor.SetText(value);
            ShowEdit();
        }
    }

    /// <summary>Shown in a colour of its own while the text is empty.</summary>
    public string placeholder
    {
        get => _placeholder;
        set
        {
            _placeholder = value;
            ShowEdit();
        }
    }

    public bool isReadOnly { get; set; }

    /// <summary>Null for that of the font.</summary>
    public LineSpacing? lineSpacing
    {
        get => _layout.Spacing;
        set
        {
            _layout.Spacing = value;
            ShowEdit();
        }
    }

    /// <summary>Width of a text in one line, in the font of this element; known before the first layout.</summary>
    public float MeasureTextWidth(string text) => TextLayout.MeasureWidth(text, TextLook.FontOf(resolvedStyle));

    private bool ShowsPlaceholder => editor.ShownText.Length == 0 && _placeholder.Length > 0;

    protected override Vector2 MeasureContent(float availableWidth, float availableHeight)
    {
        PrepareText(availableWidth);
        float width = Wraps ? _layout.Width : _layout.NaturalWidth;
        return new(MathF.Min(availableWidth, width + CaretWidth), _layout.Height);
    }

    protected internal override void Draw(SKCanvas canvas)
    {
        PrepareText(contentRect.width);
        if (_mustShowCaret) ScrollToCaret();
        KeepScrollInText();
        if (ShowsPlaceholder && !HasFocus) return;

        canvas.Save();
        Clip(canvas, Vector2.Zero);
        Vector2 origin = TextOrigin;
        if (editor.IsComposing) DrawComposition(canvas, origin);
        else if (editor.HasSelection && (HasFocus || isReadOnly)) DrawSelection(canvas, origin);
        if (HasFocus && _isCaretLit) DrawCaret(canvas, origin);
        canvas.Restore();
    }

    protected internal override void DrawText(SKCanvas canvas, Vector2 origin)
    {
        PrepareText(contentRect.width);
        Vector2 place = origin + TextOrigin;
        SKColor color = Computed.text.color;
        if (ShowsPlaceholder && !customStyle.TryGetValue(PlaceholderColor, out color))
            color = Computed.text.color.WithAlpha((byte)(Computed.text.color.Alpha / 2));

        bool isLarger = _layout.Width > contentRect.width || _layout.Height > contentRect.height;
        if (isLarger)
        {
            canvas.Save();
            Clip(canvas, origin);
        }
        _layout.Draw(canvas, place.X, place.Y, color, Computed.text.textShadow);
        if (isLarger) canvas.Restore();
    }

    /// <summary>Where the caret stands, in the element's own coordinates.</summary>
    public Rect caretRect
    {
        get
        {
            PrepareText(contentRect.width);
            var caret = _layout.GetCaret(ShownCaretPlace);
            Vector2 place = TextOrigin + new Vector2(caret.X, caret.Y);
            return new(place.X, place.Y, CaretWidth, caret.Height);
        }
    }

    private bool HasFocus => panel?.focusedElement == this;

    private bool Wraps => editor.IsMultiline && Computed.text.whiteSpace == WhiteSpace.Normal;

    private TextPlace ShownCaretPlace => new(editor.ShownCaret, editor.IsCaretAtLineEnd && !editor.IsComposing);

    /// <summary>Top left of the text's box in the element's own coordinates.</summary>
    private Vector2 TextOrigin
    {
        get
        {
            Rect room = contentRect;
            float free = MathF.Max(0, room.height - _layout.Height);
            if (!editor.IsMultiline) free = room.height - _layout.Height; // a low field shows the middle of its line
            return room.position - _scroll + new Vector2(0, free * TextLook.Down(Computed.text.textAlign));
        }
    }

    private void PrepareText(float width)
    {
        _layout.Font = TextLook.FontOf(Computed.text);
        string shown = editor.IsMultiline ? editor.ShownText : InOneLine(editor.ShownText);
        _layout.Text = ShowsPlaceholder ? _placeholder : shown;
        _layout.Wrap = Wraps;
        _layout.BoxWidth = width;
        // A text wider than its room scrolls, which needs its left edge.
        bool fits = Wraps || _layout.NaturalWidth <= width;
        _layout.Align = fits ? TextLook.Across(Computed.text.textAlign) : TextAlign.Left;
    }

    /// <summary>Text set by code may have line breaks; what shows has as many characters, so places stay the same.</summary>
    private static string InOneLine(string text) =>
        text.AsSpan().ContainsAny('\n', '\r') ? text.Replace('\n', ' ').Replace('\r', ' ') : text;

    private void ScrollToCaret()
    {
        _mustShowCaret = false;
        Rect room = contentRect;
        var caret = _layout.GetCaret(ShownCaretPlace);
        _scroll = new(
            Follow(_scroll.X, caret.X, CaretWidth, room.width),
            editor.IsMultiline ? Follow(_scroll.Y, caret.Y, caret.Height, room.height) : 0);
        if (HasFocus) PlaceInputMethod();
    }

    private static float Follow(float scroll, float start, float length, float room) =>
        MathF.Min(MathF.Max(scroll, start + length - room), start);

    private void KeepScrollInText()
    {
        Vector2 hidden = new Vector2(_layout.Width + CaretWidth, _layout.Height) - contentRect.size;
        _scroll = Vector2.Max(Vector2.Zero, Vector2.Min(_scroll, hidden));
    }

    private void Clip(SKCanvas canvas, Vector2 origin)
    {
        Rect room = contentRect.Offset(origin);
        // The letters of one line may reach above and below a low field.
        if (!editor.IsMultiline) room = room with { y = room.y - room.height, height = room.height * 3 };
        canvas.ClipRect(room.Inflate(CaretWidth).ToSkia());
    }

    private void DrawSelection(SKCanvas canvas, Vector2 origin)
    {
        if (!customStyle.TryGetValue(SelectionColor, out SKColor color)) color = UsualSelectionColor;
        _paint.Color = color;
        _layout.GetSelection(editor.SelectionStart, editor.SelectionEnd, _selection);
        foreach (SKRect part in _selection) canvas.DrawRect(Move(part, origin), _paint);
    }

    /// <summary>Underlines what is being composed, the part under conversion with a thicker line.</summary>
    private void DrawComposition(SKCanvas canvas, Vector2 origin)
    {
        _paint.Color = Computed.text.color;
        int start = editor.SelectionStart;
        Underline(start, editor.Composition.Length, 1);
        Underline(start + editor.CompositionSelection.Start, editor.CompositionSelection.Length, 2);

        void Underline(int from, int length, float thickness)
        {
            _layout.GetSelection(from, from + length, _selection);
            foreach (SKRect part in _selection)
            {
                SKRect line = Move(part, origin);
                line.Top = line.Bottom - thickness;
                canvas.DrawRect(line, _paint);
            }
        }
    }

    private void DrawCaret(SKCanvas canvas, Vector2 origin)
    {
        if (!customStyle.TryGetValue(CaretColor, out SKColor color)) color = Computed.text.color;
        _paint.Color = color;
        var caret = _layout.GetCaret(ShownCaretPlace);
        canvas.DrawRect(origin.X + caret.X, origin.Y + caret.Y, CaretWidth, caret.Height, _paint);
    }

    private static SKRect Move(SKRect rect, Vector2 by)
    {
        rect.Offset(by.X, by.Y);
        return rect;
    }
}
