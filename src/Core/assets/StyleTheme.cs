using System.Text.RegularExpressions;
using Engine;

namespace Tessary.Core;

/// <summary>The colours and sizes that all style sheets share. They stand once in Theme.css; sheets write "var(--blue)".</summary>
public static partial class StyleTheme
{
    private static readonly Lazy<Dictionary<string, string>> Values = new(Read);

    /// <summary>Puts the shared values into a sheet. Lines stay where they are.</summary>
    public static string Apply(string css, string fileName) => Use().Replace(css, match =>
    {
        string name = match.Groups[1].Value;
        if (Values.Value.TryGetValue(name, out string? value)) return value;
        EngineLog.Warning($"{fileName}: the theme has no {name}");
        return match.Value;
    });

    private static Dictionary<string, string> Read()
    {
        string css = Resources.Default.LoadText("Styles/Theme", ResourceKind.StyleSheet) ?? "";
        return Definition().Matches(css).ToDictionary(match => match.Groups[1].Value, match => match.Groups[2].Value.Trim());
    }

    [GeneratedRegex(@"var\((--[\w-]+)\)")]
    private static partial Regex Use();

    [GeneratedRegex(@"^\s*(--[\w-]+):([^;]+);", RegexOptions.Multiline)]
    private static partial Regex Definition();
}
