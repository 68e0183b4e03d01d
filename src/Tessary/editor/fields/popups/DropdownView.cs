/*
 * Builds a pop-up from absolute layers for shadow, box and arrow, with a container on top for the
 * content. The constructor makes them once and leaves the pop-up hidden. Show waits until it has a
 * size, picks a side, and Place calls SetArrowDirection to move the arrow and the margins to that
 * side. The frame is added through hierarchy, while Add and Clear act on contentContainer, so
 * DropDownKit can empty the pop-up without losing its frame.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A panel with an arrow that points at what it belongs to.</summary>
internal sealed partial class DropdownView : VisualElement
{
    public const string styleClassName = "blockwork-dropdown";
    public const string SHADOW_URL = "Icons/GUI/shadow-18";
    public const float SHADOW_SIZE = 4;
    public const float ARROW_SIZE = 16;
    public const float BORDER_WIDTH = 1;
    public const float BORDER_RADIUS = 5;
    /// <summary>
    /// Leaves room for the arrow: at a width of 68 its left edge can lie from 12 to 68 - 12 - 22.6
    /// = 33.4.
    /// </summary>
    public const float MIN_WIDTH = 68;
    public const float MIN_HEIGHT = 46;
    /// <summary>
    /// Serves as the gap outside the box and as the padding inside it. The gap equals SHADOW_SIZE,
    /// so a shadow that starts at the pop-up's edge stands out by 4 from the box.
    /// </summary>
    public const float CONTENT_PADDING = 4;

    /// <summary>How far the arrow stands out: half the diagonal of its square.</summary>
    private const float ArrowHeight = 11.313708f;

    private readonly VisualElement m_contentContainer = new() { name = "content-container" };

    public DropdownView() : this(ArrowDirection.Up) { }

    public DropdownView(ArrowDirection direction)
    {
        AddToClassList(styleClassName);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfFieldEditorsUss);
        style.position = Position.Absolute;
        // Fixed at the parent's corner, because translate does the placing, with positions in the
        // parent's coordinates.
        style.left = style.top = 0;
        (style.minWidth, style.minHeight) = (MIN_WIDTH, MIN_HEIGHT);
        BuildPanel();
        BuildArrow();
        InlineStyle content = m_contentContainer.style;
        content.marginLeft = content.marginRight = CONTENT_PADDING;
        content.paddingLeft = content.paddingRight = content.paddingTop = content.paddingBottom = CONTENT_PADDING;
        hierarchy.Add(m_contentContainer);
        SetColor(SKColors.White, new(0.9f, 0.9f, 0.9f));
        SetArrowDirection(direction);
        // Sets the opacity to 0 as well as hiding it, so that Show can turn the display on and
        // have it measured before Place makes it visible.
        Vanish();
    }

    public enum ArrowDirection
    {
        Up,
        Down,
    }

    public override VisualElement contentContainer => m_contentContainer;

    public ArrowDirection arrowDirection { get; private set; }

    public VisualElement ShadowLayer { get; } = NewLayer("shadow-layer");

    public VisualElement ContentLayer { get; } = NewLayer("content-layer");

    public VisualElement ArrowLayer { get; } = NewLayer("arrow-layer");

    public VisualElement ArrowAnchor { get; } = NewLayer("arrow-anchor");

    public VisualElement Arrow { get; } = NewLayer("arrow");

    public void SetColor(SKColorF backgroundColour, SKColorF borderColour)
    {
        foreach (InlineStyle box in (InlineStyle[])[ContentLayer.style, Arrow.style])
        {
            box.backgroundColor = backgroundColour.ToColor32();
            // Of the arrow only the top and right sides have a width, the two that meet at its
            // tip.
            box.borderLeftColor = box.borderTopColor = box.borderRightColor = box.borderBottomColor = borderColour.ToColor32();
        }
    }

    /// <summary>
    /// The space above and below adds up to the same in both directions, 11.3 + 4, so the height
    /// measured before the side was chosen still holds after a turn.
    /// </summary>
    public void SetArrowDirection(ArrowDirection direction)
    {
        arrowDirection = direction;
        bool isUp = direction == ArrowDirection.Up;
        (float above, float below) = isUp ? (ArrowHeight, CONTENT_PADDING) : (CONTENT_PADDING, ArrowHeight);
        (ShadowLayer.style.top, ShadowLayer.style.bottom) = (above - SHADOW_SIZE, below - SHADOW_SIZE);
        (ContentLayer.style.top, ContentLayer.style.bottom) = (above, below);
        (m_contentContainer.style.marginTop, m_contentContainer.style.marginBottom) = (above, below);
        (ArrowLayer.style.top, ArrowLayer.style.bottom) = isUp ? (0, Length.Auto) : (Length.Auto, (Length)0);
        // The anchor is the centre of the arrow's square, half a diagonal from the tip. Pointing
        // up, it lies 11.3 below the top of the layer; pointing down, at the top itself.
        ArrowAnchor.style.top = isUp ? ArrowHeight : 0;
        // The tip is the top right corner, 45 degrees clockwise from straight up, so -45 turns it
        // up and 135 turns it down.
        ArrowAnchor.rotate = isUp ? -45 : 135;
    }

    private void BuildPanel()
    {
        ShadowLayer.style.left = ShadowLayer.style.right = 0;
        ShadowLayer.SetFixedSprite(AssetLoad.LoadSprite(SHADOW_URL));
        // The order of adding is the order of drawing: shadow, box, arrow, then the content
        // container.
        hierarchy.Add(ShadowLayer);
        InlineStyle box = ContentLayer.style;
        box.left = box.right = CONTENT_PADDING;
        box.borderLeftWidth = box.borderTopWidth = box.borderRightWidth = box.borderBottomWidth = BORDER_WIDTH;
        box.borderTopLeftRadius = box.borderTopRightRadius = box.borderBottomLeftRadius = box.borderBottomRightRadius = BORDER_RADIUS;
        hierarchy.Add(ContentLayer);
    }

    // A square, turned so that its rounded corner is the tip. The layer cuts off the half that lies in the panel.
    private void BuildArrow()
    {
        // One border taller than the tip, so that the arrow covers the line of the box beneath it
        // and the two look joined.
        ArrowLayer.SetLocBoundSize(2 * ArrowHeight, ArrowHeight + BORDER_WIDTH);
        // Only a starting place; Place sets it anew for each showing.
        ArrowLayer.style.left = ARROW_HORIZONTAL_PADDING;
        ArrowLayer.style.overflow = Overflow.Hidden;
        ArrowAnchor.style.left = ArrowHeight;
        Arrow.SetLocBoundSize(ARROW_SIZE, ARROW_SIZE);
        // Centres the square on the anchor. The anchor has no size of its own, so rotating it
        // turns the square about its middle.
        Arrow.style.left = Arrow.style.top = -ARROW_SIZE / 2;
        Arrow.style.borderTopWidth = Arrow.style.borderRightWidth = BORDER_WIDTH;
        Arrow.style.borderTopRightRadius = BORDER_RADIUS;
        hierarchy.Add(ArrowLayer);
        ArrowLayer.Add(ArrowAnchor);
        ArrowAnchor.Add(Arrow);
    }

    private static VisualElement NewLayer(string name) => new() { name = name, style = { position = Position.Absolute } };

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        /// <summary>
        /// Holds until the pop-up is placed, when the side with room decides the direction.
        /// </summary>
        private readonly MarkupAttribute<ArrowDirection> _direction = new("arrowDirection", ArrowDirection.Up);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((DropdownView)element).SetArrowDirection(_direction.Read(attributes));
        }
    }
}
