using Engine;
using Tessary.Scenes;

namespace Tessary.IDEGUI;

/// <summary>Waits for the host's answer, but not for ever: a silent host must not keep the screen covered or other saves waiting.</summary>
/// <param name="outlivesScene">The wait goes on when the scene ends.</param>
internal sealed class HostWait(Context context, bool outlivesScene = false)
{
    private const double PatienceSeconds = 60;

    private double _lastHeard = context.clock.Now;

    /// <summary>The host has shown that it is still at work. Any thread may call this.</summary>
    public void Prolong() => Volatile.Write(ref _lastHeard, context.clock.Now);

    /// <exception cref="TimeoutException">The host has been silent for too long.</exception>
    /// <exception cref="OperationCanceledException">The scene has ended, and this wait with it.</exception>
    public async Task<T> For<T>(Task<T> answer)
    {
        await Wait.Until(
            () => answer.IsCompleted || context.clock.Now - Volatile.Read(ref _lastHeard) > PatienceSeconds,
            outlivesScene ? CancellationToken.None : context.uiManager.Lifetime);
        return answer.IsCompleted ? await answer : throw new TimeoutException("The host does not answer.");
    }
}
