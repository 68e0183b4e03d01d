/*
 * Checks which rules of a style sheet win, what a change makes the panel style again, and how far
 * a sheet attached to an element reaches. The tests share one small page of three nested elements,
 * with a label innermost. They mostly read results through the label's layout width, because a
 * width set by a rule shows directly which rule was applied. After a change, Frame has to run
 * before a layout is read.
 */
using SkiaSharp;

namespace Toolkit.Tests;

public class StyleSheetTests
{
    private const string Page =
        """
        <VisualElement name='outer' class='card'>
          <VisualElement name='middle' class='row'>
            <Label name='label' class='title big'/>
          </VisualElement>
        </VisualElement>
        """;

    [Theory]
    [InlineData(".title { width: 1px } Label { width: 2px }", 1)] // a class beats a type
    [InlineData("#label { width: 1px } .title.big { width: 2px }", 1)] // a name beats classes
    [InlineData(".title { width: 1px } .big { width: 2px }", 2)] // the later of equals
    [InlineData(".big.title { width: 1px } .title { width: 2px }", 1)]
    [InlineData(".card .title { width: 1px }", 1)]
    [InlineData(".card > .title { width: 1px }", 0)] // no child
    [InlineData(".card > .row > Label { width: 1px }", 1)]
    [InlineData(".card > .row .big, .none { width: 1px }", 1)]
    [InlineData("VisualElement { width: 1px }", 1)] // holds for derived types
    [InlineData(".other { width: 1px } Label:hover { width: 2px } Label:disabled { width: 3px }", 0)]
    [InlineData(".title { width: 5px; width: bogus }", 5)]
    public void The_strongest_matching_rule_holds(string css, float width)
    {
        // Without align-self the label would stretch to its parent's 400; so placed and without
        // text, it is 0 wide when no rule sets a width. The added rule sets no width and so cannot
        // influence the outcome.
        TestPanel ui = TestPanel.Show(Page, "Label { align-self: flex-start }" + css);
        Assert.Equal(width, ui["label"].layout.width);
    }

    [Fact]
    public void Changes_restyle_what_they_reach()
    {
        TestPanel ui = TestPanel.Show(Page,
            """
            .lit .title { width: 10px }
            .title:disabled { width: 20px }
            .lit { color: red; font-size: 30px }
            .card.lit Label { height: 11px }
            .big { --glow: 4.5; --glow-color: #ff0000 }
            """);
        VisualElement label = ui["label"], outer = ui["outer"];
        List<string> resolved = [];
        foreach (string name in new[] { "outer", "middle", "label" })
        {
            ui[name].RegisterCallback<CustomStyleResolvedEvent>(_ => resolved.Add(name));
        }

        outer.AddToClassList("unknown-to-sheets");
        ui.Frame();
        // A class that no selector mentions must not cause any styling.
        Assert.Empty(resolved);

        outer.AddToClassList("lit");
        Assert.Equal(SKColors.Red, label.resolvedStyle.color); // inherited, and known at once
        ui.Frame();
        Assert.Equal(10, label.layout.width);
        Assert.Equal(30, label.resolvedStyle.fontSize);
        Assert.Equal(11, label.layout.height);
        resolved.Clear();
        ui["middle"].AddToClassList("lit"); // no card
        ui["middle"].style.color = SKColors.Red; // as inherited
        ui.Frame();
        // outer is not styled again, and a parent reports before its child. The label is reached
        // because .lit now stands on middle too.
        Assert.Equal(["middle", "label"], resolved);

        outer.SetEnabled(false);
        ui.Frame();
        // Disabling outer also disables the label. Both .title:disabled and .lit .title count as
        // two classes, so the later one wins with 20.
        Assert.Equal(20, label.layout.width);
        label.style.width = 33;
        ui.Frame();
        Assert.Equal(33, label.layout.width);
        label.style.width = null;
        ui.Frame();
        // Removing the inline width brings back the sheet's 20.
        Assert.Equal(20, label.layout.width);

        Assert.True(label.customStyle.TryGetValue(new CustomStyleProperty<float>("--glow"), out float glow));
        Assert.Equal(4.5f, glow);
        // A color cannot be read as a float, so the lookup fails although the property is set.
        Assert.False(label.customStyle.TryGetValue(new CustomStyleProperty<float>("--glow-color"), out _));
        // .big is on the label, and custom properties do not travel up.
        Assert.False(outer.customStyle.TryGetValue(new CustomStyleProperty<float>("--glow"), out _));
    }

    [Fact]
    public void A_sheet_holds_below_its_element_and_moves_with_it()
    {
        TestPanel ui = TestPanel.Show(Page + "<Label name='other' class='title'/>");
        StyleSheet sheet = StyleSheet.Parse(".title { width: 7px }");
        ui["outer"].styleSheets.Add(sheet);
        ui.Frame();
        // other lies beside outer, so the sheet misses it and it stretches over the panel's 400.
        Assert.Equal((7, 400), (ui["label"].layout.width, ui["other"].layout.width));

        ui["middle"].Add(ui["other"]);
        ui.Frame();
        Assert.Equal(7, ui["other"].layout.width);
        ui["outer"].styleSheets.Remove(sheet);
        ui.Frame();
        Assert.Equal(400, ui["label"].layout.width);
    }
}
