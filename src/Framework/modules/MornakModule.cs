using Tessary.Core;

namespace Tessary.Framework;

/// <param name="order">Modules are made and called in ascending order.</param>
public sealed class MornakModuleAttribute(string name, int order, bool useFixedUpdate = false) : NamedAttribute(name, order)
{
    public bool UseFixedUpdate { get; } = useFixedUpdate;
}

/// <summary>A service that the <see cref="MornakEngine"/> makes once and calls in every frame.</summary>
public abstract class MornakModule
{
    /// <summary>All modules exist by now.</summary>
    public abstract void Initialize();

    public abstract void Shutdown();

    public virtual void Update() { }

    public virtual void LateUpdate() { }

    public virtual void FixedUpdate() { }

    public virtual void OnResume() { }

    public virtual void OnPause() { }
}
