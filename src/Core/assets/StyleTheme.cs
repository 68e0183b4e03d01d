using System.Text.RegularExpressions;
using Engine;

namespace Tessary.Core;

/// <summary>The colours and sizes that all style sheets share. They stand once in Theme.css; sheets write "var(--blue)".</summary>
public static partial class StyleTheme
{
    private static readonly Lazy<Dictionary<string, string>> Values = new(Read);

    /// <summary>Puts the shared values into a sheet, and the sheets that it builds on (<c>@import "Name";</c>). Lines stay put.</summary>
    public static string Apply(string css, string fileName) => Use().Replace(WithImports(css, fileName), match =>
    {
        string name = match.Groups[1].Value;
        if (Values.Value.TryGetValue(name, out string? value)) return value;
        EngineLog.Warning($"{fileName}: the theme has no {name}");
        return match.Value;
    });

    private static string WithImports(string css, string fileName) => Import().Replace(css, match =>
    {
        string? imported = Resources.Default.LoadText("Styles/" + match.Groups[1].Value, ResourceKind.StyleSheet);
        if (imported is null) EngineLog.Warning($"{fileName}: there is no sheet {match.Groups[1].Value}");
        return imported?.ReplaceLineEndings(" ") ?? "";
    });

    private static Dictionary<string, string> Read()
    {
        string css = Resources.Default.LoadText("Styles/Theme", ResourceKind.StyleSheet) ?? "";
        return Definition().Matches(css).ToDictionary(match => match.Groups[1].Value, match => match.Groups[2].Value.Trim());
    }

    [GeneratedRegex("""@import "(\w+)";""")]
    private static partial Regex Import();

    [GeneratedRegex(@"var\((--[\w-]+)\)")]
    private static partial Regex Use();

    [GeneratedRegex(@"^\s*(--[\w-]+):([^;]+);", RegexOptions.Multiline)]
    private static partial Regex Definition();
}
