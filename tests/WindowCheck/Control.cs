using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace WindowCheck;

/// <summary>An element of the program's screen at one moment, in pixels of the window.</summary>
/// <param name="IsReachable">Nothing lies over its centre.</param>
internal sealed record Control(string Type, string Name, string Text, Vector2 Place, Vector2 Size, bool IsReachable, Control[] Children)
{
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true, MaxDepth = 4096, NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    [JsonIgnore]
    public Vector2 Centre => Place + Size / 2;

    /// <summary>All texts inside, joined by spaces.</summary>
    [JsonIgnore]
    public string Words => string.Join(' ', All().Select(control => control.Text.Trim()).Where(text => text.Length > 0));

    public bool Says(string beginning) => Words.StartsWith(beginning, StringComparison.OrdinalIgnoreCase);

    /// <summary>This control and all inside it, parents first.</summary>
    public IEnumerable<Control> All() => Children.SelectMany(child => child.All()).Prepend(this);

    public string Outline(int depth = 0) =>
        $"{new string(' ', depth)}{Type} #{Name} \"{Text}\" {Place:F0} {Size:F0}{(IsReachable ? "" : " covered")}\n"
        + string.Concat(Children.Select(child => child.Outline(depth + 1)));
}
