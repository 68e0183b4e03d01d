/*
 * Compares incremental layout with a layout from scratch, using random trees and random changes.
 * After a few changes and a frame, the tree is copied into a new panel that has no earlier layout
 * to reuse, and both trees are compared element by element. The random numbers come from a fixed
 * seed, so a failure message with seed, tree and frame can be reproduced.
 */
using System.Numerics;

namespace Toolkit.Tests;

/// <summary>Only what changed is laid out again; the result must be as if everything had been.</summary>
public class RelayoutTests
{
    /// <summary>
    /// Each entry draws its own values from the shared random source, so adding, removing or
    /// reordering entries changes what a seed leads to. The enum casts rely on values that start at
    /// 0 and have no gaps in the given range. The last entry does nothing on elements other than
    /// AreaElement.
    /// </summary>
    private static readonly Action<VisualElement, Random>[] Changes =
    [
        (e, r) => e.style.width = RandomLength(r),
        (e, r) => e.style.height = RandomLength(r),
        (e, r) => e.style.minWidth = r.Next(40),
        (e, r) => e.style.maxWidth = r.Next(3) == 0 ? 20 + r.Next(100) : null,
        (e, r) => e.style.flexDirection = (FlexDirection)r.Next(4),
        (e, r) => e.style.flexWrap = (Wrap)r.Next(3),
        (e, r) => e.style.flexGrow = r.Next(3),
        (e, r) => e.style.flexShrink = r.Next(2),
        (e, r) => e.style.alignItems = (Align)r.Next(5),
        (e, r) => e.style.justifyContent = (Justify)r.Next(6),
        (e, r) => e.style.position = (Position)r.Next(2),
        (e, r) => e.style.display = r.Next(4) == 0 ? Display.None : Display.Flex,
        (e, r) => e.style.left = r.Next(2) == 0 ? r.Next(50) : null,
        (e, r) => e.style.right = r.Next(3) == 0 ? r.Next(50) : null,
        (e, r) => e.style.marginTop = r.Next(20) - 5,
        (e, r) => e.style.paddingLeft = r.Next(2) == 0 ? r.Next(20) : Length.Percent(r.Next(20)),
        (e, r) => e.style.borderTopWidth = r.Next(5),
        (e, r) => e.translate = new(r.Next(50), r.Next(50)),
        (e, r) => e.rotate = r.Next(3) * 30,
        (e, r) => e.style.overflow = (Overflow)r.Next(2),
        (e, r) => (e as AreaElement)?.Change(500 + r.Next(4000)),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Changes_in_any_order_lead_to_the_same_places(int seed)
    {
        Random random = new(seed);
        for (int tree = 0; tree < 60; tree++)
        {
            TestPanel ui = new();
            List<VisualElement> elements = ui.GrowTree<AreaElement>(random, count: 25);
            for (int frame = 0; frame < 12; frame++)
            {
                // Next(4) is drawn once per frame and gives 0 to 3, so one to four changes pile up
                // before the layout runs.
                for (int i = random.Next(4); i >= 0; i--) Change(elements, random);
                ui.Frame();
                TestPanel fresh = new();
                Copy(ui.Root, fresh.Root);
                fresh.Frame();
                Compare(ui.Root, fresh.Root, $"seed {seed}, tree {tree}, frame {frame}");
            }
        }
    }

    private static void Change(List<VisualElement> elements, Random random)
    {
        // Starts at 1: the first element is never changed or moved itself, but it can receive
        // others below.
        VisualElement element = elements[random.Next(1, elements.Count)];
        if (random.Next(6) > 0)
        {
            Changes[random.Next(Changes.Length)](element, random);
            return;
        }
        VisualElement place = elements[random.Next(elements.Count)];
        // An element must not move into its own subtree, which would close a loop. The + 1 allows
        // a place after the last child.
        if (!element.Contains(place)) place.Insert(random.Next(place.childCount + 1), element);
    }

    private static void Copy(VisualElement from, VisualElement to)
    {
        foreach (VisualElement child in from.Children())
        {
            VisualElement copy = child is AreaElement area ? new AreaElement { Area = area.Area } : new VisualElement();
            copy.name = child.name;
            // Translate and rotate are not copied on their own, so the comparison of world boxes
            // counts on this block to carry them. State that a new change keeps elsewhere has to
            // be copied here too.
            copy.style.TakeOver(child.style.Block);
            to.Add(copy);
            Copy(child, copy);
        }
    }

    private static void Compare(VisualElement actual, VisualElement expected, string when)
    {
        for (int i = 0; i < actual.childCount; i++)
        {
            // Skips the whole hidden subtree, whose old rectangles do not count.
            if (actual[i].resolvedStyle.display == Display.None) continue;
            Assert.True(AreSame(actual[i].layout, expected[i].layout),
                $"{when}: {actual[i]} is at {actual[i].layout} instead of {expected[i].layout}");
            Assert.True(AreSame(actual[i].worldBoundingBox, expected[i].worldBoundingBox),
                $"{when}: {actual[i]} covers {actual[i].worldBoundingBox} instead of {expected[i].worldBoundingBox}");
            // Pairs children by index, which works because Copy keeps their order.
            Compare(actual[i], expected[i], when);
        }
    }

    /// <summary>
    /// Allows for rounding that differs between the two ways of calculating.
    /// </summary>
    private static bool AreSame(Rect a, Rect b) =>
        Vector2.Distance(a.position, b.position) < 0.05f && Vector2.Distance(a.size, b.size) < 0.05f;

    /// <summary>
    /// A quarter null, a quarter percentages from 0 to 119, and half plain lengths from 0 to 149.
    /// </summary>
    private static Length? RandomLength(Random random) => random.Next(4) switch
    {
        0 => null,
        1 => Length.Percent(random.Next(120)),
        _ => random.Next(150),
    };
}
