using Engine;

namespace Tessary.Framework;

// What a routine can yield besides the engine's own waits. Game time is real time here, and every frame is one fixed step.

/// <summary>Goes on in the next frame.</summary>
public sealed class WaitForUpdate;

/// <summary>Goes on in the next frame.</summary>
public sealed class WaitForFixedUpdate;

public sealed class WaitForSecondsRealtime(double seconds) : IWait
{
    private readonly WaitForSeconds _wait = new(seconds);

    public bool keepWaiting => _wait.keepWaiting;
}

public sealed class WaitUntil(Func<bool> predicate) : IWait
{
    public bool keepWaiting => !predicate();
}

public sealed class WaitWhile(Func<bool> predicate) : IWait
{
    public bool keepWaiting => predicate();
}
