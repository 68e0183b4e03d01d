using SkiaSharp;
using Toolkit;

namespace Tessary.VM;

/// <summary>What a target says or thinks, shown beside it inside the stage. All lengths are stage units.</summary>
internal sealed class TextBubble : IDisposable
{
    private const float MAX_WIDTH = 196;
    private const float MarginSide = 15, MarginTop = 13, MarginHeight = 40;
    private const float MinWidth = 80, MinHeight = 52;
    private const int MaxLines = 15; // more would not fit on the stage
    private const int MaxLength = 2000; // fills these lines even with the narrowest letters

    private readonly RenderedTarget target;
    private readonly BubbleRenderedTarget bubbleTarget;
    private readonly TextLayout _text =
        new("", new TextFont(14)) { Wrap = true, BoxWidth = MAX_WIDTH, MaxLines = MaxLines, Ellipsis = true };
    private readonly BubbleShape _shape = new();
    private float _width, _height;
    private Rectangle bubbleBounds;
    private bool _isShown = true;
    private double lifeTime, curLife;
    private int lifeFrames, lifeStart;

    public TextBubble(RenderedTarget target)
    {
        this.target = target;
        bubbleTarget = new BubbleRenderedTarget(target.context, this);
        target.context.targetManager.AddBubbleRenderTarget(bubbleTarget);
        target.AddListener(RenderedTarget.EVENT_TARGET_VISUAL_CHANGE, HandleEventTargetVisualChange);
    }

    public Bubble.EBubbleType BubbleType { get; set; }

    /// <summary>It shows what a script asks, not what one says or thinks.</summary>
    public bool IsQuestion { get; set; }

    /// <summary>Its place among the layers of the stage.</summary>
    public int SortingOrder { get => bubbleTarget.LayerOrder; set => bubbleTarget.LayerOrder = value; }

    /// <summary>False while the 3D scene shows it.</summary>
    public bool IsOnFlatStage { get => bubbleTarget.Renderable; set => bubbleTarget.Renderable = value; }

    /// <summary>Its bottom left corner.</summary>
    public SKPoint Position { get; private set; }

    /// <summary>Seconds of real time; 0 or less for no end.</summary>
    public double LifeTime
    {
        set => (lifeTime, curLife) = (value, target.context.clock.Now);
    }

    /// <summary>Slices of script time; 0 or less for no end.</summary>
    public int LifeFrames
    {
        set => (lifeFrames, lifeStart) = (value, Timer.CurrentTimeSlice);
    }

    public string Text
    {
        get => _text.Text;
        set
        {
            _text.Text = value.Length > MaxLength ? value[..MaxLength] : value;
            target.context.targetManager.OnLookChanged();
            _width = Math.Max(_text.Width + 2 * MarginSide, MinWidth);
            _height = Math.Max(_text.Height + MarginHeight, MinHeight);
        }
    }

    public bool IsOver => lifeFrames > 0
        ? Timer.CurrentTimeSlice - lifeStart > lifeFrames
        : lifeTime > 0 && target.context.clock.Now - curLife > lifeTime;

    public float GetBubbleWidth() => _width;

    public float GetBubbleHeight() => _height;

    /// <summary>What counts for touching: without tail and left margin.</summary>
    public Rectangle getBubbleBounds() => bubbleBounds;

    public void ShowContent(bool isShown)
    {
        if (_isShown == isShown) return;
        _isShown = bubbleTarget.visible = isShown;
        bubbleTarget.MakeTargetsDirty();
    }

    /// <summary>Stands beside the target, on its other side where the stage ends.</summary>
    public void UpdatePosition()
    {
        var stage = Rectangle.Stage;
        var grip = target.getBoundsForBubble();
        double left = Math.Clamp(grip.left, stage.left, stage.right), right = Math.Clamp(grip.right, stage.left, stage.right);
        if (right + _width > stage.right && left - _width > stage.left) UpdateSprite(onRight: false);
        else if (left - _width < stage.left && right + _width < stage.right) UpdateSprite(onRight: true);

        double x = Math.Clamp(target.onSpriteRight ? right : left - _width, stage.left, stage.right - _width);
        double y = grip.top < stage.bottom ? stage.bottom / 2 : Math.Min(grip.top, stage.top - _height);
        Position = new SKPoint((float)x, (float)y);
        updateBubbleBounds();
    }

    /// <summary>Turns the tail towards the target. Its next bubble opens on the same side.</summary>
    public void UpdateSprite(bool onRight) => target.onSpriteRight = onRight;

    public void updateBubbleBounds()
    {
        bubbleTarget.MakeTargetsDirty();
        bubbleBounds = new(Position.X + 8, Position.X + _width, Position.Y + 12, Position.Y + _height + 4);
        bubbleTarget.MarkBoundsDirty();
        bubbleTarget.MakeTargetsDirty();
    }

    /// <param name="canvas">In stage units, y up.</param>
    public void Draw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(Position.X, Position.Y + _height);
        canvas.Scale(1, -1);
        DrawContent(canvas, target.onSpriteRight);
        canvas.Restore();
    }

    /// <param name="canvas">Its origin is the bubble's top left corner, y down.</param>
    public void DrawContent(SKCanvas canvas, bool tailLeft)
    {
        _shape.Draw(canvas, BubbleType, _width, _height, tailLeft);
        _text.Draw(canvas, (_width - _text.Width) / 2, MarginTop, BubbleShape.TextColour);
    }

    public void Dispose()
    {
        target.RemoveLisener(RenderedTarget.EVENT_TARGET_VISUAL_CHANGE, HandleEventTargetVisualChange);
        bubbleTarget.MakeTargetsDirty();
        target.context.targetManager.RemoveBubbleTarget(bubbleTarget);
        bubbleTarget.Dispose();
        _shape.Dispose();
    }

    private void HandleEventTargetVisualChange(params object?[] param) => UpdatePosition();
}
