/*
 * Supplies the notices about scripts that are missing or not shown, and in `Hints` the short names
 * for buttons without words. Each entry is a pair of English and Chinese, and a change to one
 * needs the same change in the other.
 */
using Tessary.Core;

namespace Tessary;

internal static partial class Texts
{
    /// <summary>
    /// The line break is part of the text and is set for each language by itself.
    /// </summary>
    public static readonly Phrase NoBlocksYet = new("Choose a color on the left,\nthen drag a block here.", "在左边选一种颜色，\n再把积木拖到这里。");

    /// <summary>
    /// Promises that the hidden script still runs and is saved, so it fits only where the script is
    /// kept untouched.
    /// </summary>
    public static readonly Phrase ScriptsTooLong = new(
        "A script of this sprite is too long to be shown here.\nIt runs and is saved as before.",
        "这个角色有一段脚本太长，这里显示不了。\n它照样能运行，也会保存。");

    /// <summary>
    /// {0} is the name of the variable. The quotation marks are in the text, in the style of each
    /// language, so the name is passed without any.
    /// </summary>
    public static readonly Phrase VariableInHiddenScript = new(
        "\"{0}\" can't be deleted, because a script that isn't shown here uses it.",
        "「{0}」还不能删除：有一段没有显示出来的脚本正在使用它。");

    /// <summary>What the buttons do that have only an icon.</summary>
    public static class Hints
    {
        /// <summary>
        /// Says what a click will do, not how the stage is now.
        /// </summary>
        public static readonly Phrase LargeStage = new("Make the stage big", "放大舞台");
        public static readonly Phrase SmallStage = new("Make the stage small", "缩小舞台");
        public static readonly Phrase Costumes = new("Costumes and sounds", "造型和声音");
        public static readonly Phrase Backdrops = new("Backdrops and sounds", "背景和声音");
        public static readonly Phrase Rename = new("Rename", "改名字");
        public static readonly Phrase Delete = new("Delete", "删除");
        /// <summary>
        /// This and the next two name the three ways a sprite can turn; they describe the choice
        /// and not an action.
        /// </summary>
        public static readonly Phrase TurnsFreely = new("Turns all around", "任意旋转");
        public static readonly Phrase TurnsLeftRight = new("Faces left or right", "左右翻转");
        public static readonly Phrase NeverTurns = new("Doesn't turn", "不旋转");
        public static readonly Phrase Undo = new("Undo", "撤销");
        public static readonly Phrase Redo = new("Redo", "重做");
        public static readonly Phrase ZoomIn = new("Zoom in", "放大");
        public static readonly Phrase ZoomOut = new("Zoom out", "缩小");
        public static readonly Phrase ZoomReset = new("Normal size", "恢复原来的大小");
        public static readonly Phrase FolderUp = new("One folder up", "上一级文件夹");
        public static readonly Phrase HomeFolder = new("My documents", "我的文档");

        /// <summary>
        /// From here on come the tools and colours for drawing, with words as short as a label.
        /// </summary>
        public static readonly Phrase Select = new("Select and move", "选择和移动");
        public static readonly Phrase Reshape = new("Reshape", "变形");
        public static readonly Phrase Brush = new("Brush", "画笔");
        public static readonly Phrase Eraser = new("Eraser", "橡皮擦");
        public static readonly Phrase Fill = new("Fill", "填充");
        public static readonly Phrase Text = new("Text", "文字");
        public static readonly Phrase Line = new("Line", "线段");
        /// <summary>
        /// The name says oval, but the word shown is the simpler "Circle", and the Chinese agrees.
        /// </summary>
        public static readonly Phrase Oval = new("Circle", "圆");
        public static readonly Phrase Rect = new("Rectangle", "矩形");
        public static readonly Phrase NoColor = new("No color", "不要颜色");
        public static readonly Phrase PickColor = new("Pick a color from the picture", "从图上取颜色");
    }
}
