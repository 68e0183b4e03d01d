using Tessary.Core;

namespace Tessary;

/// <summary>The library of sprites, costumes, backdrops and sounds.</summary>
internal static partial class Texts
{
    public static readonly Phrase NothingFound = new("Nothing has that name. Try another word.", "没有找到，换个词试试吧。");
    public static readonly Phrase HoldToListen = new("Hold to listen. Slide off if you don't want it.", "按住试听，不想要就移开再松手。");
    public static readonly Phrase CouldNotAdd = new("It could not be added. Please check the network.", "添加失败，请检查网络后重试。");
    public static readonly Phrase NewSpriteName = new("Sprite1", "角色1");
}
