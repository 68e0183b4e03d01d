using Engine;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Platforms;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>
/// The player scene: it runs a project on a large stage. It has the services of the editor's scene, but knows no drafts and tells the
/// host little.
/// </summary>
internal sealed class V3Ovured(FrameLoop loop, AudioSystem audio, BridgeBase host) : IDE(loop, audio, host)
{
    protected override bool IsPlayer => true;

    public override void Start()
    {
        LoadingScene.ShowCover(AttachedScenes, Host);
        base.Start();
    }

    protected override Task<RequestResult?> Download()
    {
        VEStaticData.Sb3Url = DataManager.Instance.dataChapter.chapterUrl;
        return DownloadBeginning();
    }

    protected override void AnswerHost()
    {
        IDEProxy.GetSb3DataProxy = GetSb3Data;
        IDEProxy.GetSnapshotZipDataProxy = GetSnapshotZipData;
    }

    protected override void OnIdeEntered() => HostReport.Send(() => IDEProxy.IdeEnteredListener?.Invoke());

    protected override async Task<bool> LoadProjectEnd()
    {
        await Wait.NextFrame(Lifetime);
        Tracker.Track_Launch(true);
        RemoveLoadingScene();
        DataManager.Instance.dataChapter.ClearLastSaveProjectBytes();
        Context.Next = new();
        return true;
    }
}
