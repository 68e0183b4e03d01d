/*
 * Records what lesson blocks report to the surrounding host and compares the record with expected
 * text. The constructor points the static IDEProxy delegates at one list, a test runs a small
 * script project for a few frames, and the list is joined and compared. State shared through
 * statics is reset before and after each test, because the delegates would otherwise go on writing
 * to the list of a finished test.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.Tests.Blocks;
using Tessary.Tests.Hosts;
using Tessary.Tests.VM;

namespace Tessary.Tests.Lessons;

[Collection(EditorCollection.Name)]
public sealed class LessonFlowTests : IDisposable
{
    /// <summary>
    /// The clock delegate returns 12.3456 seconds, which appears here as 12345, so thousandths are
    /// cut off and not rounded.
    /// </summary>
    private const string Rest = "'blockCnt':0,'costSec':12345} complete True";

    private readonly List<string> _heard = [];

    public LessonFlowTests()
    {
        SceneState.Reset();
        DataManager.Instance.dataChapter.Restore();
        IDEProxy.HandleNotification = number => _heard.Add($"{number}");
        IDEProxy.SendNotificationProxy = (name, body, _) => _heard.Add($"{name} {(body as JObject)?.ToString(Formatting.None) ?? body}");
        IDEProxy.NextChapterListener = save => _heard.Add($"complete {save}");
        IDEProxy.GetTimeCostProxy = () => 12.3456f;
    }

    /// <summary>
    /// The text done_3__2_gold splits at the underscores into five fields, and the empty third one
    /// counts as 0. With only three fields, as in a_b_c, defaults replace the whole text.
    /// </summary>
    [Theory]
    [InlineData("magicblocks_magicGoNext", "0")]
    [InlineData("magicblocks_magicNoticePassFail", "1")]
    [InlineData("magicblocks_magicHideRelatives", "")]
    [InlineData("magicblocks_magicNoticePassFailWithInfo(INFO=too far)", "IDE_PASS_FAIL_WITH_INFO too far")]
    [InlineData("procedures_next_study", "complete True")]
    [InlineData("magicblocks_magicGoNextWithInfo(INFO=done_3__2_gold)",
        "CMD_GOTO_NEXT_TASK {'taskCompleteInfo':'done','starScore':3,'timePlus':0,'blockPlus':2,'starType':'gold'," + Rest)]
    [InlineData("magicblocks_magicGoNextWithInfo(INFO=a_b_c)",
        "CMD_GOTO_NEXT_TASK {'taskCompleteInfo':'000','starScore':0,'timePlus':0,'blockPlus':0,'starType':'0'," + Rest)]
    public void The_host_is_told(string block, string expected)
    {
        using var project = new TestProject("flag " + block);
        project.Flag().Frames(2);
        Assert.Equal(expected, string.Join(' ', _heard).Replace('"', '\''));
    }

    [Fact]
    public void A_guided_lesson_is_not_saved_and_one_that_a_teacher_marks_has_to_be_handed_in()
    {
        using var screen = new TestTarget();
        using var project = new TestProject("flag procedures_next_study");
        project.Cat.context.screen = screen;
        VEStaticData.IsGuideClass = true;
        project.Flag().Frames(2);
        Assert.Null(screen.LastQuestion);

        DataChapter chapter = DataManager.Instance.dataChapter;
        (chapter.mode, chapter.correctType) = (ChapterMode.BREAKTHROUGH, CorrectType.MANUAL);
        // The record is checked only after this second run, so its single entry shows that one of
        // the two runs completed the lesson and the other asked instead.
        project.Flag().Frames(2);
        Assert.Equal(["complete False"], _heard);
        Assert.NotNull(screen.LastQuestion);
    }

    [Fact]
    public void Setting_up_ends_before_the_start_scripts_begin()
    {
        // The setup script waits before it adds its word; a start script that did not wait for it
        // would give "start setup".
        using var project = new TestProject("flag add(start, L)", "setup wait(0.2) add(setup, L)");
        project.Flag().Slices(10);
        Assert.Equal("setup start", project["L"]);
    }

    public void Dispose()
    {
        ProxyState.PutBack();
        DataManager.Instance.dataChapter.Restore();
        SceneState.Reset();
    }
}
