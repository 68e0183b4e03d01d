namespace Tessary.SvgEngine;

/// <summary>A drawing that cannot be read: says what is wrong with it.</summary>
public sealed class SVGParseException : Exception
{
    public SVGParseException(string message) : base(message) { }

    public SVGParseException(string message, Exception cause) : base(message, cause) { }
}
