using System.Collections;

namespace Engine;

/// <summary>Runs resumable routines on the main thread, one advance a frame.</summary>
public sealed class RoutineHost : IDisposable
{
    private readonly MainContext _context;
    private readonly List<Routine> _routines = [];

    public RoutineHost(MainContext context)
    {
        _context = context;
        context.Add(this);
    }

    /// <summary>Runs the first step before it returns, up to the first wait.</summary>
    public Routine Start(IEnumerator steps)
    {
        var routine = new Routine(steps);
        _routines.Add(routine);
        routine.Advance(_context.Frame);
        return routine;
    }

    /// <summary>Does nothing for null and for a routine that has ended.</summary>
    public void Stop(Routine? routine) => routine?.Stop();

    public void StopAll()
    {
        foreach (var routine in _routines.ToArray()) routine.Stop();
    }

    /// <summary>Stops all routines for good.</summary>
    public void Dispose()
    {
        StopAll();
        _context.Remove(this);
    }

    internal void Update()
    {
        // Routines started meanwhile have made their first step already.
        var count = _routines.Count;
        for (var i = 0; i < count; i++)
        {
            if (!_routines[i].WaitsForEndOfFrame) _routines[i].Advance(_context.Frame);
        }
        _routines.RemoveAll(static routine => !routine.IsRunning);
    }

    internal void EndFrame()
    {
        var count = _routines.Count;
        for (var i = 0; i < count; i++)
        {
            if (_routines[i].WaitsForEndOfFrame) _routines[i].Advance(_context.Frame);
        }
    }
}
