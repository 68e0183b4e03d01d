using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Hosts;

[Collection(EditorCollection.Name)]
public sealed class TrackerTests : IDisposable
{
    private const string Prefix = "app_learning_class_s3_";

    private readonly TestHost _host = new();

    public TrackerTests()
    {
        _host.Open("", mode: "create");
        _host.Tracked.Clear();
    }

    private EventTracker Tracker => _host.Program.Context.tracker;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Events_have_their_names_and_bodies()
    {
        string gap = "\r\n" + new string(' ', 26);
        (Action Send, string Name, string Body)[] cases =
        [
            (Tracker.Track_SoundRecordAddConfirm, Prefix + "sound_record_addConfirm", "{}"),
            (() => Tracker.Track_SoundPlay(2), Prefix + "sound_play", """{"handlingId":"2"}"""),
            (() => Tracker.Track_SoundPlay(3), Prefix + "sound_play", """{"handlingId":"3"}"""),
            (() => Tracker.Track_SoundNewSelect("ab", "Pop"), Prefix + "soundNew_select", """{"material":{"materialId":"ab","name":"Pop"}}"""),
            (() => Tracker.Track_FetchProject(false), Prefix + "fetch_project", """{"result":"fail","errorMessage":""}"""),
            (() => Tracker.Track_Submit(true, "unused"), Prefix + "submit", """{"result":"success"}"""),
            (() => Tracker.Track_AutoSave(AutoSaveMode.Success, 40, null), Prefix + "autosave", """{"result":"success","consumedTime":"40"}"""),
            (() => Tracker.Track_BlockAttach(BlockAttachMode.Embed, null), Prefix + "block_attach", """{"type":"embed","embedBlockId":""}"""),
            (() => Tracker.Track_CommentFoldClick(Host.CommentType.Workspace, "c"), Prefix + "comment_fold_click", """{"type":"canvas","commentId":"c"}"""),
            (() => Tracker.Track_SaveFail("full"), "s3_save_fail", $"{{{gap}  \"context\":{{{gap}      \"error\":\"full\"{gap}      }}{gap}}}"),
            (
                () => Tracker.Track_CourseBegin(CourseStateCode.NetworkHttpError, "Not Found", 1500, "u", 404), "tech_key_point_course_begin",
                """{"context":{"chapterId":1,"unitId":2,"courseId":3,"classId":4,"chapterType":"101","errorCode":31404,"""
                + "\"errorInfo\":\"Not Found\",\"timeInterval\":1500,\"url\":\"u\"}}"),
        ];
        foreach (var (send, _, _) in cases) send();
        Assert.Equal(cases.Select(one => (one.Name, one.Body)), _host.Tracked);
    }

    [Fact]
    public void A_body_follows_the_sprite_and_is_json_whatever_that_is_called()
    {
        var sprite = _host.Program["Tess"];
        string[] names = ["Tess", "a\"b\\", "两\n行\u0001", "\"},\"x\":{\""];
        foreach (string name in names)
        {
            sprite.SetName(name);
            Tracker.Track_SpriteRenameClick();
        }
        Assert.Equal(names, _host.Tracked.Select(told => (string?)JObject.Parse(told.Body)["sprites"]!["name"]));
    }

    [Fact]
    public void What_a_child_does_with_blocks_is_told()
    {
        var editor = new Editor.TestEditor(_host.Program);
        editor.Tap(editor.Tab("Looks"));
        _host.Program.Step(30);
        BlockSvg show = editor.Drag(editor.Offered("show"), editor.EmptyPlace);
        BlockSvg hide = editor.Drag(editor.Offered("hide"), show.nextConnection!);
        editor.Tap(show);
        editor.OpenMenu(editor.Grip(hide));
        editor.Choose("Delete Block");

        Assert.Equal(
            [
                """toolbox_click {"status":"unfold","name":"looks"}""", """block_drag {"type":"toolbox"}""", "block_drop_in {}",
                """block_drag {"type":"toolbox"}""", $$"""block_attach {"type":"other","belowBlockId":"{{show.Id}}"}""", "block_drop_in {}",
                "block_simuClick {}", "block_longClick {}", "block_remove {}",
            ],
            _host.Tracked.Select(told => $"{told.Name[Prefix.Length..]} {JObject.Parse(told.Body).ToString(0)}"));
    }
}
