namespace Tessary.Framework.Tables;

public enum Gender { Male, Female }

/// <summary>The names by which tables speak of the members of enumerations.</summary>
public static class EnumStrings
{
    public static IReadOnlyList<string> Genders { get; } = ["男", "女"];
}
