/*
 * Brings the library's catalogues up to date from a web service. CheckMaterialUpdateAsync runs the
 * steps in order: it asks with the installed version, downloads the zip from the address in the
 * answer, installs it and only then disposes the loaded materials. The question goes through the
 * framework's request queue, the zip through RequestData. Failures inside its try block end in the
 * log, and the mask panel is taken away again on each way out.
 */
using System.Text;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Scenes;

internal sealed partial class IDELauncher
{
    public ServiceSettings Services { get; set; } = ServiceSettings.Default;

    /// <summary>Covers the start page while the library is updated.</summary>
    public VisualElement? MaskPanel { get; set; }

    /// <returns>Null when the request failed.</returns>
    public static async Task<byte[]?> RequestData(
        string url, string method, JToken? param, IReadOnlyDictionary<string, string>? additionalHeader)
    {
        List<(string, string)> headers = [.. additionalHeader?.Select(header => (header.Key, header.Value)) ?? []];
        if (param is not null) headers.Add(("Content-Type", "application/json"));
        byte[]? body = param is null ? null : Encoding.UTF8.GetBytes(param.ToString(Formatting.None));
        HttpTransfer transfer = await HttpTransfer.Start(new HttpRequest(url, method) { Headers = headers, Body = body }).Completion;
        if (transfer.Outcome == HttpOutcome.Success) return transfer.Body;
        EngineLog.Warning($"A download failed: {transfer.Error}");
        return null;
    }

    public void UpdateMaterial() => CheckMaterialUpdateAsync(Services.TestUserId).Forget();

    /// <summary>Fetches newer catalogues for the library. Whatever fails, the old ones stay.</summary>
    public async Task CheckMaterialUpdateAsync(int userId)
    {
        DataMaterials materials = DataManager.Instance.Materials;
        MaskPanel.Display(true);
        try
        {
            var package = new MaterialPackage(materials.DynamicDataPath);
            JToken? answer = await AskForPackage(userId, package.Version);
            // Null means no reply or a code other than 0. The second question claims version 0, as
            // if nothing were installed: with 7 installed it asks for 7, then for 0. With 0
            // installed it would only repeat the first.
            if (answer is null && package.Version != 0) answer = await AskForPackage(userId, 0);
            if (answer is null)
            {
                EngineLog.Error("GetDynamicMaterialConfig error: ");
                return;
            }

            // A missing member throws and is logged; a JSON null passes Member as a token and ends
            // the update below without an error.
            JToken data = Member(answer, "data");
            if (data.IsNullOrUndefined()) return;
            long version = Member(data, "version").Value<long>();
            if (await RequestData(PackageAddress(data), "GET", null, null) is not { } zip) return;
            await Task.Run(() => package.Install(zip, version));
            // Must wait for the install: if that throws, this is skipped and the loaded materials
            // stay.
            materials.Dispose();
        }
        catch (Exception failure)
        {
            EngineLog.Error("GetDynamicMaterialConfig exception: " + failure.Message);
        }
        finally
        {
            MaskPanel.Display(false);
        }
    }

    /// <returns>Null when the service did not answer.</returns>
    public async Task<string?> GetMaterialVersion(int userId, long version)
    {
        var queue = Framework.HttpRequest.Instance;
        queue.SetCommonHeader("appId", "tessary3D");
        return await queue.SendRequest($"{Services.MaterialHost}/zephlor-logic/v1/material/package?userId={userId}&version={version}");
    }

    /// <summary>The answer may not point to a local file, nor from an encrypted service to a plain one.</summary>
    private string PackageAddress(JToken data)
    {
        // A relative address throws here already. Beside a plain http service both http and https
        // pass, beside an https one only https. A refusal ends the update before the download.
        var address = new Uri(Member(data, "url").GetString());
        bool isTrusted = address.Scheme == Uri.UriSchemeHttps || address.Scheme == new Uri(Services.MaterialHost).Scheme;
        return isTrusted ? address.OriginalString : throw new InvalidDataException($"A package can't come from {address}.");
    }

    private static JToken Member(JToken owner, string name) =>
        (owner as JObject)?[name] ?? throw new JsonException($"The answer has no \"{name}\".");

    /// <summary>Null unless the answer's code says success.</summary>
    private async Task<JToken?> AskForPackage(int userId, long installed)
    {
        // No reply becomes an empty object, which has neither spelling of the code, so the default
        // of -1 makes the result null.
        JToken answer = JsonExtension.Parse(await GetMaterialVersion(userId, installed) ?? "{}");
        return answer.GetInt(answer.JsonContainsKey("errCode") ? "errCode" : "errcode", -1) == 0 ? answer : null;
    }
}
