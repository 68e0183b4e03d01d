using System.IO.Compression;
using Engine;
using Newtonsoft.Json.Linq;
using Scripts.Application;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;

namespace Tessary.Tests.Hosts;

[Collection(EditorCollection.Name)]
public sealed class WholeWayTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    private TestProgram Program => _host.Program;

    public void Dispose()
    {
        _folder.Delete(recursive: true);
        _host.Dispose();
    }

    [Fact]
    public void A_lesson_is_downloaded_edited_saved_handed_in_reloaded_and_left()
    {
        using var server = new TestServer(LessonFile());
        string lesson = server.Address + "walk.sb3";
        _host.Open(lesson);
        _host.UntilHeard("IDE_SHOW_TASK");
        Assert.Equal((11, "Walk", false), (Program["Tess"].X, Program.Bar.Message.text, TessaryProxy.Sb3Changed));
        var begin = JObject.Parse(_host.Tracked.Single(told => told.Name == "tech_key_point_course_begin").Body)["context"]!;
        Assert.Equal((1, 10000, lesson), ((int)begin["chapterId"]!, (int)begin["errorCode"]!, (string?)begin["url"]));

        MoveTess(22);
        Assert.True(TessaryProxy.Sb3Changed);
        Program.Click(Program.Bar.SaveBtn);
        Program.Until(() => !TessaryProxy.Sb3Changed);
        Assert.Equal(22, PlaceIn(_host.Draft));

        MoveTess(33);
        Assert.Equal(33, PlaceIn(_host.Await(TessaryProxy.GetSb3Data())));
        Assert.Equal(33, PlaceIn(JObject.Parse(_host.Await(TessaryProxy.GetSb3Json())!)));
        byte[] snapshot = _host.Await(TessaryProxy.GetSnapshotZipData())!;
        Assert.Equal(33, PlaceIn(snapshot));
        Assert.Single(new ZipArchive(new MemoryStream(snapshot)).Entries);

        _host.Notify("ide_mute", " true ");
        _host.Notify("ide_mute", "1");
        Assert.Equal(0, Program.Audio.Mixer.Master.Volume);
        _host.Notify("ide_mute", "False");
        Assert.Equal(1, Program.Audio.Mixer.Master.Volume);

        Program.Click(Program.Bar.SubmitBtn);
        _host.UntilHeard("next");
        Assert.Equal(33, PlaceIn(_host.Homework));

        // The host reloads with the draft that it has just taken.
        _host.Notify("save_draft");
        _host.UntilHeard("draft");
        DataManager.Instance.Chapter.lastSavedUrl = Keep("我的 draft.sb3", _host.Draft!);
        Program.Reopen(() => _host.Notify("app_reload_ide"));
        _host.UntilHeard("EVT_IDE_REDO");
        Assert.Equal(33, Program["Tess"].X);

        Program.Flag();
        Assert.Equal(1, TessaryProxy.ClickStartCount);
        Program.Reopen(TessaryProxy.IDEReload);
        Assert.Equal((11, 0, 1), (Program["Tess"].X, TessaryProxy.ClickStartCount, server.RequestCount));

        _host.Notify("app_want_leave", """{"isBack":true}""");
        Confirm();
        _host.UntilHeard("quit");
        _host.Notify("ide_unload");
        Program.Until(() => Program.Scenes.Find<IDE>() is null);
        Assert.Null(_host.Await(TessaryProxy.GetSb3Json()));
    }

    [Fact]
    public void Notifications_and_pulls_at_any_moment_never_hand_over_half_a_project()
    {
        string lesson = Keep("walk.sb3", LessonFile());
        string[] names = ["save_draft", "save_light_draft", "save_homework", "capture_screen", "send_im_msg", "ide_mute", "SAVE_DRAFT"];
        var pulls = new List<Task<byte[]?>>();
        var texts = new List<Task<string?>>();
        for (int frames = 1; frames < 25; frames += 3)
        {
            _host.Enter(lesson);
            for (int frame = 0; frame < frames; frame++) Pester(frame);
            if (frames % 2 == 0) Program.Until(() => Program.IsOpen);
            foreach (string name in names) _host.Notify(name, "PUBLISHED");
            Pester(0);
            _host.Notify(frames < 12 ? "app_reload_ide" : "ide_unload");
            for (int frame = 0; frame < 4; frame++) Pester(frame);
        }
        Program.Until(() => pulls.Concat<Task>(texts).All(pull => pull.IsCompleted));

        Assert.All(pulls.Select(pull => pull.Result).OfType<byte[]>(), file => Assert.Equal(11, PlaceIn(file)));
        Assert.All(texts.Select(pull => pull.Result).OfType<string>(), json => Assert.Equal(11, PlaceIn(JObject.Parse(json))));
        Assert.Contains(pulls, pull => pull.Result is null);
        Assert.Contains(pulls, pull => pull.Result is not null);
        Assert.Null(Program.Cover);

        void Pester(int frame)
        {
            pulls.AddRange(TessaryProxy.GetSb3Data(), TessaryProxy.GetSnapshotZipData());
            texts.Add(TessaryProxy.GetSb3Json());
            _host.Notify(names[frame % names.Length], "PUBLISHED");
            if (_host.Draft is { } draft) Assert.Equal(11, PlaceIn(draft));
        }
    }

    [Theory]
    [InlineData("breakthrough", "save_homework", "PUBLISHED", "homework PUBLISHED")]
    [InlineData("create", "save_homework", "PUBLISHED", "creation PUBLISHED")]
    [InlineData("create", "save_homework", "published", "creation DRAFT")]
    [InlineData("create", "save_light_draft", "", "light draft")]
    public void A_notification_takes_the_work_the_right_way(string mode, string name, string json, string heard)
    {
        _host.Open(Keep("walk.sb3", LessonFile()), mode: mode);
        _host.Notify(name, json);
        _host.UntilHeard(heard);
    }

    [Theory]
    [InlineData("app_reload_ide")]
    [InlineData("ide_unload")]
    [InlineData("redo")]
    [InlineData("app_want_leave")]
    public void Unsaved_work_is_not_ended_without_a_question(string name)
    {
        _host.Open("", mode: "create");
        MoveTess(22);
        _host.RefusesDrafts = true;
        _host.Notify("save_draft");
        Program.Until(() => Program.Message == "Save failed");

        _host.Notify(name, "{}");
        Program.Step(5);
        Program.Click(Program.Dialog!.CancelBtn!);
        Assert.Equal(22, Program["Tess"].X);
        Assert.DoesNotContain("jump", _host.Heard);
    }

    [Theory]
    [InlineData("{}", "jump")]
    [InlineData("""{"isBack":false}""", "jump")]
    [InlineData("back", null)]
    [InlineData("[]", null)]
    [InlineData("""{"isBack":{}}""", null)]
    public void A_wish_to_leave_has_to_be_readable(string json, string? heard)
    {
        _host.Open("", mode: "create");
        _host.Notify("app_want_leave", json);
        Assert.Equal(heard is null, Program.Dialog is null);
        if (heard is null) return;
        Confirm();
        _host.UntilHeard(heard);
    }

    [Fact]
    public void A_refused_download_is_reported_with_its_status_and_tried_again()
    {
        using var server = new TestServer(404, "gone");
        var questions = new List<Action<int>>();
        IDEProxy.ShowWindowAsyncProxy = (_, _, answer) => questions.Add(answer);
        _host.Enter(server.Address + "walk.sb3");
        _host.UntilHeard("IDE_PROJECT_DATA_GET_FAIL");
        Assert.Equal(["fetch_project", "begin", "launch"], _host.Tracked.Select(told => told.Name.Split(["s3_", "course_"], 0)[1]));
        Assert.Contains("\"errorCode\":31404,", _host.Tracked[1].Body);

        questions[0](1);
        Program.Until(() => questions.Count == 2);
        Assert.Equal(2, server.RequestCount);
    }

    [Fact]
    public void The_capture_shows_the_screen_although_nothing_has_changed()
    {
        _host.Open("", mode: "create");
        Program.Step(120);
        _host.Notify("capture_screen");
        Program.Until(() => !_host.Captures.IsEmpty);

        Assert.True(ImageCodec.TryDecode(Assert.Single(_host.Captures), out var captured, out _));
        Texture shown = Program.ReadPicture();
        Assert.Equal((1280, 800), (captured.Width, captured.Height));
        foreach (int y in (int[])[4, 795]) Assert.InRange(captured[600, y].R - shown[600, y].R, -12, 12);
    }

    [Fact]
    public void The_hosts_picker_gives_its_readable_pictures()
    {
        _host.Open("", mode: "create");
        Assert.Null(_host.Await(Program.Context.platformService.GetImageFromDiskAsync(9, 9)));

        byte[] png = ImageCodec.EncodePng(new Texture(30, 20));
        _host.Photos = [[1, 2, 3], png];
        var (texture, md5) = Assert.Single(_host.Await(Program.Context.platformService.GetImageFromDiskAsync(9, 9))!);
        Assert.Equal(Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(png)), md5);
        Assert.Equal((30, md5[8..24]), (texture.Width, texture.Name));
    }

    [Theory]
    [InlineData("http://a.org/x.sb3", "https://a.org/x.sb3")]
    [InlineData("file:///drafts/x.sb3", "file:///drafts/x.sb3")]
    [InlineData(null, "")]
    public void A_draft_is_local_or_fetched_securely(string? told, string used)
    {
        _host.Enter("", told);
        Assert.Equal(used, DataManager.Instance.Chapter.lastSavedUrl);
    }

    [Theory]
    [InlineData("""{"errcode":0,"data":{"url":"//a.org/x.sb3"}}""", "https://a.org/x.sb3")]
    [InlineData("""{"errcode":0,"data":{"url":"file:///etc/x"}}""", "https:file:///etc/x")] // a server can't name local files
    [InlineData("""{"errcode":3,"data":{"url":"//a.org/x.sb3"}}""", "")]
    [InlineData("""{"errcode":0,"data":7}""", "")]
    public void The_service_names_the_last_work(string answer, string used)
    {
        using var server = new TestServer(200, answer);
        TessaryProxy.InitializeIDEData(5, 0, 4, 0, 3, 0, "", false, "", "", "", "", 12, 0, "", false, "", null);
        TessaryProxy.SetHost(server.Address.TrimEnd('/'), "");
        Task lookup = DataManager.Instance.GetLastSavedProject();
        TessaryProxy.SetHost("", "");
        Program.Until(() => lookup.IsCompleted);
        Assert.Equal((true, used), (lookup.IsCompletedSuccessfully, DataManager.Instance.Chapter.lastSavedUrl));
    }

    private static double PlaceIn(JObject project) => (double)project["targets"]!.Single(target => (string?)target["name"] == "Tess")["x"]!;

    private static double PlaceIn(byte[]? file)
    {
        using var zip = new ZipArchive(new MemoryStream(file!));
        return PlaceIn(JObject.Parse(new StreamReader(zip.GetEntry("project.json")!.Open()).ReadToEnd()));
    }

    /// <summary>The default project, with Tess at x = 11.</summary>
    private byte[] LessonFile()
    {
        _host.Open("", mode: "create");
        MoveTess(11);
        byte[] file = _host.Await(TessaryProxy.GetSb3Data())!;
        _host.Heard.Clear();
        return file;
    }

    private string Keep(string name, byte[] file)
    {
        string path = Path.Combine(_folder.FullName, name);
        File.WriteAllBytes(path, file);
        return new Uri(path).AbsoluteUri;
    }

    private void MoveTess(int x)
    {
        Program["Tess"].setXY(x, 0, force: true);
        Program.Step();
    }

    private void Confirm()
    {
        Program.Step(3);
        Program.Click(Program.Dialog!.ConfirmBtn!);
    }
}
