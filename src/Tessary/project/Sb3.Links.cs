using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>
    /// Some files name a variable or message by an id that nothing has, or only in their blocks. Its name tells which one is
    /// meant; one that is nowhere is made. The editor does the same, but only when it shows the block.
    /// </summary>
    private static void LinkVariables(RenderedTarget[] targets)
    {
        var stage = targets[0];
        foreach (var target in targets)
        {
            foreach (var block in target.blocks!.blocks.Values) // every target that was just read has them
            {
                bool mayLink = block.Opcode.StartsWith("data_", StringComparison.Ordinal)
                    || block.Opcode.StartsWith("event_", StringComparison.Ordinal);
                if (!mayLink) continue;
                for (int i = 0; i < block.fields.Count; i++)
                {
                    var field = block.fields.GetAt(i).Value;
                    if (field is not { variableType: { } type, fieldData.Length: > 0 }) continue;
                    if (IsIn(target, field) || IsIn(stage, field)) continue;
                    var meant = target.GetVariable(field.fieldData, type) ?? stage.GetVariable(field.fieldData, type) ?? Make(field, type);
                    block.fields.SetAt(i, field with { fieldId = meant.id });
                }
            }
        }

        static bool IsIn(RenderedTarget target, Field field) =>
            field.fieldId is { } id && target.variables.TryGetValue(id, out var variable) && variable.type == field.variableType;

        Variable Make(Field field, string type)
        {
            bool isFree = !string.IsNullOrEmpty(field.fieldId)
                && !Array.Exists(targets, target => target.variables.ContainsKey(field.fieldId));
            var variable = new Variable(isFree ? field.fieldId : null, field.fieldData, type);
            return stage.variables[variable.id] = variable;
        }
    }

    /// <exception cref="NotImplementedException">Always: ids are escaped where they are written as XML.</exception>
    public static void ReplaceUnsafeCharsInVariableIds(List<RenderedTarget> targets) => throw new NotImplementedException();
}
