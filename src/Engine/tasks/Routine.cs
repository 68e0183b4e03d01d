using System.Collections;

namespace Engine;

/// <summary>
/// A started routine. It may yield null (next frame), an <see cref="IWait"/>, <see cref="WaitForEndOfFrame"/>,
/// another routine or its steps, or a task; any other value waits one frame.
/// </summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _steps = new();
    private object? _waitingFor;
    private int _lastFrame = -1;
    private bool _isAdvancing;

    internal Routine(IEnumerator steps) => _steps.Push(steps);

    public bool IsRunning { get; private set; } = true;

    internal bool WaitsForEndOfFrame => _waitingFor is WaitForEndOfFrame;

    /// <summary>Runs up to the next wait; at most once a frame.</summary>
    internal void Advance(int frame)
    {
        if (!IsRunning || _isAdvancing || frame == _lastFrame && !WaitsForEndOfFrame) return;
        _lastFrame = frame;
        _isAdvancing = true;
        try
        {
            while (IsRunning && !MustWait() && Step()) { }
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, "A routine failed");
            IsRunning = false;
        }
        _isAdvancing = false;
        if (!IsRunning) Clear();
    }

    internal void Stop()
    {
        IsRunning = false;
        if (!_isAdvancing) Clear();
    }

    private bool MustWait() => _waitingFor switch
    {
        IWait wait => wait.keepWaiting,
        Routine routine => routine.IsRunning,
        Task task => !task.IsCompleted,
        _ => false,
    };

    /// <summary>False when the routine rests until the next frame.</summary>
    private bool Step()
    {
        _waitingFor = null;
        var steps = _steps.Peek();
        if (!steps.MoveNext())
        {
            _steps.Pop();
            (steps as IDisposable)?.Dispose();
            IsRunning = _steps.Count > 0;
            return true;
        }
        if (steps.Current is IEnumerator inner and not IWait)
        {
            _steps.Push(inner);
            return true;
        }
        _waitingFor = steps.Current;
        return _waitingFor is IWait or Routine or Task;
    }

    // Disposing runs the finally blocks of a routine that was stopped half way.
    private void Clear()
    {
        _waitingFor = null;
        while (_steps.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception failure)
            {
                EngineLog.Error(failure, "A routine failed while it was stopped");
            }
        }
    }
}
