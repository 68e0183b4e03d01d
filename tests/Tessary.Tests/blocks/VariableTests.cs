using Tessary.Blockwork;
using static Tessary.Blockwork.ICreateVariablePanel.PanelType;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public sealed class VariableTests : IDisposable
{
    private readonly TestTarget target = new();

    private WorkspaceSVG Workspace => target.Workspace;

    public void Dispose() => ((IDisposable)target).Dispose();

    private static string Menu(Block block, string name) =>
        string.Join('|', ((FieldDropdown)block.GetField(name)!).GetOptions()!.Where(option => option.Visible).Select(option => option.Text));

    [Fact]
    public void Menus_of_variables_offer_them_by_name_and_more()
    {
        var b = target.Add("b");
        target.Add("#x*");
        target.Add("A");
        target.Add("c");
        BlockworkStatics.SetVariableNameIgnoreRegex(@"^#(.*?)\*$");
        try
        {
            var block = target.New("control_for_each");
            Assert.Equal("A|b|c|Rename variable|Delete the \"b\" variable", Menu(block, "VARIABLE"));

            var field = (FieldVariable)block.GetField("VARIABLE")!;
            field.OnItemSelected("RENAME_VARIABLE_ID");
            Assert.Equal((EditVariable, "b"), target.Dialog);
            target.ClickOkCallBack!("bee", false);
            Assert.Equal(("bee", b.id), (field.GetText(), field.GetValueRaw()));
            Assert.Equal("bee", target.blocks.getBlock(block.Id)!.GetFieldValue("VARIABLE", true));
        }
        finally
        {
            BlockworkStatics.SetVariableNameIgnoreRegex(null);
        }

        var hat = target.New("event_whenbroadcastreceived");
        Assert.Equal("New message|message1", Menu(hat, "BROADCAST_OPTION"));
        ((FieldVariable)hat.GetField("BROADCAST_OPTION")!).OnItemSelected("NEW_BROADCAST_MESSAGE_ID");
        Assert.Equal(Broadcast, target.Dialog.Kind);
        target.ClickOkCallBack!("go", false);
        Assert.Equal("go", hat.GetField("BROADCAST_OPTION")!.GetText());
    }

    [Theory]
    [InlineData("COSTUME", "looks", "cat-a|cat-b")]
    [InlineData("BACKDROP", "looks", "B|next backdrop|previous backdrop|random backdrop")]
    [InlineData("BACKDROP", "event_whenbackdropswitchesto", "B")]
    [InlineData("SOUND_MENU", "looks", "")]
    [InlineData("CLONE_OPTION", "looks", "myself|Dog")]
    [InlineData("CLONE_OPTION", "stage", "Dog")]
    [InlineData("OTHER", "looks", "myself")]
    public void Menus_follow_the_project(string name, string place, string expected)
    {
        target.Stage = place == "stage";
        var block = target.New(place.StartsWith("event") ? place : "control_if");
        var menu = new BlockInitMessageArgDropdown { type = "field_dropdown", name = name, _options = [new("myself", "_myself_")] };
        var field = (FieldDropdown)Field.fromInitStruct(menu, block, false)!;
        Assert.Equal(expected, string.Join('|', field.GetOptions()!.Select(option => option.Text)));
        Assert.Equal(field.GetOptions()![0].Value, field.GetValueRaw());
    }

    [Theory]
    [InlineData("", "i")]
    [InlineData("I j", "k")]
    [InlineData("a b c d e f g h i j k m n o p q r s t u v w x y z", "ij")]
    public void A_new_variable_is_called(string taken, string expected)
    {
        foreach (var name in taken.Split(' ', StringSplitOptions.RemoveEmptyEntries)) target.Add(name);
        Assert.Equal(expected, Variables.generateUniqueName(Workspace));
    }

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
        var (first, loop) = (target.New("control_wait"), target.New("control_for_each"));
        first.nextConnection!.Connect(loop.previousConnection!, false);
        var last = target.New("control_wait");
        loop.nextConnection!.Connect(last.previousConnection!, false);
        var before = target.Snapshot();

        Workspace.DeleteVariableById(variable.id);
        Assert.Same(last, first.GetNextBlock());
        Workspace.Undo(false);
        Assert.Equal(before, target.Snapshot());
    }
}
