/*
 * Checks how asset files are downloaded: which answers are kept, which waiting request is sent
 * next and which file leaves a full cache. Each test opens a WebRequestHelper on a local server of
 * its own, whose answers it controls, and lets the scene run until the requests end.
 */
using Tessary.IDEGUI;
using Tessary.Tests.Projects;
using Tessary.VM;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Ide;

public sealed class WebRequestHelperTests : IDisposable
{
    /// <summary>
    /// The name is made from the picture's bytes, so other bytes sent under it can be recognised as
    /// wrong.
    /// </summary>
    private static readonly string Picture = NameOf(PngFile, "png");

    private readonly TestScene _scene = new();

    public void Dispose() => _scene.Dispose();

    [Theory]
    [InlineData("wrong bytes")]
    [InlineData("cut")]
    [InlineData("error")]
    public void A_bad_answer_gives_no_picture_and_is_not_kept(string fault)
    {
        // Only the first answer is bad; later requests get the whole picture.
        using var store = new WebServer(new(fault == "wrong bytes" ? SvgFile : PngFile, fault == "error" ? 500 : 200, fault == "cut"),
            new WebServer.Answer(PngFile));
        using WebRequestHelper files = Open(store);

        Assert.Null(_scene.Await(files.RequestImage(Picture, default)));
        Assert.Equal(0, files.cachedByteSize);
        // The first round downloads the picture and the second takes it from the cache, so the
        // server counts 2 requests for 3 calls.
        for (int i = 0; i < 2; i++) Assert.Equal(40, _scene.Await(files.RequestImage(Picture, default))!.texture!.Width);
        Assert.Equal((2, PngFile.Length), (store.Requests.Count, files.cachedByteSize));
        Assert.Equal($"/internalapi/asset/{Picture}/get/", store.Requests.First().Path);
    }

    [Fact]
    public void Of_the_requests_that_wait_the_newest_is_next_and_cancelled_ones_are_never_sent()
    {
        // Starting at zero, it holds every answer back until the test releases one.
        using var answers = new SemaphoreSlim(0);
        using var store = new WebServer(async _ =>
        {
            await answers.WaitAsync();
            return new WebServer.Answer([], 404);
        });
        using WebRequestHelper files = Open(store);
        using var scrolledAway = new CancellationTokenSource();
        // Of these 38 requests 36 are sent at once. Numbers 36 and 37 wait, and so does 38, which
        // is cancelled below.
        Task<TextureAsset?>[] requests = [.. Enumerable.Range(0, 38).Select(i => files.RequestImage($"{i}.png", default))];
        Task cancelled = files.RequestImage("38.png", scrolledAway.Token);
        AwaitRequests(36);

        scrolledAway.Cancel();
        // One answer frees one place. With 38 cancelled, 37 is the newest waiting and goes ahead
        // of 36.
        answers.Release();
        AwaitRequests(37);
        Assert.Equal("/internalapi/asset/37.png/get/", store.Requests.Last().Path);

        // One of the 38 was answered with 404, so disposing cancels the other 37.
        files.Dispose();
        // WhenAny completes without throwing when the tasks inside it were cancelled.
        _scene.Await(Task.WhenAny(Task.WhenAll(requests)));
        Assert.Equal((true, 37, 37), (cancelled.IsCanceled, requests.Count(request => request.IsCanceled), store.Requests.Count));

        void AwaitRequests(int count) => _scene.Await(Task.Run(() => SpinWait.SpinUntil(() => store.Requests.Count >= count, 60_000)));
    }

    [Fact]
    public void A_full_cache_drops_the_file_that_was_used_longest_ago()
    {
        // The sizes differ by a byte, which gives each file its own contents and name.
        byte[][] large = [.. Enumerable.Range(0, 3).Select(i => new byte[(20 << 20) + i])];
        string[] names = [.. large.Select(file => NameOf(file, "png"))];
        using var store = new WebServer(request => new WebServer.Answer(large[Array.FindIndex(names, request.Path.Contains)]));
        using WebRequestHelper files = Open(store);

        // The second use of file 0 makes file 1 the oldest, so file 1 goes when file 2 arrives.
        foreach (int i in (int[])[0, 1, 0, 2]) _scene.Await(files.RequestImage(names[i], default));

        Assert.Equal([true, false, true], names.Select(name => files.GetFromCache(name) is not null));
        Assert.Equal(large[0].Length + large[2].Length, files.cachedByteSize);
    }

    private WebRequestHelper Open(WebServer store) => new(store.Url.TrimEnd('/'), _scene.Context.storage.localHelper);
}
