using System.Numerics;

namespace Tessary.VM;

internal partial class RenderedTarget
{
    private const double VisibleStrip = 15; // stage units of a sprite that stay on the stage

    private readonly object[] _moveArguments;
    private Placement placement = new(0, 0, 0, 1, 1);
    private double _x, _y, roundX, roundY;

    protected readonly TargetMoveData targetMoveData = new();

    /// <summary>A child is dragging the target over the stage.</summary>
    public bool dragging { get; set; }

    /// <summary>The time slice at which the last drag ended; scripts wait a moment before they move the target again.</summary>
    public int dragEndFrameCnt { get; set; } = int.MinValue / 2;

    /// <summary>The time slice in which a motion block last put the target where the pointer was, even if it was there already.</summary>
    public int FollowedPointerAt { get; private set; } = int.MinValue / 2;

    /// <summary>In stage units from the centre. Set without regard to the stage's edges; see <see cref="setXY"/>.</summary>
    public double X
    {
        get => _x;
        set
        {
            roundX = Math.Round(value);
            SetEngineObjectPosition(value, placement.Y);
            SetAndReport(ref _x, value);
        }
    }

    public double Y
    {
        get => _y;
        set
        {
            roundY = Math.Round(value);
            SetEngineObjectPosition(placement.X, value);
            SetAndReport(ref _y, value);
        }
    }

    public Vector2 Position => new((float)_x, (float)_y);

    /// <summary>Moves the target and draws with its pen. A part of it stays on the stage.</summary>
    /// <param name="force">Moved by hand: also while dragged, and the pen draws nothing.</param>
    /// <param name="moving">Of use on the 3D stage only.</param>
    public virtual void setXY(double x, double y, bool force, int moving = -1)
    {
        if (isStage || (dragging && !force)) return;
        // An endless step leads nowhere along the other axis.
        if (double.IsNaN(x)) x = _x;
        if (double.IsNaN(y)) y = _y;
        if (force)
        {
            MakeTargetsDirty();
            X = x;
            Y = y;
        }
        else if (Timer.CurrentTimeSlice - dragEndFrameCnt < Timer.TIME_SLICE_FRAME) return;

        double oldX = _x, oldY = _y;
        (x, y) = getFencedPositionOfDrawable(x, y);
        bool moves = x != oldX || y != oldY;
        if (moves) MakeTargetsDirty();
        X = x;
        Y = y;
        if (moves || force) MakeTargetsDirty();

        if (HasListener(EVENT_TARGET_MOVED))
        {
            targetMoveData.Set(oldX, oldY, x, y, force);
            _moveArguments[1] = penState;
            EmitEvent(EVENT_TARGET_MOVED, _moveArguments);
        }
        NotifyVisualChange();
    }

    /// <summary>Moves the target for a motion block, and notes whether it follows the pointer.</summary>
    public void MoveTo(double x, double y)
    {
        setXY(x, y, force: false);
        if (!visible) return; // nobody can drag it, and its scripts may move it a million times a second
        var pointer = context.stageGesture.CurMousePos;
        if (x == pointer.x && y == pointer.y) FollowedPointerAt = Timer.CurrentTimeSlice;
    }

    /// <summary>Returns where the target came to stand.</summary>
    public double setX(double x)
    {
        setXY(x, _y, false);
        return _x;
    }

    public double setY(double y)
    {
        setXY(_x, y, false);
        return _y;
    }

    /// <summary>Shows the target elsewhere while it is dragged; the model stays.</summary>
    public void setMoving(double x, double y)
    {
        placement = placement with { X = x, Y = y };
        context.targetManager.OnLookChanged();
        textBubble?.UpdatePosition();
    }

    public void SetEngineObjectPosition(double x, double y)
    {
        placement = placement with { X = x, Y = y };
        MarkBoundsDirty();
    }

    /// <summary>The nearest position to the wanted one at which a strip of the target is still on the stage.</summary>
    public (double x, double y) getFencedPositionOfDrawable(double x, double y)
    {
        double dx = x - roundX, dy = y - roundY;
        if (Math.Abs(dx) <= 0.00001 && Math.Abs(dy) <= 0.00001) return (x, y);
        var bounds = drawable.getFastBounds();
        double fence = Math.Min(VisibleStrip, Math.Floor(Math.Min(bounds.width, bounds.height) / 2));
        double edgeX = Rectangle.Stage.right - fence, edgeY = Rectangle.Stage.top - fence;
        if (dx + bounds.right < -edgeX) x = Math.Ceiling(_x - (edgeX + bounds.right));
        else if (dx + bounds.left > edgeX) x = Math.Floor(edgeX - bounds.left + _x);
        if (dy + bounds.top < -edgeY) y = Math.Ceiling(_y - (edgeY + bounds.top));
        else if (dy + bounds.bottom > edgeY) y = Math.Floor(edgeY - bounds.bottom + _y);
        return (x, y);
    }

    public Vector2Double keepInFence(double newX, double newY) =>
        keepInFence(newX, newY, Rectangle.Stage.left, Rectangle.Stage.right, Rectangle.Stage.top, Rectangle.Stage.bottom);

    /// <summary>Where the whole target lies inside the fence, as the bounce at the edge needs it.</summary>
    public Vector2Double keepInFence(double newX, double newY, double left, double right, double top, double bottom)
    {
        var bounds = getBounds();
        bounds.Move(newX - _x, newY - _y);
        double dx = Math.Max(0, left - bounds.left) + Math.Min(0, right - bounds.right);
        double dy = Math.Min(0, top - bounds.top) + Math.Max(0, bottom - bounds.bottom);
        return new(newX + Math.Truncate(dx), newY + Math.Truncate(dy));
    }

    /// <summary>Turns the target. The stage stays as it is, like its place and its size.</summary>
    /// <param name="turning">Of use on the 3D stage only.</param>
    public virtual double setDirection(double direction, bool turning = false)
    {
        if (isStage) return _direction;
        direction = MathUtil.WrapClampd(direction, -179, 180);
        bool turns = direction != _direction;
        if (turns) MakeTargetsDirty();
        Direction = direction;
        updateDrawableDirectionScale();
        if (turns) MakeTargetsDirty();
        NotifyVisualChange();
        return _direction;
    }

    /// <summary>Draws the target by its direction, size and rotation style. Dragging ends with a call.</summary>
    public RenderedDirectionScale updateDrawableDirectionScale()
    {
        var (direction, side) = rotationStyle switch
        {
            ROTATION_STYLE_NONE => (90, 1),
            ROTATION_STYLE_LEFT_RIGHT => (90, _direction < 0 ? -1 : 1),
            _ => (_direction, 1),
        };
        float scale = (float)(size_ * 0.01);
        if (!dragging) placement = placement with { Angle = 90 - direction, ScaleX = side * scale, ScaleY = scale };
        MarkBoundsDirty();
        return new((float)placement.Angle, new(placement.ScaleX, placement.ScaleY, 1));
    }

    /// <summary>Puts the pen down, which leaves a dot.</summary>
    public void PenDown()
    {
        penState.penDown = true;
        setXY(_x, _y, false);
    }

    /// <summary>Gives it this pen, which leaves no dot.</summary>
    public void SetPen(PenState pen)
    {
        if (penState.penDown) RemoveLisener(EVENT_TARGET_MOVED, context.drawingboard.MoveListener);
        penState = pen.Clone();
        if (penState.penDown) AddListener(EVENT_TARGET_MOVED, context.drawingboard.MoveListener);
    }

    protected void NotifyVisualChange()
    {
        if (HasListener(EVENT_TARGET_VISUAL_CHANGE)) EmitEvent(EVENT_TARGET_VISUAL_CHANGE, []);
    }
}
