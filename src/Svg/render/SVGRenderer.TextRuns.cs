/*
 * Cuts a string into runs that one typeface can draw, then measures or draws them. EnumerateEmoji
 * walks the string lazily, asks Classify for the kind of the letter at hand and SvgFonts for a
 * substitute typeface, and closes a run when either of the two changes. measureText and DrawText
 * both go through it and through MakeFont, and take emoji widths from the shaper and other widths
 * from the font, so a measured width equals the distance the pen moves when drawing.
 */
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Tessary.SvgEngine;

// Texts are cut into runs of one typeface each.
public sealed partial class SVGRenderer
{
    private enum ECharType { Normal, Hans, Emoji }

    /// <param name="Fallback">For letters that the usual typeface lacks.</param>
    private readonly record struct TextRun(string Text, ECharType Type, SKTypeface? Fallback);

    public SKTypeface DefaultFont => SvgFonts.Default;
    public SKTypeface HansFont => SvgFonts.Hans;
    public SKTypeface EmojiFont => SvgFonts.Emoji;

    /// <summary>
    /// The runs come in text order and together make up the source again, so widths can be added
    /// up. An empty source gives no run. With a picture the emoji font has, "ab", picture, "c"
    /// gives three runs.
    /// </summary>
    private static IEnumerable<TextRun> EnumerateEmoji(string source)
    {
        int start = 0;
        ECharType type = ECharType.Normal;
        SKTypeface? fallback = null;
        for (int i = 0; i < source.Length;)
        {
            ECharType next = Classify(source, i, type, out int length);
            // MakeFont prefers a fallback to the run's type, so an emoji must carry none or it
            // would lose the emoji typeface.
            SKTypeface? face = next == ECharType.Emoji ? null : SvgFonts.FallbackFor(source.AsSpan(i));
            if (next != type || face != fallback)
            {
                // A change at the very first letter has nothing collected before it; the test
                // keeps out an empty run.
                if (i > start) yield return new(source[start..i], type, fallback);
                start = i;
                (type, fallback) = (next, face);
            }
            // The step covers a whole surrogate pair or keycap, so a run never starts in the
            // middle of one.
            i += length;
        }
        if (start < source.Length) yield return new(source[start..], type, fallback);
    }

    /// <summary>
    /// Reports the kind of the letter at index and, in length, how many chars it takes. Joiners,
    /// selectors and tags return the current kind, because they must stay in the run of the letter
    /// before them to be shaped with it.
    /// </summary>
    private static ECharType Classify(string text, int index, ECharType current, out int length)
    {
        const char zeroWidthJoiner = '\u200D', emojiSelector = '\uFE0F', keycap = '\u20E3';
        char c = text[index];
        char following = CharAt(text, index + 1);
        length = 1;
        // A lone surrogate fails this test and goes on as a single char, which ends up as Normal.
        if (char.IsSurrogatePair(c, following))
        {
            length = 2;
            int codePoint = char.ConvertToUtf32(c, following);
            if (codePoint is >= 0xE0020 and <= 0xE007F) return current; // they tell whose flag it is
            // A pair outside the range or missing from the emoji font becomes Normal, and
            // FallbackFor may then find it a typeface.
            return codePoint is >= 0x1D000 and <= 0x1FFFF && SvgFonts.HasEmoji(codePoint) ? ECharType.Emoji : ECharType.Normal;
        }
        if (c is zeroWidthJoiner or emojiSelector) return current;
        // Must come before the switch, which would take the digit alone as Normal. '1' U+20E3 has
        // length 2, '1' U+FE0F U+20E3 has length 3.
        bool isKeycap = following == keycap || following == emojiSelector && CharAt(text, index + 2) == keycap;
        if (isKeycap && SvgFonts.HasEmoji(c))
        {
            length = following == keycap ? 2 : 3;
            return ECharType.Emoji;
        }
        // The order of the arms counts. The first takes two signs out of the emoji range below it.
        // A sign the emoji font lacks falls through: U+2605 then becomes Hans, U+2460 becomes
        // Normal.
        return c switch
        {
            '\u2501' or '\u263B' => ECharType.Hans,
            (>= '\u2300' and <= '\u27FF') or (>= '\u2B05' and <= '\u2B07') or '\u2934' or '\u2935'
                or (>= '\u3297' and <= '\u3299') or '\u00A9' or '\u00AE' or '\u2B1B' or '\u2B1C' or '\u2B50' or '\u2B55'
                or '\u3030' or '\u303D' when SvgFonts.HasEmoji(c) => ECharType.Emoji,
            (>= '\u2500' and <= '\u9FA5') or (>= '\uFE10' and <= '\uFFEF') => ECharType.Hans,
            _ => ECharType.Normal,
        };
    }

    /// <summary>
    /// The zero char past the end matches no surrogate, selector or keycap, so Classify can look
    /// two places ahead without checking the length.
    /// </summary>
    private static char CharAt(string text, int index) => index < text.Length ? text[index] : '\0';

    /// <summary>
    /// The caller disposes the font, but not the typeface, which is shared.
    /// </summary>
    private SKFont MakeFont(TextRun run, float size)
    {
        SKTypeface face = run.Fallback ?? run.Type switch
        {
            ECharType.Emoji => EmojiFont,
            ECharType.Hans => HansFont,
            _ => DefaultFont,
        };
        // Without hinting and with linear metrics, widths grow in proportion to the size instead
        // of snapping to pixels.
        return new SKFont(face, size) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
    }

    /// <summary>How far the pen moves over a text.</summary>
    private float measureText(string text, float size)
    {
        // Touches no canvas, so it also works in a renderer made only for measuring.
        float width = 0;
        foreach (TextRun run in EnumerateEmoji(text))
        {
            using SKFont font = MakeFont(run, size);
            width += run.Type == ECharType.Emoji ? SvgFonts.ShapeEmoji(run.Text, font).Width : font.MeasureText(run.Text);
        }
        return width;
    }

    /// <summary>Draws a text with one or two paints and tells how far the pen moved.</summary>
    private float DrawText(string text, float x, float y, float size, SKPaint? fill, SKPaint? stroke)
    {
        float start = x;
        foreach (TextRun run in EnumerateEmoji(text))
        {
            using SKFont font = MakeFont(run, size);
            using SKTextBlob? blob = MakeBlob(run, font, out float width);
            // The fill goes first so that the outline of the same run lies over it.
            if (blob != null && fill != null) canvas.DrawText(blob, x, y, fill);
            if (blob != null && stroke != null) canvas.DrawText(blob, x, y, stroke);
            x += width;
        }
        return x - start;
    }

    /// <summary>
    /// The width is set even when there is no blob to draw, since DrawText adds it regardless. The
    /// caller disposes the blob.
    /// </summary>
    private static SKTextBlob? MakeBlob(TextRun run, SKFont font, out float width)
    {
        if (run.Type != ECharType.Emoji)
        {
            width = font.MeasureText(run.Text);
            return SKTextBlob.Create(run.Text, font);
        }
        SKShaper.Result shaped = SvgFonts.ShapeEmoji(run.Text, font);
        width = shaped.Width;
        if (shaped.Codepoints.Length == 0) return null;
        using var builder = new SKTextBlobBuilder();
        // After shaping, Codepoints holds glyph numbers of the font, not Unicode values, and a
        // blob takes them as 16 bits. The points are relative to the place where the blob is
        // drawn.
        builder.AddPositionedRun(Array.ConvertAll(shaped.Codepoints, glyph => (ushort)glyph), font, shaped.Points);
        return builder.Build();
    }
}
