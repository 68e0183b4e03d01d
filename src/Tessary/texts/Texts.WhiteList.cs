/*
 * Pairs English and Chinese wordings for choosing which blocks students get and for hiding or
 * showing a category.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>The teacher's choice of blocks.</summary>
internal static partial class Texts
{
    public static readonly Phrase WhiteListHint = new(
        "Click a block to grey it out: students won't get it. The values you set here are the ones they start with.",
        "点击积木让它变灰，学生就不会看到它。在这里填写的数值就是学生看到的初始值。");
    /// <summary>
    /// {0} is the category's name: Motion gives "Hide Motion".
    /// </summary>
    public static readonly Phrase HideCategory = new("Hide {0}", "隐藏{0}");
    public static readonly Phrase ShowCategory = new("Show {0}", "显示{0}");
}
