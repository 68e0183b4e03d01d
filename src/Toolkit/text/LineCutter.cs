/*
 * Divides a shaped text by the pen places in CaretX. Cut splits it at its line breaks,
 * CutParagraph takes lines off each paragraph until the rest fits, and FindCut picks the place for
 * each. Lines follow each other without gaps: End includes trailing spaces and the line break,
 * while VisibleEnd and Width leave them out. Elide is a separate step for a line already cut.
 */
namespace Toolkit;

/// <summary>Cuts a shaped text into lines.</summary>
internal static class LineCutter
{
    private const float Tolerance = 0.01f; // a text must fit into the width that it measured itself

    /// <param name="width">Infinite for lines that only end where the text says so.</param>
    public static void Cut(ShapedText shaped, float width, List<TextLine> lines)
    {
        string text = shaped.Text;
        lines.Clear();
        int start = 0;
        while (true)
        {
            int paragraphEnd = text.AsSpan(start).IndexOfAny('\n', '\r');
            paragraphEnd = paragraphEnd < 0 ? text.Length : start + paragraphEnd;
            CutParagraph(shaped, start, paragraphEnd, width, lines);
            if (paragraphEnd == text.Length) return;

            start = paragraphEnd + (text.AsSpan(paragraphEnd).StartsWith("\r\n") ? 2 : 1);
            // CutParagraph adds at least one line, so lines[^1] exists. A text that ends with a
            // break gets an empty last line.
            lines[^1] = lines[^1] with { End = start };
        }
    }

    /// <summary>Shortens a line until it fits with three dots behind it.</summary>
    /// <param name="always">Also a line that fits, because text below it is left out.</param>
    public static TextLine Elide(ShapedText shaped, TextLine line, float width, bool always)
    {
        if (!always && line.Width <= width + Tolerance) return line;
        float dots = 3 * shaped.DotWidth;
        // A line that starts at 100, with width 50 and dots 9 wide, may show letters up to 141. If
        // none fit, only the dots remain.
        float limit = shaped.CaretX[line.Start] + width - dots;
        int end = line.Start;
        while (end < line.VisibleEnd)
        {
            int next = ShapedText.NextCaret(shaped.Text, end);
            if (shaped.CaretX[next] > limit) break;
            end = next;
        }
        end = EndWithoutSpaces(shaped.Text, line.Start, end);
        return line with
        {
            VisibleEnd = end,
            Width = shaped.CaretX[end] - shaped.CaretX[line.Start] + dots,
            HasEllipsis = true,
        };
    }

    private static void CutParagraph(ShapedText shaped, int start, int end, float width, List<TextLine> lines)
    {
        float[] x = shaped.CaretX;
        // An infinite width never enters the loop. This test has no tolerance but FindCut has, so
        // a rest that is too wide by a hair comes back as end.
        while (x[end] - x[start] > width)
        {
            int cut = FindCut(shaped, start, end, width);
            if (cut >= end) break;
            lines.Add(MakeLine(shaped, start, cut));
            start = cut;
        }
        lines.Add(MakeLine(shaped, start, end));
    }

    /// <summary>Cuts between words, else, for a word longer than the line, between letters.</summary>
    private static int FindCut(ShapedText shaped, int start, int end, float width)
    {
        string text = shaped.Text;
        float limit = shaped.CaretX[start] + width + Tolerance;
        int wordCut = -1, letterCut = -1;
        for (int i = ShapedText.NextCaret(text, start); i < end; i = ShapedText.NextCaret(text, i))
        {
            bool fits = shaped.CaretX[EndWithoutSpaces(text, start, i)] <= limit;
            // The first letter is taken even when it is too wide. Each cut thus lies behind start,
            // and the loop in CutParagraph comes to its end.
            if (fits || letterCut < 0) letterCut = i;
            if (!fits) return wordCut > 0 ? wordCut : letterCut;
            if (LineBreaks.IsAllowedBefore(text, i)) wordCut = i;
        }
        // The loop stops before end, so the rest as a whole is measured only here.
        bool allFits = shaped.CaretX[EndWithoutSpaces(text, start, end)] <= limit;
        if (allFits) return end;
        if (wordCut > 0) return wordCut;
        return letterCut > 0 ? letterCut : end;
    }

    private static TextLine MakeLine(ShapedText shaped, int start, int end)
    {
        int visibleEnd = EndWithoutSpaces(shaped.Text, start, end);
        return new TextLine(start, end, visibleEnd, 0, shaped.CaretX[visibleEnd] - shaped.CaretX[start]);
    }

    private static int EndWithoutSpaces(string text, int start, int end)
    {
        while (end > start && text[end - 1] == ' ') end--;
        return end;
    }
}
