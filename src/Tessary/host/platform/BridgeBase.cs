using Engine;
using Newtonsoft.Json.Linq;

namespace Tessary.Platforms;

/// <summary>What the program may ask of the system around it. Each answer here is that of a system which offers nothing.</summary>
public class BridgeBase
{
    private const int TestKeyboardMs = 2000;

    /// <summary>A device without mouse and keyboard.</summary>
    public virtual bool IsMobile => false;

    /// <summary>The file that the user agreed to replace in the last dialog for saving; null where that dialog doesn't ask.</summary>
    public string? ReplaceablePath { get; protected set; }

    /// <returns>Null when the user chose nothing.</returns>
    public virtual Task<IReadOnlyList<string>?> OpenFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect) =>
        Task.FromResult<IReadOnlyList<string>?>(null);

    /// <inheritdoc cref="OpenFileBrowser"/>
    public virtual Task<IReadOnlyList<string>?> SaveFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect) =>
        Task.FromResult<IReadOnlyList<string>?>(null);

    public virtual void SendDataCollection(string dataType, string dataJson, string extraData) { }

    /// <returns>Pictures that fit into the given size, with their digests; null when the user chose none.</returns>
    public virtual Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight) =>
        Task.FromResult<IReadOnlyList<(Texture, string)>?>(null);

    public virtual Task<JObject?> GetChapterAndUserInfosAsync() => Task.FromResult<JObject?>(null);

    public virtual Task<(bool ok, string? message)> SaveLightDraftAsync(string projectJson) => Refused;

    public virtual Task<(bool ok, string? message)> SaveDraftAsync(byte[] sb3Bytes) => Refused;

    public virtual Task<(bool ok, string? message)> SaveSnapshotAsync(byte[] snapShots) => Refused;

    public virtual Task<(bool ok, string? url)> SaveHomeworkAsync(byte[] sb3Bytes, string submitType, Action<double>? progress) => Refused;

    public virtual Task<bool> SubmitCreationAsync(byte[] sb3Bytes, string title, byte[] snapshot, string submitType) =>
        Task.FromResult(false);

    public virtual Task<(bool ok, string? url)> UploadHomeworkAsync(UploadHomeworkData data, Action<double>? progressCallback) => Refused;

    /// <summary>Shows the host's own keyboard and answers with the text, if it was accepted.</summary>
    public virtual Task<(bool ok, string? text)> ShowNativeCustomKeyboard(string initialText) => TestShowNativeCustomKeyboard(initialText);

    public virtual long UsedMemorySize() => 0;

    public virtual Task<bool> CheckNativeInitFinished() => DefaultCheckNativeInitFinished();

    public virtual Task<string?> GetMaterialsBasePath() => Task.FromResult<string?>(null);

    public virtual void OnFirstFrameRendered() { }

    public virtual void OnShowAllTaskView() { }

    public virtual void SureToJumpChapter() { }

    public virtual void OnChapterComplete() { }

    public virtual void QuitIDE() { }

    public virtual void SendFPS(float fps) { }

    public virtual void ShowIM(bool isShow) { }

    public virtual void ShowPrompt() { }

    public virtual void OnLoadChapterComplete() { }

    public virtual void OnStageBtnClickTimes(int times) { }

    public virtual void OnSendCapScreen(byte[] jpgBytes) { }

    public virtual void RedoIDE() { }

    public virtual void SaveEngineLog(string log) { }

    /// <summary>"en", or any other text for Chinese.</summary>
    public virtual string GetLanguage() => "zh";

    public virtual string GetLocalTextPath() => "localText.json";

    /// <summary>A scene has ended. The same bridge serves the next one.</summary>
    public virtual void Dispose() { }

    public Task<bool> DefaultCheckNativeInitFinished() => Task.FromResult(true);

    /// <summary>Stands in for a keyboard: it types "123".</summary>
    public async Task<(bool ok, string? text)> TestShowNativeCustomKeyboard(string initialText)
    {
        await Wait.Delay(TestKeyboardMs);
        return (true, initialText + "123");
    }

    /// <returns>Null without paths.</returns>
    /// <exception cref="UnreadablePictureException">One of the files can't be used.</exception>
    public async Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromPathsAsync(
        int maxWidth, int maxHeight, IReadOnlyList<string> pathes) =>
        pathes.Count == 0 ? null : await PlatformUtils.LoadTexturesAsync(maxWidth, maxHeight, pathes);

    private static Task<(bool, string?)> Refused => Task.FromResult<(bool, string?)>((false, null));
}
