/*
 * Pairs an English and a Chinese wording, in that order, for the messages about searching the
 * library, listening to a sound and adding an item, and for a new sprite's name.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>The library of sprites, costumes, backdrops and sounds.</summary>
internal static partial class Texts
{
    public static readonly Phrase NothingFound = new("Nothing has that name. Try another word.", "没有找到，换个词试试吧。");
    public static readonly Phrase ClickToListen = new("Click the loudspeaker to listen.", "点小喇叭试听。");
    public static readonly Phrase CouldNotAdd = new("It could not be added. Please check the network.", "添加失败，请检查网络后重试。");
    public static readonly Phrase NewSpriteName = new("Sprite1", "角色1");
}
