namespace Tessary.VM;

internal partial class RenderedTarget
{
    public TextBubble? textBubble { get; private set; }

    /// <summary>The side on which the next bubble opens.</summary>
    public bool onSpriteRight { get; set; } = true;

    /// <param name="frames">Slices of script time that the bubble stays; -1 for no such end.</param>
    /// <param name="duration">Seconds of real time, for scripts that run without screen refresh; -1 for no such end.</param>
    public virtual void ShowTextBubble(Bubble.EBubbleType type, string text, int frames = -1, double duration = -1)
    {
        if (frames > 0) RemoveTextBubble();
        textBubble ??= new TextBubble(this);
        textBubble.BubbleType = type;
        textBubble.Text = text;
        textBubble.IsQuestion = false;
        textBubble.LifeFrames = frames;
        textBubble.LifeTime = duration;
        textBubble.UpdatePosition();
        textBubble.ShowContent(visible);
    }

    public virtual void RemoveTextBubble()
    {
        var bubble = textBubble;
        textBubble = null;
        bubble?.Dispose();
    }

    /// <summary>To be called each frame: takes away a bubble whose time is over.</summary>
    public void UpdateTextBubble()
    {
        if (textBubble is { IsOver: true }) RemoveTextBubble();
    }
}
