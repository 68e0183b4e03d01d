/*
 * Compares incremental styling with styling from scratch, using random trees and random changes to
 * classes, sheets, inline styles, enabled state and parents. Each frame's result is checked
 * against a copy in a new panel, which has to style all its elements anew. On the way, one element
 * is asked for its color before the frame runs, to see that pending changes already count.
 */
using SkiaSharp;

namespace Toolkit.Tests;

/// <summary>Only what a change reaches is styled again; the result must be as if everything had been.</summary>
public class RestyleTests
{
    private static readonly string[] Classes = ["a", "b", "c", "d"];

    /// <summary>
    /// The selectors reach across parents, descendants, types and disabled state, so that one
    /// change can affect elements far below it. The same sheet objects are attached to many trees,
    /// in both panels.
    /// </summary>
    private static readonly StyleSheet[] Sheets =
    [
        StyleSheet.Parse(".a { color: red } .a .b { font-size: 20px } .b > .c { width: 10px } .a.c { color: blue } #n3 .d { height: 7px }"),
        StyleSheet.Parse(
            ".c .d:disabled { width: 3px } .b:disabled > .a { opacity: 0.5 } .d .b .a { font-size: 9px } .d { visibility: hidden }"),
        StyleSheet.Parse("Label { color: green } .a > Label.b { color: yellow } :disabled .c { height: 2px } * > .d { opacity: 0.2 }"),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Changes_in_any_order_lead_to_the_same_styles(int seed)
    {
        Random random = new(seed);
        for (int tree = 0; tree < 40; tree++)
        {
            TestPanel ui = new();
            List<VisualElement> elements = ui.GrowTree<Label>(random, count: 20);
            for (int frame = 0; frame < 15; frame++)
            {
                // One to four changes, as Next(4) gives 0 to 3 and the loop includes 0.
                for (int i = random.Next(4); i >= 0; i--) Change(elements, random);
                VisualElement asked = elements[random.Next(elements.Count)];
                SKColor early = asked.resolvedStyle.color; // before the frame
                ui.Frame();
                // The color read early must equal the one after the frame, even if a parent's
                // class, sheet or place changed just before.
                Assert.Equal(asked.resolvedStyle.color, early);

                TestPanel fresh = new();
                Copy(ui.Root, fresh.Root);
                fresh.Frame();
                Compare(ui.Root, fresh.Root, $"seed {seed}, tree {tree}, frame {frame}");
            }
        }
    }

    private static void Change(List<VisualElement> elements, Random random)
    {
        VisualElement element = elements[random.Next(1, elements.Count)], place = elements[random.Next(elements.Count)];
        StyleSheet sheet = Sheets[random.Next(Sheets.Length)];
        switch (random.Next(8))
        {
            case 0: element.SetEnabled(!element.enabledSelf); break;
            case 1: place.styleSheets.Add(sheet); break;
            case 2: place.styleSheets.Remove(sheet); break;
            case 3: element.style.color = random.Next(2) == 0 ? SKColors.Pink : null; break;
            case 4: element.style.width = random.Next(2) == 0 ? 50 : null; break;
            // When the guard fails because the place lies inside the element, the switch falls to
            // default and toggles a class instead, as 6 and 7 do.
            case 5 when !element.Contains(place): place.Add(element); break;
            default: element.ToggleInClassList(Classes[random.Next(Classes.Length)]); break;
        }
    }

    private static void Copy(VisualElement from, VisualElement to)
    {
        // Sheets are copied in their order, since among equally strong rules the later one wins.
        foreach (StyleSheet sheet in from.styleSheets) to.styleSheets.Add(sheet);
        foreach (VisualElement child in from.Children())
        {
            VisualElement copy = child is Label ? new Label() : new VisualElement();
            copy.name = child.name;
            foreach (string name in child.classes) copy.AddToClassList(name);
            copy.SetEnabled(child.enabledSelf);
            copy.style.TakeOver(child.style.Block);
            to.Add(copy);
            Copy(child, copy);
        }
    }

    private static void Compare(VisualElement actual, VisualElement expected, string when)
    {
        for (int i = 0; i < actual.childCount; i++)
        {
            ComputedStyle a = actual[i].Computed, b = expected[i].Computed;
            // Looks at the computed values instead of the layout, so hidden elements are compared
            // as well. Text and box are compared with ==, layout by its content.
            Assert.True(a.layout.HoldsSameAs(b.layout) && a.text == b.text && a.box == b.box, $"{when}: {actual[i]} looks different");
            Compare(actual[i], expected[i], when);
        }
    }
}
