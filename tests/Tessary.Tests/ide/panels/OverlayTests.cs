/*
 * Checks two overlays: the axes with their coordinate label, shown in a whole editor, and the
 * sprite view, which is built alone and tested as plain geometry.
 */
using System.Numerics;
using Tessary.IDEGUI;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class OverlayTests
{
    /// <summary>
    /// The stage measures 480 by 360, so a quarter right and down reads x 120, y -90, as y grows
    /// upwards. A move far past the edge stops there, at -240 and 180.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "x:0 y:0")]
    [InlineData(0.25f, 0.25f, "x:120 y:-90")]
    [InlineData(-5, -5, "x:-240 y:180")]
    public void Axes_tell_where_on_the_stage_they_cross(float right, float down, string text)
    {
        using var editor = new TestPanels();
        var layer = new VisualElement { name = "ZoomTool" };
        layer.style.flexGrow = 1;
        editor.Screen.Root!.Add(layer);
        editor.Screen.ShowAxis(true);
        // The second call must not add a second child to the layer.
        editor.Screen.ShowAxis(true);
        editor.Program.Step(2);
        Vector2 stage = editor["xy"].layout.size;
        editor.Screen.AxisController!.MoveAxis(right * stage.X, down * stage.Y);
        Assert.Equal((text, 1), (((Label)editor["xyLabel"]).text, layer.childCount));

        editor.Screen.ShowAxis(false);
        Assert.Equal((0, false), (layer.childCount, editor.Screen.IsAxisVisible()));
    }

    [Fact]
    public void Sprite_view_moves_along_its_turned_axes()
    {
        // The two turns add up to 90 degrees, so 10 along the view's own x ends as 10 along y.
        var view = new SpriteView();
        view.RotateBy(-45);
        view.RotateBy(Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(135)));
        view.MoveBy(new(10, 0));
        Assert.Equal(0, Vector2.Distance(new(0, 10), view.translate), 0.001);
    }
}
