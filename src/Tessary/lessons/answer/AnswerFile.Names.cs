using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;

namespace Tessary.Lessons;

/// <summary>Keeps an answer in step with a project whose sprites, costumes, sounds and variables are renamed or deleted.</summary>
internal static partial class AnswerFile
{
    /// <summary>Changes the targets of an answer. A text in which nothing changes stays as it is.</summary>
    public static string Edit(string text, Action<JObject> change)
    {
        JObject file = AsRecord(JsonExtension.Parse(text));
        if (file.GetString("answer") is not { Length: > 0 } inner) return text;
        JObject targets = AsRecord(JsonExtension.Parse(inner));
        JToken before = targets.DeepClone();
        change(targets);
        if (JToken.DeepEquals(before, targets)) return text;
        file["answer"] = targets.ToString(Formatting.None);
        return file.ToString(Formatting.None);
    }

    public static void RenameTarget(JObject targets, string oldName, string newName)
    {
        if (!targets.Remove(oldName, out JToken? moved)) return;
        // What is still expected of a deleted sprite that had the new name must not get lost.
        if (targets.Remove(newName, out JToken? ownerless)) targets[oldName] = ownerless;
        targets[newName] = moved;
    }

    public static void MarkDeleted(JObject targets, string name)
    {
        if (targets[name] is JObject target) target[DeletedKey] = true;
    }

    /// <summary>Follows the rename of a costume, sound or sprite in the menus of the given kind of block.</summary>
    /// <param name="user">The target whose scripts may name it; null for all.</param>
    public static void UpdateAssetName(JObject targets, string? user, string oldName, string newName, Func<string, bool> isMenu) =>
        ReplaceFields(targets, user, newName, (opcode, field) =>
            isMenu(opcode) && field.GetString("id") == "" && field.GetString("value") == oldName);

    /// <summary>Follows the rename of a variable, list or message, which an answer may name without its id.</summary>
    /// <inheritdoc cref="UpdateAssetName"/>
    public static void UpdateVarName(JObject targets, string? user, string id, string type, string oldName, string newName) =>
        ReplaceFields(targets, user, newName, (_, field) => field.GetString("id") is { Length: > 0 } used
            ? used == id
            : Sb3.GetVariableType(field.GetString("name")) == type && field.GetString("value") == oldName);

    private static void ReplaceFields(JObject targets, string? user, string value, Func<string, JObject, bool> isMeant)
    {
        foreach (JProperty target in targets.Properties().Where(target => user is null || target.Name == user))
            foreach (JObject block in AsRecord(target.Value).GetJsonObject("blocks").PropertyValues().Select(AsRecord))
                foreach (JObject field in ByName(block, "fields").Values)
                    if (isMeant(block.GetString("opcode"), field)) field["value"] = value;
    }
}
