/*
 * Compares the scripts of sprites with a lesson's answer when the check message is broadcast, and
 * broadcasts the correct message if they match. SetTesterFile keeps the raw text beside the parsed
 * answer; the text is what GetTesterFile gives back, the answer is what OnBroadcast compares.
 * Renames and deletions go through Edit, which changes the text and parses it again, so the two
 * stay in step. Init must run before messages arrive, and a project start must come before a check
 * counts.
 */
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Lessons;

/// <summary>Answers the message "#check*" of a lesson with "#correct*" when the student's scripts are the expected ones.</summary>
internal sealed class Tester(Context context) : IDisposable
{
    public const string FileName = "autoTest.json";

    private const string CheckMessage = "#check*", CorrectMessage = "#correct*";

    /// <summary>
    /// Handed to BlockComparer with each comparison; procedure definitions are added to the
    /// interpreter's own hats.
    /// </summary>
    private readonly List<string> hats = [.. ScriptInterpreter.GetAllHats(), "procedures_definition"];
    private bool isStarted;
    private Dictionary<string, ExpectedScripts>? answer;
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
            // When AnswerFile.Read returns null, the answer held before stays in force; an empty
            // text clears it.
            answer = string.IsNullOrEmpty(data) ? null : AnswerFile.Read(data, context.isTeacherMode) ?? answer;
        }
        catch (Exception e) when (e is JsonException or InvalidDataException)
        {
            EngineLog.Warning($"The answer of the lesson can't be read: {e.Message}");
            // The raw text was stored before parsing, so GetTesterFile still returns it, while
            // Edit leaves it alone because there is no answer.
            answer = null;
        }
    }

    public (string FileName, string? Data) GetTesterFile() => (testerFileName, testerFileData);

    /// <summary>The answer names the sprites whose scripts it expects.</summary>
    public void RenameTarget(string oldName, string newName) => Edit(targets => AnswerFile.RenameTarget(targets, oldName, newName));

    /// <summary>A student solves nothing by deleting the sprite that is checked, also when the work is saved and opened again.</summary>
    public void TargetDeleted(string name)
    {
        // In teacher mode the deletion leaves the answer as it is.
        if (!context.isTeacherMode) Edit(targets => AnswerFile.MarkDeleted(targets, name));
    }

    /// <inheritdoc cref="AnswerFile.UpdateAssetName"/>
    public void UpdateAssetName(Target? user, string oldName, string newName, Func<string, bool> isMenu) =>
        Edit(targets => AnswerFile.UpdateAssetName(targets, user?.GetName(), oldName, newName, isMenu));

    /// <inheritdoc cref="AnswerFile.UpdateVarName"/>
    /// <param name="variable">Still has its old name.</param>
    public void UpdateVarName(Target? user, Variable variable, string newName) =>
        Edit(targets => AnswerFile.UpdateVarName(targets, user?.GetName(), variable.id, variable.type, variable.name, newName));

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
        // Before a start, or without an answer, the message gets no reply, not even a log line
        // about failure.
        if (!isStarted || answer is null) return;
        bool isRight = answer.All(entry => HasScripts(entry.Key, entry.Value));
        EngineLog.Info(isRight ? $"compare to answer success and broadcast {CorrectMessage}" : "compare to answer fail");
        if (isRight) Broadcast(CorrectMessage);
    }

    /// <summary>
    /// A sprite that does not exist passes unless its entry is marked as deleted. A marked one is
    /// compared as having no scripts, so expected scripts count as missing.
    /// </summary>
    private bool HasScripts(string targetName, ExpectedScripts expected)
    {
        var scripts = context.targetManager.GetTargetByName(targetName)?.blocks?.blocks;
        if (scripts is null && !expected.IsOfDeleted) return true;
        return BlockComparer.CompareTowBlocks(scripts ?? [], expected.Scripts, hats);
    }

    private void Edit(Action<JObject> change)
    {
        // Going back through SetTesterFile parses the changed text under the same file name, so
        // the next check already uses the new names.
        if (answer is not null && testerFileData is { } text) SetTesterFile(testerFileName, AnswerFile.Edit(text, change));
    }

    private void Broadcast(string name)
    {
        // Broadcast hats are matched by the id of the stage's message variable, so a project
        // without that variable gets a warning and no message.
        if (context.targetManager.Stage?.GetVariable(name, Variable.BROADCAST_MESSAGE_TYPE) is { } message)
            context.blockRunner.RunHats(BlockRunner.BroadcastHat, new HatMatch("BROADCAST_OPTION", message.id));
        else
            EngineLog.Warning($"In tester broad cast {name} but not find variable");
    }
}
