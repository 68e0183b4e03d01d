using System.Globalization;
using System.Text;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Turns the names that users give into identifiers that differ from each other and from reserved words.</summary>
/// <param name="reservedWords">Separated by commas.</param>
internal sealed class Names(string reservedWords)
{
    private const string UriSymbols = " !#$&'()*+,-./:;=?@[]_~"; // a URI allows them, so they are not spelt out in hexadecimal

    private readonly HashSet<string> mReservedDict = [.. reservedWords.SplitAndTrimTokens(',')];
    private readonly HashSet<string> mDBReserve = [];
    private readonly Dictionary<string, string> mDB = [];

    public static bool IsSafe(string? name) => !string.IsNullOrEmpty(name) && name == name.Trim();

    public static bool Equals(string? name1, string? name2) => name1 != null && name1.Equals(name2, StringComparison.OrdinalIgnoreCase);

    /// <summary>Only ASCII letters, digits and "_", and no digit first.</summary>
    public static string GetSafeName(string? name)
    {
        if (string.IsNullOrEmpty(name)) return "unnamed";
        var safe = new StringBuilder(char.IsAsciiDigit(name[0]) ? "my_" : "");
        foreach (char code in Encoding.UTF8.GetBytes(name))
        {
            if (char.IsAsciiLetterOrDigit(code)) safe.Append(code);
            else if (UriSymbols.Contains(code)) safe.Append('_');
            else safe.Append(CultureInfo.InvariantCulture, $"_{(int)code:X2}");
        }

        return safe.ToString();
    }

    /// <summary>The same identifier for the same name and type; the letter case of the name doesn't count.</summary>
    public string GetName(string name, string type) =>
        mDB.GetValueOrDefault(KeyOf(name, type)) ?? (mDB[KeyOf(name, type)] = GetDistinctName(name));

    /// <summary>A new identifier at every call.</summary>
    public string GetDistinctName(string name)
    {
        string safe = GetSafeName(name), distinct = safe;
        for (int suffix = 2; mReservedDict.Contains(distinct) || !mDBReserve.Add(distinct); suffix++) distinct = safe + suffix;
        return distinct;
    }

    public bool ExistName(string name, string type) => mDB.ContainsKey(KeyOf(name, type));

    public void RemoveDistinctName(string distinctName) => mDBReserve.Remove(distinctName);

    /// <summary>Forgets all identifiers; the reserved words stay.</summary>
    public void Reset()
    {
        mDB.Clear();
        mDBReserve.Clear();
    }

    private static string KeyOf(string name, string type) => $"{name.ToLowerInvariant()}_{type}";
}
