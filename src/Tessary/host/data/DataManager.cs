using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Host;

/// <summary>The host's data about lesson and learner. It is filled before the first scene opens.</summary>
public sealed class DataManager
{
    private static readonly Lock objlock = new();
    private static DataManager? _instance;

    public static DataManager Instance
    {
        get
        {
            lock (objlock) return _instance ??= new DataManager();
        }
    }

    public DataChapter dataChapter { get; set; } = new();

    public DataUser dataUser { get; } = new();

    public DataIDE dataIDE { get; } = new();

    public DataChapter Chapter { get => dataChapter; set => dataChapter = value; }

    public DataUser User => dataUser;

    public DataIDE IDEData => dataIDE;

    internal DataMaterials Materials { get; set; } = new();

    public void Dispose()
    {
        Materials.Dispose();
        dataChapter.Restore();
        dataUser.Restore();
        dataIDE.Restore();
        lock (objlock) _instance = null;
    }

    /// <summary>Asks the host's service for what the learner handed in last. Failures leave things as they are.</summary>
    public async Task GetLastSavedProject()
    {
        if (!dataUser.IsValid()) return;
        var chapter = dataChapter;
        var query = new Dictionary<string, int>
        {
            ["userId"] = dataUser.userId,
            ["projectId"] = chapter.projectId,
            ["unitId"] = chapter.unitId,
            ["subjectId"] = chapter.subjectId,
            ["type"] = (int)chapter.mode,
        };
        var request = new HttpRequest($"{dataIDE.LastHomeworkHost}?{Url.Map2UrlParamsString(query)}");
        var transfer = await HttpTransfer.Start(request).Completion;
        if (transfer.Outcome != HttpOutcome.Success)
        {
            EngineLog.Warning($"Request LastCommitHomework api {transfer.Error}");
            return;
        }

        EngineLog.Info($"Get json from LastCommitHomework api {transfer.Text}");
        try
        {
            var answer = JObject.Parse(transfer.Text);
            if (answer.GetInt("errcode", -1) is var code and not 0)
                EngineLog.Warning($"Request LastCommitHomework api errorCode = {code}");
            else if (answer.SelectToken("data.url") is JValue { Value: string { Length: > 0 } url })
                chapter.lastSavedUrl = DataChapter.SecureUrl(url);
        }
        catch (JsonException e)
        {
            EngineLog.Error(e, "The answer about handed-in work is damaged");
        }
    }
}
