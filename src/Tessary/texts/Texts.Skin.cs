/*
 * Pairs the English and Chinese wordings for adding a sprite, the space key and mending a program
 * by tapping a block.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>The screen of the lessons.</summary>
internal static partial class Texts
{
    public static readonly Phrase AddSpriteToLesson = new("New Sprite", "添加角色");
    public static readonly Phrase SpaceKey = new("Space", "空格");
    public static readonly Phrase TapBlockToFix = new("Tap the block to fix the program", "请点击代码块，修正程序");
}
