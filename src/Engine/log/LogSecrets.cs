using System.Text.RegularExpressions;

namespace Engine;

public static partial class LogSecrets
{
    /// <summary>The text without the user, password and query of its web addresses, where services put tokens and signatures.</summary>
    public static string Hide(string text) => MayHoldAddress(text)
        ? Address().Replace(text, found => found.Result(found.Groups["query"].Success ? "${scheme}${place}?…" : "${scheme}${place}"))
        : text;

    /// <summary>True for every text in which the pattern finds something. Its first use takes longer than drawing a frame.</summary>
    private static bool MayHoldAddress(string text) => text.Contains("//") || text.Contains(":/") || text.Contains("\\/");

    // JSON may write a slash as "\/", and an address that was taken for a path has only one. "(?>" and "(?<!" keep long rows
    // of backslashes quick.
    [GeneratedRegex("""(?<scheme>https?:((?>\\*)/){1,2}|(?<!\\)((?>\\*)/){2})([^\s/?"]*@)?(?<place>[^\s?"]*)(?<query>\?[^\s"]*)?""",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Address();
}
