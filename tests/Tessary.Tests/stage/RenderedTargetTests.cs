/*
 * Checks where setXY leaves a sprite: held back so that a strip of it stays on the stage, unless
 * the move is forced. The place is read from the sprite and from the move event.
 */
using SkiaSharp;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Tests.Stage;

public class RenderedTargetTests
{
    /// <summary>
    /// At x 275 a sprite 100 wide begins at 225, so 15 units show before the edge at 240; y -215
    /// leaves 15 as well. Infinity stops at the same limit.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, false, 275, 0)]
    [InlineData(-30, -1000, false, -30, -215)]
    [InlineData(12.5, 7, false, 12.5, 7)]
    [InlineData(1000, 0, true, 1000, 0)] // moved by hand
    [InlineData(double.PositiveInfinity, double.NaN, false, 275, 0)]
    public void A_move_leaves_a_strip_on_the_stage(double x, double y, bool force, double expectedX, double expectedY)
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("cat", 100, 100, SKColors.Red);
        SKPoint drawnTo = default;
        sprite.AddListener(RenderedTarget.EVENT_TARGET_MOVED, param =>
        {
            var move = (TargetMoveData)param[0]!;
            drawnTo = new SKPoint(move.x, move.y);
        });

        sprite.setXY(x, y, force);

        Assert.Equal((expectedX, expectedY), (sprite.X, sprite.Y));
        Assert.Equal(new SKPoint((float)expectedX, (float)expectedY), drawnTo);
    }

    /// <summary>
    /// Without a picture there is no size to leave a strip of, so x 300 stops at the stage's edge,
    /// 240.
    /// </summary>
    [Fact]
    public void A_sprite_without_its_pictures_moves_over_the_whole_stage()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("lost", new CostumeData { name = "lost" });
        (double, double) MoveTo(double x, double y)
        {
            sprite.setXY(x, y, false);
            return (sprite.X, sprite.Y);
        }

        Assert.Equal([(-200, -100), (200, 100), (240, 100)], [MoveTo(-200, -100), MoveTo(200, 100), MoveTo(300, 100)]);
    }
}
