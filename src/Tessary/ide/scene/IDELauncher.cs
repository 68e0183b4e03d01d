using Tessary.Host;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Sets up what a host would otherwise tell, for a program that runs by itself.</summary>
internal static class IDELauncher
{
    /// <param name="project">A file, an address that begins with "https://", or null for the default project.</param>
    public static void OnEnterStudentMode(string? project)
    {
        InitProxy(TessaryMode.IDELauncher, isTeacher: false);
        InitSb3Path(project ?? "");
    }

    private static void InitProxy(TessaryMode mode, bool isTeacher)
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
    }

    private static void InitSb3Path(string path)
    {
        if (path.Length == 0) return;
        Context.isOpenLocal = !path.StartsWith("https://", StringComparison.Ordinal);
        if (Context.isOpenLocal) Context.projectLocalPath = path;
        else DataManager.Instance.dataChapter.chapterUrl = path;
    }
}
