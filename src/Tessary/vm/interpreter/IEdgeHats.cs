using System.Diagnostics.CodeAnalysis;

namespace Tessary.VM;

/// <summary>The hats that start their scripts when a condition becomes true.</summary>
internal interface IEdgeHats
{
    /// <summary>The hat that is being asked; null when the last one has answered.</summary>
    BlockSkeleton? AskedHat { get; }

    /// <summary>Gathers the hats to ask in this frame.</summary>
    void TickHats();

    /// <summary>Asks hats until one fires, and starts its script.</summary>
    bool TryStartNext([NotNullWhen(true)] out RunningProcess? process);
}
