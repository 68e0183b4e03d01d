using System.Numerics;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>The field over the canvas into which a text is typed.</summary>
internal interface ITextBox
{
    string Text { get; }

    /// <summary>Sizes for the next showing, in paper pixels before scaling.</summary>
    void SetFont(float fontSize, float rowHeight);

    /// <param name="pos">Where the text's middle lies on the paper.</param>
    /// <param name="size">Before scaling and turning.</param>
    /// <param name="rotate">Degrees, counterclockwise.</param>
    /// <param name="endEditCallback">Called when the typing is ended from the keyboard.</param>
    void ShowTextBox(Vector2 pos, Vector2 size, Vector2 scale, float rotate, string text, SKColorF color, Action<string> endEditCallback);

    void HideTextBox();
}
