/*
 * Turns procedure code into editable labels and argument editors, and reads them back. The methods
 * that add something append to ProcCode and the argument lists, then UpdateDisplay rebuilds the
 * inputs from these. OnChangeFn goes the other way and has to run before the next rebuild, or what
 * was typed on the block is lost.
 */
using Tessary.Core;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>The mutation of a custom block that is being designed: its labels and arguments can be typed and removed.</summary>
internal sealed class ProcedureDeclaration(Block block) : ProcedureDesign(block)
{
    private const string Editor = "argument_editor_string_number", ConditionEditor = "argument_editor_boolean";

    public Block CreateArgumentEditor(char type, string displayName) =>
        NewArgumentBlock(EditorOf(type), "TEXT", displayName, "procedure create argument editor");

    protected override void PopulateArgument(char type, int index, Dictionary<string, SaveInfo> connectionMap, string id, Input input)
    {
        // A new argument has no entry in the map, and one whose type changed holds the other
        // editor; both get a new block.
        bool fits = connectionMap.GetValueOrDefault(id).block?.realtype == EditorOf(type);
        if (fits && TryReuse(connectionMap, id, input, "TEXT", NameOf(index))) return;
        PlugIn(CreateArgumentEditor(type, NameOf(index)), input);
    }

    protected override void AddProcedureLabel(string text) =>
        sourceBlock.AppendDummyInput(Uid.GenUid()).appendField(new FieldTextInputRemovable(text, null, sourceBlock.IsHaveUI));

    public override void RemoveFieldCallback(Field field)
    {
        if (sourceBlock.inputList.Count == 1) return;
        var input = sourceBlock.inputList.FindLast(each =>
            each.connection == null ? each.fieldRow.Contains(field) : each.connection.TargetBlock()?.GetField(field.name) == field);
        if (input == null) return;
        sourceBlock.RemoveInput(input.name);
        // The code must be read from the remaining inputs first, or UpdateDisplay would bring the
        // removed one back from the old ProcCode.
        OnChangeFn();
        UpdateDisplay();
    }

    /// <summary>Takes code, ids and names from what the block shows.</summary>
    public void OnChangeFn()
    {
        // One pass fills code and lists, so the nth marker matches the nth id and name. Label
        // "say", a text editor and label "50%" give "say %s 50\%".
        var code = new List<string>();
        argumentIds = [];
        displayNames = [];
        foreach (var input in sourceBlock.inputList)
        {
            if (input.type == INPUT_VALUE)
            {
                var argument = input.Socket.TargetBlock();
                // An argument that was %n comes back as %s, because both have the same editor.
                code.Add(argument?.realtype == ConditionEditor ? "%b" : "%s");
                argumentIds.Add(input.name);
                displayNames.Add(argument?.GetFieldValue("TEXT") ?? "");
            }
            else if (input.type == DUMMY_INPUT) code.Add(EscapeLabel(input.fieldRow.FirstOrDefault()?.GetValueRaw() ?? ""));
            else throw new InvalidOperationException("Unexpected input type on a procedure mutator root: " + input.type);
        }
        ProcCode = string.Join(' ', code);
    }

    public void FocusLastEditor()
    {
        var last = sourceBlock.inputList.LastOrDefault();
        if (last?.type == INPUT_VALUE) last.connection?.TargetBlock()?.GetField("TEXT")?.ShowEditor();
        else if (last?.type == DUMMY_INPUT) last.fieldRow.FirstOrDefault()?.ShowEditor();
    }

    public void AddLabelExternal()
    {
        ProcCode += " label text";
        UpdateDisplay();
        FocusLastEditor();
    }

    public void AddBooleanExternal() => AddArgument(" %b", "boolean", "false");

    public void AddStringNumberExternal() => AddArgument(" %s", "number or text", "");

    private static string EditorOf(char type) => type == 'b' ? ConditionEditor : Editor;

    /// <summary>
    /// The marker needs its leading space, since the code is split only where white space precedes
    /// a marker. Id and name must be in place before UpdateDisplay, which finds them by the
    /// marker's position.
    /// </summary>
    private void AddArgument(string marker, string name, string defaultValue)
    {
        ProcCode += marker;
        displayNames.Add(name);
        argumentIds.Add(Uid.GenUid());
        argumentDefaults.Add(defaultValue);
        UpdateDisplay();
        FocusLastEditor();
    }
}
