using Tessary.Blockwork;
using static Tessary.Blockwork.Locale.LocaleLanguage;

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
            var inside = target.New(input.connection!.check?.Contains("Boolean") == true ? "argument_reporter_boolean" : "math_number");
            input.connection.Connect(inside.outputConnection!, true);
            held[input.name] = inside;
        }
        var values = block.inputList.SelectMany(input => input.fieldRow).Where(field => field is not FieldLabel && field.name != "")
            .Select(field => (field.name!, field.GetValueRaw())).Order().ToArray();

        target.Workspace.Language = zh;

        foreach (var (name, inside) in held) Assert.Same(inside, block.GetInputTargetBlock(name));
        Assert.Equal(values, block.inputList.SelectMany(input => input.fieldRow).Where(field => field is not FieldLabel && field.name != "")
            .Select(field => (field.name!, field.GetValueRaw())).Order().ToArray());
        Assert.Equal(target.FreshStoreSnapshot(), target.StoreSnapshot());
    }
}
