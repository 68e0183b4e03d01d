/*
 * Makes random edits to a workspace and checks that undo and redo retrace them, in the workspace
 * and in the scripts alike. The test runs forty seeds of sixty steps; Edit changes the workspace,
 * with help from Drop, EditComments and EditCustomBlocks, and returns a few words on what it did.
 * A snapshot is kept for each step that can be undone, and at the end the steps are undone to the
 * beginning and redone. One Random per seed makes the choices, so a draw added or removed changes
 * what follows.
 */
using Tessary.Blockwork;
using Tessary.Tests.Blocks;

namespace Tessary.Tests.Editor;

/// <summary>
/// xUnit runs classes of the same collection one after another, which matters here because the
/// editor keeps static state, such as the clipboard in BlockworkStatics.
/// </summary>
[Collection(EditorCollection.Name)]
public class RandomEditsTests
{
    /// <summary>
    /// Edit takes the first child of the root as the block, so an entry holds exactly one block
    /// directly under its xml element.
    /// </summary>
    private static readonly string[] PaletteXml =
    [
        Stack("motion_movesteps", Number("STEPS", "10")),
        Stack("motion_gotoxy", Number("X", "1") + Number("Y", "2")),
        Stack("motion_setrotationstyle", ""),
        Stack("motion_goto", "<value name='TO'><shadow type='motion_goto_menu'/></value>"),
        Stack("control_repeat", Number("TIMES", "3")),
        Stack("control_if_else", ""),
        Stack("control_forever", ""),
        Stack("control_wait_until", ""),
        Stack("control_stop", ""),
        Stack("control_for_each", Number("VALUE", "4")),
        Stack("event_whenflagclicked", ""),
        Stack("event_broadcast", "<value name='BROADCAST_INPUT'><shadow type='event_broadcast_menu'/></value>"),
        Stack("motion_xposition", ""),
        Stack("control_get_counter", ""),
        Stack("argument_reporter_boolean", ""),
    ];

    private static string Stack(string type, string inputs) => $"<xml><block type='{type}'>{inputs}</block></xml>";

    private static string Number(string input, string value) =>
        $"<value name='{input}'><shadow type='math_number'><field name='NUM'>{value}</field></shadow></value>";

    [Fact]
    public void Undo_and_redo_retrace_any_edits_in_workspace_and_scripts()
    {
        for (var seed = 0; seed < 40; seed++)
        {
            using var target = new TestTarget();
            var random = new Random(seed);
            // states[0] is the untouched workspace and states[n] the one after n undoable steps,
            // so an edit may add no more than one step to the undo stack.
            var states = new List<string> { target.Snapshot() };
            var done = new List<string>();
            for (var step = 0; step < 60; step++)
            {
                var before = target.Workspace.UndoStack.Count;
                target.Sb3Changed = false;
                // An edit can raise several events, as a drag both unplugs and connects; grouped,
                // they are taken back by one Undo.
                using (Events.Grouped()) done.Add(Edit(target, random));
                // Some edits change nothing, like a variable edit when there are no variables.
                // They add no undo step and must get no state, or the indexes would slip.
                if (target.Workspace.UndoStack.Count > before)
                {
                    states.Add(target.Snapshot());
                    Assert.True(target.Sb3Changed, done[^1]);
                }
                Same(target.FreshStoreSnapshot(), target.StoreSnapshot(), "scripts after");

                // Now and then a child goes back and forth in the middle of things.
                if (random.Next(8) > 0) continue;
                // The upper bound is exclusive: with three states there are two steps to undo, yet
                // up to three are tried. The surplus undo and redo find an empty stack and must do
                // nothing, so that the last state comes back.
                var steps = random.Next(1, Math.Min(6, states.Count + 1));
                for (var i = 0; i < steps; i++) target.Workspace.Undo(false);
                for (var i = 0; i < steps; i++) target.Workspace.Undo(true);
                Same(states[^1], target.Snapshot(), "back and forth after");
            }

            // The last state is the present one, so the way back starts one before it: with three
            // states it undoes to 1 and 0, then redoes to 1 and 2.
            for (var i = states.Count - 2; i >= 0; i--) Step(redo: false, i);
            Assert.False(target.Workspace.HasUndoStack());
            for (var i = 1; i < states.Count; i++) Step(redo: true, i);
            Assert.False(target.Workspace.HasRedoStack());

            void Step(bool redo, int state)
            {
                target.Sb3Changed = false;
                target.Workspace.Undo(redo);
                Assert.True(target.Sb3Changed);
                Same(states[state], target.Snapshot(), redo ? $"redo to {state}" : $"undo to {state}");
                Same(target.FreshStoreSnapshot(), target.StoreSnapshot(), redo ? $"scripts, redo to {state}" : $"scripts, undo to {state}");
            }

            void Same(string expected, string actual, string moment)
            {
                if (expected != actual) Assert.Fail($"Seed {seed}, {moment}, edits: {string.Join("; ", done)}\n{expected}\n----\n{actual}");
            }
        }
    }

    private static string Edit(TestTarget target, Random random)
    {
        var workspace = target.Workspace;
        var blocks = workspace.GetAllBlocks().Where(block => !block.IsShadow()).ToList();
        // With fewer than four blocks it makes a new one, so the pick below never draws from an
        // empty list. Otherwise 4 of the 14 kinds are drags, 2 are new blocks, 2 are custom blocks
        // and the rest have one each.
        var kind = blocks.Count < 4 ? 0 : random.Next(14);
        if (kind <= 1)
        {
            var xml = PaletteXml[random.Next(PaletteXml.Length)];
            var made = Xml.DomToBlock(Xml.TextToDom(xml).FirstChild!, workspace);
            made.MoveBy(random.Next(500), random.Next(500));
            return "new " + Name(made);
        }
        var block = blocks[random.Next(blocks.Count)];
        switch (kind)
        {
            case <= 5:
                block.Unplug(random.Next(2) == 0);
                // Drop connects or moves the block while this text is being put together, so the
                // line does half of the edit.
                return $"drag {Name(block)} {Drop(block, random)}";
            case 6:
                block.Dispose(random.Next(2) == 0, false, false, 0, 0);
                return "delete " + Name(block);
            case 7:
                // Takes a field from any block, not just the picked one; shadows are included
                // because the number fields of the palette sit in them.
                var fields = workspace.GetAllBlocks().SelectMany(each => each.inputList).SelectMany(input => input.fieldRow).ToList();
                var field = fields[random.Next(fields.Count)];
                if (field is FieldDropdown menu and not FieldVariable && menu.GetOptions() is { Length: > 0 } options)
                    menu.OnItemSelected(options[random.Next(options.Length)].Value);
                else if (field is FieldNumber) field.SetValue(random.Next(100).ToString());
                return $"set {field.name} of {Name(field.SourceBlock!)} to {field.GetValueRaw()}";
            case 8:
                BlockworkStatics.Copy(block);
                workspace.Paste(BlockworkStatics.clipboardXml!);
                return "copy " + Name(block);
            case 9 or 10:
                return EditCustomBlocks(workspace, random);
            case 11:
                var variables = target.Workspace.DataBridge!.GetVariablesOfType("", false); // messages cannot be deleted
                if (variables.Count == 0) return "nothing";
                var variable = variables[random.Next(variables.Count)];
                if (random.Next(3) == 0) workspace.DeleteVariableById(variable.VariableId);
                else workspace.RenameVariableById(variable.VariableId, "v" + random.Next(1000));
                return "variable " + variable.VariableName;
            case 12:
                block.SetCommentText(random.Next(3) == 0 ? null : "a < b " + random.Next(10));
                return "comment " + Name(block);
            default:
                return EditComments(workspace, random);
        }
    }

    private static string EditComments(WorkspaceSVG workspace, Random random)
    {
        if (workspace.topComments.Count == 0 || random.Next(4) == 0)
        {
            _ = new WorkspaceComment(workspace, "note " + random.Next(10), 100, 200, false, null);
            return "note";
        }
        var comment = workspace.topComments[random.Next(workspace.topComments.Count)];
        switch (random.Next(5))
        {
            case 0: comment.SetText("x < y " + random.Next(10)); break;
            case 1: comment.SetSize(random.Next(100, 200), 150); break;
            case 2: comment.SetMinimized(!comment.IsMinimized()); break;
            case 3: comment.Dispose(); break;
            default:
                if (comment is WorkspaceComment) comment.MoveBy(random.Next(50), 5);
                else comment.MoveTo(random.Next(50), 5);
                break;
        }
        return "change comment";
    }

    private static string EditCustomBlocks(WorkspaceSVG workspace, Random random)
    {
        var definitions = workspace.topBlocks.Where(block => block.realtype == "procedures_definition").ToList();
        if (definitions.Count == 0 || random.Next(5) == 0)
        {
            Procedures.createProcedureCallbackFactory(workspace)(CustomBlock(random, []));
            return "define";
        }
        var prototype = (ProcedureUtils)definitions[random.Next(definitions.Count)].GetInputTargetBlock("custom_block")!.blockMixin!;
        if (random.Next(2) == 0)
        {
            var entries = Procedures.flyoutCategory(workspace);
            // Entry 0 is passed over, so the category needs at least two entries here, or the
            // index would run past the end.
            return "call " + Name(Xml.DomToBlock(entries[random.Next(1, entries.Length)], workspace));
        }
        var old = prototype.ProcCode;
        Procedures.editProcedureCallbackFactory(old, workspace)(CustomBlock(random, prototype.ArgumentIds));
        return $"redefine {old} as {prototype.ProcCode}";
    }

    /// <summary>Some arguments of the old ones, in any order, and a new one.</summary>
    private static System.Xml.XmlElement CustomBlock(Random random, List<string> oldIds)
    {
        // An old id stays with a chance of two in three and a new one is always added, so the list
        // is never empty. ToList fixes the draw: if it were enumerated anew, code, ids and names
        // would each see other arguments.
        var ids = oldIds.Where(_ => random.Next(3) > 0).Append("new" + random.Next(100000)).OrderBy(_ => random.Next()).ToList();
        var mutation = XmlUtil.CreateDom("mutation");
        XmlUtil.SetAttribute(mutation, "generateshadows", "true");
        // The kind follows from the last digit of the id, so an argument that is kept keeps its
        // kind: new40 gives " %b", as 0 is divisible by 3, and new7 gives " %s and".
        XmlUtil.SetAttribute(mutation, "proccode",
            "do" + random.Next(1000) + string.Concat(ids.Select(id => (id[^1] - '0') % 3 == 0 ? " %b" : " %s and")));
        XmlUtil.SetAttribute(mutation, "argumentids", ProcedureUtils.ListToJsonString(ids));
        XmlUtil.SetAttribute(mutation, "argumentnames", ProcedureUtils.ListToJsonString(ids.Select((_, i) => "n" + i + random.Next(2))));
        XmlUtil.SetAttribute(mutation, "argumentdefaults", ProcedureUtils.ListToJsonString(ids.Select(_ => "")));
        XmlUtil.SetAttribute(mutation, "warp", "False");
        return mutation;
    }

    private static string Name(Block block) => $"{block.rawType} {block.Id[..3]}";

    private static string Drop(Block block, Random random)
    {
        var own = block.GetDescendants(false).ToHashSet();
        var places = block.Workspace!.GetAllBlocks().Where(other => !own.Contains(other))
            .SelectMany(other => other.GetConnections()).ToList();
        // Tries the pairs in random order and takes the first that is allowed; only when no pair
        // fits is the block moved aside.
        foreach (var mine in block.GetConnections().OrderBy(_ => random.Next()))
            foreach (var place in places.OrderBy(_ => random.Next()))
                if (mine.IsConnectionAllowed(place))
                {
                    mine.Connect(place, mine == block.outputConnection);
                    return "on " + place;
                }
        block.MoveBy(random.Next(50), random.Next(50));
        return "aside";
    }
}
