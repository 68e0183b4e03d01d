/*
 * Drives the paint panel inside a running program with simulated mouse and keyboard, and checks
 * what reaches the costume, the draft and the saved project. A test calls Open, which hands the
 * panel a callback that notes the stored format in _storedFormats and updates the costume. Choose,
 * Drag, Click and Type then act on the panel; Drag and Type also step the program so that it can
 * react. Positions are in paper pixels, with the middle at (480, 360), and MoveTo turns them into
 * window positions.
 */
using System.IO.Compression;
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.VM;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.Tests.Paint;

/// <summary>
/// Tests in one xUnit collection do not run at the same time as each other.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class PaintPanelTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the program and the list of formats start
    /// fresh; Dispose ends the program.
    /// </summary>
    private readonly TestProgram _program = new();
    private readonly List<string> _storedFormats = [];

    private RenderedTarget Sprite => _program["Tess"];

    private PaintEditorView Panel => _program.Context.uiManager.OpenPaintEditorPanel!;

    public void Dispose() => _program.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Looking_around_leaves_the_costume_as_it_was(bool isDrawing)
    {
        int index = isDrawing ? AddDrawing() : 0;
        Open(index);
        Choose(SvgPaintTool.Fill);
        MoveTo(480, 360);
        foreach (string button in (string[])["ZoomIn", "FillColor", "CloseBtn"]) Click(button);
        Assert.Empty(_storedFormats);
        Assert.Null(_program.Root.Q<PaintEditorView>());
    }

    [Fact]
    public void The_drawing_goes_to_the_costume_that_was_opened_and_not_to_its_copy()
    {
        int index = AddDrawing();
        Sprite.Sprite!.DuplicateCostume(index);
        Open(index);
        // The current costume changes while the panel is open, so storing has to go by the opened
        // index.
        Sprite.CurrentCostume = 0;
        string[] before = [.. Sprite.Sprite.getCostumes().Select(costume => costume.md5)];
        Choose(SvgPaintTool.Line);
        Drag(100, 100, 300, 100);
        Click("CloseBtn");

        Assert.Equal(["PNG", "SVG"], _storedFormats);
        // Lists the places whose md5 changed, which must be the opened one alone. The copy's SVG
        // is searched too, since an asset shared by both could change without its md5.
        Assert.Equal([index], Enumerable.Range(0, before.Length).Where(i => Sprite.getCostume(i).md5 != before[i]));
        Assert.DoesNotContain("<path", Sprite.getCostume(index + 1).asset!.svgXml);
    }

    [Fact]
    public void The_picture_of_an_earlier_stroke_is_not_kept()
    {
        Open(0);
        Choose(SvgPaintTool.Brush);
        _program.Context.uiManager.Change(() => Drag(100, 100, 300, 100));
        // A WeakReference does not keep its target alive, so after two more strokes the collection
        // below frees the picture unless something still holds it.
        WeakReference first = WatchCostumePicture();
        Drag(100, 200, 300, 200);
        Drag(100, 300, 300, 300);

        GC.Collect();
        Assert.False(first.IsAlive);
    }

    [Fact]
    public void Saving_takes_the_shapes_and_the_text_being_typed()
    {
        Open(AddDrawing());
        Type("你好");
        Task<byte[]> saving = ProjectSaver.SaveProjectSb3(_program.Context, null);
        // Steps the program while saving runs; GetResult then returns at once, without blocking
        // the thread that does the stepping.
        _program.Until(() => saving.IsCompleted);
        Assert.Contains(">你好<", DrawingIn(saving.GetAwaiter().GetResult()));
    }

    /// <summary>
    /// shapes counts the fill attributes in the saved drawing: the rectangle from AddDrawing gives
    /// one, and a text or a stroke adds another. An open colour pop-up adds none.
    /// </summary>
    [Theory]
    [InlineData("text", "child goes on with another tool", 2)]
    [InlineData("text", "child has left", 2)]
    [InlineData("text", "editor is left", 2)]
    [InlineData("colour", "child has left", 1)]
    [InlineData("stroke", "button is let go", 2)]
    public void A_draft_for_the_host_waits_until_the_child_has_finished(string work, string end, int shapes)
    {
        Open(AddDrawing());
        if (work == "text") Type("Hi");
        else if (work == "colour") Click("FillColor");
        else StartStroke();
        PlatformService.DispatchNotification(Events.SAVE_DRAFT, "");
        PlatformService.DispatchNotification(Events.SAVE_DRAFT, "");
        _program.Step(60 * 5);
        Assert.Null(_program.Desktop.Draft);
        Assert.True(Panel.IsInUse);

        switch (end)
        {
            case "child goes on with another tool": Choose(SvgPaintTool.Select); break;
            case "child has left": _program.Wait(30); break;
            case "editor is left": _program.Launcher.ShowStartPage(); break;
            default: _program.Input.Release(); break;
        }
        _program.Until(() => _program.Desktop.Draft is not null);
        Assert.Equal(shapes, DrawingIn(_program.Desktop.Draft!).Split("fill=").Length - 1);
    }

    [Fact]
    public void Closing_the_window_while_typing_asks_first()
    {
        Open(AddDrawing());
        // Clears the mark of changes made so far, so that the question can come from the typing
        // alone.
        _program.Context.uiManager.Sb3Changed = false;
        Type("Hi");
        _program.Close();
        _program.Step(3);
        Assert.NotNull(_program.Dialog);
        Assert.Equal("SVG", _storedFormats[^1]);
    }

    [Fact]
    public void A_picked_colour_is_stored_as_a_drawing_also_when_its_pop_up_is_still_open()
    {
        int index = AddDrawing();
        Open(index);
        Choose(SvgPaintTool.Rect);
        Drag(100, 100, 300, 300);
        Click("FillColor");
        _program.Click(_program.Root.Q<PaintColorSlider>()!.Q("bottom")!.Q("eyedropper")!);
        // Picks the green in the middle of the paper, where the drawing from AddDrawing lies. The
        // new rectangle stands elsewhere and has to take on that colour.
        Drag(480, 360, 480, 360);
        _program.Click(_program.Root.Q<PaintColorSlider>()!.Q("bottom")!.Q("eyedropper")!);
        Click("CloseBtn");

        Assert.Equal("SVG", _storedFormats[^1]);
        Assert.DoesNotContain("#9766FF", Sprite.getCostume(index).asset!.svgXml);
        // Splitting into three parts means two green fills: the drawing's own and the new
        // rectangle's.
        Assert.Equal(3, Sprite.getCostume(index).asset!.svgXml!.Split("#008000").Length);
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(2, 0, 1)]
    [InlineData(1, 50, -1.5f)]
    public void Typed_text_stands_where_it_will_land(int zoomSteps, float degrees, float scale)
    {
        Open(AddDrawing(""));
        for (int i = 0; i < zoomSteps; i++) Click("ZoomIn");
        Panel.Editor.BrushColor = TestCanvas.Red;
        Type("Hg猫\nHH");
        Panel.Editor.FinishEditing();
        SVGItem text = Panel.Editor.GetSelectedItems().Single();
        text.Scale(scale, 1, text.BoundingRect.center);
        text.Rotate(degrees, text.BoundingRect.center);
        Choose(SvgPaintTool.Select);
        Panel.Editor.ClearSelection();
        // Scale and Rotate were called on the item itself, so the layer is marked for redrawing by
        // hand before the picture is read.
        Panel.Editor.SceneRoot.svgLayer.Dirty = true;
        Vector2 landed = MiddleOfRed();

        Choose(SvgPaintTool.Text);
        // A press in the middle of the text opens it for editing. Its item is then hidden, so the
        // red found below comes from the text box.
        Drag(text.BoundingRect.center.X, text.BoundingRect.center.Y, text.BoundingRect.center.X, text.BoundingRect.center.Y);
        Panel.Q<PaintTextBox>()!.Blur(); // without the caret
        Assert.False(text.SVGContent.visible);
        Assert.InRange(Vector2.Distance(landed, MiddleOfRed()), 0, 1.5 * (zoomSteps + 1));
    }

    [Fact]
    public void Zooming_keeps_the_selection_in_the_middle_and_the_pointer_on_its_pixel()
    {
        Open(AddDrawing(""));
        Choose(SvgPaintTool.Rect);
        Drag(600, 400, 700, 500);
        for (int i = 0; i < 3; i++) Click("ZoomIn");
        Assert.InRange(Vector2.Distance(new(650, 450), Panel.CanvasView.GetViewCenterPos()), 0, 1);

        Drag(560, 400, 580, 420);
        // Drawing at the new zoom shows that pointer positions still map to the right paper
        // pixels.
        Assert.InRange(Vector2.Distance(new(570, 410), Panel.Editor.GetSelectedBoundingRect().center), 0, 0.5);
    }

    /// <summary>
    /// Values above 100 are cut to 100, and an entry with a stray letter gives 0, not its leading
    /// 12. Full-width digits count as digits. The field must show the corrected number too.
    /// </summary>
    [Theory]
    [InlineData("150", 100)]
    [InlineData("-5", 0)]
    [InlineData("12x", 0)]
    [InlineData(" 7", 7)]
    [InlineData("１２", 12)]
    public void The_outline_width_takes_only_its_numbers(string typed, int expected)
    {
        Open(AddDrawing());
        var input = Panel.Q("ToolbarVectorOutline")!.Q<PaintNumberInput>()!;
        input.Q<OVGUI.StrongerTextField>()!.SuperFocus();
        _program.Input.Type(typed);
        _program.Step(2);
        Assert.Equal((expected, $"{expected}"), (Panel.Editor.VectorStrokeWidth, input.Q<TextField>()!.text));
    }

    [Fact]
    public void Choosing_an_outline_colour_brings_back_the_outline_that_was_turned_off()
    {
        Open(AddDrawing());
        Panel.Editor.VectorStrokeWidth = 9;
        Click("OutlineColor");
        var popUp = _program.Root.Q<PaintColorSlider>()!;
        _program.Click(popUp.Q("clearcolor")!);
        Assert.Equal(0, Panel.Editor.VectorStrokeWidth);

        // A click on the brightness slider chooses a colour, which restores the width that was set
        // before clearing.
        _program.Click(popUp.Q("brightness-slider")!);
        Assert.Equal(9, Panel.Editor.VectorStrokeWidth);
    }

    [Theory]
    [InlineData((int)SvgPaintTool.Oval, true)]
    [InlineData((int)SvgPaintTool.Text, false)]
    public void Only_shapes_can_do_without_a_colour(int tool, bool isOffered)
    {
        Open(AddDrawing());
        Choose((SvgPaintTool)tool);
        Click("FillColor");
        _program.Click(_program.Root.Q<PaintColorSlider>()!.Q("clearcolor")!);
        Assert.Equal(isOffered, Panel.Editor.IsClearBrush);
    }

    [Fact]
    public void No_key_reaches_the_scripts_until_the_panel_is_closed()
    {
        int heard = 0;
        _program.Context.inputManager.KeyDownCallBack += _ => heard++;
        Open(0);
        // The same key press is tried with the panel open and then closed; the second try shows
        // that it would be heard.
        foreach (int expected in (int[])[0, 1])
        {
            _program.Input.TapKey(Key.Space);
            _program.Step(3);
            Assert.Equal(expected, heard);
            if (expected == 0) Click("CloseBtn");
        }
    }

    /// <summary>
    /// Single throws unless the archive holds exactly one SVG, so a test that uses this adds one
    /// drawing.
    /// </summary>
    private static string DrawingIn(byte[] project)
    {
        using var file = new ZipArchive(new MemoryStream(project));
        using var drawing = new StreamReader(file.Entries.Single(entry => entry.Name.EndsWith(".svg")).Open());
        return drawing.ReadToEnd();
    }

    /// <summary>
    /// Adds the costume at the end of the list and returns its index. The drawing is 40 by 40 units
    /// with its rotation centre in the middle.
    /// </summary>
    private int AddDrawing(string shapes = "<rect width='40' height='40' fill='green'/>")
    {
        Sprite.Sprite!.addCostume(
            TestCanvas.CostumeOf($"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 40 40'>{shapes}</svg>", 20, 20));
        return Sprite.CostumeCount - 1;
    }

    private void Open(int index)
    {
        var edit = new CostumeEdit(Sprite, index);
        void Store(CostumeData costume)
        {
            _storedFormats.Add(costume.dataFormat);
            edit.Update(costume);
        }

        _program.Context.uiManager.PaintEditorPanel!.ShowPanel(edit.Costume, Store, edit.Rename);
        _program.Step(3);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // else the caller's frame keeps it
    private WeakReference WatchCostumePicture()
    {
        _program.ReadPicture().Dispose(); // the stage has drawn it
        return new(Sprite.getCurrentCostume().NormalTex);
    }

    private void Click(string name) => _program.Click(Panel.Q(name)!);

    private void Choose(SvgPaintTool tool) =>
        _program.Click(Panel.Q<OVGUI.VerticalGirdListView>()!.GetItemFromIndex(Panel.ToolIndexToGridIndex((int)tool))!);

    private void MoveTo(float x, float y)
    {
        Vector2 place = Panel.CanvasView.canvas.LocalToWorld(new Vector2(x, y) * Panel.CanvasView.UnitsPerPixel);
        _program.Input.MoveTo(place.X, place.Y);
        _program.Step();
    }

    private void StartStroke()
    {
        Choose(SvgPaintTool.Rect);
        MoveTo(100, 100);
        _program.Input.Press();
        _program.Step();
        MoveTo(200, 200);
    }

    /// <summary>
    /// Equal start and end make a click. The steps after the press and the release let the program
    /// see them apart.
    /// </summary>
    private void Drag(float x, float y, float toX, float toY)
    {
        MoveTo(x, y);
        _program.Input.Press();
        _program.Step();
        MoveTo(toX, toY);
        _program.Input.Release();
        _program.Step(20);
    }

    private void Type(string text)
    {
        Choose(SvgPaintTool.Text);
        Drag(440, 320, 440, 320);
        _program.Input.Type(text);
        _program.Step(2);
    }

    /// <summary>
    /// Gives the middle of the box around the red pixels inside the canvas view. ReadPixels starts
    /// with the bottom row, so the row is subtracted from the height. Without a red pixel Aggregate
    /// throws.
    /// </summary>
    private Vector2 MiddleOfRed()
    {
        _program.Step(2);
        using Texture window = _program.ReadPicture();
        Rect view = Panel.CanvasView.worldBound;
        Vector2[] red =
        [
            .. window.ReadPixels().Index().Where(pixel => pixel.Item is { R: > 200, G: < 128, B: < 128 })
                .Select(pixel => new Vector2(pixel.Index % window.Width, window.Height - pixel.Index / window.Width)).Where(view.Contains),
        ];
        return (red.Aggregate(Vector2.Min) + red.Aggregate(Vector2.Max)) / 2;
    }
}
