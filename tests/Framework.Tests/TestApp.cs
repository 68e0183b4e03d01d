using System.Security.Cryptography;
using System.Text;
using Engine;
using Tessary.Core;
using Tessary.Packer;
using Toolkit;

namespace Tessary.Framework.Tests;

/// <summary>One run of the framework, on the files of an <see cref="Installation"/>, with a screen in memory.</summary>
internal sealed class TestApp : IDisposable
{
    private readonly Installation? _own;

    /// <summary>The modules run and the manifest is read, but no host module is started.</summary>
    public TestApp(params (string Path, byte[] Bytes)[] assets) : this(new Installation(assets), new())
    {
        _own = Files;
        MornakEngine.Instance.Initialize();
        Loop.Loop.SceneUpdates.Add(MornakEngine.Instance.Update);
        Loop.Loop.LateUpdates.Add(MornakEngine.Instance.LateUpdate);
        ViewComponent.InitializeMediatorFactories(typeof(Launcher).Assembly.GetTypes());
        Facade.RegisterCommand(MornakFacade.CMD_NAVIGATE, () => new NavigateUICommand());
        new StartupCommand().PreLoadManifest();
    }

    private TestApp(Installation files, ServiceSettings services)
    {
        Files = files;
        Scenes = new SceneHost(Loop.Loop);
        Panel = new Panel(Loop.Clock, Loop.Window.Width, Loop.Window.Height) { window = Loop.Window };
        Loop.Loop.InputReceiver = Panel;
        Loop.Loop.Layout.Add(Panel.Update);
        new AppEnvironment(Loop.Loop, Scenes, Loop.Audio.Mixer, Panel.root, files.UserFolder)
        {
            PackageFolder = files.PackageFolder, Services = services, OpenUrl = OpenedPages.Add, IsOnLocalNetwork = () => IsOnLocalNetwork,
        }.Install();
    }

    public TestLoop Loop { get; } = new(1280, 800);

    public Installation Files { get; }

    public SceneHost Scenes { get; }

    public Panel Panel { get; }

    public MornakFacade Facade => MornakFacade.Instance;

    public List<Uri> OpenedPages { get; } = [];

    public bool IsOnLocalNetwork { get; set; } = true;

    /// <summary>As the program does for "--app". The start goes on as frames pass.</summary>
    public static TestApp Launch(Installation files, string? site = null, string key = "")
    {
        var app = new TestApp(files, new ServiceSettings { UpdateSites = site is null ? [] : [site], ModuleKey = key });
        app.Scenes.Add(new Launcher());
        return app;
    }

    public static (string, byte[]) Text(string path, string text) => (path, Encoding.UTF8.GetBytes(text));

    /// <summary>Lets the start run until the host's view shows, and returns its heading.</summary>
    public string UntilHostShows()
    {
        Loop.StepUntil(() => NavigateUICommand.CurrentViewName == ViewNavigator.MainView || UIMsgBox.WindowInstance != null);
        Assert.Null(UIMsgBox.WindowInstance?.prompt);
        return Panel.root.Q<Label>(className: "heading")!.text;
    }

    /// <summary>Waits for a message box, presses a button of it, and returns what it said.</summary>
    public string Answer(string button)
    {
        Loop.StepUntil(() => UIMsgBox.WindowInstance != null);
        string prompt = UIMsgBox.WindowInstance!.prompt;
        Click(button);
        return prompt;
    }

    public void Click(string name)
    {
        Loop.Step(15);
        var middle = Panel.root.QueryAll<UIButton>(name)[^1].worldBound.center;
        Loop.Input.Click(middle.X, middle.Y);
        Loop.Step(3);
    }

    public void Dispose()
    {
        Scenes.Dispose();
        Loop.Dispose();
        _own?.Dispose();
    }
}

/// <summary>A packaged app and a user's folder, which outlive the runs of a test.</summary>
internal sealed class Installation : IDisposable
{
    public const long Version = 100;

    private readonly TempFolder _root = new();

    public Installation(params (string Path, byte[] Bytes)[] assets)
    {
        Pack(null, assets).WriteTo(Path.Combine(PackageFolder, "Bundles"), Platform, Version);
        Directory.CreateDirectory(UserFolder);
    }

    public static string Platform => ResourceModule.GetBuildPlatformName();

    public string PackageFolder => _root.PathOf("package");

    public string UserFolder => _root.PathOf("user");

    public string Downloads => Path.Combine(UserFolder, "Bundles", Platform);

    /// <summary>The test module and its app, with some assets added or replaced.</summary>
    public static Package Pack(ECDsa? key, params (string Path, byte[] Bytes)[] assets)
    {
        var package = new Package();
        package.AddFolder(Path.Combine(AssetFolder.Path, "App"));
        package.AddFolder(Path.Combine(AppContext.BaseDirectory, "TestModule"));
        package.AddModule(Path.Combine(AppContext.BaseDirectory, "TestModule.dll"), key, AppContext.BaseDirectory);
        // The log belongs to the process, and so to all tests.
        package.Add("json/log.json", """{ "targets": [], "rules": [] }"""u8.ToArray());
        foreach (var (path, bytes) in assets) package.Add(path, bytes);
        return package;
    }

    public void Dispose() => _root.Dispose();
}
