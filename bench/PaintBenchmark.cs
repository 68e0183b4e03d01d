/*
 * Drives the paint editor with pen events through the whole program and times parts of a stroke.
 * Setup opens an empty costume, prepares the paper for the Case and selects the tool. Press ends
 * and undoes the previous stroke and starts a new one; Frame then moves the pen, and End lifts it.
 * As an iteration is a single invocation, this preparation runs before each one, and the strokes
 * do not pile up. _pointer and _hasPainted carry the state of the stroke between these methods.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Tessary.IDEGUI;
using Tessary.SvgEngine.SimpleSvg;
using Tessary.ZedavuzPaint;

namespace Bench;

/// <summary>
/// A stroke of any tool is to follow the pointer within 8 ms a frame, and its end, with the costume's new picture, is to cost
/// under 50 ms. Both are frames of the whole window, with the paint editor open over the list of costumes.
/// </summary>
[InvocationCount(1), WarmupCount(5), IterationCount(15)]
public class PaintBenchmark
{
    private const int Steps = 30;

    private readonly Random _random = new(1);
    private EditorScene _scene = null!; // these three are made in Setup
    private PaintCanvasView _canvas = null!;
    private PaintEditor _editor = null!;
    private Vector2 _pointer; // in paper pixels
    private bool _hasPainted;

    [Params(
        "bitmap Brush", "bitmap Line", "bitmap Oval", "bitmap Eraser", "bitmap Select", "bitmap Fill", "bitmap gradient",
        "vector Brush", "vector Line", "vector Rect", "vector Eraser", "300th stroke", "2000 paths")]
    public string Case { get; set; } = "";

    [GlobalSetup]
    public void Setup()
    {
        PaintEditorView panel = OpenEmptyCostume();
        (_canvas, _editor) = (panel.CanvasView, panel.Editor);
        _editor.UpdateImageCallback = null; // nobody needs the pictures of the preparation
        // This comes before the mode is switched, as Scribble selects a tool of the vector mode.
        // The two filling cases get an empty paper.
        if (Case == "2000 paths") AddPaths(2000);
        else if (Case == "300th stroke") Scribble(299);
        else if (Case is not ("bitmap Fill" or "bitmap gradient")) Scribble(10);

        if (Case.StartsWith("bitmap")) _editor.SwitchPaintMode();
        // The second word names the tool. A word that is no tool's name leaves the tool as it was,
        // so the 300th stroke is drawn with the brush that Scribble selected.
        if (Enum.TryParse(Case.Split(' ')[1], out SvgPaintTool tool)) _editor.CurPaintToolIndex = (int)tool;
        if (Case == "bitmap gradient")
        {
            _editor.CurPaintToolIndex = (int)BitmapPaintTool.Fill;
            _editor.FillGradient.type = GradientType.Radial;
        }

        _editor.UpdateImageCallback = panel.UpdateCostume;
        // Added last, so that the preparation does not count as painting and the first Press does
        // not undo it.
        _editor.UpdateImageCallback += (_, _, _) => _hasPainted = true;
    }

    [GlobalCleanup]
    public void Close() => _scene.Dispose();

    [IterationSetup(Target = nameof(Frame))]
    public void Press()
    {
        // Frame leaves the pen down, so its stroke is ended here. This has to come before the
        // check, because the new picture at the end of a stroke sets _hasPainted.
        Point(PointerAction.Up);
        if (_hasPainted) _editor.Undo();
        _hasPainted = false;
        if (Case == "2000 paths" && _editor.GetSelectedItems().Count == 0) SelectAll();
        _pointer = new(300, 300);
        // A fill would do its work at this press, which is what End measures.
        if (_editor.CurTool is not BitmapFillTool) Point(PointerAction.Down);
        Move();
    }

    [IterationSetup(Target = nameof(End))]
    public void PressAndMove()
    {
        Press();
        Frame();
    }

    [Benchmark(OperationsPerInvoke = Steps)]
    public void Frame()
    {
        for (int i = 0; i < Steps; i++) Move();
    }

    /// <summary>A fill does its work at the press.</summary>
    [Benchmark]
    public void End() => Point(_editor.CurTool is BitmapFillTool ? PointerAction.Down : PointerAction.Up);

    private PaintEditorView OpenEmptyCostume()
    {
        _scene = new EditorScene();
        UIManager screen = _scene.Context.uiManager;
        RoleEditorPanelView costumes = screen.RolesEditorPanel!; // the editor's screen has both panels
        costumes.ShowPanel(RoleEditorPanelView.RoleEditorPanelType.RolePosePanel);
        costumes.Required<RoleEditorPanelBtnsView>().ClickDiyPoseCallBack!();
        _scene.RunFrame();
        return screen.OpenPaintEditorPanel!;
    }

    private void Move()
    {
        // Adds 9 to x and from -4 to 11 to y. The 31 moves of a whole stroke thus lead from (300,
        // 300) to x = 579, with y between 176 and 641.
        _pointer += new Vector2(9, _random.Next(-4, 12));
        Point(PointerAction.Move);
    }

    private void Point(PointerAction action) => _scene.Point(action, _canvas.canvas.LocalToWorld(_pointer * _canvas.UnitsPerPixel));

    private Vector2 Anywhere() => new(_random.Next(60, 900), _random.Next(60, 660));

    // Bent strokes in one colour, which grow into a single shape.
    private void Scribble(int strokes)
    {
        _editor.CurPaintToolIndex = (int)SvgPaintTool.Brush;
        for (int stroke = 0; stroke < strokes; stroke++)
        {
            (Vector2 place, float angle) = (Anywhere(), _random.NextSingle() * MathF.Tau);
            _editor.HandleMouseDown(place, false, false);
            for (int i = 0; i < Steps; i++)
            {
                angle += _random.NextSingle() - 0.5f;
                // Each step is 6 pixels long and turns by at most half a radian from the one
                // before.
                _editor.HandleMouseDrag(place += 6 * new Vector2(MathF.Cos(angle), MathF.Sin(angle)), false, false);
            }

            _editor.HandleMouseUp(place, false, false);
        }
    }

    private void AddPaths(int count)
    {
        for (int i = 0; i < count; i++)
        {
            // The upper bound is exclusive, so the random part fills just the lower 24 bits, under
            // a full alpha.
            uint color = 0xFF000000 | (uint)_random.Next(0x1000000);
            SvgPath oval =
                SVGUtility.MakeEllipse(Anywhere(), _random.Next(4, 20), _random.Next(4, 20), color, Color32Utils.Black, i % 4 == 0 ? 2 : 0);
            _editor.AddSVGItem(_editor.SceneRoot.CreateSVGItem(new SvgNode { graph = oval }));
        }
    }

    private void SelectAll()
    {
        // The tool is told once, after all items are selected.
        foreach (SVGItem item in _editor.SceneRoot.SvgList) _editor.AddToSelection(item);
        _editor.CurTool?.OnSelectionChanged(_editor.GetSelectedItems());
    }
}
