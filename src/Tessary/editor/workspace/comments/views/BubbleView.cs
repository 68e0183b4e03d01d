/*
 * Shows a floating panel joined to an anchor by an arrow. The view stands at the anchor, and the
 * panel, BubbleBack, is a child shifted by its own translate, so its place in the parent's space
 * is the sum of both. Init builds the parts; after that SetBubbleSize and SetBubblePos change the
 * panel, and the first ends in the second, so the arrow is aimed at the panel's middle either way.
 * Presses are handed out as events, for an owner to give them a meaning.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// A floating panel with an arrow and a corner to resize it by. The view itself is only the anchor and has no size;
/// places are those of its parent.
/// </summary>
internal partial class BubbleView : VisualElement
{
    public const string styleClassName = "blockwork-bubble";
    public const string DEFAULT_ARROW_PIC = "Icons/Blocks/bubble-arrow";
    public const string DEFAULT_RESIZE_PIC = "Icons/Blocks/bubble-resize";
    public const float DEFAULT_RESIZE_SIZE = 10;
    public const float DEFAULT_RESIZE_GROUP_SIZE = 32;
    public const float DEFAULT_RESIZE_MARGIN = 2;
    public const float DEFAULT_SIZE = 60;
    public const float BUBBLE_MIN_WIDTH = 45;
    public const float BUBBLE_MIN_HEIGHT = 20;

    protected const string BackName = "blockwork-bubble-back";

    private static readonly SKColorF RESIZE_HANDLE_COLOR = new(0.53f, 0.53f, 0.53f);

    /// <summary>
    /// Made with the field rather than in Init, so contentContainer has something to return from
    /// the start.
    /// </summary>
    protected readonly VisualElement m_ContentContainer = new();
    protected bool hasResize;
    /// <summary>
    /// True from the press that starts a move until its release. The two start values below count
    /// only in that time.
    /// </summary>
    protected bool moveLock;
    protected Vector2 moveStartOrigin, moveStartPoint;

    public BubbleView() : this(true) { }

    public BubbleView(bool hasResize) : this(DEFAULT_SIZE, DEFAULT_SIZE, hasResize) { }

    public BubbleView(float width, float height, bool hasResize)
    {
        // Init has to come first, because SetBubbleSize needs BubbleBack. Both are virtual: an
        // override in a derived class runs before that class's constructor body, though after its
        // field initialisers.
        Init(width, height, hasResize);
        SetBubbleSize(width, height);
        RegisterCallback<AttachToPanelEvent>(OnAttachToPanel);
        RegisterCallback<DetachFromPanelEvent>(OnDetachFromPanel);
    }

    /// <summary>A resize has ended. Gets the sizes before and after it.</summary>
    public event Action<Vector2, Vector2>? ResizeEvent;

    /// <summary>A press on one of the bubble's own controls.</summary>
    public event Action<PointerDownEvent>? PointerDownEvent;

    /// <summary>Any other press that reaches the panel.</summary>
    public event Action<PointerDownEvent>? BackTouchDownEvent;

    public static float DefaultResizeSize => DEFAULT_RESIZE_SIZE * VEStaticData.SkinScale;

    public static float DefaultResizeGroupSize => DEFAULT_RESIZE_GROUP_SIZE * VEStaticData.SkinScale;

    public static float DefaultResizeMargin => DEFAULT_RESIZE_MARGIN * VEStaticData.SkinScale;

    public override VisualElement contentContainer => m_ContentContainer;

    /// <summary>
    /// Looked at only when a press begins, so switching it off doesn't stop a resize or move
    /// already under way.
    /// </summary>
    public bool respondEvent { get; private set; } = true;

    public float Width { get; protected set; } = BUBBLE_MIN_WIDTH;

    public float Height { get; protected set; } = BUBBLE_MIN_HEIGHT;

    public VisualElement BubbleBack { get; protected set; } = null!; // Init makes it

    public CenteripetalView? BubbleArrow { get; protected set; }

    /// <summary>Where the panel's corner lies.</summary>
    protected Vector2 BackPlace => translate + BubbleBack.translate;

    public void SetRespondEvent(bool respondEvent) => this.respondEvent = respondEvent;

    public Vector2 GetBubbleSize() => new(Width, Height);

    public virtual void SetBubbleSize(float width, float height)
    {
        (Width, Height) = (AtLeast(width, BUBBLE_MIN_WIDTH), AtLeast(height, BUBBLE_MIN_HEIGHT));
        BubbleBack.SetLocBoundSize(Width, Height);
        // A new size shifts the panel's middle. Setting the same place again aims the arrow at the
        // new one.
        SetBubblePos(BackPlace);
    }

    public virtual void SetBubblePos(Vector2 position)
    {
        // The position is in the parent's space, the translate counts from the anchor. With the
        // anchor at (100, 50), a position of (140, 90) shifts the panel by (40, 40), and for a 60
        // by 60 panel the arrow ends at (70, 70).
        BubbleBack.translate = position - translate;
        BubbleArrow?.SetOriginPos(BubbleBack.translate + GetBubbleSize() / 2);
    }

    public virtual void SetColour(SKColorF colour)
    {
        BubbleBack.style.backgroundColor = colour.ToColor32();
        BubbleArrow?.SetArrowColor(colour);
    }

    public void OnPointerDownNotifer(PointerDownEvent e) => PointerDownEvent?.Invoke(e);

    public void OnBackMouseDownNotifer(PointerDownEvent e)
    {
        if (e.pointerType != PointerType.Mouse) BackTouchDownEvent?.Invoke(e);
    }

    // These three drag a bubble for an owner that has no gestures. The editor doesn't bind them.
    public virtual void OnBackTouchStart(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || !respondEvent) return;
        // Button 1 moves nothing, but its press is still reported below.
        if (e.button != 1 && !moveLock)
        {
            (moveLock, moveStartOrigin, moveStartPoint) = (true, BackPlace, e.position);
            // With the pointer captured, moves and the release still reach the panel when the
            // pointer runs off it.
            BubbleBack.CapturePointer(e.pointerId);
        }

        OnPointerDownNotifer(e);
    }

    public virtual void OnBackTouchMove(PointerMoveEvent e)
    {
        // Adds the whole way since the press to the starting place. A panel at (140, 90), pressed
        // at (10, 10) and dragged to (25, 5), goes to (155, 85).
        if (moveLock) SetBubblePos(moveStartOrigin + e.position - moveStartPoint);
    }

    public virtual void OnBackTouchUp(PointerUpEvent e)
    {
        // Without a move under way the release is ignored, so a capture taken for something else
        // isn't let go here.
        if (!moveLock) return;
        (moveLock, moveStartOrigin, moveStartPoint) = (false, Vector2.Zero, Vector2.Zero);
        BubbleBack.ReleasePointer(e.pointerId);
    }

    protected virtual void Init(float width, float height, bool hasResize)
    {
        AddToClassList(styleClassName);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfCommentUss); // its own, because a drag takes it out of the script area
        pickingMode = PickingMode.Ignore;
        style.position = Position.Absolute;
        // The arrow goes in before the panel, so the panel is drawn over it and covers its end.
        // The content container and the resize corner are added to the panel and need it to exist.
        SetUpArrow();
        SetUpBack();
        SetUpContentContainer();
        SetUpResizeHanle();
        SetHasResize(hasResize);
        if (!VEStaticData.isDravo) return;

        name = "BubbleView";
        // Added to the panel last, so it lies over the content, but it takes no pointers and
        // presses go through to what is below.
        AddPart(BubbleBack, new VisualElement(), "Mask").AddToClassList("Mask");
    }

    protected virtual void SetUpArrow()
    {
        BubbleArrow = AddPart(this, new CenteripetalView(), "blockwork-bubble-arrow");
        BubbleArrow.SetSprite(DEFAULT_ARROW_PIC);
    }

    protected virtual void SetUpBack()
    {
        // The red is an inline style and stays until SetColour replaces it.
        BubbleBack = AddPart(this, new VisualElement { style = { backgroundColor = SKColors.Red } }, BackName);
        // AddPart leaves the panel itself out of picking, so this hears presses that bubble up
        // from what lies inside it, such as the content container.
        BubbleBack.RegisterCallback<PointerDownEvent>(OnBackMouseDownNotifer);
    }

    protected virtual void SetUpContentContainer()
    {
        m_ContentContainer.name = "blockwork-bubble-content-container";
        m_ContentContainer.style.height = Length.Percent(100);
        BubbleBack.Add(m_ContentContainer);
    }

    /// <summary>
    /// Not a number is caught apart, since MathF.Max would pass it on. With a least value of 45,
    /// both NaN and 30 give 45, and 80 stays 80.
    /// </summary>
    protected static float AtLeast(float value, float least) => float.IsNaN(value) ? least : MathF.Max(value, least);

    /// <summary>Parts lie out of the flow, and most take no pointers.</summary>
    protected static T AddPart<T>(VisualElement holder, T part, string name, bool takesPointers = false) where T : VisualElement
    {
        part.name = name;
        part.style.position = Position.Absolute;
        if (!takesPointers) part.pickingMode = PickingMode.Ignore;
        // Goes past contentContainer. A plain Add on the view would put its arrow and panel into
        // the content container.
        holder.hierarchy.Add(part);
        return part;
    }

    protected static VisualElement NewIcon(string picture, float size, SKColorF tint) => new()
    {
        style = { width = size, height = size, backgroundImage = AssetLoad.LoadSprite(picture), backgroundTint = tint.ToColor32() },
    };

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<float> _width = new("width", DEFAULT_SIZE), _height = new("height", DEFAULT_SIZE);
        /// <summary>
        /// Differs from the parameterless constructor, which turns the corner on: markup that
        /// leaves the attribute out gets a bubble without it.
        /// </summary>
        private readonly MarkupAttribute<bool> _hasResize = new("hasResize", false);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var bubble = (BubbleView)element;
            bubble.SetHasResize(_hasResize.Read(attributes));
            bubble.SetBubbleSize(_width.Read(attributes), _height.Read(attributes));
        }
    }
}
