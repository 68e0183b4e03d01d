/*
 * Checks the order in which a scene host wakes, starts, updates, quits and ends its components,
 * and how it swaps scenes. Tellers write a line to a shared story at each of these calls, and the
 * tests step a loop by hand and compare the lines. A comparison also empties the story, so it
 * covers just what happened since the last one.
 */
namespace Engine.Tests;

public sealed class SceneHostTests : IDisposable
{
    private readonly TestLoop _ui = new();
    private readonly SceneHost _scenes;
    private readonly List<string> _story = [];

    public SceneHostTests() => _scenes = new SceneHost(_ui.Loop);

    public void Dispose() => _ui.Dispose();

    [Fact]
    public void Components_live_through_their_scene()
    {
        // Wake runs inside Add, while Start waits for the next step.
        var first = _scenes.Add(new Teller("first", _story));
        AssertStory("first wakes");
        _ui.Step();
        AssertStory("first starts", "first updates", "first updates late");
        // Tasks run after the updates and before the late updates, so this clearing drops what the
        // step has told up to then and leaves only the late updates.
        _ui.Loop.Tasks.Add(_story.Clear);
        var failing =
            _scenes.Add(new Teller("failing", _story) { OnUpdate = () => throw new InvalidOperationException("expected by a test") });
        // Its update comes after the failing one, so the destruction of the first teller shows
        // that an exception does not keep later components from updating.
        _scenes.Add(new Teller("last", _story) { OnUpdate = first.Destroy });
        _ui.Step();
        AssertStory("failing updates late", "last updates late");
        Assert.True(first.IsDestroyed && !failing.IsDestroyed);
        _scenes.Dispose();
        // All quit before the first one ends, and the destroyed teller is not called again.
        AssertStory("failing quits", "last quits", "failing ends", "last ends");
    }

    [Fact]
    public void Loading_replaces_the_scene_and_keeps_what_lasts()
    {
        var progress = new List<float>();
        var hasData = false;
        _scenes.Register("menu", scenes => scenes.Add(new Teller("menu", _story)));
        // The third argument is the preparation that Load awaits before it swaps the scenes. This
        // one reports half and then waits for the flag.
        _scenes.Register(
            "game",
            scenes => scenes.Add(new Teller("game", _story)),
            async (report, cancel) =>
            {
                report.Report(0.5f);
                await Wait.Until(() => hasData, cancel);
            });
        _scenes.AddLasting(new Teller("music", _story));
        _scenes.Load("menu");
        _ui.Step(3);
        var menu = _scenes.Find<Teller>("menu")!;
        // A delay of 1e6 milliseconds, about 17 minutes, can end here only by the cancellation of
        // the menu's lifetime.
        var waitsInMenu = Wait.Delay(1e6, menu.Lifetime);
        // How many updates there were depends on the number of steps, so they are left out of the
        // comparison.
        _story.RemoveAll(line => line.Contains("updates"));
        AssertStory("music wakes", "music starts", "menu wakes", "menu starts");

        var loading = _scenes.Load("game", new DirectProgress(progress));
        _ui.Step(3);
        // The old scene stays active as long as the new one is still preparing.
        Assert.Equal(("menu", false, 0.5f), (_scenes.ActiveScene, loading.IsCompleted, progress.Single()));
        _story.Clear();
        hasData = true;
        _ui.Step(2);
        _story.RemoveAll(line => line.Contains("updates"));
        // The old scene ends before the new one wakes. It does not quit, as that call is kept for
        // the disposal of the host.
        AssertStory("menu ends", "game wakes", "game starts");
        // The final 1 comes from the host, since the preparation reported only 0.5.
        Assert.Equal(("game", true, 1f), (_scenes.ActiveScene, loading.IsCompletedSuccessfully, progress[^1]));
        Assert.True(waitsInMenu.IsCanceled);
        Assert.Null(_scenes.Find<Teller>("menu"));
        Assert.NotNull(_scenes.Find<Teller>("music"));

        _scenes.Dispose();
        AssertStory("music quits", "game quits", "game ends", "music ends"); // a scene still uses what lasts
    }

    [Fact]
    public void Later_load_overtakes_an_earlier_one()
    {
        _scenes.Register("slow", _ => { }, (_, cancel) => Wait.Delay(100, cancel));
        _scenes.Register("quick", _ => { });
        var slow = _scenes.Load("slow");
        _ui.Step();
        _scenes.Load("quick");
        _ui.Step(20);
        // The overtaken load must end as cancelled; if it merely finished later, it would replace
        // the quick scene.
        Assert.True(slow.IsCanceled);
        Assert.Equal("quick", _scenes.ActiveScene);
        // The exception comes from the call itself, not from the returned task, so a plain action
        // is enough to catch it.
        Action loadUnknown = () => _ = _scenes.Load("unknown");
        Assert.Throws<ArgumentException>(loadUnknown);
    }

    private void AssertStory(params string[] expected)
    {
        Assert.Equal(expected, _story);
        _story.Clear();
    }

    /// <summary>
    /// Progress&lt;T&gt; would post its reports to a context or the thread pool, where they could
    /// come late. This one adds them within the call.
    /// </summary>
    private sealed class DirectProgress(List<float> reports) : IProgress<float>
    {
        public void Report(float value) => reports.Add(value);
    }

    private sealed class Teller : Component
    {
        private readonly List<string> _story;

        public Teller(string name, List<string> story) => (Name, _story) = (name, story);

        public Action? OnUpdate { get; init; }

        public override void Wake() => _story.Add($"{Name} wakes");

        public override void Start() => _story.Add($"{Name} starts");

        public override void Update()
        {
            _story.Add($"{Name} updates");
            OnUpdate?.Invoke();
        }

        public override void LateUpdate() => _story.Add($"{Name} updates late");

        public override void Quit() => _story.Add($"{Name} quits");

        public override void OnDestroy() => _story.Add($"{Name} ends");
    }
}
