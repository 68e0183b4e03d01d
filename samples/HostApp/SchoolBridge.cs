using Engine;
using Tessary.Framework;
using Tessary.Platforms;

namespace Scripts.Hotfix;

/// <summary>Takes the child's work. A school would send it to its server; this app keeps it in the user's folder.</summary>
public sealed class SchoolBridge(Lesson lesson) : BridgeDesktop
{
    private static readonly TaskGate Turn = new(places: 1); // an older draft must not arrive last

    private readonly (string Draft, string HandedIn) _files = (lesson.DraftFile, lesson.HandedInFile);

    public override string GetLanguage() => AppEnvironment.Current.Language.ToString();

    public override async Task<(bool ok, string? message)> SaveDraftAsync(byte[] sb3Bytes) =>
        (await Keep(sb3Bytes, isFinal: false), null);

    public override async Task<(bool ok, string? url)> SaveHomeworkAsync(byte[] sb3Bytes, string submitType, Action<double>? progress) =>
        (await Keep(sb3Bytes, isFinal: true), new Uri(_files.HandedIn).AbsoluteUri);

    public override Task<bool> SubmitCreationAsync(byte[] sb3Bytes, string title, byte[] snapshot, string submitType)
    {
        AppEnvironment.Current.Preferences.Set(Classroom.WorkNameKey, title);
        AppEnvironment.Current.Preferences.Save();
        return Keep(sb3Bytes, isFinal: submitType == "PUBLISHED");
    }

    /// <summary>Sends one work after another, in the order of the calls.</summary>
    public Task<bool> Keep(byte[] project, bool isFinal) => Turn.Run(() => Task.Run(() => Send(project, isFinal)));

    /// <summary>What is handed in is the latest draft, too.</summary>
    private bool Send(byte[] project, bool isFinal)
    {
        try
        {
            SafeFile.Write(_files.Draft, project);
            if (isFinal) SafeFile.Write(_files.HandedIn, project);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The work can't be kept: {e.Message}");
            return false;
        }
    }
}
