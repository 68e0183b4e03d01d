using Engine;
using Tessary.Host;
using Tessary.Lessons;
using Tessary.Platforms;
using Tessary.Projects;
using Tessary.Proxy;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>The services of one scene. Those in this file are made with it, so they are always there.</summary>
internal sealed partial class Context : IDisposable
{
    /// <param name="audio">Null for a scene without sound.</param>
    /// <param name="host">Null for a system that offers nothing.</param>
    /// <param name="storage">Null for the program's own files and the host's web store.</param>
    public Context(IClock clock, AudioSystem? audio = null, BridgeBase? host = null, ZedavuzStorage? storage = null)
    {
        audio ??= AudioSystem.Silent(clock);
        this.clock = clock;
        this.storage = storage ?? new Storage_(Resources.Default, () => IDEProxy.AssetHost);
        platformService = new PlatformService(host ?? new BridgeBase());
        audioManager = new AudioManager(audio, clock);
        musicPlayManager = new MusicPlayManager(this, audio.Mixer);
        monitorManager = new MonitorManager(this);
        targetManager = new TargetManager(this);
        drawingboard = new Drawingboard(this);
        renderHelper = new RenderHelper(this);
        blockRunner = new BlockRunner(targetManager, this);
        tracker = new EventTracker(this, platformService);
        zedavuzTester = new Tester(this);
        zedavuzTester.Init();
    }

    /// <summary>The real time, which passes while scripts rest.</summary>
    public IClock clock { get; }

    /// <summary>Finds pictures and sounds. Await its Init before a project is opened.</summary>
    public ZedavuzStorage storage { get; }

    public PlatformService platformService { get; }
    public DataManager dataManager => DataManager.Instance;

    /// <summary>The lesson of this scene. The host may have chosen the next one already, which the data manager has then.</summary>
    public DataChapter Chapter { get; set; } = DataManager.Instance.dataChapter;

    public AudioManager audioManager { get; }
    public MusicPlayManager musicPlayManager { get; }
    public MonitorManager monitorManager { get; }
    public TargetManager targetManager { get; }
    public Drawingboard drawingboard { get; }
    public RenderHelper renderHelper { get; }
    public BlockRunner blockRunner { get; }
    public EventTracker tracker { get; }
    public LaunchTimer launchTimer { get; } = new();
    public Tester zedavuzTester { get; }
    public CostumePainter costumePainter { get; } = new();
    public CloneCounter clones { get; } = new();

    /// <summary>The grid on which lessons are played. In use while the stage is in that mode.</summary>
    public GameConsts stageGrid { get; } = new();

    /// <summary>Ends the services that were made with it.</summary>
    public void Dispose()
    {
        End(monitorManager.Dispose);
        End(tracker.Dispose);
        End(zedavuzTester.Dispose);
        End(blockRunner.Dispose);
        End(targetManager.Dispose);
        End(musicPlayManager.Dispose);
        End(audioManager.Dispose);
        End(drawingboard.Dispose);
        End(costumePainter.Dispose);
        End(storage.Dispose);
        End(platformService.Dispose);
    }

    /// <summary>A service that fails doesn't keep the others from their end.</summary>
    public static void End(Action end)
    {
        try
        {
            end();
        }
        catch (Exception e)
        {
            EngineLog.Error(e, $"IDE OnDestroy Exception: {e.Message}");
        }
    }
}
