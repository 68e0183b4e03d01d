namespace Tessary.Framework.ECS;

/// <summary>Takes part in each phase whose interface it implements.</summary>
public interface ISystem;

public interface IInitializeSystem : ISystem
{
    void Initialize(Context ctx);
}

public interface IUpdateSystem : ISystem
{
    void Update(Context ctx, float deltaTime);
}

public interface ILateUpdateSystem : ISystem
{
    void LateUpdate(Context ctx);
}

public interface IShutDownSystem : ISystem
{
    void Shutdown(Context ctx);
}

public interface IExecuteSystem : ISystem
{
    void Execute(Context ctx);
}

public interface ICleanupSystem : ISystem
{
    void Cleanup(Context ctx);
}

public interface ISystemActivateHandler : ISystem
{
    void OnSystemActivate(Context ctx);

    void OnSystemDeactivate(Context ctx);
}
