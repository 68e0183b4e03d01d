/*
 * Draws the frame of a bubble, to which TextBubble then adds the text. Draw mirrors the canvas if
 * needed, works out the body without its tail and hands it to DrawSay or DrawThink. The speech
 * outline is kept between calls and rebuilt when the body changes, so the owner has to dispose of
 * the shape; the paints are static and outlive it.
 */
using SkiaSharp;

namespace Tessary.VM;

/// <summary>The look of speech and think bubbles.</summary>
internal sealed class BubbleShape : IDisposable
{
    private const float Tail = 12; // height of the strip below the body
    private const float Corner = 14;
    private const float Line = 2;

    public static readonly SKColor TextColour = new(0x57, 0x5E, 0x75);

    private static readonly SKPaint _fill = new() { Color = SKColors.White, IsAntialias = true };
    private static readonly SKPaint _edge = new()
    {
        Color = new SKColor(0xC9, 0xD2, 0xE3), IsAntialias = true, IsStroke = true, StrokeWidth = Line, StrokeJoin = SKStrokeJoin.Round,
    };

    private SKPath? _outline;
    private SKRect _outlinedBody;

    /// <param name="canvas">Its origin is the bubble's top left corner, y down.</param>
    /// <param name="tailLeft">The bubble stands to the right of its target.</param>
    public void Draw(SKCanvas canvas, Bubble.EBubbleType type, float width, float height, bool tailLeft)
    {
        // The mirroring must not reach the caller, who draws the text on the same canvas next.
        canvas.Save();
        // Drawn for a tail on the left, else mirrored.
        if (!tailLeft) canvas.Concat(SKMatrix.CreateScaleTranslation(-1, 1, width, 0));
        // Half a line is left free at the sides and top so that the edge is not cut off. A bubble
        // of 80 by 52 gets a body from (1, 1) to (79, 40).
        var body = new SKRect(Line / 2, Line / 2, width - Line / 2, height - Tail);
        if (type == Bubble.EBubbleType.Say) DrawSay(canvas, body);
        else DrawThink(canvas, body);
        canvas.Restore();
    }

    public void Dispose()
    {
        _outline?.Dispose();
        _outline = null;
    }

    private void DrawSay(SKCanvas canvas, SKRect body)
    {
        if (_outline is null || body != _outlinedBody)
        {
            _outline?.Dispose();
            (_outline, _outlinedBody) = (OutlineWithTail(body), body);
        }
        canvas.DrawPath(_outline, _fill);
        canvas.DrawPath(_outline, _edge);
    }

    private static SKPath OutlineWithTail(SKRect body)
    {
        using var builder = new SKPathBuilder();
        // With body.Left at 1 the tail leaves the bottom edge at x = 19, has its tip at x = 7 and
        // returns at x = 33. The body must be wide enough for that point to lie before the right
        // corner.
        float root = body.Left + Corner + 4;
        builder.MoveTo(root, body.Bottom);
        builder.QuadTo(root, body.Bottom + Tail * 0.7f, body.Left + 6, body.Bottom + Tail - Line);
        builder.QuadTo(root + 10, body.Bottom + Tail - Line, root + 14, body.Bottom);
        builder.LineTo(body.Right - Corner, body.Bottom);
        // Angles run clockwise from the right because y points down, so 90 is the bottom and the
        // sweep of -90 goes up to the right side. The path thus circles the body against the
        // clock, and each arc is joined to the last by a straight line.
        builder.ArcTo(new SKRect(body.Right - 2 * Corner, body.Bottom - 2 * Corner, body.Right, body.Bottom), 90, -90, false);
        builder.ArcTo(new SKRect(body.Right - 2 * Corner, body.Top, body.Right, body.Top + 2 * Corner), 0, -90, false);
        builder.ArcTo(new SKRect(body.Left, body.Top, body.Left + 2 * Corner, body.Top + 2 * Corner), 270, -90, false);
        builder.ArcTo(new SKRect(body.Left, body.Bottom - 2 * Corner, body.Left + 2 * Corner, body.Bottom), 180, -90, false);
        builder.Close();
        return builder.Detach();
    }

    private static void DrawThink(SKCanvas canvas, SKRect body)
    {
        canvas.DrawRoundRect(body, Corner, Corner, _fill);
        canvas.DrawRoundRect(body, Corner, Corner, _edge);
        // The larger drop reaches 3 units into the body and covers its edge, so it has to be drawn
        // after it. The smaller one ends, with its line, 11.5 below the body and just fits into
        // the strip of 12.
        DrawDrop(canvas, body.Left + 20, body.Bottom + 2, 5);
        DrawDrop(canvas, body.Left + 8, body.Bottom + 8, 2.5f);
    }

    private static void DrawDrop(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.DrawCircle(x, y, radius, _fill);
        canvas.DrawCircle(x, y, radius, _edge);
    }
}
