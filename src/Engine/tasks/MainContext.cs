using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// What the main thread does besides events and drawing: it resumes awaited waits and routines and runs what other
/// threads post. The frame loop calls the phases; a test without a loop calls <see cref="Step"/>.
/// </summary>
public sealed class MainContext : SynchronizationContext, IDisposable
{
    // Flows into workers started from the main thread; the loops of two tests don't see each other.
    private static readonly AsyncLocal<MainContext?> _current = new();

    private readonly int _threadId = Environment.CurrentManagedThreadId;
    private readonly SynchronizationContext? _contextBefore = SynchronizationContext.Current;
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();
    private readonly List<RoutineHost> _hosts = [];

    /// <summary>Makes the calling thread the main thread.</summary>
    public MainContext(IClock clock)
    {
        Clock = clock;
        Waits = new WaitList(this);
        Routines = new RoutineHost(this);
        _current.Value = this;
        SetSynchronizationContext(this);
        TaskFailures.LogUnobserved();
    }

    /// <summary>Makes the calling thread the main thread, in step with the loop's frames.</summary>
    public MainContext(FrameLoop loop) : this(loop.Clock)
    {
        loop.Tasks.Add(UpdateTasks);
        loop.Routines.Add(UpdateRoutines);
        loop.PostedActions.Add(RunPosted);
        loop.FrameEnd.Add(EndFrame);
    }

    /// <summary>The context of the running code, also seen from the workers that it started.</summary>
    public static new MainContext Current =>
        _current.Value ?? throw new InvalidOperationException("No main context was made here.");

    /// <summary>False where no program runs, as in a test of a single class.</summary>
    public static bool TryGetCurrent([NotNullWhen(true)] out MainContext? context) => (context = _current.Value) is not null;

    public IClock Clock { get; }

    /// <summary>Changes when a frame has ended.</summary>
    public int Frame { get; private set; } = 1;

    /// <summary>Routines that live as long as the program.</summary>
    public RoutineHost Routines { get; }

    public bool IsMainThread => Environment.CurrentManagedThreadId == _threadId;

    internal WaitList Waits { get; }

    internal SceneHost? Scenes { get; set; }

    /// <summary>Runs <paramref name="action"/> at once on the main thread, from elsewhere within a frame.</summary>
    public void Post(Action action) => Post(static state => ((Action)state!)(), action); // the state is the action

    public override void Post(SendOrPostCallback callback, object? state)
    {
        if (!IsMainThread)
        {
            _posted.Enqueue((callback, state));
            return;
        }
        // The runtime ends the program when the context throws back the failure of an async void method.
        try
        {
            callback(state);
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure);
        }
    }

    public override SynchronizationContext CreateCopy() => this;

    public void UpdateTasks() => Waits.Update();

    public void UpdateRoutines()
    {
        for (var i = 0; i < _hosts.Count; i++) _hosts[i].Update();
    }

    /// <summary>Runs what other threads posted, in that order, and what they post meanwhile.</summary>
    public void RunPosted()
    {
        while (RunNextPosted()) { }
    }

    /// <summary>Runs the oldest posted action; false when there is none.</summary>
    public bool RunNextPosted()
    {
        if (!_posted.TryDequeue(out var posted)) return false;
        Post(posted.Callback, posted.State);
        return true;
    }

    /// <summary>Resumes what waits for the end of the frame, when all is drawn.</summary>
    public void EndFrame()
    {
        Waits.EndFrame();
        for (var i = 0; i < _hosts.Count; i++) _hosts[i].EndFrame();
        Frame++;
    }

    /// <summary>One whole frame without a window.</summary>
    public void Step()
    {
        UpdateTasks();
        UpdateRoutines();
        RunPosted();
        EndFrame();
    }

    public void Dispose()
    {
        foreach (var host in _hosts.ToArray()) host.Dispose();
        if (_current.Value == this) _current.Value = null;
        if (SynchronizationContext.Current == this) SetSynchronizationContext(_contextBefore);
    }

    internal void Add(RoutineHost host) => _hosts.Add(host);

    internal void Remove(RoutineHost host) => _hosts.Remove(host);
}
