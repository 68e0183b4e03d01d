namespace Toolkit;

/// <summary>Reads the styles that concern text.</summary>
internal static class TextLook
{
    public static TextFont FontOf(in TextStyle style) => new(
        style.fontSize, (style.fontStyle & FontStyle.Bold) != 0, (style.fontStyle & FontStyle.Italic) != 0,
        style.fontFamily);

    public static TextFont FontOf(in ResolvedStyle style) => new(
        style.fontSize, (style.fontStyle & FontStyle.Bold) != 0, (style.fontStyle & FontStyle.Italic) != 0,
        style.fontFamily);

    public static TextAlign Across(TextAnchor anchor) => (TextAlign)((int)anchor % 3);

    /// <summary>0 at the top, 0.5 in the middle, 1 at the bottom: how much of the free height lies above the text.</summary>
    public static float Down(TextAnchor anchor) => (int)anchor / 3 * 0.5f;
}
