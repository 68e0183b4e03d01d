/*
 * Holds named SVG texts that strain the reader and renderer, each behind a function, so that
 * listing the names builds none of them. The texts are put together by small helpers: Svg adds the
 * root element, Times repeats a piece, Tenfold builds a chain of definitions and Nested wraps
 * content in many levels. The load comes from references that multiply or lead back to their
 * start, from depth, from extreme numbers and from large counts. HugePng supplies the one binary
 * input.
 */
using System.Text;

namespace Tessary.Tests.Svg;

/// <summary>Drawings made to run for ever, to exhaust memory or to crash the reader.</summary>
internal static class HostileDrawings
{
    /// <summary>
    /// Several entries change the size by replacing the text 480 or 360 in here. Replace returns
    /// the text as it was when it finds nothing, so after a change to these numbers those entries
    /// would quietly test an ordinary size.
    /// </summary>
    private const string Head =
        "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" width=\"480\" height=\"360\">";
    /// <summary>
    /// Covers the whole canvas and is slightly transparent, so what lies below it still shows and
    /// has to be painted.
    /// </summary>
    private const string FullRect = "<rect width=\"480\" height=\"360\" fill=\"#123456\" fill-opacity=\".9\"/>";

    /// <summary>
    /// The keys are the case names of the test. A key used twice would silently replace the earlier
    /// entry, and its drawing would no longer be tested. Some numbers: entity a has 10 characters,
    /// a0 has 100 and a8 would have 10 billion; 5000 stops for 5000 shapes make 25 million; 3e38
    /// lies just below the largest float, about 3.4e38, so doubling it overflows. In the chain of
    /// masks the first refers to m-1, which does not exist, and there the chain ends.
    /// </summary>
    public static readonly Dictionary<string, Func<string>> All = new()
    {
        ["use of itself"] = () => Svg("<g id=\"a\"><rect width=\"9\" height=\"9\"/><use href=\"#a\"/></g>"),
        ["uses in a circle"] = () => Svg("<g id=\"a\"><use href=\"#b\"/></g><g id=\"b\"><use href=\"#a\"/><use href=\"#a\"/></g>"),
        ["symbol in itself"] = () => Svg("""
            <symbol id="s" viewBox="0 0 9 9"><use href="#s" width="4"/><rect width="9" height="9"/></symbol>
            <use href="#s"/>
            """),
        ["a billion uses"] = () => Svg(Tenfold(i => $"<g id=\"u{i}\">{Times(10, _ => $"<use href=\"#u{i - 1}\" x=\"1\"/>")}</g>",
            $"<g id=\"u0\">{FullRect}</g>") + "<use href=\"#u9\"/>"),
        ["a billion layers"] = () => Svg(Tenfold(i => $"<g id=\"u{i}\" opacity=\".9\">{Times(10, _ => $"<use href=\"#u{i - 1}\"/>")}</g>",
            $"<g id=\"u0\">{FullRect}</g>") + "<use href=\"#u9\"/>"),
        ["pattern of itself"] = () => Svg("""
            <pattern id="p" width=".1" height=".1"><rect width="99" height="99" fill="url(#p)"/></pattern>
            <rect width="480" height="360" fill="url(#p)"/>
            """),
        ["patterns in patterns"] = () =>
            Svg(Tenfold(i =>
            $"<pattern id=\"p{i}\" width=\".1\" height=\".1\"><rect width=\"480\" height=\"360\" fill=\"url(#p{i - 1})\"/></pattern>",
            "<pattern id=\"p0\" width=\".1\" height=\".1\"><circle r=\"9\"/></pattern>")
            + "<rect width=\"480\" height=\"360\" fill=\"url(#p9)\"/>"),
        ["tiny tiles"] = () => Svg("""
            <pattern id="p" patternUnits="userSpaceOnUse" width="1e-6" height="1e-6"><path d="M0 0h1v1z"/></pattern>
            <rect width="480" height="360" fill="url(#p)"/>
            """),
        ["endless tiles, thin as a hair"] = () => Svg("""
            <pattern id="p" patternUnits="userSpaceOnUse" width="1e-4" height="1e8">
              <path d="M50 25L25 0 50-25 75 0z" stroke="red" stroke-width="1e30"/><path d="M0 75l-25-25L0 25l25 25z"/>
            </pattern>
            <rect width="480" height="360" fill="url(#p)"/>
            """),
        ["masks in masks"] = () => Svg(Times(40, i => $"<mask id=\"m{i}\"><g mask=\"url(#m{i - 1})\">{FullRect}</g></mask>")
            + $"<g mask=\"url(#m39)\">{FullRect}</g>"),
        ["mask of itself"] = () => Svg($"<mask id=\"m\"><g mask=\"url(#m)\">{FullRect}</g></mask><g mask=\"url(#m)\">{FullRect}</g>"),
        ["clip of itself"] = () => Svg("""
            <clipPath id="c" clip-path="url(#c)"><circle r="50" clip-path="url(#c)"/></clipPath>
            <rect width="99" height="99" clip-path="url(#c)"/>
            """),
        ["clip of many circles"] = () => Svg($"""
            <clipPath id="c">{Times(5000, i => $"<circle r=\"50\" cx=\"{i % 97}\" cy=\"{i % 89}\"/>")}</clipPath>
            <rect width="99" height="99" clip-path="url(#c)"/>
            """),
        ["marker of itself"] = () => Svg("""
            <marker id="m"><path d="M0 0L9 9" stroke="red" marker-start="url(#m)"/></marker>
            <path d="M0 0L9 9" stroke="red" marker-start="url(#m)"/>
            """),
        ["markers on markers"] = () =>
            Svg(Tenfold(i =>
            $"<marker id=\"m{i}\"><path d=\"M0 0{Times(20, _ => "h9v9")}\" stroke=\"red\" marker-mid=\"url(#m{i - 1})\"/></marker>",
            "<marker id=\"m0\"/>") + "<path d=\"M0 0h9v9h9\" stroke=\"red\" marker-mid=\"url(#m9)\"/>"),
        ["gradients in a circle"] = () => Svg("""
            <linearGradient id="a" href="#b"/><linearGradient id="b" href="#c"/><linearGradient id="c" href="#b"/>
            <rect width="99" height="99" fill="url(#a)"/>
            """),
        ["many stops for many shapes"] = () => Svg($"""
            <linearGradient id="g">{Times(5000, _ => "<stop offset=\".5\"/>")}</linearGradient>
            {Times(5000, _ => "<rect width=\"9\" height=\"9\" fill=\"url(#g)\"/>")}
            """),
        ["5000 levels of groups"] = () => Svg(Nested("g opacity=\".99\"", 5000, FullRect)),
        ["5000 levels of drawings"] = () => Svg(Nested("svg viewBox=\"0 0 9 9\"", 5000, FullRect)),
        ["5000 levels of text"] = () => Svg($"""
            <text y="99">{Nested("tspan", 5000, "deep")}</text>
            <clipPath id="c"><text y="9">{Nested("tspan", 5000, "deep")}</text></clipPath>
            <rect width="9" height="9" clip-path="url(#c)"/>
            """),
        ["deep groups with a clip each"] = () =>
            Svg("<clipPath id=\"c\" clipPathUnits=\"objectBoundingBox\"><rect width=\"1\" height=\"1\"/></clipPath>"
            + Nested("g clip-path=\"url(#c)\"", 300, FullRect)),
        ["tref in a circle"] = () => Svg("<text id=\"t\" y=\"9\">a<tref href=\"#t\"/><tspan id=\"u\"><tref href=\"#u\"/></tspan></text>"),
        ["tiny dashes"] = () => Svg(Times(50, _ => "<path d=\"M0 0H480V360H0z\" stroke=\"red\" stroke-dasharray=\"1e-4\"/>")),
        ["huge size"] = () => Head.Replace("480", "3e38").Replace("360", "3e38")
            + "<rect width=\"100%\" height=\"100%\" rx=\"1e30\" stroke=\"red\" stroke-width=\"1e30\"/></svg>",
        ["huge size with a pattern"] = () => Head.Replace("480", "3e38").Replace("360", "3e38") + """
            <pattern id="p" width=".1" height=".1"><rect width="1e37" height="1e37"/></pattern>
            <rect width="100%" height="100%" fill="url(#p)"/></svg>
            """,
        ["no height, with a pattern"] = () => Head.Replace("360", "1e-30") + """
            <pattern id="p" width=".1" height=".1"><rect width="9" height="9"/></pattern>
            <rect width="99" height="99" fill="url(#p)"/></svg>
            """,
        ["hardly any height, with a pattern"] = () => Head.Replace("360", "1e-8") + """
            <pattern id="p" width="9" height="9" patternUnits="userSpaceOnUse"><rect width="5" height="5"/></pattern>
            <rect width="99" height="99" fill="url(#p)"/></svg>
            """,
        ["huge numbers"] = () => Svg("""
            <g transform="scale(1e30)"><g transform="scale(1e30)">
              <path d="M1e38 1e38L-1e38 0A1e38 1e-38 9 1 1 1e38 5z" stroke="red" stroke-dasharray="5"/><text font-size="1e30">a</text>
            </g></g>
            <circle r="1e38" stroke="blue"/>
            """),
        ["clip far away"] = () => Head.Replace("width=\"480\"", "viewBox=\"3.4e38 0 480 360\"") + $"""
            <clipPath id="c"><path d="M0 0h400v300H0z"/></clipPath>
            <g clip-path="url(#c)">
              <path stroke="red" stroke-linejoin="round"
                d="M79 295{Times(400, i => $"l{i % 7 * 3 - 9} {i % 5 * 4 - 8}q4 4 -{i % 9} {i % 11}")}z"/>
            </g></svg>
            """,
        ["very wide line under a clip"] = () => Svg("""
            <clipPath id="c"><path d="M0 0h400v300H0z"/></clipPath>
            <g clip-path="url(#c)">
              <path fill="#fff" stroke="#000" stroke-linecap="round" stroke-linejoin="round" stroke-width="5e4"
                d="M102.8 290.9h37c3 3.3 9.5 4.7 15.8 0 11.6-6.4 34 0 34 0l4.4-4.7-10.7-35.2-3.9-4.2
                   s-8.3-5-24-3.3-21.2-.5-21.2-.5-13.7 1.6-17.6 3.6l-4.1 4.4z"/>
            </g>
            """),
        ["masked hair in a flat drawing"] = () => Head.Replace("360", "2")
            + $"<mask id=\"m\">{FullRect}</mask><rect y=\".3\" width=\"480\" height=\".2\" mask=\"url(#m)\"/></svg>",
        ["long path"] = () => Svg($"<path stroke=\"red\" d=\"M0 0{Times(100_000, i => $"L{i % 480} {i * 7 % 360}")}\"/>"),
        ["long text"] = () => Svg($"<text y=\"99\">{new string('字', 300_000)}</text>"),
        ["cut file"] = () => Svg(FullRect + "<g><text>a").Replace("</svg>", "<pat"),
        ["growing entities"] = () => "<!DOCTYPE svg [<!ENTITY a \"aaaaaaaaaa\">" + Times(9,
            i => $"<!ENTITY a{i} \"{Times(10, _ => i == 0 ? "&a;" : $"&a{i - 1};")}\">") + "]>" + Svg("<text y=\"9\">&a8;</text>"),
        ["file from the disk"] = () => "<!DOCTYPE svg [<!ENTITY f SYSTEM \"file:///etc/passwd\">]>" + Svg("<text y=\"9\">&f;</text>"),
        ["selectors over depth"] = () => Svg(
            $"<style>{Times(50, i => "svg " + Times(30, _ => "group ") + "rect { fill: red }\n")}</style>" + Nested("g", 250, FullRect)),
        ["selectors in selectors"] = () => Svg($"<style>{Times(50_000, _ => ":not(")}</style>" + FullRect),
        ["open comments"] = () => Svg($"<style>{Times(200_000, _ => "/*x")}</style>" + FullRect),
        ["counted children"] = () => Svg("<style>:nth-child(3n+1) { fill: red } rect + rect { fill: blue }</style>"
            + Times(5000, _ => "<rect width=\"9\" height=\"9\"/>")),
        ["image that is huge"] = () =>
            Svg($"<image width=\"9\" height=\"9\" href=\"data:image/png;base64,{Convert.ToBase64String(HugePng())}\"/>"),
    };

    /// <summary>
    /// Two entries put a DOCTYPE in front of the result, since XML allows it only before the root
    /// element. The cut file relies on the closing tag being written exactly like this.
    /// </summary>
    private static string Svg(string content) => Head + content + "</svg>";

    /// <summary>
    /// Level 0 is given as text and make is called with 1 to 9, because Times counts from 0. If
    /// each level uses the one below ten times, level 9 leads to 10⁹ copies of level 0 from about
    /// ninety references. Where a level holds one reference, the repeating does the multiplying: a
    /// tile of .1 by .1 repeats about a hundred times, and a path of twenty h9v9 has 39 inner
    /// corners for its marker.
    /// </summary>
    private static string Tenfold(Func<int, string> make, string first) => first + Times(9, i => make(i + 1));

    private static string Times(int count, Func<int, string> make)
    {
        // Calls make with 0 to count − 1 in order and joins the results; a count of 0 gives an
        // empty text. One builder keeps the time proportional to the length, which matters for the
        // entries with 100,000 pieces and more.
        var text = new StringBuilder();
        for (int i = 0; i < count; i++) text.Append(make(i));
        return text.ToString();
    }

    /// <summary>
    /// The tag may carry attributes, but its name has to come first: the closing tag takes what
    /// stands before the first space, so g opacity=".99" is closed by g. Depth 2 gives two opening
    /// tags, the content and two closing tags.
    /// </summary>
    private static string Nested(string tag, int depth, string content) =>
        Times(depth, _ => $"<{tag}>") + content + Times(depth, _ => $"</{tag.Split(' ')[0]}>");

    // A header that promises 60,000 x 60,000 pixels, and no pixels.
    private static byte[] HugePng()
    {
        // At four bytes a pixel the promised picture would need 14.4 billion bytes, while the file
        // itself has 45. The interest lies in what a decoder does with the size before it finds
        // that the data is missing.
        byte[] header = [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A, 0, 0, 0, 13, 0x49, 0x48, 0x44, 0x52, 0, 0, 0xEA, 0x60, 0, 0, 0xEA,
            0x60, 8, 6, 0, 0, 0];
        // A decoder can refuse a header with a wrong checksum before it looks at the size, so a
        // correct one is worked out here. It starts with all bits set and is inverted at the end;
        // without either step the result would differ.
        uint crc = uint.MaxValue;
        // The checksum of a PNG chunk covers its type and its data. The 12 bytes skipped are the
        // signature of 8 and the chunk's length of 4, which do not count.
        foreach (byte value in header.AsSpan(12))
        {
            crc ^= value;
            // Takes one bit at a time, the lowest first. The shift binds tighter than the
            // exclusive or, and the product is either the constant or 0, so the constant is mixed
            // in just when the bit that drops out was set.
            for (int bit = 0; bit < 8; bit++) crc = crc >> 1 ^ (crc & 1) * 0xEDB88320;
        }
        crc = ~crc;
        // PNG stores numbers with the highest byte first, so the checksum is written from its top
        // byte down.
        return [.. header, (byte)(crc >> 24), (byte)(crc >> 16), (byte)(crc >> 8), (byte)crc, 0, 0, 0, 0, 0x49, 0x44, 0x41,
            0x54, 0, 0, 0, 0];
    }
}
