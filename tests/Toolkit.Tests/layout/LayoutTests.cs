/*
 * Checks the flex layout against a table of small trees and the rectangles they must produce. Each
 * row gives markup in a shorthand and the expected places as text. The single test method expands
 * the shorthand, shows it in a TestPanel together with the shared box style, reads back the layout
 * of the elements named in the expectation, and compares the two texts. Rows are independent of
 * each other, since each run builds its own panel.
 */
using System.Globalization;

namespace Toolkit.Tests;

/// <summary>
/// How free space is shared, in numbers. Growing: of 400, a takes 50 and c starts at 50, which
/// leaves 300; b gets 1/4 of it (75) and c 3/4 (225 + 50 = 275). With a limit: three shares of 100
/// in 300, but a stops at 50, so b and c split 250 into 125 each. Shrinking is weighted by size:
/// 100 and 300 must lose 300 in all, so a gives 75 and b 225. When a may not go below 60, b gives
/// up the other 60 and ends at 40.
/// </summary>
public class LayoutTests
{
    // E is an element, its text the style. The root is a column of 400 x 300. Expected: x y width height in the parent.
    private const string Css = ".box { width: 50px; height: 20px; flex-shrink: 0 }";

    /// <summary>
    /// Boxes inside boxes, in numbers. With border 2, padding 10 by 5 and the margins, b starts at
    /// 2 + 5 + 4 = 11 and 2 + 10 + 1 = 13, and keeps 100 - 14 - 6 = 80 by 50 - 24 - 4 = 22.
    /// Absolute children measure from inside the border, not the padding: 200 x 100 with border 10
    /// gives 180 x 80, so left 50% is 10 + 90 = 100. Without top, c stays where the flow would
    /// start, at 10 + 7 = 17. The padded T has 30 of its 40 for content: 2000 / 30 + 10 = 76.67
    /// high.
    /// </summary>
    [Theory]
    // Directions and justification
    [InlineData("<E name='a' class='box'/><E name='b' class='box'/>", "a 0 0 50 20, b 0 20 50 20")]
    [InlineData("<E style='flex-direction:row'><E name='a' class='box'/><E name='b' class='box'/></E>", "a 0 0 50 20, b 50 0 50 20")]
    [InlineData("<E style='flex-direction:row-reverse'><E name='a' class='box'/><E name='b' class='box'/></E>",
        "a 350 0 50 20, b 300 0 50 20")]
    [InlineData("<E style='height:100px;flex-direction:column-reverse'><E name='a' class='box'/><E name='b' class='box'/></E>",
        "a 0 80 50 20, b 0 60 50 20")]
    [InlineData("<E style='flex-direction:row;justify-content:center'><E name='a' class='box'/><E name='b' class='box'/></E>",
        "a 150 0 50 20, b 200 0 50 20")]
    [InlineData("""
        <E style='flex-direction:row;justify-content:space-between'>
          <E name='a' class='box'/><E name='b' class='box'/><E name='c' class='box'/>
        </E>
        """, "a 0 0 50 20, b 175 0 50 20, c 350 0 50 20")]
    [InlineData("<E style='flex-direction:row;justify-content:space-around'><E name='a' class='box'/><E name='b' class='box'/></E>",
        "a 75 0 50 20, b 275 0 50 20")]
    // too wide: sticks out on both sides
    [InlineData("<E style='flex-direction:row;width:80px;justify-content:center'><E name='a' class='box'/><E name='b' class='box'/></E>",
        "a -10 0 50 20, b 40 0 50 20")]
    // Growing and shrinking
    [InlineData("""
        <E style='flex-direction:row'>
          <E name='a' class='box'/>
          <E name='b' style='flex-grow:1'/>
          <E name='c' style='flex-grow:3;flex-basis:50px'/>
        </E>
        """, "a 0 0 50 20, b 50 0 75 20, c 125 0 275 20")]
    // the limit's rest goes to the others
    [InlineData("""
        <E style='flex-direction:row;width:300px'>
          <E name='a' style='flex-grow:1;max-width:50px'/>
          <E name='b' style='flex-grow:1'/>
          <E name='c' style='flex-grow:1'/>
        </E>
        """, "a 0 0 50 0, b 50 0 125 0, c 175 0 125 0")]
    // the larger gives more
    [InlineData("<E style='flex-direction:row;width:100px'><E name='a' style='width:100px'/><E name='b' style='width:300px'/></E>",
        "a 0 0 25 0, b 25 0 75 0")]
    [InlineData(
        "<E style='flex-direction:row;width:100px'><E name='a' style='width:100px;min-width:60px'/><E name='b' style='width:100px'/></E>",
        "a 0 0 60 0, b 60 0 40 0")]
    [InlineData("<E style='flex-direction:row'><E name='a' style='flex-grow:0.25'/></E>", "a 0 0 100 0")] // shares below 1 leave room
    // Across
    [InlineData("""
        <E style='flex-direction:row;height:60px;align-items:center'>
          <E name='a' class='box'/>
          <E name='b' class='box' style='align-self:flex-end'/>
          <E name='c' style='align-self:stretch;width:5px'/>
        </E>
        """, "a 0 20 50 20, b 50 40 50 20, c 100 0 5 60")]
    [InlineData("<E name='a' style='align-self:center'><E class='box'/></E>", "a 175 0 50 20")] // as wide as its content
    // Margins, padding, borders: sizes include the last two
    [InlineData("""
        <E name='a' style='width:100px;height:50px;padding:10px 5px;border:2px solid red'>
          <E name='b' style='flex-grow:1;margin:1px 2px 3px 4px'/>
        </E>
        """, "a 0 0 100 50, b 11 13 80 22")]
    [InlineData("<E name='a' style='width:10px;height:10px;padding:20px'/>", "a 0 0 40 40")]
    // negative margins overlap
    [InlineData("<E name='a' class='box'/><E name='b' class='box' style='margin-top:-5px'/>", "a 0 0 50 20, b 0 15 50 20")]
    [InlineData("""
        <E style='flex-direction:row'>
          <E name='a' class='box' style='margin-left:auto'/>
        </E>
        <E name='b' class='box' style='margin:0 auto'/>
        """, "a 350 0 50 20, b 175 20 50 20")]
    [InlineData("<E name='a' style='padding-left:10%'><E name='b' class='box'/></E>", "a 0 0 400 20, b 40 0 50 20")]
    // Shares of the parent
    [InlineData(
        "<E style='width:200px;height:100px'><E name='a' style='width:50%;height:25%'/><E name='b' style='max-width:10%;height:10px'/></E>",
        "a 0 0 100 25, b 0 25 20 10")]
    // Lines
    [InlineData("""
        <E name='w' style='flex-direction:row;flex-wrap:wrap;width:172px'>
          <E name='a' class='box' style='width:56px'/>
          <E name='b' class='box' style='width:56px'/>
          <E name='c' class='box' style='width:56px'/>
          <E name='d' class='box' style='width:56px'/>
        </E>
        """, "w 0 0 172 40, a 0 0 56 20, c 112 0 56 20, d 0 20 56 20")]
    [InlineData("""
        <E style='flex-direction:row;flex-wrap:wrap;width:100px;height:100px;align-content:center;justify-content:center'>
          <E name='a' class='box'/><E name='b' class='box'/><E name='c' class='box'/>
        </E>
        """, "a 0 30 50 20, b 50 30 50 20, c 25 50 50 20")]
    [InlineData("""
        <E style='flex-direction:row;flex-wrap:wrap-reverse;width:60px;height:100px'>
          <E name='a' class='box'/><E name='b' class='box'/>
        </E>
        """, "a 0 80 50 20, b 0 60 50 20")]
    [InlineData("""
        <E style='flex-direction:row;flex-wrap:wrap;width:100px'>
          <E name='a' style='width:60px;flex-grow:1;height:10px'/>
          <E name='b' style='width:60px'/>
        </E>
        """, "a 0 0 100 10, b 0 10 60 0")]
    // Out of the flow
    // a parent of size 0 limits nothing
    [InlineData("<E name='p' style='position:absolute'><E name='a' class='box' style='position:absolute;left:30px;top:-5px'/></E>",
        "p 0 0 0 0, a 30 -5 50 20")]
    [InlineData("""
        <E style='width:200px;height:100px;border:10px solid red;padding:7px'>
          <E name='a' style='position:absolute;left:0;top:0;right:0;bottom:0'/>
          <E name='b' class='box' style='position:absolute;right:5px;bottom:5px'/>
          <E name='c' style='position:absolute;left:50%;width:100%;height:1px'/>
        </E>
        """, "a 10 10 180 80, b 135 65 50 20, c 100 17 180 1")]
    [InlineData("""
        <E style='height:100px;justify-content:center;align-items:center'>
          <E name='a' class='box' style='position:absolute'/>
          <E name='b' class='box'/>
        </E>
        """, "a 175 40 50 20, b 175 40 50 20")]
    // as wide as its widest line
    [InlineData(
        "<E name='a' style='position:absolute;max-width:80px;flex-direction:row;flex-wrap:wrap'><E class='box'/><E class='box'/></E>",
        "a 0 0 50 40")]
    // Hidden elements
    [InlineData(
        "<E class='box' style='display:none'/><E name='a' class='box'/><E class='box' style='visibility:hidden'/><E name='b' class='box'/>",
        "a 0 0 50 20, b 0 40 50 20")]
    // Heights that depend on widths: T is as wide as it can be up to 100 and covers an area of 2000
    [InlineData("<T name='a'/><E style='width:50px'><T name='b'/></E>", "a 0 0 400 20, b 0 0 50 40")]
    [InlineData("<E style='flex-direction:row;width:80px;align-items:flex-start'><T name='a'/><E class='box' style='width:40px'/></E>",
        "a 0 0 40 50")]
    [InlineData("<T name='a' style='align-self:flex-start;max-width:40px;padding:5px'/>", "a 0 0 40 76.666664")]
    [InlineData("<E name='p' style='align-self:flex-start;flex-direction:row'><T name='a' style='flex-grow:1'/></E>",
        "p 0 0 100 20, a 0 0 100 20")]
    public void Elements_lie_at(string elements, string expected)
    {
        // Opening and closing tags need separate replacements, because "</E" does not contain
        // "<E". T has no closing form here, so rows must write it as an empty element. The
        // replacement is plain text and case-sensitive: lower-case attributes and styles pass
        // through untouched.
        TestPanel test =
            TestPanel.Show(elements.Replace("<E", "<VisualElement").Replace("</E", "</VisualElement").Replace("<T", "<AreaElement"), Css);

        // The actual text is built by walking the expected one, so names and their order agree by
        // construction and just the numbers can differ. Elements that a row leaves out, such as b
        // in the row of four wrapping boxes, are not checked. A failure shows all listed places at
        // once.
        string actual = string.Join(", ", expected.Split(", ").Select(item =>
        {
            // Items are split at ", " and the name ends at the first space, so names in the table
            // must contain neither.
            string name = item.Split(' ')[0];
            // Relative to the direct parent: in the first T row, b is at y 0 although its
            // container lies below the 20 of a.
            Rect rect = test[name].layout;
            // The invariant culture keeps the decimal point in values like 76.666664, whatever the
            // machine's language is.
            return string.Create(CultureInfo.InvariantCulture, $"{name} {rect.x} {rect.y} {rect.width} {rect.height}");
        }));
        // Compared as text, so there is no tolerance: a result that differs in the last printed
        // digit fails.
        Assert.Equal(expected, actual);
    }
}
