namespace Tessary.SvgEngine;

/// <summary>Ends the reading of a style sheet; the rules before it stay.</summary>
public sealed class CSSParseException : Exception
{
    public CSSParseException(string message) : base(message) { }

    public CSSParseException(string message, Exception cause) : base(message, cause) { }
}
