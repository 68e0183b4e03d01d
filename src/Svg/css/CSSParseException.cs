namespace Tessary.SvgEngine;

/// <summary>A rule of a style sheet that cannot be read.</summary>
public sealed class CSSParseException : Exception
{
    public CSSParseException(string message) : base(message) { }

    public CSSParseException(string message, Exception cause) : base(message, cause) { }
}
