using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>The look of one item, for the tool bars. All is null for groups and pictures, which have none.</summary>
internal readonly record struct PaintState(
    SKColorF? fillColor = null, SKColorF? strokeColor = null, bool? isOutline = null, int? strokeWidth = null);
