/*
 * Checks custom blocks from their creation to their deletion, by way of the callbacks that the
 * palette and the dialog use. Define, Edit and Call do what a user does: they open the dialog or
 * take a palette entry, and Confirm answers with a mutation. The definition, its prototype and its
 * calls are linked by their code, such as "jump %s", and arguments by their ids. That is why most
 * tests change a code or an id list and look at what the other blocks did.
 */
using System.Xml;
using Tessary.Blockwork;
using Tessary.Proxy;
using Tessary.Tests.Hosts;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public sealed class ProcedureTests : IDisposable
{
    private readonly TestTarget target = new();

    private WorkspaceSVG Workspace => target.Workspace;

    public void Dispose() => target.Dispose();

    /// <summary>
    /// The names of the arguments are their ids unless given. Warp is written in upper case on
    /// purpose, as A_code_shows_as expects it to be read as true.
    /// </summary>
    private static XmlElement Mutation(string code, string ids, string? names = null) => (XmlElement)Xml.TextToDom($"""
        <mutation generateshadows='true' proccode='{code}' argumentids='{List(ids)}' argumentnames='{List(names ?? ids)}'
          argumentdefaults='[]' warp='TRUE'/>
        """);

    /// <summary>
    /// Makes a JSON list of the words, with apostrophes escaped because the attributes above are
    /// set in single quotes.
    /// </summary>
    private static string List(string words) =>
        ProcedureUtils.ListToJsonString(words.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Replace("'", "&apos;");

    /// <summary>As a child does it: in the dialog.</summary>
    private void Confirm(XmlElement mutation) => target.ClickOkCallBack!(mutation.OuterXml, false);

    /// <summary>
    /// The order matters: the palette is filled, its button opens the dialog, and only then is
    /// there an answer to confirm. The result is looked up by code, so it is the earlier block if
    /// the new one was given a number, and null if the code was refused.
    /// </summary>
    private Block Define(string code, string ids)
    {
        Workspace.GetToolboxCategoryCallback("PROCEDURE")!(Workspace);
        Workspace.GetButtonCallback("CREATE_PROCEDURE")!(null!);
        Confirm(Mutation(code, ids));
        return Procedures.getDefineBlock(code, Workspace)!;
    }

    private Block Call(string code)
    {
        // Single throws if the palette has no entry for the code or more than one. The search is
        // in raw XML, so a code with escaped characters would not be found.
        var entry = Procedures.flyoutCategory(Workspace).Single(entry => entry.OuterXml.Contains($"proccode=\"{code}\""));
        return Xml.DomToBlock(entry, Workspace);
    }

    private void Edit(Block definition, string code)
    {
        Procedures.editProcedureCallback(definition);
        Confirm(Mutation(code, "a b"));
    }

    /// <summary>
    /// Evaluated again at each use, so it shows the codes as they are at that moment.
    /// </summary>
    private IEnumerable<string?> Codes =>
        Procedures.allProcedureMutations(Workspace).Select(each => XmlUtil.GetAttribute(each, "proccode"));

    /// <summary>
    /// Inputs are shown by name and labels by text. A placeholder counts only as a word of its own,
    /// so "x%s" and "%done" stay text, and a backslash makes a percent sign plain. An empty label
    /// follows an input that ends the code or stands before another one, hence "two|a||b|".
    /// </summary>
    [Theory]
    [InlineData("say %s to %n", "say|a|to|b|")]
    [InlineData("%b", "a|")]
    [InlineData("x%s", "x%s")]
    [InlineData(@"100\% of \%s %b ok", "100% of %s|a|ok")]
    [InlineData("%done now", "%done now")]
    [InlineData("two %s %s", "two|a||b|")]
    public void A_code_shows_as(string code, string rows)
    {
        var call = target.New("procedures_call");
        call.blockMixin!.DomToMutation(Mutation(code, "a b"), false);
        Assert.Equal(rows,
            string.Join('|', call.inputList.Select(input => input.connection != null ? input.name : input.fieldRow.Single().GetText())));
        Assert.True(((ProcedureUtils)call.blockMixin).Warp);
    }

    [Fact]
    public void A_changed_custom_block_changes_everywhere_and_loses_nothing()
    {
        var definition = Define("jump %s if %b", "steps fast");
        var call = Call("jump %s if %b");
        var inside = target.New("motion_xposition");
        call.GetInput("steps")!.connection!.Connect(inside.outputConnection!, true);
        var condition = target.New("argument_reporter_boolean");
        call.GetInput("fast")!.connection!.Connect(condition.outputConnection!, true);
        var inScript = target.New("argument_reporter_string_number");
        // A reporter inside the definition refers to its argument by name, not by id. The name
        // equals the id "steps" here, since Define gave no names.
        inScript.SetFieldValue("steps", "VALUE");
        var move = target.New("motion_movesteps");
        definition.nextConnection!.Connect(move.previousConnection!, false);
        move.GetInput("STEPS")!.connection!.Connect(inScript.outputConnection!, true);
        // This call has ids of its own, as after copying, so its arguments can be matched only by
        // their position. The next one has no ids at all and must not stop the change.
        target.Load("""
            <block type='procedures_call' id='copied'><mutation proccode='jump %s if %b' argumentids='["other","ids"]'/>
              <value name='other'><shadow type='text'><field name='TEXT'>typed</field></shadow></value></block>
            """);
        target.Load("<block type='procedures_call'><mutation proccode='jump %s if %b' argumentids='[]'/></block>"); // damaged
        var before = target.Snapshot();

        Procedures.editProcedureCallback(call);
        Assert.Contains("proccode=\"jump %s if %b\"", target.Dialog.Data);
        // The edit drops "fast", keeps "steps" but moves it to second place under the name "far",
        // and puts a new number before it.
        Confirm(Mutation("hop %n and %s", "new steps", "times far"));

        // Labels have empty names, so the row reads: hop, new, and, steps, and the empty label at
        // the end.
        Assert.Equal(["", "new", "", "steps", ""], call.inputList.Select(input => input.name));
        Assert.Same(inside, call.GetInputTargetBlock("steps"));
        // The new argument gets a shadow with 1 in it, for no call had a value for it.
        Assert.Equal("1", call.GetInputTargetBlock("new")!.GetFieldValue("NUM"));
        // "other" was first in its own list, like "steps" in the old definition, so its typed text
        // moves along with that argument.
        Assert.Equal("typed", Workspace.GetBlockById("copied")!.GetInputTargetBlock("other")!.GetFieldValue("TEXT"));
        // The block in the dropped argument is put on the workspace instead of being deleted.
        Assert.Contains(condition, Workspace.topBlocks);
        Assert.Equal("far", inScript.GetFieldValue("VALUE"));
        Assert.Equal("hop %n and %s", target.blocks.getBlock(call.Id)!.mutation!.proccode);
        Assert.Equal(target.FreshStoreSnapshot(), target.StoreSnapshot());

        var after = target.Snapshot();
        // While blocks are fixed, an undo must change nothing and must not use up the step either,
        // because the undo after PutBack still has to find it.
        IDEProxy.StaticBlock = true; // a host fixes them as they are now
        Workspace.Undo(false);
        ProxyState.PutBack();
        Assert.Equal(after, target.Snapshot());

        var refreshed = target.ToolboxUpdates;
        // A single step takes back the definition, every call and the renamed reporter together.
        Workspace.Undo(false);
        Assert.Equal(before, target.Snapshot());
        Assert.Equal(refreshed + 1, target.ToolboxUpdates); // the palette offers calls of the custom block as it is
        Workspace.Undo(true);
        Assert.Equal(after, target.Snapshot());
    }

    /// <summary>
    /// The number goes to the end of the last label, before a closing star, and counts on from one
    /// already there: "up 2" becomes "up 3". A code without a label gets the number as a new word.
    /// </summary>
    [Theory]
    [InlineData("jump", "jump2")]
    [InlineData("jump %s times", "jump2 %s times")]
    [InlineData("%s %b up 2", "%s %b up 3")]
    [InlineData("%s %b", "%s %b 2")]
    [InlineData("#judge*", "#judge2*")]
    public void Of_two_custom_blocks_with_one_code_the_second_gets_a_number(string code, string numbered)
    {
        Define(code, "a b");
        Define(code, "a b");
        Block third = Define("other", "a b");
        Assert.NotNull(Procedures.getDefineBlock(numbered, Workspace));

        // The numbered code belongs to the second block by now, so the third has to end up with
        // yet another one, as the count of three codes at the end confirms.
        Edit(third, numbered);
        Assert.Null(Procedures.getDefineBlock("other", Workspace));
        Block first = Procedures.getDefineBlock(code, Workspace)!;
        Edit(first, code); // its own code is free
        Assert.Same(first, Procedures.getDefineBlock(code, Workspace));
        Assert.Equal(3, Codes.Distinct().Count());
    }

    [Fact]
    public void A_namesake_in_an_older_project_can_be_edited_and_deleted()
    {
        Block first = Define("jump", ""), second = Define("other", "");
        Block call = Call("jump");
        ((ProcedureUtils)second.GetInputTargetBlock("custom_block")!.blockMixin!).ProcCode = "jump";

        // Both definitions have the code "jump" at this point, and the call belongs to the first.
        // Renaming the second must leave that call alone.
        Edit(second, "hop");
        Assert.Equal(["jump", "hop"], Codes);
        Assert.Equal("jump", ((ProcedureUtils)call.blockMixin!).ProcCode);

        ((ProcedureUtils)second.GetInputTargetBlock("custom_block")!.blockMixin!).ProcCode = "jump";
        Assert.False(Procedures.deleteProcedureDefCallback("jump", first));
        // The call keeps the first definition from being deleted, but not its namesake.
        Assert.True(Procedures.deleteProcedureDefCallback("jump", second));
    }

    [Fact]
    public void A_custom_block_in_use_cannot_be_deleted()
    {
        var definition = Define("jump", "");
        var recursive = Call("jump");
        definition.nextConnection!.Connect(recursive.previousConnection!, false);
        var other = Call("jump");
        // The call inside the definition would go with it and is no hindrance, but the one outside
        // is. A refusal leaves the definition in place.
        Assert.False(Procedures.deleteProcedureDefCallback("jump", definition));
        Assert.Same(definition, Procedures.getDefineBlock("jump", Workspace));

        other.Dispose();
        Assert.True(Procedures.deleteProcedureDefCallback("jump", definition));
        // The recursive call has gone together with the definition, both from the workspace and
        // from the target's own store, and one undo brings the definition back.
        Assert.Empty(Workspace.blockDB);
        Assert.Empty(target.blocks.blocks);
        Workspace.Undo(false);
        Assert.NotNull(Procedures.getDefineBlock("jump", Workspace));
    }

    [Fact]
    public void The_palette_lists_custom_blocks_by_name_without_hidden_ones()
    {
        // The hidden ones are defined before the pattern is set, because afterwards they would be
        // refused.
        foreach (var code in new[] { "Zoom", "apple", "#secret* %s", "#my secret* %s times", "Jump" }) Define(code, "a");
        BlockworkStatics.SetVariableNameIgnoreRegex(@"^#(.*?)\*$");
        try
        {
            // The first entry is passed over, as the calls come after it. The pattern ends at the
            // star and still hides "#my secret* %s times", so it is tried on a part of the code
            // and not on the whole. The order ignores case: "apple" comes before "Jump".
            var codes = Procedures.flyoutCategory(Workspace).Skip(1).Select(entry => XmlUtil.GetAttribute(entry.FirstChild!, "proccode"));
            Assert.Equal(["apple", "Jump", "Zoom"], codes);
            Define("#hidden* one", "");
            Assert.Equal("You cannot create a procedure named \"#hidden*\"", target.LastQuestion);
            Assert.Null(Procedures.getDefineBlock("#hidden* one", Workspace));
        }
        finally
        {
            // The pattern is static, so it would hide blocks in later tests if it stayed.
            BlockworkStatics.SetVariableNameIgnoreRegex(null);
        }
    }

    [Theory]
    [InlineData("its definition", "Delete Block|Edit")]
    [InlineData("a call", "Duplicate|Delete Block|Edit")]
    public void The_menu_of_a_custom_block_offers(string place, string expected)
    {
        var definition = Define("jump", "");
        var block = place == "a call" ? Call("jump") : definition;
        var options = new List<ContextMenu.MenuOption> { new("Duplicate", () => { }, true), new("Delete Block", () => { }, true) };
        // The callback changes the given list: it adds Edit at the end and, for a definition,
        // takes out Duplicate.
        block.customContextMenu!(block, options);
        Assert.Equal(expected, string.Join('|', options.Select(option => option.text)));
        options[^1].callback!();
        Assert.Contains("proccode=\"jump\"", target.Dialog.Data);
    }

    [Fact]
    public void A_declaration_is_designed_label_by_label()
    {
        var block = target.New("procedures_declaration");
        var design = (ProcedureDeclaration)block.blockMixin!;
        design.DomToMutation(Mutation("jump", ""), false);
        design.AddBooleanExternal();
        design.AddStringNumberExternal();
        design.AddLabelExternal();
        Assert.Equal("jump %b %s label text", design.ProcCode);

        var label = block.inputList[0].fieldRow[0];
        // A label may contain what looks like a placeholder. It must still be a label, and not an
        // argument, when the declaration is rebuilt after the removal below.
        label.SetValue("50% %s");
        // The first input with a connection is the boolean one, because it was added first, so the
        // string argument is the one that remains.
        var argument = block.inputList.First(input => input.connection != null).connection!.TargetBlock()!;
        ((ProcedureUtils)argument.blockMixin!).RemoveFieldCallback(argument.GetField("TEXT")!);
        Assert.Equal(["number or text"], design.ArgumentNames);
        Assert.Equal("50% %s", block.inputList[0].fieldRow[0].GetText());
    }
}
