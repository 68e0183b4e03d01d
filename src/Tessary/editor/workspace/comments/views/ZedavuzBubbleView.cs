using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The bubble of a comment: yellow paper that can be folded to its top bar, with a line to its anchor.</summary>
internal partial class ZedavuzBubbleView : BubbleView
{
    public const float FONT_SIZE = 12;
    public const float MINIMIZE_HEIGHT = 32;
    public const float MINIMIZE_WIDTH = 160;
    public new const float BUBBLE_MIN_WIDTH = 52;
    public new const float BUBBLE_MIN_HEIGHT = 68;

    private readonly RoundedRectangleView _paper = new();
    private Vector2 originSizeBeforeMini;
    private SKColorF tempColor;

    public ZedavuzBubbleView() { }

    public ZedavuzBubbleView(bool hasResize) : base(hasResize) { }

    public ZedavuzBubbleView(float width, float height, bool hasResize) : base(width, height, hasResize) { }

    /// <summary>Raised after each change, whoever made it.</summary>
    public event Action<bool>? MinimizeEvent;

    public static float BackBorderWidth => RoundedRectangleView.BackBorderWidth;

    public static float TopBarSize => RoundedRectangleView.TopBarSize;

    public static float MinimizeHeight => MINIMIZE_HEIGHT * VEStaticData.SkinScale;

    public static float MinimizeWidth => MINIMIZE_WIDTH * VEStaticData.SkinScale;

    public static float BubbleMinWidth => BUBBLE_MIN_WIDTH * VEStaticData.SkinScale;

    public static float BubbleMinHeight => BUBBLE_MIN_HEIGHT * VEStaticData.SkinScale;

    public static float FontSize => FONT_SIZE * VEStaticData.SkinScale;

    public bool IsMinimize { get; private set; }

    /// <summary>Keeps the room of the open bubble, so that folding doesn't change how far the canvas scrolls.</summary>
    public VisualElement Bounder { get; } = new();

    /// <summary>A folded bubble unfolds to this size.</summary>
    public override void SetBubbleSize(float width, float height)
    {
        Vector2 size = new(AtLeast(width, BubbleMinWidth), AtLeast(height, BubbleMinHeight));
        Bounder.SetLocBoundSize(Vector2.Max(size, new(MinimizeWidth, MinimizeHeight)) - new Vector2(2 * BackBorderWidth));
        if (IsMinimize) originSizeBeforeMini = size;
        else SetBubbleSizeInternal(size.X, size.Y);
    }

    public override void SetBubblePos(Vector2 position)
    {
        BubbleBack.translate = position - translate;
        BubbleArrow?.SetOriginPos(BubbleBack.translate + new Vector2(Width, MinimizeHeight) / 2);
    }

    public void SetMinimize(bool isMinimize)
    {
        if (IsMinimize == isMinimize) return;
        IsMinimize = isMinimize;
        if (isMinimize) originSizeBeforeMini = GetBubbleSize();
        Vector2 size = isMinimize ? new(MinimizeWidth, MinimizeHeight) : originSizeBeforeMini;
        SetBubbleSizeInternal(size.X, size.Y);
        MinimizeArrow.style.backgroundImage = AssetLoad.LoadSprite(isMinimize ? COMMENT_ARROW_UP : COMMENT_ARROW_DOWN);
        _paper.SetMinimize(isMinimize);
        PreviewLabel.Display(isMinimize);
        ResizeGroup.Display(!isMinimize && hasResize);
        m_ContentContainer.Display(!isMinimize);
        MinimizeEvent?.Invoke(isMinimize);
    }

    public override void SetColour(SKColorF colour) => ShowColour(tempColor = colour);

    public virtual void ChangeToBleak(bool toBleak)
    {
        ShowColour(toBleak ? ColorUtil.GetBlackColor(tempColor) : tempColor);
        EnableInClassList("Bleak", toBleak);
    }

    /// <summary>Keeps the lines from fading when the canvas is zoomed out.</summary>
    /// <param name="scale">One divided by the zoom.</param>
    public virtual void UpdateLineWidth(float scale)
    {
        (BubbleArrow as CenteripetalLineView)?.SetLineWidth(MathF.Max(scale, 1));
        _paper.SetBorderWidth(BackBorderWidth * MathF.Max(scale, 1));
    }

    protected override void Init(float width, float height, bool hasResize)
    {
        base.Init(width, height, hasResize);
        SetUpTopBar();
        style.fontSize = FontSize;
    }

    protected override void SetUpArrow() => BubbleArrow = AddPart(this, new CenteripetalLineView(), "blockwork-zedavuz-bubble-arrow");

    protected override void SetUpBack()
    {
        BubbleBack = AddPart(this, _paper, BackName);
        tempColor = _paper.BorderColor;
        AddPart(_paper, Bounder, BackName + "-bounder");
        _paper.RegisterCallback<PointerDownEvent>(OnBackMouseDownNotifer);
    }

    protected override void SetUpContentContainer()
    {
        AddPart(BubbleBack, m_ContentContainer, "blockwork-zedavuz-bubble-content-container", takesPointers: true);
        m_ContentContainer.style.top = TopBarHeight;
    }

    /// <summary>Applies no minimum.</summary>
    protected virtual void SetBubbleSizeInternal(float width, float height)
    {
        (Width, Height) = (width, height);
        _paper.SetLocBoundSize(width, height);
        _paper.SetSize(width, height);
        float inner = width - 2 * BackBorderWidth;
        TopBar.style.width = inner;
        m_ContentContainer.SetLocBoundSize(inner, height - TopBarSize);
        SetBubblePos(BackPlace);
    }

    private void ShowColour(SKColorF colour)
    {
        _paper.SetBorderColor(colour);
        BubbleArrow?.SetArrowColor(colour);
    }
}
