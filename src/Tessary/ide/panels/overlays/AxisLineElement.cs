/*
 * Fills the content width with copies of the picture, each 100 layout units long, and draws
 * nothing when the picture is missing.
 */
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One coordinate axis: its picture, repeated along the element.</summary>
internal sealed class AxisLineElement : VisualElement
{
    private const float RepeatLength = 100; // layout units

    private readonly Picture? m_Texture = AssetLoad.LoadSprite("Icons/Dravo/icon-axis");

    protected override void Draw(SKCanvas canvas)
    {
        if (m_Texture == null) return;
        Rect line = contentRect;
        for (float start = 0; start < line.width; start += RepeatLength)
        {
            float length = MathF.Min(RepeatLength, line.width - start);
            // A width of 250 gives pieces of 100, 100 and 50; the last takes the left half of the
            // picture, so it is cut, not squeezed.
            Rect part = new(0, 0, m_Texture.width * length / RepeatLength, m_Texture.height);
            m_Texture.Draw(canvas, part, new(line.x + start, line.y, length, line.height), SKColors.White);
        }
    }
}
