/*
 * Pairs the English and Chinese labels for mirroring a picture either way.
 */
using Tessary.Core;

namespace Tessary;

internal static partial class Texts
{
    public static readonly Phrase FlipHorizontal = new("Flip Horizontal", "左右翻转");
    public static readonly Phrase FlipVertical = new("Flip Vertical", "上下翻转");
}
