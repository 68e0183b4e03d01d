using Tessary.Proxy;

namespace Tessary.Host;

/// <summary>What happens in the IDE that outlives its scenes.</summary>
public sealed class DataIDE
{
    /// <summary>How often the project was started.</summary>
    public int touchStartCount { get; set; }

    public bool completeSended { get; set; }

    public bool saveingHomework { get; set; }

    public bool hasAssistant { get; set; }

    public bool hasIMMessage { get; set; }

    public string appEnv { get; set; } = "";

    public string appVersion { get; set; } = "";

    public string LastHomeworkHost => IDEProxy.ApiHost + "/zephlor-logic/v1/lastCommitHomework";

    public string AssetHost => IDEProxy.AssetHost;

    public void Restore()
    {
        touchStartCount = 0;
        completeSended = saveingHomework = hasAssistant = hasIMMessage = false;
        (appEnv, appVersion) = ("production", "1.0.0");
    }
}
