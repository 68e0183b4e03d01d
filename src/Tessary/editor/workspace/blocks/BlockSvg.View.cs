/*
 * Keeps a block's view in step with its model. InitView makes the view once and sets rendered;
 * from then on the overrides that change the shape let the base class change the model first, then
 * go through OnShapeChanged to Render, which fills the rows anew from inputList. The views of held
 * blocks hang inside the view of their holder: LayoutView puts them there, and SetParent moves
 * them when a block is joined or pulled out later. Without a view only the model changes.
 */
using System.Numerics;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>Makes the block's view, and fills it with the views of its fields and of the blocks that it holds.</summary>
internal partial class BlockSvg
{
    /// <summary>
    /// Kept apart from the view, so that it can be read and set while there is none.
    /// </summary>
    private bool visible = true;

    /// <summary>Null until <see cref="InitView"/>, and for ever in a workspace without a canvas.</summary>
    public BlockView? blockView { get; private set; }

    /// <summary>Of a marker, in view units; 0 or less for none.</summary>
    public float insertionMarkerMinWidth { get; private set; }

    public override bool Visible
    {
        get => visible;
        set
        {
            visible = value;
            blockView?.Display(value);
        }
    }

    /// <summary>Its content container has the coordinates of the workspace.</summary>
    private VisualElement? Canvas => (Workspace as WorkspaceSVG)?.GetCanvas();

    public override VisualElement? GetSvgRoot() => blockView;

    /// <summary>Call it when the inputs are there, and for the blocks inside first.</summary>
    public override void InitView()
    {
        // Leaving here keeps rendered false, so later shape changes don't lay anything out either.
        if (!IsHaveUI || Canvas is not { } canvas) return;
        if (blockView == null)
        {
            blockView = CreateView();
            // Only a top block goes on the canvas. A held one stays loose until its holder's
            // LayoutView takes it in, which is why the inner blocks come first.
            if (parentBlock == null) canvas.Add(blockView);
            BindPointer();
            comment?.CreateIcon();
        }

        rendered = true;
        Render(false);
    }

    public override void Render(bool opt_bubble)
    {
        if (blockView is not { } view) return;
        // A block without a next connection gets a flat lower edge.
        view.ChangeFlat(BlockShap, nextConnection == null);
        LayoutView();
        Recolour();
        if (isBleak) BlockChangeToBleak(true);
        MeasureRows();
        UpdateConnectionPosition();
    }

    /// <summary>Fills the rows anew. A marker shows no fields, only the blocks that it holds.</summary>
    public void LayoutView()
    {
        if (blockView is not { } view) return;
        view.ClearInputs();
        // Counts the mouths passed so far. With the inputs dummy, statement, dummy, statement the
        // rows get 0, 0, 1, 1 and the held stacks go to slots 1 and 2; slot 0 is for the block
        // that follows below.
        int mouths = 0;
        foreach (Input input in inputList)
        {
            if (!IsInsertionMarker()) AppendRow(view, input, mouths);
            if (input.type == NEXT_STATEMENT) Hold(input.connection?.TargetBlock(), ++mouths);
        }

        Hold(GetNextBlock(), 0);
        view.InitPadding();

        // Passes over a block that has no view yet, and one whose view is already inside, so a
        // repeated layout doesn't add it twice.
        void Hold(Block? held, int slot)
        {
            if (held is BlockSvg { blockView: { } child } && !view.Contains(child)) view.AddChild(child, slot);
        }
    }

    public override void UpdateLanguage()
    {
        comment?.ReleaseAnchor(); // other words make the block wider or narrower, which must not move what is saved
        bool wasRendered = rendered;
        rendered = false; // the rows are laid out once, when all are there again
        base.UpdateLanguage();
        // InitView rather than Render, because it also sets rendered again; the view that exists
        // is kept.
        if (wasRendered) InitView();
    }

    public override void SetParent(Block? newParent, int parentType, Connection? parentConnection, bool updateViewHierarchy)
    {
        if (newParent == parentBlock) return;
        // Read before the base class changes the parent.
        var oldParent = parentBlock as BlockSvg;
        var socket = (RenderedConnection?)parentConnection;
        base.SetParent(newParent, parentType, parentConnection, updateViewHierarchy);

        // The views of a stack that is being deleted go as they are.
        if (blockView is not { } view || oldParent is { Workspace: null }) return;
        isRunning = isGlowingStack = false;
        oldParent?.UpdateConnectionPosition();
        // Must be read before the view moves, as its parent is another element afterwards.
        BlockDummyView? oldSlot = view.parent as BlockDummyView;
        if (newParent is BlockSvg { blockView: { } holder })
        {
            // A block without an output goes into a mouth or below, with parentType as the slot;
            // one with an output goes into its socket. If the socket has no dummy view yet,
            // AppendRow plugs the block in when the holder is laid out.
            if (outputConnection == null) holder.AddChild(view, parentType);
            else socket?.dummyView?.Hold(view);
            if (IsShadow()) Recolour();
        }
        else if (newParent == null && updateViewHierarchy && Canvas is { } canvas)
        {
            view.MoveToTarget(canvas, 2);
            // A block pulled out comes to rest on whole units: (10.4, 7.6) becomes (10, 8).
            Translate(Vector2.Round(view.relativePos));
        }

        // Only a slot that the view has really left shows itself as empty; where the view stayed,
        // it would appear beside the block.
        if (oldSlot != view.parent) oldSlot?.ShowEmptySlot();
        UpdateConnectionPosition();
    }

    public override void SetPreviousStatement(bool newBoolean, List<string>? opt_check = null)
    {
        base.SetPreviousStatement(newBoolean, opt_check);
        OnShapeChanged();
    }

    public override void SetNextStatement(bool newBoolean, List<string>? opt_check = null)
    {
        base.SetNextStatement(newBoolean, opt_check);
        OnShapeChanged();
    }

    public override void SetOutput(bool newBoolean, List<string>? opt_check)
    {
        base.SetOutput(newBoolean, opt_check);
        OnShapeChanged();
    }

    public override void SetInputsInline(bool newBoolean)
    {
        base.SetInputsInline(newBoolean);
        OnShapeChanged();
    }

    public override void SetCheckboxInFlyout(bool hasCheckbox)
    {
        base.SetCheckboxInFlyout(hasCheckbox);
        // The flags need no new layout. Before there is a view nothing is lost, since CreateView
        // sets them too.
        if (blockView != null) ShowPaletteState(blockView);
    }

    public override void SetFlyoutValue(bool v)
    {
        base.SetFlyoutValue(v);
        if (blockView != null) ShowPaletteState(blockView);
    }

    public override Input AppendInput(int type, string? name)
    {
        Input input = base.AppendInput(type, name);
        // On a rendered block this layout runs before the caller gets the input, so without the
        // fields that the caller then adds.
        OnShapeChanged();
        return input;
    }

    public override void RemoveInput(string name, bool opt_quiet = false)
    {
        base.RemoveInput(name, opt_quiet);
        OnShapeChanged();
    }

    public override void MoveNumberedInputBefore(int inputIndex, int refIndex)
    {
        base.MoveNumberedInputBefore(inputIndex, refIndex);
        OnShapeChanged();
    }

    /// <param name="opt_minWidth">In view units; 0 or less for none.</param>
    public void SetInsertionMarker(bool insertionMarker, float opt_minWidth)
    {
        SetInsertionMarker(insertionMarker);
        insertionMarkerMinWidth = opt_minWidth;
        if (blockView != null) FitMarker(blockView);
    }

    partial void BindPointer();

    private BlockView CreateView()
    {
        ShapeModeType shape = BlockShap;
        // A block of no known shape is still drawn: round if it has an output, else as a bar.
        if (shape == ShapeModeType.None)
        {
            BlockLog.Warn($"Block {rawType} has none block type");
            shape = outputConnection != null ? ShapeModeType.CircleMode : ShapeModeType.BarMode;
        }
        // Chosen once for the life of the view, so a marker must be known as such before InitView;
        // the constructor sees to that.
        BlockView view = IsInsertionMarker() ? BlockViewFactory.CreateShadow(shape) : BlockViewFactory.Create(shape);
        (view.id, view.tooltip, view.localeLanguage) = (rawType, tooltip, CurrentLanguage);
        ShowPaletteState(view);
        view.Root = (Workspace as WorkspaceSVG)?.IDERoot;
        // Sizes that change with a later layout reach the connections this way.
        view.GeometryChangeCallback = UpdateConnectionPosition;
        view.CEModeFlatUpdateCallback = UpdateCEModeFlat;
        if (parentBlock == null) view.SetRelativePos(Place);
        // The width may have been set before there was a view.
        FitMarker(view);
        return view;
    }

    private void ShowPaletteState(BlockView view) =>
        (view.isInFlyout, view.hasCheckBox) = (isInFlyout, isInFlyout && checkboxInFlyout && !VEStaticData.isDravo);

    /// <summary>
    /// A width of 0 or less, or a view without a top bar, leaves the style untouched.
    /// </summary>
    private void FitMarker(BlockView view)
    {
        if (insertionMarkerMinWidth > 0 && view.UpBar is { } bar) bar.style.minWidth = insertionMarkerMinWidth;
    }

    private void AppendRow(BlockView view, Input input, int mouthsAbove)
    {
        input.init();
        // Applies to a block with an output whose whole content is one dropdown.
        if (outputConnection != null && input is { type: DUMMY_INPUT, fieldRow: [FieldDropdown menu] } && inputList.Count == 1)
            menu.SetType(FieldDropdownView.DropdownType.Ellipse);
        foreach (Field field in input.fieldRow)
        {
            if (field.View is { } fieldView) view.AppendInput(fieldView, mouthsAbove, field is FieldImage image && image.GetFlipRTL());
        }

        input.initOutlinePath(null, GetColourTertiary());
        if (input is not { connection: RenderedConnection socket, outlinePath: { } emptySlot }) return;
        // The connection keeps its dummy view from one layout to the next. The empty slot must be
        // its first child, because Hold and ShowEmptySlot hide and show the child at index 0.
        if (socket.dummyView == null) (socket.dummyView = new BlockDummyView()).Add(emptySlot);
        view.AppendInput(socket.dummyView, 0, false);
        if (socket.TargetBlock() is BlockSvg { blockView: { } held }) socket.dummyView.Hold(held);
        else socket.dummyView.ShowEmptySlot();
    }

    /// <summary>
    /// While a block is being built rendered is false, so three new inputs and an output cost no
    /// layout until InitView makes a single one. Afterwards each change costs a full Render.
    /// </summary>
    private void OnShapeChanged()
    {
        if (rendered) Render(true);
    }

    private void DisposeView()
    {
        blockView?.dispose();
        // With null here, Render and LayoutView return at once, and a second call does nothing.
        blockView = null;
    }
}
