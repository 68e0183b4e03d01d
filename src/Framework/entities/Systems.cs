namespace Tessary.Framework.ECS;

/// <summary>Runs systems in the order in which they were added. Disabled ones are only initialised and shut down.</summary>
public class Systems : IInitializeSystem, IUpdateSystem, IExecuteSystem, ILateUpdateSystem, IShutDownSystem, ICleanupSystem
{
    private readonly OrderedDictionary<Type, SystemBundle> _bundles = [];

    /// <exception cref="ArgumentException">There is one of its class.</exception>
    public SystemBundle Add(ISystem system)
    {
        var bundle = new SystemBundle(system);
        _bundles.Add(system.GetType(), bundle);
        return bundle;
    }

    public void SetSystemEnable(Context context, Type type, bool enable)
    {
        if (!_bundles.TryGetValue(type, out SystemBundle? bundle)) throw new ArgumentException("Invalid System Type: " + type.Name);
        if (bundle.enable == enable) return;
        bundle.enable = enable;
        if (bundle.system is not ISystemActivateHandler handler) return;
        if (enable) handler.OnSystemActivate(context);
        else handler.OnSystemDeactivate(context);
    }

    public virtual void Initialize(Context ctx) => Run<IInitializeSystem, Context>(ctx, static (s, c) => s.Initialize(c), always: true);

    public virtual void Update(Context ctx, float deltaTime) =>
        Run<IUpdateSystem, (Context Context, float Time)>((ctx, deltaTime), static (s, frame) => s.Update(frame.Context, frame.Time));

    public virtual void Execute(Context ctx) => Run<IExecuteSystem, Context>(ctx, static (s, c) => s.Execute(c));

    public virtual void LateUpdate(Context ctx) => Run<ILateUpdateSystem, Context>(ctx, static (s, c) => s.LateUpdate(c));

    public virtual void Shutdown(Context ctx) => Run<IShutDownSystem, Context>(ctx, static (s, c) => s.Shutdown(c), always: true);

    public virtual void Cleanup(Context ctx) => Run<ICleanupSystem, Context>(ctx, static (s, c) => s.Cleanup(c));

    // By index: a system that is added meanwhile has its turn in this phase.
    private void Run<TSystem, TArgument>(TArgument argument, Action<TSystem, TArgument> call, bool always = false)
    {
        for (int i = 0; i < _bundles.Count; i++)
        {
            SystemBundle bundle = _bundles.GetAt(i).Value;
            if ((always || bundle.enable) && bundle.system is TSystem system) call(system, argument);
        }
    }

    public sealed class SystemBundle(ISystem member)
    {
        public ISystem system => member;

        public bool enable { get; set; } = true;

        /// <summary>Free for the owner.</summary>
        public int priority { get; set; }
    }
}
