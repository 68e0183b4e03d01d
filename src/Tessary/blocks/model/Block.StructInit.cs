/*
 * Builds a block from the typed definition of its type and rebuilds its rows when the language
 * changes. StructInit runs in full once; after that it hands over to StructUpdate, which goes
 * through Rebuild. OldRows holds what the block had, and RowBuilder makes the new rows, taking
 * back old inputs by name so that the blocks in them stay, and copying old field values into new
 * fields. The JSON path uses the same two helpers.
 */
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

using Element = BlockInitMessageArgStructBase;

internal partial class Block
{
    private bool initialized;

    /// <summary>The number of mouths.</summary>
    protected int hasNextStatement;

    /// <summary>Builds the block from the definition of its type; later calls only change the language.</summary>
    public void StructInit(BlockInitStruct json)
    {
        if (initialized)
        {
            StructUpdate(json);
            return;
        }
        initialized = true;
        paramList = json.paramInfos;
        if (json.output != null && json.previousStatement != null)
            BlockLog.Warn((json.type == null ? "" : $"block \"{json.type}\"") + "Must not have both an output and a previousStatement.");
        SetColour(json.colour, json.colourSecondary, json.colourTertiary);
        foreach (var line in json.message ?? []) new RowBuilder(this).Build(line);

        if (json.inputsInline is { } inline) SetInputsInline(inline);
        if (json.output != null) SetOutput(true, json.output);
        if (json.previousStatement != null) SetPreviousStatement(true, json.previousStatement);
        if (json.nextStatement != null) SetNextStatement(true, json.nextStatement);
        tooltip = json.tooltip ?? tooltip;
        helpUrl = json.helpUrl ?? helpUrl;
        contextMenu = json.enableContextMenu ?? contextMenu;
        if (json.mutator != null) Extensions.apply(json.mutator, this, true);
        foreach (var extension in json.extensions ?? []) Extensions.apply(extension, this, false);

        // Same order as in JsonInit: extensions, explicit shape, then mouths, each able to
        // override the one before.
        if (json.outputShape is { } shape) SetOutputShape(shape);
        ShapeByMouths();
        if (json.checkboxInFlyout is { } checkbox) SetCheckboxInFlyout(checkbox);
        category = json.category ?? category;
    }

    /// <summary>
    /// One mouth gives CMode, or NewBlockMode for a procedure definition, and two give EMode; other
    /// counts keep the shape already set.
    /// </summary>
    private void ShapeByMouths()
    {
        if (hasNextStatement == 2) BlockShap = ShapeModeType.EMode;
        else if (hasNextStatement == 1)
            BlockShap = realtype == PROCEDURES_DEFINITION_BLOCK_TYPE ? ShapeModeType.NewBlockMode : ShapeModeType.CMode;
    }

    /// <summary>Gives the rows another language. Values stay, and so do the blocks in the inputs.</summary>
    public void StructUpdate(BlockInitStruct json)
    {
        // These two take their rows from their mutation.
        if (realtype is PROCEDURES_CALL_BLOCK_TYPE or PROCEDURES_PROTOTYPE_BLOCK_TYPE) return;
        Rebuild(old =>
        {
            foreach (var line in json.message ?? []) new RowBuilder(this, old).Build(line);
        });
    }

    private void Rebuild(Action<OldRows> build)
    {
        var old = new OldRows(inputList);
        // OldRows still holds the former list, and TakeInput removes from it. The block needs a
        // new list, or the build would take rows from the one it fills.
        inputList = [];
        build(old);
        // Includes fields whose values were copied, since the new rows have fields of their own.
        foreach (var field in old.Fields) field.Dispose();
        // What is left was not named by the new rows. A leftover dummy input is dropped quietly,
        // one that could hold a block with a warning.
        while (old.Inputs.Count > 0)
        {
            if (old.Inputs[0].type != DUMMY_INPUT)
                BlockLog.Warn($"Block {realtype} change language but has inputs {old.Inputs.Count} not use ");
            old.Inputs[0].dispose();
            old.Inputs.RemoveAt(0);
        }
    }

    /// <summary>The rows before a change of language.</summary>
    private sealed class OldRows(List<Input> inputs)
    {
        /// <summary>
        /// Cutting the fields out empties the old inputs, so a reused one does not show its former
        /// labels beside the new.
        /// </summary>
        public readonly List<Field> Fields = inputs.SelectMany(input => input.CutFields()).ToList();
        public readonly List<Input> Inputs = inputs;

        /// <summary>
        /// Taking removes the input from the old ones, so Rebuild does not dispose it and a second
        /// row cannot claim it.
        /// </summary>
        public Input? TakeInput(string name)
        {
            var found = Inputs.Find(input => input.name == name);
            if (found != null) Inputs.Remove(found);
            return found;
        }
    }

    /// <summary>Builds one line of a definition: fields wait until the input comes that they hang on.</summary>
    private sealed class RowBuilder(Block block, OldRows? old = null)
    {
        /// <summary>
        /// Labels wait without a name, other fields with theirs; AddInput hands both over in
        /// reading order and clears the list.
        /// </summary>
        private readonly List<(string? Name, Field Field)> waiting = [];

        public void Build(BlockInitMessageStruct line)
        {
            var elements = line.elements ?? throw new InvalidOperationException("The definition has not been preprocessed.");
            foreach (var element in elements)
                if (element.IsRawString) waiting.Add((null, new FieldLabel(element.name, null, block.IsHaveUI)));
                else if (InputType(element.type) is { } type) AddInput(type, element.name, element.check, element.align);
                else if (Field.fromInitStruct(element, block, block.IsHaveUI) is { } field) AddField(element.name, field);
                else WarnOfField(element.type);
        }

        /// <summary>
        /// Null means that the type is not an input, and callers go on to try it as a field.
        /// </summary>
        public static int? InputType(string type) => type switch
        {
            "input_value" => INPUT_VALUE,
            "input_statement" => NEXT_STATEMENT,
            "input_dummy" => DUMMY_INPUT,
            _ => null,
        };

        public static void WarnOfField(string? type) =>
            BlockLog.Warn($"Blockwork could not create a field of type {type}. You may need to register your custom field.");

        public void AddLabel(string text) => waiting.Add((null, new FieldLabel(text, null, block.IsHaveUI)));

        public void AddInput(int type, string name, List<string>? check, int? align)
        {
            // On a rebuild an input of the same name is reused with its connection; the type is
            // then ignored.
            var input = old?.TakeInput(name);
            if (input != null) block.inputList.Add(input);
            else
            {
                input = block.AppendInput(type, name);
                // Counted on the first build only, since the total survives a rebuild.
                if (type == NEXT_STATEMENT && old == null) block.hasNextStatement++;
            }
            if (check != null) input.setCheck(check);
            if (align is { } side) input.setAlign(side);
            // Fields hang on the input that follows them: of a label, a number field and a value
            // input, the first two end up on that value input.
            foreach (var (fieldName, field) in waiting) input.appendField(field, fieldName, old == null);
            waiting.Clear();
        }

        public void AddField(string name, Field field)
        {
            // Labels take the words of the new language, except those that name a custom block's parts.
            var keepsText = block.realtype is { } type
                && (type.Contains("procedure", StringComparison.Ordinal) || type.Contains("argument_reporter", StringComparison.Ordinal));
            // Old values carry over by field name. Labels are mostly left out, because copying
            // their value would bring back the former language.
            if (old?.Fields.Find(each => each.name == name) is { } before && (field is not FieldLabel || keepsText))
            {
                // Copying a value here is no edit by the user, so it must not be reported as an
                // event.
                using var noEvents = Events.Off("block change language");
                field.name = name;
                Field.CopyValue(before, field);
            }
            waiting.Add((name, field));
        }
    }
}
