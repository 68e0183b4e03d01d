/*
 * Drives a PaintEditor through its mouse handlers, colour calls and text box interface, with a
 * camera, a clock and a clipboard of its own and no window. The canvas itself plays the text box,
 * so a test types by setting Text and reads IsTyping. Use, Choose, Drag and Click act on the
 * editor and return the canvas, so that gestures chain in the order a hand would make them.
 * Results are read back as items, packed pixels, a stored costume or a picture on the stage.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.IDEGUI;
using Tessary.Projects;
using Tessary.VM;
using Tessary.ZedavuzPaint;

namespace Tessary.Tests.Paint;

/// <summary>The paint editor without a window, used as a hand would. Places are paper pixels.</summary>
internal sealed class TestCanvas : ITextBox, IDisposable
{
    /// <summary>
    /// Packed colours carry alpha in the top byte, then blue, green and red, so red is the lowest
    /// byte: 0xFF0000FF.
    /// </summary>
    public const uint Red = 0xFF0000FF, Green = 0xFF00FF00, Blue = 0xFFFF0000;

    private readonly PaintCamera _camera = new();
    private readonly TestClock _clock = new();
    private readonly PaintedCostume _painted;

    public TestCanvas(CostumeData costume = default, bool isBitmap = false)
    {
        // The editor receives this object as its text box, and its clock must be the one that Drag
        // moves on.
        Editor = new(this, _camera) { Clock = _clock, Clipboard = new() };
        (_painted = new(costume)).LoadInto(Editor);
        if (isBitmap) Editor.SetInitImage(PaintUtils.EmptyTex, 0, 0);
    }

    public PaintEditor Editor { get; }

    /// <summary>
    /// Fetched again at each read and ordered from back to front, so the last item lies on top.
    /// </summary>
    public List<SVGItem> Items => Editor.SceneRoot.GetOrderdSVGItemList();

    /// <summary>What stands in the text box.</summary>
    public string Text { get; set; } = "";

    public bool IsTyping { get; private set; }

    public int MarkCount => Editor.SceneRoot.toolLayer.Children.Count;

    /// <summary>The costume as closing the editor would store it.</summary>
    public CostumeData Costume
    {
        // A drawing is stored as SVG text with the offset that GetSvgContent reports; C# evaluates
        // arguments from left to right, so x and y are set before they are passed on. In bitmap
        // mode editing is finished first, and the pixels are taken after that.
        get
        {
            if (!Editor.IsBitmapMode) return _painted.WithDrawing(Editor.GetSvgContent(out float x, out float y), x, y);
            Editor.FinishEditing();
            return PixelCostume;
        }
    }

    /// <summary>The canvas without marks, on white.</summary>
    public Texture Picture => OnStage(PixelCostume);

    /// <summary>
    /// Takes the picture from the callback of UpdateImage. This relies on the callback running
    /// before UpdateImage returns: the result is read and the callback removed straight afterwards,
    /// and a later call would leave the default costume.
    /// </summary>
    private CostumeData PixelCostume
    {
        get
        {
            CostumeData costume = default;
            Editor.UpdateImageCallback = (picture, x, y) => costume = _painted.WithPixels(picture, x, y);
            Editor.UpdateImage();
            Editor.UpdateImageCallback = null;
            return costume;
        }
    }

    /// <summary>The packed colour of the drawing at a place; in bitmap mode without what floats over the paper.</summary>
    public uint this[float x, float y]
    {
        get
        {
            if (Editor.IsBitmapMode) return Color32Utils.Pack(Editor.BitmapPaper.GetPixel(new(x, y)));
            // The items are rendered anew for each read, so the pixel follows the latest change,
            // and marks stay out because they are in the tool layer. Loops over many places should
            // render once and call Editor.GetPixel themselves.
            Editor.RenderSVGItemsToTexture(Items, Editor.SVGRenderTex);
            return Color32Utils.Pack(Editor.GetPixel(new(x, y)));
        }
    }

    /// <summary>The packed colour that the screen shows at a place, marks included.</summary>
    public uint Shown(int x, int y)
    {
        using SKBitmap screen = SKBitmap.FromImage(_camera.PaintedTexture);
        return Color32Utils.Pack(screen.GetPixel(x, y));
    }

    public static CostumeData CostumeOf(string drawing, double centerX, double centerY) =>
        new PaintedCostume(default).WithDrawing(drawing, 0, 0) with { rotationCenterX = centerX, rotationCenterY = centerY };

    /// <summary>A costume on a white stage of two pixels a unit, placed as a sprite places it.</summary>
    public static Texture OnStage(CostumeData costume)
    {
        using var stage = new RenderTarget(960, 720);
        stage.Canvas.Clear(SKColors.White);
        // The origin goes to the middle of the 960 by 720 pixels, as coordinates on the stage
        // count from there.
        stage.Canvas.Translate(480, 360);
        // A costume of resolution 2 is drawn pixel for pixel, one of resolution 1 twice as large.
        stage.Canvas.Scale(2 / (float)costume.bitmapResolution);
        // Puts the rotation centre on the origin: a view box at 0, 0 with the centre 20, 15 gives
        // the corner -20, -15.
        SKPoint corner = costume.asset!.svgViewBox.Location - new SKPoint((float)costume.rotationCenterX, (float)costume.rotationCenterY);
        if (costume.asset.dataFormat == DataFormat.PNG)
            stage.Canvas.DrawImage(costume.NormalTex!.Image, corner.X, corner.Y, SKSamplingOptions.Default);
        else if (!costume.asset.emptySvg)
        {
            // The clip keeps the drawing within the size of its texture, with a quarter of a unit
            // to spare on each side.
            stage.Canvas.ClipRect(
                SKRect.Inflate(SKRect.Create(corner, new(costume.NormalTex!.Width, costume.NormalTex.Height)), 0.25f, 0.25f));
            var document = SvgEngine.SVGBase.getFromString(costume.asset.svgXml!)!;
            using SKPicture drawing = document.renderToPicture(out _, out _);
            // Without a viewBox on the root element the location of the asset's view box is taken
            // off again, which leaves just minus the rotation centre as the offset.
            stage.Canvas.DrawPicture(
                drawing, document.getRootElement()!.viewBox == null ? corner - costume.asset.svgViewBox.Location : corner);
        }

        return stage.ReadTexture();
    }

    /// <summary>
    /// Without a colour only the tool changes. With one, tools other than Select first commit what
    /// floats and clear the selection, because a colour change would otherwise reach the selected
    /// shapes; Select keeps them and so recolours them.
    /// </summary>
    public TestCanvas Use(SvgPaintTool tool, uint? color = null)
    {
        Editor.CurPaintToolIndex = (int)tool;
        if (color is not { } chosen) return this;
        if (tool != SvgPaintTool.Select) Editor.CommitFloatingItems();
        if (tool != SvgPaintTool.Select) Editor.ClearSelection();
        return Choose(GradientType.Solid, chosen);
    }

    /// <summary>
    /// The begin and end calls enclose the change, which makes it a single undo step.
    /// </summary>
    public TestCanvas Choose(GradientType type, uint color1, uint color2 = 0)
    {
        Editor.BeginChangeColor();
        Editor.SetFillGradient(type, color1, color2);
        Editor.EndChangeColor();
        return this;
    }

    /// <summary>Presses at the first place, goes through the others and lets go.</summary>
    public TestCanvas Drag(params float[] way) => Drag(false, false, way);

    /// <summary>
    /// The way is a flat list of x and y: 100, 100, 100, 300 is a press at (100, 100) and a release
    /// at (100, 300). It needs at least one whole pair, as an empty or odd list throws. A single
    /// pair gives a press and a release without any drag call, which is how Click works.
    /// </summary>
    public TestCanvas Drag(bool alt, bool shift, params float[] way)
    {
        Vector2[] places = [.. way.Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];
        _clock.Advance(1);
        Editor.HandleMouseMove(places[0]);
        Editor.HandleMouseDown(places[0], alt, shift);
        foreach (Vector2 place in places.Skip(1)) Editor.HandleMouseDrag(place, alt, shift);
        Editor.HandleMouseUp(places[^1], alt, shift);
        return this;
    }

    public TestCanvas Click(float x, float y) => Drag(x, y);

    /// <summary>Undoes all there is and tells how many steps that were.</summary>
    public int UndoAll()
    {
        // Editing is finished before counting, so that the loop starts from a settled drawing.
        Editor.FinishEditing();
        int steps = 0;
        for (; Editor.CanUndo; steps++) Editor.Undo();
        return steps;
    }

    public void RedoAll()
    {
        while (Editor.CanRedo) Editor.Redo();
    }

    public void Dispose()
    {
        // The editor goes first, since it was built on the camera.
        Editor.Dispose();
        _camera.Dispose();
    }

    void ITextBox.SetFont(float fontSize, float rowHeight) { }

    /// <summary>
    /// The ended callback is not kept. Typing ends when a test acts on the editor, for example by a
    /// click elsewhere or another tool.
    /// </summary>
    void ITextBox.ShowTextBox(Vector2 pos, Vector2 size, Vector2 scale, float rotate, string text, SKColorF color, Action<string> ended) =>
        (Text, IsTyping) = (text, true);

    /// <summary>
    /// Only the flag changes; Text can still be read after the box is hidden.
    /// </summary>
    void ITextBox.HideTextBox() => IsTyping = false;
}
