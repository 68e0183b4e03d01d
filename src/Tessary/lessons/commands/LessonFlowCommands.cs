/*
 * Lets scripts report the result of a lesson to the program around the engine and end the chapter.
 * The simple blocks send one notification each. The two that finish a chapter share EndChapter,
 * which stops the challenge timer, records progress and then either shows the submit guide or
 * reports completion. Two further commands have no action of their own: one hides its script, the
 * other is a hat.
 */
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Scenes;
using static Tessary.Proxy.IDEProxy;

namespace Tessary.VM;

[CodeInterpreter("magicblocks_magicGoNext")]
internal sealed class MagicBlocks_MagicGoNext_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => SendIDENotification(IDENotification.ResultPass);
}

[CodeInterpreter("magicblocks_magicNoticePassFail")]
internal sealed class MagicBlocks_MagicNoticePassFail_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => SendIDENotification(IDENotification.ResultFail);
}

[CodeInterpreter("magicblocks_magicNoticePassFailWithInfo")]
internal sealed class MagicBlocks_MagicNoticePassFailWithInfo_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// The text is evaluated first, then the timer is stopped and the notification sent. The
    /// chapter itself is not ended here.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string info = TextReturn(block, "INFO", util);
        util.Runtime.StopChallengeExecutTimer();
        SendNotification("IDE_PASS_FAIL_WITH_INFO", info);
    }
}

/// <summary>It is there to be in a script: like all of its category it hides that script from the student.</summary>
[CodeInterpreter("magicblocks_magicHideRelatives")]
internal sealed class MagicBlocks_MagicHideRelatives_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) { }
}

/// <summary>
/// Being a hat, it starts a script and has nothing to do when it runs.
/// </summary>
[CodeInterpreter("magicblocks_magicPrecedentRunningHat", IsHat = true)]
internal sealed class MagicBlocks_MagicPrecedentRunningHat_Cmdtor : HatCmdtor;

/// <summary>A block with which a chapter ends.</summary>
internal abstract class ChapterEndCmdtor(string logName) : VoidCmdtor
{
    /// <summary>
    /// Expects the caller to have sent its own result already. With reportsRun the run is also
    /// tracked as ended with success, not as stopped.
    /// </summary>
    protected void EndChapter(Context context, bool reportsRun)
    {
        context.blockRunner.StopChallengeExecutTimer();
        context.tracker.Track_New("learning_class_processMgt_postProgress");
        context.platformService.SaveEngineLog($"{logName} Execute");
        if (reportsRun) TrackBlockRunEnd(isStoped: false, isSuccess: true);

        DataChapter chapter = context.dataManager.dataChapter;
        context.platformService.SaveEngineLog(
            $"chapterId = {chapter.chapterId}, chapterMode = {chapter.mode}, chapterUrl = {chapter.chapterUrl}");
        // A breakthrough chapter that is corrected by hand is not complete yet, so the student is
        // led to submit it. All other chapters complete at once, and the project is to be saved
        // unless this is a guide class.
        if (chapter is { mode: ChapterMode.BREAKTHROUGH, correctType: CorrectType.MANUAL }) context.screen.ShowSubmitGuide();
        else context.platformService.OnChapterComplete(needSaveProject: !VEStaticData.IsGuideClass);
    }
}

[CodeInterpreter("procedures_next_study")]
internal sealed class Procedures_Next_Study_Cmdtor() : ChapterEndCmdtor("procedures_next_study")
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => EndChapter(util.Target.context, reportsRun: true);
}

/// <summary>Its text is five parts joined by underscores: a word for the result, stars, two bonuses and the kind of the stars.</summary>
[CodeInterpreter("magicblocks_magicGoNextWithInfo")]
internal sealed class MagicBlocks_MagicGoNextWithInfo_Cmdtor() : ChapterEndCmdtor("magicblocks_magicGoNext")
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string info = TextReturn(block, "INFO", util);
        // The text "ok_3_1_0_2" gives the result "ok", starScore 3, timePlus 1, blockPlus 0 and
        // starType "2". An underscore inside the word makes six parts, and the whole text is then
        // rejected.
        string[] parts = info.Split('_');
        if (parts.Length != 5)
        {
            ScriptLog.Warn($"info str {info} is not format");
            // The chapter still ends after a malformed text, but with zeros in place of stars and
            // bonuses.
            parts = ["000", "0", "0", "0", "0"];
        }

        // The host's time is preferred; a negative one means it has none. Despite its key, costSec
        // below carries whole milliseconds: 12.5 seconds are sent as 12500.
        float seconds = GetTimeCost() is >= 0 and var ofHost ? ofHost : Timer.FullTimeSecond();
        SendNotification("CMD_GOTO_NEXT_TASK", new JObject
        {
            ["taskCompleteInfo"] = parts[0],
            ["starScore"] = new DataStruct(parts[1]).IntValue,
            ["timePlus"] = new DataStruct(parts[2]).IntValue,
            ["blockPlus"] = new DataStruct(parts[3]).IntValue,
            ["starType"] = parts[4],
            ["blockCnt"] = util.Target.context.targetManager.GetBlockCount(null, countInvisible: false),
            ["costSec"] = (int)MathF.Floor(seconds * 1000),
        });
        // Comes after the notification, so the result is sent before the chapter is completed.
        EndChapter(util.Target.context, reportsRun: false);
    }
}
