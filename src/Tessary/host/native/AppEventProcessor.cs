/*
 * Listens to the static notification event from construction until Dispose, and moves each
 * notification to the main thread, where OnPlatformEvents picks a handler by its name. Drafts go
 * to DraftSaves, which remembers what is still due; the other handlers act on the scene, its top
 * bar or the platform service. OnSceneEnds has to come before the project goes, and Dispose has to
 * follow, because the static event would otherwise keep this object and its scene alive.
 */
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Scenes;

namespace Tessary.Platforms;

/// <summary>Carries out a host's notifications in one scene. Those that need a project are dropped while it is loading.</summary>
internal sealed class AppEventProcessor : IDisposable
{
    private const int CaptureQuality = 75;

    private readonly MainContext _main = MainContext.Current;
    private readonly Context mContext;
    private readonly IDE _scene;
    private readonly DraftSaves _drafts;

    public AppEventProcessor(Context context, IDE scene)
    {
        (mContext, _scene, _drafts) = (context, scene, new DraftSaves(context, scene));
        PlatformService.notification += OnNotification;
    }

    private PlatformService Host => mContext.platformService;

    private UIManager Screen => mContext.uiManager;

    /// <summary>Null while loading.</summary>
    private TopContainer? Bar => _scene.HasProject ? Screen.TopContainer : null;

    /// <summary>
    /// A name without a case does nothing. Parameters that can't be parsed drop just this one
    /// notification, with a warning in the log.
    /// </summary>
    public void OnPlatformEvents(string eventName, string eventParams)
    {
        try
        {
            switch (eventName)
            {
                case Events.APP_WANT_LEAVE: OnAppWantLeave(eventParams); break;
                case Events.APP_RELOAD_IDE: OnReloadIDE(); break;
                case Events.SAVE_DRAFT: _drafts.Save().Forget(); break;
                case Events.SAVE_LIGHT_DRAFT: _drafts.SaveLight().Forget(); break;
                case Events.SAVE_HOMEWORK: OnSaveHomework(eventParams).Forget(); break;
                case Events.SEND_IM_MSG: OnImMsg(eventParams); break;
                case Events.SEND_ASSISTANT_MSG: OnAssistant(eventParams); break;
                case Events.CAPTURE_SCREEN: OnCaptureScreen().Forget(); break;
                case Events.IDE_MUTE: OnMute(eventParams); break;
                case Events.IDE_UNLOAD: OnUnload(); break;
                case Events.REDO: OnRedo(); break;
            }
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            EngineLog.Warning($"{eventName}: {e.Message}");
        }
    }

    /// <summary>To be called while the project is still there: a draft that waits for the child is sent now.</summary>
    public void OnSceneEnds() => _drafts.SaveDue().Forget();

    /// <summary>
    /// Actions that were posted before this still run; the check in OnNotification stops them once
    /// the scene is destroyed.
    /// </summary>
    public void Dispose() => PlatformService.notification -= OnNotification;

    /// <summary>False when the member is missing.</summary>
    public static bool Flag(string json, string name) => JObject.Parse(json)[name] switch
    {
        null => false,
        JValue value => bool.Parse(value.ToString()),
        _ => throw new FormatException($"{name} is neither true nor false."),
    };

    private void OnNotification(string name, string json) => _main.Post(() =>
    {
        // Checked when the posted action runs, not when it is posted, as the scene can end in
        // between.
        if (!_scene.IsDestroyed) OnPlatformEvents(name, json);
    });

    /// <summary>
    /// Needs no project, so it works while loading too. A missing isBack counts as false, which
    /// leads to another lesson, but the parameters must still be a JSON object.
    /// </summary>
    private void OnAppWantLeave(string eventParams) => LeaveQuestion.Ask(_scene.Document.root, Host, Flag(eventParams, "isBack"));

    private void OnReloadIDE() => _scene.AskBeforeEnding(() => mContext.Reload(Context.Next)); // whoever was starting over still does

    private void OnUnload() => _scene.AskBeforeEnding(_scene.Unload);

    private Task OnSaveHomework(string mode)
    {
        // In a player it would be somebody's work that takes the place of the child's own.
        if (mContext.isV3OvuredMode || Bar is not { } bar) return Task.CompletedTask;
        bool isFinal = mode == TopContainer.Published;
        // When creating, one method takes both cases by the flag; in other chapters handing in and
        // saving are separate actions of the bar.
        if (mContext.Chapter.mode == ChapterMode.CREATE) return bar.SaveTheEditor(isFinal);
        return isFinal ? bar.E_SubmitWork() : bar.E_ClickSaveBtn();
    }

    private void OnImMsg(string eventParams) => mContext.dataManager.IDEData.hasIMMessage = Flag(eventParams, "haveImMessage");

    private void OnAssistant(string eventParams) => mContext.dataManager.IDEData.hasAssistant = Flag(eventParams, "haveAssistant");

    private async Task OnCaptureScreen()
    {
        using Texture picture = await _scene.Loop.CaptureScreen();
        // The JPEG is encoded on a worker thread to keep the frames running; the picture is
        // released only after that, when the method ends.
        Host.OnSendCapScreen(await Task.Run(() => ImageCodec.EncodeJpeg(picture, CaptureQuality)));
    }

    /// <summary>
    /// The parameter is bare text, not JSON: "True" sets the volume to 0, "False" to 1, and other
    /// text ends as a logged FormatException.
    /// </summary>
    private void OnMute(string eventParams) => _scene.Mixer.Master.Volume = bool.Parse(eventParams) ? 0 : 1;

    private void OnRedo() => Bar?.ClickRedoBtn();
}
