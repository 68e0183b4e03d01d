using Engine;
using Tessary.Lessons;
using Tessary.VM;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    public TargetManager? targetManager { get; set; }
    public Drawingboard? drawingboard { get; set; }
    public RenderHelper? renderHelper { get; set; }
    public CostumePainter costumePainter { get; } = new();
    public MonitorManager? monitorManager { get; set; }

    /// <summary>Null where no monitors are shown.</summary>
    public IMonitorLayer? monitorLayer { get; set; }

    /// <summary>Null while there is no pointer.</summary>
    public IStageGesture? stageGesture { get; set; }

    /// <summary>The grid on which lessons are played. In use while the stage is in that mode.</summary>
    public GameConsts stageGrid { get; } = new();

    /// <summary>Null in a player, where nothing is edited.</summary>
    public IStageEditor? stageEditor { get; set; }

    /// <summary>Gives each sprite its player of sounds; null while the program runs without sound.</summary>
    public Func<IAudioEventManager>? MakeAudioEventManager { get; set; }

    /// <summary>The real time, which passes while scripts rest.</summary>
    public IClock clock { get; init; } = new SystemClock();

    public CloneCounter clones { get; } = new();
}
