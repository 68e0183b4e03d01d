/*
 * Checks what the editor exchanges with its host: addresses, a query string, notifications and run
 * reports, a fetched lesson, a scaled picture. Most tests are tables of inputs and expected
 * results. Host_hears_in_order swaps the static hooks of IDEProxy for ones that write into a list,
 * and ProxyState puts the old ones back. Lesson_is_fetched_once counts the requests that reach a
 * test web server.
 */
using Engine;
using Tessary.Host;
using Tessary.Platforms;
using Tessary.Tests.Blocks;
using static Tessary.Proxy.IDEProxy;

namespace Tessary.Tests.Hosts;

/// <summary>
/// The hooks of IDEProxy are static, and xUnit doesn't run classes of one collection in parallel
/// with each other.
/// </summary>
[Collection(EditorCollection.Name)]
public class HostTests
{
    [Theory]
    [InlineData("https://a.org/x.sb3", "https://a.org/x.sb3")]
    [InlineData("http://a.org/x.sb3", "https://a.org/x.sb3")]
    [InlineData("//a.org/x.sb3", "https://a.org/x.sb3")]
    public void Handed_in_work_is_fetched_securely(string told, string used) => Assert.Equal(used, DataChapter.SecureUrl(told));

    /// <summary>
    /// An address within other text counts, and so do file addresses. A bare path, ftp and a scheme
    /// with nothing behind it don't.
    /// </summary>
    [Theory]
    [InlineData("http://localhost:5000/lesson.sb3", true)]
    [InlineData("http://server/lessons/1", true)]
    [InlineData("https://[::1]/lesson.sb3", true)]
    [InlineData("see https://a.org/x.sb3", true)]
    [InlineData("file:///lessons/x.sb3", true)]
    [InlineData("/lessons/x.sb3", false)]
    [InlineData("ftp://server/x.sb3", false)]
    [InlineData("http://", false)]
    public void Lesson_may_lie_at(string address, bool isValid) => Assert.Equal(isValid, WebRequestUtil.IsUrlValid(address));

    /// <summary>
    /// Null and "" are dropped, and the rest keeps its order. Values are escaped as UTF-8, with a
    /// space as %20 and not as a plus sign.
    /// </summary>
    [Fact]
    public void Query_leaves_out_what_is_empty() => Assert.Equal("userId=12&name=a%26b%20%E4%BD%A0&type=1", Url.Map2UrlParamsString(
        new Dictionary<string, object?> { ["userId"] = 12, ["nickName"] = "", ["name"] = "a&b 你", ["avatar"] = null, ["type"] = 1 }));

    [Fact]
    public void Host_hears_in_order()
    {
        var heard = new List<string>();
        var clock = new TestClock();
        // Comes before the hooks are set, so that whatever it reports stays out of the list.
        TrackBlockRunEnd(isStoped: true, isSuccess: false); // of a game that another test left running
        try
        {
            Clock = clock;
            HandleNotification = code => heard.Add($"{code}");
            IDEClickStartListener = () => heard.Add("click");
            SendNotificationProxy = (name, body, type) => heard.Add($"{name} {body}{type}");
            TrackProxy = (name, json) => heard.Add($"{name} {json}");

            SendIDENotification(IDENotification.ResultPass);
            SendIDENotification(IDENotification.EnterFullScreen);
            SendIDENotification(IDENotification.StartRunning);
            // Adds nothing to the list, as no run is open. The same holds for the second end
            // below, which comes after the run is closed.
            TrackBlockRunEnd(isStoped: false, isSuccess: true); // nothing has begun
            // This second passes before the run begins, so the report says 1500 ms and not 2500.
            clock.Advance(1);
            TrackBlockRunBegin();
            clock.Advance(1.5);
            TrackBlockRunEnd(isStoped: false, isSuccess: true);
            TrackBlockRunEnd(isStoped: true, isSuccess: false);
            TrackRedo();
        }
        finally
        {
            ProxyState.PutBack();
        }
        Assert.Equal(
            [
                "0", "2", "IDE_TOP_CONTAINER_STATUS False", "4", "click", "IDE_SAVE AutoSave",
                """project_start {"expend_duration":1500,"run_status":"success"}""", "project_redo ",
            ],
            heard);
    }

    [Theory]
    [InlineData(200, "project", RequestStateCode.Success, "", 0)]
    [InlineData(200, "", RequestStateCode.ZeroLengthError, "Data size is zero.", 0)]
    [InlineData(404, "gone", RequestStateCode.HttpError, "The server answered 404", 404)]
    [InlineData(0, "", RequestStateCode.InvalidUrlError, "Url is invalid.", 0)]
    public async Task Lesson_is_fetched_once(int status, string body, object state, string problem, long code)
    {
        // Status 0 stands for the row with a local path, which is refused without a request.
        using var server = new WebServer(WebServer.Answer.Text(body, status));
        var chapter = new DataChapter { chapterUrl = status == 0 ? "/home/lesson.sb3" : server.Url + "lesson.sb3" };
        var first = await chapter.GetOriginProjectData();
        Assert.Equal((state, problem, code, status == 200 && body != ""),
            (first.stateCode, first.errorInfo, first.responseCode, first.result));

        // The host tells of the same lesson again.
        var second = await new DataChapter { chapterUrl = chapter.chapterUrl }.GetOriginProjectData();
        Assert.Equal(first.result, second.result);
        // A success is reused even by a new DataChapter with the same address, so one request is
        // enough. An empty body or a 404 isn't kept, which makes two.
        Assert.Equal(status == 0 ? 0 : first.result ? 1 : 2, server.Requests.Count);
    }

    /// <summary>
    /// The picture is 400 by 200 and keeps its proportions. For 300 by 100 the ratios are 0.75 and
    /// 0.5; the smaller one gives 200 by 100.
    /// </summary>
    [Theory]
    [InlineData(100, 100, 100, 50)]
    [InlineData(400, 400, 400, 200)]
    [InlineData(300, 100, 200, 100)]
    public void Picture_shrinks_to_fit(int width, int height, int shownWidth, int shownHeight)
    {
        var picture = new Texture(400, 200);
        var shown = PlatformUtils.ScaleTextureBySize(picture, width, height);
        Assert.Equal((shownWidth, shownHeight), (shown.Width, shown.Height));
        // In the row with width 400 the picture fits already and comes back itself, not as a copy.
        Assert.Equal(width == 400, shown == picture);
    }
}
