/*
 * Keeps a glow fitted to one block and, on a panel, holds back its removal until a 100 ms timer
 * has fired. BlockView.AddShadow puts it into a layer and calls Show, which starts the timer, fits
 * the size and sets the name and classes; UpdateSetSize refits it later. Dispose and OnSeen share
 * two flags, and whichever runs second removes the element. Until then Show can take the glow
 * back.
 */
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// The glow behind one block of a running script. It stays long enough to be seen, also when the script ends at once.
/// Its layer draws it together with the others.
/// </summary>
internal sealed class BlockShadow : VisualElement
{
    /// <summary>How much larger the glow is than its block.</summary>
    public const float overflowWidth = 32;

    private const double NeedShowTimeMs = 100;

    private ScheduledItem? _counter;
    private bool _wasSeen;
    private bool _needToHide;

    public enum ShadowType { Yellow, Dark }

    /// <summary>Null once the glow has gone.</summary>
    public BlockView? blockView { get; private set; }

    /// <summary>In view units, as the block was when the glow was last fitted to it.</summary>
    public BlockOutline Outline { get; private set; }

    public VisualElement Top => Part("Top");
    public VisualElement SlotLeft => Part("SlotLeft");
    public VisualElement Mid => Part("Mid");
    public VisualElement SlotLeft_second => Part("SlotLeft_Second");
    public VisualElement Bottom => Part("Bottom");
    public VisualElement Left => Part("Left");
    public VisualElement Center => Part("Center");
    public VisualElement Right => Part("Right");

    protected override Rect OwnDrawnBounds =>
        new Rect(0, 0, Outline.Width, Outline.Height + BlockOutline.NotchDepth).Inflate(overflowWidth);

    public void Init() { }

    public void Show(ShadowType shadowType, BlockView blockView)
    {
        _needToHide = false;
        // Started once per glow: a second Show neither restarts it nor adds another. Once it has
        // fired, _wasSeen stays true and a later Dispose removes the glow at once.
        _counter ??= schedule.Execute(OnSeen, NeedShowTimeMs);
        this.blockView = blockView;
        UpdateSetSize();

        // C and E shapes share a name, so both become CEModeRuntime, while a bar becomes
        // BarModeRuntime.
        string shape = blockView.IsCEMode() ? "CEMode" : blockView.ShapeModeType.ToString();
        if (blockView.ShapeModeType is ShapeModeType.None or ShapeModeType.CircleFieldMode or ShapeModeType.AngleFieldMode) return;
        if (shadowType == ShadowType.Dark)
        {
            name = blockView.IsNewBlockMode() ? "NewBlockShadow" : shape + "Shadow";
            return;
        }

        name = shape + "Runtime";
        EnableInClassList("c-e-runtime", blockView.IsCEMode());
        EnableInClassList("barmode-runtime", blockView.IsBarMode());
    }

    public void UpdateSetSize()
    {
        if (blockView is not { UpBar: { } bar } view) return;
        BlockOutline outline = view.OutlineOn(PixelGrid.Units);
        // An equal outline skips both resizing and repainting, so a change that the glow must
        // follow has to show in the outline.
        if (outline == Outline) return;
        Outline = outline;
        // A bar of 200 by 60 gives the glow a least size of 232 by 92; C and E shapes size their
        // parts one by one instead.
        if (view.IsCEMode()) SizeMouthParts(view, bar.layout);
        else if (!view.IsFieldMode()) Size(this, bar.layout.width + overflowWidth, bar.layout.height + overflowWidth);
        else if (view is BlockViewAsFieldType { ShapeModeType: ShapeModeType.CircleMode or ShapeModeType.AngleMode } round) SizeEnds(round);
        MarkDirtyRepaint();
    }

    /// <summary>Removes the glow, at once or when it has been seen long enough.</summary>
    public void Dispose()
    {
        _needToHide = true;
        // Not seen yet: only the mark is left, and OnSeen calls Dispose again. blockView stays set
        // meanwhile, so the glow can still be refitted.
        if (!_wasSeen && panel != null) return;
        blockView = null;
        RemoveFromHierarchy();
    }

    private void OnSeen()
    {
        _wasSeen = true;
        if (_needToHide) Dispose();
    }

    private void SizeMouthParts(BlockView view, Rect bar)
    {
        // Middle and foot grow by 24 in height, not 32: a foot 40 high gets 64.
        const float lowerOverflow = overflowWidth - 8;
        float width = bar.width + overflowWidth;
        Size(Top, width, bar.height + overflowWidth);
        if (view.SlotLeft is { layout: var arm }) Size(SlotLeft, arm.width + overflowWidth, arm.height);
        if (view.MidBar is { } mid) Size(Mid, width, mid.layout.height + lowerOverflow);
        if (view.SlotLeft_second is { layout: var second }) Size(SlotLeft_second, second.width + overflowWidth, second.height);
        if (view.Bottom is { } foot) Size(Bottom, width, foot.layout.height + lowerOverflow);
    }

    private void SizeEnds(BlockViewAsFieldType view)
    {
        // Each end takes half the overflow. A body of 300 by 100 has sides of 45, so 61 + 210 + 61
        // = 332, the body's width plus 32.
        float end = view.sideWidth + overflowWidth / 2, height = view.midHeight + overflowWidth;
        style.flexDirection = FlexDirection.Row;
        Size(Left, end, height);
        Size(Center, view.midWidth, height);
        Size(Right, end, height);
    }

    private static void Size(VisualElement part, float width, float height) =>
        (part.style.minWidth, part.style.minHeight) = (width, height);

    /// <summary>
    /// Reading a part's property adds the part if it is missing, so the first reads also fix the
    /// order of the children in a row.
    /// </summary>
    private VisualElement Part(string partName)
    {
        if (this.Q(partName) is { } part) return part;
        Add(part = new() { name = partName });
        return part;
    }
}
