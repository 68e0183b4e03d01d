/*
 * Checks how variables, lists and broadcast messages appear in menus, the palette and context
 * menus, how names are proposed and checked, and that a deletion can be undone. xUnit makes a new
 * instance for each case, so each one starts with its own TestTarget, which Dispose releases. The
 * pattern for ignored names and the flag for fixed values are static and outlive the instance, so
 * the tests that set them also put them back.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Proxy;
using Tessary.Tests.Hosts;
using static Tessary.Blockwork.ICreateVariablePanel.PanelType;

namespace Tessary.Tests.Blocks;

/// <summary>
/// Classes of one xUnit collection don't run at the same time, which matters because the editor
/// keeps its current workspace and event state in statics.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class VariableTests : IDisposable
{
    private readonly TestTarget target = new();

    private WorkspaceSVG Workspace => target.Workspace;

    public void Dispose() => target.Dispose();

    /// <summary>
    /// Reads a menu as its visible texts joined by bars; the cast fails if the field is missing its
    /// dropdown type.
    /// </summary>
    private static string Menu(Block block, string name) =>
        string.Join('|',
            ((FieldDropdown)block.GetField(name)!).GetOptions()!.Where(option => option.Visible).Select(option => option.Text));

    [Fact]
    public void Menus_of_variables_offer_them_by_name_and_more()
    {
        // The first variable added is the one the new block holds: the Delete entry names b,
        // though A stands first in the menu.
        var b = target.Add("b");
        target.Add("#x*");
        target.Add("A");
        target.Add("c");
        // The pattern matches names between # and *, so "#x*" is missing from the menu expected
        // below.
        BlockworkStatics.SetVariableNameIgnoreRegex(@"^#(.*?)\*$");
        try
        {
            var block = target.New("control_for_each");
            Assert.Equal("A|b|c|Rename variable|Delete the \"b\" variable", Menu(block, "VARIABLE"));

            var field = (FieldVariable)block.GetField("VARIABLE")!;
            // Choosing the entry only opens the dialog with the present name; the renaming waits
            // for the callback.
            field.OnItemSelected("RENAME_VARIABLE_ID");
            Assert.Equal((EditVariable, "b"), target.Dialog);
            // The blanks around the typed name are cut off, and the variable keeps its id, so
            // blocks that refer to it stay valid.
            target.ClickOkCallBack!(" bee ", false);
            Assert.Equal(("bee", b.id), (field.GetText(), field.GetValueRaw()));
            // The script store has to learn the new name too, not just the field on the workspace.
            Assert.Equal("bee", target.blocks.getBlock(block.Id)!.GetFieldValue("VARIABLE", true));
        }
        finally
        {
            // The pattern is static: left in place after a failed assertion, it would hide names
            // in later tests.
            BlockworkStatics.SetVariableNameIgnoreRegex(null);
        }

        var hat = target.New("event_whenbroadcastreceived");
        // No message was added by the test, yet message1 is on offer.
        Assert.Equal("New message|message1", Menu(hat, "BROADCAST_OPTION"));
        ((FieldVariable)hat.GetField("BROADCAST_OPTION")!).OnItemSelected("NEW_BROADCAST_MESSAGE_ID");
        Assert.Equal(Broadcast, target.Dialog.Kind);
        target.ClickOkCallBack!("go", false);
        Assert.Equal("go", hat.GetField("BROADCAST_OPTION")!.GetText());
    }

    /// <summary>
    /// An entry reads as the block's text and its gap, a button stands in brackets, and a separator
    /// is a dash with its gap. So "c 24" is the last variable, set off by a wider gap than the 8
    /// after A and b. The blocks that set or change a variable name A, the first in the sorted
    /// order, and the blocks for lists appear only once a list exists.
    /// </summary>
    [Theory]
    [InlineData("en", "",
        "[Make a Variable]|A 8|b 8|c 24|set A to 0 8|change A by 1 8|show variable A 8|hide variable A 8|[Make a List]")]
    [InlineData("zh", "L",
        "[建立一个变量]|A 8|b 8|c 24|将 A 设为 0 8|将 A 增加 1 8|显示变量 A 8|隐藏变量 A 8|[建立一个列表]|L 24|将 东西 加入 L 8|- 36"
        + "|删除 L 的第 1 项 8|删除 L 的全部项目 8|在 L 的第 1 项前插入 东西 8|将 L 的第 1 项替换为 东西 8|- 36"
        + "|L 的第 1 项 8|L 中第一个 东西 的编号 8|L 的项目数 8|L 包含 东西 ? 8|- 36|显示列表 L 8|隐藏列表 L 8|- 36")]
    public void The_palette_of_variables_reads(string language, string list, string expected)
    {
        foreach (var name in "b A c".Split(' ')) target.Add(name);
        if (list != "") target.Add(list, "list");
        // The language must be set before the callback runs, because the callback makes the
        // entries with their texts.
        Workspace.Language = Enum.Parse<Locale.LocaleLanguage>(language);
        var entries = Workspace.GetToolboxCategoryCallback("VARIABLE")!(Workspace).Select(node => node.Name switch
        {
            "button" => $"[{node.GetAttribute("text")}]",
            "sep" => "- " + node.GetAttribute("gap"),
            _ => $"{Xml.DomToBlock(node, Workspace)} {node.GetAttribute("gap")}",
        });
        Assert.Equal(expected, string.Join('|', entries));
    }

    /// <summary>
    /// On the workspace the menu offers the other variables of the same kind; in the palette it
    /// offers to rename or delete the one shown.
    /// </summary>
    [Theory]
    [InlineData("data_variable", "VARIABLE", false, "a|c")]
    [InlineData("data_variable", "VARIABLE", true, "Rename variable|Delete the \"b\" variable")]
    [InlineData("data_listcontents", "LIST", false, "m")]
    [InlineData("data_listcontents", "LIST", true, "Rename list|Delete the \"l\" list")]
    [InlineData("data_white_list_dummy", "", true, "")]
    public void A_reporter_of_a_variable_offers(string type, string field, bool inPalette, string expected)
    {
        // Added in reverse, so that "a|c" can only come from sorting. The held b and the lists are
        // left out.
        var ids = "c b a".Split(' ').ToDictionary(name => name, name => target.Add(name).id);
        foreach (var name in "m l".Split(' ')) ids[name] = target.Add(name, "list").id;
        var block = target.New(type);
        block.GetField(field)?.SetValue(ids[field == "LIST" ? "l" : "b"]);
        block.isInFlyout = inPalette;
        var options = new List<ContextMenu.MenuOption>();
        block.customContextMenu!(block, options);
        Assert.Equal(expected, string.Join('|', options.Select(option => option.text)));
        // The case without options ends here as well, since it is a palette case; options[0] would
        // fail on its empty list.
        if (inPalette) return;

        options[0].callback!();
        Assert.Equal(options[0].text, block.GetField(field)!.GetText());
        options.Clear();
        IDEProxy.StaticParam = true; // a host has fixed the values
        block.customContextMenu(block, options);
        // Put back before the assertion, so a failure there leaves no flag behind. The options
        // were filled while the flag was set and keep their enabled state.
        ProxyState.PutBack();
        Assert.DoesNotContain(options, option => option.enabled);
    }

    /// <summary>
    /// The place does double duty: "stage" edits the stage instead of Cat, and a name that starts
    /// with "event" is the block type itself. The same field name can therefore give different
    /// menus: a sprite may clone "myself" or Dog, while the stage is offered Cat and Dog.
    /// </summary>
    [Theory]
    [InlineData("COSTUME", "looks", "cat-a|cat-b")]
    [InlineData("BACKDROP", "looks", "backdrop|next backdrop|previous backdrop|random backdrop")]
    [InlineData("BACKDROP", "event_whenbackdropswitchesto", "backdrop")]
    [InlineData("SOUND_MENU", "looks", "")]
    [InlineData("CLONE_OPTION", "looks", "myself|Dog")]
    [InlineData("CLONE_OPTION", "stage", "Cat|Dog")]
    [InlineData("OTHER", "looks", "myself")]
    public void Menus_follow_the_project(string name, string place, string expected)
    {
        using var edited = new TestTarget(isStage: place == "stage");
        var block = edited.New(place.StartsWith("event") ? place : "control_if");
        // The struct brings one option of its own; under the name OTHER the menu consists of just
        // that.
        var menu = new BlockInitMessageArgDropdown { type = "field_dropdown", name = name, _options = [new("myself", "_myself_")] };
        var field = (FieldDropdown)Field.fromInitStruct(menu, block, false)!;
        Assert.Equal(expected, string.Join('|', field.GetOptions()!.Select(option => option.Text)));
        // A new field starts on its first option. The empty text expected for SOUND_MENU is thus
        // one option with an empty text, not an empty list, on which this index would fail.
        Assert.Equal(field.GetOptions()![0].Value, field.GetValueRaw());
    }

    [Theory]
    [InlineData("", "i")]
    [InlineData("I j", "k")]
    [InlineData("a b c d e f g h i j k m n o p q r s t u v w x y z", "ij")]
    public void A_new_variable_is_called(string taken, string expected)
    {
        // Splitting an empty string yields one empty entry, which would otherwise add a variable
        // without a name.
        foreach (var name in taken.Split(' ', StringSplitOptions.RemoveEmptyEntries)) target.Add(name);
        Assert.Equal(expected, Variables.generateUniqueName(Workspace));
    }

    /// <summary>
    /// Null means refused. Names of variables are trimmed before the comparison, so " taken"
    /// clashes, whereas a list may share its name with a variable. The cloud sign goes to the
    /// variable but not to the list, "other" is refused through the extra names passed in, and a
    /// broadcast message keeps its blanks.
    /// </summary>
    [Theory]
    [InlineData("", " free ", false, "free")]
    [InlineData("", " taken", false, null)]
    [InlineData("", "free", true, "☁ free")]
    [InlineData("list", "taken", true, "taken")]
    [InlineData("", "other", false, null)]
    [InlineData("broadcast_msg", " go ", false, " go ")]
    public void Names_are_checked(string type, string name, bool cloud, string? expected)
    {
        target.Add("taken");
        Assert.Equal(expected, Variables.nameValidator(type, name, Workspace, ["other"], cloud));
    }

    [Fact]
    public void A_deleted_variable_takes_its_blocks_along_and_undo_brings_all_back()
    {
        var variable = target.Add("score");
        // The loop refers to score without being told to, as no other variable was added.
        var (first, loop) = (target.New("control_wait"), target.New("control_for_each"));
        first.nextConnection!.Connect(loop.previousConnection!, false);
        var last = target.New("control_wait");
        loop.nextConnection!.Connect(last.previousConnection!, false);
        var before = target.Snapshot();

        Workspace.DeleteVariableById(variable.id);
        // Deleting the variable removes the loop from the middle of the chain, and the two
        // neighbours are joined.
        Assert.Same(last, first.GetNextBlock());
        // A single undo must restore the variable, the loop and both connections, so the deletion
        // has to be one step.
        Workspace.Undo(false);
        Assert.Equal(before, target.Snapshot());
    }
}
