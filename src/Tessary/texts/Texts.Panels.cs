/*
 * Pairs English and Chinese wordings for reordering sprites and rows, naming first items, and
 * explaining why a picture or a recording failed. The strings carry their own line breaks and
 * punctuation, so a change of length alters the layout in one language alone.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>Texts of the panels for sprites, costumes and sounds.</summary>
internal static partial class Texts
{
    public static readonly Phrase DragSpritesHint = new(
        "Drag the sprites into the order you like.\nClick here when you are done.", "拖动角色来调整顺序。\n完成后点一下这里。");

    public static readonly Phrase DragRowsHint = new("Hold a row to move it", "按住一行可以移动它");
    public static readonly Phrase NoSoundsYet = new("No sounds yet. Choose one below, or record your own.", "还没有声音。在下面选一个，或者自己录一个吧。");
    public static readonly Phrase EditItem = new("Edit", "编辑");
    public static readonly Phrase FirstCostumeName = new("costume1", "造型1");
    public static readonly Phrase FirstRecordingName = new("recording1", "录音1");

    /// <summary>
    /// Both wordings hold one {0} for the name, inside the quotation marks of their language. A new
    /// wording must keep it, or the message no longer tells which picture failed.
    /// </summary>
    public static readonly Phrase PictureNotReadable = new(
        "\"{0}\" could not be added.\nIt is damaged, too large or not a picture.", "无法添加“{0}”。\n它已损坏、太大，或者不是图片。");

    public static readonly Phrase PicturesNotChosen = new("The pictures could not be opened.", "无法打开图片。");

    public static readonly Phrase NoMicrophone = new("No microphone was found. Plug one in and try again.", "没有找到麦克风，请接上后再试一次。");
    public static readonly Phrase MicrophoneRefused = new("Please allow Tessary to use the microphone.", "请为 Tessary 开启麦克风权限。");
    public static readonly Phrase DiscardRecording = new("Your recording is not saved. Throw it away?", "录音还没有保存，要丢掉吗？");
}
