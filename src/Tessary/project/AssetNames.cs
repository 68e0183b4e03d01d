using System.Text.RegularExpressions;

namespace Tessary.Projects;

/// <summary>Names of picture and sound files come from documents and go into addresses and archives.</summary>
internal static partial class AssetNames
{
    /// <summary>Letters, digits and dashes, a point and an extension: nothing that leads elsewhere.</summary>
    public static bool IsPlain(string name) => Plain().IsMatch(name);

    [GeneratedRegex(@"^[0-9A-Za-z_-]{1,100}\.[0-9A-Za-z]{1,10}\z")]
    private static partial Regex Plain();
}
