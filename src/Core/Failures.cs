using System.Runtime.ExceptionServices;

namespace Tessary.Core;

/// <summary>Lets every listener be told although some fail; the caller then gets the first failure.</summary>
public struct Failures
{
    private ExceptionDispatchInfo? _first;

    public void Add(Exception failure) => _first ??= ExceptionDispatchInfo.Capture(failure);

    public readonly void ThrowFirst() => _first?.Throw();
}
