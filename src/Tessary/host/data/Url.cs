namespace Tessary.Host;

public static class Url
{
    /// <summary>The query part of an address, without its question mark. Empty values are left out.</summary>
    public static string Map2UrlParamsString<T>(IEnumerable<KeyValuePair<string, T>> paramsDict) => string.Join('&',
        from pair in paramsDict
        let value = FormattableString.Invariant($"{pair.Value}")
        where value.Length > 0
        select $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(value)}");
}
