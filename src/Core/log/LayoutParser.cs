/*
 * Cuts a format into renderers in one pass from left to right. Parse alternates between plain text
 * and ReadRenderer, which creates a renderer by name and sets its parameters through
 * PropertyHelper. The reading methods share and advance _at, so an instance serves for one pass.
 */
using System.Globalization;
using System.Text;

namespace Tessary.Core;

/// <summary>Reads formats: plain text and <c>${name:parameter=value}</c>. A value goes up to the brace; "\" escapes.</summary>
public sealed class LayoutParser(string format, ConfigurationElementFactory factory)
{
    private int _at;

    /// <param name="config">Knows the renderers; without one, the built-in ones count.</param>
    public static List<LayoutRenderer> ParseFormatString(string format, Configuration? config = null) =>
        new LayoutParser(format.Trim(), config?.Factory ?? ConfigurationElementFactory.BuiltIn).Parse();

    private List<LayoutRenderer> Parse()
    {
        var result = new List<LayoutRenderer>();
        while (_at < format.Length)
        {
            // In "a${level}b" the mark is at 1: "a" becomes a literal, reading goes on at 3 and,
            // after the brace, at 9. Plain text is taken as it stands; escapes count only inside
            // the braces.
            int start = format.IndexOf("${", _at, StringComparison.Ordinal);
            if (start < 0) start = format.Length;
            if (start > _at) result.Add(new LiteralLayoutRenderer { Text = format[_at..start] });
            _at = start + 2;
            if (start < format.Length) result.Add(ReadRenderer());
        }

        return result;
    }

    private LayoutRenderer ReadRenderer()
    {
        LayoutRenderer renderer = factory.LayoutRenderers.CreateInstance(ReadUntil("}:"));
        // Steps over the sign that ended the last piece: a brace closes the part, a colon leads to
        // a parameter. One without "=" is ignored.
        while (_at < format.Length && format[_at++] != '}')
        {
            string parameter = ReadUntil("}:=").Trim();
            if (_at >= format.Length || format[_at] != '=') continue;
            _at++;
            string value = ReadUntil("}");
            // An unknown parameter is skipped, but a value that doesn't convert throws.
            if (PropertyHelper.TryGetPropertyInfo(renderer, parameter, out _))
                PropertyHelper.SetPropertyFromString(renderer, parameter, value);
        }

        return renderer;
    }

    /// <summary>
    /// Stops at the ending sign without passing it. An escaped one doesn't end the text.
    /// </summary>
    private string ReadUntil(string ends)
    {
        var text = new StringBuilder();
        while (_at < format.Length && !ends.Contains(format[_at]))
        {
            char sign = format[_at++];
            text.Append(sign == '\\' && _at < format.Length ? ReadEscape() : sign);
        }

        return text.ToString();
    }

    private char ReadEscape()
    {
        char sign = format[_at++];
        return sign switch
        {
            '0' => '\0',
            'a' => '\a',
            'b' => '\b',
            'f' => '\f',
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'v' => '\v',
            'u' or 'x' => ReadCode(4),
            'U' => ReadCode(8),
            _ => sign,
        };
    }

    /// <summary>
    /// Takes the hex digits that follow, up to the limit: "\x41G" gives "A". With none the code is
    /// 0.
    /// </summary>
    private char ReadCode(int maxDigits)
    {
        int start = _at;
        while (_at < format.Length && _at - start < maxDigits && char.IsAsciiHexDigit(format[_at])) _at++;
        uint.TryParse(format.AsSpan(start, _at - start), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint code);
        return (char)code;
    }
}
