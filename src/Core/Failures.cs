using System.Runtime.ExceptionServices;

namespace Tessary.Core;

/// <summary>Lets every listener be called although some throw; the caller then gets the first exception.</summary>
public struct Failures
{
    private ExceptionDispatchInfo? _first;

    public void Add(Exception failure) => _first ??= ExceptionDispatchInfo.Capture(failure);

    public readonly void ThrowFirst() => _first?.Throw();
}
