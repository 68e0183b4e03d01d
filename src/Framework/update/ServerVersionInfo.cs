using Newtonsoft.Json;

namespace Tessary.Framework;

/// <summary>What an update site says in its "version.json".</summary>
public sealed class ServerVersionInfo
{
    /// <summary>The version of the site's manifest.</summary>
    public long assetVersion { get; init; } = -1;

    /// <summary>The newest app.</summary>
    public string appVersion { get; init; } = "";

    /// <summary>The page from which it can be had.</summary>
    public string appUrl { get; init; } = "";

    /// <exception cref="JsonException">It is no such record.</exception>
    public static ServerVersionInfo Create(string json) =>
        Utils.FromJson<ServerVersionInfo>(json) ?? throw new JsonException("The version record is empty.");
}
