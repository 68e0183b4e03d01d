/*
 * Checks how a block comes from its definition and how it changes afterwards. The tests begin with
 * the cutting of a message line, go on to a type defined in JSON, and then cover languages, the
 * options of the stop block, outlines and the reading of field values. Most build a block through
 * the target and read it back as text with ToString. The type defined here stays in the shared
 * catalogue, so CatalogueTests has to leave it out.
 */
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using static Tessary.Core.Locale.LocaleLanguage;

namespace Tessary.Tests.Blocks;

[Collection(EditorCollection.Name)]
public sealed class DefinitionTests : IDisposable
{
    /// <summary>A type that stays in the catalogue once its test has run.</summary>
    internal const string JsonType = "test_json";

    private readonly TestTarget target = new();

    public void Dispose() => target.Dispose();

    /// <summary>
    /// Upper case names stand for value inputs and lower case ones for fields. Fields and texts
    /// need an input to sit in, so a line that ends in one gets "input_dummy_1" at its end, while
    /// "%2 %1" ends in the input A and gets none. The last three rows expect an error.
    /// </summary>
    [Theory]
    [InlineData("wait %1 secs", "A", "wait, A, secs, input_dummy_1")]
    [InlineData("%2 %1", "A b", "b, A")]
    [InlineData("just 50%% words", "", "just 50% words, input_dummy_1")]
    [InlineData("%1 %1", "A", "Message index %1 duplicated.")]
    [InlineData("%3", "A b", "Message index %3 out of range.")]
    [InlineData("%1", "A b", "Message does not reference all 2 arg(s).")]
    public void A_line_and_its_arguments_become(string message, string args, string expected)
    {
        var line = new BlockInitMessageStruct
        {
            message = message,
            args = args.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => new BlockInitMessageArgStructBase
            {
                name = name,
                type = char.IsUpper(name[0]) ? "input_value" : "field_input",
            }).ToList(),
        };
        // A fault shows as an exception, whose message is compared just like a result. It begins
        // with the block's name, which the rows leave out.
        var error = Record.Exception(() => line.Preprocess("x", 1));
        // An element with a name is shown by it, and a plain text, which has none, by its text.
        var outcome = error?.Message
            ?? string.Join(", ", line.elements!.Select(each => string.IsNullOrEmpty(each.name) ? each.text : each.name));
        Assert.Equal(error == null ? expected : $"Block \"x\": {expected}", outcome);
    }

    [Fact]
    public void A_block_type_can_be_defined_in_json()
    {
        // Two cases hide in this definition: an unknown field type falls back to its "alt", here
        // the label "degrees", and the empty object at the end of the array must not stop the
        // others from being defined.
        BlockworkStatics.DefineBlocksWithJsonArray(
        [
            JObject.Parse($$"""
                {
                  "type": "{{JsonType}}", "colour": "#FF0000", "message0": "turn %1 by %2 %3", "message1": "%1",
                  "args0": [
                    { "type": "field_dropdown", "name": "WAY", "options": [["left", "l"], ["right", "r"]] },
                    { "type": "input_value", "name": "BY", "check": "Number" },
                    { "type": "no_such_field", "alt": { "type": "field_label", "name": "UNIT", "text": "degrees" } }
                  ],
                  "args1": [{ "type": "input_statement", "name": "DO" }],
                  "previousStatement": null, "extensions": ["shape_statement"], "category": "test"
                }
                """),
            new JObject(),
        ]);
        var block = target.New(JsonType);
        // An empty input is written as "?", so the two marks are the inputs BY and DO.
        Assert.Equal("turn left by ? degrees ?", block.ToString());
        Assert.Equal((ShapeModeType.CMode, 0.8f), (block.BlockShap, block.GetColourTertiary().Alpha));
        Assert.Equal(["Number"], block.GetInput("BY")!.connection!.check!);
        // The second option is chosen before the update, so that "rechts" afterwards proves the
        // stored "r" was kept; a reset field would show "links". The inputs of the old messages
        // are gone from the text as well.
        block.SetFieldValue("r", "WAY");
        block.JsonUpdate(JObject.Parse("""
            { "message0": "%1", "args0": [{ "type": "field_dropdown", "name": "WAY", "options": [["links", "l"], ["rechts", "r"]] }] }
            """));
        Assert.Equal("rechts", block.ToString());
    }

    [Fact]
    public void A_block_speaks_the_language_of_its_workspace()
    {
        var hat = target.New("event_whenkeypressed");
        Assert.Equal("when space key pressed", hat.ToString());
        hat.SetFieldValue("any", "KEY_OPTION");
        var stop = target.New("control_stop");
        ((FieldDropdown)stop.GetField("STOP_OPTION")!).OnItemSelected("other scripts in sprite");
        // The inner block is joined into the loop below the hat, which shows that the switch
        // reaches nested blocks and not just the top ones.
        var inner = target.New("control_delete_this_clone");
        var loop = target.New("control_forever");
        hat.nextConnection!.Connect(loop.previousConnection!, false);
        loop.GetInput("SUBSTACK")!.connection!.Connect(inner.previousConnection!, false);
        target.Workspace.Language = zh;
        Assert.Equal("当按下 任意 键", hat.ToString());
        Assert.Equal("删除此克隆体", inner.ToString());
        Assert.Equal("停止 该角色的其他脚本", stop.ToString());
        // The connection below exists because of the chosen option, so it has to survive the
        // change of language.
        Assert.NotNull(stop.nextConnection);
    }

    [Fact]
    public void Only_a_stop_block_that_stops_the_others_takes_blocks_below()
    {
        var stop = target.New("control_stop");
        var option = (FieldDropdown)stop.GetField("STOP_OPTION")!;
        // Gives the chosen option, whether a block can follow and which options are offered, for
        // example "all False: all|this script|other scripts in sprite".
        string State() =>
            $"{option.GetText()} {stop.nextConnection != null}: {string.Join('|', option.GetOptions()!.Select(each => each.Text))}";
        const string All = "all|this script|other scripts in sprite";
        Assert.Equal("all False: " + All, State());
        option.OnItemSelected("other scripts in sprite");
        Assert.Equal("other scripts in sprite True: " + All, State());
        // Undo with false steps back and with true steps forward again. The connection must come
        // and go together with the option.
        target.Workspace.Undo(false);
        Assert.Equal("all False: " + All, State());
        target.Workspace.Undo(true);

        stop.nextConnection!.Connect(target.New("motion_movesteps").previousConnection!, false);
        // With a block below, the options that would take the connection away are no longer
        // offered.
        Assert.Equal("other scripts in sprite True: other scripts in sprite", State());
        Assert.Equal(target.FreshStoreSnapshot(), target.StoreSnapshot());
    }

    /// <summary>
    /// The shape is given by its name and compared with the text of the enum value.
    /// </summary>
    [Theory]
    [InlineData("control_if_else", nameof(ShapeModeType.EMode))]
    [InlineData("control_forever", nameof(ShapeModeType.CMode))]
    [InlineData("procedures_definition", nameof(ShapeModeType.NewBlockMode))]
    [InlineData("event_whenflagclicked", nameof(ShapeModeType.ArcBarMode))]
    [InlineData("control_stop", nameof(ShapeModeType.BarMode))]
    [InlineData("argument_reporter_boolean", nameof(ShapeModeType.AngleMode))]
    [InlineData("motion_goto_menu", nameof(ShapeModeType.CircleMode))]
    [InlineData("data_itemnumoflist", nameof(ShapeModeType.CircleMode))]
    [InlineData("sensing_of", nameof(ShapeModeType.CircleMode))]
    [InlineData("motion_movesteps_fake", nameof(ShapeModeType.BarMode))]
    public void A_block_has_the_shape_of_its_type(string type, string shape) =>
        Assert.Equal(shape, target.New(type).BlockShap.ToString());

    /// <summary>
    /// Halves are rounded upwards: 2.5 becomes 3 and -2.5 becomes -2, not -3. A text that is no
    /// number counts as 0 but is still true, since only the empty text among these rows is false.
    /// </summary>
    [Theory]
    [InlineData("2.5", 2.5, 3, true)]
    [InlineData("-2.5", -2.5, -2, true)]
    [InlineData("abc", 0, 0, true)]
    [InlineData("", 0, 0, false)]
    public void A_field_reads_as_a_number(string text, double number, long whole, bool truth)
    {
        var field = new FieldTextInput(text, null, null, false);
        Assert.Equal(truth, field.GetValueBool());
        // Clearing the text first makes the next call a real change, so each reading starts from
        // newly set text and not from what an earlier one left.
        field.SetText("");
        field.SetText(text);
        Assert.Equal(number, field.GetValueDouble());
        field.SetText("");
        field.SetText(text);
        Assert.Equal(whole, field.GetValueInt());
    }

    /// <summary>
    /// A colour is shortened if both digits of each pair are equal, whatever their case: ff, cC and
    /// 00 give "#fc0". The pair 01 differs, so that colour stays long.
    /// </summary>
    [Theory]
    [InlineData("#AABBCC", "#ABC")]
    [InlineData("#ffcC00", "#fc0")]
    [InlineData("#ffcc01", "#ffcc01")]
    public void A_colour_is_shown_short(string colour, string expected) =>
        Assert.Equal(expected, new FieldColourSlider(colour, null, null, false).GetText());
}
