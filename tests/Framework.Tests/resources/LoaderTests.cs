/*
 * Exercises the resource loaders against a TestApp whose bundles are built from small in-memory
 * assets. Loaders are shared and counted by reference: a start takes a hold, Release gives it
 * back, and unused ones are freed by collection or after enough loop steps. The tests step the
 * loop by hand, so they can release, restart or inspect a load at a chosen stage. Start and
 * StartAny turn short texts into loads of the various kinds, while the web tests use a local
 * server.
 */
using Engine;
using Tessary.Core;
using static TestKit.WebServer;

namespace Tessary.Framework.Tests;

public class LoaderTests
{
    /// <summary>
    /// Bundle a depends on b and c, and b on c, so loading anything from a needs three bundles. The
    /// broken picture, the bad map and the empty table are there to fail in their parsers, after
    /// their bytes have been found.
    /// </summary>
    private static readonly (string, byte[])[] Assets =
    [
        TestApp.Text("a/one.txt", "1"), TestApp.Text("a/two.txt", "2"), TestApp.Text("a/dependencies.txt", "b\nc"),
        TestApp.Text("b/three.txt", "3"), TestApp.Text("b/dependencies.txt", "c"), TestApp.Text("c/broken.png", "no picture"),
        TestApp.Text("tmx/level.tmx", "<map width='3'/>"), TestApp.Text("tmx/bad.tmx", "<"), TestApp.Text("table/Any.bytes", ""),
    ];

    /// <summary>
    /// The fixed seeds make a failing sequence repeatable.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Random_loading_and_releasing_leaves_nothing(int seed)
    {
        using var app = new TestApp(Assets);
        var random = new Random(seed);
        var held = new List<AbstractResourceLoader>();
        var seen = new HashSet<AbstractResourceLoader>();
        int started = 0, answered = 0;
        for (int i = 0; i < 1500; i++)
        {
            // Of ten numbers, three start a load, four release one, one collects and two step the
            // loop. When nothing is held, the four release numbers fall through to a step.
            switch (random.Next(10))
            {
                case < 3:
                    // The same loader can be in the list several times, because equal loads share
                    // one. Each entry stands for one hold and is released once.
                    held.Add(StartAny(random));
                    seen.Add(held[^1]);
                    // Counts an answer for each start, also when the load fails or is released
                    // before it ends; the final wait relies on the two counts meeting.
                    held[^1].AddCallback((_, _) => answered++);
                    started++;
                    break;
                case < 7 when held.Count > 0:
                    int index = random.Next(held.Count);
                    held[index].Release();
                    held.RemoveAt(index);
                    break;
                case 7: AbstractResourceLoader.DoGarbageCollect(); break;
                default: app.Loop.Step(); break;
            }

            // The reference count may exceed the entries in the list, since other loaders hold
            // their dependencies, but it must not fall below them.
            Assert.All(held, loader => Assert.True(!loader.willDispose && loader.refCount >= held.Count(other => other == loader)));
        }

        held.ForEach(loader => loader.Release());
        // Releasing does not free at once, so loads still running get steps to finish while each
        // check collects again.
        app.Loop.StepUntil(() =>
        {
            ResourceModule.Collect();
            return answered == started && AbstractResourceLoader.GetCount<AbstractResourceLoader>() == 0;
        });
        Assert.All(seen, loader => Assert.Equal((0, null), (loader.refCount, loader.resultObject)));
        Assert.Null(UIPackage.GetByName("Common"));
    }

    [Fact]
    public void Bundle_is_shared_revived_and_freed_with_its_dependencies()
    {
        using var app = new TestApp(Assets);
        AssetLoader one = AssetLoader.StartLoad("A/One.txt"), two = AssetLoader.StartLoad("a/two.txt");
        Assert.Equal("1", ((TextAsset)app.Loop.Finish(one.WaitForCompletion())).text);
        Assert.Equal(3, AbstractResourceLoader.GetCount<ABLoader>());

        // Without "now" the loader stays for a while with its result, so the next start gets the
        // same object back, already successful.
        one.Release();
        Assert.True(AssetLoader.StartLoad("A/One.txt") == one && one.isSuccess);
        // This frees the asset loader without delay, yet the bundles stay at three because "two"
        // comes from the same bundle a.
        one.Release(now: true);
        Assert.Equal(3, AbstractResourceLoader.GetCount<ABLoader>());
        two.Release();
        // No collection is requested here: 4200 steps alone must be enough for the unused loaders
        // to go.
        app.Loop.Step(60 * 70);
        Assert.Equal(0, AbstractResourceLoader.GetCount<AbstractResourceLoader>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Asset_that_was_given_up_while_loading_can_be_loaded_again(bool waitsForTheBundle)
    {
        using var app = new TestApp(Assets);
        AssetLoader.StartLoad("a/one.txt").Release();
        app.Loop.Step(2);
        // Picks the stage at which the load is taken up again: after two steps, or once the bytes
        // loaders of all three bundles exist and no web load is running.
        if (waitsForTheBundle)
            app.Loop.StepUntil(() => AbstractResourceLoader.GetCount<BytesLoader>() == 3 && WwwLoader.WWWLoadingCount == 0);
        Assert.Equal("1", app.Loop.Finish(AssetLoader.LoadTextAsync("a/one.txt"))?.text);
    }

    /// <summary>
    /// Each row breaks at another stage, such as a missing bundle, a bundle without the wanted
    /// picture, or bytes that are found but are no image. The star stands for the platform folder.
    /// Messages are compared by their start because a path or stack may follow.
    /// </summary>
    [Theory]
    [InlineData("asset", "none/x.txt", "Load AssetLoader Failed when Finished: none/x.txt.ab")]
    [InlineData("asset", "c/broken.png", "Asset is NULL: c/broken.png.ab")]
    [InlineData("all", "scene/app", "isStreamedSceneBundle: scene/app.ab")]
    [InlineData("bytes", "none", "[BytesLoader]Not Found : none")]
    [InlineData("texture", "Bundles/*/a.ab", "[Texture2DLoader]Invalid bytes: Bundles/")]
    [InlineData("map", "bad", "[TmxLoader]Parse Error:bad")]
    [InlineData("table", "Any", "[TableLoader]Parse Error: Any. System.NotImplementedException: TableLoader.loadTableData")]
    [InlineData("package", "None", "Load UIPackage Failed when Finished: ui/None.ab")]
    [InlineData("scene", "App/App", "Load Scene Failed: scene/App/App.scene")] // has a bundle, but the program lacks it
    public void Failed_load_says_why(string kind, string url, string error)
    {
        using var app = new TestApp(Assets);
        AbstractResourceLoader loader = Start(kind, url, async: true);
        Assert.StartsWith(error, Assert.Throws<ResourceLoaderException>(() => app.Loop.Finish(loader.WaitForCompletion())).Message);
    }

    [Theory]
    [InlineData(false, 15)]
    [InlineData(true, 1)]
    public void Newest_web_loads_start_first_and_only_so_many(bool byQueue, int atOnce)
    {
        using var app = new TestApp();
        // The server answers nobody until the gate opens, so requests that have started stay open
        // and can be counted.
        var gate = new TaskCompletionSource<Answer>();
        using var server = new WebServer(_ => gate.Task);
        ResourceModule.LoadByQueue = byQueue;
        WwwLoader[] loaders = [.. Enumerable.Range(0, 20).Select(i => WwwLoader.StartLoad(server.Url + i))];
        app.Loop.Step(5);
        // Of 20 loaders the last 15 have a request, indexes 5 to 19; with the queue it is index 19
        // alone.
        Assert.Equal(loaders[^atOnce..], loaders.Where(loader => loader.request != null));

        gate.SetResult(new Answer(ImageCodec.EncodePng(new Texture(3, 2))));
        // Same address as the first loader but another load type: this one yields a texture, while
        // the plain one must have none.
        WwwLoader picture = WwwLoader.StartLoad(server.Url + 0, loadType: WwwLoader.LoadType.Texture);
        app.Loop.StepUntil(() => loaders.All(loader => loader.isSuccess) && picture.isSuccess);
        Assert.Equal((3, null), (picture.texture?.Width, loaders[0].texture));
    }

    [Fact]
    public void Scene_change_reports_to_the_loading_view()
    {
        using var app = new TestApp();
        // Keeps the scene's preparation unfinished, so the loading view stays up long enough to be
        // examined.
        var prepared = new TaskCompletionSource();
        app.Scenes.Register("App", _ => { }, (progress, _) =>
        {
            progress.Report(0.5f);
            return prepared.Task;
        });
        app.Loop.Finish(UIModule.GetObjectAsync(ViewNavigator.LoadingView));
        KxTask change = AppModule.ChangeSceneAsync("App", 100, showLoading: true);
        // A reported progress of 0.5 shows as 75 on the bar when the change is asked to end at
        // 100.
        app.Loop.StepUntil(() => app.Panel.root.Q<UIProgressBar>()?.value == 75);
        app.Loop.StepUntil(() => app.Panel.root.Q<UIAnimationLoader>()?.layout.width == 152);
        prepared.SetResult();
        app.Loop.Finish(change);
        Assert.Equal(("App", 100), (app.Scenes.ActiveScene, app.Panel.root.Q<UIProgressBar>()?.value));
    }

    [Fact]
    public void Waits_take_the_mirror_that_answers_and_store_only_the_right_bytes()
    {
        using var app = new TestApp();
        using var server = new WebServer(request => Answer.Text("abc", request.Path.StartsWith("/bad") ? 404 : 200));
        // The first mirror answers 404, so the hit is index 1, counted from zero.
        var mirrors = new WaitDownloadAtLeast([server.Url + "bad", server.Url], "file", null);
        app.Loop.Finish(mirrors.AsTask());
        Assert.Equal((1, "abc"), (mirrors.hit, mirrors.text));

        string path = Path.Combine(app.Files.UserFolder, "file");
        // With a digest that does not match, the wait still ends normally but no file is left at
        // the path. The digest further down is the MD5 of "abc".
        app.Loop.Finish(new WaitDownload(server.Url, path, "00").AsTask());
        Assert.False(File.Exists(path));
        app.Loop.Finish(new WaitDownload(server.Url, path, "900150983CD24FB0D6963F7D28E17F72").AsTask());
        Assert.Equal("abc", File.ReadAllText(path));
    }

    /// <summary>
    /// The list mixes good and failing loads that overlap in their bundles, and about one in four
    /// runs synchronously. All choices come from the given generator, which keeps a run repeatable.
    /// </summary>
    private static AbstractResourceLoader StartAny(Random random)
    {
        string[] loads =
        [
            "asset a/one.txt", "asset a/two.txt", "asset b/three.txt", "asset c/broken.png", "asset none/x", "all a", "bundle b.ab",
            "bytes Bundles/*/c.ab", "texture Bundles/*/c.ab", "map level", "map bad", "table Any", "package Common",
        ];
        string[] load = loads[random.Next(loads.Length)].Split(' ');
        return Start(load[0], load[1], async: random.Next(4) > 0);
    }

    private static AbstractResourceLoader Start(string kind, string url, bool async) => kind switch
    {
        "asset" => AssetLoader.StartLoad(url, null, async),
        "all" => MultiAssetLoader.StartLoad(url, null, async),
        "bundle" => ABLoader.StartLoad(url, null, async),
        "bytes" => BytesLoader.StartLoad(url.Replace("*", Installation.Platform), async),
        "texture" => Texture2DLoader.StartLoad(url.Replace("*", Installation.Platform), null, async),
        "map" => TmxLoader.StartLoad(url, null, async),
        "table" => TableLoader.StartLoad(url, null, async),
        "package" => UIPackageLoader.StartLoad(url, null, async),
        _ => SceneLoader.StartLoad(url),
    };
}
