/*
 * Runs a bare Panel once through its main steps, without the TestPanel helper: parse a sheet,
 * build a tree, lay out, hover, lay out again and draw. Update must come before each look at the
 * layout, and before Draw.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

namespace Toolkit.Tests;

public class SmokeTests
{
    class Clock : IClock { public double Now { get; set; } }
    [Fact]
    public void Smoke()
    {
        var panel = new Panel(new Clock(), 400, 300);
        panel.root.styleSheets.Add(StyleSheet.Parse(".row { flex-direction: row; padding: 10px; } .row > .a { flex-grow: 1; height: 20px; background-color: red; border-radius: 5px; border: 2px solid blue } .row .a:hover { height: 30px } #x { width: 50px; bogus: 1 }"));
        var row = new VisualElement(); row.AddToClassList("row");
        var a = new VisualElement(); a.AddToClassList("a");
        var x = new VisualElement { name = "x" };
        row.Add(a); row.Add(x); panel.root.Add(row);
        int geo = 0; a.RegisterCallback<GeometryChangedEvent>(e => geo++);
        panel.Update();
        Assert.Equal(new Rect(0, 0, 400, 40), row.layout);
        // The row's 400 less 2 x 10 padding and x's 50 leaves 330.
        Assert.Equal(new Rect(10, 10, 330, 20), a.layout);
        Assert.Equal(new Rect(340, 10, 50, 20), x.layout);
        ((IInputReceiver)panel).OnPointer(new(PointerAction.Move, 0, PointerKind.Pen, 20, 20));
        panel.Update();
        // The pointer at 20, 20 lies within a, so the hover rule raises its height to 30.
        Assert.Equal(new Rect(10, 10, 330, 30), a.layout);
        Assert.Equal(2, geo);
        using var bitmap = new SKBitmap(400, 300);
        using var canvas = new SKCanvas(bitmap);
        panel.Draw(canvas);
        Assert.Equal(SKColors.Red, bitmap.GetPixel(100, 25));
        // y 11 falls in the 2 px border that starts at 10.
        Assert.Equal(SKColors.Blue, bitmap.GetPixel(100, 11));
    }
}
