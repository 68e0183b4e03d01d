/*
 * Reads numbers, lengths, flags, words and quoted strings from a text, one after another, by
 * moving a shared position forward. Small readers test the character at the cursor and step over
 * it only on a match, and the larger ones are built from them. Numbers are left to separate
 * parsers that report where they stopped. Callers deal with separators themselves, except in the
 * readers that skip a comma and white space first.
 */
using Length = Tessary.SvgEngine.SVGBase.Length;
using Unit = Tessary.SvgEngine.SVGBase.Unit;

namespace Tessary.SvgEngine;

/// <summary>
/// A cursor over one attribute value or style sheet. Readers that find nothing give null or NaN
/// and leave the cursor where it was.
/// </summary>
public class TextScanner(string text)
{
    /// <summary>
    /// Trimmed so that empty() is true right after the last value, even if white space followed it
    /// in the source.
    /// </summary>
    protected readonly string input = text.Trim();
    /// <summary>
    /// Must stay between 0 and inputLength: empty() tests for equality, and a larger value would
    /// never count as the end.
    /// </summary>
    protected int position;
    protected int inputLength => input.Length;
    private readonly NumberParser numberParser = new();

    public bool empty() => position == inputLength;

    /// <summary>
    /// Takes an int so that the -1 of nextChar can be passed in; it is not white space.
    /// </summary>
    public static bool isWhitespace(int c) => c is ' ' or '\t' or '\n' or '\r';

    public static bool isEOL(int c) => c is '\n' or '\r';

    public void skipWhitespace()
    {
        while (position < inputLength && isWhitespace(input[position])) position++;
    }

    /// <summary>Skips white space with at most one comma in it; true when there was a comma.</summary>
    public bool skipCommaWhitespace()
    {
        skipWhitespace();
        // A false result still leaves the cursor behind the white space. Of two commas only the
        // first is taken.
        if (!consume(',')) return false;
        skipWhitespace();
        return true;
    }

    public int nextChar() => position < inputLength ? input[position++] : -1;

    /// <summary>Steps over one character and shows the one after it.</summary>
    public int advanceChar()
    {
        // In "ab" the first call gives b, and the next ones give -1 with the cursor at the end.
        if (position < inputLength) position++;
        return position < inputLength ? input[position] : -1;
    }

    public bool consume(char c)
    {
        if (position == inputLength || input[position] != c) return false;
        position++;
        return true;
    }

    public bool consume(string s)
    {
        // Case matters. Near the end of the input the shorter remainder compares as different, so
        // no length test is needed.
        if (string.CompareOrdinal(input, position, s, 0, s.Length) != 0) return false;
        position += s.Length;
        return true;
    }

    public bool hasLetter() => position < inputLength && char.IsAsciiLetter(input[position]);

    /// <summary>What comes up to the next white space, for messages.</summary>
    public string ahead()
    {
        int end = position;
        while (end < inputLength && !isWhitespace(input[end])) end++;
        return input[position..end];
    }

    public string? restOfText()
    {
        if (empty()) return null;
        string rest = input[position..];
        position = inputLength;
        return rest;
    }

    public float nextFloat()
    {
        float value = numberParser.parseNumber(input, position, inputLength);
        // The end position is state of numberParser from its latest call, so it has to be fetched
        // before another number is parsed.
        if (!float.IsNaN(value)) position = numberParser.getEndPos();
        return value;
    }

    public float possibleNextFloat()
    {
        // When no number follows, the result is NaN but the separator stays consumed.
        skipCommaWhitespace();
        return nextFloat();
    }

    // The "checked" readers go on only when the value before them was there, so a chain needs one test at its end.
    public float checkedNextFloat(float lastRead) => float.IsNaN(lastRead) ? float.NaN : possibleNextFloat();

    public float checkedNextFloat(bool? lastRead) => lastRead == null ? float.NaN : possibleNextFloat();

    public bool? checkedNextFlag(float lastRead)
    {
        if (float.IsNaN(lastRead)) return null;
        skipCommaWhitespace();
        return nextFlag();
    }

    /// <summary>
    /// The 0 is only a value that is not NaN, to pass the test of the other overload.
    /// </summary>
    public bool? checkedNextFlag(bool? lastRead) => lastRead == null ? null : checkedNextFlag(0f);

    public int? nextInteger(bool withSign)
    {
        if (IntegerParser.parseInt(input, position, inputLength, withSign) is not { } parsed) return null;
        position = parsed.getEndPos();
        return parsed.Value;
    }

    public Length? nextLength()
    {
        float value = nextFloat();
        // The unit must touch the number: "10 mm" gives 10 px and leaves " mm" unread.
        return float.IsNaN(value) ? null : new Length(value, nextUnit() ?? Unit.px);
    }

    public Unit? nextUnit()
    {
        if (consume('%')) return Unit.percent;
        // All units but the percent sign have two letters, so with fewer characters left there is
        // none.
        if (position + 2 > inputLength) return null;
        Unit? unit = FromString(input.Substring(position, 2).ToLowerInvariant());
        if (unit != null) position += 2;
        return unit;
    }

    public bool? nextFlag()
    {
        // Takes one character only, so flags may be written without separators: in "0110" two
        // flags read 0 and 1, and a number after them reads 10.
        if (consume('0')) return false;
        return consume('1') ? true : null;
    }

    public string? nextToken() => nextToken(' ', false);

    public string? nextToken(char terminator) => nextToken(terminator, false);

    public string? nextTokenWithWhitespace(char terminator) => nextToken(terminator, true);

    public string? nextWord()
    {
        // Only ASCII letters count, so a digit or hyphen ends the word.
        int start = position;
        while (hasLetter()) position++;
        return position == start ? null : input[start..position];
    }

    /// <summary>The name before an opening parenthesis, which is consumed too.</summary>
    public string? nextFunction()
    {
        int start = position;
        while (hasLetter()) position++;
        int end = position;
        skipWhitespace();
        if (consume('(')) return input[start..end];
        // Also takes back the white space skipped while looking for the parenthesis. Where the
        // cursor stands right on a parenthesis, the name is empty and not null.
        position = start;
        return null;
    }

    public string? nextQuotedString()
    {
        if (position == inputLength || input[position] is not ('"' or '\'')) return null;
        // The closing quote must be of the same kind as the opening one, so the other kind may
        // stand inside. There are no escapes, and an unclosed string gives null.
        int end = input.IndexOf(input[position], position + 1);
        if (end < 0) return null;
        string text = input[(position + 1)..end];
        position = end + 1;
        return text;
    }

    /// <summary>
    /// Expects lower case; nextUnit converts before it asks.
    /// </summary>
    public static Unit? FromString(string name) => name switch
    {
        "px" => Unit.px,
        "em" => Unit.em,
        "ex" => Unit.ex,
        "in" => Unit.In,
        "cm" => Unit.cm,
        "mm" => Unit.mm,
        "pt" => Unit.pt,
        "pc" => Unit.pc,
        _ => null,
    };

    private string? nextToken(char terminator, bool allowWhitespace)
    {
        int start = position;
        // The terminator is not consumed. Up to a semicolon, "a b;c" gives "a" without white space
        // allowed and "a b" with it. A cursor already on the terminator gives null.
        while (position < inputLength && input[position] != terminator && (allowWhitespace || !isWhitespace(input[position])))
            position++;
        return position == start ? null : input[start..position];
    }
}
