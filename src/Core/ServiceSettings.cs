using Engine;
using Newtonsoft.Json;

namespace Tessary.Core;

/// <summary>The addresses of services, from <c>assets/json/services.json</c>. Nobody contacts a service whose address is empty.</summary>
public sealed record ServiceSettings
{
    private static readonly Lazy<ServiceSettings> FromAssets = new(() => Parse(Resources.Default.LoadText("json/services") ?? "{}"));

    /// <summary>The settings of the running program.</summary>
    public static ServiceSettings Default => FromAssets.Value;

    /// <summary>Base address of the learning service.</summary>
    public string ApiHost { get; init; } = "";

    /// <summary>Base address of the store of costumes and sounds.</summary>
    public string AssetHost { get; init; } = "";

    /// <summary>Base address of the service that has newer catalogues for the library.</summary>
    public string MaterialHost { get; init; } = "";

    /// <summary>The user in whose name the start page asks for catalogues.</summary>
    public int TestUserId { get; init; }

    /// <summary>Mirrors from which the app updates its bundles, besides those that its package names.</summary>
    public IReadOnlyList<string> UpdateSites { get; init; } = [];

    /// <summary>The public key, in Base64, that a downloaded host module must be signed for. Without one, none is run.</summary>
    public string ModuleKey { get; init; } = "";

    /// <summary>A damaged file is logged and counts as empty.</summary>
    public static ServiceSettings Parse(string json)
    {
        try
        {
            var options = new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore };
            return JsonConvert.DeserializeObject<ServiceSettings>(json, options) ?? new();
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"The addresses of services can't be read: {failure.Message}");
            return new();
        }
    }
}
