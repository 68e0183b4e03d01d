/*
 * Pairs English and Chinese wordings for the top bar, for saving and quitting, and for the file
 * dialog. RunTime, WorkOf and ReplaceFile are format strings that need one argument. Some entries
 * share their English text but differ in Chinese, so equal English words are no reason to merge
 * two of them.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>The top bar, saving, and the file dialog.</summary>
internal static partial class Texts
{
    /// <summary>
    /// Reads like OpenFile in English, but the Chinese wording says that a local file is loaded,
    /// where OpenFile has the bare verb.
    /// </summary>
    public static readonly Phrase OpenLocal = new("Open", "加载本地文件");
    /// <summary>
    /// Differs from SaveFile in Chinese alone, which adds here that the work is saved to this
    /// computer.
    /// </summary>
    public static readonly Phrase SaveLocal = new("Save", "保存到本地");
    public static readonly Phrase CloseProgram = new("Close", "关闭");
    public static readonly Phrase EditWhiteList = new("Edit white list", "编辑白名单");
    public static readonly Phrase SaveAnswer = new("Save answer", "保存答案");
    public static readonly Phrase Ok = new("OK", "确定");
    public static readonly Phrase Done = new("Done", "完成");
    public static readonly Phrase PauseWorld = new("Pause", "暂停");
    public static readonly Phrase ResumeWorld = new("Continue", "继续");
    /// <summary>
    /// The format 0.00 keeps two decimals and a leading zero: 7 gives 7.00 and 0.5 gives 0.50.
    /// </summary>
    public static readonly Phrase RunTime = new("Run time: {0:0.00}", "运行时间: {0:0.00}");
    public static readonly Phrase WorkOf = new("{0}'s work", "{0}的作品");
    public static readonly Phrase WorkOfNobody = new("My work", "的作品");
    public static readonly Phrase QuitProgram = new("Quit the program", "退出应用");
    public static readonly Phrase Quit = new("Quit", "退出");
    public static readonly Phrase Submitted = new("Submitted", "提交成功");
    public static readonly Phrase LowMemory = new("Memory is running out. Please close other programs.", "内存不足，请清理内存");
    public static readonly Phrase CouldNotStart = new("Sorry, the editor could not start.", "抱歉，编辑器没能启动。");

    /// <summary>
    /// The Chinese title names the Sb3 format; the English one speaks of a project in general.
    /// </summary>
    public static readonly Phrase OpenTitle = new("Open a project", "打开本地Sb3");
    public static readonly Phrase SaveTitle = new("Save to", "保存到");
    public static readonly Phrase NewProjectName = new("My project", "我的作品");
    /// <summary>
    /// {0} stands inside the quotation marks of each language, so the argument is the bare name.
    /// </summary>
    public static readonly Phrase ReplaceFile = new("\"{0}\" is already there. Replace it?", "“{0}”已经存在，要替换它吗？");
    public static readonly Phrase Replace = new("Replace", "替换");
    public static readonly Phrase ReplaceWork = new(
        "Another project would take the place of your work here. Open it anyway?", "打开其他作品会替换你在这里的作品，是否继续打开？");
    /// <summary>
    /// This and the next two phrases part the reasons for a failed save by what the user can do: a
    /// full disk calls for more room or another place, the other two for another name or folder.
    /// </summary>
    public static readonly Phrase DiskIsFull = new(
        "The disk is full. Make some room, or save somewhere else.", "磁盘已满。请清理空间，或保存到别的地方。");
    public static readonly Phrase MayNotWrite = new(
        "You are not allowed to write there. Try another name or folder.", "没有权限写入这里。请换一个名字或文件夹。");
    public static readonly Phrase CouldNotWrite = new(
        "The file could not be written. Try another name or folder.", "无法写入文件。请换一个名字或文件夹。");
    public static readonly Phrase StillSaving = new("Your work is still being saved ...", "作品还在保存……");
    /// <summary>
    /// Tells of an earlier save that is still running, whereas StillSaving speaks of the work
    /// itself.
    /// </summary>
    public static readonly Phrase SavedInTurn = new("The save before this one isn't finished yet ...", "上一次保存还没有完成……");
    public static readonly Phrase NotSaved = new("Your work is not saved yet.", "作品还没有保存。");
    public static readonly Phrase StayHere = new("Stay here", "留在这里");
    public static readonly Phrase DontWait = new("Don't wait", "不等了");

    public static readonly Phrase OpenFile = new("Open", "打开");
    public static readonly Phrase SaveFile = new("Save", "保存");
    public static readonly Phrase FileName = new("Name", "文件名");
    public static readonly Phrase ChooseInOtherWindow = new("Choose the file in the other window.", "请在另一个窗口中选择文件。");
    public static readonly Phrase CannotFindIt = new("I can't find it", "找不到那个窗口");
    /// <summary>
    /// Three phrases explain an empty list: a folder with nothing to choose, a place without
    /// projects, and a folder that can't be opened.
    /// </summary>
    public static readonly Phrase FolderIsEmpty = new("Nothing to choose in this folder", "这个文件夹里没有可选的文件");
    public static readonly Phrase NothingSavedHere = new("No projects here yet", "这里还没有作品");
    public static readonly Phrase FolderIsClosed = new("This folder can't be opened", "无法打开这个文件夹");
    public static readonly Phrase NoSuchFile = new("There is no file of this name.", "没有这个文件。");
    public static readonly Phrase NoSuchFolder = new("There is no such folder.", "没有这个文件夹。");
}
