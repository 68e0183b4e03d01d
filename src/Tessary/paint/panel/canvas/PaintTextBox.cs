using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.SvgEngine.SimpleSvg;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The field in which a text is typed. Its letters stand just where they will stand on the canvas.</summary>
internal sealed class PaintTextBox : StrongerTextField, ITextBox
{
    private static readonly Vector2 Margin = new(10, 7); // paper pixels from the box's corner to the text

    private Action<string>? _endEditCallback;
    private Vector2 _corner, _textScale = Vector2.One;

    public PaintTextBox()
    {
        multiline = true;
        (style.position, style.whiteSpace) = (Position.Absolute, WhiteSpace.NoWrap);
        style.left = style.top = style.minWidth = 0;
        style.height = Length.Auto;
        style.SetBorderWidth(1);
        style.paddingLeft = style.paddingRight = Margin.X / PaperSize.PixelsPerUnit - 1;
        style.paddingTop = style.paddingBottom = Margin.Y / PaperSize.PixelsPerUnit - 1;
        SetFont(40, 48);
        this.Display(false);
        RegisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
    }

    public PaintCanvasView? canvasView
    {
        get;
        set
        {
            field?.ZoomChanged -= Place;
            field = value;
            field?.ZoomChanged += Place;
        }
    }

    public string Text => text;

    public bool IsOpen { get; private set; }

    public void SetFont(float fontSize, float rowHeight)
    {
        // As in a drawing: the first baseline lies one font size below the top.
        textInput.style.fontSize = fontSize / PaperSize.PixelsPerUnit;
        textInput.lineSpacing = new(rowHeight / PaperSize.PixelsPerUnit, fontSize / PaperSize.PixelsPerUnit);
    }

    public void ShowTextBox(
        Vector2 pos, Vector2 size, Vector2 scale, float rotate, string text, SKColorF color, Action<string> endEditCallback)
    {
        _endEditCallback = endEditCallback;
        value = text;
        textInput.style.color = color.ToColor32();
        _corner = pos + SvgMatrix.MakeRotate(-rotate, Vector2.Zero).MultiplyVector(scale * (-Margin - size / 2));
        _textScale = scale;
        this.rotate = -rotate;
        Place();
        this.Display(IsOpen = true);
        SuperFocusSafe();
    }

    public void HideTextBox()
    {
        Blur();
        this.Display(IsOpen = false);
    }

    /// <summary>With the caret at the end, and without covering the panel: its buttons work while a text is typed.</summary>
    public override void SuperFocusSafe() => schedule.Execute(() =>
    {
        textInput.Focus();
        SelectRange(text.Length, text.Length);
    });

    private void Place()
    {
        float unitsPerPixel = canvasView?.UnitsPerPixel ?? 1f / PaperSize.PixelsPerUnit;
        translate = _corner * unitsPerPixel;
        scale = _textScale * unitsPerPixel * PaperSize.PixelsPerUnit;
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.keyCode == Key.Escape && !textInput.editor.IsComposing) _endEditCallback?.Invoke(Text);
    }
}
