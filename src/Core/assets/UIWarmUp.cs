using Engine;

namespace Tessary.Core;

/// <summary>Holds assets that are loaded together with a scene, for as long as it is open.</summary>
public sealed class UIWarmUp(params object?[] assets) : Component
{
    public IReadOnlyList<object?> Assets => assets;
}
