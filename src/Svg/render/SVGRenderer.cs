/*
 * Walks the object tree of an SVG document, draws it and, given a root node, fills a matching tree
 * of nodes. renderDocument chooses the view, resets the state and enters the root;
 * render(SvgObject) then saves, picks the overload for the type and restores, and containers come
 * back to it through renderChildren. The style and view in force are in state, whose saved
 * versions lie on stateStack in step with the canvas saves. Finished elements report their boxes
 * to the container on top of parentStack, so a container's box is complete only after its
 * children.
 */
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

/// <summary>
/// Draws one document onto a canvas, and records it into the editable model when asked to. Made for one drawing and
/// used by one thread.
/// </summary>
/// <param name="canvas">Null for a renderer that only measures texts.</param>
public sealed partial class SVGRenderer(SKCanvas? canvas, float defaultDPI) : IDisposable
{
    private SKCanvas canvas = canvas!; // never touched while measuring
    private readonly float dpi = defaultDPI;
    private SVGBase document = null!; // set by renderDocument, before anything reads it
    private Predicate<long>? _tryReserve;
    private RendererState state = new();
    private Stack<RendererState> stateStack = [];
    private Stack<ISvgContainer> parentStack = [];
    /// <summary>
    /// Holds the canvas matrix at the moment each entry of parentStack was pushed. The two stacks
    /// must grow and shrink together, as updateParentBoundingBox reads both tops as a pair.
    /// </summary>
    private Stack<SKMatrix> matrixStack = [];
    private CSSParser.RuleMatchContext? ruleMatchContext;
    private readonly RenderLimits _limits = new();

    public float getDPI() => dpi;

    public float getCurrentFontSize() => state.textSize;

    /// <summary>
    /// Half the font size stands for the x-height, 8 for a size of 16; the typeface is not asked.
    /// </summary>
    public float getCurrentFontXHeight() => state.textSize / 2;

    /// <summary>
    /// Inside a view box its units are the user units, so it goes before the port. Null until a
    /// port is set.
    /// </summary>
    public Box? getCurrentViewPortInUserUnits() => state.viewBox ?? state.viewPort;

    /// <summary>
    /// resetState calls this as well, so the stack and the image table are emptied and not merely
    /// disposed.
    /// </summary>
    public void Dispose()
    {
        state.Dispose();
        foreach (RendererState saved in stateStack) saved.Dispose();
        stateStack.Clear();
        foreach (var image in _images.Values) image?.Bitmap.Dispose();
        _images.Clear();
        _fill?.Dispose();
        _pen?.Dispose();
    }

    /// <param name="root">Receives one node for each object of the drawing; null to draw only.</param>
    public void renderDocument(SVGBase document, RenderOptionsBase renderOptions, SvgNode? root)
    {
        if (renderOptions == null) throw new ArgumentNullException(nameof(renderOptions), "renderOptions shouldn't be null");
        this.document = document;
        _tryReserve = document.TryReserve;
        if (document.getRootElement() is not { } svg)
        {
            SvgLog.Warning("Nothing to render. Document is empty.");
            return;
        }
        // Leaves before the canvas, the state or the CSS rules have been touched.
        if (!TryChooseView(svg, renderOptions, out Box? viewBox, out PreserveAspectRatio? positioning)) return;

        // These rules are for this drawing only and are taken out of the document again at the
        // end.
        if (renderOptions.hasCss()) document.addCSSRules(new CSSParser(CSSParser.Source.RenderOptions).parse(renderOptions.css));
        if (renderOptions.hasTarget()) ruleMatchContext = new() { targetElement = document.getElementById(renderOptions.targetId) };

        // Replaces the state and the stacks, so it must come before the first push.
        resetState();
        state.spacePreserve = svg.spacePreserve;
        statePush();
        // A new box, because the lines below change its size and the caller's options must keep
        // theirs.
        var viewPort = new Box(renderOptions.viewPort ?? new Box(0, 0, DEFAULT_PICTURE_WIDTH, DEFAULT_PICTURE_HEIGHT));
        // With a view box and no size of its own, the drawing is fitted into the caller's port
        // instead of resizing it.
        if (svg.viewBox == null || document.HasOwnSize)
        {
            if (svg.width != null) viewPort.width = svg.width.floatValue(this, viewPort.width);
            if (svg.height != null) viewPort.height = svg.height.floatValue(this, viewPort.height);
        }
        // The recorder takes the port, so it is made only after the size is settled and before
        // drawing begins.
        if (root != null) _recorder = new ModelRecorder(svg, viewPort, document.largestStrokeWidth);
        // Goes straight to the overload for Svg, as the port and view are already chosen here;
        // render(SvgObject) would work them out from the element.
        render(svg, viewPort, viewBox, positioning, root);
        statePop();
        if (renderOptions.hasCss()) document.clearRenderCSSRules();
    }

    /// <summary>
    /// A view named in the options overrides every other source: if it is missing or has no
    /// viewBox, the result is false and nothing is drawn. Otherwise the options go before the root
    /// element, and viewBox may be null although the result is true.
    /// </summary>
    private bool TryChooseView(Svg svg, RenderOptionsBase options, out Box? viewBox, out PreserveAspectRatio? positioning)
    {
        viewBox = options.viewBox ?? svg.viewBox;
        positioning = options.preserveAspectRatio ?? svg.preserveAspectRatio;
        if (!options.hasView()) return true;

        var view = document.getElementById(options.viewId) as View;
        viewBox = view?.viewBox;
        positioning = view?.preserveAspectRatio;
        if (view == null) SvgLog.Warning($"View element with id \"{options.viewId}\" not found.");
        else if (viewBox == null) SvgLog.Warning($"View element with id \"{options.viewId}\" is missing a viewBox attribute.");
        return viewBox != null;
    }

    private void resetState()
    {
        Dispose();
        state = new RendererState();
        updateStyle(state, Style.getDefaultStyle());
        // The stack starts with a state built from the defaults, which paired pushes and pops
        // leave at the bottom.
        stateStack = new([new RendererState(state)]);
        parentStack = [];
        matrixStack = [];
    }

    /// <summary>
    /// Canvas and state are saved together and must be restored together by statePop; a pop left
    /// out would leak a clip, matrix or style into the next sibling.
    /// </summary>
    private void statePush()
    {
        canvas.Save();
        PushState();
    }

    private void statePop()
    {
        canvas.Restore();
        PopState();
    }

    /// <summary>
    /// Saves the state without the canvas. Work goes on in a new state built from the current one,
    /// which PopState disposes.
    /// </summary>
    private void PushState()
    {
        stateStack.Push(state);
        state = new RendererState(state);
    }

    private void PopState()
    {
        state.Dispose();
        state = stateStack.Pop();
    }

    /// <summary>
    /// Swaps the current state without touching the stack. The renderer then owns the other state
    /// and will dispose it.
    /// </summary>
    private void Replace(RendererState other)
    {
        state.Dispose();
        state = other;
    }

    /// <summary>
    /// To be called once the container's own transform is on the canvas, so that the boxes of its
    /// children are measured in the units inside it.
    /// </summary>
    private void parentPush(ISvgContainer container)
    {
        parentStack.Push(container);
        matrixStack.Push(canvas.TotalMatrix);
    }

    private void parentPop()
    {
        parentStack.Pop();
        matrixStack.Pop();
    }

    /// <summary>
    /// Does the saving and restoring for the overloads below, which may therefore change matrix,
    /// clip and style freely and return early.
    /// </summary>
    private void render(SvgObject obj, SvgNode? node)
    {
        // TryEnter comes last in the test because a successful entry has to be matched by Leave.
        if (obj is INotDirectlyRendered || !_limits.TryEnter()) return;
        statePush();
        if (obj is SvgElementBase element) state.spacePreserve = element.spacePreserve;
        switch (obj)
        {
            // The port is worked out while the state still holds the surrounding view, to which
            // the element's lengths refer.
            case Svg svg: render(svg, makeViewPort(svg.x, svg.y, svg.width, svg.height), svg.viewBox, svg.preserveAspectRatio, node); break;
            case Use use: render(use, node); break;
            case Group group: render(group, node); break;
            case Image image: render(image, node); break;
            case GraphicsElement shape: render(shape, node); break;
            case Text text: render(text, node); break;
        }
        statePop();
        _limits.Leave();
        // Runs after statePop, with the parent's state back in force, and also for an object whose
        // overload returned early.
        if (node != null) FinishRecording(node, obj);
    }

    private void render(Svg svg, Box viewPort, Box? viewBox, PreserveAspectRatio? positioning, SvgNode? node)
    {
        if (viewPort.width == 0 || viewPort.height == 0) return;
        updateStyleForElement(state, svg);
        if (!display()) return;

        // The clip path is passed as an action because it must be applied between the port's clip
        // and the view box.
        EnterViewPort(viewPort, () => checkForClipPath(svg, viewPort), viewBox, positioning);
        bool hasLayer = PushContainerLayer(node);
        viewportFill(svg.parent == null ? SKBlendMode.SrcOver : SKBlendMode.Src);
        renderChildren(svg, true, node);
        if (hasLayer) PopContainerLayer(svg, node);
        // Must run before the caller's statePop, since it reads the matrix still on the canvas.
        updateParentBoundingBox(svg);
    }

    private void render(Symbol symbol, Box viewPort, SvgNode? node)
    {
        if (viewPort.width == 0 || viewPort.height == 0) return;
        updateStyleForElement(state, symbol);
        EnterViewPort(viewPort, null, symbol.viewBox, symbol.preserveAspectRatio);
        bool hasLayer = PushContainerLayer(node);
        renderChildren(symbol, true, node);
        if (hasLayer) PopContainerLayer(symbol, node);
        updateParentBoundingBox(symbol);
    }

    /// <summary>
    /// The order matters: both clips are in the units around the view box, so they are applied
    /// before the view box and its matrix take effect.
    /// </summary>
    private void EnterViewPort(Box viewPort, Action? clip, Box? viewBox, PreserveAspectRatio? positioning)
    {
        state.viewPort = viewPort;
        if (!state.style.overflow) setClipRect(viewPort.minX, viewPort.minY, viewPort.width, viewPort.height);
        clip?.Invoke();
        state.viewBox = viewBox;
        // Without a view box only the origin moves and the scale stays.
        if (viewBox == null) canvas.Translate(viewPort.minX, viewPort.minY);
        else Concat(calculateViewBoxTransform(viewPort, viewBox, positioning ?? PreserveAspectRatio.LETTERBOX));
    }

    private void render(Group group, SvgNode? node)
    {
        updateStyleForElement(state, group);
        if (!display()) return;
        Concat(group.transform);
        // This walk gets a null node, so it adds nothing to the recorded tree; the walk that
        // records comes below.
        MeasureForClip(group, () => renderChildren(group, true, null));
        checkForClipPath(group);
        bool hasLayer = PushContainerLayer(node);
        renderChildren(group, true, node);
        if (hasLayer) PopContainerLayer(group, node);
        updateParentBoundingBox(group);
    }

    private void render(Use use, SvgNode? node)
    {
        // Only a size given as zero switches the element off. A missing one compares as null and
        // goes on.
        if (use.width?.isZero() == true || use.height?.isZero() == true) return;
        updateStyleForElement(state, use);
        if (!display()) return;
        if (document.resolveIRI(use.href) is not { } target)
        {
            SvgLog.Error($"Use reference '{use.href}' not found");
            return;
        }
        // A successful TryFollow is ended by EndFollow at the bottom, so no return may be put
        // between them.
        if (!_limits.TryFollow(target)) return;

        Concat(PlacementOf(use));
        MeasureForClip(use, () => renderReferenced(use, target, null));
        checkForClipPath(use);
        bool hasLayer = PushContainerLayer(node);
        SvgNode? targetNode = node;
        if (hasLayer && node != null) node.AddChild(targetNode = new SvgNode()); // the target has an opacity of its own
        renderReferenced(use, target, targetNode);
        if (hasLayer) PopContainerLayer(use, node);
        updateParentBoundingBox(use);
        _limits.EndFollow(target);
    }

    /// <summary>
    /// The shift acts on the target before the transform does: x = 10 under a scale of 2 moves it
    /// by 20.
    /// </summary>
    private SKMatrix PlacementOf(Use use) =>
        use.transform.PreConcat(SKMatrix.CreateTranslation(use.x?.floatValueX(this) ?? 0, use.y?.floatValueY(this) ?? 0));

    private void renderReferenced(Use use, SvgObject target, SvgNode? node)
    {
        // Makes the Use the parent for the time being, so the target's box is added to it and not
        // to the container where the target was defined.
        parentPush(use);
        switch (target)
        {
            case Svg svg:
                statePush();
                // A size on the Use replaces that of the target. This is why Svg and Symbol do not
                // go through render(SvgObject) and need their own push and pop.
                Box viewPort = makeViewPort(svg.x, svg.y, use.width ?? svg.width, use.height ?? svg.height);
                render(svg, viewPort, svg.viewBox, svg.preserveAspectRatio, node);
                statePop();
                break;
            case Symbol symbol:
                statePush();
                render(symbol, makeViewPort(null, null, use.width, use.height), node);
                statePop();
                break;
            default:
                render(target, node);
                break;
        }
        parentPop();
    }

    /// <summary>
    /// With isContainer false nothing is pushed, and the children's boxes go to the container
    /// already on top of the stack.
    /// </summary>
    private void renderChildren(ISvgContainer container, bool isContainer, SvgNode? node)
    {
        if (isContainer) parentPush(container);
        foreach (SvgObject child in container is Switch choice ? ChoiceOf(choice) : container.GetChildren())
        {
            SvgNode? childNode = null;
            // The node is added before the child is drawn, so a child that draws nothing still
            // keeps its place among its siblings.
            if (node != null) node.AddChild(childNode = new SvgNode());
            render(child, childNode);
        }
        if (isContainer) parentPop();
    }

    /// <summary>The first child that asks for nothing that is missing here.</summary>
    private static List<SvgObject> ChoiceOf(Switch choice) => [.. choice.children.Where(CanBeChosen).Take(1)];

    // Of languages it takes English, so that a drawing is the same for all.
    private static bool CanBeChosen(SvgObject child) => child is ISvgConditional asks and not INotDirectlyRendered
        && asks.GetRequiredExtensions() == null
        && asks.GetRequiredFeatures()?.Contains("UNSUPPORTED") != true
        && asks.GetSystemLanguage()?.Contains("en") != false;

    private bool display() => state.style.display;

    private bool visible() => state.style.visibility;

    private void Concat(SKMatrix matrix) => canvas.Concat(in matrix);

    /// <summary>
    /// A missing position counts as 0 and a missing size as the whole current area. With no area
    /// known the size is 0, and the overloads for Svg and Symbol then draw nothing.
    /// </summary>
    private Box makeViewPort(Length? x, Length? y, Length? width, Length? height)
    {
        Box area = getCurrentViewPortInUserUnits() ?? new Box(0, 0, 0, 0);
        return new Box(x?.floatValueX(this) ?? 0, y?.floatValueY(this) ?? 0,
            width?.floatValueX(this) ?? area.width, height?.floatValueY(this) ?? area.height);
    }

    /// <summary>
    /// Gives the matrix that lays the view box onto the port. For a port of 200 by 100, a box of 50
    /// by 50 and centred meet, the scales 4 and 2 become 2, dx becomes 25, and the drawing starts
    /// at 50, leaving 50 on either side.
    /// </summary>
    private static SKMatrix calculateViewBoxTransform(Box viewPort, Box viewBox, PreserveAspectRatio? positioning)
    {
        if (positioning == null || positioning.alignment == PreserveAspectRatio.Alignment.undefine) return SKMatrix.Identity;
        if (viewBox.width == 0 || viewBox.height == 0) return SKMatrix.CreateScale(0, 0); // nothing fits into an empty view

        float sx = viewPort.width / viewBox.width, sy = viewPort.height / viewBox.height;
        float dx = -viewBox.minX, dy = -viewBox.minY;
        if (positioning != PreserveAspectRatio.STRETCH)
        {
            // Slice takes the larger scale and fills the port, with the surplus hanging over;
            // otherwise the smaller one shows the whole box.
            sx = sy = positioning.scale == PreserveAspectRatio.Scale.slice ? Math.Max(sx, sy) : Math.Min(sx, sy);
            (float alongX, float alongY) = AlignmentFactors(positioning.alignment);
            dx -= (viewBox.width - viewPort.width / sx) * alongX;
            dy -= (viewBox.height - viewPort.height / sy) * alongY;
        }
        return new SKMatrix(sx, 0, viewPort.minX + dx * sx, 0, sy, viewPort.minY + dy * sy, 0, 0, 1);
    }

    /// <summary>How much of the free room lies left of and above the drawing.</summary>
    private static (float X, float Y) AlignmentFactors(PreserveAspectRatio.Alignment alignment)
    {
        if (alignment is PreserveAspectRatio.Alignment.none or PreserveAspectRatio.Alignment.undefine) return (0, 0);
        // Relies on the nine alignments following one another in the enum, starting with xMinYMin.
        int place = alignment - PreserveAspectRatio.Alignment.xMinYMin; // row by row, min, mid, max
        // The remainder and the whole quotient are taken before halving: place 5 gives 2 / 2 = 1
        // across and 1 / 2 = 0.5 down, the right edge at mid height.
        return (place % 3 / 2f, place / 3 / 2f);
    }

    private void setClipRect(float minX, float minY, float width, float height)
    {
        var rect = SKRect.Create(minX, minY, width, height);
        // The insets move the edges inwards: a width from 0 to 100 with 10 left and 20 right
        // leaves 10 to 80.
        if (state.style.clip is { } inset)
        {
            rect.Left += inset.left.floatValueX(this);
            rect.Top += inset.top.floatValueY(this);
            rect.Right -= inset.right.floatValueX(this);
            rect.Bottom -= inset.bottom.floatValueY(this);
        }
        canvas.ClipRect(rect);
        NoteClip(rect);
    }

    /// <param name="mode">Inside a drawing the fill replaces what lies beneath; around it, that is not the drawing's own.</param>
    private void viewportFill(SKBlendMode mode = SKBlendMode.Src)
    {
        // A paint that is neither a colour nor CurrentColor gives null, and nothing is filled.
        Colour? colour = state.style.viewportFill is CurrentColor ? state.style.color : state.style.viewportFill as Colour;
        // DrawColor covers the whole current clip, so the port's clip must already be in place.
        if (colour != null) canvas.DrawColor(colourWithOpacity(colour.colour, state.style.viewportFillOpacity), mode);
    }

    /// <summary>Grows the box of the container being drawn by that of an element inside it.</summary>
    private void updateParentBoundingBox(SvgElement element)
    {
        if (element.parent == null || element.boundingBox is not { } box || !CanBeSeen(element, box)) return;
        // Without a container on the stack, or with a matrix that can't be inverted, such as a
        // scale of 0, no box is passed on.
        if (!matrixStack.TryPeek(out SKMatrix matrix) || !matrix.TryInvert(out SKMatrix toParent)) return;
        if (parentStack.Peek() is not SvgElement parent) return;

        // Takes the box to canvas units and back into the parent's. Under a parent scaled by 2, an
        // element shifted by 10 with a box from 0 to 5 maps to 20 to 30 and then to 10 to 15.
        // After a rotation the result is the upright box around the turned one.
        Box mapped = Box.FromRect(toParent.PreConcat(canvas.TotalMatrix).MapRect(box.ToRect()));
        // The first box is taken as it is; starting from an empty one would draw the origin into
        // the union.
        if (parent.boundingBox == null) parent.boundingBox = mapped;
        else parent.boundingBox.Union(mapped);
    }

    /// <summary>Where there is no area, a level or upright line may still be drawn.</summary>
    private bool CanBeSeen(SvgElement element, Box box)
    {
        // A box flat in one direction counts for a shape only if it has a stroke, never for a
        // text, and for other elements as it stands. A box flat in both directions is a point and
        // is left out.
        if (box.width != 0 && box.height != 0) return true;
        if (box.width == 0 && box.height == 0) return false;
        return element is GraphicsElement ? state.hasStroke : element is not Text;
    }
}
