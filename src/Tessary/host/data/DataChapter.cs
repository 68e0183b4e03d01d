namespace Tessary.Host;

public enum ChapterMode { BREAKTHROUGH, CREATE }

public enum CorrectType { AUTO, MANUAL }

/// <summary>The lesson, and its projects on the web. Each is downloaded once.</summary>
public sealed class DataChapter
{
    // Static, so that a new record for the same lesson finds it.
    private static (string Url, byte[] Data) originProjectData = ("", []);

    private RequestResult? lastSave;
    private RequestResult? failedOrigin;

    public int subjectId { get; set; }

    public int courseId { get; set; }

    public int unitId { get; set; }

    public int chapterId { get; set; }

    public int projectId { get; set; }

    public int classId { get; set; }

    /// <summary>The project with which the lesson starts; empty for free work.</summary>
    public string chapterUrl
    {
        get;
        set
        {
            if (WithoutQuery(field) != WithoutQuery(value)) handedOver = null; // it belongs to another lesson
            field = value;
        }
    } = "";

    public bool useKeypad { get; set; }

    public string title { get; set; } = "";

    public string desc { get; set; } = "";

    public ChapterMode mode { get; set; } = ChapterMode.CREATE;

    public string audioTipsUrl { get; set; } = "";

    /// <summary>What the learner handed in last; empty when there is nothing.</summary>
    public string lastSavedUrl { get; set; } = "";

    public CorrectType correctType { get; set; } = CorrectType.AUTO;

    internal bool HasDraftUrl => !string.IsNullOrWhiteSpace(lastSavedUrl);

    /// <summary>The work that the host was given last, kept only while nobody knows where the draft is.</summary>
    internal byte[]? handedOver { get; set; }

    internal bool HasDraft => HasDraftUrl || handedOver is not null;

    public static ChapterMode String2ChapterMode(string text) => text == "breakthrough" ? ChapterMode.BREAKTHROUGH : ChapterMode.CREATE;

    public static CorrectType String2CorrectType(string text) => text == "MANUAL" ? CorrectType.MANUAL : CorrectType.AUTO;

    public static void ClearOriginProjectBytes() => originProjectData = ("", []);

    /// <summary>Hosts give the address of handed-in work with or without its scheme; only the secure one is used.</summary>
    public static string SecureUrl(string url) =>
        url.StartsWith("https:", StringComparison.Ordinal) ? url
        : url.StartsWith("http:", StringComparison.Ordinal) ? url.Replace("http:", "https:")
        : "https:" + url;

    public void Restore()
    {
        subjectId = courseId = unitId = chapterId = projectId = classId = 0;
        chapterUrl = title = desc = audioTipsUrl = lastSavedUrl = "";
        useKeypad = false;
        (mode, correctType) = (ChapterMode.CREATE, CorrectType.AUTO);
        handedOver = null;
        ClearLastSaveProjectBytes();
    }

    /// <inheritdoc cref="GetLastSaveProjectData"/>
    public async Task<RequestResult> GetOriginProjectData()
    {
        string url = chapterUrl;
        if (url.Length > 0 && url == originProjectData.Url) return RequestResult.Success(originProjectData.Data, url);
        if (failedOrigin is { } known && known.url == url) return known;
        var download = await WebRequestUtil.GetDataFromUrlWithRetryCount(url, 1);
        if (download.result) originProjectData = (url, download.data);
        else failedOrigin = download;
        return download;
    }

    /// <summary>
    /// Gives the same answer, also a failure, until <see cref="ClearLastSaveProjectBytes"/>: a scene asks twice while it opens, and nobody
    /// should wait twice for a silent server.
    /// </summary>
    public async Task<RequestResult> GetLastSaveProjectData()
    {
        if (!HasDraftUrl && handedOver is { } work) return RequestResult.Success(work, "");
        if (lastSave is { } known && known.url == lastSavedUrl) return known;
        var download = await WebRequestUtil.GetDataFromUrlWithRetryCount(lastSavedUrl, 1);
        lastSave = download;
        return download;
    }

    /// <summary>Forgets the draft, and also that the lesson could not be had.</summary>
    public void ClearLastSaveProjectBytes() => lastSave = failedOrigin = null;

    /// <summary>A signed address has a new query each time.</summary>
    private static string WithoutQuery(string url) => url.Split('?')[0];
}
