/*
 * Checks where a speech bubble stands, how it follows its sprite, when it ends and what an owned
 * Bubble keeps while hidden. Each test adds a sprite of 20 by 20 to a TestStage and shows a bubble
 * on it, through the sprite or through a Bubble of its own. Time is moved by hand through the
 * stage's clock and the static slice counter of Timer.
 */
using SkiaSharp;
using Tessary.VM;
using Timer = Tessary.VM.Timer;

namespace Tessary.Tests.Stage;

public class BubbleTests
{
    /// <summary>
    /// With the sprite at 0 the bubble starts at its right and upper edge, 10 and 10. At 220 the
    /// right edge is 230, and 80 more would pass the stage's edge at 240, so the bubble goes left:
    /// 210 - 80 = 130. At 400 it is held at 240 - 80 = 160.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 10, 10)]        // right of the sprite, above it
    [InlineData(220, 0, 130, 10)]     // no room there: left
    [InlineData(-225, 0, -215, 10)]
    [InlineData(0, 170, 10, 120)]     // below the upper edge
    [InlineData(0, -400, 10, -90)]    // the sprite has left the stage downwards
    [InlineData(400, 0, 160, 10)]
    public void Bubble_stays_on_the_stage(double spriteX, double spriteY, float x, float y)
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        sprite.ShowTextBubble(Bubble.EBubbleType.Say, "Hi");
        // Moved after the bubble is shown, so the bubble has to be placed again by the move.
        sprite.setXY(spriteX, spriteY, true);

        var bubble = sprite.textBubble!;
        // The expected positions rest on this width; if the font or padding changes, the rows have
        // to change too.
        Assert.Equal(80, bubble.GetBubbleWidth());
        Assert.InRange(bubble.Position.X, x - 1, x + 1);
        Assert.InRange(bubble.Position.Y, y - 1, y + 1);
    }

    [Fact]
    public void Bubble_goes_along_while_its_sprite_is_dragged()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        sprite.ShowTextBubble(Bubble.EBubbleType.Say, "Hi");
        Rectangle bounds = sprite.getBounds();
        // Where the bubble should be during the drag: its present position plus the same offset
        // that setMoving gets below.
        SKPoint moved = sprite.textBubble!.Position + new SKPoint(50, -40);
        sprite.dragging = true;
        sprite.setMoving(50, -40);
        Assert.Equal(moved, sprite.textBubble.Position);

        // Turning and speaking during a drag must not throw the bubble back to the sprite's place
        // without the offset.
        sprite.setDirection(-90); // its scripts go on
        sprite.ShowTextBubble(Bubble.EBubbleType.Say, "Ho");
        Assert.Equal(moved, sprite.textBubble.Position);
        Assert.Equal(bounds, sprite.getBounds()); // for scripts it is where it was
    }

    /// <summary>
    /// A value of -1 means no limit of that kind. With 61 frames the bubble is still there 61
    /// slices later and gone after 62; with 2 seconds it lasts past 1.9 and not past 2.1. The
    /// unlimited measure is driven far ahead in some rows to show that it is ignored.
    /// </summary>
    [Theory]
    [InlineData(61, -1, 61, 100, true)]
    [InlineData(61, -1, 62, 0, false)]
    [InlineData(-1, 2, 1000, 1.9, true)]
    [InlineData(-1, 2, 0, 2.1, false)]
    [InlineData(-1, -1, 1000, 1000, true)]
    public void Bubble_ends_in_time(int frames, double duration, int slicesLater, double secondsLater, bool isThere)
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        sprite.ShowTextBubble(Bubble.EBubbleType.Think, "Hm", frames, duration);
        // The slice counter is static and outlives the stage. It is put back before the
        // assertions, so that a failing one does not leave it shifted for other tests.
        int start = Timer.CurrentTimeSlice;
        Timer.CurrentTimeSlice += slicesLater;
        stage.Clock.Advance(secondsLater);
        sprite.UpdateTextBubble();
        Timer.CurrentTimeSlice = start;
        Assert.Equal(isThere, sprite.textBubble is not null);
        // A bubble takes a place of its own in the layer order, which has to be given up when it
        // ends: 4 entries with it, 3 without.
        Assert.Equal(isThere ? 4 : 3, stage.Manager.targetsLayerOrder.Count);
    }

    [Fact]
    public void An_owned_bubble_is_cut_and_comes_back_with_its_text()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        using var bubble = new Bubble(sprite);
        // Two different contents have to return different values. The kinds are given in different
        // case, and the 400 letters are cut to the 330 expected below.
        Assert.NotEqual(bubble.UpdateBubble("say", "Hi"), bubble.UpdateBubble("THINK", new string('m', 400)));
        // Hiding takes the bubble off the sprite altogether, so kind and text must be kept by the
        // owner to come back.
        bubble.Visable = false;
        Assert.Null(sprite.textBubble);
        bubble.Visable = true;
        Assert.Equal((Bubble.EBubbleType.Think, 330), (sprite.textBubble!.BubbleType, sprite.textBubble.Text.Length));
    }
}
