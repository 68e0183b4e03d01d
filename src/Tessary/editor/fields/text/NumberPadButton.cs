/*
 * Draws one key as a rounded box with a label and an image, and reports a press by raising
 * ButtonClickEvent with the key's id, so that the listener decides what the press does. The
 * constructor multiplies the sizes by the skin scale and sets the colours; the owner adds the text
 * or the picture afterwards. The border width is set later, when the custom style is resolved.
 */
using Engine;
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A key of the number pad.</summary>
internal sealed class NumberPadButton : RoundedElementView
{
    public const string styleClassName = "blockwork-numberpad-button";
    public const float WIDTH = 48;
    public const float HEIGHT = 48;
    public const float RADIUS = 4;
    public const float BORDER_WIDTH = 1;
    /// <summary>
    /// Lies on both sides of a key, so three keys take 3 * (48 + 2 * 4) = 168 of the pad's width of
    /// 172, and a fourth has no room beside them.
    /// </summary>
    public const float MARGIN = 4;
    public const float FONT_SIZE = 16;
    public const float IMAGE_WIDTH = 24;
    public const float IMAGE_HEIGHT = 17;

    public static readonly SKColorF UsualFill = new(0.29f, 0.59f, 1);
    public static readonly SKColorF UsualBorder = new(0.2f, 0.45f, 0.8f);

    private readonly Label label = new() { name = "label" };
    private readonly VisualElement img = new() { name = "image" };

    public NumberPadButton() : this(null) { }

    public NumberPadButton(string? id) : this(id, UsualFill, UsualBorder) { }

    public NumberPadButton(string? id, SKColorF color, SKColorF borderColor)
    {
        this.id = id;
        float skin = VEStaticData.SkinScale;
        AddToClassList(styleClassName);
        cursor = CursorShape.Hand;
        this.SetLocBoundSize(WIDTH * skin, HEIGHT * skin);
        style.SetMargin(MARGIN * skin);
        useScript = true;
        Radius = RADIUS * skin;
        label.style.fontSize = FONT_SIZE * skin;
        // The label takes the key's own radius, so that its corners follow those of the key.
        label.style.borderTopLeftRadius = label.style.borderTopRightRadius = Radius;
        label.style.borderBottomLeftRadius = label.style.borderBottomRightRadius = Radius;
        img.SetLocBoundSize(ImageWidth, ImageHeight);
        Add(label);
        Add(img);
        SetColorStyle(color, borderColor);
        AddManipulator(new ClickManipulator(Click));
    }

    public event Action<string?>? ButtonClickEvent;

    public static float BtnBorderWidth => BORDER_WIDTH * VEStaticData.SkinScale;

    public static float ImageWidth => IMAGE_WIDTH * VEStaticData.SkinScale;

    public static float ImageHeight => IMAGE_HEIGHT * VEStaticData.SkinScale;

    /// <summary>The key's character, or "Delete".</summary>
    public string? id { get; }

    public void Click() => ButtonClickEvent?.Invoke(id);

    public void SetText(string text) => label.text = text;

    public void SetImage(Texture? texture) => img.SetFixedTexture(texture);

    public void SetImage(Picture? sprite) => img.SetFixedSprite(sprite);

    public void SetColorStyle(SKColorF color, SKColorF borderColor)
    {
        SetColor(color);
        SetBorderColor(borderColor);
        // Text and image take their colour from the fill, so a new fill has to come through this
        // method to keep them matched to it.
        label.style.color = BlockInk.On(color);
        img.style.backgroundTint = BlockInk.On(color);
    }

    protected override void OnCustomStyleResolved(CustomStyleResolvedEvent e)
    {
        base.OnCustomStyleResolved(e);
        // Comes after the base call, so that this width has the last word.
        BorderWidth = BtnBorderWidth;
    }
}
