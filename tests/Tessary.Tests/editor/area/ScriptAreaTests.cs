/*
 * Checks how the script area sizes, scrolls and zooms its canvases, and how the drag surface
 * places what it carries. Most tests make a canvas with Show or CreateSingleWorkspaceView, put
 * plain boxes on it with AddScript and read from worldBound or OriginOf where things end up in the
 * window. AddScript does not resize the canvas, so a test that needs the new size calls
 * ResizeInPlace or shows the canvas afterwards, and uses Wait or Step to let changes take effect.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>An area of 1000 × 600, with boxes in place of scripts.</summary>
[Collection(EditorCollection.Name)]
public sealed class ScriptAreaTests : IDisposable
{
    private readonly WidgetUi _ui = new(1000, 600);
    private readonly WorkspaceView _area = new() { style = { flexGrow = 1 } };

    public ScriptAreaTests() => _ui.Show(_area);

    public void Dispose() => _ui.Dispose();

    /// <summary>
    /// The visible part is 992 × 592. An empty canvas is twice that; a script takes off its own
    /// size times the zoom, so at zoom 2 the width is 1984 - 200 = 1784. Scrolled to the start, the
    /// script's right edge then touches the right edge of the view: 792 + 200 = 992.
    /// </summary>
    [Theory]
    [InlineData(false, 1, 1984, 1184, 992, 592)]
    [InlineData(true, 1, 1884, 1134, 892, 542)]
    [InlineData(true, 2, 1784, 1084, 792, 492)]
    public void Scripts_can_be_scrolled_to_every_edge_of_the_area(bool hasScript, float zoom, int width, int height, int x, int y)
    {
        SingleWorkspaceView canvas = _area.CreateSingleWorkspaceView(zoom);
        if (hasScript) AddScript(canvas, 0, 0);
        _area.ShowSingleWorkspaceView(canvas);
        Assert.Equal(new Vector2(width, height), canvas.CurrentSize.size);

        canvas.SetScrollOffset(new(-5000), true, true);
        Assert.Equal(new Vector2(x, y), OriginOf(canvas));
        canvas.SetScrollOffset(new(5000), true, true);
        Assert.Equal(new Vector2(width - 992, height - 592), _area.scrollOffset);
        Assert.Equal(OriginOf(canvas), _area.GridView.startOffset);
    }

    /// <summary>
    /// A click changes the zoom by a factor of 1.2, so two clicks out give 1 / 1.44 = 0.694. Ten
    /// clicks in would give 6.19 and seven out 0.279, but the zoom stops at 4.5 and 0.38.
    /// </summary>
    [Theory]
    [InlineData("zoom-in", 1, 1.2)]
    [InlineData("zoom-in", 10, 4.5)]
    [InlineData("zoom-out", 2, 0.694)]
    [InlineData("zoom-out", 7, 0.38)]
    public void Zooming_keeps_what_is_in_the_middle_there(string button, int clicks, double zoom)
    {
        SingleWorkspaceView canvas = Show();
        // Its centre is at 500, 300, the middle of the window, so it has to stay there at any
        // zoom.
        VisualElement script = AddScript(canvas, 450, 275);
        canvas.ResizeInPlace();
        _ui.Wait(0.1);
        for (int i = 0; i < clicks; i++) _ui.Click(_area.Q(button)!);

        Assert.Equal(zoom * 100, script.worldBound.width, 0.1);
        Assert.InRange(Vector2.Distance(script.worldBound.center, new(500, 300)), 0, 1.5);

        _ui.Click(_area.Q("zoom-reset")!);
        Assert.Equal(new Rect(450, 275, 100, 50), script.worldBound);
    }

    [Fact]
    public void After_a_zoom_drawing_goes_on_until_the_scripts_are_sharp()
    {
        VisualElement script = AddScript(Show(), 450, 275);
        script.staysStill = true;
        using var picture = SKSurface.Create(new SKImageInfo(1000, 600));
        for (int i = 0; i < 3; i++) Draw(); // by now it is drawn from a picture of itself

        _area.ZoomIn();
        // The first draw after the zoom has to ask for another, and the second must not, or an
        // idle editor would go on drawing.
        Draw();
        Assert.True(_ui.Panel.needsRepaint);
        Draw();
        Assert.False(_ui.Panel.needsRepaint);

        void Draw()
        {
            _ui.Panel.Update();
            _ui.Panel.Draw(picture.Canvas);
        }
    }

    [Fact]
    public void A_canvas_that_grows_stays_still_and_is_not_taken_for_scrolled()
    {
        SingleWorkspaceView canvas = Show();
        VisualElement script = AddScript(canvas, 600, 400);
        int scrolls = 0;
        _area.ScrollInteractiveEvent += () => scrolls++; // it closes the editor of a field that is being typed into

        // Lies left of and above the origin, so the canvas grows on that side and the scroll
        // offset has to make up for it; the fractions show whether rounding moves the other
        // script.
        AddScript(canvas, -3000.4f, -2000.7f);
        canvas.ResizeInPlace();
        _ui.Wait(0.1);
        Assert.True(canvas.CurrentSize.width > 4000);
        Assert.InRange(Vector2.Distance(script.worldBound.position, new(600, 400)), 0, 0.01);
        Assert.Equal(0, scrolls);

        _ui.Input.MoveTo(700, 400);
        _ui.Input.Wheel(1);
        _ui.Step();
        Assert.Equal(352, script.worldBound.y, 0.01);
        Assert.Equal(1, scrolls);
    }

    [Fact]
    public void A_canvas_does_not_shrink_under_a_held_pointer()
    {
        SingleWorkspaceView canvas = Show();
        VisualElement script = AddScript(canvas, 3000, 0);
        canvas.ResizeInPlaceInternal(float.NaN);
        Vector2 origin = OriginOf(canvas);

        _ui.Press(new Vector2(500, 300));
        script.RemoveFromHierarchy(); // as a drag lifts it
        // Asked for while the pointer is down, the resize has to wait, yet it must follow the
        // release without being asked for again.
        canvas.ResizeInPlace();
        _ui.Wait(0.2);
        Assert.Equal(origin, OriginOf(canvas));

        _ui.Release();
        _ui.Wait(0.1);
        Assert.NotEqual(origin, OriginOf(canvas));
    }

    [Fact]
    public void Each_canvas_keeps_its_zoom_and_place_and_a_hidden_one_cannot_be_pressed()
    {
        SingleWorkspaceView first = Show();
        VisualElement script = AddScript(first, 300, 200);
        _area.ZoomIn();
        first.SetScrollOffset(first.ScrollOffset + new Vector2(30, 70), true, true);
        Rect place = script.worldBound;

        Show();
        _area.ZoomOut();
        Assert.NotSame(script, _ui.Panel.Pick(script.worldBound.center));

        _area.ShowSingleWorkspaceView(first);
        _ui.Step();
        Assert.Equal(place, script.worldBound);
        Assert.Same(script, _ui.Panel.Pick(place.center));
    }

    /// <summary>
    /// The palette takes 300 and the margin is 20, hence 320. A script at 20, 40 fits as it stands
    /// and is shown at 300 + 20, 40; the others are brought to the margin.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 320, 20)] // they would touch the edges
    [InlineData(20, 40, 320, 40)]
    [InlineData(-200, -300, 320, 20)] // left of and above the origin
    [InlineData(2000, 1500, 320, 20)] // far from it
    public void A_sprite_is_first_shown_with_its_scripts_beside_the_palette(int x, int y, int seenX, int seenY)
    {
        SingleWorkspaceView canvas = _area.CreateSingleWorkspaceView(1);
        VisualElement script = AddScript(canvas, x, y);
        canvas.ShouldPositionToStart = true;
        _area.ShowSingleWorkspaceView(canvas);
        _area.FlyoutChange(300);
        _ui.Wait(0.1);
        Assert.Equal(new Vector2(seenX, seenY), script.worldBound.position);

        _area.FlyoutChange(0);
        _ui.Step();
        Assert.Equal(new Vector2(seenX, seenY), script.worldBound.position);
    }

    [Fact]
    public void The_first_script_of_a_sprite_stays_in_place_when_the_window_changes_its_size()
    {
        SingleWorkspaceView canvas = _area.CreateSingleWorkspaceView(1);
        canvas.ShouldPositionToStart = true;
        _area.ShowSingleWorkspaceView(canvas);
        _ui.Wait(0.1);
        VisualElement script = AddScript(canvas, 200, 100);
        canvas.ResizeInPlace();
        _ui.Wait(0.1);
        Vector2 place = script.worldBound.position;

        // Changes the size of the area; a first placement that was still pending could now move
        // the script.
        _area.style.marginRight = 10;
        _ui.Wait(0.1);
        Assert.Equal(place, script.worldBound.position);
    }

    [Fact]
    public void Of_scripts_that_lie_far_apart_the_topmost_is_shown_first()
    {
        SingleWorkspaceView canvas = _area.CreateSingleWorkspaceView(1);
        VisualElement topmost = AddScript(canvas, 3000, -900);
        AddScript(canvas, 0, 1200);
        AddScript(canvas, 5000, 1200);
        canvas.ShouldPositionToStart = true;

        _area.ShowSingleWorkspaceView(canvas);
        _ui.Wait(0.1);

        Assert.Equal(new Vector2(20, 20), topmost.worldBound.position);
    }

    [Fact]
    public void The_drag_surface_carries_an_element_in_whole_units()
    {
        BlockDragSurfaceView view = _ui.Show(new BlockDragSurfaceView());
        var surface = new BlockDragSurfaceSvg(view);
        var carried = new VisualElement();
        surface.SetBlocksAndShow(carried);
        surface.TranslateAndScaleGroup(100.5f, -0.5f, 2);
        surface.TranslateSurface(10.4f, -2.25f);
        // The group's place is rounded to 101, -1 and the surface's, times the scale, to 21, -5,
        // which add up to 122, -6. Divided by the scale again, 21 and -5 give the 10.5 and -2.5
        // below.
        Assert.Equal(new Vector2(122, -6), carried.worldBound.position);
        Assert.Equal(new Vector2(10.5f, -2.5f), surface.GetSurfaceTranslation());

        surface.ClearAndHide(_ui.Root);
        Assert.Same(_ui.Root, carried.parent);
    }

    /// <summary>
    /// Leaves the canvas's origin in the top left corner of the window, so that a script's
    /// coordinates are also its place in the window.
    /// </summary>
    private SingleWorkspaceView Show()
    {
        SingleWorkspaceView canvas = _area.CreateSingleWorkspaceView(1);
        _area.ShowSingleWorkspaceView(canvas);
        _ui.Wait(0.1);
        return canvas;
    }

    private static Vector2 OriginOf(SingleWorkspaceView canvas) => canvas.BlockLayer.contentContainer.LocalToWorld(Vector2.Zero);

    private static VisualElement AddScript(SingleWorkspaceView canvas, float x, float y)
    {
        var script = new VisualElement { translate = new(x, y), style = { position = Position.Absolute } };
        script.SetLocBoundSize(100, 50);
        canvas.BlockLayer.Add(script);
        return script;
    }
}
