/*
 * Checks the events that the editor reports about its use, as they reach the host. The first two
 * tests call EventTracker directly, the others work the blocks through TestEditor; both read
 * host.Tracked, where the Bridge puts each name and body in order. Opened empties that list, so it
 * starts with what the test itself does. Bodies are mostly compared as text, so the order of keys
 * and the spacing count.
 */
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Hosts;

[Collection(EditorCollection.Name)]
public sealed class TrackerTests
{
    /// <summary>
    /// For most of the names; s3_save_fail, s3_block_make and the course_begin event go without it.
    /// </summary>
    private const string Prefix = "app_learning_class_s3_";

    [Fact]
    public void Events_have_their_names_and_bodies()
    {
        using var host = Opened();
        EventTracker tracker = host.Program.Context.tracker;
        // The body of s3_save_fail is spread over several lines, each starting with CR LF and 26
        // spaces, and is compared to the character.
        string gap = "\r\n" + new string(' ', 26);
        (Action Send, string Name, string Body)[] cases =
        [
            (tracker.Track_SoundRecordAddConfirm, Prefix + "sound_record_addConfirm", "{}"),
            (() => tracker.Track_SoundPlay(2), Prefix + "sound_play", """{"handlingId":"2"}"""),
            (() => tracker.Track_SoundPlay(3), Prefix + "sound_play", """{"handlingId":"3"}"""),
            (() => tracker.Track_SoundNewSelect("ab", "Pop"),
                Prefix + "soundNew_select", """{"material":{"materialId":"ab","name":"Pop"}}"""),
            (() => tracker.Track_FetchProject(false), Prefix + "fetch_project", """{"result":"fail","errorMessage":""}"""),
            (() => tracker.Track_Submit(true, "unused"), Prefix + "submit", """{"result":"success"}"""),
            (() => tracker.Track_AutoSave(AutoSaveMode.Success, 40, null),
                Prefix + "autosave", """{"result":"success","consumedTime":"40"}"""),
            (() => tracker.Track_BlockAttach(BlockAttachMode.Embed, null),
                Prefix + "block_attach", """{"type":"embed","embedBlockId":""}"""),
            (() => tracker.Track_CommentFoldClick(Host.CommentType.Workspace, "c"),
                Prefix + "comment_fold_click", """{"type":"canvas","commentId":"c"}"""),
            (() => tracker.Track_SaveFail("full"), "s3_save_fail",
                $"{{{gap}  \"context\":{{{gap}      \"error\":\"full\"{gap}      }}{gap}}}"),
            (() => tracker.Track_CourseBegin(CourseStateCode.NetworkHttpError, "Not Found", 1500, "u", 404),
                "tech_key_point_course_begin",
                """{"context":{"chapterId":1,"unitId":2,"courseId":3,"classId":4,"chapterType":"101","errorCode":31404,"""
                + "\"errorInfo\":\"Not Found\",\"timeInterval\":1500,\"url\":\"u\"}}"),
        ];
        foreach (var (send, _, _) in cases) send();
        // Compares the whole list, so a missing, additional or swapped event fails too. In the
        // last case the status 404 has to appear within errorCode 31404.
        Assert.Equal(cases.Select(one => (one.Name, one.Body)), host.Tracked);
    }

    [Fact]
    public void A_body_follows_the_sprite_and_is_json_whatever_that_is_called()
    {
        using var host = Opened();
        var sprite = host.Program["Tess"];
        // Quotes, a backslash, a line break, a control character, and a name that would close its
        // object and start another if it were pasted in without escaping.
        string[] names = ["Tess", "a\"b\\", "两\n行\u0001", "\"},\"x\":{\""];
        foreach (string name in names)
        {
            sprite.SetName(name);
            host.Program.Context.tracker.Track_SpriteRenameClick();
        }
        // Parsing undoes the escaping, so each name must come back unchanged, and in the event
        // sent while it was in use.
        Assert.Equal(names, host.Tracked.Select(told => (string?)JObject.Parse(told.Body)["sprites"]!["name"]));
    }

    [Fact]
    public void What_a_child_does_with_blocks_is_told()
    {
        using var host = Opened();
        var editor = new Editor.TestEditor(host.Program);
        editor.Tap(editor.Tab("Looks"));
        host.Program.Step(30); // the palette slides in
        // Single also proves that opening the category sent nothing else.
        Assert.Equal((Prefix + "toolbox_click", """{"status":"unfold","name":"looks"}"""), Assert.Single(host.Tracked));

        BlockSvg show = editor.Drag(editor.Offered("show"), editor.EmptyPlace with { Y = 680 }); // below the scripts that are there
        // Dropped onto the lower connection of the first block, which is why block_attach has to
        // name that one as belowBlockId.
        BlockSvg hide = editor.Drag(editor.Offered("hide"), show.nextConnection!);
        editor.Tap(show);
        editor.OpenMenu(editor.Grip(hide));
        editor.Choose("Delete Block");

        // Both drags report their start and their drop, the second an attachment in between; then
        // follow the tap, the menu and the deletion. Names lose the 22 characters of Prefix, and
        // events of other kinds are left out.
        Assert.Equal(
            [
                """block_drag {"type":"toolbox"}""", "block_drop_in {}",
                """block_drag {"type":"toolbox"}""", $$"""block_attach {"type":"other","belowBlockId":"{{show.Id}}"}""", "block_drop_in {}",
                "block_simuClick {}", "block_longClick {}", "block_remove {}",
            ],
            host.Tracked.Select(told => $"{told.Name[Prefix.Length..]} {told.Body}").Where(told => told.StartsWith("block_")));
    }

    [Fact]
    public void A_custom_block_is_reported_when_it_is_made()
    {
        using var host = Opened();
        var editor = new Editor.TestEditor(host.Program);
        VisualElement button = editor.Toolbox.Flyout.buttons.First(each => each.text == "Make a Block").View!;

        editor.Reveal(button);
        editor.Tap(button);
        host.Program.Step(3);
        editor.Tap(editor.Root.Q<CreateVariablePanelView>()!.Q("SubmitBtn")!);

        // This event comes without Prefix and with an empty body, not "{}". Others may surround
        // it, hence Contains.
        Assert.Contains(("s3_block_make", ""), host.Tracked);
    }

    private static TestHost Opened()
    {
        var host = new TestHost();
        host.Open("", mode: "create");
        // Opening sends events of its own, which would upset the exact comparisons.
        host.Tracked.Clear();
        return host;
    }
}
