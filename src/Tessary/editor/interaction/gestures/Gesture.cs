using System.Numerics;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// What one pointer does in the block editor from its press to its release: a tap, a long press, or one kind of drag. The
/// elements under the press tell it what they are; from then on it follows the pointer over the whole window.
/// </summary>
internal sealed partial class Gesture(PointerDownEvent e, WorkspaceSVG creatorWorkspace) : IDisposable
{
    private const int SecondaryButton = 1;

    /// <summary>Our own, because the toolkit uses its events again.</summary>
    private readonly PointerMoveEvent mostRecentEvent = new() { position = e.position };

    /// <summary>Only a finger has to scroll the palette by dragging its blocks.</summary>
    private readonly bool _hasWheel = e.pointerType != PointerType.Touch;

    private Vector2 mouseDownXY;
    private Vector2 currentDragDeltaXY;
    private Field? startField;
    private BlockSvg? startBlock;
    private IBubble? startBubble;

    /// <summary>What a tap or a drag acts on: never a shadow, and in the palette a whole block.</summary>
    private BlockSvg? targetBlock;

    private WorkspaceSVG? startWorkspace;
    private Flyout? flyout;
    private bool hasExceededDragRadius;
    private bool hasStarted;
    private bool isEnding;
    private bool shouldDuplicateOnDrag;
    private int pointerId = PointerId.Invalid;

    /// <summary>Sees every event of the pointer first, also those outside the window. Null until the gesture has started.</summary>
    private VisualElement? _listeningTo;

    private static State Shared => SceneState.Of<State>();

    private static InputManager? Poller => (Shared.root as RootConfigView)?.context?.inputManager;

    /// <param name="blockRunner">Runs the stack of a tapped block.</param>
    public static void Init(VisualElement root, IBlockRunner blockRunner)
    {
        (Shared.root, Shared.deleteAreaView, Shared.blockRunner) = (root, root.Q<DeleteAreaView>(), blockRunner);
        if (IDEProxy.StaticBlock && Shared.deleteAreaView is { } area) area.IsLock = true;
    }

    public static void Clear() => (Shared.root, Shared.deleteAreaView, Shared.blockRunner) = (null, null, null);

    public bool HasStarted() => hasStarted;

    public void HandleBlockStart(PointerDownEvent e, BlockSvg block)
    {
        SetStartBlock(block);
        DoStart(e);
    }

    public void HandleWsStart(PointerDownEvent e, WorkspaceSVG ws)
    {
        SetStartWorkspace(ws);
        DoStart(e);
    }

    public void HandleFlyoutStart(PointerDownEvent e, Flyout flyout)
    {
        SetStartFlyout(flyout);
        HandleWsStart(e, flyout.workspace);
    }

    /// <summary>The press goes on to the canvas, which starts the gesture.</summary>
    public void HandleBubbleStart(PointerDownEvent e, IBubble bubble)
    {
        SetStartBubble(bubble);
        mostRecentEvent.position = e.position;
    }

    public void SetStartBubble(IBubble bubble) => startBubble ??= bubble;

    public void SetStartField(Field field) => startField = field;

    public void SetStartWorkspace(WorkspaceSVG ws) => startWorkspace ??= ws;

    public void SetStartFlyout(Flyout flyout) => this.flyout ??= flyout;

    public void SetStartBlock(BlockSvg block)
    {
        if (startBlock != null || startBubble != null) return;
        startBlock = block;
        shouldDuplicateOnDrag = ZedavuzBlocksUtils.IsShadowArgumentReporter(block) && !IDEProxy.StaticBlock;
        SetTargetBlock(block.isInFlyout ? block.GetRootBlock() : block);
    }

    public void HandleMove(PointerMoveEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.pointerId != pointerId || isEnding) return;
        mostRecentEvent.position = e.position;
        if (UpdateDragDelta(e.position))
        {
            BlockworkStatics.LongStop();
            UpdateIsDragging();
        }

        if (ContinueDrag()) Consume(e);
    }

    /// <summary>The pointer was lost at an unknown place. That is no tap, and a dragged stack goes back.</summary>
    public void HandleUp() => End(null);

    public void HandleUp(PointerUpEvent e)
    {
        bool isOurs = e.pointerType == PointerType.Mouse || e.pointerId == pointerId;
        if (!isOurs || isEnding || e.pressedButtons != 0) return;
        if (IsDragging()) currentDragDeltaXY = e.position - mouseDownXY;
        Consume(e);
        End(e);
    }

    /// <summary>Ends the gesture without a tap. What is dragged is put down where it is.</summary>
    public void Cancel()
    {
        if (isEnding) BlockLog.Warn("Trying to cancel a gesture recursively.");
        else End(IsDragging() ? mostRecentEvent : null);
    }

    public void Dispose()
    {
        isEnding = true;
        pointerId = PointerId.Invalid;
        BlockworkStatics.LongStop();
        creatorWorkspace.ClearGesture();
        _listeningTo?.UnregisterCallback<PointerMoveEvent>(HandleMove, TrickleDown.TrickleDown);
        _listeningTo?.UnregisterCallback<PointerUpEvent>(HandleUp, TrickleDown.TrickleDown);
        _listeningTo?.UnregisterCallback<PointerCancelEvent>(OnPointerCancel, TrickleDown.TrickleDown);
        BlockworkStatics.UnbindMouseUpEvent(Poller, HandleUp);
        DisposeDraggers();
        _listeningTo = null;
        startField = null;
        startBlock = null;
        startBubble = null;
        targetBlock = null;
        startWorkspace = null;
        flyout = null;
    }

    private static void Consume(EventBase e)
    {
        e.PreventDefault();
        e.StopPropagation();
    }

    private void SetTargetBlock(Block block)
    {
        while (block.IsShadow() && !shouldDuplicateOnDrag && block.GetParent() is { } parent) block = parent;
        targetBlock = (BlockSvg)block; // a rendered workspace makes no others
    }

    private void DoStart(PointerDownEvent e)
    {
        hasStarted = true;
        BlockworkStatics.OpenComment?.Blur(); // before the gesture makes its own step of undo
        BlockworkStatics.HideChaff();
        targetBlock?.Select();
        if (e.button == SecondaryButton)
        {
            HandleRightClick(e);
            return;
        }

        mouseDownXY = mostRecentEvent.position = e.position;
        currentDragDeltaXY = Vector2.Zero;
        BlockworkStatics.LongStart(e, this);
        BindMouseEvents(e);
    }

    private void BindMouseEvents(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        if (pointerId != PointerId.Invalid)
        {
            BlockworkStatics.LongStop();
            return;
        }

        pointerId = e.pointerId;
        _listeningTo = Shared.root?.panel?.root;
        _listeningTo?.RegisterCallback<PointerMoveEvent>(HandleMove, TrickleDown.TrickleDown);
        _listeningTo?.RegisterCallback<PointerUpEvent>(HandleUp, TrickleDown.TrickleDown);
        _listeningTo?.RegisterCallback<PointerCancelEvent>(OnPointerCancel, TrickleDown.TrickleDown);
        BlockworkStatics.BindMouseUpEvent(Poller, HandleUp);
        e.StopPropagation();
    }

    private void OnPointerCancel(PointerCancelEvent e)
    {
        if (e.pointerId == pointerId) HandleUp();
    }

    /// <returns>Whether the pointer has only now left the place where it was pressed.</returns>
    private bool UpdateDragDelta(Vector2 position)
    {
        currentDragDeltaXY = position - mouseDownXY;
        if (hasExceededDragRadius) return false;
        return hasExceededDragRadius = currentDragDeltaXY.Length() > Constants.DRAG_RADIUS;
    }

    /// <param name="e">Null when the place of the pointer is unknown.</param>
    private void End(PointerEvent? e)
    {
        if (isEnding) return;
        isEnding = true;
        try
        {
            if (IsDragging()) EndDrag(e);
            else if (e != null) Tap(e);
        }
        finally
        {
            Dispose();
        }
    }

    private sealed class State
    {
        public VisualElement? root;
        public DeleteAreaView? deleteAreaView;
        public IBlockRunner? blockRunner;

        /// <summary>The last tap stopped a script, which the further ones of a double click don't start again.</summary>
        public bool hasStopped;
    }
}
