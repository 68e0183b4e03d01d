/*
 * Measures text work in two parts: a thousand text layouts that are made and then drawn on one
 * bitmap, and a long list that is scrolled in a panel. Prepare fills _labels and updates the panel
 * once, so that drawing and scrolling have something to work on. State carries over between calls:
 * MakeLabels replaces the array, and ScrollList goes on from where the last call stopped.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;
using Toolkit;

namespace Bench;

/// <summary>A thousand short labels in two languages, and a list of 10,000 rows scrolled by a page a frame.</summary>
[MemoryDiagnoser]
public class TextBenchmark
{
    private readonly SKCanvas _canvas = new(new SKBitmap(1280, 800));
    private readonly Panel _panel = new(new SystemClock(), 1280, 800);
    private readonly ListView _list = new() { fixedItemHeight = 28, makeItem = () => new Label() };
    private TextLayout[] _labels = [];

    [GlobalSetup]
    public void Prepare()
    {
        MakeLabels();
        _list.bindItem = (element, index) => ((Label)element).text = $"第 {index} 行 Row {index}";
        _list.itemsSource = new int[10_000];
        _list.style.flexGrow = 1;
        _panel.root.Add(_list);
        _panel.Update();
    }

    [Benchmark]
    public void MakeLabels()
    {
        _labels = [.. Enumerable.Range(0, 1000).Select(i => new TextLayout($"Move {i} steps 步", new TextFont(14)))];
        // Reading the widths makes measuring count here, even where a layout puts it off until it
        // is asked.
        foreach (var label in _labels) _ = label.Width;
    }

    [Benchmark]
    public void DrawLabels()
    {
        // Ten columns of 128 by forty rows of 20 cover the 1280 x 800 canvas, and from label 400
        // on the places repeat. Label 437 lands at x = 7 * 128 = 896 and y = 43 % 40 * 20 = 60.
        for (int i = 0; i < _labels.Length; i++) _labels[i].Draw(_canvas, i % 10 * 128, i / 10 % 40 * 20, SKColors.Black);
    }

    /// <summary>Must stay far below the 16 ms of a frame.</summary>
    [Benchmark]
    public void ScrollList()
    {
        // Looked up before the move, so that at the end the list jumps back to the top and each
        // call has some way to scroll.
        bool isAtEnd = _list.scrollOffset.Y >= _list.verticalScroller.highValue;
        _list.scrollOffset = isAtEnd ? Vector2.Zero : _list.scrollOffset + new Vector2(0, 800);
        _panel.Update();
        _panel.Draw(_canvas);
    }
}
