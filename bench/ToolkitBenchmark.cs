/*
 * Measures a panel with two kinds of content: a wide table for layout and small changes, and deep
 * stacks of blocks for drawing. SetUp builds both once; the benchmarks then change a little and
 * update, except for the one that makes a new table on each call. The label and drawing benchmarks
 * share _turn, which makes each call differ from the one before, so that there is something to do
 * again.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;
using Toolkit;

namespace Bench;

/// <summary>Interfaces as large as the editor's: 10,000 elements, and 1,000 blocks nested in each other.</summary>
[MemoryDiagnoser]
public class ToolkitBenchmark
{
    /// <summary>
    /// A row has ten elements: itself, an icon, and four cells with a label each. A thousand rows
    /// thus make the ten thousand elements in the benchmarks' names.
    /// </summary>
    private const int Rows = 1_000;

    /// <summary>
    /// Parsed once and shared by the panels, so parsing is no part of the layout time.
    /// </summary>
    private static readonly StyleSheet Sheet = StyleSheet.Parse(
        """
        .row { flex-direction: row; padding: 4px; margin: 2px; background-color: #ffffff; border-radius: 6px; }
        .row > .icon { width: 20px; height: 20px; background-color: #4c97ff; border-radius: 4px; }
        .row .cell { flex-grow: 1; margin: 0 4px; font-size: 12px; }
        .row:hover { background-color: #eeeeff; }
        .block { position: absolute; flex-direction: row; align-items: center; height: 40px; padding: 0 8px;
                 background-color: #4c97ff; border-radius: 8px; }
        .block .word { color: white; margin-right: 6px; font-weight: bold; }
        .block .field { height: 26px; padding: 0 10px; background-color: white; border-radius: 13px; justify-content: center; }
        .next { position: absolute; left: 0; top: 40px; }
        """);

    /// <summary>Whether stacks of blocks may be drawn from pictures of themselves.</summary>
    [Params(true, false)]
    public bool StaysStill { get; set; } = true;

    private Panel _table = null!;
    private Panel _blocks = null!;
    private Label _changing = null!;
    private VisualElement _canvas = null!;
    private SKSurface _surface = null!;
    private int _turn;

    [GlobalSetup]
    public void SetUp()
    {
        _surface = SKSurface.Create(new SKImageInfo(1280, 800, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        _table = MakeTable();
        _table.Update();
        _changing = _table.root.Q<Label>(className: "changing")!;
        _blocks = new Panel(new SystemClock(), 1280, 800);
        _blocks.root.styleSheets.Add(Sheet);
        // Must exist before AddStack runs, which hangs the stacks on it. Moving or scaling this
        // one element then moves them all.
        _blocks.root.Add(_canvas = new VisualElement { style = { position = Position.Absolute } });
        // Two lines of ten stacks. Fifty blocks of 40 are 2,000 high, so steps of 2,100 keep the
        // lines apart: stack 13 stands at x = 900, y = 2,100.
        for (int stack = 0; stack < 20; stack++) AddStack(stack % 10 * 300, stack / 10 * 2_100, 50);
        _blocks.Update();
    }

    /// <summary>
    /// Building the elements counts as well, since a panel that has been laid out would not do for
    /// a first time.
    /// </summary>
    [Benchmark]
    public void Lay_out_ten_thousand_elements_for_the_first_time() => MakeTable().Update();

    [Benchmark]
    public void Change_one_label_among_ten_thousand_elements()
    {
        // Odd turns give "another" and even ones "one". The texts differ in length, so the label's
        // width changes too.
        _changing.text = ++_turn % 2 == 0 ? "one" : "another";
        _table.Update();
    }

    [Benchmark]
    public void Draw_sixty_of_a_thousand_blocks() => Draw(1);

    /// <summary>
    /// The stacks reach down to 2,100 + 2,000 = 4,100, which at 0.19 is 779 and fits into the
    /// surface's height of 800.
    /// </summary>
    [Benchmark]
    public void Draw_a_thousand_blocks() => Draw(0.19f);

    private void Draw(float scale)
    {
        // The canvas moves as when a child scrolls.
        _canvas.scale = new(scale);
        // Runs from 0 to -49 and starts again: turn 49 gives -49, turn 50 gives 0.
        _canvas.translate = new(-(++_turn % 50), 0);
        _blocks.Update();
        _surface.Canvas.Clear(SKColors.White);
        _blocks.Draw(_surface.Canvas);
    }

    private static Panel MakeTable()
    {
        Panel panel = new(new SystemClock(), 1280, 800);
        panel.root.styleSheets.Add(Sheet);
        for (int i = 0; i < Rows; i++)
        {
            VisualElement row = Make("row");
            row.Add(Make("icon"));
            for (int j = 0; j < 4; j++)
            {
                VisualElement cell = Make("cell");
                cell.Add(new Label($"{i % 10} {j}"));
                row.Add(cell);
            }
            panel.root.Add(row);
        }
        // No rule of the sheet names this class; it only lets SetUp find the label in row 500.
        panel.root[Rows / 2].Q<Label>()!.AddToClassList("changing");
        return panel;
    }

    private void AddStack(float x, float y, int blocks)
    {
        VisualElement place = _canvas;
        for (int i = 0; i < blocks; i++)
        {
            VisualElement block = Make("block");
            // Only the outermost block gets a place and the flag. The others are placed by their
            // "next" holder, 40 below the top of the block around them, so block i lies at y + 40
            // * i.
            if (i == 0) (block.style.left, block.style.top, block.staysStill) = (x, y, StaysStill);
            for (int j = 0; j < 2; j++)
            {
                block.Add(new Label(j == 0 ? "move" : "steps") { pickingMode = PickingMode.Ignore });
                block[block.childCount - 1].AddToClassList("word");
                VisualElement field = Make("field");
                field.Add(new Label("10"));
                block.Add(field);
            }
            VisualElement next = Make("next");
            block.Add(next);
            place.Add(block);
            // The following block goes inside this holder, so each block adds two levels and fifty
            // make a hundred. The last holder stays empty.
            place = next;
        }
    }

    private static VisualElement Make(string className)
    {
        VisualElement element = new();
        element.AddToClassList(className);
        return element;
    }
}
