namespace Toolkit;

/// <summary>The height of a line and how far below its top the baseline lies, where they are not the font's own.</summary>
public readonly record struct LineSpacing(float Height, float Baseline);
