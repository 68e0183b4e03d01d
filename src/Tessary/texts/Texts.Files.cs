/*
 * Supplies the messages for loading, opening and saving projects, each as a `Phrase` with the
 * English text first and the Chinese second. The phrases are made once and don't change; the
 * language is chosen where they are shown. Where a text has {0}, the caller has to fill it in.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>Opening and saving projects.</summary>
internal static partial class Texts
{
    public static readonly Phrase Loading = new("Loading ...", "努力加载中...");
    public static readonly Phrase TryAgain = new("Try again", "重试");
    public static readonly Phrase Cancel = new("Cancel", "取消");
    public static readonly Phrase OpenAnother = new("Open another", "打开其他作品");
    public static readonly Phrase PictureFiles = new("Pictures", "图片");

    public static readonly Phrase CouldNotOpen = new("The project could not be opened.", "加载编程文件失败...");
    public static readonly Phrase CouldNotFetch = new(
        "The project can't be fetched. Please check the network and try again.", "文件下载失败，请检查网络后重试");
    /// <summary>
    /// Only the English has a place for {0}, a full sentence that goes before the question. The
    /// Chinese says itself that loading failed, so nothing that is filled in shows there.
    /// </summary>
    public static readonly Phrase LoadAgain = new("{0} Load it again?", "文件加载失败，是否重新加载");
    public static readonly Phrase BeginAnew = new("Start from the beginning?", "要从头开始吗？");
    public static readonly Phrase DraftIsDamaged = new(
        "The work that you saved can't be read. What you do now will take its place.", "保存的作品无法读取，现在做的作品会替换它。");
    public static readonly Phrase StartAnew = new("Start anew", "从头开始");
    /// <summary>
    /// This and the four below each give one reason why a file was refused, as whole sentences that
    /// need nothing filled in.
    /// </summary>
    public static readonly Phrase FileIsNoProject = new("This file is not a project.", "这个文件不是作品文件。");
    public static readonly Phrase FileIsDamaged = new("The project file is damaged or incomplete.", "作品文件已损坏或不完整。");
    public static readonly Phrase FileIsTooLarge = new("The project file is too large.", "作品文件太大了。");
    public static readonly Phrase FileHasNoTargets = new("There is neither a stage nor a sprite in this project.", "这个作品里没有舞台，也没有角色。");
    public static readonly Phrase FileIsUnreadable = new("The project file can't be read.", "无法读取作品文件。");

    /// <summary>The names and texts in the default project.</summary>
    public static readonly Phrase[] DefaultProjectWords =
    [
        new("day", "白天"), new("night", "夜晚"), new("walk 1", "走路 1"), new("walk 2", "走路 2"), new("pop", "啵"), new("hello", "你好"),
        new("Hello! Click me!", "你好！点点我！"),
    ];

    /// <summary>
    /// {0} stands inside the English sentence but opens the Chinese one. The sentence must
    /// therefore stay whole and can't be put together from parts.
    /// </summary>
    public static readonly Phrase UnknownBlocks = new(
        "Some scripts of {0} use blocks that are not known here. They stay in the project, but are not shown.",
        "{0} 的一些脚本含有这里没有的积木。它们会保留在作品中，但不会显示。");
}
