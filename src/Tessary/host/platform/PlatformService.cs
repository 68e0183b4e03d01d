/*
 * Forwards a scene's requests to the one bridge it was built with, and carries notifications the
 * other way through a static event. Methods with an answer return what the bridge returns, so its
 * failures reach the caller, while one-way reports go through HostReport.Send.
 * CreatePlatformeBridge chooses the bridge before a scene's service is built. The event and
 * HostBridge belong to no single scene, so Dispose leaves them alone.
 */
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.Proxy;

namespace Tessary.Platforms;

/// <summary>The scene's one door to the system around the program.</summary>
public sealed class PlatformService(BridgeBase bridge) : IDisposable
{
    /// <summary>What the system asks of the program, by name and with JSON. May be raised on any thread.</summary>
    public static event Action<string, string>? notification;

    /// <summary>A host's own bridge, for the scenes that begin from now on; null for the system's.</summary>
    public static BridgeBase? HostBridge { get => ProgramState.Of<State>().Bridge; set => ProgramState.Of<State>().Bridge = value; }

    public bool IsMobile => bridge.IsMobile;

    /// <inheritdoc cref="BridgeBase.ReplaceablePath"/>
    public string? ReplaceablePath => bridge.ReplaceablePath;

    /// <summary>Null where no scene is open around the services.</summary>
    internal AppEventProcessor? eventProcessor { get; set; }

    /// <summary>The bridge of the next scene: the host's own, else that to a native host, else the system's.</summary>
    public static BridgeBase CreatePlatformeBridge(BridgeBase system) =>
        HostBridge ?? (CallbackNotification.Host is { } native ? new BridgeAndroid(native) : system);

    /// <summary>
    /// Listeners run on the calling thread before this returns, so one that touches the scene must
    /// change threads itself, as AppEventProcessor does. Without listeners the notification is
    /// lost.
    /// </summary>
    public static void DispatchNotification(string name, string json) => notification?.Invoke(name, json);

    /// <summary>
    /// Null means that nothing was chosen. The list can also be empty, when BridgeAndroid could
    /// decode none of the chosen pictures.
    /// </summary>
    public Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight) =>
        bridge.GetImageFromDiskAsync(maxWidth, maxHeight);

    public void SendDataCollection(string dataType, string dataJson, string extraData) =>
        HostReport.Send(() => bridge.SendDataCollection(dataType, dataJson, extraData));

    /// <summary>
    /// A bridge that doesn't override this answers (false, null) at once, which DraftSaves treats
    /// as a failed save and shows as a hint.
    /// </summary>
    public Task<(bool ok, string? message)> SaveDraftAsync(byte[] sb3Data) => bridge.SaveDraftAsync(sb3Data);

    public Task<(bool ok, string? message)> SaveLightDraftAsync(string projectJson) => bridge.SaveLightDraftAsync(projectJson);

    public Task<(bool ok, string? message)> SaveSnapshotAsync(byte[] snapShots) => bridge.SaveSnapshotAsync(snapShots);

    public Task<(bool ok, string? url)> SaveHomeworkAsync(byte[] sb3Data, string submitType, Action<double>? progressCallback) =>
        bridge.SaveHomeworkAsync(sb3Data, submitType, progressCallback);

    public Task<bool> SubmitCreationAsync(byte[] sb3Data, string title, byte[] snapshot, string submitType) =>
        bridge.SubmitCreationAsync(sb3Data, title, snapshot, submitType);

    public Task<(bool ok, string? url)> UploadHomework(UploadHomeworkData data, Action<double>? progressCallback) =>
        bridge.UploadHomeworkAsync(data, progressCallback);

    /// <param name="extensions">Without dots.</param>
    /// <returns>Null when the user chose nothing.</returns>
    /// <exception cref="IOException">The system has no such dialog.</exception>
    public Task<IReadOnlyList<string>?> OpenFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string>? extensions, bool multiselect) =>
        bridge.OpenFileBrowser(title, baseDirectory, extensions ?? [], multiselect);

    /// <inheritdoc cref="OpenFileBrowser"/>
    public Task<IReadOnlyList<string>?> SaveFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string>? extensions, bool multiselect) =>
        bridge.SaveFileBrowser(title, baseDirectory, extensions ?? [], multiselect);

    /// <summary>
    /// Without a host's keyboard, BridgeBase waits two seconds and accepts the text with "123"
    /// added: "ab" comes back as "ab123".
    /// </summary>
    public Task<(bool ok, string? text)> ShowNativeCustomKeyboard(string initialText) => bridge.ShowNativeCustomKeyboard(initialText);

    /// <summary>
    /// In bytes on a desktop, where it is the working set of the process; 0 from a bridge that
    /// doesn't measure.
    /// </summary>
    public long UsedMemorySize() => bridge.UsedMemorySize();

    public Task<JObject?> GetChapterAndUserInfosAsync() => bridge.GetChapterAndUserInfosAsync();

    public Task<string?> GetMaterialsBasePath() => bridge.GetMaterialsBasePath();

    public void OnFirstFrameRendered()
    {
        EngineLog.Info("Loading Animation remove step 2");
        HostReport.Send(bridge.OnFirstFrameRendered);
    }

    public void OnShowAllTaskView() => HostReport.Send(bridge.OnShowAllTaskView);

    /// <summary>
    /// One of the two ways out that LeaveQuestion offers on confirmation; the other is QuitIDE.
    /// </summary>
    public void SureToJumpChapter() => HostReport.Send(bridge.SureToJumpChapter);

    /// <summary>
    /// Goes to the listener in IDEProxy and not to the bridge, whose method of the same name takes
    /// no flag. The listener is looked up when the report runs, and without one nothing happens.
    /// </summary>
    public void OnChapterComplete(bool needSaveProject) =>
        HostReport.Send(() => IDEProxy.NextChapterListener?.Invoke(needSaveProject));

    public void ShowIM(bool isShow) => HostReport.Send(() => bridge.ShowIM(isShow));

    public void ShowPrompt() => HostReport.Send(bridge.ShowPrompt);

    public void OnLoadChapterComplete() => HostReport.Send(bridge.OnLoadChapterComplete);

    public void OnStageBtnClickTimes(int times) => HostReport.Send(() => bridge.OnStageBtnClickTimes(times));

    public void OnSendCapScreen(byte[] jpgBytes) => HostReport.Send(() => bridge.OnSendCapScreen(jpgBytes));

    public void QuitIDE() => HostReport.Send(bridge.QuitIDE);

    public void RedoIDE() => HostReport.Send(bridge.RedoIDE);

    public void SendFPS(float fps) => HostReport.Send(() => bridge.SendFPS(fps));

    public void SaveEngineLog(string log) => HostReport.Send(() => bridge.SaveEngineLog(log));

    public Task<bool> CheckNativeInitFinished() => bridge.CheckNativeInitFinished();

    /// <summary>
    /// A desktop bridge works this out at each call, so the answer can change after the user picks
    /// another language.
    /// </summary>
    public string GetLanguage() => bridge.GetLanguage();

    public string GetLocalTextPath() => bridge.GetLocalTextPath();

    /// <summary>A host's own listeners to the notifications stay.</summary>
    public void Dispose()
    {
        // The processor stops listening before the bridge is told that the scene has ended. It is
        // null where no scene was opened.
        eventProcessor?.Dispose();
        // This marks the end of a scene, not of the bridge: HostBridge hands the same object to
        // the next scene.
        bridge.Dispose();
    }

    private sealed class State
    {
        /// <summary>
        /// Null until a host sets it; from then on it is preferred to a native host and to the
        /// system's bridge.
        /// </summary>
        public BridgeBase? Bridge { get; set; }
    }
}
