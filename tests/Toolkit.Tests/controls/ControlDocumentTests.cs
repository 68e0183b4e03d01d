/*
 * Builds controls from markup alone and checks that the attributes reach the controls' properties
 * and, after the panel's update, their layout.
 */
namespace Toolkit.Tests;

public class ControlDocumentTests
{
    [Fact]
    public void Documents_set_controls_up()
    {
        var test = TestPanel.Show(
            """
            <Label text="&lt;color=red>*&lt;/color> Name" rich-text="true" name="label" style="white-space: nowrap"/>
            <TextField value="two&#10;lines" multiline="true" max-length="9" read-only="true" delayed="true" placeholder="?" name="field"/>
            <ListView item-height="12" vertical-scroller="always-visible" name="list" style="height: 50px"/>
            <ScrollView mode="both" name="both"><Label text="inside"/></ScrollView>
            """);

        var label = (Label)test["label"];
        // The width equals that of the bare text, so the colour tags are parsed and not measured.
        Assert.Equal(label.MeasureTextWidth("* Name"), label.MeasureNaturalSize().X);
        var field = (TextField)test["field"];
        // With its line break the value has nine characters, so it just fits max-length.
        Assert.Equal(
            ("two\nlines", true, 9, true, true, "?"),
            (field.value, field.multiline, field.maxLength, field.isReadOnly, field.isDelayed, field.placeholder));
        var list = (ListView)test["list"];
        // The root is 400 wide and the bar takes 8 even though the list is empty.
        Assert.Equal((12, 392), (list.fixedItemHeight, list.contentViewport.layout.width));
        var both = (ScrollView)test["both"];
        Assert.Equal((ScrollViewMode.Both, 1), (both.mode, both.childCount));
    }
}
