using Engine;
using Tessary.Proxy;

namespace Tessary.Platforms;

/// <summary>The scene's one door to the system around the program.</summary>
internal sealed class PlatformService(BridgeBase bridge) : IDisposable
{
    /// <summary>What the system asks of the program, by name and with JSON. May be raised on any thread.</summary>
    public static event Action<string, string>? notification;

    public bool IsMobile => bridge.IsMobile;

    public static void DispatchNotification(string name, string json) => notification?.Invoke(name, json);

    public Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight) =>
        bridge.GetImageFromDiskAsync(maxWidth, maxHeight);

    public void SendDataCollection(string dataType, string dataJson, string extraData) =>
        bridge.SendDataCollection(dataType, dataJson, extraData);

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

    public Task<(bool ok, string? text)> ShowNativeCustomKeyboard(string initialText) => bridge.ShowNativeCustomKeyboard(initialText);

    public long UsedMemorySize() => bridge.UsedMemorySize();

    public void OnFirstFrameRendered() => bridge.OnFirstFrameRendered();

    public void OnShowAllTaskView() => bridge.OnShowAllTaskView();

    public void SureToJumpChapter() => bridge.SureToJumpChapter();

    public void OnChapterComplete(bool needSaveProject) => IDEProxy.NextChapterListener?.Invoke(needSaveProject);

    public void ShowIM(bool isShow) => bridge.ShowIM(isShow);

    public void ShowPrompt() => bridge.ShowPrompt();

    public void OnLoadChapterComplete() => bridge.OnLoadChapterComplete();

    public void OnStageBtnClickTimes(int times) => bridge.OnStageBtnClickTimes(times);

    public void OnSendCapScreen(byte[] jpgBytes) => bridge.OnSendCapScreen(jpgBytes);

    public void QuitIDE() => bridge.QuitIDE();

    public void RedoIDE() => bridge.RedoIDE();

    public void SendFPS(float fps) => bridge.SendFPS(fps);

    public void SaveEngineLog(string log) => bridge.SaveEngineLog(log);

    public Task<bool> CheckNativeInitFinished() => bridge.CheckNativeInitFinished();

    public string GetLanguage() => bridge.GetLanguage();

    public string GetLocalTextPath() => bridge.GetLocalTextPath();

    /// <summary>Between two scenes nobody hears the system.</summary>
    public void Dispose() => notification = null;
}
