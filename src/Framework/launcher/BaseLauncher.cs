using System.Reflection;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Starts the app and drives its modules in every frame. An <see cref="AppEnvironment"/> has to be installed.</summary>
public abstract class BaseLauncher : Component
{
    private readonly FPSProfiler _updateProfiler = new("Update");
    private readonly MemoryProfiler _memoryProfiler = new();
    private readonly MornakEngine _engine = MornakEngine.Instance;
    private DailyLog? _log;
    private UIComponent? _overlay;

    /// <summary>Whether the app may write into its own package.</summary>
    public static bool isRootUser { get => Shared.IsRootUser; set => Shared.IsRootUser = value; }

    /// <summary>True while the modules run.</summary>
    public static bool started { get => Shared.IsStarted; set => Shared.IsStarted = value; }

    /// <summary>The editor's scripts count on this rate, so the app keeps it.</summary>
    public int frameRate => FrameLoop.FramesPerSecond;

    public bool debugFPS { get => _updateProfiler.enable; set => _updateProfiler.enable = value; }

    public bool debugMemory { get; set; }

    public bool EnableGUI => debugFPS || debugMemory;

    public bool IsPaused
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (started && value) _engine.OnApplicationPause();
            else if (started) _engine.OnApplicationResume();
        }
    }

    private static State Shared => ProgramState.Of<State>();

    /// <summary>Keeps "player.log" of the user's folder as "last_time_player.log".</summary>
    public static void BackupLog()
    {
        string folder = AppEnvironment.Current.UserFolder, log = Path.Combine(folder, "player.log");
        if (File.Exists(log)) File.Copy(log, Path.Combine(folder, "last_time_player.log"), overwrite: true);
    }

    public override void Wake()
    {
        _log = DailyLog.Open(Utils.GeLlogFilePath(out _));
        EngineLog.Written += HandleLog;
        OutliveScenes();
        isRootUser = Utils.HasWriteAccessToFolder(AppEnvironment.Current.PackageFolder);
        Utils.RecordNativeResolution();
        debugFPS = false;
        LogFacts(AppEnvironment.Current);
    }

    public override void Start()
    {
        Assembly[] assemblies = [.. new[] { typeof(BaseLauncher).Assembly, GetAssembly() }.Distinct()];
        _engine.Initialize(assemblies);
        started = true;
        ViewComponent.InitializeMediatorFactories(assemblies.SelectMany(assembly => assembly.GetTypes()));
        OnStart();
        _engine.SendNotificationImmediately(AppEvents.APP_STARTUP);
    }

    public override void Update()
    {
        if (debugMemory) _memoryProfiler.Update();
        _updateProfiler.Begin();
        _engine.FixedUpdate();
        _engine.Update();
        _updateProfiler.End();
    }

    public override void LateUpdate()
    {
        _engine.LateUpdate();
        if (EnableGUI) ShowOverlay();
        else _overlay?.RemoveFromStage();
    }

    public override void Pause(bool isPaused) => IsPaused = isPaused;

    public override void Quit()
    {
        if (!started) return;
        _engine.SendNotificationImmediately(AppEvents.APP_SHUTDOWN);
        _engine.Shutdown();
        started = false;
        AppEnvironment.Current.Preferences.Save();
        LogManager.Cleanup();
    }

    public override void OnDestroy()
    {
        EngineLog.Written -= HandleLog;
        _log?.Dispose();
    }

    /// <summary>Any thread.</summary>
    public void HandleLog(LogKind type, string logString, string? stackTrace) =>
        _log?.Write(logString, type == LogKind.Error ? stackTrace : null);

    /// <summary>Writes the figures that are switched on into the overlay.</summary>
    public void DrawGUI(Label style)
    {
        style.text = debugFPS ? $"FPS: {_updateProfiler.FPS}, {_updateProfiler.Elapsed}\n" : "";
        if (debugMemory) _memoryProfiler.DrawGUI(style);
    }

    /// <summary>The place to register the product's commands; the start-up notification follows.</summary>
    protected abstract void OnStart();

    /// <summary>Where the product's modules and mediators are.</summary>
    protected abstract Assembly GetAssembly();

    private static void LogFacts(AppEnvironment app)
    {
        EngineLog.Info($"[BaseLauncher] device info: {DeviceInfo.DetailInfo}");
        EngineLog.Info("==============================");
        EngineLog.Info($"AppVersion = {AppDefines.AppVersion}");
        EngineLog.Info($"Platform = {PlatformDetector.CurrentOS}");
        EngineLog.Info("DeviceModel = " + DeviceInfo.Model);
        EngineLog.Info("DeviceUniqueIdentifier = " + DeviceInfo.UniqueIdentifier);
        LogFolders(app);
    }

    [System.Diagnostics.Conditional("DEBUG")]
    private static void LogFolders(AppEnvironment app)
    {
        (string, string)[] folders =
        [
            ("DataPath = ", AppContext.BaseDirectory), ("InAppAssetsPath = ", app.PackageFolder),
            ("PersistentDataPath = ", app.UserFolder), ("TemporaryCachePath = ", Path.GetTempPath()),
        ];
        foreach (var (label, folder) in folders)
            EngineLog.Info($"{label}{folder} , WritePermission: {Utils.HasWriteAccessToFolder(folder)}");
        EngineLog.Info($".NET {Environment.Version}, GraphicsDeviceVersion = {DeviceInfo.GraphicsDevice}");
    }

    private void ShowOverlay()
    {
        if (_overlay is null)
        {
            _overlay = new UIComponent { pickingMode = PickingMode.IgnoreSubtree, style = { left = 0f, top = 0f } };
            _overlay.Add(new Label { name = "figures", style = { color = new SKColor(0, 199, 0), fontSize = 30 } });
        }

        _overlay.AddToStage();
        DrawGUI(_overlay.GetChild<Label>("figures"));
    }

    private sealed class State
    {
        public bool IsRootUser { get; set; }

        public bool IsStarted { get; set; }
    }
}
