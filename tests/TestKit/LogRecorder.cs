using System.Collections.Concurrent;
using Engine;

namespace TestKit;

/// <summary>Records the log until it is disposed. Tests that run at the same time log too: look only for your own messages.</summary>
public sealed class LogRecorder : IDisposable
{
    private readonly ConcurrentQueue<string> _messages = [];

    public LogRecorder() => EngineLog.Written += OnWritten;

    public string[] Messages => [.. _messages];

    public void Dispose() => EngineLog.Written -= OnWritten;

    private void OnWritten(LogKind kind, string message, string? trace) => _messages.Enqueue(message);
}
