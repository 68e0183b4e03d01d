/*
 * Turns a string and the element's styles into drawn text through one TextLayout that measuring
 * and drawing share. Both text setters go through ShowText, which hands the layout plain or parsed
 * text and asks for a new layout and repaint. MeasureContent then reports the size, and DrawText
 * copies the styles into the layout again before it draws, as measuring sets only some of them.
 */
using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>Shows a text. Wrapping, dots at the end, font, colour and place come from its styles.</summary>
public class Label : VisualElement
{
    private readonly TextLayout _layout = new("", default);
    private string _text = "";
    private bool _richText;

    public Label() { }

    public Label(string text) => this.text = text;

    public virtual string text
    {
        get => _text;
        set
        {
            if (_text == value) return;
            _text = value;
            ShowText();
        }
    }

    /// <summary>
    /// Whether "&lt;color=red&gt;…&lt;/color&gt;" in the text colours a part of it. Off, so that children's texts show as typed.
    /// </summary>
    public bool richText
    {
        get => _richText;
        set
        {
            if (_richText == value) return;
            _richText = value;
            ShowText();
        }
    }

    /// <summary>Width of a text in one line, in the font of this label; known before the first layout.</summary>
    public float MeasureTextWidth(string text)
    {
        TextFont font = TextLook.FontOf(resolvedStyle);
        // Only the text the layout holds can use its width; for rich text that is what
        // RichText.Read returned, not _text.
        if (text != _layout.Text) return TextLayout.MeasureWidth(text, font);
        _layout.Font = font;
        return _layout.NaturalWidth;
    }

    protected override Vector2 MeasureContent(float availableWidth, float availableHeight)
    {
        _layout.Font = TextLook.FontOf(Computed.text);
        bool wraps = Computed.text.whiteSpace == WhiteSpace.Normal;
        if (!wraps) return new(_layout.NaturalWidth, _layout.Height);
        _layout.Wrap = true;
        _layout.BoxWidth = availableWidth;
        return new(_layout.Width, _layout.Height);
    }

    /// <summary>Text may be wider or higher than its box, and its shadow falls beside it.</summary>
    protected internal override Rect OwnDrawnBounds
    {
        get
        {
            Rect room = contentRect;
            TextShadow shadow = Computed.text.textShadow;
            // The larger shift counts for both axes: x -3, y 2 and blur 4 give 7.
            float cast = shadow.isVisible ? MathF.Max(MathF.Abs(shadow.x), MathF.Abs(shadow.y)) + shadow.blur : 0;
            float across = MathF.Max(0, _layout.Width - room.width) + cast;
            float down = MathF.Max(0, _layout.Height - room.height) + cast;
            // Grows to both sides, since alignment decides where the excess falls: text 130 wide
            // in a room of 100 without shadow gives 30 each side, 160 in all.
            return new Rect(room.x - across, room.y - down, room.width + 2 * across, room.height + 2 * down).Union(localRect);
        }
    }

    protected internal override void DrawText(SKCanvas canvas, Vector2 origin)
    {
        if (_text.Length == 0) return;
        Rect room = contentRect;
        _layout.Font = TextLook.FontOf(Computed.text);
        _layout.Wrap = Computed.text.whiteSpace == WhiteSpace.Normal;
        _layout.Ellipsis = Computed.box.textOverflow == TextOverflow.Ellipsis;
        _layout.Align = TextLook.Across(Computed.text.textAlign);
        _layout.BoxWidth = room.width;
        // Read the height only after font, wrap and width are set, as it depends on them. Text
        // higher than the room makes the factor negative or zero, which moves it up.
        float top = TextLook.Down(Computed.text.textAlign) * (room.height - _layout.Height);
        _layout.Draw(canvas, origin.X + room.x, origin.Y + room.y + top, Computed.text.color, Computed.text.textShadow);
    }

    private void ShowText()
    {
        // Colors is replaced in both cases, so colours of an earlier rich text don't stay on plain
        // text.
        if (_richText) (_layout.Text, _layout.Colors) = RichText.Read(_text);
        else (_layout.Text, _layout.Colors) = (_text, []);
        MarkLayoutDirty();
        MarkDirtyRepaint();
    }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _text = new("text", "");
        private readonly MarkupAttribute<bool> _richText = new("rich-text", false);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var label = (Label)element;
            // Set before the text, so the new text is read just once, already in its final mode.
            label.richText = _richText.Read(attributes);
            label.text = _text.Read(attributes);
        }
    }
}
