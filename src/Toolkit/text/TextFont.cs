using SkiaSharp;

namespace Toolkit;

/// <summary>What decides the size of a text. Its colour is given when it is drawn.</summary>
/// <param name="Family">Null for the program's usual font.</param>
public readonly record struct TextFont(float Size, bool Bold = false, bool Italic = false, string? Family = null);

public enum TextAlign { Left, Center, Right }

/// <summary>Draws a part of a text, in UTF-16 units, in a colour of its own.</summary>
public readonly record struct ColorSpan(int Start, int Length, SKColor Color);
