using Engine;
using Tessary.Host;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Enters the IDE where no learning app does, and stands in for it.</summary>
internal sealed class IDELauncher(SceneHost scenes)
{
    private const int Ok = 1, Cancel = 0;

    /// <param name="project">A file, an address that begins with "https://", or null for the default project.</param>
    public void OnEnterStudentMode(string? project)
    {
        InitProxy(TessaryMode.IDELauncher, isTeacher: false);
        InitSb3Path(project ?? "");
        scenes.Load(nameof(LoadingScene)).Forget();
    }

    private void InitProxy(TessaryMode mode, bool isTeacher)
    {
        var data = DataManager.Instance;
        data.dataUser.Restore();
        data.dataIDE.Restore();
        data.dataUser.userId = -1;
        data.dataChapter = new DataChapter
        {
            subjectId = -1, courseId = -1, unitId = -1, chapterId = -1, projectId = -1, classId = -1, correctType = CorrectType.MANUAL,
        };
        (IDEProxy.Mode, IDEProxy.IsTeacherMode, IDEProxy.StaticParam) = (mode, isTeacher, false);
        IDEProxy.ShowWindowAsyncProxy = ShowWindow;
        IDEProxy.SendNotificationProxy = OnNotification;
    }

    private static void InitSb3Path(string path)
    {
        if (path.Length == 0) return;
        Context.isOpenLocal = !path.StartsWith("https://", StringComparison.Ordinal);
        if (Context.isOpenLocal) Context.projectLocalPath = path;
        else DataManager.Instance.dataChapter.chapterUrl = path;
    }

    /// <summary>The only window that the IDE asks for by itself is a question.</summary>
    private void ShowWindow(string name, IReadOnlyList<object?>? args, Action<int> callback)
    {
        if (scenes.Find<UIDocumentInstance>() is not { } document) return;
        string text = string.Join('\n', (args ?? []).Take(2)); // title and question; a mark for the learning app follows
        ConfirmUtil.ShowConfirm(document.root, text, () => callback(Ok), () => callback(Cancel));
    }

    private void OnNotification(string name, object? body, string? type)
    {
        if (name == "IDE_QUIT_FROM_ERR") OnEnterStudentMode(null);
    }
}
