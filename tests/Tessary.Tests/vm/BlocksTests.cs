/*
 * Checks the store that holds a sprite's blocks: reading scripts from XML, writing them back,
 * removing blocks, finding custom blocks and measuring how deep scripts nest. Read parses a text
 * through Dom and gives it to the store, which is new for each test because xUnit makes a new
 * instance of the class. Blocks are then looked up by the ids in the XML. A test that changes a
 * block's links directly has to reset the store's cache before asking again.
 */
using System.Text;
using System.Xml;
using Tessary.VM;
using ScriptStore = Tessary.VM.Blocks;

namespace Tessary.Tests.VM;

public class BlocksTests
{
    /// <summary>
    /// Packs the awkward cases into one script: coordinates with fractions, an id and a name with
    /// escaped characters, an empty variable type, a block lying over a shadow, and an opcode
    /// ending in "_fake".
    /// </summary>
    private const string Script = """
        <block id="top" type="event_whenflagclicked" x="10.7" y="-3.9"><next><block id="loop" type="control_repeat">
        <value name="TIMES"><shadow id="ten" type="math_whole_number"><field name="NUM">10</field></shadow></value>
        <statement name="SUBSTACK"><block id="set" type="data_setvariableto"><field name="VARIABLE" id="v1" variabletype="">a &lt; b</field>
        <value name="VALUE"><shadow id="t&quot;&lt;&amp;" type="text"><field name="TEXT">0</field></shadow>
        <block id="add" type="operator_add"/></value>
        <next><block id="stamp" type="pen_stamp_fake"/></next></block></statement></block></next></block>
        """;

    private readonly ScriptStore _store = new();

    [Fact]
    public void A_script_comes_back_from_its_own_xml()
    {
        Read(Script);
        string xml = _store.ToXML();
        var again = new ScriptStore();
        again.CreateBlock(Dom(xml), true, null);
        // The first output is compared with the second, not with Script, since writing may order
        // or format things differently. What the first reading loses would go unnoticed here,
        // hence the single checks below.
        Assert.Equal(xml, again.ToXML());

        Assert.Equal(["top"], again.scripts);
        // Fractions are cut towards zero: 10.7 becomes 10 and -3.9 becomes -3, not -4.
        Assert.Equal((10, -3), (again.getBlock("top")!.x, again.getBlock("top")!.y));
        Assert.Equal("set", again.getBranch("loop", 1));
        // A variable field gives its id by default, and its name when the second argument is true.
        Assert.Equal(("v1", "a < b"),
            (again.getBlock("set")!.GetFieldValue("VARIABLE"), again.getBlock("set")!.GetFieldValue("VARIABLE", true)));
        // A shadow alone in an input stands for both the block and the shadow; with a real block
        // over it, as in VALUE, the two ids differ.
        Assert.Equal(new Input("TIMES", "ten", "ten"), again.getBlock("loop")!.inputs["TIMES"]);
        Assert.Equal(new Input("VALUE", "add", "t\"<&"), again.getBlock("set")!.inputs["VALUE"]);
        Assert.Null(again.getBlock("ten")!.fields["NUM"].variableType);
        Assert.Equal(("pen_stamp", true), (again.getBlock("stamp")!.RealOpcode, again.getBlock("stamp")!.isFake));
    }

    [Theory]
    [InlineData("loop", "top", null, "")]         // the rest of the stack moves up: here there is none
    [InlineData("set", "loop", "stamp", "SUBSTACK")]
    [InlineData("add", "set", null, "VALUE")]
    public void Removing_a_block_closes_the_gap(string id, string parent, string? successor, string input)
    {
        Read(Script);
        // Fetched before the removal, because the store no longer finds the block afterwards.
        BlockSkeleton removed = _store.getBlock(id)!;
        _store.RemoveBlock(id);
        BlockSkeleton left = _store.getBlock(parent)!;
        // An empty input name means that the parent holds the block through next. Taking "set" out
        // of the loop puts "stamp" in its place, while taking "add" out leaves the input's block
        // null.
        Assert.Equal(successor, input == "" ? left.next : left.inputs[input].block);
        Assert.True(removed.disabled);
        Assert.Null(_store.getBlock(id));
    }

    [Fact]
    public void A_custom_block_made_anew_is_found_after_the_old_one_is_gone()
    {
        Define("old", "jump %s");
        // Asking here first matters: an answer remembered from this lookup must not outlive the
        // removal.
        Assert.Equal("old", _store.getProcedureDefinition("jump %s")!.id);
        _store.RemoveBlock("old");
        Assert.Null(_store.getProcedureDefinition("jump %s"));
        Define("new", "jump %s");
        Assert.Equal(("new", "new-p"), (_store.getProcedureDefinition("jump %s")!.id, _store.getProcedurePrototype("jump %s")!.id));
        // The names come as a JSON list inside an XML attribute, so both kinds of escaping must be
        // undone, quotes included.
        Assert.Equal(["a", "\"b\""], _store.getProcedurePrototype("jump %s")!.mutation!.argumentnames!);
    }

    [Fact]
    public void Scripts_of_ten_thousand_levels_and_scripts_in_a_circle_are_survived()
    {
        // Each block lies in the SUBSTACK of the one before. Code that calls itself for each level
        // could run out of stack at this depth.
        var xml = new StringBuilder();
        for (int i = 0; i < 10_000; i++) xml.Append($"<block id=\"b{i}\" type=\"control_forever\"><statement name=\"SUBSTACK\">");
        for (int i = 0; i < 10_000; i++) xml.Append("</statement></block>");
        Read(xml.ToString());
        Assert.Equal(10_000, _store.GetMaxNestCount());
        // The statements that were read come back written as value elements.
        Assert.EndsWith("</value></block></value></block>", _store.ToXML());

        // b50 lies inside b10, so leading from b50 back to b10 closes a circle.
        _store.getBlock("b50")!.next = "b10";
        // The link was set past the store, so what it remembers about nesting has to go first.
        _store.resetCache();
        Assert.Equal(int.MaxValue, _store.GetMaxNestCount());
        Assert.True(_store.HasView("b0"));
        // The result does not matter; the call only has to come to an end.
        _store.ToXML();
    }

    [Theory]
    [InlineData("<next>", "</next>")]
    [InlineData("<value name=\"SUBSTACK\">", "</value>")]
    [InlineData("<value name=\"TIMES\">", "</value>")]
    public void Blocks_below_and_inside_each_other_count_as_nested(string open, string close)
    {
        // 499 open blocks and the last one make 500 levels, whether they hang below each other or
        // sit in inputs.
        string head = string.Concat(Enumerable.Range(0, 499).Select(i => $"<block id=\"b{i}\" type=\"control_repeat\">{open}"));
        Read($"{head}<block id=\"last\" type=\"control_repeat\"/>{string.Concat(Enumerable.Repeat(close + "</block>", 499))}");
        Assert.Equal(500, _store.GetMaxNestCount());
    }

    private void Define(string id, string code) => Read($"""
        <block id="{id}" type="procedures_definition"><statement name="custom_block"><shadow id="{id}-p" type="procedures_prototype">
        <mutation proccode="{code}" argumentnames="[&quot;a&quot;,&quot;\&quot;b\&quot;&quot;]"
          argumentids="[&quot;1&quot;,&quot;2&quot;]" warp="true"/></shadow></statement></block>
        """);

    private void Read(string xml) => _store.CreateBlock(Dom(xml), true, null);

    private static XmlElement Dom(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        return document.DocumentElement!;
    }
}
