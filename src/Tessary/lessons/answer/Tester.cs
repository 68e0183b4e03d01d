using Engine;
using Newtonsoft.Json;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Lessons;

/// <summary>Answers the message "#check*" of a lesson with "#correct*" when the student's scripts are the expected ones.</summary>
internal sealed class Tester(Context context) : IDisposable
{
    public const string FileName = "autoTest.json";

    private const string CheckMessage = "#check*", CorrectMessage = "#correct*";

    private readonly List<string> hats = [.. ScriptInterpreter.GetAllHats(), "procedures_definition"];
    private bool isStarted;
    private Dictionary<string, Blocks>? answer;
    private string testerFileName = FileName;
    private string? testerFileData;

    public void Init()
    {
        context.blockRunner.AddBroadcastListener(OnBroadcast);
        context.blockRunner.StartClicked += HandleProjectStart;
    }

    /// <summary>A damaged file gives no answer, but it stays in the project.</summary>
    /// <param name="data">Null for a project without the file.</param>
    public void SetTesterFile(string fileName, string? data)
    {
        (testerFileName, testerFileData) = (fileName, data);
        try
        {
            answer = string.IsNullOrEmpty(data) ? null : AnswerFile.Read(data, context.isTeacherMode) ?? answer;
        }
        catch (Exception e) when (e is JsonException or InvalidDataException)
        {
            EngineLog.Warning($"The answer of the lesson can't be read: {e.Message}");
            answer = null;
        }
    }

    public (string FileName, string? Data) GetTesterFile() => (testerFileName, testerFileData);

    public void HandleProjectStart() => isStarted = true;

    public void Dispose()
    {
        context.blockRunner.StartClicked -= HandleProjectStart;
        hats.Clear();
        answer = null;
    }

    private void OnBroadcast(string name)
    {
        if (name != CheckMessage) return;
        EngineLog.Info($"receive {CheckMessage}");
        if (!isStarted || answer is null) return;
        bool isRight = answer.All(entry => HasScripts(entry.Key, entry.Value));
        EngineLog.Info(isRight ? $"compare to answer success and broadcast {CorrectMessage}" : "compare to answer fail");
        if (isRight) Broadcast(CorrectMessage);
    }

    private bool HasScripts(string targetName, Blocks expected) =>
        context.targetManager.GetTargetByName(targetName)?.blocks is not { } scripts
        || BlockComparer.CompareTowBlocks(scripts.blocks, expected.blocks, hats);

    private void Broadcast(string name)
    {
        if (context.targetManager.Stage?.GetVariable(name, Variable.BROADCAST_MESSAGE_TYPE) is { } message)
            context.blockRunner.RunHats(BlockRunner.BroadcastHat, new HatMatch("BROADCAST_OPTION", message.id));
        else
            EngineLog.Warning($"In tester broad cast {name} but not find variable");
    }
}
