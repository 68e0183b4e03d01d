namespace Toolkit;

/// <summary>One line of a laid out text, in UTF-16 units.</summary>
/// <param name="End">Behind the last unit, with the spaces or the line break that follow it.</param>
/// <param name="VisibleEnd">Behind the last unit that is drawn and counts for the width.</param>
/// <param name="X">Left edge, which the alignment decides.</param>
public readonly record struct TextLine(
    int Start, int End, int VisibleEnd, float X, float Width, bool HasEllipsis = false);

/// <summary>A place between two characters.</summary>
/// <param name="AtLineEnd">
/// Where a line is wrapped, one index stands for two places: the end of that line and the start of the next.
/// </param>
public readonly record struct TextPlace(int Index, bool AtLineEnd = false);

public readonly record struct CaretBox(float X, float Y, float Height, int Line);
