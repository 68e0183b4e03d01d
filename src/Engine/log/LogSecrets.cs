using System.Text.RegularExpressions;

namespace Engine;

public static partial class LogSecrets
{
    /// <summary>The text without the user, password and query of its web addresses, where services put tokens and signatures.</summary>
    public static string Hide(string text) => text.Contains('/')
        ? Address().Replace(text, found => found.Result(found.Groups["query"].Success ? "${scheme}${place}?…" : "${scheme}${place}"))
        : text;

    // JSON may write a slash as "\/", and an address that was taken for a path has only one.
    [GeneratedRegex("""(?<scheme>https?:(\\*/){1,2}|(\\*/){2})([^\s/?"]*@)?(?<place>[^\s?"]*)(?<query>\?[^\s"]*)?""",
        RegexOptions.IgnoreCase | RegexOptions.NonBacktracking)]
    private static partial Regex Address();
}
