/*
 * Runs through the whole catalogue of block types. One test builds a block of each type, fills its
 * value inputs, switches the workspace from its first language to Chinese and compares what the
 * block holds before and after. The other compares the catalogue with the table of opcodes in both
 * directions. A type added on one side alone makes it fail until it is listed as an exception.
 */
using Tessary.Blockwork;
using static Tessary.Core.Locale.LocaleLanguage;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public class CatalogueTests
{
    public static TheoryData<string> Types => [.. Tessary.Blockwork.Blocks.Instance.Types];

    [Theory]
    [MemberData(nameof(Types))]
    public void Every_type_is_built_in_both_languages_and_keeps_what_it_holds(string type)
    {
        using var target = new TestTarget();
        var block = target.New(type);
        Assert.NotEqual(ShapeModeType.None, block.BlockShap);
        Assert.True(block.outputConnection != null || block.previousConnection != null || block.nextConnection != null);

        var held = new Dictionary<string, Block>();
        foreach (var input in block.inputList.Where(input => input.type == Constants.INPUT_VALUE))
        {
            // An input that checks for Boolean would refuse a number, so it gets a boolean
            // reporter instead.
            var inside = target.New(input.connection!.check?.Contains("Boolean") == true ? "argument_reporter_boolean" : "math_number");
            input.connection.Connect(inside.outputConnection!, true);
            held[input.name] = inside;
        }
        // Taken before the switch of language. Values leaves out labels and unnamed fields, whose
        // texts may change, and keeps stored values such as "NAME=a of a|b".
        var values = Values(block);

        target.Workspace.Language = zh;

        foreach (var (name, inside) in held) Assert.Same(inside, block.GetInputTargetBlock(name));
        Assert.Equal(values, Values(block));
        // The store kept up to date by events must equal one built afresh from the workspace.
        Assert.Equal(target.FreshStoreSnapshot(), target.StoreSnapshot());
    }

    /// <summary>What the fields hold and what their menus would store.</summary>
    private static string[] Values(Block block) =>
        block.inputList.SelectMany(input => input.fieldRow).Where(field => field is not FieldLabel && field.name != "")
            .Select(field => $"{field.name}={field.GetValueRaw()} of {string.Join('|', Options(field).Select(option => option.Value))}")
            .Order().ToArray();

    private static FieldDropdownMenu[] Options(Field field) => field switch
    {
        FieldDropdown menu => menu.GetOptions() ?? [],
        FieldGrid grid => grid.GetOptions(),
        _ => [],
    };

    [Fact]
    public void Every_type_can_run_but_those_that_stand_in_no_script()
    {
        string[] onlyShown =
        [
            "argument_editor_boolean", "argument_editor_string_number", "data_white_list_dummy",
            "procedures_declaration", "procedures_prototype", "procedures_white_list_dummy",
        ];
        // The type defined by DefinitionTests stays in the shared catalogue, so without this
        // exception the result would depend on which test ran first.
        var types = Tessary.Blockwork.Blocks.Instance.Types.Except([DefinitionTests.JsonType, .. FormerBlocks.Rows.Select(row => row.Type)])
            .ToList();
        var run = Tessary.VM.OpcodeTable.Commands.Keys;
        // The differences are sorted by ordinal comparison, so the expected names must be kept in
        // that order.
        Assert.Equal(onlyShown, types.Except(run).Order(StringComparer.Ordinal));
        Assert.Equal(["controls_for", "controls_whileUntil", "procedures_fake"], run.Except(types).Order(StringComparer.Ordinal));
    }
}
