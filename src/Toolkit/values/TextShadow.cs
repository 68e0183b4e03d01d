/*
 * Carries the values of a text shadow, which counts as visible unless its colour is fully
 * transparent.
 */
using SkiaSharp;

namespace Toolkit;

public readonly record struct TextShadow(float x, float y, float blur, SKColor color)
{
    public bool isVisible => color.Alpha > 0;
}
