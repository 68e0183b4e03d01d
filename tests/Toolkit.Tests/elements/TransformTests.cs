/*
 * Checks bounds and picking on one page of scaled, turned, rounded and clipped elements. The tests
 * share the markup in Page, but each case gets its own panel, so a changed style or translation
 * does not carry over.
 */
using System.Numerics;

namespace Toolkit.Tests;

public class TransformTests
{
    /// <summary>
    /// The holder has no size, as its children are all absolute, so picking must look below an
    /// empty box. The glass lies on top of the others but lets pointers through with its whole
    /// subtree.
    /// </summary>
    private const string Page =
        """
        <VisualElement name='holder' style='position: absolute; left: 100px; top: 50px'>
          <VisualElement name='scaled' style='position: absolute; width: 80px; height: 40px; scale: 0.5'>
            <VisualElement name='inner' style='position: absolute; left: 20px; top: 10px; width: 10px; height: 10px'/>
          </VisualElement>
          <VisualElement name='turned'
            style='position: absolute; left: 100px; width: 20px; height: 60px; rotate: 90deg; transform-origin: center'/>
          <VisualElement name='round'
            style='position: absolute; top: 100px; width: 60px; height: 60px; border-radius: 30px; overflow: hidden'>
            <VisualElement name='clipped' style='position: absolute; left: 40px; width: 60px; height: 60px'/>
          </VisualElement>
          <VisualElement name='glass' picking='ignore-subtree' style='position: absolute; width: 300px; height: 300px'>
            <VisualElement name='pane' style='flex-grow: 1'/>
          </VisualElement>
        </VisualElement>
        """;

    private readonly TestPanel _ui = TestPanel.Show(Page);

    [Theory]
    [InlineData("scaled", 100, 50, 40, 20)]
    [InlineData("inner", 110, 55, 5, 5)]
    [InlineData("turned", 180, 70, 60, 20)]
    public void World_bounds_follow_all_transforms(string name, float x, float y, float width, float height)
    {
        // Turned, for example: its box of 20 x 60 at (200, 50) has its centre at (210, 80), and a
        // quarter turn makes it 60 x 20 at (180, 70). Rounding removes the small errors of the
        // rotation.
        Rect bound = _ui[name].worldBound;
        Assert.Equal((x, y, width, height),
            (MathF.Round(bound.x, 3), MathF.Round(bound.y, 3), MathF.Round(bound.width, 3), MathF.Round(bound.height, 3)));
        Vector2 point = new(3, 7);
        Assert.True(Vector2.Distance(point, _ui[name].WorldToLocal(_ui[name].LocalToWorld(point))) < 0.001f);
    }

    /// <summary>
    /// The round parent is a circle of radius 30 about (130, 180). The point (157, 153) is about 38
    /// away from its centre, and (180, 180) is in the clipped child but right of the parent's edge
    /// at 160.
    /// </summary>
    [Theory]
    [InlineData(111, 56, "inner")] // below a parent of size 0
    [InlineData(105, 52, "scaled")]
    [InlineData(145, 60, "root")] // outside since it is half as large
    [InlineData(185, 75, "turned")]
    [InlineData(210, 55, "root")] // where it was before the turn
    [InlineData(120, 180, "round")]
    [InlineData(145, 180, "clipped")]
    [InlineData(157, 153, "root")] // the corner that the rounded parent cuts off
    [InlineData(180, 180, "root")] // clipped
    public void Pointers_hit_what_is_seen(float x, float y, string expected) =>
        Assert.Equal(expected, _ui.Panel.Pick(new(x, y))!.name);

    [Fact]
    public void Bounds_include_descendants_up_to_what_clips()
    {
        Assert.Equal(new Rect(0, 0, 60, 60), _ui["round"].boundingBox);
        // The glass would stretch the bounds to 300 x 300. Without it the turned element ends at x
        // = 240 and the round one at y = 210.
        _ui["glass"].style.display = Display.None;
        Assert.Equal(new Rect(100, 50, 140, 160), _ui["holder"].worldBoundingBox);
        // Its top goes from 70 to 30, above the holder's own 50, so the bounds start higher and
        // grow by 20.
        _ui["turned"].translate = new(0, -40); // at once, without a layout
        Assert.Equal(new Rect(100, 30, 140, 180), _ui["holder"].worldBoundingBox);
    }
}
