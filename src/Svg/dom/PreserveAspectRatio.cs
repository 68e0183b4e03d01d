/*
 * Pairs an alignment with a scale rule and reads the pair from the text of a preserveAspectRatio
 * attribute. ParsePreserveAspectRatio takes an optional "defer", then the alignment, then an
 * optional scale, and marks what is absent or unknown as "undefine". As a record it compares by
 * value, so a parsed "xMidYMid meet" equals LETTERBOX.
 */
namespace Tessary.SvgEngine;

/// <summary>How a drawing's view box is fitted into its place.</summary>
public sealed record PreserveAspectRatio(PreserveAspectRatio.Alignment alignment, PreserveAspectRatio.Scale scale)
{
    /// <summary>
    /// The names double as the keywords of the attribute, so their spelling and case must stay as
    /// they are.
    /// </summary>
    public enum Alignment
    {
        none, xMinYMin, xMidYMin, xMaxYMin, xMinYMid, xMidYMid, xMaxYMid, xMinYMax, xMidYMax, xMaxYMax, undefine,
    }

    public enum Scale { meet, slice, undefine }

    public static readonly PreserveAspectRatio UNSCALED = new(Alignment.undefine, Scale.undefine);
    /// <summary>
    /// Without a uniform scale there is nothing to choose between meet and slice, so the scale
    /// stays undefined.
    /// </summary>
    public static readonly PreserveAspectRatio STRETCH = new(Alignment.none, Scale.undefine);
    public static readonly PreserveAspectRatio LETTERBOX = new(Alignment.xMidYMid, Scale.meet);
    public static readonly PreserveAspectRatio START = new(Alignment.xMinYMin, Scale.meet);
    public static readonly PreserveAspectRatio END = new(Alignment.xMaxYMax, Scale.meet);
    public static readonly PreserveAspectRatio TOP = new(Alignment.xMidYMin, Scale.meet);
    public static readonly PreserveAspectRatio BOTTOM = new(Alignment.xMidYMax, Scale.meet);
    public static readonly PreserveAspectRatio FULLSCREEN = new(Alignment.xMidYMid, Scale.slice);
    public static readonly PreserveAspectRatio FULLSCREEN_START = new(Alignment.xMinYMin, Scale.slice);

    /// <summary>
    /// The lookup is case-sensitive: "xmidymid" is not found and becomes undefine.
    /// </summary>
    private static readonly Dictionary<string, Alignment> aspectRatioKeywords =
        Enum.GetValues<Alignment>().Where(a => a != Alignment.undefine).ToDictionary(a => a.ToString());

    public Alignment GetAlignment() => alignment;

    public Scale GetScale() => scale;

    public override string ToString() => $"{alignment} {scale}";

    /// <summary>An unknown alignment is no error; an unknown scale refuses the document.</summary>
    public static PreserveAspectRatio ParsePreserveAspectRatio(string val)
    {
        var scan = new TextScanner(val);
        string? word = scan.nextToken();
        // "defer" is skipped and leaves no trace in the result.
        if (word == "defer")
        {
            scan.skipWhitespace();
            word = scan.nextToken();
        }
        // Reached when no alignment follows, for instance when "defer" stands alone.
        if (word == null) throw Invalid(val);
        Alignment alignment = aspectRatioKeywords.GetValueOrDefault(word, Alignment.undefine);

        scan.skipWhitespace();
        // "xMinYMin" alone gives Scale.undefine, not meet, so a user of the result must handle
        // that case.
        if (scan.empty()) return new(alignment, Scale.undefine);
        return scan.nextToken() switch
        {
            "meet" => new(alignment, Scale.meet),
            "slice" => new(alignment, Scale.slice),
            _ => throw Invalid(val),
        };
    }

    private static SVGParseException Invalid(string val) => new("Invalid preserveAspectRatio definition: " + val);
}
