/*
 * Pairs English and Chinese palette labels; the Chinese wording of DropToDelete holds a line
 * break, the English none.
 */
using Tessary.Core;

namespace Tessary;

internal static partial class Texts
{
    public static readonly Phrase AssetName = new("asset name", "素材名称");
    public static readonly Phrase ShowCode = new("Show code", "显示代码");
    public static readonly Phrase HideCode = new("Hide code", "隐藏代码");
    public static readonly Phrase DropToDelete = new("Drop here to delete", "拖到这里\n删除");
}
